// A cat that is in a hurry.
#include "app/MessageWindow.h"
#include "app/SceneParts.h"
#include "app/SoundManager.h"
#include "data/SaveData.h"
#include "engine/Numbers.h"
#include "engine/Random.h"
#include "net/AtlasList.h"
#include "room/CatManager.h"
#include "shop/BuyDiamondWindow.h"
#include "town/EmergencyOrderManager.h"
#include "town/OrderManager.h"

namespace {
SaveData::Data& Player() { return SaveData::instance->data; }
// Looks the cat up anew at each call, so the callers notice when it is gone even while the timer
// still runs.
std::optional<CatRow> HurriedCat() {
    const auto cat = SaveData::instance->oRMAccess->Find<CatRow>(Player().emergencyCareAnimalId, Player().emergencyCareAnimalIdentityNo);
    return cat && cat->room != int(UserItemUse::Sell) ? cat : std::nullopt;         // it may have moved to somebody else since
}
}

void OrderManager::CreateEmergencyData(const CatRow& cat) {
    std::vector<int> flowers;
    for (const ItemSort& flower : SaveData::instance->GetItemCitySort(SaveData::ItemCategory::plant)) {
        if (flower.num > 0) {
            flowers.push_back(flower.index);
        }
    }
    SaveData::Data& player = Player();
    // Prefers a flower that the player already has; only with none in store is one drawn from the
    // choices for Plant wishes. The upper bound of Range is left out, so the index stays within
    // the list.
    player.emergencyCareMstItemId = flowers.empty() ? Orders::Choices::Now().Draw(Orders::Kind::Plant)
                                                    : flowers[std::size_t(Random::Range(0, int(flowers.size())))];
    // Without a flower no hurry begins. The count isn't set back either, so the next paid wish
    // tries again.
    if (player.emergencyCareMstItemId <= 0) {
        return;
    }
    constexpr int stay = 3600, most = 5;
    player.emergencyCareAnimalId = cat.id;
    player.emergencyCareAnimalIdentityNo = cat.identityNo;
    // Asks for 1 to 5 flowers, as Range leaves out the 6.
    player.emergencyCareNeedNum = Random::Range(1, most + 1);
    player.emergencyCareTimer = stay;
    player.emergencyCareCount = 0;
    SaveData::instance->Save();
}

void OrderManager::OnStep() {
    // Time left isn't enough, the cat must still be there. The free function Show needs its ::
    // below, because the member of the same name hides it.
    const bool runs = Player().emergencyCareTimer > 0 && HurriedCat();
    ::Show(emergencyTimerObject, runs);
    if (runs) {
        emergencyFace->spriteName("face_" + NumberText(Player().emergencyCareAnimalId));
        for (const Link<Label>& label : emergencyTimeLabels) {
            label->text(SaveData::TimeConvertToString(int(Player().emergencyCareTimer)));
        }
    } else if (emergencyWindow->openFlag()) {
        // Reached when the time ends or the cat leaves while its window is open.
        emergencyWindow->CloseWhenOpened();
    }
}

void OrderManager::OpenEmergency() {
    const auto cat = HurriedCat();
    if (!cat || Player().emergencyCareTimer <= 0) {
        return;
    }
    constexpr int reasons = 5;
    const int flower = Player().emergencyCareMstItemId;
    ShowCat(emergencyCat, cat->id, cat->identityNo, 1.1f);
    // The reason hangs on the cat's number, so the same cat gives the same one each time: cat 12
    // gives 12 % 5 + 1 = 3, "urgent 3".
    Write(emergencyMessage, LocalizationCustom::Get("urgent " + NumberText(cat->id % reasons + 1)));
    ShowLine(*emergencyLine, AtlasList::ItemPicture(SaveData::instance->GetMstItem(flower)), SaveData::instance->GetMstItemName(flower), EmergencyOrderManager::Have(flower),
             Player().emergencyCareNeedNum);
    ShowReward(*emergencyReward, {.love = 1});
    emergencyWindow->Open();
}

void OrderManager::Check() {
    SaveData& save = *SaveData::instance;
    const int flower = Player().emergencyCareMstItemId, needed = Player().emergencyCareNeedNum;
    const auto cat = HurriedCat();
    // The hurry may have ended since the window was opened, so this is asked again before any
    // flowers are taken.
    if (!cat || Player().emergencyCareTimer <= 0) {
        return;
    }
    if (!EmergencyOrderManager::CheckNum(flower, needed)) {
        failureWindow->Open();                   // so the button is never grey: it tells what to grow
        return;
    }
    // `cat` is a copy from before this call, so cat->love below is the old value and the result is
    // the new one.
    const int love = CatManager::AddLove(cat->id, cat->identityNo, 1);
    save.AddItemCityFromItemId(flower, -needed, true);
    // Ended before the Save, so that the love, the spent flowers and the end of the hurry are
    // stored together.
    ResetEmergencyData();
    save.Save();
    constexpr int emergencyCare = 100;
    BuyDiamondWindow::SendUserItemsData({.category = emergencyCare, .id = cat->id, .type = cat->identityNo, .count = 1, .before = cat->love,
                                         .after = love, .moneyBefore = Player().coinNum, .moneyAfter = Player().diamondPoint});
    SoundManager::PlaySE("OrderRewardReceive");
    emergencyWindow->CloseWhenOpened();
    successWindow->Open();
}

void OrderManager::CancelEmergency() {
    ResetEmergencyData();
    emergencyWindow->CloseWhenOpened();
}
void OrderManager::ResetEmergencyData() {
    Player().emergencyCareCount = 0;
    // A timer of 0 is what marks that no cat is in a hurry. The cat, flower and number keep their
    // old values, so they mean something only while the timer is above 0.
    Player().emergencyCareTimer = 0;
}
