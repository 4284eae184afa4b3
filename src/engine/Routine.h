// Routines: methods that suspend and go on in a later frame.
//
//     Routine Shop::Open() {
//         door->Play();
//         co_await Seconds(0.5f);
//         co_await Until([this] { return loaded; });
//         co_await Tween::MoveTo(sign, {0, 40}, {.duration = 0.4f});
//         co_await question->Open();     // a window's motion; Closed() waits for the player
//         co_await Count(10);            // another routine
//     }
//     StartRoutine(Open());
//
// The first step runs inside StartRoutine, then at most one a frame. A routine ends in silence when the object of its
// owner is hidden or destroyed; one started on a hidden owner begins when that is shown; one that hides or destroys
// its own owner runs on to its next wait. Arguments go by value: a reference does not compile.
// Our compiler destroys twice what stands between braces after co_await and holds a function: an awaited tween takes no
// `then` (what follows stands below it), and a path or a list goes into a variable first.
#pragma once

#include <coroutine>
#include <cstdint>
#include <exception>
#include <functional>
#include <memory>
#include <type_traits>
#include <utility>
#include <vector>

class Component;
struct RunningRoutine;

// What a routine waits for: `done` is asked once a frame, from the next frame on. The routine ends if it throws.
struct Wait {
    std::function<bool()> done;
    bool endOfFrame = false;          // asked after drawing

    bool await_ready() const { return false; }
    template <class Promise> void await_suspend(std::coroutine_handle<Promise> handle) {
        handle.promise().running->wait = this;
    }
    void await_resume() const {}
};
Wait NextFrame();
Wait Frames(int count);               // 0 goes on at the first asking
Wait Seconds(float seconds);          // scaled time
Wait RealSeconds(float seconds);
// Capture `this` and, by reference, the routine's own variables. Copies would be destroyed twice by our compiler.
template <class Condition> Wait Until(const Condition& condition) {
    static_assert(std::is_trivially_destructible_v<Condition>, "capture the routine's variables by reference");
    return {condition};
}
Wait EndOfFrame();

class [[nodiscard]] Routine {
public:
    struct promise_type {
        RunningRoutine* running = nullptr;
        std::exception_ptr error;

        Routine get_return_object() { return Routine(std::coroutine_handle<promise_type>::from_promise(*this)); }
        std::suspend_always initial_suspend() noexcept { return {}; }
        std::suspend_always final_suspend() noexcept { return {}; }
        void return_void() {}
        void unhandled_exception() { error = std::current_exception(); }
    };
    using Handle = std::coroutine_handle<promise_type>;

    Routine(Routine&& other) noexcept : handle(std::exchange(other.handle, nullptr)) {}
    Routine& operator=(Routine&&) = delete;
    ~Routine() {
        if (handle) {
            handle.destroy();
        }
    }

    // Awaited inside another routine, it runs as a part of that one.
    struct Nested;
    Nested operator co_await() &&;

private:
    friend struct RunningRoutine;
    explicit Routine(Handle handle) : handle(handle) {}
    Handle handle;
};

struct RunningRoutine {
    std::vector<Routine::Handle> stack;      // the innermost last
    Wait* wait = nullptr;
    Component* owner = nullptr;
    std::shared_ptr<void> kept;
    std::exception_ptr innerError;           // of a nested routine, on its way to the outer one
    std::int64_t waitingSince = 0;           // the frame in which the wait began
    std::int64_t waitingSinceDrawn = 0;      // and the drawn frame
    bool begun = false, stopped = false, resuming = false;

    RunningRoutine(Routine routine, Component* owner);
    RunningRoutine(const RunningRoutine&) = delete;
    ~RunningRoutine();
    void Push(Routine routine);
    void Resume();                           // runs to the next wait or to the end
};

struct Routine::Nested {
    Routine routine;
    RunningRoutine* running = nullptr;
    bool await_ready() const { return false; }
    template <class Promise> void await_suspend(std::coroutine_handle<Promise> outer) {
        running = outer.promise().running;
        running->Push(std::move(routine));
    }
    void await_resume() const {
        if (running->innerError) {
            std::rethrow_exception(std::exchange(running->innerError, nullptr));
        }
    }
};
inline Routine::Nested Routine::operator co_await() && { return {std::move(*this)}; }

// Stops a routine, or tells whether it still runs. Stopping an ended one does nothing.
class RoutineHandle {
public:
    RoutineHandle() = default;
    explicit RoutineHandle(std::weak_ptr<RunningRoutine> running) : running(std::move(running)) {}
    void Stop();
    bool isRunning() const;

private:
    std::weak_ptr<RunningRoutine> running;
};

// The first parameter may be the object whose method it is.
template <class First, class... Others> struct std::coroutine_traits<Routine, First, Others...> {
    static_assert(!(std::is_reference_v<Others> || ...), "a routine takes its arguments by value");
    using promise_type = Routine::promise_type;
};
