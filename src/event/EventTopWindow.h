// The windows of the town event: how far the player is and what comes next, all of its presents, its rules and its ranking.
// Opening the first hands out what is due.
#pragma once

#include "engine/Component.h"
#include "event/MstEvent.h"
#include "net/AssetResourcesLoader.h"
#include "net/URL.h"

class Button;
class EventManager;
class GetWindow;
class Label;
class MessageWindow;
class RankingIndex;
class RecycledRows;
class ScrollView;
class Sprite;
class Tabs;

struct EventRankJson : Vm::Json::JsonBase {
    struct Rank {                                      // the first one is the best
        int userId = 0, iconId = 0, iconSize = 0, iconEffect = 0, userScore = 0;
        std::string userName, countryCode;
        FIELDS(Rank, userId, iconId, iconSize, iconEffect, userScore, userName, countryCode)
    };
    std::vector<Rank> rankList;
    int selfRank = 0, selfScore = 0;                   // 0 or below: not ranked
    FIELDS(EventRankJson, rankList, selfRank, selfScore)
};

class EventTopWindow : public Component {
public:
    void OpenEventTop();                               // the button beside the room
    void ClickJump();                                  // to the kitchen

    void OpenRule();
    void ClickPrev() { ShowRule(rulePage - 1); }
    void ClickNext() { ShowRule(rulePage + 1); }

    void OpenReward();
    void ClickRewardTab(std::string type);             // "1" for dishes, "2" for places

    void OpenRanking();

    void ShowPoints(int points);                       // new ones; the place may be another one now

    // ---- set in the scene
    Link<MessageWindow> topWindow, ruleWindow, rewardWindow, rankingWindow;
    Link<GetWindow> getWindow;
    Link<Label> eventTitleLabel, taskLabel, eventUITimeLabel, eventDialogTimeLabel, receiveLabel, topCurrentLabel, topNextLabel, topRewardLabel,
        eventPeriodLabel, topRankingText, topRankPointText;
    Link<Sprite> eventRewardCatSprite, dishSprite, progressSprite;
    Link<SceneObject> crown, ruleButton, running, topFinishObject, workButtons, thanksButton;
    std::vector<Link<SceneObject>> tiles, finishCatList;       // the presents round the next one; who came by
    Link<Sprite> ruleSprite;
    Link<Label> rulePageLabel;
    Link<SceneObject> rulePrevButton, ruleNextButton;
    Link<Tabs> rewardTabs;
    Link<SceneObject> pointRewards, rankingRewards;            // the two lists
    Link<RecycledRows> rankingList;
    Link<RankingIndex> indexSelf;
    FIELDS(EventTopWindow, topWindow, ruleWindow, rewardWindow, rankingWindow, getWindow, eventTitleLabel, taskLabel, eventUITimeLabel,
           eventDialogTimeLabel, receiveLabel, topCurrentLabel, topNextLabel, topRewardLabel, eventPeriodLabel, topRankingText, topRankPointText,
           eventRewardCatSprite, dishSprite, progressSprite, crown, ruleButton, running, topFinishObject, workButtons, thanksButton,
           tiles, finishCatList, ruleSprite, rulePageLabel, rulePrevButton, ruleNextButton, rewardTabs, pointRewards, rankingRewards,
           rankingList, indexSelf)
    CALLS(EventTopWindow, OpenEventTop, ClickJump, OpenRule, ClickPrev, ClickNext, OpenReward, ClickRewardTab, OpenRanking)

    void OnStep() override;

private:
    void OpenTop();
    void ShowEvent();
    void ShowProgress(int count);
    void ShowRule(int page);
    void LoadOwnRank();
    void ShowOwnRank(const EventRankJson& reply) const;
    void AskForRanks(bool all, std::function<void(EventRankJson&)> then);

    AssetResourcesLoader<PictureRef> ruleSpriteLoader{Velmora::Scenic::WWW::Json::URL::AssetBundle()};
    int rulePage = 0;
    bool shownActive = false;
};
