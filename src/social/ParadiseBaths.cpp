/*
 * Turns a cat's areaIndex into a fixed spot and puts the cat there with a resting motion. Two
 * kinds share the ring layout and differ in their tables and motion; the third spreads its places
 * over a grid between corners. The ring kinds need Initialize to have run for the current level,
 * since Place reads the angles drawn there.
 */
#include "social/ParadiseBaths.h"

#include "engine/Label.h"
#include "engine/Numbers.h"
#include "engine/Random.h"
#include "social/ParadiseCatManager.h"
#include "social/ParadiseManager.h"

#include <cmath>
#include <numeric>

COMPONENT(ParadiseAreaRings)
COMPONENT(ParadiseAreaHotSpring1)
COMPONENT(ParadiseAreaRefresh1)
COMPONENT(ParadiseAreaHotSpring2)

namespace {
using Motion = CatManager::MotionType;
constexpr float kNearer = 200;                   // than the facility, for the finger and among what is drawn with it
constexpr float kUnderWater = 32;                // of a cat that sits in it
}

void ParadiseAreaRings::Initialize() {
    startAngles.clear();
    for (const int places : LevelRings().nums) {
        // A turn by one whole gap would give the same places again, so less is enough: a ring of 6
        // starts between 0 and 60 degrees.
        startAngles.push_back(Random::Range(0.0f, 360.0f / float(places)));
    }
}

Vec3 ParadiseAreaRings::Place(int index) const {
    const Rings& rings = LevelRings();
    std::size_t ring = 0;
    // With rings of 3 and 6, index 5 becomes place 2 on the second ring. For spans 50 and 75 its
    // radius is 125, and its angle is 120 degrees past the start.
    for (; ring + 1 < rings.nums.size() && index >= rings.nums[ring]; ring++) {
        index -= rings.nums[ring];
    }
    const float radius = std::accumulate(rings.spans.begin(), rings.spans.begin() + std::ptrdiff_t(ring) + 1, 0.0f);
    const float angle = (startAngles[ring] + 360.0f / float(rings.nums[ring]) * float(index)) * 3.14159265f / 180;
    // Halving the height flattens the circle into an ellipse. The depth follows it, so lower
    // places are nearer.
    const float up = radius * std::sin(angle) / 2;
    return Vec3(radius * std::cos(angle), up, up - kNearer) + rings.offset;
}

const ParadiseAreaRings::Rings& ParadiseAreaHotSpring1::LevelRings() const {
    // The places of a level add up to its catNums: 4, 3 + 6 and 3 + 5 + 8. Each ring needs a span
    // as well.
    static const Rings levels[] = {{{4}, {100}}, {{3, 6}, {50, 75}, {-17, 30, 0}}, {{3, 5, 8}, {50, 75, 75}}};
    return OfLevel(levels);
}
void ParadiseAreaHotSpring1::StartAnimation(ParadiseCatManager& cat) {
    OrderByArea(cat);
    cat.EnterArea(object(), Place(cat.areaIndex) - Vec3(0, kUnderWater, 0), Motion::HotSpring);
}

const ParadiseAreaRings::Rings& ParadiseAreaRefresh1::LevelRings() const {
    static const Rings levels[] = {{{4}, {100}, {0, 20, 20}}, {{3, 6}, {50, 100}, {0, 20, 20}}, {{3, 5, 8}, {50, 100, 100}, {0, 20, 20}}};
    return OfLevel(levels);
}
void ParadiseAreaRefresh1::StartAnimation(ParadiseCatManager& cat) {
    OrderByArea(cat);
    cat.EnterArea(object(), Place(cat.areaIndex), Motion::RefreshSleep);
}

Vec3 ParadiseAreaHotSpring2::Place(int index) const {
    const HotSpringPlace2& row = OfLevel(hotSpringPlaces.data());
    // At least 1, so that a grid of one place doesn't divide by zero.
    const float last = float(std::max(row.grid - 1, 1));
    // In a grid of 3, index 5 is column 2 of row 1: across is 1 and down is 0.5.
    const float across = std::min(float(index % row.grid) / last, 1.0f), down = std::min(float(index / row.grid) / last, 1.0f);
    return row.top + (row.right - row.top) * across + (row.left - row.top) * down;
}
void ParadiseAreaHotSpring2::StartAnimation(ParadiseCatManager& cat) {
    const float gap = OfLevel(hotSpringPlaces.data()).gap;
    const float right = Random::Range(-gap, gap), up = Random::Range(-gap, gap);
    Vec3 place = Place(cat.areaIndex) + Vec3(right, up, 0);
    // Taken after the random shift but before the sinking, so kUnderWater changes the height and
    // not the depth.
    place.z = place.y - kNearer;
    OrderByArea(cat);
    cat.EnterArea(object(), place - Vec3(0, kUnderWater, 0), Motion::HotSpring);
}
