/*
 * Answers questions about one event's rewards and makes its weighted draws. Rewards are picked
 * from rewardList by type and value and handed on as copies, so callers can't change the event
 * through them. Both draws go through Draw, whose result is a position in the list or a negative
 * number; the callers test for that before they index.
 */
#include "event/MstEvent.h"

#include "shop/WeightedDraw.h"

#include <algorithm>

namespace {
// Weights keep the order of the entries, so the drawn position fits the caller's list.
template <class Entry> int Draw(const std::vector<Entry>& entries) {
    std::vector<int> weights;
    for (const Entry& one : entries) {
        weights.push_back(one.weight);
    }
    return WeightedDraw(weights);
}
template <class Wanted> std::vector<MstEventReward> Only(const std::vector<MstEventReward>& rewards, Wanted wanted) {
    std::vector<MstEventReward> found;
    std::ranges::copy_if(rewards, std::back_inserter(found), wanted);
    return found;
}
}

std::vector<MstEventReward> MstEvent::GetRewardList(int type) const {
    return Only(rewardList, [&](const MstEventReward& one) { return one.type == type; });
}
std::vector<MstEventReward> MstEvent::GetEventCollectRewardListFromCount(int count) const {
    return Only(rewardList, [&](const MstEventReward& one) { return one.type == Collect && one.value <= count; });
}
std::vector<MstEventReward> MstEvent::GetRankingRewardList(int value) const {
    return Only(rewardList, [&](const MstEventReward& one) { return one.type == Ranking && one.value == value; });
}

// With collect rewards at 10, 50 and 100, a count of 50 gives the one at 100: 50 itself is already
// earned. Nothing ahead gives nullopt.
std::optional<MstEventReward> MstEvent::GetNextEventCollectRewardList(int count) const {
    const auto ahead = Only(rewardList, [&](const MstEventReward& one) { return one.type == Collect && one.value > count; });
    const auto next = std::ranges::min_element(ahead, {}, &MstEventReward::value);
    return next == ahead.end() ? std::nullopt : std::optional(*next);
}

// Each value once, in order of first appearance, not sorted: 1, 10, 10, 3 gives 1, 10, 3.
std::vector<int> MstEvent::GetRankingValueList() const {
    std::vector<int> values;
    for (const MstEventReward& one : GetRewardList(Ranking)) {
        if (std::ranges::find(values, one.value) == values.end()) {
            values.push_back(one.value);
        }
    }
    return values;
}

int MstEvent::GetRewardCatNo() const {
    for (int type : {Collect, Ranking}) {
        for (const MstEventReward& one : GetRewardList(type)) {
            if (one.rewardCategory() == RewardCategory::Cat) {
                return one.reward_id;
            }
        }
    }
    return -1;
}

int MstEvent::GetEventVisitorOccurrenceNum() const {
    constexpr int usual = 10;
    // No list at all means the usual number; a list from which nothing is drawn means -1.
    if (!visitorOccurrenceList) {
        return usual;
    }
    const int drawn = Draw(*visitorOccurrenceList);
    return drawn < 0 ? -1 : (*visitorOccurrenceList)[std::size_t(drawn)].count;
}

std::optional<MstEventLottery> MstEvent::GetRandomEventGacha() const {
    const int drawn = Draw(lotteryList);
    return drawn < 0 ? std::nullopt : std::optional(lotteryList[std::size_t(drawn)]);
}
