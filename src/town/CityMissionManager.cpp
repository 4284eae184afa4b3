/*
 * Counts what the player does in the town, pays each mission once and runs the windows around it.
 * AddMissionProgress raises a number in the saved list, IsReady compares it with the table, and
 * Receive pays, sets the mission's bit and counts one more for All. In the windows, GetReward
 * keeps the collected card in `turning`, so that it stays face up behind the reward until
 * RotateItem starts Turn. Both Open and the end of Turn look whether All can be paid.
 */
#include "town/CityMissionManager.h"

#include "app/MessageWindow.h"
#include "app/SceneParts.h"
#include "app/SoundManager.h"
#include "app/UINotice.h"
#include "data/SaveData.h"
#include "engine/Button.h"
#include "engine/Numbers.h"
#include "engine/Tween.h"
#include "room/CageWindowManager.h"
#include "room/CityTutorial.h"
#include "shop/BuyDiamondWindow.h"
#include "shop/GetWindow.h"

COMPONENT(CityMissionManager)

using Type = CityMissionManager::MissionType;

namespace {
constexpr auto kList = SaveData::ItemCategory::cityMission;
using enum RewardCategory;
// Rows are found by id, so their order here is free. FinishOrder, for example, needs 10 and pays a
// volume of 100. All needs 9, one for each other row: a mission added above it needs a higher
// number there and a card in the scene.
const CityMissionManager::CityMission kMissions[] = {
    {Type::FinishOrder, 10, Coin, 10, 100, "kit/heart"},
    {Type::StrokeExp, 5, Coin, 10, 300, "kit/icon_cat"},
    {Type::Shop, 3, Coin, 10, 500, "kit/icon_shop"},
    {Type::Planter, 5, Bomb, 4, 1, "kit/icon_garden"},
    {Type::Kitchen, 3, Cross, 5, 1, "effects/cat_bowl"},
    {Type::PlayRoulette, 1, Rainbow, 6, 1, "itemAtlas/c_roulette_icon"},
    {Type::SendStamp, 5, LifeUp, 2, 1, "kit/icon_stamp"},
    {Type::Visitor, 2, LifeUp, 2, 1, "kit/icon_friends"},
    {Type::Login, 1, Diamond, 7, 3, "kit/icon_missions"},
    {Type::All, 9, CatCapacityMission, 9, 1, "kit/icon_home"},
};
bool IsReady(Type type) {
    const CityMissionManager::CityMission* mission = CityMissionManager::GetCityMission(type);
    return mission && !CityMissionManager::CheckReceive(type) && CityMissionManager::Progress(type) >= mission->needCount;
}
}

const CityMissionManager::CityMission* CityMissionManager::GetCityMission(Type type) {
    const auto found = std::ranges::find(kMissions, type, &CityMission::id);
    return found == std::end(kMissions) ? nullptr : found;
}
int CityMissionManager::Progress(Type type) { return SaveData::instance->GetItemCityNum(kList, int(type)); }

bool CityMissionManager::CheckReceive(Type type) {
    // None and Received have no reward of their own; counted as received, they are turned away
    // wherever this is asked.
    return type == Type::None || type == Type::Received || SaveData::instance->MissionReceived(type);
}

void CityMissionManager::AddMissionProgress(Type type, int count) {
    const CityMission* mission = GetCityMission(type);
    SaveData* player = SaveData::instance.get();
    // The player is tested before CheckReceive and Progress, which use the instance unasked. The
    // need is compared before adding, so a count above 1 can pass it: 4 of 5 and 3 more make 7.
    // The windows therefore cut the number with std::min.
    if (!mission || !player || CityTutorial::Tutorial || !player->data.isStartMission || CheckReceive(type) ||
        Progress(type) >= mission->needCount) {
        return;
    }
    player->AddItemCity(kList, int(type), count, true);
    SetNotice();
}

bool CityMissionManager::Receive(Type type) {
    if (!IsReady(type)) {
        return false;
    }
    const CityMission& mission = *GetCityMission(type);
    SaveData& player = *SaveData::instance;
    // Counted before this mission's bit is set, hence the + 1 below: the first one collected is
    // reported as 1.
    const auto received = std::ranges::count_if(kMissions, [](const CityMission& one) { return CheckReceive(one.id); });
    BuyDiamondWindow::GetItem(mission.rewardCategory, mission.rewardItem, mission.rewardVolume);
    // The bit is added, not or-ed: mission number 3 adds 1 << 2 = 4. That holds only because
    // IsReady refuses a mission already received; adding 4 twice would give 8, the bit of number
    // 4.
    player.AddItemCity(kList, int(Type::Received), 1 << (int(type) - 1), true);
    // When All itself is paid this does nothing, for its need is already reached.
    AddMissionProgress(Type::All);
    player.Save();
    constexpr int cityChallenge = 101;
    BuyDiamondWindow::SendUserItemsData({.category = cityChallenge, .id = int(type), .type = int(received) + 1, .count = player.GetCurrentLevelNum(),
                                         .moneyBefore = player.data.coinNum, .moneyAfter = player.data.diamondPoint});
    return true;
}

// --------------------------------------------------------------------------------------------------------- the windows

// Before the list was opened, the badge invites to it.
void CityMissionManager::SetNotice() {
    const auto ready = std::ranges::count_if(kMissions, [](const CityMission& mission) { return IsReady(mission.id); });
    UINotice::SetNotice(UINoticeType::Mission, SaveData::instance->data.isStartMission ? int(ready) : 1);
}

void CityMissionManager::Open() {
    if (CityTutorial::Tutorial) {
        return;
    }
    CageWindowManager::CancelFunctionStatic();
    // Set before ShowCards, whose SetNotice would otherwise still show the inviting 1. From here
    // on AddMissionProgress counts.
    if (!std::exchange(SaveData::instance->data.isStartMission, true)) {
        SaveData::instance->Save();
    }
    ShowCards();
    listWindow->Open();
    CheckAllClear();
}

void CityMissionManager::ShowCards() {
    for (int i = 0; i < int(cards.size()); i++) {
        const Type type = Type(i + 1);
        // Card 0 belongs to mission number 1, and ShowCard needs a row in the table for each card.
        // The card in `turning` is already received but still shows its front, so that Turn has
        // something to turn.
        ShowCard(type, CheckReceive(type) && type != turning);
    }
    const int all = std::min(Progress(Type::All), GetCityMission(Type::All)->needCount);
    allLabel->text(NumberText(all) + "/" + NumberText(GetCityMission(Type::All)->needCount));
    allMeter->fillAmount(float(all) / float(GetCityMission(Type::All)->needCount));
    SetNotice();
}

void CityMissionManager::ShowCard(Type type, bool turned) {
    const SceneObject& card = *cards.at(std::size_t(int(type) - 1));
    const CityMission& mission = *GetCityMission(type);
    const int progress = std::min(Progress(type), mission.needCount);
    SceneObject& front = *card.Child("Front");
    front.active(!turned);
    card.Child("Piece")->active(turned);
    card.GetComponent<Button>()->usable(!turned);
    front.Child("Ready")->active(IsReady(type));
    front.Child("Icon")->GetComponent<Sprite>()->picture(FindPicture(mission.picture));
    SceneObject& meter = *front.Child("Meter");
    meter.GetComponentBelow<Label>(true)->text(NumberText(progress) + "/" + NumberText(mission.needCount));
    meter.Child("Fill")->GetComponent<Sprite>()->fillAmount(float(progress) / float(mission.needCount));
}

void CityMissionManager::OpenDetail(std::string number) {
    // Text that isn't a number becomes 0, and a number without a row opens nothing. `current`
    // changes only after these tests, so GetReward pays the mission that the window shows.
    const Type type = Type(ReadInt(number).value_or(0));
    const CityMission* mission = GetCityMission(type);
    if (!mission || CheckReceive(type)) {
        return;
    }
    current = type;
    const int progress = std::min(Progress(type), mission->needCount);
    detailWindow->text(LocalizationCustom::Get("ch" + number));
    WriteKey(detailWindow->titleLabel, IsReady(type) ? "ready" : "missions");
    missionSprite->picture(FindPicture(mission->picture));
    countLabel->text(NumberText(progress) + "/" + NumberText(mission->needCount));
    countMeter->fillAmount(float(progress) / float(mission->needCount));
    BuyDiamondWindow::SetSpriteName(*rewardSprite, mission->rewardCategory, mission->rewardItem);
    rewardLabel->text("x" + AmountText(mission->rewardVolume));
    button->GetComponent<Button>()->usable(IsReady(type));
    detailWindow->Open();
}

void CityMissionManager::GetReward() {
    if (!Receive(current)) {
        return;
    }
    SoundManager::PlaySE("OrderRewardReceive");
    // Must come before ShowCards, which would otherwise show the card turned at once.
    turning = current;
    ShowCards();
    detailWindow->CloseWhenOpened();
    ShowReward(turning);                         // its end turns the card
}

void CityMissionManager::ShowReward(Type type) {
    const CityMission& mission = *GetCityMission(type);
    rewardWindow->Open({{mission.rewardCategory, mission.rewardItem, mission.rewardVolume}});
}

void CityMissionManager::RotateItem() {
    if (turning != Type::None) {
        // Emptied as the routine starts, so a second call turns nothing, and a ShowCards in the
        // meantime already takes the card as turned. The reward of All doesn't set `turning`, so
        // no card turns after it.
        StartRoutine(Turn(std::exchange(turning, Type::None)));
    }
}

// Narrows the card to nothing in half a second, changes its face while it has no width, and widens
// it again. Only then is All looked at, so the ninth card is seen to turn before the next window
// opens.
Routine CityMissionManager::Turn(Type type) {
    constexpr float half = 0.5f;
    SceneObject& card = *cards.at(std::size_t(int(type) - 1));
    Show(rotateFilter, true);
    co_await Tween::ScaleTo(card, Axes::X(0), {.duration = half, .curve = Curve::Linear});
    ShowCard(type, true);
    co_await Tween::ScaleTo(card, Axes::X(1), {.duration = half, .curve = Curve::Linear});
    Show(rotateFilter, false);
    CheckAllClear();
}

void CityMissionManager::CheckAllClear() {
    if (!IsReady(Type::All)) {
        return;
    }
    current = Type::All;
    Show(photo, true);
    Tween::ScaleFrom(photo, 0.4f, {.duration = 0.5f, .curve = Curve::OutBack});
    allClearWindow->Open();
}

void CityMissionManager::CloseAllClear() {
    const bool received = Receive(Type::All);
    Show(photo, false);
    allClearWindow->CloseWhenOpened();
    listWindow->CloseWhenOpened();
    // Receive doesn't refresh the badge for All, since its AddMissionProgress returns before
    // SetNotice.
    SetNotice();
    if (received) {
        SoundManager::PlaySE("OrderRewardReceive");
        ShowReward(Type::All);
    }
}
