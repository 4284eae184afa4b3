/*
 * Fills one row of a list of presents in one of two ways. A collecting row shows a single present,
 * the number needed for it and whether it has been received. A ranking row takes all presents of a
 * range of places, lists them as text and, if there are several, fades its picture from one to the
 * next. That routine and SetRankingReward share eventReward and rewardIdx, so both are set before
 * it starts.
 */
#include "event/EventRewardItem.h"

#include "app/SceneParts.h"
#include "data/SaveData.h"
#include "engine/Numbers.h"
#include "engine/Tween.h"
#include "event/EventManager.h"
#include "net/AtlasList.h"
#include "shop/BuyDiamondWindow.h"

COMPONENT(EventRewardItem)

std::string EventRewardItem::Line(const MstEventReward& reward, const std::string& color) const {
    return "[" + color + "]" + BuyDiamondWindow::GetItemNameCity(reward.rewardCategory(), reward.reward_id) + " x" +
           AmountText(reward.reward_volume) + "[-]";
}
void EventRewardItem::ShowPicture(const MstEventReward& reward) const {
    constexpr int thing = 80, other = 60;
    const RewardCategory kind = reward.rewardCategory();
    BuyDiamondWindow::SetSpriteName(*rewardSprite, kind, reward.reward_id);
    // This relies on the order of RewardCategory: whatever lies from Building to Goods fits into
    // 80, the rest into 60.
    rewardSprite->FitInto(kind >= RewardCategory::Building && kind <= RewardCategory::Goods ? thing : other);
}

void EventRewardItem::InitializeCollect(const MstEventReward& reward, bool isReceived, int eventItemId) {
    eventItemSprite->picture(AtlasList::ItemPicture(SaveData::instance->GetMstItem(eventItemId)));
    needLabel->text(AmountText(reward.value));
    rewardLabel->text(Line(reward, selectColor));
    ShowPicture(reward);
    receivedObject->active(isReceived);
}

// The list must not be empty: its front() gives the lower end of the range.
void EventRewardItem::InitializeRanking(std::vector<MstEventReward> rewards, int upperRank) {
    eventReward = std::move(rewards);
    needLabel->text(EventManager::GetRankingText(upperRank) + "\n～\n" + EventManager::GetRankingText(eventReward.front().value));
    // A cycle left from an earlier filling would go on moving rewardIdx beside the new one.
    StopRoutines();
    Tween::Stop(rewardSprite->object(), Tween::Kind::Fade);       // what the row held before may just have faded
    rewardSprite->alpha(1);
    rewardIdx = 0;
    SetRankingReward();
    ::Show(receivedObject, false);
    if (eventReward.size() > 1) {
        StartRoutine(UpdateRewardInfo());
    }
}

void EventRewardItem::SetRankingReward() const {
    std::string text;
    for (std::size_t i = 0; i < eventReward.size(); i++) {
        text += (i > 0 ? "\n" : "") + Line(eventReward[i], i == rewardIdx ? selectColor : otherColor);
    }
    rewardLabel->text(text);
    ShowPicture(eventReward[rewardIdx]);
}

// One present after the other.
Routine EventRewardItem::UpdateRewardInfo() {
    constexpr float shown = 2, fade = 0.5f;
    while (true) {
        co_await Seconds(shown);
        co_await Tween::FadeTo(rewardSprite->object(), 0, {.duration = fade, .curve = Curve::Linear});
        // The index changes while the picture is faded out; with three presents it runs 0, 1, 2,
        // 0.
        rewardIdx = (rewardIdx + 1) % eventReward.size();
        SetRankingReward();
        co_await Tween::FadeTo(rewardSprite->object(), 1, {.duration = fade, .curve = Curve::Linear});
    }
}
