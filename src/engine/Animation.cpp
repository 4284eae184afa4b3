/*
 * Turns the JSON text of an animation into states with tracks and events. Load reads a file once
 * and keeps the result, Parse makes a State for each key of the outer object, and a Parser fills
 * that state. Inside a state, the keys that are no settings are paths of parts, whose channels
 * become curves or steps. Errors in the structure are thrown as JsonError with their line, and
 * Load logs them instead of passing them on.
 */
#include "engine/Animation.h"

#include "engine/Files.h"
#include "engine/Json.h"
#include "engine/Log.h"

#include <algorithm>
#include <map>

namespace {
[[noreturn]] void Refuse(const Json& at, const std::string& why) { throw JsonError(at.line, why); }

struct Parser {
    Animation::State& state;

    // The items of one key; the first is its time.
    const std::vector<Json>& Key(const Json& key, std::size_t least, std::size_t most) {
        // The limits count the values after the time, hence the + 1: with 1 and 3, a key has two
        // to four items.
        if (!key.isList() || key.items.size() < least + 1 || key.items.size() > most + 1 || !key.items[0].isNumber()) {
            Refuse(key, "a key is a list of its time and what holds then");
        }
        // Each key stretches the state to its own time, so without a set duration the state lasts
        // until its latest key.
        state.duration = std::max(state.duration, float(key.items[0].number()));
        return key.items;
    }
    const std::vector<Json>& Keys(const Json& keys) {
        // Refuse throws, so the keys.items after the comma is not reached; it gives both branches
        // the same type, which lets a reference be returned.
        return keys.isList() && !keys.items.empty() ? keys.items : (Refuse(keys, "a list of keys is expected"), keys.items);
    }

    // [time, a, b, …]; `single` tells which axes one number stands for.
    template <std::size_t N> void Curves(const Json& keys, std::array<KeyCurve, N>& to, std::array<bool, N> single) {
        std::array<std::vector<Vec2>, N> points;
        for (const Json& key : Keys(keys)) {
            auto& items = Key(key, 1, N);
            for (std::size_t axis = 0; axis < N; axis++) {
                bool one = items.size() == 2;
                // A lone number goes to the axes in `single`: [0, 5] sets only x of "at", only z
                // of "turn", but all three of "scale". With more numbers each goes to its own
                // axis, so [0, 1, 2] gives x and y a point and z none.
                if (one ? single[axis] : axis + 1 < items.size()) {
                    const Json& value = items[one ? 1 : axis + 1];
                    if (!value.isNumber()) {
                        Refuse(value, "a number is expected");
                    }
                    points[axis].emplace_back(items[0].number(), value.number());
                }
            }
        }
        for (std::size_t axis = 0; axis < N; axis++) {
            // An axis without points keeps its default curve, so the track can tell that it isn't
            // animated.
            if (!points[axis].empty()) {
                to[axis] = KeyCurve(std::move(points[axis]));
            }
        }
    }
    // Fills only red, green and blue. The fourth curve belongs to the "alpha" channel, so the two
    // can stand in either order without overwriting each other.
    void Colors(const Json& keys, std::array<KeyCurve, 4>& to) {
        std::array<std::vector<Vec2>, 3> points;
        for (const Json& key : Keys(keys)) {
            Color color;
            Reading reading;
            ReadValue(Key(key, 1, 1)[1], color, reading);
            float time = float(key.items[0].number());
            points[0].emplace_back(time, color.r);
            points[1].emplace_back(time, color.g);
            points[2].emplace_back(time, color.b);
        }
        for (int channel = 0; channel < 3; channel++) {
            to[channel] = KeyCurve(std::move(points[channel]));
        }
    }
    template <class T> void StepsOf(const Json& keys, Animation::Steps<T>& to) {
        for (const Json& key : Keys(keys)) {
            Reading reading;
            auto& items = Key(key, 1, 1);
            // The step is appended with an empty value first, and ReadValue then fills it in
            // place.
            ReadValue(items[1], to.emplace_back(float(items[0].number()), T()).second, reading);
        }
        // Keys may stand in any order in the file; those with the same time keep the order they
        // have there.
        std::stable_sort(to.begin(), to.end(), [](auto& a, auto& b) { return a.first < b.first; });
    }
    void Events(const Json& keys) {
        for (const Json& key : Keys(keys)) {
            auto& items = Key(key, 1, 2);
            Animation::Event event{float(items[0].number()), items[1].asText(), {}};
            // A third item that is an integer is sent as a number, any other as text. Without a
            // third item the value keeps its default.
            if (items.size() > 2 && items[2].kind == Json::Kind::Integer) {
                event.sent.value = int(items[2].integer);
            } else if (items.size() > 2) {
                event.sent.value = items[2].asText();
            }
            state.events.push_back(std::move(event));
        }
        std::stable_sort(state.events.begin(), state.events.end(), [](auto& a, auto& b) { return a.time < b.time; });
    }
    void Part(const std::string& path, const Json& channels) {
        if (!channels.isObject()) {
            // A misspelt setting ends up here too, as it is taken for the path of a part; that is
            // why the message names both cases.
            Refuse(channels, "\"" + path + "\" is no setting of a state, and a part has an object of channels");
        }
        // The reference holds because no other track is added until this part is read.
        Animation::Track& track = state.tracks.emplace_back();
        track.part = path;
        for (std::size_t i = 0; i < channels.keys.size(); i++) {
            const std::string& channel = channels.keys[i];
            const Json& keys = channels.items[i];
            if (channel == "at") {
                Curves<3>(keys, track.at, {true, false, false});
            } else if (channel == "turn") {
                Curves<3>(keys, track.turn, {false, false, true});
            } else if (channel == "scale") {
                Curves<3>(keys, track.scale, {true, true, true});
            } else if (channel == "alpha") {
                std::array<KeyCurve, 1> alpha;
                Curves<1>(keys, alpha, {true});
                // Only the fourth curve is replaced, which leaves a "color" that was read earlier
                // intact.
                track.color[3] = std::move(alpha[0]);
            } else if (channel == "color") {
                Colors(keys, track.color);
            } else if (channel == "sprite") {
                StepsOf(keys, track.sprite);
            } else if (channel == "active") {
                StepsOf(keys, track.active);
            } else {
                Refuse(keys, "a part has no \"" + channel + "\"" +
                                 DidYouMean(channel, {"at", "turn", "scale", "color", "alpha", "sprite", "active"}));
            }
        }
    }
    void Read(const Json& from) {
        // Held apart from state.duration, which Key goes on raising while later settings are read;
        // otherwise the order of the keys in the file would matter.
        float duration = 0;
        Reading reading;
        for (std::size_t i = 0; i < from.keys.size(); i++) {
            const std::string& key = from.keys[i];
            if (key == "loop") {
                ReadValue(from.items[i], state.loop, reading);
            } else if (key == "duration") {
                ReadValue(from.items[i], duration, reading);
            } else if (key == "speedBy") {
                ReadValue(from.items[i], state.speedBy, reading);
            } else if (key == "events") {
                Events(from.items[i]);
            } else {
                Part(key, from.items[i]);
            }
        }
        // A duration above 0 wins over the latest key, also when it is shorter: with keys up to
        // 1.2, a duration of 2 gives 2 and one of 1 gives 1.
        state.duration = duration > 0 ? duration : state.duration;
    }
};
}

Animation Animation::Parse(const std::string& text) {
    Animation animation;
    Json json = Json::Parse(text);
    if (!json.isObject()) {
        Refuse(json, "an object of states is expected");
    }
    for (std::size_t i = 0; i < json.keys.size(); i++) {
        if (!json.items[i].isObject()) {
            Refuse(json.items[i], "a state is an object");
        }
        // The Parser works on this element directly, so nothing may be added to states before Read
        // returns.
        State& state = animation.states.emplace_back();
        state.name = json.keys[i];
        Parser{state}.Read(json.items[i]);
    }
    return animation;
}

// The first state of that name wins; null when there is none.
const Animation::State* Animation::Find(const std::string& name) const {
    for (const State& state : states) {
        if (state.name == name) {
            return &state;
        }
    }
    return nullptr;
}

std::shared_ptr<const Animation> Animation::Load(const std::string& name) {
    static std::map<std::string, std::shared_ptr<const Animation>> loaded;
    // Makes an empty entry for a name not seen before. References into a std::map stay valid when
    // others are added, so it can be filled further down.
    auto& animation = loaded[name];
    if (!animation) {
        std::string path = "animations/" + name + ".jsonc";
        // Starts as an animation without states and is assigned only after Parse has finished, so
        // an error leaves no half-read states behind.
        auto made = std::make_shared<Animation>();
        if (auto text = Files::Read(Files::contentFolder() + "/" + path)) {
            try {
                *made = Parse(*text);
            } catch (const JsonError& error) {
                Log::Error(path + ":" + std::to_string(error.line) + ": " + error.what());
            }
        } else {
            Log::Error("there is no animation " + path);
        }
        // Failures are kept as well: a missing or faulty file is logged once, and later calls get
        // the same empty animation instead of null.
        animation = std::move(made);
    }
    return animation;
}
