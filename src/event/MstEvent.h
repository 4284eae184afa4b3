// A town event as the server describes it: which dish counts, until when, what it brings. EventManager has the one that runs.
#pragma once

#include "data/RewardCategory.h"
#include "engine/Clock.h"
#include "net/AssetBundleLoadManager.h"
#include "net/JsonController.h"

struct MstEventReward {
    int type = 0;                                      // 1: for `value` dishes; 2: for the places down to `value`
    int data_id = 0;                                   // by which the player's row knows that it was received
    int value = 0;
    int reward_category = 0, reward_id = 0, reward_volume = 0;
    RewardCategory rewardCategory() const { return RewardCategory(reward_category); }
    FIELDS(MstEventReward, type, data_id, value, reward_category, reward_id, reward_volume)
};

struct MstEventLottery {
    static constexpr int Cooking = 1, Present = 2;     // types

    int weight = 0;
    int type = 0;                                      // 1: value_1 dishes can be cooked at once; 2: value_2 of the flower value_1
    int value_1 = 0, value_2 = 0;
    FIELDS(MstEventLottery, weight, type, value_1, value_2)
};

struct VisitorOccurrence {
    int count = 0, weight = 0;                         // after so many deliveries the next visitor comes
    FIELDS(VisitorOccurrence, count, weight)
};

struct MstEvent : Vm::Json::JsonBase {
    static constexpr int Collect = 1, Ranking = 2;     // types of rewards

    int id = 0;
    int need_ver = 0;                                  // of the game, at least
    int target_item = 0;                               // the dish
    int lottery_percent = 0;                           // chance that a delivery brings the machine
    int rule_page = 0;                                 // pictures that explain it
    std::vector<MstEventReward> rewardList;
    std::vector<MstEventLottery> lotteryList;
    std::optional<std::vector<VisitorOccurrence>> visitorOccurrenceList;
    std::vector<int> visitorList;                      // cats that come by
    std::string start_datetime, end_datetime, reward_datetime, receive_datetime;
    std::vector<AssetBundleLoadManager::VersionDto> versionList;       // master data that it needs
    FIELDS(MstEvent, id, need_ver, target_item, lottery_percent, rule_page, versionList, rewardList, lotteryList,
           visitorOccurrenceList, visitorList, start_datetime, end_datetime, reward_datetime, receive_datetime)

    // A date that can't be read is "never", which has always passed.
    [[maybe_unused]] DateTime StartDatetime() const { return DateTime::Parse(start_datetime); }
    DateTime EndDatetime() const { return DateTime::Parse(end_datetime); }             // until then dishes count
    DateTime RewardDatetime() const { return DateTime::Parse(reward_datetime); }       // the ranking's rewards are handed out
    DateTime ReceiveDatetime() const { return DateTime::Parse(receive_datetime); }     // until then the others can be fetched

    std::vector<MstEventReward> GetRewardList(int type) const;
    std::vector<MstEventReward> GetEventCollectRewardListFromCount(int count) const;          // earned with so many dishes
    std::optional<MstEventReward> GetNextEventCollectRewardList(int count) const;
    std::vector<int> GetRankingValueList() const;                                             // the last place of each tier
    std::vector<MstEventReward> GetRankingRewardList(int value) const;                        // of one tier
    int GetRewardCatNo() const;                                                               // the cat to win; -1: none
    int GetEventVisitorOccurrenceNum() const;
    bool isLottery() const { return !lotteryList.empty(); }
    std::optional<MstEventLottery> GetRandomEventGacha() const;
};
