// The rankings of all players: of the world, by stars, by pets and meals, by homes, by badges. A list is kept for ten minutes.
#pragma once

#include "engine/Clock.h"
#include "engine/Component.h"
#include "net/JsonController.h"
#include "stage/WorldManager.h"

#include <map>

class Label;
class MessageWindow;
class RankingIndex;
class RecycledRows;
class ScrollView;
class Tabs;

class RankingManager : public Component {
public:
    struct Rank {
        int userId = 0, iconId = 0, point = 0, point2 = 0;
        std::string userName, countryCode, insertTime;
        FIELDS(Rank, userId, iconId, point, point2, userName, countryCode, insertTime)
    };
    struct RankList : Vm::Json::JsonBase {
        std::vector<Rank> rankList;
        int selfRank = 0, selfScore = 0;
        FIELDS(RankList, rankList, selfRank, selfScore)
    };
    MEMBER_ENUM(Tab, World, Star, Stroke, CageLevel, Badge)
    MEMBER_ENUM(StrokeType, Stroke, Eat)

    static void SetScoreNewVersion();                      // the player's stars of this world, to the server
    static void InitSetScoreNewVersion();                  // once in a run
    inline static bool AutoOpen = false;                   // its window opens after a visit

    void OpenRanking();                                           // the world
    void TouchBackButton();                                // of the scene that it has for itself: to the map
    void SwitchTab(std::string name);
    [[maybe_unused]] void SetStrokeRanking() { SwitchTab("Stroke"); }
    [[maybe_unused]] void SetBadgeRanking() { SwitchTab("Badge"); }
    [[maybe_unused]] void SetCageLevelRanking() { SwitchTab("CageLevel"); }
    void ChangeStrokeType();
    void SetRankingNext() { Step(1); }                     // another span of time
    void SetRankingPrev() { Step(-1); }

    // ---- set in the scene
    Link<MessageWindow> messageWindowPanel;
    Link<RecycledRows> indexList;
    Link<ScrollView> panel;
    Link<RankingIndex> indexSelf;
    Link<Tabs> tabs;                                       // in the order of Tab
    Link<SceneObject> nextButton, prevButton, strokeRankingButton, loading;
    Link<Label> dateLabel, strokeTypeLabel, messageText, reloadLabel;
    bool opensAtStart = false;

    FIELDS(RankingManager, messageWindowPanel, indexList, panel, indexSelf, tabs, nextButton, prevButton, strokeRankingButton,
           loading, dateLabel, strokeTypeLabel, messageText, reloadLabel, opensAtStart)
    CALLS(RankingManager, OpenRanking, TouchBackButton, SwitchTab, SetStrokeRanking, SetBadgeRanking, SetCageLevelRanking, ChangeStrokeType,
          SetRankingNext, SetRankingPrev)

    void OnStart() override;

private:
    struct Choice {
        Tab tab;
        StrokeType type;
        int date;                                          // 0 today, 1 yesterday, 2 all, or a week
        WorldManager::Mode world;                          // whose stars
        auto operator<=>(const Choice&) const = default;
    };
    struct Kept {
        RankList list;
        double since;                                      // in seconds since the start: the clock may be changed meanwhile
        DateTime day;                                      // that it calls today
    };
    inline static std::map<Choice, Kept> lists;
    static const bool kForgets;
    inline static Choice choice{Tab::World, StrokeType::Stroke, 0};

    void LoadRanking();
    void SetRankingData(const RankList& list);
    void Step(int way);
    std::string PointText(int point) const;
    int OwnScore(const RankList& list) const;
};
