#include "town/CityMissionManager.h"

#include "data/SaveData.h"

bool CityMissionManager::CheckReceive(MissionType type) {
    if (type == MissionType::None || type == MissionType::Received) {
        return true;
    }
    int received = SaveData::instance->GetItemCityNum(SaveData::ItemCategory::cityMission, int(MissionType::Received));
    return received >> (int(type) - 1) & 1;
}
