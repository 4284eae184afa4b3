// A price in the shops between players: coins, diamonds or friend points. The server keeps the points, the purse is the player's own.
//
//     DealCost cost() const { return SocialPrice{moneyType, money}.cost(); }          // of an offer: its Deal pays
//     if (!kPurchase.Ask(…)) { offer.price().TellLack(*buyDiamondWindow); }
#pragma once

#include "net/Deal.h"

class BuyDiamondWindow;

struct SocialPrice {
    int moneyType = 0;                           // 0 coins, 1 diamonds, 2 friend points
    int money = 0;
    FIELDS(SocialPrice, moneyType, money)

    DealCost cost() const { return {.coins = moneyType == 0 ? money : 0, .diamonds = moneyType == 1 ? money : 0}; }
    void TellLack(BuyDiamondWindow& window) const;             // that window says so
    struct Purse {
        int before = 0, after = 0;
    };
    Purse paid() const;                          // what was in it before this price was paid. Zeros for friend points
};
