// A booster that may be taken into a stage: how many the player has, or what one costs, and whether it is chosen.
#pragma once

#include "shop/BuyDiamondButton.h"

class StageItem : public Component {
public:
    bool chosen() const;
    void chosen(bool taken);
    int count() const;                                 // in stock
    int price() const { return count() > 0 ? 0 : BuyDiamondButton::GetPriceButton(buyButton->itemType); }
    CurrencyType currency() const { return BuyDiamondButton::GetCurrencyType(buyButton->itemType); }

    bool update = true;                                // off: it shows what it showed

    // Set in the scene.
    Link<BuyDiamondButton> buyButton;                  // says which good it is
    Link<Label> numLabel, priceLabel;
    Link<Sprite> itemSprite, lockSprite, checkSprite;
    Link<SceneObject> priceTag;

    FIELDS(StageItem, update, chosen, buyButton, numLabel, priceLabel, itemSprite, lockSprite, checkSprite, priceTag)

    void OnStep() override;
};
