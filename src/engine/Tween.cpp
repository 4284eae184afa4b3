/*
 * Moves values of objects step by step from a start to an end, then makes one call. Start adds an
 * entry to `tweens`, and Tween::Run takes the entries further once a step. Stop and a reached end
 * only clear an entry's object; Run erases such entries after its loop. So an index stays valid
 * while end calls start or stop others, but a pointer doesn't, since the list may grow. The
 * returned Wait therefore looks for its entry by number.
 */
#include "engine/Tween.h"

#include "engine/Component.h"
#include "engine/Time.h"
#include "engine/Tinted.h"
#include "engine/World.h"

#include <glm/geometric.hpp>

#include <algorithm>
#include <cmath>
#include <optional>

namespace {
using Target = const Link<SceneObject>&;
using Time::kSameMoment;

struct Running {
    Link<SceneObject> object;
    Tween::Kind kind;
    Axes axes;
    TweenWay way;
    Vec3 start{0, 0, 0}, end{0, 0, 0};
    std::vector<Vec3> path;                // from the start on, in short straight pieces
    std::vector<float> distance;           // along the path, up to each of its points
    double time = 0;
    std::int64_t since = 0;                // the first step that it moves in
    std::int64_t number = 0;               // of all that were ever started
    bool begun = false;
    std::optional<Vec3> shown;             // of one that returns to its end: where it has got to

    Vec3 Value() const {
        switch (kind) {
        case Tween::Kind::Move: return way.world ? object->position() : object->localPosition();
        case Tween::Kind::Scale: return object->localScale();
        case Tween::Kind::Turn: {
            // fmod drops whole turns and keeps the sign: 725 gives 5, -450 gives -90. So a second
            // TurnTo 720 starts from 0 and turns twice again, where it would else stand still.
            Vec3 angles = way.world ? object->eulerAngles() : object->writtenEulerAngles();
            return {std::fmod(angles.x, 360.0f), std::fmod(angles.y, 360.0f), std::fmod(angles.z, 360.0f)};
        }
        case Tween::Kind::Color:
        case Tween::Kind::Fade: break;
        }
        auto tinted = object->GetComponent<Tinted>();
        Color color = tinted ? tinted->color() : Color();
        return kind == Tween::Kind::Fade ? Vec3(color.a) : Vec3(color.r, color.g, color.b);
    }
    void Set(Vec3 wanted) const {
        Vec3 value = wanted;
        if (!(axes.x && axes.y && axes.z)) {
            // Axes left out are written back as they stand now: Axes::Y(-140) keeps the present x
            // and z, whoever changed them.
            value = Value();
            value.x = axes.x ? wanted.x : value.x;
            value.y = axes.y ? wanted.y : value.y;
            value.z = axes.z ? wanted.z : value.z;
        }
        switch (kind) {
        case Tween::Kind::Move: return way.world ? object->position(value) : object->localPosition(value);
        case Tween::Kind::Scale: return object->localScale(value);
        case Tween::Kind::Turn: return way.world ? object->eulerAngles(value) : object->localEulerAngles(value);
        case Tween::Kind::Color:
        case Tween::Kind::Fade: break;
        }
        if (auto tinted = object->GetComponent<Tinted>()) {
            Color now = tinted->color();
            // A fade carries its alpha in x, and a colour change keeps the present alpha, so both
            // kinds can run on one object together.
            tinted->color(kind == Tween::Kind::Fade ? now.WithAlpha(value.x) : Color{value.x, value.y, value.z, now.a});
        }
    }
    // Comes when the delay is over, so the start is where the object is then, not at the call.
    // From sets `begun` itself to keep its own start.
    void Begin() {
        begun = true;
        start = Value();
        if (path.empty()) {
            return;
        }
        path.insert(path.begin(), start);
        if (way.smooth) {
            path = Smoothed(path);
        }
        distance.assign(path.size(), 0);
        for (std::size_t i = 1; i < path.size(); i++) {
            distance[i] = distance[i - 1] + glm::length(path[i] - path[i - 1]);
        }
        end = path.back();
    }
    // A curve through all points whose direction at each is that from the point before to the point after it.
    static std::vector<Vec3> Smoothed(const std::vector<Vec3>& points) {
        // Each span becomes 16 straight pieces: a start and two points make two spans, hence 1 + 2
        // * 16 = 33 points. At t = 1 the formula comes out at b, so the curve meets each point.
        constexpr int pieces = 16;
        std::vector<Vec3> smooth{points.front()};
        for (std::size_t i = 0; i + 1 < points.size(); i++) {
            Vec3 a = points[i], b = points[i + 1];
            // An end has no neighbour, so one is mirrored: with a = 10 and b = 30 the point before
            // counts as -10.
            Vec3 before = i > 0 ? points[i - 1] : a * 2.0f - b;
            Vec3 after = i + 2 < points.size() ? points[i + 2] : b * 2.0f - a;
            for (int piece = 1; piece <= pieces; piece++) {
                float t = float(piece) / pieces;
                Vec3 square = 2.0f * before - 5.0f * a + 4.0f * b - after, cube = 3.0f * a - before - 3.0f * b + after;
                smooth.push_back(a + 0.5f * t * ((b - before) + t * (square + t * cube)));
            }
        }
        return smooth;
    }
    Vec3 At(float share) const {
        if (path.empty()) {
            return start + (end - start) * share;
        }
        // Equal shares are equal lengths, however the points are spaced. With distances 0, 100 and
        // 300 a share of 0.5 is 150: next is 2, and (150 - 100) / 200 is a quarter of the last
        // piece. The clamp lets shares outside 0 to 1 run on along the first or last piece. Where
        // two points coincide, the later one is taken instead of dividing by 0.
        float way = share * distance.back();
        std::size_t next = std::upper_bound(distance.begin(), distance.end(), way) - distance.begin();
        next = std::clamp<std::size_t>(next, 1, path.size() - 1);
        float length = distance[next] - distance[next - 1];
        return path[next - 1] + (path[next] - path[next - 1]) * (length > 0 ? (way - distance[next - 1]) / length : 1);
    }
};

std::vector<Running> tweens;               // an entry whose object is none has ended
bool running = false;
std::int64_t started = 0;

// Null without an object. The pointer holds only until another entry is added, so callers must
// finish with it at once.
Running* Start(Target object, Tween::Kind kind, Axes axes, TweenWay way) {
    if (!object) {
        return nullptr;
    }
    Tween::Stop(object, kind);
    Running& made = tweens.emplace_back(Running{.object = object, .kind = kind, .axes = axes, .way = std::move(way)});
    // Run's loop also reaches entries that are added during it; `running` adds 1, so these first
    // move in the next step.
    made.since = Time::frame + running;
    made.number = ++started;
    made.end = axes.value;
    return &made;
}

// Until it has ended, was replaced or stopped, or is gone with its object.
Wait Over(const Running* made) {
    // Numbers start at 1, so 0 matches no entry and the wait is over at once.
    return {[number = made ? made->number : 0] {
        return std::none_of(tweens.begin(), tweens.end(),
                            [&](const Running& tween) { return tween.number == number && tween.object; });
    }};
}

Wait To(Target object, Tween::Kind kind, Axes to, TweenWay way) {
    return Over(Start(object, kind, to, std::move(way)));
}

// Where an earlier one would have returned to, unless the object has been put elsewhere since.
std::optional<Vec3> Rest(Target object, Tween::Kind kind, bool world) {
    // If ScaleFrom comes again while the object is at 1.5 on its way back to 1, it must still end
    // at 1. The exact comparison works because `shown` was read back through Value, too.
    const auto earlier = std::ranges::find_if(tweens, [&](const Running& tween) {
        return tween.object && tween.object == object && tween.kind == kind && tween.way.world == world && tween.shown;
    });
    return earlier != tweens.end() && earlier->Value() == *earlier->shown ? std::optional(earlier->end) : std::nullopt;
}

Wait From(Target object, Tween::Kind kind, Axes from, TweenWay way) {
    // Must come before Start, which clears the object of the earlier entry that Rest looks for.
    const std::optional<Vec3> rest = Rest(object, kind, way.world);
    Running* made = Start(object, kind, from, std::move(way));
    if (made) {
        made->begun = true;
        made->start = from.value;
        // Read before Set makes the object jump; else it would "return" to where it jumped.
        made->end = rest.value_or(made->Value());
        made->Set(from.value);
        made->shown = made->Value();
    }
    return Over(made);
}

Axes All(float value) { return Vec3(value); }
}

Wait Tween::MoveTo(Target object, Axes to, TweenWay way) { return To(object, Kind::Move, to, std::move(way)); }
Wait Tween::MoveFrom(Target object, Axes from, TweenWay way) { return From(object, Kind::Move, from, std::move(way)); }
Wait Tween::ScaleTo(Target object, Axes to, TweenWay way) { return To(object, Kind::Scale, to, std::move(way)); }
Wait Tween::ScaleTo(Target object, float to, TweenWay way) { return ScaleTo(object, All(to), std::move(way)); }
Wait Tween::ScaleFrom(Target object, Axes from, TweenWay way) {
    return From(object, Kind::Scale, from, std::move(way));
}
Wait Tween::ScaleFrom(Target object, float from, TweenWay way) { return ScaleFrom(object, All(from), std::move(way)); }
Wait Tween::TurnTo(Target object, Axes to, TweenWay way) { return To(object, Kind::Turn, to, std::move(way)); }
Wait Tween::TurnTo(Target object, float to, TweenWay way) { return TurnTo(object, Axes::Z(to), std::move(way)); }
Wait Tween::TurnFrom(Target object, Axes from, TweenWay way) { return From(object, Kind::Turn, from, std::move(way)); }
Wait Tween::TurnFrom(Target object, float from, TweenWay way) {
    return TurnFrom(object, Axes::Z(from), std::move(way));
}
Wait Tween::ColorTo(Target object, Color to, TweenWay way) {
    return To(object, Kind::Color, Vec3(to.r, to.g, to.b), std::move(way));
}
Wait Tween::FadeTo(Target object, float alpha, TweenWay way) {
    return To(object, Kind::Fade, All(alpha), std::move(way));
}

Wait Tween::MoveAlong(Target object, std::vector<Vec3> points, TweenWay way) {
    // Without points nothing starts: no `then` comes, an earlier move goes on and the wait is over
    // at once. Vec3(0) serves to switch on all three axes; Begin sets the real end.
    Running* made = points.empty() ? nullptr : Start(object, Kind::Move, Vec3(0), std::move(way));
    if (made) {
        made->path = std::move(points);
    }
    return Over(made);
}

void Tween::Stop(Target object) {
    for (Running& tween : tweens) {
        if (tween.object == object) {
            tween.object = nullptr;
        }
    }
}
void Tween::Stop(Target object, Kind kind) {
    for (Running& tween : tweens) {
        if (tween.kind == kind && tween.object == object) {
            tween.object = nullptr;
        }
    }
}
bool Tween::IsRunning(Target object) {
    // Ended entries hold no object and would match an empty link, hence the first test. One that
    // is delayed or hidden counts as running.
    return object && std::any_of(tweens.begin(), tweens.end(), [&](const Running& t) { return t.object == object; });
}

void Tween::Run() {
    running = true;
    for (std::size_t i = 0; i < tweens.size(); i++) {
        Running& tween = tweens[i];
        if (!tween.object || !tween.object->activeInHierarchy() || tween.since > Time::frame) {
            continue;
        }
        tween.time += Time::delta();
        double moved = tween.time - tween.way.delay;
        if (moved < -kSameMoment) {
            continue;
        }
        if (!tween.begun) {
            tween.Begin();
        }
        // Half a second is over after 30 steps even if their sum falls just short of 0.5. A
        // duration of 0 goes straight to the end, so nothing is divided by it.
        if (moved < tween.way.duration - kSameMoment) {
            double share = moved < kSameMoment ? 0 : moved / tween.way.duration;
            tween.Set(tween.At(Eased(tween.way.curve, float(share))));
            tween.shown = tween.shown ? std::optional(tween.Value()) : std::nullopt;
            continue;
        }
        tween.Set(tween.end);
        // Cleared before the call, so that IsRunning and the waits already take this one as ended
        // inside it.
        Link<SceneObject> object = std::exchange(tween.object, nullptr);
        if (Then then = std::move(tween.way.then)) {
            World::Guard(object.get(), "end of a tween", [&] { then(); });      // may start others: `tween` is stale
        }
    }
    running = false;
    std::erase_if(tweens, [](const Running& tween) { return !tween.object; });
}
