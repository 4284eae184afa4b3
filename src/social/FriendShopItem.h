// An offer of the friend shop.
#pragma once

#include "engine/Component.h"
#include "social/FriendShop.h"

class Button;
class FriendManager;
class Label;
class Sprite;

class FriendShopItem : public Component {
public:
    void Init(FriendManager& manager, const FriendShopDto& offer);
    void OpenConfirmation();

    Link<Sprite> itemIcon, card;
    Link<Label> itemName, valueLabel, volumeLabel, dailyLimitLabel;
    Link<SceneObject> dailyLimitObject, price;   // sold out for today, else the price
    Link<Button> button;

    FIELDS(FriendShopItem, itemIcon, card, itemName, valueLabel, volumeLabel, dailyLimitLabel, dailyLimitObject, price, button)
    CALLS(FriendShopItem, OpenConfirmation)

private:
    Link<FriendManager> friendManager;
    FriendShopDto friendShopDto;
};
