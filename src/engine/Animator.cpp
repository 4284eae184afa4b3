/*
 * Turns passing time into poses. OnEnable or Play picks a state, Begin makes it current, binds its
 * tracks to parts and shows it, and OnLateStep then moves share on, poses again and sends the
 * events it has passed. share counts lengths of the state, not time itself, so 0.5 is its middle.
 * Poses are worked out from the values kept in rest, so nothing adds up from step to step. changes
 * grows with each Begin, which tells code that has called out whether another state began
 * meanwhile.
 */
#include "engine/Animator.h"

#include "engine/Animation.h"
#include "engine/Log.h"
#include "engine/Time.h"

#include <algorithm>
#include <cmath>

COMPONENT(Animator, stepOrder = -900)       // after the tween components, before the other late steps

std::string Animator::state() const { return current < 0 ? "" : animation->states[current].name; }
float Animator::GetFloat(const std::string& name) const {
    auto found = numbers.find(name);
    return found == numbers.end() ? 0 : found->second;
}

// The parts are put back first, because Pose still needs the old animation, current and bound. On
// a hidden object only the name is noted here; OnEnable or Play loads the file later.
void Animator::controller(const std::string& name) {
    if (name == file) {
        return;
    }
    if (current >= 0) {
        Pose(true);
    }
    file = name;
    animation = nullptr;
    current = -1;
    asked = false;
    if (activeAndEnabled()) {
        OnEnable();
    }
}

void Animator::OnEnable() {
    if (!animation && !file.empty()) {
        animation = Animation::Load(file);
    }
    // A state asked for while hidden goes on instead of the first one. The exchange clears the
    // flag, so the next showing begins with the first state again.
    if (!std::exchange(asked, false) && animation && !animation->states.empty()) {
        Begin(0, 0);
    }
}

void Animator::Play(const std::string& state) {
    // Asking for the current state at every step does not restart it, not even when it has ended;
    // Replay does that.
    if (state != this->state()) {
        Play(state, 0);
    }
}
void Animator::Play(const std::string& state, float time) {
    if (!animation && !file.empty()) {
        animation = Animation::Load(file);
    }
    // An unknown name changes nothing: what plays goes on.
    const Animation::State* found = animation ? animation->Find(state) : nullptr;
    if (found) {
        asked = !activeAndEnabled();
        Begin(int(found - animation->states.data()), time);
    }
}
void Animator::Replay(float time) {
    if (current >= 0) {
        Begin(current, time);
    }
}

Wait Animator::Ended() {
    // Any Begin ends the wait, also a Replay of the same state, and so does the loss of the
    // animator. A loop counts as ended after its first round.
    return {[self = Link<Animator>(this), before = changes] {
        return !self || self->changes != before || self->share >= 1 || self->current < 0;
    }};
}

void Animator::Begin(int state, float time) {
    // Only another state needs the parts put back: the new one may not move all that the old one
    // moved, and those parts would keep their last pose. It must happen before current changes,
    // since Pose reads the old state's tracks beside bound.
    if (current >= 0 && state != current) {
        Pose(true);
    }
    current = state;
    share = time;
    changes++;
    Bind();
    Pose(false);
}

void Animator::OnLateStep() {
    if (current < 0) {
        return;
    }
    const Animation::State& state = animation->states[current];
    float factor = state.speedBy.empty() ? speed : speed * GetFloat(state.speedBy);
    double before = share;
    // With a duration of 2, a factor of 1 and a delta of 0.1, share grows by 0.05. A state without
    // duration has ended at its first step.
    share = state.duration > 0 ? share + double(Time::delta()) * factor / state.duration : 1;
    // Summed fractions may stop just short of a whole number; without this the end, or an event
    // there, could come a step late.
    if (std::abs(share - std::round(share)) < Time::kSameMoment) {
        share = std::round(share);
    }
    if (!state.loop) {
        share = std::clamp(share, 0.0, 1.0);
    }
    // A state that is held at either end no longer changes share, so it neither poses nor sends
    // anything again.
    if (share != before) {
        Pose(false);
        SendEvents(before, share);
    }
}

// Those that were passed, also of several rounds. One at the very beginning belongs to the first step.
void Animator::SendEvents(double from, double to) {
    if (current < 0 || animation->states[current].events.empty()) {
        return;
    }
    auto kept = animation;                  // a receiver may exchange the animation, the state or the object
    const Animation::State& state = kept->states[current];
    Link<Animator> self = *this;
    int now = changes;
    // Each round of a loop repeats the events. From 0.9 to 2.1 the rounds 0, 1 and 2 are looked
    // at; an event at half the length falls on 0.5, 1.5 and 2.5, and only 1.5 is sent.
    double last = state.loop ? std::floor(std::max(from, to)) : 0;
    for (double round = state.loop ? std::floor(std::min(from, to)) : 0; round <= last; round++) {
        for (const Animation::Event& event : state.events) {
            double time = round + (state.duration > 0 ? event.time / state.duration : 0);
            // The start of a step is left out and its end included, in both directions, so an
            // event on the border of two steps is sent once.
            bool passed = to > from ? (time > from || (time == 0 && from == 0)) && time <= to : time < from && time >= to;
            if (passed) {
                Send(object(), event.method, event.sent);
                // self is asked first, as no member may be read once the animator is gone.
                if (!self || changes != now || !activeAndEnabled()) {
                    return;
                }
            }
        }
    }
}

// Gives an index, not a reference, because rest may grow and move. A path is measured only when it
// is first met; later the part may already stand in a pose, which must not be taken for its rest.
// Missing parts get an entry too, so each is logged once.
int Animator::Rest(const std::string& path) {
    for (std::size_t i = 0; i < rest.size(); i++) {
        if (rest[i].path == path) {
            return int(i);
        }
    }
    PartAtRest& made = rest.emplace_back();
    made.path = path;
    made.part = object().Find(path);
    if (made.part) {
        made.at = made.part->localPosition();
        made.turn = made.part->writtenEulerAngles();
        made.scale = made.part->localScale();
        made.active = made.part->active();
        if (auto tinted = made.part->GetComponent<Tinted>()) {
            made.color = tinted->color();
        }
        if (auto pictured = made.part->GetComponent<Pictured>()) {
            made.spriteName = pictured->spriteName();
        }
    } else {
        Log::Warning(object().Path() + ": animation " + file + " moves \"" + path + "\", which is not there");
    }
    return int(rest.size()) - 1;
}

// bound gets one entry per track in the same order, missing parts included, since Pose uses one
// index for both.
void Animator::Bind() {
    bound.clear();
    for (const Animation::Track& track : animation->states[current].tracks) {
        Bound& made = bound.emplace_back();
        made.rest = Rest(track.part);
        if (SceneObject* part = rest[made.rest].part.get()) {
            for (Component* component : part->components()) {
                made.tinted = made.tinted ? made.tinted : Link<Tinted>::From(component);
                made.pictured = made.pictured ? made.pictured : Link<Pictured>::From(component);
            }
        }
    }
}

namespace {
template <std::size_t N> bool Any(const std::array<KeyCurve, N>& curves) {
    return std::any_of(curves.begin(), curves.end(), [](const KeyCurve& curve) { return !curve.keys().empty(); });
}
// A curve without keys gives the value that changes nothing: 0 where Pose adds, 1 where it
// multiplies.
float At(const KeyCurve& curve, float time, float otherwise) { return curve.keys().empty() ? otherwise : curve.At(time); }
Vec3 At(const std::array<KeyCurve, 3>& curves, float time, float otherwise) {
    return {At(curves[0], time, otherwise), At(curves[1], time, otherwise), At(curves[2], time, otherwise)};
}
// The last step up to that time; the first one before it.
template <class T> const T& At(const Animation::Steps<T>& steps, float time) {
    // A time worked out from share may fall slightly short: with steps at 0 and 0.5, a time of
    // 0.49995 already gives the second. The steps must not be empty; Pose asks before it calls.
    constexpr float sameMoment = 1e-4f;
    auto next = std::upper_bound(steps.begin(), steps.end(), time + sameMoment,
                                 [](float t, const auto& step) { return t < step.first; });
    return next == steps.begin() ? next->second : std::prev(next)->second;
}
}

void Animator::Pose(bool atRest) {
    auto kept = animation;
    const Animation::State& state = kept->states[current];
    // A loop uses only the fraction: share 2.25 with a duration of 2 gives the time 0.5. Otherwise
    // share 1 gives the full duration, the last pose.
    float time = float(state.loop ? share - std::floor(share) : share) * state.duration;
    int now = changes;
    for (std::size_t i = 0; i < state.tracks.size(); i++) {
        const Animation::Track& track = state.tracks[i];
        const PartAtRest& still = rest[bound[i].rest];
        if (!still.part) {
            continue;
        }
        SceneObject& part = *still.part;
        if (Any(track.at)) {
            part.localPosition(atRest ? still.at : still.at + At(track.at, time, 0));
        }
        if (Any(track.turn)) {
            part.localEulerAngles(atRest ? still.turn : still.turn + At(track.turn, time, 0));
        }
        if (Any(track.scale)) {
            part.localScale(atRest ? still.scale : still.scale * At(track.scale, time, 1));
        }
        if (bound[i].tinted && Any(track.color)) {
            Color tint{At(track.color[0], time, 1), At(track.color[1], time, 1), At(track.color[2], time, 1),
                       At(track.color[3], time, 1)};
            bound[i].tinted->color(atRest ? still.color : still.color * tint);
        }
        if (bound[i].pictured && !track.sprite.empty()) {
            bound[i].pictured->spriteName(atRest ? still.spriteName : At(track.sprite, time));
        }
        if (!track.active.empty()) {
            part.active(atRest ? still.active : At(track.active, time));      // whoever wakes now may play another state
            // Going on would lay the old state's tracks over the new pose. current is asked as
            // well, because stopping by an empty controller name does not raise changes.
            if (changes != now || current < 0) {
                return;
            }
        }
    }
}
