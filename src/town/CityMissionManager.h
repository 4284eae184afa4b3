// The missions of the town. Their progress stands in SaveData::cityMissionList.
#pragma once

#include "engine/Reflect.h"

class CityMissionManager {
public:
    MEMBER_ENUM(MissionType,
                None, FinishOrder, StrokeExp, Shop, Planter, Kitchen, PlayRoulette, SendStamp, Visitor, Login, All, Received)
    static bool CheckReceive(MissionType type);           // its reward was received
};
