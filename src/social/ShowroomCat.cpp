#include "social/ShowroomCat.h"

#include "social/FloorLayout.h"
#include "social/ShowroomFloor.h"

COMPONENT(ShowroomCat)

void ShowroomCat::SetSortingOrder() { ShowSortingOrder(-int(object().localPosition().y), 1); }

void ShowroomCat::TouchEventUp() {
    if (std::exchange(tapped, false)) {
        room->TapFloor();
    }
}

bool ShowroomCat::IsInside(Vec3 place) const { return FloorLayout::HasRoom(place); }
