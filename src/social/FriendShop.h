// What is sold for friend points, as the server tells.
#pragma once

#include "net/AssetBundleLoadManager.h"

struct FriendShopDto {
    int id = 0;                                  // higher ones are newer
    int category = 0, itemId = 0;                // of the reward
    int buyPrice = 0;
    int volume = 0;                              // how many; 0: it doesn't say
    int dayLimit = 0, dayLimitMax = 0;           // left today, of so many; 0: sold out; below 0: as many as one likes
    int needVer = 0;                             // the version of the game that knows it
    FIELDS(FriendShopDto, id, category, itemId, buyPrice, volume, dayLimit, dayLimitMax, needVer)
};

struct FriendShopJson {
    std::vector<FriendShopDto> friendShop;
    int int1 = 0;                                // the player's friend points
    int int2 = 0;                                // the newest offer; after a purchase 1: bought, 2: too poor, else refused
    std::vector<AssetBundleLoadManager::VersionDto> versionList;
    FIELDS(FriendShopJson, friendShop, int1, int2, versionList)
};
