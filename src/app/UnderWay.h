// What the player has paid for, with time or with money, and has not seen to its end: a film, a capsule that turns. Nothing breaks it off
// by itself. A routine that shows such a thing holds one of these; a feature with a state of its own signs in beside its rules.
//
//     Routine Machine::Turn() {
//         const UnderWay turn;
#pragma once

#include <functional>

class UnderWay {
public:
    UnderWay() { shown++; }
    ~UnderWay() { shown--; }
    UnderWay(const UnderWay&) = delete;
    UnderWay& operator=(const UnderWay&) = delete;

    static bool SignIn(std::function<bool()> runs);
    static bool Any();

private:
    inline static int shown = 0;
};
