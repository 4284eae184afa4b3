/*
 * Turns one row of the event's room into a working piece of furniture. Initialize fills a
 * FurnitureManager by hand and gives it a BuildingItem made in memory; OnStep then runs that
 * item's remaining time down.
 */
#include "event/EventTutorialFurniture.h"

#include "data/SaveDataTypes.h"
#include "engine/Time.h"
#include "event/EventTutorialManager.h"
#include "town/CreateFurniture.h"
#include "town/FurnitureManager.h"
#include "town/StationaryMove.h"

#include <algorithm>

COMPONENT(EventTutorialFurniture)

void EventTutorialFurniture::Initialize(const MstEventRoomDto& room, const Mst_Building& building) {
    const auto category = ORMAccessMst::BuildingCategory(building.category);
    furniture->itemType = CreateFurniture::RowsOf(category);
    furniture->identityNo = -1;
    furniture->SetSprite(category, building.id);
    furniture->SetMstBuilding();
    furniture->buildingItem = std::make_shared<BuildingItem>(furniture->itemType, building.id, -1, 0, 0, 0);
    object().active(true);
    object().localPosition({float(room.x), float(room.y), 0});
    if (room.r == 1) {
        furniture->UpdateReverce();
    }
    furniture->stationaryMove->TileCheck(true);
}

void EventTutorialFurniture::OnStep() {
    if (const auto& work = furniture->buildingItem) {
        // Stops at zero: with 0.3 left and a step of 0.5 the rest is 0, not -0.2.
        work->restTime = std::max(work->restTime - Time::delta(), 0.0);
    }
}
