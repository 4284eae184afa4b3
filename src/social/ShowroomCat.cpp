#include "social/ShowroomCat.h"

#include "social/ShowroomFloor.h"
#include "town/FloorManager.h"

COMPONENT(ShowroomCat)

void ShowroomCat::SetSortingOrder() { ShowSortingOrder(-int(object().localPosition().y), 1); }

void ShowroomCat::TouchEventUp() {
    if (std::exchange(tapped, false)) {
        room->TapFloor();
    }
}

bool ShowroomCat::IsInside(Vec3 place) const {
    constexpr float share = 0.88f;               // of the floor: its edge stays free
    return std::abs(place.x) / FloorManager::Width + std::abs(place.y) / FloorManager::Height < share / 2;
}
