/*
 * Turns a tap on the bubble into the first thing that can meet the cat's need. Illness goes to
 * SellMedicine and nowhere else; other needs try the furniture from WhatHelps, then PlayThing, and
 * last the window that shows what is missing. Without a need, with hands full or with a check
 * window open, the tap does nothing.
 */
#include "room/FeelingBubble.h"

#include "app/SoundManager.h"
#include "net/DiamondShop.h"
#include "room/CageManager.h"
#include "room/CageWindowManager.h"
#include "room/CatManager.h"
#include "room/FeelingCheckWindow.h"
#include "room/PlayThing.h"
#include "shop/BuyDiamondButton.h"
#include "town/CreateFurniture.h"
#include "town/FurnitureManager.h"

COMPONENT(FeelingBubble)

Link<FurnitureManager> FeelingBubble::WhatHelps(FeelingType need) {
    // The first busy match is kept while the search goes on for an idle one: busy A, busy B, idle
    // C gives C, without C it gives A, and with no match the link stays empty.
    Link<FurnitureManager> found;
    for (const Link<FurnitureManager>& thing : CreateFurniture::buildingList) {
        if (!thing || !thing->mstBuilding || !CatManager::Answers(thing->mstBuilding->type, need)) {
            continue;
        }
        if (thing->state() == FurnitureManager::WorkState::Idle) {
            return thing;
        }
        found = found ? found : thing;
    }
    return found;
}

void FeelingBubble::SellMedicine(CatManager& cat) {
    if (cat.medicineButton && !CageWindowManager::HandsFull()) {
        // Holds a Link instead of the reference, since the cat may be gone or well by the time the
        // button asks; the answer is empty then.
        cat.medicineButton->Sell([ill = Link<CatManager>(cat)]() -> std::optional<BuyDiamondButton::Item> {
            if (!ill || ill->GetFeelingType() != FeelingType::Disease) {
                return {};                           // it is well again
            }
            return BuyDiamondButton::Priced(CatalogueItem::DiseaseMedicine, DiamondShop::MedicinePrice(),
                                            DiamondShop::MedicinePriceTypeDiamond() ? CurrencyType::Diamond : CurrencyType::Coin);
        });
    }
}

void FeelingBubble::Click() {
    const FeelingType need = cat->GetFeelingType();
    if (need == FeelingType::None || CageWindowManager::HandsFull() || !cat->cageManager || cat->cageManager->CheckWindowOpen()) {
        return;
    }
    SoundManager::PlaySE("TouchSound");
    if (need == FeelingType::Disease) {
        SellMedicine(*cat);
    } else if (const Link<FurnitureManager> thing = WhatHelps(need)) {
        thing->LeadTo(cat->catNo, cat->identityNo);
    } else if (PlayThing::Gives(need) && PlayThing::Play(*cat, false)) {
        return;                                      // it goes there
    } else if (const auto notice = CageWindowManager::Window<FeelingCheckWindow>()) {
        notice->OpenWindow(need);
    }
}
