// Timers that stand in the record. They count by the frame's time, and by the seconds that the player was away; one that
// has run out stays so until its feature starts it again.
#include "data/SaveData.h"

namespace {
constexpr float kNextVisitorOrder = 1080;

// True when it has just run out.
bool CountDown(double& timer, float time) {
    if (timer <= 0) {
        return false;
    }
    timer = timer > time ? timer - time : 0;
    return timer == 0;
}
}

void SaveData::InitTimeAway(float seconds) {
    InitBuildingItem(seconds, false);
    InitSaleRestTime(seconds);
    InitRequestItemData(seconds);
    InitSkillCoolTimeCat(seconds, false);
    InitFeelingTimeCat(seconds, false);
    InitCouplingCat(seconds, false);
    MinusEmergencyOrder(seconds);
    MinusEmergencyCare(seconds);
    InitBabyCare(seconds);
    MinusEventVisitor(seconds);
}

void SaveData::MinusEmergencyOrder(float time) {
    CountDown(data.emergencyOrderInTimer, time);
    if (CountDown(data.emergencyOrderOutTimer, time)) {
        EmergencyOrderReset();
    }
}
void SaveData::EmergencyOrderReset() {
    data.emergencyOrderInTimer = kNextVisitorOrder;
    data.emergencyOrderOutTimer = 0;
    data.emergencyOrderAnimalId = data.emergencyOrderUserId = 0;
    data.emergencyOrderMstItemId1 = data.emergencyOrderMstItemId2 = 0;
    data.emergencyOrderNeedNum1 = data.emergencyOrderNeedNum2 = 0;
}

void SaveData::MinusEmergencyCare(float time) { CountDown(data.emergencyCareTimer, time); }

void SaveData::InitBabyCare(float minusTime) {
    if (CountDown(data.babyRestTime, minusTime)) {
        data.babyCareFinish = true;
    }
}

void SaveData::MinusEventVisitor(float time) {
    if (CountDown(data.eventVisitorTimer, time)) {
        InitializeEventVisitor();
    }
}
void SaveData::InitializeEventVisitor() {
    data.eventVisitorOccurrenceNum = DrawVisitor ? DrawVisitor() : -1;
    data.eventVisitorCollectCount = data.eventVisitorTblId = data.eventVisitorPoint = data.eventVisitorNeedNum = 0;
    data.eventVisitorCatId = data.eventVisitorId = 0;
    data.eventVisitorTimer = 0;
}
