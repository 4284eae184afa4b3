#include "social/SocialPrice.h"

#include "shop/BuyDiamondWindow.h"
#include "shop/Grants.h"

namespace {
CurrencyType Currency(int moneyType) { return moneyType == 1 ? CurrencyType::Diamond : CurrencyType::Coin; }
}

void SocialPrice::TellLack(BuyDiamondWindow& window) const { window.CheckCurrency(true, Currency(moneyType), money); }

SocialPrice::Purse SocialPrice::paid() const {
    const int after = moneyType == 2 ? 0 : Grants::Balance(Currency(moneyType));
    return {moneyType == 2 ? 0 : after + money, after};
}
