// The game without a picture or a server, on all cores (JOBS=3: on so many): each process plays what comes next.
#pragma once

#include "app/MainManager.h"
#include "app/SceneManager2.h"
#include "engine/Device.h"
#include "engine/Driver.h"
#include "engine/Files.h"
#include "engine/Game.h"
#include "engine/World.h"

#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <thread>
#include <type_traits>

namespace Workers {
// play(i) for each number below `all`. Where one has stopped before its end, the program ends.
template <class Result, class Play> std::vector<Result> Run(int all, Play&& play) {
    static_assert(std::is_trivially_copyable_v<Result>);
    const std::size_t bytes = sizeof(std::atomic<int>) + std::size_t(all) * sizeof(Result);
    void* shared = mmap(nullptr, bytes, PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    auto& next = *new (shared) std::atomic<int>(0);
    auto* results = reinterpret_cast<Result*>(&next + 1);
    const char* wanted = std::getenv("JOBS");
    const int jobs = std::max(wanted ? std::atoi(wanted) : int(std::thread::hardware_concurrency()), 1);
    for (int job = 0; job < jobs; job++) {
        if (fork() == 0) {
            const auto folder = std::filesystem::temp_directory_path() / ("balance-" + std::to_string(getpid()));
            Files::playerFolder(folder.string());
            Device::Use(std::make_unique<TestDevice>());
            Driver::HoldClock({2024, 5, 1, 12});
            MainManager::firstScene.clear();
            World::LoadScene("Start");
            Game::Step();
            SceneManager2::instance->enabled(false);   // the ways out of a result lead nowhere
            for (int i; (i = next++) < all;) {
                results[i] = play(i);
            }
            World::Clear();
            std::filesystem::remove_all(folder);
            _exit(0);
        }
    }
    bool failed = false;
    for (int status; wait(&status) > 0;) {
        failed |= status != 0;
    }
    std::vector<Result> copy(results, results + all);
    munmap(shared, bytes);
    if (failed) {
        std::fprintf(stderr, "a player has stopped before its end\n");
        std::exit(1);
    }
    return copy;
}
}
