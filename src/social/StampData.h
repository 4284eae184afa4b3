// Stamps, as the server tells of them: those that exist, those on sale, and those that friends have sent.
#pragma once

#include "engine/Clock.h"
#include "net/AssetBundleLoadManager.h"
#include "social/FriendInfo.h"
#include "social/SocialPrice.h"

// One that was received, and from whom.
struct StampDataDto : FriendInfoDto {
    int id = 0, sendUserId = 0, otherOS = 0, stampId = 0, checkReceive = 0;
    DateTime insertDatetime;
    int needVer = 0;
    int reply = 0;                               // below 0: answered; above 0: an answer pays

    int GetStampId() const;                      // one that this version can show
    FIELDS(StampDataDto, id, sendUserId, otherOS, stampId, checkReceive, insertDatetime, needVer, reply)
};
struct StampDataJo {
    std::vector<StampDataDto> stampData;
    DateTime now;                                // on the server's clock
    FIELDS(StampDataJo, stampData, now)
};

// A kind of stamp.
struct StampDto {
    int id = 0;
    std::string name;
    int category = 0, type = 0;
    int isDefault = 0;                           // everybody may send it
    int animation = 0;                           // it moves
    int sound = 0, needVer = 0;
    FIELDS(StampDto, id, name, category, type, isDefault, animation, sound, needVer)
};

struct StampShopDto {
    int id = 0;                                  // higher ones are newer
    std::string name;
    std::string stampId;                         // several are parted by ","; the first one is shown
    int category = 0, type = 0;
    int moneyType = 0;                           // as in FriendManager::GetMoneyTypeSpriteName
    int money = 0, needVer = 0;
    int isBuy = 0;                               // 1: the player has it

    int firstStamp() const;                      // 0: it holds none
    SocialPrice price() const { return {moneyType, money}; }
    DealCost cost() const { return price().cost(); }
    FIELDS(StampShopDto, id, name, stampId, category, type, moneyType, money, needVer, isBuy)
};

struct StampShopJson {
    std::vector<StampDto> stampList;
    std::vector<int> buyStampList;               // the player's own
    std::vector<StampShopDto> stampShopList;
    int friendCoin = 0;                          // the player's friend points
    int resultId = 0;                            // of a purchase; 2: refused
    std::vector<AssetBundleLoadManager::VersionDto> versionList;
    FIELDS(StampShopJson, stampList, buyStampList, stampShopList, friendCoin, resultId, versionList)
};
