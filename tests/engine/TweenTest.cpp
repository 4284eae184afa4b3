// Movements by code and by components, step by step.
#include "engine/Game.h"
#include "engine/Panel.h"
#include "engine/Sprite.h"
#include "engine/Tween.h"
#include "engine/TweenComponents.h"

#include <gtest/gtest.h>

namespace {
struct TweenTest : testing::Test {
    SceneObject& object = SceneObject::Create("object");
    int ends = 0;

    void Steps(int count) {
        while (count-- > 0) {
            Game::Step();
        }
    }
    float x() const { return object.localPosition().x; }
    Then Count() { return std::function<void()>([this] { ends++; }); }
};

TEST(Curve, EveryCurveLeadsFromStartToEnd) {
    struct Row { Curve curve; float quarter, half, threeQuarters; } rows[] = {
        {Curve::Linear, 0.25f, 0.5f, 0.75f},           {Curve::OutQuad, 0.4375f, 0.75f, 0.9375f},
        {Curve::InOutQuad, 0.125f, 0.5f, 0.875f},      {Curve::InCubic, 0.015625f, 0.125f, 0.421875f},
        {Curve::InOutCubic, 0.0625f, 0.5f, 0.9375f},   {Curve::InQuart, 0.00390625f, 0.0625f, 0.31640625f},
        {Curve::OutQuart, 0.68359375f, 0.9375f, 0.99609375f}, {Curve::OutExpo, 0.82322f, 0.96875f, 0.99448f},
        {Curve::InCirc, 0.03175f, 0.13397f, 0.33856f}, {Curve::OutCirc, 0.66144f, 0.86603f, 0.96825f},
        {Curve::InBack, -0.06414f, -0.08770f, 0.18259f}, {Curve::OutBack, 0.81741f, 1.08770f, 1.06414f},
        {Curve::InOutBack, -0.09968f, 0.5f, 1.09968f}, {Curve::OutBounce, 0.47266f, 0.76563f, 0.97266f},
    };
    ASSERT_EQ(std::size(rows), EnumNames<Curve>().size());
    for (const Row& row : rows) {
        SCOPED_TRACE(ToText(row.curve));
        EXPECT_EQ(Eased(row.curve, -0.5f), 0);
        EXPECT_NEAR(Eased(row.curve, 0.25f), row.quarter, 2e-5f);
        EXPECT_NEAR(Eased(row.curve, 0.5f), row.half, 2e-5f);
        EXPECT_NEAR(Eased(row.curve, 0.75f), row.threeQuarters, 2e-5f);
        EXPECT_EQ(Eased(row.curve, 3), 1);
    }
}

TEST(Curve, KeysAreMetAndNeverPassed) {
    KeyCurve curve({{1, 0}, {0, 2}, {2, 0}, {3, 5}});
    EXPECT_EQ(curve.At(-1), 2);
    EXPECT_EQ(curve.At(1), 0);
    EXPECT_EQ(curve.At(9), 5);
    for (float time = 0; time < 3; time += 0.01f) {
        EXPECT_GE(curve.At(time), 0) << time;
        EXPECT_LE(curve.At(time), 5) << time;
    }
    EXPECT_EQ(KeyCurve().At(1), 0);
}

TEST_F(TweenTest, MovesFromTheStepThatStartsItAndEndsExactlyOnce) {
    object.localPosition({100, 7, 3});
    Tween::MoveTo(object, Axes::X(130), {.duration = 0.5f, .curve = Curve::Linear, .then = Count()});
    Steps(1);
    EXPECT_FLOAT_EQ(x(), 101);
    object.localPosition({x(), 8, 3});          // the other axes belong to others
    Steps(28);
    EXPECT_EQ(ends, 0);
    Steps(1);                                   // half a second is 30 steps
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(object.localPosition(), Vec3(130, 8, 3));
    Steps(5);
    EXPECT_EQ(ends, 1);
}

TEST_F(TweenTest, ANewOneOfTheSameKindReplacesTheOldWhoseEndNeverComes) {
    Tween::MoveTo(object, {60, 0}, {.duration = 0.1f, .then = Count()});
    Tween::ScaleTo(object, 3, {.duration = 0.1f, .then = Count()});
    Steps(2);
    Tween::MoveTo(object, {-60, 0}, {.duration = 0.1f});
    Steps(10);
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(x(), -60);
    EXPECT_EQ(object.localScale(), Vec3(3));
    EXPECT_FALSE(Tween::IsRunning(object));
}

TEST_F(TweenTest, WaitsWhileHiddenAndDiesWithItsObject) {
    Tween::MoveTo(object, {60, 0}, {.duration = 1, .curve = Curve::Linear, .delay = 0.05f, .then = Count()});
    Steps(3);
    EXPECT_EQ(x(), 0);
    Steps(1);
    EXPECT_FLOAT_EQ(x(), 1);
    object.active(false);
    Steps(100);
    EXPECT_FLOAT_EQ(x(), 1);
    object.active(true);
    Steps(1);
    EXPECT_FLOAT_EQ(x(), 2);
    object.Destroy();
    Steps(100);
    EXPECT_EQ(ends, 0);
}

class Walker : public Component {
public:
    Routine Walk(Link<SceneObject> other) {
        co_await Tween::MoveTo(object(), {10, 0}, {.duration = 0.5f, .curve = Curve::Linear});
        steps = "went";
        co_await Tween::MoveTo(object(), {20, 0}, {.duration = 0.5f, .curve = Curve::Linear});
        steps += " on";
        Tween::FadeTo(other, 0);
        co_await Tween::ScaleTo(other, 2);
        steps += ", was left";
        co_await Tween::ScaleTo(other, 1);
        steps += " alone";
    }
    std::string steps;
    FIELDS(Walker)
};
COMPONENT(Walker)

TEST_F(TweenTest, ARoutineGoesOnWithoutAGapHoweverATweenEnds) {
    Walker& walker = object.AddComponent<Walker>();
    SceneObject& other = SceneObject::Create("other");
    walker.StartRoutine(walker.Walk(other));
    Steps(30);
    EXPECT_FLOAT_EQ(x(), 10);
    Steps(1);
    EXPECT_EQ(walker.steps, "went");
    EXPECT_NEAR(x(), 10 + 10 / 30.0f, 1e-4f);
    Steps(30);
    EXPECT_EQ(walker.steps, "went on");
    other.active(false);
    Steps(120);
    EXPECT_EQ(walker.steps, "went on");            // a hidden object's tween waits, and with it who waits for that
    Tween::ScaleTo(other, 3);
    Steps(1);
    EXPECT_EQ(walker.steps, "went on, was left");
    other.Destroy();
    Steps(1);
    EXPECT_EQ(walker.steps, "went on, was left alone");
}

TEST_F(TweenTest, AnEndCallMayStopAndStart) {
    auto next = [this] {
        Tween::Stop(object);
        Tween::MoveTo(object, {0, 0}, {.duration = 1, .curve = Curve::Linear, .then = Count()});
    };
    Tween::TurnTo(object, 720, {.duration = 5, .then = Count()});
    Tween::MoveTo(object, {60, 0}, {.duration = 0, .then = std::function<void()>(next)});
    Steps(1);
    EXPECT_EQ(x(), 60);                         // moves from the next step on
    Steps(1);
    EXPECT_FLOAT_EQ(x(), 59);
    Steps(600);
    EXPECT_EQ(ends, 1);
}

TEST_F(TweenTest, ATurnGoesTheWholeWayFromTheAngleLastWritten) {
    auto turn = [&](float to) {
        Tween::TurnTo(object, to, {.duration = 1 / 30.0f, .curve = Curve::Linear});
        Steps(1);
        float halfway = object.writtenEulerAngles().z;
        Steps(1);
        return halfway;
    };
    EXPECT_FLOAT_EQ(turn(-90), -45);
    EXPECT_FLOAT_EQ(turn(0), -45);              // and not the long way through 180
    EXPECT_FLOAT_EQ(turn(720), 360);
    EXPECT_FLOAT_EQ(turn(90), 45);              // two turns later it stands at 0
}

TEST_F(TweenTest, AMoveFromJumpsAtOnceAndReturns) {
    object.localPosition({10, 20, 0});
    Tween::MoveFrom(object, Axes::Y(400), {.duration = 0.1f, .delay = 1});
    EXPECT_EQ(object.localPosition(), Vec3(10, 400, 0));
    Steps(66);
    EXPECT_EQ(object.localPosition(), Vec3(10, 20, 0));
}

TEST_F(TweenTest, WhatIsTappedOftenReturnsToItsOwnSize) {
    for (int tap = 0; tap < 5; tap++) {
        Tween::ScaleFrom(object, 1.5f, {.duration = 0.2f});
        Steps(3);
    }
    Steps(20);
    EXPECT_EQ(object.localScale(), Vec3(1));
    Tween::ScaleFrom(object, 1.5f, {.duration = 0.2f});
    Steps(3);
    object.localScale({2, 2, 1});                // its new size
    Tween::ScaleFrom(object, 1.5f, {.duration = 0.2f});
    Steps(20);
    EXPECT_EQ(object.localScale(), Vec3(2, 2, 1));
}

TEST_F(TweenTest, APathIsFollowedAtEvenSpeedAlsoInTheWorld) {
    auto& parent = SceneObject::Create("parent");
    parent.localScale({2, 2, 1});
    object.SetParent(&parent, false);
    Tween::MoveAlong(object, {{0, 0, 0}, {30, 0, 0}, {30, 90, 0}},
                     {.duration = 0.2f, .curve = Curve::Linear, .world = true});
    Steps(3);
    EXPECT_NEAR(object.position().x, 30, 1e-3);
    EXPECT_NEAR(object.position().y, 0, 1e-3);
    Steps(9);
    EXPECT_EQ(object.localPosition(), Vec3(15, 45, 0));
    Tween::MoveAlong(object, {{40, 50, 0}, {15, 55, 0}},
                     {.duration = 0.2f, .curve = Curve::Linear, .smooth = true});
    float farthest = 0;
    for (int i = 0; i < 12; i++) {
        Steps(1);
        farthest = std::max(farthest, x());
    }
    EXPECT_GT(farthest, 39);
    EXPECT_NEAR(object.localPosition().y, 55, 1e-3);
}

TEST_F(TweenTest, ColourAndAlphaChangeSideBySide) {
    auto& panel = object.AddComponent<Panel>();
    auto& sprite = SceneObject::Create("sprite").AddComponent<Sprite>();
    Tween::FadeTo(object, 0, {.duration = 0.1f, .curve = Curve::Linear});
    Tween::ColorTo(sprite.object(), {0, 1, 0.5f}, {.duration = 0.1f});
    Tween::FadeTo(sprite.object(), 0.25f, {.duration = 0.1f});
    Steps(3);
    EXPECT_FLOAT_EQ(panel.alpha, 0.5f);
    Steps(3);
    EXPECT_EQ(panel.alpha, 0);
    EXPECT_EQ(sprite.color(), (Color{0, 1, 0.5f, 0.25f}));
}

TEST_F(TweenTest, AComponentPlaysToAndFroAndStartsAgainWhenSwitchedOn) {
    auto& made = object.AddComponent<TweenPosition>();
    made.to = {60, 0, 0};
    Steps(30);
    EXPECT_NEAR(x(), 30, 1e-3);
    made.PlayReverse();
    Steps(10);
    EXPECT_NEAR(x(), 20, 1e-3);
    made.PlayForward();
    Steps(40);
    EXPECT_EQ(x(), 60);
    EXPECT_FALSE(made.enabled());
    made.enabled(true);
    Steps(15);
    EXPECT_NEAR(x(), 15, 1e-3);
    made.duration = 0;
    Steps(1);
    EXPECT_EQ(x(), 60);
    EXPECT_FALSE(made.enabled());
    made.duration = 1;
    made.PlayForward();                         // it stands at its end
    Steps(1);
    EXPECT_FALSE(made.enabled());
    SceneObject& copy = object.Copy();          // of a finished one, which is to play from its beginning
    copy.GetComponent<TweenPosition>()->enabled(true);
    Steps(15);
    EXPECT_NEAR(copy.localPosition().x, 15, 1e-3);

    made.loop = Tweener::Loop::ToAndFro;
    made.Restart();
    EXPECT_EQ(x(), 0);
    Steps(90);
    EXPECT_NEAR(x(), 30, 1e-2);
    made.loop = Tweener::Loop::Again;
    made.Restart();
    Steps(90);
    EXPECT_NEAR(x(), 30, 1e-2);
}
}
