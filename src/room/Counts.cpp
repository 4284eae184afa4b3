#include "room/Counts.h"

#include "app/SceneParts.h"
#include "data/SaveData.h"
#include "engine/Numbers.h"
#include "net/DiamondShop.h"
#include "room/CityHeader.h"
#include "stage/Heart.h"

#include <cstdlib>
#include <utility>

COMPONENT(Counts)

namespace {
int keptCoins = 0, keptHearts = 0, keptDiamonds = 0;

int ShownCoins() { return SaveData::instance->data.coinNum - CityHeader::MinusCoin - keptCoins; }

void KeepBack(RewardCategory category, int number) {
    switch (category) {
    case RewardCategory::Coin: keptCoins += number; break;
    case RewardCategory::LifeUp: keptHearts += number; break;
    case RewardCategory::Diamond: keptDiamonds += number; break;
    default: break;
    }
}
}

void Surprise::Keep(RewardCategory newCategory, int newNumber) {
    Show();
    category = newCategory;
    number = newNumber;
    KeepBack(category, number);
}
void Surprise::Show() { KeepBack(category, -std::exchange(number, 0)); }

void Counts::OnStart() { dispCoin = coinNumPrev = ShownCoins(); }

void Counts::OnStep() {
    const SaveData* save = SaveData::instance.get();
    if (!save) {
        return;
    }
    const bool free = save->data.stageFreeTimer > 0;
    Write(hearts, free ? "" : Heart::ShownNumber(keptHearts));
    Write(heartTime, Heart::TimeText());
    Show(freePlay, free);
    Show(heartSale, DiamondShop::HeartSale());
    Show(coinSale, DiamondShop::CoinSaleFlag);

    const int target = ShownCoins();
    if (target != coinNumPrev) {
        coinNumPrev = target;
        addNum = std::abs(target - dispCoin) / DispFrame;
    }
    const int step = std::max(addNum, 1);
    dispCoin = dispCoin < target ? std::min(dispCoin + step, target) : std::max(dispCoin - step, target);
    Write(coins, AmountText(dispCoin));

    diamondDummyNow += (diamondDummy > diamondDummyNow) - (diamondDummy < diamondDummyNow);
    Write(diamonds, AmountText(save->data.diamondPoint - diamondDummyNow - keptDiamonds));
}
