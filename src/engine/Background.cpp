#include "engine/Background.h"

#include <SDL_cpuinfo.h>
#include <SDL_thread.h>

#include <algorithm>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>
#include <vector>

namespace {
class Workers {
public:
    Workers() {
        // SDL finds out what the processor can do when it is first asked, and not safely for two threads: a sound that is
        // decoded beside a picture could find no converter, now and then for the whole run. So it is asked here, once.
        SDL_HasSSE2();
        const unsigned count = std::clamp(std::thread::hardware_concurrency(), 2u, 5u) - 1;
        for (unsigned i = 0; i < count; i++) {
            threads.emplace_back([this] {
                Work();
                SDL_TLSCleanup();                // what SDL keeps for each thread, such as its last error
            });
        }
    }
    ~Workers() {
        {
            std::lock_guard lock(guard);
            ending = true;
        }
        wake.notify_all();
        for (std::thread& thread : threads) {
            thread.join();
        }
    }
    void Add(std::function<void()> work) {
        {
            std::lock_guard lock(guard);
            waiting.push_back(std::move(work));
        }
        wake.notify_one();
    }

private:
    void Work() {
        std::unique_lock lock(guard);
        while (true) {
            wake.wait(lock, [this] { return ending || !waiting.empty(); });
            if (ending) {
                return;
            }
            auto work = std::move(waiting.front());
            waiting.pop_front();
            lock.unlock();
            work();
            work = nullptr;
            lock.lock();
        }
    }

    std::mutex guard;
    std::condition_variable wake;
    std::deque<std::function<void()>> waiting;
    bool ending = false;
    std::vector<std::thread> threads;
};
}

void Background::Run(std::function<void()> work) {
    static Workers workers;
    workers.Add(std::move(work));
}
