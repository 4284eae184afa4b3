// The puzzle without a picture: how many plays of 25 moves a second, on all cores. Stages are balanced by such plays.
#include "Compare.h"
#include "engine/Random.h"
#include "engine/Time.h"
#include "engine/World.h"
#include "puzzle/BlockPlayer.h"
#include "stage/StageData.h"

#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <cstdio>
#include <thread>

namespace {
constexpr int kMoves = 25, kPlays = 1000;
constexpr double kAimSeconds = 10;

using Clock_ = std::chrono::steady_clock;

// Each of the processes plays its share; its stages are those of the main map in turn.
void Play(int process, int processes) {
    for (int play = process; play < kPlays; play += processes) {
        Random::Seed(std::uint64_t(play) + 1);
        BlockManager& board = BlockPlayer::Open(play % 40 + 1);
        for (int move = 0; move < kMoves && BlockPlayer::Move(board); move++) {
        }
        BlockPlayer::Rest(board);
    }
}

Measured plays([] {
    int processes = int(std::thread::hardware_concurrency());
    auto start = Clock_::now();
    for (int i = 0; i < processes; i++) {
        if (fork() == 0) {
            Play(i, processes);
            _exit(0);
        }
    }
    while (wait(nullptr) > 0) {
    }
    double seconds = std::chrono::duration<double>(Clock_::now() - start).count();
    std::printf("%d plays of %d moves on %d cores: %.1f s, %.0f moves a second%s\n", kPlays, kMoves, processes, seconds,
                kPlays * kMoves / seconds, seconds <= kAimSeconds ? "  good" : "  TOO SLOW");
});
}
