// The puzzle: how many plays of 25 moves a second without a picture, on all cores, as stages are balanced by them;
// and what its frames cost up to the hand-over to the graphics card.
#include "Compare.h"
#include "engine/Game.h"
#include "engine/Random.h"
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

BlockManager& Board() {
    BlockManager& board = BlockPlayer::Open(std::string(99, '0'), 5);
    BlockPlayer::Rest(board);
    return board;
}
Measured frames([] {
    Frames("a board at rest", [board = &Board()] { BlockPlayer::Rest(*board); });
    Frames("99 effects at once, over a board at rest", [board = &Board()] {
        BlockPlayer::Rest(*board);
        for (int step = 0; step < 270; step++) {       // until the last ones are free again
            Game::Step();
        }
        board->EachRow([&](Block& block) { board->rainbowBlockEffect->Create(block); });
    });
    Frames("the whole board is released", [board = &Board()] {
        BlockPlayer::Rest(*board);
        board->EachRow([](Block& block) { block.ReleaseTweenStart(false, false); });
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
    const auto start = std::chrono::steady_clock::now();
    for (int i = 0; i < processes; i++) {
        if (fork() == 0) {
            Play(i, processes);
            _exit(0);
        }
    }
    while (wait(nullptr) > 0) {
    }
    const double seconds = std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
    std::printf("%d plays of %d moves on %d cores: %.1f s, %.0f moves a second%s\n", kPlays, kMoves, processes, seconds,
                kPlays * kMoves / seconds, seconds <= kAimSeconds ? "  good" : "  TOO SLOW");
});
}
