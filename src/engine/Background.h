// Work beside the main loop, on a few threads of the engine: decoding pictures, checking packages. It must touch nothing
// that the game uses meanwhile; what it logs is told on the main thread. The rest of the game knows no threads.
#pragma once

#include <chrono>
#include <functional>
#include <future>
#include <memory>
#include <type_traits>

namespace Background {
void Run(std::function<void()> work);

// Begins at once; get() waits for the result, isReady() asks.
template <class Work> auto Start(Work work) -> std::future<std::invoke_result_t<Work>> {
    auto task = std::make_shared<std::packaged_task<std::invoke_result_t<Work>()>>(std::move(work));
    auto result = task->get_future();
    Run([task] { (*task)(); });
    return result;
}
template <class T> bool isReady(const std::future<T>& result) {
    return result.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
}
}
