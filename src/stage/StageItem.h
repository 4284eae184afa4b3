// A booster that may be taken into a stage: how many the player has, or what one costs, and whether it is chosen.
#pragma once

#include "puzzle/BlockType.h"
#include "shop/BuyDiamondButton.h"

class StageItem : public Component {
public:
    bool chosen() const;
    void chosen(bool taken);
    bool locked() const;                               // it comes with a later stage
    void locked(bool lock);
    int count() const;                                 // in stock
    int price() const { return count() > 0 ? 0 : BuyDiamondButton::GetPriceButton(buyButton->itemType); }
    CurrencyType currency() const { return BuyDiamondButton::GetCurrencyType(buyButton->itemType); }

    bool update = true;                                // off: it shows what it showed

    // Set in the scene.
    BlockType blockType = BlockType::Total;            // that it puts on the board
    int unlockStage = 0;                               // the stage with which it comes
    Link<BuyDiamondButton> buyButton;                  // says which good it is
    Link<Label> numLabel, priceLabel;
    Link<Sprite> itemSprite, lockSprite, checkSprite;
    Link<SceneObject> priceTag;

    FIELDS(StageItem, update, chosen, blockType, unlockStage, buyButton, numLabel, priceLabel, itemSprite, lockSprite, checkSprite, priceTag)

    void OnStep() override;
};
