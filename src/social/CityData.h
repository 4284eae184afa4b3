// A friend's home as the server tells it, and its rows as they would stand in the friend's own database.
#pragma once

#include "data/ORMAccess.h"

struct CityData {
    struct FurnitureData {
        int itemId = 0, identityNo = 0, x = 0, y = 0, r = 0, maxTime = 0, nowTime = 0, state09 = 0, state10 = 0;
        Tbl_User_Item Convert() const;
        FIELDS(FurnitureData, itemId, identityNo, x, y, r, maxTime, nowTime, state09, state10)
    };
    struct AnimalData {
        int catNo = 0;
        std::string name;
        int status01 = 0, status02 = 0, status03 = 0, status04 = 0, status05 = 0, status06 = 0, status07 = 0,
            status08 = 0;
        Tbl_User_Item Convert() const;
        FIELDS(AnimalData, catNo, name, status01, status02, status03, status04, status05, status06, status07, status08)
    };

    std::vector<FurnitureData> building, decoration, interior, maker, goods, catEffect;
    std::vector<AnimalData> catExtra;
    int extension = 0;
    std::string userName, userComment;
    std::string extensionFloor;                  // the owned floors, joined by ","
    int isFriend = 0, strokeMax = 0, voteRewardNum = 0, sendStampRewardNum = 0;

    std::vector<Tbl_User_Item> GetUserItemList(ORMAccess::CategoryType category) const;
    std::string GetUserName() const;             // never empty, as the comment
    std::string GetUserComment() const;

    FIELDS(CityData, building, decoration, interior, maker, goods, catEffect, catExtra, extension, userName, userComment,
           extensionFloor, isFriend, strokeMax, voteRewardNum, sendStampRewardNum)
};
