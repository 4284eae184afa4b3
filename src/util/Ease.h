// Easing curves between a start and an end; the progress is held in 0 to 1.
#pragma once

#include "engine/Types.h"

#include <algorithm>

// Each curve gives `start` at 0 and `end` at 1. T needs only sums, differences and a product with
// a float.
class Ease {
public:
    template <class T> static T Linear(T start, T end, float value) { return start + (end - start) * Held(value); }
    template <class T> static T OutQuad(T start, T end, float value) {
        float t = Held(value);
        // The bracket runs from 0 to -1, hence the minus: 0.5 gives -0.75, three quarters of the
        // way.
        return start - (end - start) * (t * (t - 2));
    }
    template <class T> static T OutQuart(T start, T end, float value) {
        float u = Held(value) - 1;
        // Steeper at first than OutQuad: 0.5 is already 0.9375 of the way.
        return start - (end - start) * (u * u * u * u - 1);
    }
    template <class T> static T InBack(T start, T end, float value) {
        float t = Held(value);
        // Negative until about 0.63, so the value first backs away behind `start`: 0.5 gives about
        // -0.088.
        return start + (end - start) * (t * t * ((kOvershoot + 1) * t - kOvershoot));
    }
    template <class T> static T OutBack(T start, T end, float value) {
        float u = Held(value) - 1;
        // InBack mirrored: 0.5 gives about 1.088, beyond `end`, before it settles.
        return start + (end - start) * (u * u * ((kOvershoot + 1) * u + kOvershoot) + 1);
    }

private:
    static constexpr float kOvershoot = 1.70158f;
    static float Held(float value) { return std::clamp(value, 0.0f, 1.0f); }
};
