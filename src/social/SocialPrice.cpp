#include "social/SocialPrice.h"

#include "shop/BuyDiamondWindow.h"
#include "shop/Grants.h"

namespace {
CurrencyType Currency(int moneyType) { return moneyType == 1 ? CurrencyType::Diamond : CurrencyType::Coin; }
}

bool SocialPrice::Affordable(BuyDiamondWindow& window) const {
    return moneyType == 2 || window.CheckCurrency(true, Currency(moneyType), money);
}

SocialPrice::Purse SocialPrice::Pay() const {
    if (moneyType == 2) {
        return {};
    }
    int& purse = Grants::Balance(Currency(moneyType));
    const int before = purse;
    return {before, Grants::Raise(purse, -money)};
}
