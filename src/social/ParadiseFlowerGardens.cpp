/*
 * Lets cats in a garden alternate between standing and a random mood, one of which is running to a
 * new spot. StartAnimation adds an entry, OnStep advances it by time or by distance, and
 * ChangeAnim picks what follows. The two gardens differ in RandomPlace, which supplies the target
 * of a run.
 */
#include "social/ParadiseFlowerGardens.h"

#include "engine/Label.h"
#include "engine/Random.h"
#include "engine/Time.h"
#include "social/ParadiseCatManager.h"
#include "social/ParadiseManager.h"
#include "town/ExtensionManager.h"

#include <algorithm>
#include <cmath>

COMPONENT(ParadiseFlowerGarden)
COMPONENT(ParadiseAreaFlowerGarden1)
COMPONENT(ParadiseAreaFlowerGarden2)

void ParadiseFlowerGarden::StartAnimation(ParadiseCatManager& cat) {
    // The cat roams, so its layer must follow its own height and not that of the garden.
    cat.useAreaSortingOrder = false;
    cat.EnterArea(object(), {0, 0, 0}, CatManager::MotionType::FlowerStand);
    animationCatList.push_back({.cat = cat});
}
void ParadiseFlowerGarden::FinishAnimation(ParadiseCatManager& cat) {
    std::erase_if(animationCatList, [&](const AnimationCat& one) { return one.cat == &cat; });
}

void ParadiseFlowerGarden::OnStep() {
    constexpr float speed = 150, arrived = 1, nearer = 200;
    std::erase_if(animationCatList, [](const AnimationCat& one) { return !one.cat; });
    for (AnimationCat& one : animationCatList) {
        // Max is no mood: ChangeAnim turns it into Stand, and the cycle begins.
        if (one.state == AnimationCat::State::Max) {
            ChangeAnim(one);
        } else if (one.state == AnimationCat::State::Run) {
            const Vec3 here = one.cat->object().localPosition();
            const Vec3 way{one.targetPos.x - here.x, one.targetPos.y - here.y, 0};
            const float far = glm::length(way);
            if (far < arrived) {
                ChangeAnim(one);
            } else {
                // The cap stops a long frame from overshooting: 15 units of step with 2 left gives
                // factor 1. The division is sound because far is at least 1 here.
                const Vec3 there = here + way * std::min(speed * Time::unscaledDelta() / far, 1.0f);
                one.cat->object().localPosition({there.x, there.y, there.y - nearer});
            }
        } else if ((one.animTime -= Time::unscaledDelta()) <= 0) {
            ChangeAnim(one);
        }
    }
}

// Between two of its moods it stands. It never does the same twice, unless it runs, and it runs often.
void ParadiseFlowerGarden::ChangeAnim(AnimationCat& one) {
    using enum AnimationCat::State;
    constexpr int mostWithoutRun = 3;
    // Indexed by state, so the order must follow the enum.
    constexpr CatManager::MotionType motions[] = {CatManager::MotionType::FlowerStand, CatManager::MotionType::FlowerRun,
                                                  CatManager::MotionType::FlowerSmile, CatManager::MotionType::FlowerScratch};
    if (one.state != Stand) {
        one.state = Stand;
    } else if (one.noRunCount > mostWithoutRun) {
        one.state = Run;
    } else {
        do {
            one.state = AnimationCat::State(Random::Range(int(Run), int(Max)));
        } while (one.state == one.lastState && one.state != Run);
    }
    one.cat->ChangeMotion(motions[int(one.state)]);
    if (one.state == Run) {
        one.targetPos = RandomPlace(one.lastAngle);
        one.cat->SetDirection(one.targetPos.x - one.cat->object().localPosition().x);
        one.noRunCount = 0;
    } else {
        one.animTime = 1;
        one.noRunCount++;
    }
    // Stand isn't remembered, or the test against a repeat would compare with the pause and not
    // with the last mood.
    if (one.state != Stand) {
        one.lastState = one.state;
    }
}

Vec3 ParadiseAreaFlowerGarden1::RandomPlace(float& lastAngle) const {
    constexpr float radius = 170, turn = 120;
    float angle = Random::Range(0.0f, 360.0f);
    // After 200, angles between 80 and 320 are drawn again. For a last angle from 0 to 360 at
    // least a third of the range remains, so the loop can end.
    while (std::abs(angle - lastAngle) < turn) {
        angle = Random::Range(0.0f, 360.0f);
    }
    lastAngle = angle;
    // Between 85 and 170 from the middle, with the height halved to flatten the ring.
    const float far = Random::Range(radius / 2, radius), turned = angle * 3.14159265f / 180;
    return {far * std::cos(turned), far * std::sin(turned) / 2, 0};
}

Vec3 ParadiseAreaFlowerGarden2::RandomPlace(float&) const {
    constexpr float x = 200, y = 100;               // the lawn
    // The corner of the box lies outside the diamond, so the loop draws at least once. The diamond
    // fills half the box, so about every second draw is kept, and places spread evenly over the
    // lawn.
    Vec3 place{x, y, 0};
    while (!ExtensionManager::HittestPointPolygon({x, 0, 0}, {0, -y, 0}, {-x, 0, 0}, {0, y, 0}, place)) {
        place = {Random::Range(-x, x), 0, 0};
        place.y = Random::Range(-y, y);
    }
    return place;
}
