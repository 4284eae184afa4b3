#include "shop/Grants.h"

#include "data/SaveData.h"
#include "shop/CoinShop.h"

#include <algorithm>
#include <limits>

namespace {
using enum RewardCategory;
using Record = PlayerRecord;

const struct Count {
    RewardCategory category;
    int Record::* count;
    bool onlyBought = false;
} kCounts[] = {
    {Coin, &Record::coinNum},
    {ContinueTicket, &Record::continuePoint},
    {LifeUp, &Record::chancePoint},
    {Hammer, &Record::hammerPoint},
    {Rainbow, &Record::rainbowPoint},
    {LifeLimitPlus, &Record::addChance},
    {Slow, &Record::slowPoint, true},
    {Bomb, &Record::bombPoint},
    {Cross, &Record::crossPoint},
    {CatCapacity, &Record::catCapacityCurrent, true},
    {BabyCatCapacity, &Record::babyCatCapacityCurrent, true},
    {Diamond, &Record::diamondPoint},
    {EventContinueTicket, &Record::eventContinueTicket},
    {MovePlus, &Record::movePlus},
    {Shuffle, &Record::shuffleNum},
    {WheelGameReStartOne, &Record::wheelGameReStartOne},
    {WheelGameSlow, &Record::wheelGameSlow},
    {DressCapacity, &Record::dressCapacity},
    {CollectionGachaTicket, &Record::collectionGachaTicket},
    {DressGachaTicket, &Record::dressGachaTicket},
    {Extension, &Record::extension, true},
    {CityAnimalCapacity, &Record::catCapacityBuy, true},
    {ColorHammer, &Record::colorhammerPoint},
    {StageStar, &Record::starNum},
};
Record& Player() { return SaveData::instance->data; }
}

int& Grants::Balance(CurrencyType currency) {
    return currency == CurrencyType::Coin ? Player().coinNum : Player().diamondPoint;
}

std::optional<int> Grants::AddCount(Way way, RewardCategory category, int number) {
    const auto found = std::ranges::find(kCounts, category, &Count::category);
    if (found == std::end(kCounts) || (found->onlyBought && way == Way::Reward)) {
        return {};
    }
    if (category == LifeLimitPlus) {
        Raise(Player().chancePoint, number);           // the new places come filled
    }
    return Raise(Player().*found->count, number);
}

std::optional<int> Grants::AddCoinPack(RewardCategory category) {
    const int place = int(category) - int(CoinPack1);
    if (place < 0 || category > CoinPack6 || place >= int(CoinShop::coinInfoList.size())) {
        return {};
    }
    return Raise(Player().coinNum, CoinShop::coinInfoList[std::size_t(place)].num);
}

void Grants::Prolong(double& timer, int seconds) { timer = std::max(timer, double(seconds)); }
void Grants::StartFreePlay(int seconds) {
    Player().chancePoint = std::max(Player().chancePoint, SaveData::chanceMax);
    Prolong(Player().stageFreeTimer, seconds);
}

// The player's sales, requests and clothes have rows of their own under four of these numbers; what was made for the
// older rooms keeps away from them.
ORMAccess::CategoryType Grants::RowCategory(RewardCategory category) {
    using enum ORMAccess::CategoryType;
    if (category == RewardCategory::CatEffect) {
        return ORMAccess::CategoryType::CatEffect;
    }
    const auto row = ORMAccess::CategoryType(int(category) - 40);
    const bool taken = row == ORMAccess::CategoryType::Sale || row == RequestItem || row == Head || row == Clothes;
    return taken ? ORMAccess::CategoryType(int(category)) : row;
}

bool Grants::IsOldRoomItem(RewardCategory category) {
    return category == Post || (category >= RewardCategory::Shop && category <= RewardCategory::Swing);
}
