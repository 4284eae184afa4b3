// An animation file as the Animator plays it; docs/animations.md tells how to write one.
#pragma once

#include "engine/Calls.h"
#include "engine/Curve.h"

#include <array>
#include <memory>
#include <string>
#include <vector>

struct Animation {
    template <class T> using Steps = std::vector<std::pair<float, T>>;     // by time

    // What becomes of one part. Places, turns, scales and colours are relative to how the part stands at rest.
    struct Track {
        std::string part;                           // its path below the animator; "." is the animator's own object
        std::array<KeyCurve, 3> at, turn, scale;    // without keys: left alone
        std::array<KeyCurve, 4> color;              // red, green, blue and alpha
        Steps<std::string> sprite;
        Steps<bool> active;
    };
    struct Event {
        float time;
        std::string method;
        Sent sent;
    };
    struct State {
        std::string name, speedBy;                  // speedBy: the animator's number that scales its speed
        float duration = 0;
        bool loop = false;
        std::vector<Track> tracks;
        std::vector<Event> events;                  // by time
    };
    std::vector<State> states;

    const State* Find(const std::string& name) const;

    // One that is missing or broken is logged once and has no states.
    static std::shared_ptr<const Animation> Load(const std::string& name);
    static Animation Parse(const std::string& text);        // throws JsonError
};
