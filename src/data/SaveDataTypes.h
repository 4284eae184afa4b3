// The small records and choices of SaveData; others name them SaveData::BuildingItem and so on.
#pragma once

#include "data/MasterRows.h"
#include "data/ORMAccess.h"

#include <algorithm>

// Times that run are doubles: a float of some hours loses much of what a frame takes off.

// What a placed building, kitchen or planter works on, and how long still. Who holds one keeps it alive, also after it
// has left the list.
struct BuildingItem {
    ORMAccess::CategoryType categoryType;
    int itemNo, identityNo;           // which building, which copy of it
    double maxTime = 0, restTime;     // seconds; restTime 0: idle or done
    int createNo;                     // maker: the item it makes; care furniture: the cat it cares for; 0: nothing
    int catIdentityNo;                // which of these cats …
    int dishes() const { return std::max(catIdentityNo, 1); }    // … or, of a kitchen, how many it cooks

    // maxTime is that of the item, or of the building's run or rest.
    BuildingItem(ORMAccess::CategoryType categoryType, int itemNo, int identityNo, double restTime, int createNo,
                 int catIdentityNo);
    void SaveBuildingItem() const;    // into its inventory row
    bool Is(ORMAccess::CategoryType category, int item, int identity) const {
        return categoryType == category && itemNo == item && identityNo == identity;
    }
};

// A sale that runs out.
struct SaleRestTime {
    int id, identityNo;               // identityNo counts the runs of a sale that comes again; 0 for others
    double restTime;                  // seconds; -1: over

    SaleRestTime(int id, int identityNo, double restTime) : id(id), identityNo(identityNo), restTime(restTime) {}
    bool SaveSaleRestTime(bool buy);  // into its row; true when the sale is over
    bool CheckTime();                 // ends and stores it when its time is up
};

// What a cat rests after a stroke, after a skill, how long it has gone without care, and how long it still breeds.
struct StrokeCoolTimeCat {
    int catNo, identityNo;
    double restTime;
    int index;                        // into StrokeCoolTimeList and StrokeExpList
};
struct SkillCoolTimeCat {
    int catNo, identityNo;
    double restTime;
};
ENUM(FeelingType, None, Disease, Wheel, Food, Water, Max)
struct FeelingTimeCat {
    int catNo, identityNo;
    double feelingTime;               // grows
    FeelingType feelingType;
};
struct CouplingCat {
    int catNo, identityNo;
    double restTime;
};

// Which kittens can be born, and how likely.
struct Mix {
    struct Born {
        int probability, born_id;
    };
    std::vector<Born> born;

    Mix() = default;
    explicit Mix(const std::vector<int>& pairs);      // probability, id, probability, id …
    void Add(const Mix& other) { born.insert(born.end(), other.born.begin(), other.born.end()); }
};

// The missions of the town, and behind them the bits of those whose reward was received; CityMissionManager::MissionType.
ENUM(CityMissionType, None, FinishOrder, StrokeExp, Shop, Planter, Kitchen, PlayRoulette, SendStamp, Visitor, Login, All, Received)

// Known below the features that they belong to, which have them under the same names.
struct SharedState {
    inline static int StrokeNum = 0, EatNum = 0, LoveMaxNum = 0;       // CatManager: sums over all cats, by LoadUserCat
    inline static bool DebugUser = false;                      // WorldManager
    inline static int FriendExtension = 0;                     // PostManager: of the home that is being visited
    inline static std::string FriendExtensionFloor;
    inline static bool catFlag = true;                         // MainManager: cats and the first things are loaded
    static constexpr int Collection_Type_Num = 44;             // CollectionManager
};

// Stars by stage of every world but the main one.
struct StageStarsData {
    std::vector<int> difficult, eventStage1, eventStage2, eventStage3, eventStage4, eventStage5;
    std::vector<int> saturday_sunday, monday, tuesday, wednesday, thursday, friday;
};

// One slot of the post box: what friends are asked for, and the wait until it can ask again.
struct RequestItemData {
    int mstId = 0;
    int index = 0;
    double time = 0;                  // seconds
    bool change = false;              // differs from its stored row

    RequestItemData() = default;
    RequestItemData(int mstId, int index, double time) : mstId(mstId), index(index), time(time) {}
    RequestItemData Change(float minusTime) {
        change = true;
        time = time > minusTime ? time - minusTime : 0;
        return *this;
    }
};

// The home level and the next one; none where there is no row.
struct HomeLevel {
    const Mst_User_Level* currentLevel = nullptr;
    const Mst_User_Level* nextLevel = nullptr;
};

struct ItemSort {
    int index, num;                   // item id and count
};

// What the hamster can wear.
ENUM(DressType, head, clothes, face, Max)
constexpr int kDressesOfAType = 15;
ENUM(DressUse, None, Have, Use = -1)
ENUM(HarvestNotificationType, None, Cool, Kitchen, Planter = 4, StageClearAfterCage = 256)
