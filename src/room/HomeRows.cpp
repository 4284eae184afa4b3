#include "room/HomeRows.h"

#include "data/SaveData.h"
#include "social/CityData.h"
#include "social/PostManager.h"

std::vector<Tbl_User_Item> HomeRows::Of(ORMAccess::CategoryType category) {
    if (PostManager::Visiting()) {
        const auto& friends = PostManager::FriendCityData;
        return friends ? friends->GetUserItemList(category) : std::vector<Tbl_User_Item>();
    }
    const SaveData* save = SaveData::instance.get();
    return save ? save->oRMAccess->GetDataItemList(category) : std::vector<Tbl_User_Item>();
}
