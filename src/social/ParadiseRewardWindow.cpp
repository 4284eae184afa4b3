/*
 * Gives the present of the last visit and then queues the window that shows it. The present is
 * static, so it outlives the window's object, and it is cleared when another player signs in.
 */
#include "social/ParadiseRewardWindow.h"

#include "app/MessageWindow.h"
#include "data/SaveData.h"
#include "engine/Label.h"
#include "engine/Numbers.h"
#include "engine/Sprite.h"
#include "net/UserStatus.h"
#include "room/WindowQueue.h"
#include "social/FriendManager.h"

COMPONENT(ParadiseRewardWindow)

static const bool kForgets = UserStatus::SignIn([](bool otherPlayer) {
    if (otherPlayer) {
        ParadiseRewardWindow::reward = {};
    }
});

bool ParadiseRewardWindow::Check() {
    if (!SaveData::instance->data.isGetParadiseReward && reward.exists()) {
        reward.Give(RewardCategory::ParadiseReward, pointId, [self = Link<ParadiseRewardWindow>(*this)] {
            SaveData::instance->data.isGetParadiseReward = true;
            // The answer may come when this object is gone: the present still counts as received,
            // and just the window is left out.
            if (self) {
                WindowQueue::Open(WindowQueue::Turn::Gift, *self, [self] { self->Open(); });
            }
        }, [] {});                               // not reached: it waits for the next time
    }
    return reward.exists();
}

void ParadiseRewardWindow::Open() {
    rewardSprite->spriteName(FriendManager::GetMoneyTypeSpriteName(reward.type));
    volumeLabel->text("x" + AmountText(reward.volume));
    window->Open();
}
