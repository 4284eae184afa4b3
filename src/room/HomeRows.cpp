#include "room/HomeRows.h"

#include "data/SaveData.h"
#include "social/CityData.h"
#include "social/PostManager.h"

std::vector<Tbl_User_Item> HomeRows::Of(ORMAccess::CategoryType category) {
    if (PostManager::Visiting()) {
        const auto& friends = PostManager::FriendCityData;
        auto rows = friends ? friends->GetUserItemList(category) : std::vector<Tbl_User_Item>();
        for (Tbl_User_Item& row : rows) {
            row.category_id = int(category);
        }
        return rows;
    }
    const SaveData* save = SaveData::instance.get();
    return save ? save->oRMAccess->GetDataItemList(category) : std::vector<Tbl_User_Item>();
}
