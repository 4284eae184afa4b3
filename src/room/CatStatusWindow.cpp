#include "room/CatStatusWindow.h"

#include "app/MessageWindow.h"
#include "app/SceneManager2.h"
#include "app/SoundManager.h"
#include "app/UnderWay.h"
#include "data/Amount.h"
#include "data/CatNames.h"
#include "data/Global.h"
#include "data/SaveData.h"
#include "engine/Tween.h"
#include "net/JsonOperation.h"
#include "net/Post.h"
#include "net/URL.h"
#include "room/AnimalSelectWindow.h"
#include "room/AnimalSpriteAnime.h"
#include "room/CatEffectWindow.h"

COMPONENT(CatStatusWindow)

using namespace Velmora::Scenic::WWW::Json;

namespace {
const std::vector<int> kStands{1}, kWalks{2, 3}, kPurrs{4, 5};
constexpr float kLeft = -120, kRight = 120, kGround = -44, kHouse = 2.4f;
}

void CatStatusWindow::OpenCheckWindow(const CatRow& who) {
    cat = who;
    checkWindow->Ask("328", NameOf(who));
}

void CatStatusWindow::OepnGoodByeWindow() {
    if (cat && !std::exchange(leaving, true)) {
        StartRoutine(GoodBye());
    }
}

// Out of this house, a look back, and into the other one.
Routine CatStatusWindow::GoodBye() {
    const UnderWay way(goodByeWindow);
    const Link<SceneObject> walker = babySprite->object();
    heart->active(false);
    walker->localPosition({kLeft, kGround, 0});
    walker->localScale({-0.7f, 0.7f, 1});                    // to the right
    co_await goodByeWindow->Open();
    babySprite->SetAnimalNo(cat->id);
    babySprite->animeNoList = kWalks;
    Tween::ScaleTo(myHouse, kHouse * 1.15f, {.duration = 0.35f, .curve = Curve::OutQuart});
    co_await Tween::MoveTo(walker, Axes::X(0), {.duration = 2, .curve = Curve::Linear});
    babySprite->animeNoList = kStands;
    walker->localScale({0.7f, 0.7f, 1});
    co_await Seconds(1.5f);
    babySprite->animeNoList = kWalks;
    walker->localScale({-0.7f, 0.7f, 1});
    co_await Tween::MoveTo(walker, Axes::X(kRight), {.duration = 2, .curve = Curve::Linear});
    babySprite->animeNoList = kPurrs;
    SoundManager::PlaySE("StrokeCry");
    heart->active(true);
    Tween::ScaleTo(otherHouse, kHouse * 1.15f, {.duration = 0.35f, .curve = Curve::OutQuart});
    co_await Tween::ScaleFrom(heart, 0.0f, {.duration = 0.5f, .curve = Curve::OutBack});
    co_await Seconds(0.8f);
    BabySell();
}

void CatStatusWindow::BabySell() {
    SaveData& save = *SaveData::instance;
    const auto row = cat ? save.oRMAccess->Find<CatRow>(cat->id, cat->identityNo) : std::nullopt;
    if (!row || row->room == int(UserItemUse::Sell) || save.CheckRunCare(*row)) {
        return;
    }
    // What it wears stays here, and the player's best friend is somebody who does, too.
    CatEffectWindow::RemoveEffect(*row);
    if (save.data.favoriteAnimalId == row->id && save.data.favoriteAnimalIdentityNo == row->identityNo) {
        AnimalSelectWindow::ChooseFavorite({.id = 1});
    }
    save.UpdateItemUseFlag(ORMAccess::CategoryType::Cat, row->id, row->identityNo, UserItemUse::Sell);
    Raise(save.data.diamondPoint, 1);
    save.Save();
    save.LoadUserCat();
    JsonManager::Create(URL::InsertUserAction(), {{"device_id", Global::deviceId}, {"action_state01", 1}, {"action_state02", row->id},
                                                  {"action_state03", row->identityNo}, {"action_category", 102},
                                                  {"app_ver", Post::AppVer()}})->Start();
    SceneManager2::To("Cage");
}
