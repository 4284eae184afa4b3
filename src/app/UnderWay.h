// What the player has paid for, with time or with money, and has not seen to its end: a film, a capsule that turns. Nothing breaks it off
// by itself. A routine that shows such a thing in a window holds one of these; a feature with a state of its own signs in beside its rules.
//
//     Routine Machine::Turn() {
//         const UnderWay turn(window);
#pragma once

#include "engine/Link.h"

#include <functional>

class MessageWindow;

class UnderWay {
public:
    explicit UnderWay(const Link<MessageWindow>& window);    // while that is open: who has shut it waits for nothing
    ~UnderWay();
    UnderWay(const UnderWay&) = delete;
    UnderWay& operator=(const UnderWay&) = delete;

    static bool SignIn(std::function<bool()> runs);
    static bool Any();

private:
    Link<MessageWindow> window;
};
