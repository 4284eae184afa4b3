// The game without a picture or a server, on all cores (JOBS=3: on so many). Who is stopped, by Ctrl+C or by "kill", stops all players.
#pragma once

#include "app/MainManager.h"
#include "app/SceneManager2.h"
#include "engine/Device.h"
#include "engine/Driver.h"
#include "engine/Files.h"
#include "engine/Game.h"
#include "engine/World.h"
#include "room/CityTutorial.h"

#include <sys/mman.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <climits>
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <set>
#include <thread>
#include <type_traits>

namespace Workers {
inline volatile std::sig_atomic_t stopped = 0;         // by this signal

// play(from), play(from + 1), …: all of them, each process so many. Where one has stopped before its end, the program ends.
template <class Result, class Play> std::vector<Result> Run(int all, Play&& play, int playsOfOne = INT_MAX, int from = 0) {
    static_assert(std::is_trivially_copyable_v<Result>);
    struct Shared {
        pid_t player;                                  // who is at it
        Result result;
    };
    const std::size_t bytes = sizeof(Shared) * std::size_t(all) + sizeof(std::atomic<int>);
    void* shared = mmap(nullptr, bytes, PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    auto* plays = static_cast<Shared*>(shared);
    auto& next = *new (plays + all) std::atomic<int>(0);
    const auto folder = [](pid_t player) { return std::filesystem::temp_directory_path() / ("balance-" + std::to_string(player)); };
    const auto work = [&](int first) {
        prctl(PR_SET_PDEATHSIG, SIGKILL);              // whatever ends the program
        Files::playerFolder(folder(getpid()).string());
        Device::Use(std::make_unique<TestDevice>());
        Driver::HoldClock({2024, 5, 1, 12});
        MainManager::firstScene.clear();
        CityTutorial::Guides = false;                  // and no story lies over the board
        World::LoadScene("Start");
        Game::Step();
        SceneManager2::instance->enabled(false);       // the ways out of a result lead nowhere
        for (int i = first, left = playsOfOne; i < all; i = --left > 0 ? next++ : all) {
            plays[i].player = getpid();
            plays[i].result = play(from + i);
            plays[i].player = 0;
        }
        std::fflush(nullptr);
        _exit(0);
    };
    for (const int signal : {SIGINT, SIGTERM, SIGHUP}) {
        if (std::signal(signal, [](int which) { stopped = which; }) == SIG_IGN) {
            std::signal(signal, SIG_IGN);              // as nohup wants it
        }
    }
    const char* wanted = std::getenv("JOBS");
    const int jobs = std::max(wanted ? std::atoi(wanted) : int(std::thread::hardware_concurrency()), 1);
    std::set<pid_t> running;
    bool failed = false;
    while (next < all || !running.empty()) {
        while (!stopped && int(running.size()) < jobs && next < all) {
            const int first = next++;
            std::fflush(nullptr);
            const pid_t player = fork();
            if (player == 0) {
                work(first);
            } else {
                running.insert(player);
            }
        }
        int status = 0;
        const pid_t ended = waitpid(-1, &status, WNOHANG);
        if (ended > 0) {
            running.erase(ended);
            std::filesystem::remove_all(folder(ended));
            failed |= status != 0;
            for (int i = 0; status != 0 && !stopped && i < all; i++) {
                if (plays[i].player == ended) {
                    std::fprintf(stderr, "play %d has stopped before its end\n", from + i);
                }
            }
        } else if (stopped) {
            std::ranges::for_each(running, [](pid_t player) { kill(player, SIGKILL); });
            next = all;
        } else {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
    }
    if (failed || stopped) {
        std::exit(stopped ? 128 + stopped : 1);
    }
    std::vector<Result> results;
    std::transform(plays, plays + all, std::back_inserter(results), [](const Shared& one) { return one.result; });
    munmap(shared, bytes);
    return results;
}
}
