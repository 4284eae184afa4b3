// The flat view of a room: what its limits do to it.
#include "Game.h"

#include "engine/Camera.h"
#include "room/TouchMove.h"

TEST(TouchMove, StandsStillWhereTheViewIsLargerThanItsArea) {
    auto& eye = SceneObject::Create("Eye");
    auto& camera = eye.AddComponent<Camera>();
    auto& view = eye.AddComponent<TouchMove>();
    view.camera = camera;
    view.SetMoveLimit(300, -300, 200, -200);
    view.SetSize(5, 30, 0);
    camera.size = 30;
    Steps(2);
    const Vec3 place = eye.localPosition();
    EXPECT_EQ(place.y, -300 + 30 * 80 / 2) << "its lower edge counts";
    for (int step = 0; step < 3; step++) {
        Steps(1);
        EXPECT_EQ(eye.localPosition(), place);
    }
}
