#include "social/VisitManager.h"

#include "app/FingerPrefs.h"
#include "app/MessageWindow.h"
#include "app/SceneParts.h"
#include "app/SoundManager.h"
#include "data/Global.h"
#include "data/SaveData.h"
#include "engine/Preferences.h"
#include "engine/Tween.h"
#include "net/Service.h"
#include "net/URL.h"
#include "room/WindowQueue.h"
#include "shop/BuyDiamondWindow.h"
#include "social/FriendInfo.h"
#include "social/PostManager.h"

COMPONENT(VisitManager)
COMPONENT(VisitUserButton)

using Velmora::Scenic::WWW::Json::URL;

namespace {
void SendUserAction(const char* action, int userId) {
    const PlayerRecord& player = SaveData::instance->data;
    Service::InsertUserAction({{"action_state01", userId}, {"action_state02", player.chancePoint},
                               {"action_state03", player.friendStrokeGetNum}, {"action_category", action}});
}
}

void VisitManager::SetVisitCage(int userId) {
    UserId = userId;
    PostManager::VisitFromUserId(userId, 0);
}
bool VisitManager::VisitMode() { return PostManager::Visiting() && UserId > 0 && PostManager::UserId == UserId && PostManager::OtherOS == 0; }

void VisitManager::AddFriendStrokeValue(StrokeType type) {
    if (VisitMode()) {
        FriendStrokeValue += type == StrokeType::Stroke ? 100 : 200;
    }
}

void VisitManager::OnStart() {
    UserId = PostManager::Visiting() ? UserId : 0;             // the next way there may be another one
    const int hearts = SaveData::instance->data.friendStrokeGetNum;
    const bool visit = VisitMode();
    FriendStrokeValue = 0;
    Show(friendHeartMeterObject, visit && hearts < HeartsADay);
    Show(finger, !PostManager::Visiting() && FingerPrefs::GetFingerPrefsKey(FingerPrefs::FingerType::Visit));
    if (!visit) {
        return;
    }
    SendUserAction("103", UserId);
    constexpr const char* known = "VisitFirstFlagKey";
    if (hearts <= 0 && Preferences::GetInt(known) != 1) {
        Preferences::SetInt(known, 1);
        visitDesWindow->Open();
    }
}

void VisitManager::OnStep() {
    if (!friendHeartMeterObject->active() || FriendHeartGet) {
        return;
    }
    const float filled = std::min(FriendStrokeValue / FriendStrokeValueMax, 1.0f);
    friendStrokeMeterSprite->fillAmount(filled);
    if (filled >= 1) {
        FriendHeartGet = true;
        PlayerRecord& player = SaveData::instance->data;
        player.chancePoint++;
        player.friendStrokeGetNum++;
        SaveData::instance->Save();
        SendUserAction("104", UserId);
        StartRoutine(GiveHeart());
    }
}

Routine VisitManager::GiveHeart() {
    SoundManager::PlaySE("StrokeExp");
    const TweenWay flight{.duration = 1.25f, .curve = Curve::InOutCubic, .world = true};
    Tween::ScaleTo(friendHeartSprite, 2.2f, flight);
    co_await Tween::MoveTo(friendHeartSprite, Axes(target->position()), flight);
    friendHeartSprite->active(false);
    WindowQueue::Open(WindowQueue::Turn::Own, *this, [this] { getItemWindow->Open(); });
}
void VisitManager::OpenFinish() { Tween::ScaleTo(friendHeartMeterObject, 0, {.duration = 0.4f, .curve = Curve::InBack}); }

// ----------------------------------------------------------------------------------------------------------- whom to visit

void VisitManager::OpenVisitWindow() {
    FingerPrefs::ClearAt(FingerPrefs::FingerType::Visit);
    Show(finger, false);
    visitWindow->Open();
    list->Load<VisitUser>(URL::LoadOuchiUserList(), {{"device_id", Global::deviceId}}, [this](const VisitUser& answer) {
        users = answer.userList;
        list->Show(int(users.size()), [this](SceneObject& cell, int place) {
            cell.GetComponent<VisitUserButton>()->Init(users[std::size_t(place)], place);
        });
    });
}

void VisitUserButton::Init(const VisitManager::UserInfo& user, int place) {
    constexpr int beds = 22;
    userId = user.userId;
    ShowFace(cat, user.catId);
    ShowCard(back, place);
    BuyDiamondWindow::SetSpriteName(*bed, RewardCategory::Building, user.bedId > 0 && user.bedId <= beds ? user.bedId : 1);
    bed->FitInto(92);
    WriteName(userName, PlayerName(user.userName));
}
