// The worlds of stages: which one the player is in, which stage is played, and the stars won there. The stars stand in
// SaveData and, a row for each stage, in Tbl_Stage.
#pragma once

#include "data/SaveDataTypes.h"
#include "data/UserRows.h"
#include "stage/StageFormat.h"

// What a scene with the stages of one map leaves for the next such scene. On another map nothing has been left.
struct StageMarks {
    StageWorld map = StageWorld::Normal;
    bool autoNextStageOpen = false;                            // a clear has opened the next stage: the player sees it once, on the map or before a play
    bool ReadyWindowStartOpen = false;                         // the map opens the ready window of its current stage at once
    int SameStage = 0;                                         // to show before the next play; 0: the newest
    bool StartNow = false;                                     // it starts at once: the player has pressed Play on the map
};

class WorldManager {
public:
    using Mode = StageWorld;                                   // also the Game_Mode of the rows
    static Mode worldMode();                                   // on whose map the player is, or was when the play began
    inline static Mode prevWorldMode = Mode::Normal;
    static void SetWorld(Mode mode);                           // and shows its map, if it has one
    static void SetPrevWorld() { SetWorld(prevWorldMode); }
    static StageMarks& Marks();                                // of this map

    // What is being played; none: this world has no such stage. The star world, Difficult, has the boards of the main world with
    // less moves and time; Event1 has the table of the event that runs. The others have stars, but no stages and no map.
    static std::shared_ptr<const StageFormat> CurrentStage();
    static int GetStageNumber();                               // from 1; 1 on boards that are no stage of a world; -1 for none
    static void SetStageNumber(int stageNumber);               // of this world
    static int GetStageNumberAsServer();                       // as the server counts, for its logs
    static std::shared_ptr<const StageFormat> GetStageData(int index);     // of the world, from 0; none outside
    static int GetStageTotal();
    static int GetWorldNumber();
    static void SetWorldNumber(int worldNumber);

    // ---- stars of each world, by stage. Outside of all worlds the numbers are -1, and the list is none.
    static std::vector<int>* GetStageStars() { return GetStageStars(worldMode()); }
    static std::vector<int>* GetStageStars(Mode mode);
    static int GetStageStarsCount() { return GetStageStarsCount(worldMode()); }
    static int GetStageStarsCount(Mode mode);
    static int getStageStarsNum() { return getStageStarsNum(worldMode()); }      // the sum
    static int getStageStarsNum(Mode mode);
    static int getStageStarsNumAll() { return std::max(0, getStageStarsNum(Mode::Normal)); }
    // Takes the new list and stores the stars of that stage. False: nothing could be stored.
    static bool SaveStarData(const std::vector<int>& starDataTemp, int stageNumber, int starTotal);
    [[maybe_unused]] static void LoadStageData();              // what is stored, into the lists that are empty

    static constexpr int DifficultCats = 2000;                 // its stages stand behind these in the table of cats

    [[maybe_unused]] static std::string GetStageName();
    [[maybe_unused]] static std::string GetBackgroundSpriteName();
    [[maybe_unused]] static void SetStageSelect();

    // In development builds, these devices get every stage, and a play shows them buttons that win and lose at once.
    inline static std::vector<std::string> debugDeviceIdList{"kolm352"};
    inline static bool& DebugUser = SharedState::DebugUser;
    static void InitDebugDevice();
};
