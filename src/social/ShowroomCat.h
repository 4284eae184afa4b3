// A cat in somebody's room in the sky: it strolls about there, and a tap on it is a tap on the room.
#pragma once

#include "room/CatManager.h"

class ShowroomFloor;

class ShowroomCat : public CatManager {
public:
    Link<ShowroomFloor> room;
    FIELDS(ShowroomCat, room)

    void SetSortingOrder() override;
    void TouchEventDown() override { tapped = true; }
    void TouchEventMove() override { tapped = false; }
    void TouchEventStationary() override {}
    void TouchEventUp() override;

protected:
    bool IsInside(Vec3 place) const override;

private:
    bool tapped = false;                         // a finger is on it, and has not moved
};
