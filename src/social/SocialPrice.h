// A price in the shops between players: coins, diamonds or friend points. The server keeps the points, the purse is the player's
// own: it is looked into before the server is asked, and lowered when the server has agreed.
//
//     if (price.Affordable(*buyDiamondWindow)) { kPurchase.Ask(…); }        // a Deal, whose answer does price.Pay()
#pragma once

#include "engine/Reflect.h"

class BuyDiamondWindow;

struct SocialPrice {
    int moneyType = 0;                           // 0 coins, 1 diamonds, 2 friend points
    int money = 0;
    FIELDS(SocialPrice, moneyType, money)

    bool Affordable(BuyDiamondWindow& window) const;           // else that window says so. Of friend points only the server knows
    struct Purse {
        int before = 0, after = 0;
    };
    Purse Pay() const;                           // zeros for friend points. To be stored together with what was bought
};
