// Flat shapes that meet, and the areas that tell of it.
#include "Game.h"

#include "engine/Area.h"
#include "engine/Geometry.h"

class AreaListener : public Component {
public:
    void AreaEntered(Area& other) { heard += "+" + other.object().name; }
    void AreaLeft(Area& other) { heard += "-" + other.object().name; }
    FIELDS(AreaListener)
    CALLS(AreaListener, AreaEntered, AreaLeft)
    std::string heard;
};
COMPONENT(AreaListener)

namespace {
TEST(Geometry, AnEdgeIsOutsideAndTouchingSegmentsMeet) {
    std::vector<Vec2> diamond{{-10, 0}, {0, 5}, {10, 0}, {0, -5}}, other(diamond.rbegin(), diamond.rend());
    struct Row { Vec2 point; bool inside; } rows[] = {{{0, 0}, true},     {{9.9f, 0}, true}, {{10, 0}, false},
                                                      {{5, 2.5f}, false}, {{5, 3}, false},   {{20, 0}, false}};
    for (auto& row : rows) {
        EXPECT_EQ(Geometry::Inside(diamond, row.point), row.inside) << row.point.x << "," << row.point.y;
        EXPECT_EQ(Geometry::Inside(other, row.point), row.inside);
    }
    EXPECT_TRUE(Geometry::SegmentsMeet({0, 0}, {10, 10}, {0, 10}, {10, 0}));
    EXPECT_TRUE(Geometry::SegmentsMeet({0, 0}, {10, 0}, {10, 0}, {10, 5}));
    EXPECT_FALSE(Geometry::SegmentsMeet({0, 0}, {10, 0}, {11, 0}, {20, 0}));       // in one line
    EXPECT_FALSE(Geometry::SegmentsMeet({0, 0}, {10, 0}, {5, 1}, {5, 9}));
    EXPECT_TRUE(Geometry::RectsMeet({0, 0, 10, 10}, {10, 10, 5, 5}));
    EXPECT_FALSE(Geometry::RectsMeet({0, 0, 10, 10}, {10.1f, 0, 5, 5}));
}

TEST(Area, TellsOfEachComingAndGoingOnce) {
    auto& cat = SceneObject::Create("cat");
    auto& reach = cat.AddComponent<Area>();
    auto& listener = cat.AddComponent<AreaListener>();
    reach.size = {20, 20};
    reach.notices = {14};
    auto& dish = SceneObject::Create("dish");
    dish.layer = 14;
    dish.AddComponent<Area>().size = {10, 10};
    dish.localPosition({30, 0, 0});
    Steps(3);
    EXPECT_EQ(listener.heard, "");
    dish.localPosition({14, 0, 0});
    Steps(3);
    EXPECT_EQ(listener.heard, "+dish");
    dish.active(false);
    Steps(2);
    EXPECT_EQ(listener.heard, "+dish-dish");
    dish.active(true);
    Steps(2);
    dish.Destroy();
    Steps(2);
    EXPECT_EQ(listener.heard, "+dish-dish+dish");
}

TEST(Area, FootprintsMeetButNeverTheirOwnParts) {
    auto place = [](const char* name, float x, int layer) -> SceneObject& {
        auto& item = SceneObject::Create(name);
        item.layer = layer;
        item.localPosition({x, 0, 0});
        item.AddComponent<Area>().points = {{0, 17.5f}, {34.5f, 0}, {0, -17.5f}, {-34.5f, 0}};
        return item;
    };
    auto& held = place("held", 0, 11);
    auto& part = SceneObject::Create("part", &held);
    part.AddComponent<Area>().size = {10, 10};
    auto& table = place("table", 50, 11);
    place("rug", 0, 16);
    auto& area = *held.GetComponent<Area>();
    auto names = [&](Area::Layers layers) {
        std::string all;
        for (auto& other : area.Overlapping(layers)) {
            all += other->object().name + " ";
        }
        return all;
    };
    EXPECT_EQ(names({11}), "table ");
    EXPECT_EQ(names({11, 16}), "table rug ");
    Vec2 way = area.WayOut({11});
    held.localPosition({way, 0});
    EXPECT_LT(way.x, 0);
    held.localPosition(held.localPosition() * 1.001f);
    EXPECT_EQ(names({11}), "");
    held.localPosition({0, 0, 0});
    table.localScale({-1, 1, 1});                       // mirrored
    EXPECT_EQ(names({11}), "table ");
    table.GetComponent<Area>()->points = std::vector<Vec2>(4, Vec2(0, 0));
    EXPECT_EQ(names({11}), "");
}
}
