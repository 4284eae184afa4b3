/*
 * Asks for the state of the plaza when the home starts and turns the answer into a present, a
 * notice and the text in note. LoginParadise is the separate way in: it logs in, looks for a match
 * and otherwise enters alone. Both wait for replies, so each callback checks whether its result
 * still matters.
 */
#include "social/ParadiseDoor.h"

#include "app/Errand.h"
#include "app/MessageWindow.h"
#include "app/SceneManager2.h"
#include "data/Global.h"
#include "data/LocalizationCustom.h"
#include "data/SaveData.h"
#include "engine/Clock.h"
#include "engine/Numbers.h"
#include "engine/Sprite.h"
#include "net/URL.h"
#include "social/FriendManager.h"
#include "social/NetworkManagerCustom.h"
#include "social/ParadiseManager.h"
#include "social/ParadiseRewardWindow.h"
#include "social/PostManager.h"

#include <algorithm>

COMPONENT(ParadiseDoor)

void ParadiseDoor::OnStart() {
    // note is static and outlives the door, so an old text would otherwise remain during a visit
    // or after a failed request.
    note.clear();
    if (PostManager::Visiting()) {
        return;
    }
    const bool received = rewardWindow->Check();
    // The reply may come when the door is gone; the link is then empty and the reply is dropped.
    ParadiseManager::Ask([self = Link<ParadiseDoor>(*this), received](ParadiseStatusJson& status) {
        if (self) {
            self->ShowStatus(status, received);
        }
    }, nullptr);
}

void ParadiseDoor::ShowStatus(const ParadiseStatusJson& status, bool received) {
    const auto& player = SaveData::instance->data;
    const bool present = !player.isGetParadiseReward && !received && ParadiseReward{status.rewardType, status.rewardVolume}.exists();
    if (present) {
        rewardSprite->spriteName(FriendManager::GetMoneyTypeSpriteName(status.rewardType));
    }
    rewardSprite->object().active(present);
    // A present takes precedence over the notice, so the two aren't shown together.
    notice->active(!present && player.paradisePointId < status.pointId);

    const DateTime told = DateTime::Parse(status.serverDateTime), now = told.isNever() ? Clock::Now() : told;
    // -1 means that nothing is being built, 0 that less than an hour is left.
    int hours = -1;
    for (const ParadiseBuildingStatus& building : status.buildingStatusList) {
        if (const TimeSpan left = building.FinishDatetime() - now; left.ticks > 0) {
            // The longest wait counts, in whole hours: 2 h 50 min and 40 min give 2.
            hours = std::max(hours, int(left.totalHours()));
        }
    }
    constexpr auto channel = LocalizationCustom::LocalizeType::Button;
    note = hours > 0 ? NumberText(hours) + LocalizationCustom::Get("254", channel) : hours == 0 ? LocalizationCustom::Get("1000", channel) : "";
}

// With other players when there is a match to join, else alone.
void ParadiseDoor::LoginParadise() {
    const auto way = Errand::Begin("plaza", Errand::Leads::Away);
    if (!way) {
        return;
    }
    ParadiseManager::Login(
        [way = *way] {
            // The player may have turned to something else during the login, so the errand is
            // checked before going on.
            if (way.wanted()) {
                NetworkManagerCustom::FindInternetMatch(way, [] {
                    // Set before the change of scene, so that the plaza finds it already in place.
                    ParadiseManager::isNetwork = false;
                    SceneManager2::To("Paradise");
                });
            }
        },
        [self = Link<ParadiseDoor>(*this), way = *way]() {
            if (way.End()) {
                self->failedLoadWindow->Open();
            }
        });
}
