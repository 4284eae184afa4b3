// Movements by code: an object moves, grows, turns or fades, then somebody is called.
//
//     Tween::MoveTo(flower, {120, 40}, {.duration = 0.75f, .curve = Curve::InBack, .then = {this, &Bonus::MoveEnd}});
//     Tween::ScaleFrom(logo, 2, {.duration = 0.8f, .curve = Curve::OutBounce, .delay = 0.4f});
//     Tween::MoveTo(arrow, Axes::Y(-140), {.then = {button, "AnimationLabelFightEnd"}});
//     co_await Tween::FadeTo(curtain, 0);      // a routine goes on when it is over: without a `then`, see Routine.h
//
// It starts from the present value and changes it in the step that starts it already. A new one of the same kind on an
// object replaces the old, whose end call never comes; else that comes exactly once. While the object is hidden a tween
// waits, and it ends in silence with the object. Time is scaled time. A routine goes on however its tween has ended.
// Movements that a scene sets up are components: see TweenComponents.h.
#pragma once

#include "engine/Calls.h"
#include "engine/Curve.h"
#include "engine/Routine.h"
#include "engine/SceneObject.h"

#include <functional>

// Which axes a movement changes, and to what. A pair leaves z alone.
struct Axes {
    Vec3 value{0, 0, 0};
    bool x = true, y = true, z = true;

    Axes(Vec3 value) : value(value) {}
    Axes(Vec2 value) : value(value, 0), z(false) {}
    Axes(float x, float y) : Axes(Vec2(x, y)) {}
    Axes(float x, float y, float z) : Axes(Vec3(x, y, z)) {}
    static Axes X(float value) { return {{value, 0, 0}, true, false, false}; }
    static Axes Y(float value) { return {{0, value, 0}, false, true, false}; }
    static Axes Z(float value) { return {{0, 0, value}, false, false, true}; }

private:
    Axes(Vec3 value, bool x, bool y, bool z) : value(value), x(x), y(y), z(z) {}
};

// Who is called at an end: a method or lambda that belongs to a component, a method by name, or any function.
class Then {
public:
    Then() = default;
    template <class Owner, class Base> requires std::derived_from<Owner, Base>
    Then(Owner* owner, void (Base::*method)())
        : run([link = Link<Owner>(owner), method] { if (link) { (link.get()->*method)(); } }) {}
    template <class Owner, std::invocable Function> requires std::derived_from<Owner, Object>
    Then(Owner* owner, Function function)
        : run([link = Link<Owner>(owner), function = std::move(function)] { if (link) { function(); } }) {}
    Then(Link<SceneObject> target, std::string method)
        : run([call = Call{std::move(target), std::move(method)}] { call.Run(); }) {}
    Then(Link<SceneObject> target, std::string method, std::string text)
        : run([call = Call{std::move(target), std::move(method), std::move(text), true}] { call.Run(); }) {}
    Then(std::function<void()> function) : run(std::move(function)) {}

    explicit operator bool() const { return bool(run); }
    void operator()() const { run(); }

private:
    std::function<void()> run;
};

struct TweenWay {
    float duration = 1;
    Curve curve = Curve::OutExpo;
    float delay = 0;
    bool world = false;             // places and angles of the world; else those below the parent
    bool smooth = false;            // of a path: a curve through its points
    Then then;
};

class Tween {
public:
    enum class Kind { Move, Scale, Turn, Color, Fade };

    static Wait MoveTo(const Link<SceneObject>& object, Axes to, TweenWay way = {});
    static Wait MoveFrom(const Link<SceneObject>& object, Axes from, TweenWay way = {});    // jumps there and returns
    static Wait MoveAlong(const Link<SceneObject>& object, std::vector<Vec3> points, TweenWay way = {});
    static Wait ScaleTo(const Link<SceneObject>& object, Axes to, TweenWay way = {});
    static Wait ScaleTo(const Link<SceneObject>& object, float to, TweenWay way = {});      // all axes
    static Wait ScaleFrom(const Link<SceneObject>& object, Axes from, TweenWay way = {});
    static Wait ScaleFrom(const Link<SceneObject>& object, float from, TweenWay way = {});
    // Degrees about z, or about each axis. It goes the whole way that it is told: 720 are two turns.
    static Wait TurnTo(const Link<SceneObject>& object, float to, TweenWay way = {});
    static Wait TurnTo(const Link<SceneObject>& object, Axes to, TweenWay way = {});
    static Wait TurnFrom(const Link<SceneObject>& object, float from, TweenWay way = {});
    static Wait TurnFrom(const Link<SceneObject>& object, Axes from, TweenWay way = {});
    // Of what the object draws: red, green and blue; its alpha. A panel fades with all that stands on it.
    static Wait ColorTo(const Link<SceneObject>& object, Color to, TweenWay way = {});
    static Wait FadeTo(const Link<SceneObject>& object, float alpha, TweenWay way = {});

    static void Stop(const Link<SceneObject>& object);                 // all of this object, where they stand
    static void Stop(const Link<SceneObject>& object, Kind kind);
    static bool IsRunning(const Link<SceneObject>& object);

    static void Run();              // once a step, called by Game::Step
};
