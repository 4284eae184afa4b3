// Other players as the server tells of them, and the answer that most questions about them have.
#pragma once

#include "engine/Reflect.h"

#include <string>
#include <vector>

class Sprite;

struct FriendInfoDto {
    int friendId = 0;
    std::string friendName;
    int iconId = 1;                              // the favourite cat
    int isFriend = 0, isVisit = 0;               // 1: yes; isVisit: the player has been there

    std::string GetFriendName() const;           // never empty
    int GetIconId() const { return iconId < 2 ? 1 : iconId; }
    FIELDS(FriendInfoDto, friendId, friendName, iconId, isFriend, isVisit)
};

// What the numbers mean depends on the question.
struct FriendInfoJson {
    int friendPoint = 0, visitedFlag = 0, receiveReward = 0, lastShopId = 0;
    std::vector<FriendInfoDto> friendInfo;       // who plays on the same kind of phone: otherOS 0
    std::vector<FriendInfoDto> otherFriendInfo;  // … on another one: otherOS 1
    int int1 = 0, int2 = 0;
    FIELDS(FriendInfoJson, friendPoint, visitedFlag, receiveReward, lastShopId, friendInfo, otherFriendInfo, int1, int2)
};

// The portrait of a cat; that of the first one where there is none.
void ShowFace(const Link<Sprite>& sprite, int catNo);
// The card behind it: four colours take turns down a list.
void ShowCard(const Link<Sprite>& sprite, int place);
