// The puzzle: how many plays of 25 moves a second without a picture, on all cores, as stages are balanced by them;
// and what its frames cost up to the hand-over to the graphics card.
#include "Compare.h"
#include "engine/Canvas.h"
#include "engine/Drawing.h"
#include "engine/Game.h"
#include "engine/Random.h"
#include "engine/Time.h"
#include "engine/World.h"
#include "puzzle/BlockEffects.h"
#include "puzzle/BlockPlayer.h"
#include "stage/StageData.h"

#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <thread>

namespace {
constexpr int kMoves = 25, kPlays = 1000;
constexpr double kAimSeconds = 10;

constexpr int kFrames = 60, kTurns = 15;
constexpr double kAimShare = 0.25;                 // of a frame

using std::chrono::steady_clock;
double Since(steady_clock::time_point start) {
    return std::chrono::duration<double>(steady_clock::now() - start).count();
}

// The dearest of 60 frames after `begin`, and their mean; the middle of several turns.
void Frames(const char* what, void (*begin)(BlockManager&)) {
    BlockManager& board = BlockPlayer::Open(std::string(99, '0'), 5);
    Canvas canvas;
    std::vector<double> dearest, mean;
    int quads = 0;
    for (int turn = 0; turn < kTurns; turn++) {
        BlockPlayer::Rest(board);
        begin(board);
        double most = 0, all = 0;
        for (int frame = 0; frame < kFrames; frame++) {
            auto start = steady_clock::now();
            Game::Step();
            canvas.Start();
            Drawing::Paint(canvas);
            double cost = Since(start) / Time::kStep;
            most = std::max(most, cost);
            all += cost / kFrames;
            quads = std::max(quads, canvas.quads());
        }
        dearest.push_back(most);
        mean.push_back(all);
    }
    std::ranges::sort(dearest);
    std::ranges::sort(mean);
    std::printf("%-42s %5d quads %7.1f %% of a frame's time, the dearest one %5.1f %%%s\n", what, quads,
                mean[kTurns / 2] * 100, dearest[kTurns / 2] * 100, dearest[kTurns / 2] <= kAimShare ? "  good" : "  TOO SLOW");
}
Measured frames([] {
    Frames("a board at rest", [](BlockManager&) {});
    Frames("99 effects at once, over a board at rest", [](BlockManager& board) {
        for (int step = 0; step < 270; step++) {       // until the last ones are free again
            Game::Step();
        }
        board.EachRow([&](Block& block) { board.rainbowBlockEffect->Create(block); });
    });
    Frames("the whole board is released", [](BlockManager& board) {
        board.EachRow([](Block& block) { block.ReleaseTweenStart(false, false); });
    });
});

// Each of the processes plays its share: the boards of the main map in turn, without an end.
void Play(int process, int processes) {
    StageData::Load();
    for (int play = process; play < kPlays; play += processes) {
        Random::Seed(std::uint64_t(play) + 1);
        const StageFormat& stage = *StageData::StageFormatData[std::size_t(play % 40)];
        BlockManager& board = BlockPlayer::Open(stage.blocks, stage.blockColorTotal);
        for (int move = 0; move < kMoves && BlockPlayer::Move(board); move++) {
        }
        BlockPlayer::Rest(board);
    }
}

Measured plays([] {
    int processes = int(std::thread::hardware_concurrency());
    auto start = steady_clock::now();
    for (int i = 0; i < processes; i++) {
        if (fork() == 0) {
            Play(i, processes);
            _exit(0);
        }
    }
    while (wait(nullptr) > 0) {
    }
    double seconds = Since(start);
    std::printf("%d plays of %d moves on %d cores: %.1f s, %.0f moves a second%s\n", kPlays, kMoves, processes, seconds,
                kPlays * kMoves / seconds, seconds <= kAimSeconds ? "  good" : "  TOO SLOW");
});
}
