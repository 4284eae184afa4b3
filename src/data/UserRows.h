// The small rows of the player's database.
#pragma once

#include "engine/Reflect.h"

#include <string>

// The worlds of stages; WorldManager::Mode.
ENUM(StageWorld, Normal, Difficult, Event1, Saturday_Sunday, Monday, Tuesday, Wednesday, Thursday, Friday)

// The stars of one stage. Game_Mode is the world, or 100 for a stage that a player made.
struct Tbl_Stage {
    int Game_Mode = 0, Stage_Id = 0, Stage_Data = 0;
    FIELDS(Tbl_Stage, Game_Mode, Stage_Id, Stage_Data)
};

// Scores were kept here once. Today the rows hold the progress of events: see Tbl_Event.h.
struct Tbl_Score {
    int Score = 0;
    std::string Name, CountryCode, InsertTime;
    FIELDS(Tbl_Score, Score, Name, CountryCode, InsertTime)
};

// Rows of versions long ago, whose tables no longer exist.
struct tbl_user {
    int _id = 0;
    std::string user_name;
    int user_current_coin = 0, user_current_cash = 0, user_current_experi = 0, user_current_level = 0;
    int user_current_param05 = 0, user_current_param06 = 0, user_current_param07 = 0, user_current_param08 = 0,
        user_current_param09 = 0, user_current_param10 = 0, user_current_param11 = 0, user_current_param12 = 0;
    int user_total_play_time = 0;
};
struct tbl_user_hamster {
    int _id = 0, hamster_id = 0, cage_id = 0;
    std::string hamster_name;
};
struct tbl_user_item_old {
    int _id = 0, item_id = 0, cage_id = 0, position_x = 0, position_y = 0, is_active = 0;
};

// The player's record, a row for each of its fields: see PlayerRecord.inc.
struct Tbl_Data_Int {
    int Id = 0, Data = 0;
    FIELDS(Tbl_Data_Int, Id, Data)
};
struct Tbl_Data_Str {
    int Id = 0;
    std::string Data;
    FIELDS(Tbl_Data_Str, Id, Data)
};
