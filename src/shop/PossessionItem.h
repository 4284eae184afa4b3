// How many the player has of a booster: its picture and "x3".
#pragma once

#include "shop/BuyDiamondButton.h"

class [[maybe_unused]] PossessionItem : public Component {
public:
    CatalogueItem itemType = CatalogueItem::ContinueTicket;
    Link<Sprite> itemSprite;
    Link<Label> possessionLabel;

    FIELDS(PossessionItem, itemType, itemSprite, possessionLabel)

    void OnStart() override;
    void OnStep() override;
};
