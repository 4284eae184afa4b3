// What placed buildings, kitchens and planters work on.
#include "data/SaveData.h"
#include "engine/Time.h"

#include <algorithm>

BuildingItem::BuildingItem(ORMAccess::CategoryType categoryType, int itemNo, int identityNo, double restTime,
                           int createNo, int catIdentityNo)
    : categoryType(categoryType), itemNo(itemNo), identityNo(identityNo), restTime(restTime), createNo(createNo),
      catIdentityNo(catIdentityNo) {
    if (!SaveData::instance) {
        return;
    }
    if (categoryType == ORMAccess::CategoryType::Maker && createNo > 0) {
        const Mst_Item* item = SaveData::instance->GetMstItem(createNo);
        const Mst_Recipe* recipe = SaveData::instance->GetRecipeFromItemId(createNo);
        maxTime = item && item->time > 0 ? item->time : recipe ? recipe->time * dishes() : 0;
    } else if (categoryType == ORMAccess::CategoryType::Building) {
        const Mst_Building* building = SaveData::instance->GetMstBuilding(itemNo);
        maxTime = building ? float(createNo > 0 ? building->create_time : building->cool_time) : 0;
    }
}

void BuildingItem::SaveBuildingItem() const {
    ORMAccess& access = *SaveData::instance->oRMAccess;
    int seconds = TimerSeconds(restTime);
    if (categoryType == ORMAccess::CategoryType::Building || categoryType == ORMAccess::CategoryType::Maker) {
        access.UpdateCityRestTimeAndFoodNo(categoryType, itemNo, identityNo, catIdentityNo, seconds, createNo);
    } else {
        access.UpdateCityRestTime(categoryType, itemNo, identityNo, catIdentityNo, seconds);
    }
}

void SaveData::LoadBuildingItem() {
    SaveBuildingItem();
    buildingItemList.clear();
    for (Category category :
         {Category::Building, Category::Interior, Category::Decoration, Category::Maker, Category::Goods}) {
        LoadBuildingItem(category);
    }
}
void SaveData::LoadBuildingItem(Category category) {
    for (const Tbl_User_Item& row : oRMAccess->GetDataItemList(category)) {
        if (row.use_flag != int(ORMAccess::UseFlagType::Building) &&
            row.use_flag != int(ORMAccess::UseFlagType::Cage1)) {
            continue;
        }
        buildingItemList.push_back(std::make_shared<BuildingItem>(category, row.item_id, row.state03,
                                                                  float(row.state07), row.state09, row.state06));
    }
}
void SaveData::SaveBuildingItem() {
    for (const auto& item : buildingItemList) {
        item->SaveBuildingItem();
    }
}

void SaveData::AddBuildingItem(Category category, int itemNo, int identityNo, int restTime, int createNo,
                               int catIdentityNo) {
    if (!CheckExistBuildingItem(category, itemNo, identityNo)) {
        buildingItemList.push_back(
            std::make_shared<BuildingItem>(category, itemNo, identityNo, float(restTime), createNo, catIdentityNo));
    }
}
void SaveData::RemoveBuildingItem(Category category, int itemNo, int identityNo) {
    if (auto item = GetBuildingItem(category, itemNo, identityNo)) {
        item->SaveBuildingItem();
        std::erase(buildingItemList, item);
    }
}

void SaveData::InitBuildingItem(float minusTime, bool zeroFlag) {
    for (const auto& item : buildingItemList) {
        item->restTime = zeroFlag ? 0 : std::max(0.0, item->restTime - minusTime);
    }
}
void SaveData::UpdateBuildingItem() {
    workDone = false;
    for (const auto& item : buildingItemList) {
        bool ran = item->restTime > 0;
        item->restTime = std::max(0.0, item->restTime - Time::delta());
        workDone |= ran && item->restTime == 0 && item->createNo != 0;
    }
}

// ------------------------------------------------------------------------------------------------------------- queries

std::shared_ptr<BuildingItem> SaveData::GetBuildingItem(Category category, int itemNo, int identityNo) const {
    auto found = std::ranges::find_if(buildingItemList,
                                      [&](const auto& item) { return item->Is(category, itemNo, identityNo); });
    return found == buildingItemList.end() ? nullptr : *found;
}
bool SaveData::CheckExistBuildingItem(Category category, int itemNo, int identityNo) const {
    return GetBuildingItem(category, itemNo, identityNo) != nullptr;
}
bool SaveData::CheckExistBuildingItem(Category category) const {
    return std::ranges::any_of(buildingItemList, [&](const auto& item) { return item->categoryType == category; });
}

// Is there one of that category whose building is of that type and that fits?
template <class Fits> bool SaveData::AnyBuildingItem(Category category, int type, Fits fits) const {
    return std::ranges::any_of(buildingItemList, [&](const auto& item) {
        const Mst_Building* building = item->categoryType == category ? GetMstBuilding(item->itemNo) : nullptr;
        return building && building->type == type && fits(*item);
    });
}
bool SaveData::CheckExistCare(Category category, int type) const {
    return AnyBuildingItem(category, type, [](const BuildingItem&) { return true; });
}
bool SaveData::CheckRunCare(Category category, int type, int catId) const {
    return AnyBuildingItem(category, type, [=](const BuildingItem& item) { return item.createNo == catId; });
}
bool SaveData::CheckUnuseCare(Category category, int type) const {
    return AnyBuildingItem(category, type,
                           [](const BuildingItem& item) { return item.createNo == 0 && item.restTime <= 0; });
}
bool SaveData::CheckRunCare(const CatRow& cat) const {
    return std::ranges::any_of(buildingItemList, [&](const auto& item) {
        return item->categoryType == Category::Building && item->createNo == cat.id &&
               item->catIdentityNo == cat.identityNo;
    });
}
bool SaveData::CheckRestaurantCooking() const {
    auto maker =
        std::ranges::find(buildingItemList, Category::Maker, [](const auto& item) { return item->categoryType; });
    return maker != buildingItemList.end() && (*maker)->createNo > 0;
}

template <class Fits> float SaveData::LongestRestTime(Category category, Fits fits) const {
    double longest = 0;
    for (const auto& item : buildingItemList) {
        if (item->categoryType == category && fits(*item)) {
            longest = std::max(longest, item->restTime);
        }
    }
    return float(longest);
}
float SaveData::GetBuildingItemRestTime(Category category) const {
    return LongestRestTime(category, [](const BuildingItem&) { return true; });
}
float SaveData::GetCareBuildingItemRestTime(bool isRun) const {
    return LongestRestTime(Category::Building, [=](const BuildingItem& item) { return (item.createNo > 0) == isRun; });
}
float SaveData::GetMakerBuildingItemRestTime(int type) const {
    return LongestRestTime(Category::Maker, [=, this](const BuildingItem& item) {
        const Mst_Building* building = GetMstBuilding(item.itemNo);
        return building && building->type == type;
    });
}
