// A stamp in a grid: to choose one for sending, or to buy it.
#pragma once

#include "engine/Component.h"
#include "social/StampData.h"

#include <functional>

class Button;
class Label;
class StampLoader;

class StampItem : public Component {
public:
    void InitializeList(const StampDto& stamp, std::function<void(int stampId)> clicked);
    void InitializeShop(const StampShopDto& offer, bool moving, bool isNew, std::function<void(int offerId)> clicked);
    void SetCheck(bool chosen);
    void Click();

    Link<StampLoader> stampParent;
    Link<SceneObject> checkMark, animationObject, soldOutObject, newObject, price;
    Link<Sprite> moneyTypeSprite, card;
    Link<Label> moneyLabel;
    Link<Button> button;

    FIELDS(StampItem, stampParent, checkMark, animationObject, soldOutObject, newObject, price, moneyTypeSprite, card, moneyLabel, button)
    CALLS(StampItem, Click)

private:
    std::function<void(int)> clickAction;
    int id = 0;
};
