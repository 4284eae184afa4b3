/*
 * Moves visiting cats between the bottom and top points of their places. StartAnimation adds an
 * entry to animationCatList, OnStep counts its time down, and ChangeAnim switches between rest and
 * climb until FinishAnimation removes it. areaIndex selects the points, so it must be set before
 * StartAnimation.
 */
#include "social/ParadiseAreaAthletic1.h"

#include "engine/Label.h"
#include "engine/Numbers.h"
#include "engine/Random.h"
#include "engine/Time.h"
#include "social/ParadiseCatManager.h"
#include "social/ParadiseManager.h"

#include <algorithm>

COMPONENT(ParadiseAreaAthletic1)

namespace {
using Motion = CatManager::MotionType;
constexpr float kMoveTime = 0.5f;
}

float ParadiseAreaAthletic1::AthleticPlace::MaxPosY() const {
    float highest = 0;
    for (const AthleticPos& place : athleticPos) {
        highest = std::max(highest, place.top.y);
    }
    return highest;
}

// Of two cats the lower one is in front, and all of them before the tower.
void ParadiseAreaAthletic1::Place(const AnimationCat& one, Vec3 place) const {
    // No y on this level exceeds MaxPosY, so z is at most -1. With a highest top of 300, a cat at
    // y 100 gets z -201.
    one.cat->object().localPosition({place.x, place.y, place.y - 1 - OfLevel(athleticPlaces.data()).MaxPosY()});
}

void ParadiseAreaAthletic1::StartAnimation(ParadiseCatManager& cat) {
    OrderByArea(cat);
    cat.EnterArea(object(), {0, 0, 0}, Motion::AthleticStop);
    animationCatList.push_back({.cat = cat, .athleticPos = OfLevel(athleticPlaces.data()).athleticPos[std::size_t(cat.areaIndex)]});
    AnimationCat& one = animationCatList.back();
    Place(one, one.athleticPos.noMove ? one.athleticPos.top : one.athleticPos.bottom);
    // isStop starts as false, so this first call turns it on: a cat begins with a rest and climbs
    // after it.
    ChangeAnim(one);
}
void ParadiseAreaAthletic1::FinishAnimation(ParadiseCatManager& cat) {
    std::erase_if(animationCatList, [&](const AnimationCat& one) { return one.cat == &cat; });
}

void ParadiseAreaAthletic1::ChangeAnim(AnimationCat& one) {
    one.isStop = !one.isStop;
    if (one.isStop) {
        one.animTime = Random::Range(2.0f, 5.0f);
        one.cat->ChangeMotion(Motion::AthleticStop);
        return;
    }
    one.isUp = !one.isUp;
    one.animTime = kMoveTime;
    // The same difference is passed going up and down, so the cat isn't turned round between the
    // two.
    one.cat->SetDirection(one.athleticPos.bottom.x - one.athleticPos.top.x);
    one.cat->ChangeMotion(one.isUp ? Motion::AthleticUp : Motion::AthleticDown);
}

void ParadiseAreaAthletic1::OnStep() {
    std::erase_if(animationCatList, [](const AnimationCat& one) { return !one.cat; });
    for (AnimationCat& one : animationCatList) {
        if (one.athleticPos.noMove) {
            continue;
        }
        one.animTime -= Time::unscaledDelta();
        if (!one.isStop) {
            const AthleticPos& way = one.athleticPos;
            // Clamping the time at 0 makes the last step land exactly on the end point. With 0.125
            // seconds left, t is 0.75.
            const float t = 1 - std::max(one.animTime, 0.0f) / kMoveTime;
            Place(one, one.isUp ? Lerp(way.bottom, way.top, t) : Lerp(way.top, way.bottom, t));
        }
        if (one.animTime <= 0) {
            ChangeAnim(one);
        }
    }
}
