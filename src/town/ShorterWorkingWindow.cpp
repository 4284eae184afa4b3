#include "town/ShorterWorkingWindow.h"

#include "app/MessageWindow.h"
#include "app/SoundManager.h"
#include "data/Amount.h"
#include "data/SaveData.h"
#include "engine/Label.h"
#include "engine/Numbers.h"
#include "shop/BuyDiamondWindow.h"
#include "town/FurnitureManager.h"

#include <algorithm>

COMPONENT(ShorterWorkingWindow)

namespace {
bool IsAtWork(const FurnitureManager& thing) { return thing.buildingItem && thing.buildingItem->restTime > 0; }
}

void ShorterWorkingWindow::Open(FurnitureManager& furniture) {
    if (IsAtWork(furniture)) {
        shorterFurniture = furniture;
        payNum->text(NumberText(furniture.GetShorteningValue()));
        messageWindow->Open();
    }
}

void ShorterWorkingWindow::AllClose() {
    shorterFurniture = nullptr;
    if (messageWindow->openFlag()) {
        messageWindow->CloseWhenOpened();
    }
}

void ShorterWorkingWindow::OnStep() {
    if (!shorterFurniture) {
        return;
    }
    if (!IsAtWork(*shorterFurniture)) {
        AllClose();                                  // it has finished by itself
    } else {
        payNum->text(NumberText(shorterFurniture->GetShorteningValue()));
    }
}

void ShorterWorkingWindow::ClickOk() {
    const Link<FurnitureManager> thing = shorterFurniture;
    const int price = thing ? thing->GetShorteningValue() : 0;
    if (!thing || !IsAtWork(*thing) || !buyDiamondWindow->CheckCurrency(true, CurrencyType::Diamond, price)) {
        return;
    }
    if (price > 0) {                                 // in a lesson it is free
        Pay(*thing, price);
    }
    thing->SuccessShortening();
    SaveData::instance->Save();
    AllClose();
    SoundManager::PlaySE("UseDiamond");
}

void ShorterWorkingWindow::Pay(const FurnitureManager& thing, int price) {
    Raise(SaveData::instance->data.diamondPoint, -price);
    const BuildingItem& work = *thing.buildingItem;
    const bool built = thing.userItem && thing.userItem->use == UserItemUse::Building;
    SendHistory(work.createNo == 0 ? Place::CoolTime : built ? Place::Construction : Place::RestTime, thing.mstBuilding->category,
                work.createNo > 0 ? work.createNo : work.itemNo, price, int(work.maxTime), int(work.restTime));
}

void ShorterWorkingWindow::SendHistory(Place place, int buildingCategory, int itemNo, int diamondNum, int maxTime, int restTime,
                                       int itemIdBuy) {
    constexpr int town = 88;
    BuyDiamondWindow::SendUserItemsData({.category = town, .id = std::max(itemIdBuy, 0), .type = int(place), .count = buildingCategory,
                                         .before = restTime, .after = maxTime, .money = itemNo, .moneyBefore = diamondNum,
                                         .moneyAfter = SaveData::instance->data.diamondPoint});
}
