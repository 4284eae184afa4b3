#include "social/CityData.h"

#include "app/SceneParts.h"
#include "data/Amount.h"

namespace {
template <class Entry> std::vector<Tbl_User_Item> Rows(const std::vector<Entry>& entries) {
    std::vector<Tbl_User_Item> rows;
    for (const Entry& entry : entries) {
        if (const Tbl_User_Item row = entry.Convert(); row.item_id > 0) {
            rows.push_back(row);
        }
    }
    return rows;
}
}

Tbl_User_Item CityData::FurnitureData::Convert() const {
    return {.item_id = IsPlace(x) && IsPlace(y) ? itemId : 0, .state01 = x, .state02 = y, .state03 = identityNo, .state06 = maxTime, .state07 = nowTime,
            .state08 = r, .state09 = state09, .state10 = state10};
}

Tbl_User_Item CityData::AnimalData::Convert() const {
    return {.item_id = catNo, .state01 = status01, .state02 = status02, .state03 = status03, .state04 = status04,
            .state05 = status05, .state06 = status06, .state07 = status07, .state08 = status08};
}

std::vector<Tbl_User_Item> CityData::GetUserItemList(ORMAccess::CategoryType category) const {
    using enum ORMAccess::CategoryType;
    switch (category) {
    case Cat: return Rows(catExtra);
    case Building: return Rows(building);
    case Maker: return Rows(maker);
    case Decoration: return Rows(decoration);
    case Interior: return Rows(interior);
    case Goods: return Rows(goods);
    case CatEffect: return Rows(catEffect);
    default: return {};
    }
}

std::string CityData::GetUserName() const {
    return PlayerName(userName);
}
std::string CityData::GetUserComment() const { return userComment.empty() ? LocalizationCustom::Get("799") : userComment; }
