#include "net/DiamondShop.h"

#include "engine/Numbers.h"
#include "engine/Text.h"

#include <algorithm>

#define EACH_KIND(Type, Get, Set, key, otherwise)                                                                  \
    Type DiamondShop::Get(HeartType kind) { return Type(Preferences::GetInt(key + ToText(kind), int(otherwise))); }    \
    void DiamondShop::Set(HeartType kind, Type value) { Preferences::SetInt(key + ToText(kind), int(value)); }

EACH_KIND(DiamondShop::OrvidAdsType, GetOrvidAdsType, SetOrvidAdsType, "OrvidAdsTypeKey", OrvidAdsType::None)
EACH_KIND(int, GetOrvidAdsDailyDispNum, SetOrvidAdsDailyDispNum, "OrvidAdsDailyDispNumKey", 1)
EACH_KIND(int, GetOrvidAdsHeartMaxNum, SetOrvidAdsHeartMaxNum, "OrvidAdsHeartMaxNumKey", 3)
EACH_KIND(int, GetOrvidAdsHeartTime, SetOrvidAdsHeartTime, "OrvidAdsHeartTimeKey", 10800)

bool DiamondShop::GetOrvidAdsStart(HeartType kind) {
    return Preferences::GetInt("OrvidAdsStartKey" + ToText(kind)) == 0;
}
void DiamondShop::SetOrvidAdsStart(HeartType kind, bool open) {
    Preferences::SetInt("OrvidAdsStartKey" + ToText(kind), !open);
}

bool DiamondShop::TryPerceInt(const std::string& text, int& value) {
    auto number = ReadInt(text);
    value = number.value_or(0);
    return number.has_value();
}

namespace {
// The entries of a text whose first parts are all there.
std::vector<std::vector<std::string>> Entries(const std::string& text, std::size_t parts) {
    std::vector<std::vector<std::string>> entries;
    for (const std::string& entry : Split(text, "&")) {
        auto split = Split(entry, "_");
        if (split.size() >= parts && std::none_of(split.begin(), split.begin() + std::ptrdiff_t(parts),
                                                  [](const std::string& part) { return part.empty(); })) {
            entries.push_back(std::move(split));
        }
    }
    return entries;
}
}

void DiamondShop::SetMixTime() {
    magniTimeList.clear();
    for (const auto& parts : Entries(MixTime(), 2)) {
        MagniTime option{};
        bool time = TryPerceInt(parts[0], option.time), magni = TryPerceInt(parts[1], option.magni);
        if (time || magni) {
            magniTimeList.push_back(option);
        }
    }
}
void DiamondShop::GetMixTime(int index, int& time, int& magni) {
    SetMixTime();
    bool known = index >= 0 && index < int(magniTimeList.size());
    MagniTime option = known ? magniTimeList[std::size_t(index)] : MagniTime{};
    time = option.time;
    magni = option.magni;
}

void DiamondShop::SetLoginBonusList() {
    LoginBonusItemList.clear();
    for (const auto& parts : Entries(LoginBonusItemString(), 4)) {
        int type = 0, amount = 0;
        bool typed = TryPerceInt(parts[0], type), counted = TryPerceInt(parts[1], amount);
        if (typed || counted) {
            LoginBonusItemList.push_back({type == 0, amount, parts[2], parts[3]});
        }
    }
}

DiamondShop::ExpAndCoin DiamondShop::FeelingExpAndCoin() {
    auto parts = Split(FeelingExpAndCoinString(), "_");
    ExpAndCoin gain;
    TryPerceInt(parts[0], gain.exp);
    if (parts.size() > 1) {
        TryPerceInt(parts[1], gain.coin);
    }
    return gain;
}
