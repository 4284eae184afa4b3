/*
 * Puts a guest beside the place that its areaIndex names and shows the bowl there until the guest
 * is finished. The building's level picks the set of places.
 */
#include "social/ParadiseRestaurants.h"

#include "engine/Label.h"
#include "social/ParadiseCatManager.h"
#include "social/ParadiseManager.h"

COMPONENT(ParadiseRestaurant)
COMPONENT(ParadiseAreaRestaurant1)
COMPONENT(ParadiseAreaRestaurant2)

SceneObject& ParadiseRestaurant::Place(int index) const {
    // Levels count from 1, so level 2 reads entry 1; level 0 has no places.
    return *restaurantObjects[std::size_t(level()) - 1]->children()[std::size_t(index)];
}

void ParadiseRestaurant::Initialize() {
    for (const Link<SceneObject>& places : restaurantObjects) {
        for (SceneObject* place : places->children()) {
            place->children()[0]->active(false);
        }
    }
}

void ParadiseRestaurant::StartAnimation(ParadiseCatManager& cat) {
    constexpr float beside = 35, behind = 15, nearer = 200;
    const bool right = GuestsLookRight();
    SceneObject& place = Place(cat.areaIndex);
    place.children()[0]->active(true);
    cat.EnterArea(place, {right ? -beside : beside, behind, place.localPosition().y - nearer}, CatManager::MotionType::RestaurantEat);
    cat.SetReverce(right);
}
// The place is looked up afresh, so areaIndex must still be the one the guest started with.
void ParadiseRestaurant::FinishAnimation(ParadiseCatManager& cat) { Place(cat.areaIndex).children()[0]->active(false); }
