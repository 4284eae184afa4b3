#include "shop/RouletteBoard.h"

#include "ads/OrvidAdsButton.h"
#include "app/MessageWindow.h"
#include "app/SceneParts.h"
#include "app/SoundManager.h"
#include "data/SaveData.h"
#include "engine/Device.h"
#include "engine/Numbers.h"
#include "engine/Random.h"
#include "engine/Tween.h"
#include "net/URL.h"
#include "room/AnimalSpriteAnime.h"
#include "room/CageWindowManager.h"
#include "shop/RouletteManager.h"
#include "shop/WeightedDraw.h"
#include "util/Extension.h"

#include <cmath>
#include <tuple>

COMPONENT(RouletteBoard)

using Velmora::Scenic::WWW::Json::URL;

namespace {
// What the cat does meanwhile: frames, and the seconds of each.
using Pace = std::pair<std::vector<int>, float>;
const Pace kSleeps{{10, 11}, 0.75f}, kWaits{{4, 5}, 0.8f}, kWalks{{2, 3}, 0.2f}, kRuns{{6, 7}, 0.125f};
void Go(AnimalSpriteAnime& cat, const Pace& pace) { std::tie(cat.animeNoList, cat.changeTime) = pace; }
}

bool RouletteBoard::Offer(Prizes prizes, bool hide) {
    usual = prizes;
    secret = hide;
    share = false;
    Fill(false);
    return !empty();
}

bool RouletteBoard::TellFriends() {
    if (RouletteManager::AnimationNow || !std::exchange(share, false)) {
        return false;
    }
    Device::Current().Share(LocalizationCustom::Get("329") + "\n\n" + URL::StoreURL() + "\n\n#purrloft_game", "", "");
    Fill(true);
    return true;
}

void RouletteBoard::Fill(bool forFriends) {
    friends = forFriends;
    groups = friends ? PrizeGroups(PrizeGroups::Capsules(), PrizeGroups::WheelShare, [](const RouletteList&) { return false; }) : usual();
    ready = false;
    board->localEulerAngles({0, 0, 0});
    for (PrizeGroups::Group& group : groups.groups) {
        if (!Hides()) {                          // what a slice shows is what it gives
            std::vector<int> weights;
            for (const RouletteList& row : group.rows) {
                weights.push_back(row.piece_weight);
            }
            RouletteList row = group.rows[std::size_t(std::max(WeightedDraw(weights), 0))];
            row.weight = group.weight();
            group.rows = {row};
        }
    }
    for (std::size_t i = 0; i < targetList.size() && !empty(); i++) {
        ShowSlice(i, groups.groups[i % groups.groups.size()].rows[0]);
    }
    const auto& cats = SaveData::instance->tbl_user_catList;
    cat->SetAnimalNo(cats.empty() ? 1 : cats[std::size_t(Random::Range(0, int(cats.size())))].id);
    Go(*cat, kSleeps);
    FallTween();
}

void RouletteBoard::FallTween() {
    constexpr float top = 400, after = 0.07f;
    for (std::size_t i = 0; i < targetList.size(); i++) {
        SceneObject& prize = targetList[i]->object();
        if (!Tween::IsRunning(prize)) {          // else the wheel was shut while it fell: it falls on
            Tween::MoveFrom(prize, prize.localPosition() + Vec3(0, top, 0), {.duration = 0.8f, .curve = Curve::OutBounce, .delay = after * float(i)});
        }
    }
}

void RouletteBoard::ShowSlice(std::size_t slice, const RouletteList& row) {
    Sprite& icon = *targetList[slice];
    icon.object().localScale({1, 1, 1});
    const ObtainedItem shown = row.prize();
    SetSprite(icon, shown, IsCounted(shown) ? 46 : shown.category == RewardCategory::DressUpGacha ? 96 : 62, Hides());
    icon.object().Find("Number")->GetComponent<Label>()->text(IsCounted(shown) ? AmountText(shown.volume) : "");
}

RouletteBoard::Won RouletteBoard::Draw() {
    const PrizeGroups::Drawn drawn = *groups.Draw();
    std::vector<std::size_t> slices;             // that show this group
    for (std::size_t i = 0; i < targetList.size(); i++) {
        if (i % groups.groups.size() == drawn.group) {
            slices.push_back(i);
        }
    }
    const RouletteList& row = groups.at(drawn);
    if (slices.empty()) {                        // a board has more than a wheel can show
        prizeNo = std::size_t(Random::Range(0, int(targetList.size())));
        ShowSlice(prizeNo, row);
    } else {
        prizeNo = slices[std::size_t(Random::Range(0, int(slices.size())))];
    }
    prize = row.prize();
    surprise.Keep(prize.category, prize.volume);
    RouletteManager::AnimationNow = true;
    ready = true;
    share = !friends;
    Go(*cat, kWaits);
    return {row, int(drawn.piece), drawn.chance};
}

void RouletteBoard::TouchStart() {
    if (std::exchange(ready, false)) {
        StartRoutine(Spin());
    } else {
        skipped = spinning;
    }
}

Routine RouletteBoard::Spin() {
    constexpr int turns = 5;
    SoundManager::PlaySE("Gacha");
    Go(*cat, kRuns);
    spinning = true;
    skipped = false;
    const float within = Random::Range(-0.35f, 0.35f);      // not always in its middle
    const float angle = stopsAt = 360.0f * turns + SliceWidth() * (float(prizeNo) + within);
    const Wait turned = Tween::TurnTo(board, angle, {.duration = 3.2f, .curve = Curve::OutQuart});
    co_await Until([this, &turned] { return skipped || turned.done(); });
    if (skipped) {                               // the rest of its last turn
        const float now = std::fmod(board->writtenEulerAngles().z, 360.0f);
        stopsAt = now + std::fmod(angle - now, 360.0f);
        co_await Tween::TurnTo(board, stopsAt, {.duration = 0.4f, .curve = Curve::OutQuad});
    }
    spinning = false;
    board->localEulerAngles({0, 0, std::fmod(angle, 360.0f)});
    Go(*cat, kSleeps);
    if (Hides()) {
        SetSprite(*targetList[prizeNo], prize, 62);
    }
    surprise.Show();
    SoundManager::PlaySE("GetDiamond");
    co_await Tween::ScaleFrom(targetList[prizeNo]->object(), 1.7f, {.duration = 0.5f, .curve = Curve::OutBounce});
    RouletteManager::AnimationNow = false;
    if (const auto obtained = CageWindowManager::Window<GetWindow>()) {
        obtained->Open({prize});
        co_await Until([&obtained] { return !obtained->window->openFlag(); });
    }
    if (!RouletteManager::AnimationNow) {
        Fill(false);
    }
}

// What passes the paw grows, and the paw flicks at it.
void RouletteBoard::PassPointer() {
    constexpr float large = 1.3f, lastTurn = 360;
    const float angle = board->writtenEulerAngles().z;
    const std::size_t now = std::size_t(std::lround(angle / SliceWidth())) % targetList.size();
    if (std::exchange(targetNo, now) != now) {
        finger->localEulerAngles({0, 0, -7});
        Tween::TurnTo(finger, 0, {.duration = 0.25f, .curve = Curve::OutBack});
    }
    for (std::size_t i = 0; i < targetList.size(); i++) {
        const float size = i == now ? large : 1;
        targetList[i]->object().localScale({size, size, 1});
    }
    if (stopsAt - angle < lastTurn) {
        Go(*cat, kWalks);
    }
}

void RouletteBoard::Change3D() {
    board3DFlag = !board3DFlag;
    Tween::TurnTo(table, Vec3(board3DFlag ? board3DRot : 0, 0, 0), {.duration = 0.4f, .curve = Curve::OutBack});
    Tween::MoveTo(pointer, Vec3(0, board3DFlag ? finger3DPos : 0, 0), {.duration = 0.4f, .curve = Curve::OutBack});
}

void RouletteBoard::OnStep() {
    const bool rests = !RouletteManager::AnimationNow && !OrvidAdsButton::VideoPlaying;        // a film takes its time to come
    Extension::SetActive(ways, rests);
    shareButton->active(rests && share);
    bubble->text(LocalizationCustom::Get(ready ? "tap the wheel" : spinning ? "tap to skip" : "i run you win"));
    if (spinning) {
        PassPointer();
    }
}
void RouletteBoard::OnLateStep() {
    for (const auto& target : targetList) {
        target->object().eulerAngles({0, 0, 0});                           // always upright
    }
}
void RouletteBoard::OnDisable() {
    RouletteManager::AnimationNow = ready = spinning = false;
    surprise.Show();
}
