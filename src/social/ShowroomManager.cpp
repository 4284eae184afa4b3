#include "social/ShowroomManager.h"

#include "app/Errand.h"
#include "app/MessageWindow.h"
#include "app/SceneManager2.h"
#include "app/SceneParts.h"
#include "app/SoundManager.h"
#include "app/UINotice.h"
#include "data/Global.h"
#include "data/SaveData.h"
#include "engine/Preferences.h"
#include "engine/Random.h"
#include "engine/Time.h"
#include "engine/World.h"
#include "net/DiamondShop.h"
#include "net/JsonOperation.h"
#include "net/URL.h"
#include "room/TouchMove.h"
#include "shop/BuyDiamondWindow.h"
#include "social/AlbumManager.h"
#include "social/PostManager.h"
#include "social/ShowroomFloor.h"

COMPONENT(ShowroomManager)

using Velmora::Scenic::WWW::Json::URL;

namespace {
constexpr const char* kSeen = "ShowroomManager.ShowroomDatetimeKey";
}

std::string ShowroomManager::WayBack() { return ShareroomMode ? "Shareroom" : ShowroomMode ? "Showroom" : "Cage"; }

DateTime ShowroomManager::NowShowroomDatetime() {
    const DateTime now = Clock::Now();
    const int span = DiamondShop::ShowroomNoticeSpan;
    return now.date() + TimeSpan::Hours(span > 0 ? now.hour() / span * span : 0);
}
DateTime ShowroomManager::OldShowroomDatetime() { return DateTime::Parse(Preferences::GetText(kSeen)); }

void ShowroomManager::Visit(bool shared) {
    FetchWay<UserShowroomJson>(shared ? URL::GetShareroomData() : URL::GetShowroomData(), {{"deviceId", Global::deviceId}},
                               [shared](UserShowroomJson& rooms) {
        const PlayerRecord& player = SaveData::instance->data;
        (shared ? ShareroomJson : ShowroomJson) = std::make_shared<UserShowroomJson>(std::move(rooms));
        (shared ? ShareroomMode : ShowroomMode) = true;
        SceneManager2::To(shared ? "Shareroom" : "Showroom");
        if (shared) {
            AlbumManager::SendAction(3);
        } else {
            BuyDiamondWindow::SendUserItemsData({.category = int(RewardCategory::Showroom), .moneyBefore = player.coinNum,
                                                 .moneyAfter = player.diamondPoint});
        }
    });
}

// ------------------------------------------------------------------------------------------------------------ in the scenes

void ShowroomManager::OnStart() {
    if (!room) {
        if (!PostManager::Visiting()) {          // at home, by whichever way
            ShowroomMode = ShareroomMode = false;
            UINotice::SetNotice(UINoticeType::Showroom, DiamondShop::ShowroomFlag && OldShowroomDatetime() < NowShowroomDatetime());
        }
        return;
    }
    SoundManager::PlayBGM("BgmVisit");
    const auto& list = share ? ShareroomJson : ShowroomJson;
    const int columns = share ? 1 : 3, most = share ? 20 : 12;
    constexpr float across = 1180, down = 900;
    int place = 0;
    for (const UserShowroomDto& one : list ? list->userShowroom : std::vector<UserShowroomDto>()) {
        if (place == most) {
            break;
        }
        SceneObject& made = room->object().Copy();
        const int row = place / columns;
        const float shift = share ? 0 : float(place % columns) - 1 + (row % 2 ? 0.5f : 0);
        made.localPosition({shift * across, -float(row) * down, 0});
        made.active(true);
        made.GetComponent<ShowroomFloor>()->Initialize(*this, one);
        place++;
    }
    const float height = float(std::max(0, (place - 1) / columns)) * down;
    constexpr float besideView = 840;            // so much larger is the sky than the widest view
    skyLag = std::min(0.5f, besideView / std::max(height, 1.0f));
    touchMove->SetMoveLimit(900, -height - 900, share ? 560 : 1900, share ? -560 : -1900);
    touchMove->SetSize(share ? 16 : 13, share ? 24 : 30, -1);
    if (!share) {
        Preferences::SetText(kSeen, NowShowroomDatetime().Text());
        Preferences::Save();
        UINotice::SetNotice(UINoticeType::Showroom, 0);
    }
}

void ShowroomManager::OnLateStep() {
    if (sky && touchMove) {
        sky->localPosition(Vec3(Vec2(touchMove->object().localPosition()) * (1 - skyLag), 0));
    }
}

void ShowroomManager::BackCage() {
    (share ? ShareroomMode : ShowroomMode) = false;
    SceneManager2::To(WayBack());
}

int ShowroomManager::NextGuest() {
    constexpr int kinds = 30, step = 7;
    guest = guest == 0 ? Random::Range(1, kinds + 1) : (guest + step - 1) % kinds + 1;
    return guest;
}

void ShowroomManager::SetUserInfo(const UserShowroomDto& one) {
    currentUserShowroomDto = one;
    ShowFace(catIconSprite, std::max(one.iconId, 1));
    WriteName(userNameLavel, PlayerName(one.userName));
    Show(buttonObject, one.userId > 0);
    infoWindow->Open();
}
void ShowroomManager::Visit() { PostManager::VisitFromUserId(currentUserShowroomDto.userId, 0); }
