// The small rows of the player's database.
#pragma once

#include "engine/Reflect.h"

#include <string>

// The stars of one stage. Game_Mode is the world (WorldManager::Mode), or 100 for a stage that a player made.
struct Tbl_Stage {
    int Game_Mode = 0, Stage_Id = 0, Stage_Data = 0;
    FIELDS(Tbl_Stage, Game_Mode, Stage_Id, Stage_Data)
};

// Scores were kept here once. Today the rows hold the progress of events: see event/Tbl_Event.h.
struct Tbl_Score {
    int Score = 0;
    std::string Name, CountryCode, InsertTime;
    FIELDS(Tbl_Score, Score, Name, CountryCode, InsertTime)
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
