// Says that coins or diamonds don't suffice. Coins can be exchanged for diamonds right away.
#pragma once

#include "data/RewardCategory.h"
#include "engine/Component.h"

class Label;
class MessageWindow;
class Sprite;

class BuyCheckWindow : public Component {
public:
    void SetCurrencyType(CurrencyType currency);       // before it is opened
    void Open();                                       // for that currency
    void Open(CurrencyType currency) {
        SetCurrencyType(currency);
        Open();
    }
    void ClickCheckWindow();                           // the button

    CurrencyType currencyType = CurrencyType::Diamond;

    // Set in the scene.
    Link<MessageWindow> messageWindow, coinShopWindow;
    Link<Sprite> sprite;
    Link<Label> label, hint;                           // the hint: how to come to more

    FIELDS(BuyCheckWindow, currencyType, messageWindow, coinShopWindow, sprite, label, hint)
    CALLS(BuyCheckWindow, ClickCheckWindow)

private:
    Routine MakeRoom();
};
