#include "stage/StageBoosters.h"

#include "data/LocalizationCustom.h"
#include "engine/Label.h"
#include "puzzle/BlockManager.h"
#include "room/Counts.h"
#include "shop/BuyCheckWindow.h"
#include "shop/Grants.h"
#include "stage/StageItem.h"

COMPONENT(StageBoosters)

void StageBoosters::Show(int cleared) {
    auto& taken = BlockManager::startCreateBlocks;
    for (const auto& item : items) {
        item->locked(cleared >= 0 && cleared + 1 < item->unlockStage);
        if (item->locked()) {
            std::erase(taken, item->blockType);
        }
        item->chosen(item->count() > 0 && std::ranges::count(taken, item->blockType));
        if (item->blockType == ItemDefaultUseNo && !item->chosen()) {
            UseItem(ToText(item->blockType));
        }
    }
    ItemDefaultUseNo = BlockType::Total;
    itemHelpLabel->text(LocalizationCustom::Get("414"));
    SetAside(Reserved(CurrencyType::Diamond));
}

int StageBoosters::Reserved(CurrencyType currency) const {
    int sum = 0;
    for (const auto& item : items) {
        sum += item->chosen() && item->currency() == currency ? item->price() : 0;
    }
    return sum;
}
void StageBoosters::SetAside(int diamonds) {
    if (counts) {
        counts->diamondDummy = diamonds;
    }
}

void StageBoosters::UseItem(std::string itemName) {
    for (const auto& item : items) {
        if (ToText(item->blockType) != itemName || item->locked() || paid) {
            continue;
        }
        const CurrencyType currency = item->currency();
        itemHelpLabel->text(BuyDiamondButton::GetDescriptionTextNonNewLine(item->buyButton->itemType));
        if (item->chosen() || Grants::Balance(currency) - Reserved(currency) >= item->price()) {
            item->chosen(!item->chosen());
        } else if (buyCheckWindow) {
            buyCheckWindow->Open(currency);
        }
    }
    SetAside(Reserved(CurrencyType::Diamond));
}

// Other purchases may have spent since what was set aside.
bool StageBoosters::Pay() {
    for (const auto& item : items) {
        const CurrencyType currency = item->currency();
        if (item->price() > 0 && item->chosen() && Reserved(currency) > Grants::Balance(currency)) {
            item->chosen(false);
            SetAside(Reserved(CurrencyType::Diamond));
            if (buyCheckWindow) {
                buyCheckWindow->Open(currency);
            }
            return false;
        }
    }
    auto& taken = BlockManager::startCreateBlocks;
    for (const auto& item : items) {
        std::erase(taken, item->blockType);
        if (item->chosen()) {
            if (item->price() > 0) {
                item->buyButton->MinusPrice();
                item->buyButton->BuySccessItem();
            }
            taken.push_back(item->blockType);
        }
        item->update = false;
    }
    paid = true;
    SetAside(0);
    if (counts) {
        counts->diamondDummyNow = 0;
    }
    return true;
}
