// The slanted view of a town: what fingers do to it.
#include "Game.h"

#include "engine/Input.h"
#include "room/CityCamera.h"

namespace {
// A fresh pivot with the camera on it for each test. The two steps let the camera settle at length
// 125 before a test touches it.
struct CityCameraTest : testing::Test {
    SceneObject& pivot = SceneObject::Create("Pivot");
    CityCamera& view = pivot.AddComponent<CityCamera>();
    CityCameraTest() {
        view.cameraLength = 125;
        Steps(2);
    }
};
}

TEST_F(CityCameraTest, TheGroundStaysUnderTheFingerAndIsFlung) {
    EXPECT_NEAR(view.rotX, 56.25f, 0.01f);
    pivot.localEulerAngles({0, 30, 0});
    Input::TouchDown(1, {240, 400});
    Steps();
    const Vec3 held = *view.GetHitPosition();
    EXPECT_NEAR(glm::length(held - pivot.position()), 0, 0.01f);         // it looks at its pivot
    for (int i = 1; i <= 5; i++) {
        // Five moves of 20 across and 12 along end at (340, 340). The point that was first touched
        // has to stay under the finger after each one, not just at the end.
        Input::TouchMove(1, {240 + 20 * i, 400 - 12 * i});
        Steps();
        EXPECT_NEAR(glm::length(*view.GetHitPosition() - held), 0, 0.05f);
    }
    Input::TouchMove(1, {360, 330});
    Input::TouchUp(1, {360, 330});
    Steps();
    const Vec3 released = pivot.position();
    Steps(120);
    const Vec3 flung = pivot.position();
    EXPECT_GT(glm::length(flung - released), 1);
    // The fling must be over by now, so the two positions are compared exactly.
    Steps(10);
    EXPECT_EQ(pivot.position(), flung);
}

TEST_F(CityCameraTest, APinchComesCloserAndATwistTurns) {
    Input::TouchDown(1, {200, 400});
    Input::TouchDown(2, {280, 400});
    Steps();
    Input::TouchMove(1, {120, 400});
    Input::TouchMove(2, {360, 400});
    Steps();
    // The fingers were 80 apart and are now 240, so 160 more: 25 * 160 / 480 = 8.33 comes off 125
    // and leaves 116.67.
    EXPECT_NEAR(view.cameraLength, 125 - 25 * 160 / 480.0f, 0.01f);
    // The fingers stay 240 apart around the same middle (240, 400), so this turns the view without
    // zooming or shifting it, and the pivot stays at the origin.
    Input::TouchMove(1, {240, 520});
    Input::TouchMove(2, {240, 280});
    Steps();
    const float turned = pivot.localEulerAngles().y;
    // A quarter turn reads as 90 one way and as 270 the other, and either will do.
    EXPECT_NEAR(std::min(turned, 360 - turned), 90, 0.1f);
    EXPECT_EQ(pivot.position(), Vec3(0, 0, 0));
}

TEST_F(CityCameraTest, ZoomsToATargetAndBackAndLooksDownOnWhatIsMoved) {
    view.StartZoom({0, 3, 0});
    Steps(70);
    // Compared exactly: the zoom has to land on its goal within 70 steps, not merely come near it.
    EXPECT_EQ(view.cameraLength, 50);
    EXPECT_EQ(pivot.position().y, 2.25f);
    view.ReturnZoom();
    Steps(70);
    EXPECT_EQ(view.cameraLength, 125);
    EXPECT_EQ(pivot.position().y, 1);
    view.SetMoveObject(true);
    Steps(31);
    EXPECT_NEAR(view.rotX, 90, 0.01f);
}
