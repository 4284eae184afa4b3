// What must stay fast, as ratios: machines differ and are noisy, so each thing is timed in turns with what it is measured
// against, and the middle of many turns counts.
//
//     static Measured saves([] { Compare("a full save, against its statements", Save, Statements, 1.3); });
#pragma once

#include <functional>

struct Measured {
    explicit Measured(std::function<void()> run);          // the program runs them all, each in a process of its own
};

// Nothing may happen in `before` that is to be measured: it runs before each turn of both.
void Compare(const char* what, const std::function<void()>& measured, const std::function<void()>& against,
             double most = 0, const std::function<void()>& before = [] {}, int turns = 101);

// What a frame costs up to the hand-over to the graphics card, as a part of the time that it has: the mean and the dearest of
// the 60 frames after `begin`, of several turns the middle ones.
void Frames(const char* what, const std::function<void()>& begin);
