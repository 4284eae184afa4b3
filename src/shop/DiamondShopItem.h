// A tile of the coin exchange: one pack of coins, and what it costs.
#pragma once

#include "engine/Component.h"
#include "shop/CoinShop.h"

#include <optional>

class Collider;
class Label;
class Sprite;

class DiamondShopItem : public Component {
public:
    void Show(const DiamondInfo& pack);

    void OpenConfirmationWindow();               // the tile was tapped
    void BuyCoin();                              // without a question
    [[maybe_unused]] void DeleteItem();          // no longer on offer

    int index = 0;
    Link<CoinShop> coinShop;
    std::optional<DiamondInfo> diamondInfo;      // as it was when the tile was made: what is shown is what is paid

    // Set in the scene.
    Link<Sprite> itemSprite;
    Link<SceneObject> saleSprite, deleteFillter;
    Link<Label> velueLabel, addNumLabel, descriptionLabel;
    Link<Collider> collider;

    FIELDS(DiamondShopItem, index, coinShop, itemSprite, saleSprite, deleteFillter, velueLabel, addNumLabel,
           descriptionLabel, collider)
    CALLS(DiamondShopItem, OpenConfirmationWindow, BuyCoin, DeleteItem)
};
