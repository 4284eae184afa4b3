#include "social/ParadiseReward.h"

#include "data/Global.h"
#include "data/SaveData.h"
#include "net/JsonOperation.h"
#include "net/URL.h"
#include "shop/BuyDiamondWindow.h"
#include "shop/Grants.h"

using namespace Velmora::Scenic::WWW::Json;

void ParadiseReward::Give(RewardCategory category, int id, std::function<void()> given, std::function<void()> failed) const {
    if (type == 2) {
        FormFields form{{"deviceId", Global::deviceId}, {"rewardType", type}, {"rewardVolume", volume}, {"pointId", id}};
        if (category == RewardCategory::TrainReward) {
            form.push_back({"category", 1});
        }
        JsonManager::Create(URL::GetParadiseReward(), [given](JsonOperation&) { given(); }, [failed](JsonOperation&) { failed(); },
                            nullptr, std::move(form))->Start();
        return;
    }
    const bool coins = type == 0;
    int& balance = Grants::Balance(coins ? CurrencyType::Coin : CurrencyType::Diamond);
    const int other = Grants::Balance(coins ? CurrencyType::Diamond : CurrencyType::Coin), before = balance;
    Grants::Raise(balance, volume);
    BuyDiamondWindow::SendUserItemsData(int(category), id, type, volume, other, 0, volume, before, balance);
    given();
    SaveData::instance->Save();
}
