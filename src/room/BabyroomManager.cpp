#include "room/BabyroomManager.h"

#include "data/ORMAccessSrv.h"
#include "util/Debug.h"

#include <algorithm>

void BabyroomManager::LoadSrvBabyCare() {
    for (const Mst_Srv& row : ORMAccessSrv::Instance()->GetMstSrv(ORMAccessSrv::Category::BabyCare)) {
        const auto parts = row.GetSplitData();
        const auto count = ReadInt(parts[0]), coolTime = ReadInt(parts.size() > 1 ? parts[1] : "");
        if (!count || !coolTime) {
            Debug::LogError("baby care " + NumberText(row.id) + " can't be read: " + row.data);
            continue;
        }
        const BabyCare care{row.id, *count, *coolTime};
        const auto known = std::ranges::find(babyCareList, row.id, &BabyCare::id);
        known == babyCareList.end() ? babyCareList.push_back(care) : void(*known = care);
    }
}
