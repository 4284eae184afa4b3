// What the world hears of a finger.
#include "Game.h"

#include "engine/Camera.h"
#include "engine/Collider.h"
#include "engine/Input.h"
#include "util/TouchEventCamera.h"

// Writes down the calls in their order, so that a whole gesture compares as one string.
class TouchEventListener : public Component {
public:
    void TouchEventDown() { heard += "down "; }
    void TouchEventStationary() { heard += "still "; }
    void TouchEventMove() { heard += "move "; }
    void TouchEventUp() { heard += "up "; }
    FIELDS(TouchEventListener)
    CALLS(TouchEventListener, TouchEventDown, TouchEventStationary, TouchEventMove, TouchEventUp)
    std::string heard;
};
COMPONENT(TouchEventListener)

namespace {
struct TouchEventCameraTest : testing::Test {
    TouchEventCameraTest() {
        eye.AddComponent<Camera>();
        eye.AddComponent<TouchEventCamera>();
        cat.AddComponent<Collider>().size = {200, 100, 0};
        cat.AddComponent<TouchEventListener>();
        Steps();
    }
    // Empties the record as it hands it over, so the next call tells only what came since.
    std::string Heard() { return std::exchange(cat.GetComponent<TouchEventListener>()->heard, ""); }
    // The cat is 200 wide with its middle at x 0, so 90 lies on it and 110 beside it.
    static Vec2 Beside(float x) { return {240 + x, 400}; }
    SceneObject& eye = SceneObject::Create("eye");
    SceneObject& cat = SceneObject::Create("cat");
};

TEST_F(TouchEventCameraTest, AFingerThatComesBackIsStillAgain) {
    Input::TouchDown(1, Beside(0));
    Steps(2);
    Input::TouchMove(1, Beside(41));            // more than a twentieth of the height
    Steps(2);
    Input::TouchMove(1, Beside(39));
    Input::TouchDown(2, Beside(20));            // a second finger does not count
    Steps();
    Input::TouchUp(1, Beside(39));
    Steps();
    // One word a step: down, still where it began, two steps at 41, still again at 39, up. The way
    // counts from where the finger went down, or the second step at 41 would be still.
    EXPECT_EQ(Heard(), "down still move move still up ");
}

TEST_F(TouchEventCameraTest, WhatTheFingerHasLeftNeverHearsItsUp) {
    Input::TouchDown(1, Beside(90));
    Steps();
    Input::TouchUp(1, Beside(110));
    Steps();
    EXPECT_EQ(Heard(), "down ");
}

TEST_F(TouchEventCameraTest, TheWheelTouchesNothing) {
    Input::Wheel(Beside(0), {0, 1});
    Steps(20);
    EXPECT_EQ(Heard(), "");
}

TEST_F(TouchEventCameraTest, AManagedCameraWaitsForItsManager) {
    // The camera alone now reports nothing; the manager drives those in its list, and an empty
    // entry is passed over.
    eye.GetComponent<TouchEventCamera>()->managed = true;
    Input::TouchDown(1, Beside(0));
    Steps();
    EXPECT_EQ(Heard(), "");
    eye.AddComponent<TouchEventCameraManager>().touchEventCameraList = {nullptr, *eye.GetComponent<TouchEventCamera>()};
    Steps();
    EXPECT_EQ(Heard(), "move ");                // measured from the corner of the screen: no Down was seen
}

TEST_F(TouchEventCameraTest, AFlickedObjectFollowsTheFinger) {
    auto& flick = cat.AddComponent<Velmora::Scenic::Finger::Flick>();
    flick.speed = 10;
    Input::TouchDown(1, Beside(10));
    Steps(2);
    Input::TouchMove(1, Beside(110));
    Steps(2);
    // The cat moves by the finger's way of 100, not to its place at 110, and lags behind: after
    // two steps it is under way, and after the release it still arrives.
    EXPECT_GT(cat.position().x, 10);
    EXPECT_LT(cat.position().x, 90);
    Input::TouchUp(1, Beside(110));
    Steps(200);
    EXPECT_NEAR(cat.position().x, 100, 0.1f);
    EXPECT_EQ(cat.parent(), nullptr);
}
}
