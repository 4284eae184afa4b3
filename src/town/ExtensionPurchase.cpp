// Buying ground: the question over the place where it would lie, the purchase, and the celebration.
#include "app/MessageWindow.h"
#include "app/SceneParts.h"
#include "app/SoundManager.h"
#include "app/UINotice.h"
#include "data/SaveData.h"
#include "engine/Camera.h"
#include "engine/Numbers.h"
#include "engine/Text.h"
#include "engine/Tween.h"
#include "engine/WorldSprite.h"
#include "net/AtlasList.h"
#include "room/CageManager.h"
#include "room/TouchMove.h"
#include "shop/BuyDiamondButton.h"
#include "town/ExtensionManager.h"
#include "town/HarvestEffect.h"

#include <algorithm>

namespace {
constexpr int kPrices[] = {500,    1000,    2000,    5000,    10000,   30000,  100000,
                           300000, 500000,  1000000, 1500000, 2000000, 2000000};
using enum RewardCategory;
// Each entry is the number of the floor, counting the new one, then its gifts as category, item
// and volume.
constexpr ExtensionReward kRewards[] = {{2, {{{Building, 9, 1}, {Goods, 322, 1}, {Building, 11, 1}}}},
                                        {3, {{{Building, 13, 1}, {Goods, 324, 1}, {Building, 16, 1}}}},
                                        {4, {{{Building, 26, 1}, {Goods, 305, 1}, {Building, 30, 1}}}}};

int OwnedFloors() { return SaveData::instance->GetExtensionFloorCount(false); }
}

// The first floor is not sold, so one owned floor leads to the first price, 500. From 13 owned on
// the last price holds, and 0 is treated like 1.
int ExtensionManager::GetPrice(int owned) {
    return kPrices[std::clamp(owned - 1, 0, int(std::size(kPrices)) - 1)];
}
const ExtensionReward* ExtensionManager::GetExtensionReward(int floorNum) {
    const auto found = std::ranges::find(kRewards, floorNum, &ExtensionReward::floorNum);
    return found == std::end(kRewards) ? nullptr : &*found;
}

// The ids fill a triangle in which row n has n floors. Floor 5 is in row 3, whose ids run from 4
// to 6, so it touches 8 and 9 in the next row and 3 and 2 in the one before.
bool ExtensionManager::HasOwnedNeighbour(int floorId) const {
    const int row = FloorManager::Row(floorId), last = row * (row + 1) / 2, first = last - row + 1;
    const auto owned = [this](int id) {
        return std::ranges::any_of(floorManagers,
                                   [id](const auto& floor) { return floor->floorId == id && floor->isRelease(); });
    };
    // The ends of a row have just one neighbour in the row before: for floor 6 that is 3, and the
    // other formula would give 4, which is in its own row.
    return owned(floorId + row) || owned(floorId + row + 1) || (floorId != last && owned(floorId - row + 1)) ||
           (floorId != first && owned(floorId - row));
}

// ---------------------------------------------------------------------------------------------------------- the question

void ExtensionManager::OpenExtensionWindow(FloorManager& floor) {
    SaveData& save = *SaveData::instance;
    const Mst_User_Level* level = save.GetLevel().currentLevel;
    if (!buyDiamondButton || !level || floor.isRelease()) {
        return;
    }
    const int owned = OwnedFloors();
    // The same test by which Set shows no price. The hint names the level that is needed, or has a
    // text of its own if there is none.
    if (level->extended_lv < owned) {
        const int needed = save.GetNextExtensionLevel(owned);
        floor.SetWarningText(needed > 0 ? LocalizationCustom::Get("720") + NumberText(needed) + LocalizationCustom::Get("721")
                                        : LocalizationCustom::Get("873"));
        return;
    }
    if (!HasOwnedNeighbour(floor.floorId)) {
        notEnoughLevelWindow->text(LocalizationCustom::Get("809"));
        notEnoughLevelWindow->Open();
        return;
    }
    // Must be set before the offer is used, because the seller reads it. The floor stays asked for
    // until LeaveGround or SuccessBuy clears it.
    askedFloor = floor;
    OfferFloor();
    // Gifts go by the number of the new floor, the price by those already owned: the second floor
    // costs GetPrice(1) and brings the gifts listed under 2.
    offeredGifts->Set(GetExtensionReward(owned + 1));
    ShowGhosts(GetExtensionReward(owned + 1));
    Write(numberLabel, FillPlaces(LocalizationCustom::Get("garden number"), {NumberText(owned + 1)}));
    LookAt(floor);
    extensionWindow->Open();
}

void ExtensionManager::OfferFloor() {
    buyDiamondButton->itemType = CatalogueItem::ExtensionFloor;
    // Worked out when the button asks, not now, so price and floor are current. Nothing is for
    // sale once the manager is gone, the question is closed or the floor is owned.
    buyDiamondButton->seller = [self = Link<ExtensionManager>(*this)]() -> std::optional<BuyDiamondButton::Item> {
        if (!self || !self->askedFloor || self->askedFloor->isRelease()) {
            return {};
        }
        BuyDiamondButton::Item floor = BuyDiamondButton::Priced(CatalogueItem::ExtensionFloor, GetPrice(OwnedFloors()), CurrencyType::Coin);
        // Carries the id of the floor, not an amount.
        floor.addNum = self->askedFloor->floorId;
        return floor;
    };
}

void ExtensionManager::LookAt(FloorManager& floor) {
    constexpr float size = 10 / 0.56f, up = 84;      // the ground stands so far above the screen's middle
    const SceneObject& camera = touchMove->camera->object();
    // Kept for Return, and read before the flight starts. The limits are widened next, so that
    // they take in this floor before the camera heads for it.
    cameraBefore = camera.localPosition();
    sizeBefore = touchMove->camera->size;
    LimitCamera(&floor);
    const Vec3 place = floor.object().localPosition();
    // The offset grows with the view: 84 at size 10 becomes 150 at this size of about 17.9. Ground
    // at y 500 puts the camera at 350.
    touchMove->FlyTo({place.x, place.y - up * size / 10, cameraBefore.z}, size);
    preview->localPosition({place.x, place.y, preview->localPosition().z});
    preview->active(true);
    floor.ShowSign(false);
}

// The gifts, as they could stand there.
void ExtensionManager::ShowGhosts(const ExtensionReward* reward) {
    constexpr float pale = 0.72f;
    // The ghosts share their index with the gifts, so the scene must not have more of them than a
    // reward has entries. Without a reward the picture is emptied, which MoveIn tests. The
    // paleness is set anew because SuccessBuy fades them in.
    for (std::size_t i = 0; i < ghosts.size(); i++) {
        ghosts[i]->picture(reward ? AtlasList::BuildingPicture(SaveData::instance->GetMstBuilding(reward->rewards[i].rankItem)) : nullptr);
        ghosts[i]->alpha(pale);
        ghosts[i]->object().localScale({1, 1, 1});
    }
}

void ExtensionManager::LeaveGround() {
    // After a purchase askedFloor is already empty, so closing the window then leaves the preview
    // and the camera alone.
    if (askedFloor) {
        preview->active(false);
        askedFloor->ShowSign(true);
        askedFloor = nullptr;
        StartRoutine(Return());
    }
}

Routine ExtensionManager::Return() {
    touchMove->FlyTo(cameraBefore, sizeBefore);
    co_await Until([this] { return !touchMove->isFlying(); });
    // Another floor may have been asked about during the flight; its wider limits must then stay.
    if (!askedFloor) {
        LimitCamera();
    }
}

// ---------------------------------------------------------------------------------------------------------- the purchase

void ExtensionManager::Buy() {
    buyDiamondButton->OpenBuyWindow();               // which pays and grants at once, or tells of the lack
}

void ExtensionManager::SuccessBuy() {
    // Emptied before the window closes, so that LeaveGround does not take this for a refusal.
    const Link<FloorManager> floor = std::exchange(askedFloor, nullptr);
    // Takes no + 1, unlike the question: the new floor is already counted.
    const ExtensionReward* reward = GetExtensionReward(OwnedFloors());
    if (reward) {
        for (const auto& gift : reward->rewards) {
            BuyDiamondWindow::GetItem(gift.rankCategory, gift.rankItem, gift.rankVolume);
        }
        UINotice::SetNotice(UINoticeType::Box, UINotice::GetNotice(UINoticeType::Box) + int(reward->rewards.size()));
    }
    // Makes the floor an owned one before it drops in, and notes the new list, so that OnStep does
    // not repeat the work. The limits it sets are widened again right after, for the window below.
    Set();
    LimitCamera(floor.get());                        // it stays where it looks
    extensionWindow->CloseWhenOpened();
    givenGifts->Set(reward);
    rewardWindow->Open();

    floor->DropIn();
    smoke->localPosition(floor->object().localPosition());
    smoke->active(true);
    for (const auto& ghost : ghosts) {
        Tween::FadeTo(ghost->object(), 1, {.duration = 0.6f});
    }
    SoundManager::PlaySE("CityLevelUp");
}

// The gifts fly into the box, which counts them, and the first cats run over to see the new ground.
void ExtensionManager::MoveIn() {
    constexpr float sheet = 280;                     // which covered the room below it
    // Return usually leads back to where the camera was; here its target is replaced by a place
    // 280 higher at the same size. After that flight the limits lose their extra room at the
    // bottom.
    cameraBefore = touchMove->camera->object().localPosition() + Vec3(0, sheet, 0);
    sizeBefore = touchMove->camera->size;
    StartRoutine(Return());
    smoke->active(false);
    for (const auto& ghost : ghosts) {
        if (ghost->hasPicture()) {
            HarvestEffect::SetHarvestEffect(ghost->object(), {.picture = ghost->picture()});
        }
    }
    preview->active(false);
    if (auto cage = object().GetComponentAbove<CageManager>()) {
        constexpr float apart = 90;
        // The smoke still marks the new floor, which askedFloor no longer names. At x 200 the cats
        // are called to 110 and 290, turned into world places first. Without a CageManager above,
        // none are called.
        const Vec3 place = smoke->localPosition();
        for (const float side : {-apart, apart}) {
            cage->DoubleTouch(object().TransformPoint({place.x + side, place.y, 0}));
        }
    }
}
