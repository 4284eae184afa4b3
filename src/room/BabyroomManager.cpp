#include "room/BabyroomManager.h"

#include "data/ORMAccessSrv.h"
#include "data/SaveData.h"
#include "util/Debug.h"

#include <algorithm>

std::vector<BabyroomManager::BabyCare> BabyroomManager::BabyCareList = [] {
    std::vector<BabyCare> list;
    for (int id = 1; id <= 52; id++) {
        list.push_back({id, id + 2, 480});
    }
    return list;
}();

void BabyroomManager::LoadSrvBabyCare() {
    for (const Mst_Srv& row : ORMAccessSrv::Instance()->GetMstSrv(ORMAccessSrv::Category::BabyCare)) {
        const auto parts = row.GetSplitData();
        const auto count = ReadInt(parts[0]), coolTime = ReadInt(parts.size() > 1 ? parts[1] : "");
        if (!count || !coolTime) {
            Debug::LogError("baby care " + NumberText(row.id) + " can't be read: " + row.data);
            continue;
        }
        const BabyCare care{row.id, *count, *coolTime};
        const auto known = std::ranges::find(BabyCareList, row.id, &BabyCare::id);
        known == BabyCareList.end() ? BabyCareList.push_back(care) : void(*known = care);
    }
}

bool BabyroomManager::CheckLevel() {
    constexpr int needLevel = 2;
    return SaveData::instance->GetCurrentLevelNum() >= needLevel;
}
