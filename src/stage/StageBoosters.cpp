/*
 * Lets the player pick boosters before a stage, sets their price aside and settles the bill. Show
 * decides which slots are there, locked or chosen; UseItem flips a choice if the balance covers
 * it; Pay checks the balance again, spends, and writes the chosen kinds into
 * BlockManager::startCreateBlocks, the list from which Show reads its first choice. Once Pay has
 * succeeded, UseItem changes nothing more.
 */
#include "stage/StageBoosters.h"

#include "app/SceneParts.h"
#include "engine/Label.h"
#include "play/StageModeManager.h"
#include "puzzle/BlockManager.h"
#include "room/Counts.h"
#include "shop/BuyCheckWindow.h"
#include "shop/Grants.h"
#include "stage/StageItem.h"
#include "stage/StageMapManager.h"
#include "stage/WorldManager.h"

COMPONENT(StageBoosters)

void StageBoosters::Show(int cleared) {
    auto& taken = BlockManager::startCreateBlocks;
    for (const auto& item : items) {
        item->object().active(cleared < 0 ? MovePlusCheck(*item) : item->unlockStage <= StageMapManager::stageMax);
        item->locked(!item->object().active() || (cleared >= 0 && cleared + 1 < item->unlockStage));
        if (item->locked()) {
            // A locked kind left in the list from earlier would count as chosen below.
            std::erase(taken, item->blockType);
        }
        item->chosen(item->count() > 0 && std::ranges::count(taken, item->blockType));
        // UseItem flips the choice, so a granted booster that is chosen already must not go
        // through it: it would be put back.
        if (item->blockType == ItemDefaultUseNo && !item->chosen()) {
            UseItem(ToText(item->blockType));
        }
    }
    constexpr float most = 420, gap = 14, each = 110;
    Center(object(), gap);
    const auto shown = std::ranges::count_if(items, [](const auto& item) { return item->object().active(); });
    // Four slots need 440 of the 420, so the row shrinks to about 0.95; up to three keep their
    // full size.
    const float scale = std::min(most / (each * float(shown)), 1.0f);
    object().localScale({scale, scale, 1});
    ItemDefaultUseNo = BlockType::Total;
    itemHelpLabel->text(LocalizationCustom::Get("414"));
    SetAside(Reserved(CurrencyType::Diamond));
}

// More moves are of use only where moves are counted.
bool StageBoosters::MovePlusCheck(const StageItem& item) {
    const auto stage = WorldManager::CurrentStage();
    return item.buyButton->itemType != CatalogueItem::MovePlus || (!StageModeManager::CheckEvent() && stage && stage->touchTotal > 0);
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
        // Giving one back needs no balance. Taking one counts what is set aside already: with 10
        // in the purse and 6 reserved, a price of 5 is refused, since 4 are left.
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
    // The whole choice is checked before anything is spent. A refusal drops one booster per call
    // and opens the window for its currency.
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
        // Erasing first keeps a kind that Show found in the list from standing there twice, and
        // takes out what is no longer chosen.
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
    // The price is paid by now; a sum still set aside would be taken off the shown diamonds twice.
    SetAside(0);
    if (counts) {
        counts->diamondDummyNow = 0;
    }
    return true;
}
