// The carousel of the map's events.
#include "Game.h"

#include "app/CircleRotation.h"
#include "engine/Collider.h"
#include "engine/Panel.h"
#include "engine/Sprite.h"

#include <numbers>

namespace {
struct Carousel : testing::Test {
    CircleRotation& wheel = SceneObject::Create("wheel").AddComponent<CircleRotation>();
    void Add(int items) {
        for (int i = 0; i < items; i++) {
            SceneObject& object = SceneObject::Create("item", &wheel.object());
            object.AddComponent<Panel>();
            object.AddComponent<Sprite>();
            wheel.itemList.emplace_back(object.AddComponent<CircleRotationItem>());
        }
        Steps(1);
    }
    Vec3 At(int item) { return wheel.itemList[std::size_t(item)]->object().localPosition(); }
    int Front() {
        return int(std::ranges::min_element(wheel.itemList, {}, [](const auto& item) {
                       return item->object().active() ? item->object().localPosition().y : 1000; }) - wheel.itemList.begin());
    }
    void Pull(float units) {
        wheel.OnPress(true);
        wheel.OnDrag({units, 0});
        wheel.OnPress(false);
    }
};
}

TEST_F(Carousel, TurnsOnToTheNextItemOrBack) {
    Add(4);
    EXPECT_NEAR(At(0).y, -15, 0.01f);
    EXPECT_NEAR(At(2).y, 15, 0.01f);
    EXPECT_NEAR(std::abs(At(1).x), 50, 0.01f);
    Pull(30);                                    // far enough: on to the next, 0.05 a frame
    Steps(25);
    EXPECT_NE(wheel.angle, std::numbers::pi_v<float> / 2);
    Steps(1);
    EXPECT_FLOAT_EQ(wheel.angle, std::numbers::pi_v<float> / 2);
    wheel.Turn("-1");                            // by an arrow
    Steps(40);
    EXPECT_NEAR(wheel.angle, 0, 1e-5f);
    wheel.Turn("1");
    Steps(40);
    Pull(5);                                     // not far enough
    Steps(5);
    EXPECT_FLOAT_EQ(wheel.angle, std::numbers::pi_v<float> / 2);
}

TEST_F(Carousel, HiddenItemsLeaveNoGap) {
    Add(4);
    wheel.itemList[0]->object().active(false);
    wheel.setAngleFromIndex = 2;
    Steps(1);
    EXPECT_EQ(Front(), 2);
    Pull(30);
    Steps(90);
    EXPECT_EQ(Front(), 1);                       // a whole step, though only three are left
    EXPECT_NEAR(At(1).x, 0, 0.01f);

    wheel.itemList[1]->object().active(false);
    wheel.itemList[3]->object().active(false);
    Pull(30);
    Steps(2);
    EXPECT_NEAR(At(2).x, 0, 0.01f);              // the last one stays in front
}

TEST_F(Carousel, ThePlateIsAsWideAsWhatLiesOnItAndTakesNoOtherTaps) {
    Sprite& plate = SceneObject::Create("plate", &wheel.object()).AddComponent<Sprite>();
    const Collider& area = wheel.object().AddComponent<Collider>();
    wheel.plate = plate;
    Add(2);
    const int two = plate.width();
    wheel.itemList[0]->object().active(false);
    Steps(1);
    EXPECT_LT(plate.width(), two - wheel.width);
    EXPECT_EQ(area.size.x, float(plate.width()));
    wheel.itemList[1]->object().active(false);
    Steps(1);
    EXPECT_FALSE(plate.object().active());       // no event, no plate
    EXPECT_FALSE(area.enabled());
    wheel.itemList[1]->object().active(true);
    Steps(1);
    EXPECT_TRUE(plate.object().active());
}
