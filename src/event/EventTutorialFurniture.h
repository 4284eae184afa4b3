// A piece of the event's small room: a kitchen, a planter or something to look at, as the town has it. Only its work is its own:
// nothing of that is stored, and its time runs with the scene.
#pragma once

#include "engine/Component.h"

class FurnitureManager;
struct MstEventRoomDto;
struct Mst_Building;

class EventTutorialFurniture : public Component {
public:
    void Initialize(const MstEventRoomDto& room, const Mst_Building& building);

    Link<FurnitureManager> furniture;                // on the same object
    bool isTestFurniture = true;                     // put into the scene by hand, to look at it
    FIELDS(EventTutorialFurniture, furniture, isTestFurniture)

    void OnStep() override;
};
