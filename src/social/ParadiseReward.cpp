/*
 * Hands out a present in one of two ways. Type 2 asks the server, and given or failed is called
 * with the outcome; otherwise the balance is raised here, the change is sent, and given runs
 * before Give returns.
 */
#include "social/ParadiseReward.h"

#include "data/Global.h"
#include "data/SaveData.h"
#include "net/Deal.h"
#include "net/URL.h"
#include "shop/BuyDiamondWindow.h"
#include "shop/Grants.h"

using Velmora::Scenic::WWW::Json::URL;

namespace {
const Deal<Nothing, Nothing> kPoints("plaza points", URL::GetParadiseReward, [](const Nothing&, Nothing&) {}, DealBase::Twice::Harmless);
}

void ParadiseReward::Give(RewardCategory category, int id, std::function<void()> given, std::function<void()> failed) const {
    if (type == 2) {
        FormFields form{{"deviceId", Global::deviceId}, {"rewardType", type}, {"rewardVolume", volume}, {"pointId", id}};
        if (category == RewardCategory::TrainReward) {
            form.push_back({"category", 1});
        }
        kPoints.Ask(std::move(form), {}, [given](Nothing&, bool) { given(); }, std::move(failed));
        return;
    }
    const bool coins = type == 0;
    int& balance = Grants::Balance(coins ? CurrencyType::Coin : CurrencyType::Diamond);
    // balance is a reference, so its old value has to be copied before Raise changes it.
    const int other = Grants::Balance(coins ? CurrencyType::Diamond : CurrencyType::Coin), before = balance;
    Grants::Raise(balance, volume);
    BuyDiamondWindow::SendUserItemsData({.category = int(category), .id = id, .type = type, .count = volume, .before = other, .money = volume,
                                         .moneyBefore = before, .moneyAfter = balance});
    given();
    // Saving comes after given, so that whatever given marks as received is stored together with
    // the new balance.
    SaveData::instance->Save();
}
