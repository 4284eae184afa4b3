// The boosters of a ready window: what the player takes along into the stage. What isn't in stock is set aside on the
// header's diamonds and paid for at Play.
#pragma once

#include "data/RewardCategory.h"
#include "engine/Component.h"
#include "puzzle/BlockType.h"

class BuyCheckWindow;
class Counts;
class Label;
class StageItem;

class StageBoosters : public Component {
public:
    // A booster that has just been granted: it is chosen once, where it is next shown. Total: none.
    inline static BlockType ItemDefaultUseNo = BlockType::Total;

    // Those that BlockManager::startCreateBlocks holds and that are in stock are chosen. `cleared`: of the main world, whose
    // slots open with a later stage, or never: those are not there. -1: nothing is locked.
    void Show(int cleared = -1);
    void UseItem(std::string itemName);            // takes one along or leaves it here, by its kind of block
    // Pays, and hands them over to the board in startCreateBlocks. False: something had to stay here, and nothing was paid.
    bool Pay();

    // Set in the scene.
    std::vector<Link<StageItem>> items;
    Link<Label> itemHelpLabel;
    Link<Counts> counts;                           // shows the diamonds without those that Play will take
    Link<BuyCheckWindow> buyCheckWindow;           // says that there are too few

    FIELDS(StageBoosters, items, itemHelpLabel, counts, buyCheckWindow)
    CALLS(StageBoosters, UseItem)

private:
    static bool MovePlusCheck(const StageItem& item);
    int Reserved(CurrencyType currency) const;     // for what is chosen and not in stock
    void SetAside(int diamonds);
    bool paid = false;
};
