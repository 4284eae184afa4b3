// Achievements: long counters of play, each with a ladder of prizes that are taken in its order. They count by themselves; the
// badge says how many are ready. The ladders are a table in the .cpp.
#pragma once

#include "data/RewardCategory.h"
#include "engine/Component.h"

#include <span>

class Label;
class MessageWindow;
class ServerList;

class AchieveManager : public Component {
public:
    MEMBER_ENUM(AchieveType, Stroke, Eat, Love, LoginDay, CatNum, StageNum, StageClear, StageGameOver, ItemUse, Level, PlayTime,
                Badge, Max)
    struct Achieve {
        int conditionNum;                        // what the counter must reach
        RewardCategory itemCategory;
        int itemNum;
    };
    static std::span<const Achieve> GetAchieveList(AchieveType type);
    static const Achieve* CheckAchieve(AchieveType type, int value);       // with just this threshold
    static int GetAchieveConditionNum(AchieveType type);                   // its counter
    static int GetAchieveSaveId(AchieveType type);                         // how many prizes of it were taken
    static void SetAchieveSaveId(AchieveType type, int id);

    void Open();
    void Take(AchieveType type);                 // the next prize of that ladder, if it is ready

    // Set in the scene.
    Link<MessageWindow> achieveWindow;
    Link<ServerList> list;

    FIELDS(AchieveManager, achieveWindow, list)
    CALLS(AchieveManager, Open)

    void OnStart() override { CheckAchieveNoticeNum(); }
    void OnStep() override;

private:
    struct Entry {
        AchieveType type;
        int id;                                  // its place in the ladder
    };
    void CreateAchieve();
    static void CheckAchieveNoticeNum();
    std::vector<Entry> achieveAllDirect;         // ready ones, those to come, taken ones
    float count = 0;
};
