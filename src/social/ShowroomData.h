// Floors of other players that the server shows around.
#pragma once

#include "social/FriendInfo.h"

struct UserShowroomDto {
    int id = 0, state = 0;
    int userId = 0;                              // 0: nobody who could be visited
    std::string userName;
    int selectedCount = 0;
    int iconId = 0;                              // the owner's favourite cat
    int floorId = 0;
    std::string building, decoration, interior, maker, goods;            // see FloorLayout
    FIELDS(UserShowroomDto, id, state, userId, userName, selectedCount, iconId, floorId, building, decoration, interior, maker, goods)
};
struct UserShowroomJson {
    std::vector<UserShowroomDto> userShowroom;
    FIELDS(UserShowroomJson, userShowroom)
};
