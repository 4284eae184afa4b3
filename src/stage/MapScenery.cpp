#include "stage/MapScenery.h"

#include "engine/Collider.h"
#include "engine/Random.h"
#include "engine/Sprite.h"
#include "engine/Time.h"

#include <cmath>
#include <numbers>

COMPONENT(MapScenery)

struct SceneryMotion {
    const char* picture;
    float seconds;                               // of one swing to and fro
    Vec2 way{0, 0};
    float angle = 0;                             // degrees to each side
    float spin = 0;                              // degrees a second
    bool hops = false;
    bool turnsOn = false;                        // it stands on what is behind it: a mill's sails
};

namespace {
constexpr float kHop = 0.4f, kHopHeight = 14;

constexpr SceneryMotion kMotions[] = {
    {"map/sails", 1, {}, 0, -20, false, true},       {"map/beam", 4, {}, 8},
    {"map/boat", 2.6f, {0, 3}, 1.5f},   {"map/swimmer", 2.2f, {0, 3}},
    {"map/balloon", 3, {0, 3}},         {"map/crab", 7, {10, 0}, 0, 0, true},
    {"map/sheep", 1, {}, 0, 0, true},   {"map/kitten", 1, {}, 0, 0, true},
    {"map2/mill_wheel", 1, {}, 0, -20, false, true}, {"map2/raft", 2.8f, {0, 3}, 1},
    {"map2/canoe", 2.4f, {0, 2}, 1},    {"map2/lilies", 3, {0, 1.5f}},
    {"map2/kite", 3.4f, {6, 4}, 5},     {"map2/carps", 3, {}, 2},
    {"map2/snowman", 1, {}, 0, 0, true}, {"map2/snail_post", 9, {8, 0}},
    {"map2/pumpkins", 1, {}, 0, 0, true}, {"map2/comet", 5, {6, -3}},
    {"map2/moon", 4, {0, 3}},           {"map2/planet", 4.4f, {0, 3}, 2},
    {"map2/rocket", 3, {0, 2}},
};
}

void MapScenery::Init(const StageMapData::Scenery& thing) {
    motion = nullptr;
    for (const SceneryMotion& one : kMotions) {
        if (thing.picture == one.picture) {
            motion = &one;
        }
    }
    sprite->picture(FindPicture(thing.picture));
    sprite->MakePixelPerfect();
    sprite->flip(thing.flip);
    // Whatever stands lower stands nearer: by its foot, not by its middle.
    constexpr float onAnother = 100;
    const float foot = thing.at.y - float(sprite->height()) * thing.scale / 2 - (motion && motion->turnsOn ? onAnother : 0);
    object().localPosition({thing.at.x, thing.at.y, foot * StageMapData::Nearness});
    object().localScale({thing.scale, thing.scale, 1});
    sprite->object().localPosition({0, 0, 0});
    sprite->object().localEulerAngles({0, 0, 0});
    touch->size = {sprite->width(), sprite->height(), 0};
    touch->enabled(motion && motion->hops);
    time = Random::Look(0, 10);
    hop = 0;
}

void MapScenery::OnStep() {
    if (!motion) {
        return;
    }
    time += Time::delta();
    hop = std::max(hop - Time::delta(), 0.0f);
    const float swing = std::sin(time * 2 * std::numbers::pi_v<float> / motion->seconds);
    const Vec2 place = motion->way * swing + Vec2(0, kHopHeight * std::sin(std::numbers::pi_v<float> * hop / kHop));
    sprite->object().localPosition({place, 0});
    if (motion->spin != 0 || motion->angle != 0) {
        sprite->object().localEulerAngles({0, 0, motion->spin * time + motion->angle * swing});
    }
}

void MapScenery::OnClick() { hop = kHop; }
