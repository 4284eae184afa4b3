/*
 * Queues actions under a lock and runs them in the order they came.
 */
#include "engine/Later.h"

#include "engine/World.h"

#include <mutex>
#include <utility>
#include <vector>

namespace {
std::mutex guard;
std::vector<std::function<void()>> waiting;
}

void Later(std::function<void()> action) {
    std::lock_guard lock(guard);
    waiting.push_back(std::move(action));
}

void RunLater() {
    std::vector<std::function<void()>> now;
    {
        // Held for the swap only: an action that calls Later would otherwise deadlock.
        std::lock_guard lock(guard);
        now.swap(waiting);
    }
    for (auto& action : now) {
        World::Guard(nullptr, "later action", action);
    }
}
