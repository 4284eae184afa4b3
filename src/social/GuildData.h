// Guilds as the server tells of them.
#pragma once

#include "engine/Reflect.h"

#include <string>
#include <vector>

struct GuildInfoData {
    int id = 0, rank = 0, level = 0;
    std::string name;
    int point = 0, exp = 0;
    int master = 0;                              // whose guild it is
    int members = 0;
    int nadeNeeded = 0;                          // strokes that a new member must have given
    std::string insertDatetime;
    std::string Condition() const;               // in words
    bool Takes(int strokes) const { return strokes >= nadeNeeded; }
    FIELDS(GuildInfoData, id, rank, level, name, point, exp, master, members, nadeNeeded, insertDatetime)
};

struct GuildMemberData {
    int userId = 0;
    std::string userName;
    int catId = 0, bedId = 0;
    int ikusei = 0;                              // the level
    int cPoint = 0, tPoint = 0;                  // newly won, in all
    FIELDS(GuildMemberData, userId, userName, catId, bedId, ikusei, cPoint, tPoint)
};

// Any of the answers: a list of guilds, or a guild with its members and, if it is the player's own, its rival.
struct GuildAnswer {
    std::vector<GuildInfoData> guild_list;
    std::vector<GuildMemberData> guild_user_List;
    GuildInfoData guild;
    std::string rival_name;
    int rival_point = 0;
    int ch_needed = 0, co_needed = 0;            // what it costs to found one
    FIELDS(GuildAnswer, guild_list, guild_user_List, guild, rival_name, rival_point, ch_needed, co_needed)
};
