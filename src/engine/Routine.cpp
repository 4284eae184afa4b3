/*
 * Drives nested coroutines as one routine. A wait is a function that returns true when the routine
 * may go on, and Resume carries the innermost coroutine forward until a wait is set, the routine
 * is stopped or the stack is empty. RoutineHandle just raises a flag; the coroutines are destroyed
 * by Resume or the destructor.
 */
#include "engine/Routine.h"

#include "engine/Time.h"

Wait NextFrame() { return {[] { return true; }}; }
Wait Frames(int count) {
    // Frames(3) counts 2, 1, 0 and goes on at the third asking.
    return {[count]() mutable { return --count <= 0; }};
}
Wait Seconds(float seconds) {
    return {[left = double(seconds)]() mutable { return (left -= Time::delta()) < Time::kSameMoment; }};
}
Wait RealSeconds(float seconds) {
    return {[left = double(seconds)]() mutable { return (left -= Time::unscaledDelta()) < Time::kSameMoment; }};
}
Wait EndOfFrame() { return {[] { return true; }, true}; }

RunningRoutine::RunningRoutine(Routine routine, Component* owner) : owner(owner) { Push(std::move(routine)); }

RunningRoutine::~RunningRoutine() {
    while (!stack.empty()) {
        auto innermost = stack.back();
        stack.pop_back();
        innermost.destroy();
    }
}

void RunningRoutine::Push(Routine routine) {
    routine.handle.promise().running = this;
    stack.push_back(std::exchange(routine.handle, nullptr));
}

void RunningRoutine::Resume() {
    begun = true;
    resuming = true;
    wait = nullptr;
    // Awaiting another routine pushes it without setting a wait, so the loop starts it in the same
    // call.
    while (!stack.empty() && !wait) {
        auto innermost = stack.back();
        innermost.resume();
        if (innermost.done()) {
            innerError = innermost.promise().error;
            stack.pop_back();
            innermost.destroy();
        }
        if (stopped) {
            break;
        }
    }
    waitingSince = Time::frame;
    resuming = false;
    if (stack.empty() && innerError) {
        std::rethrow_exception(std::exchange(innerError, nullptr));
    }
}

void RoutineHandle::Stop() {
    if (auto alive = running.lock()) {
        alive->stopped = true;
    }
}
bool RoutineHandle::isRunning() const {
    auto alive = running.lock();
    return alive && !alive->stopped && !alive->stack.empty();
}
