// Which videos are offered now, and what else depends on both the server's settings and the player.
#include "data/SaveData.h"
#include "engine/World.h"
#include "net/DiamondShop.h"

namespace {
using Kind = DiamondShop::HeartType;

SaveData::Data* Player() { return SaveData::instance ? &SaveData::instance->data : nullptr; }

const struct {
    int SaveData::Data::*takenToday;
    int SaveData::Data::*seen;
} kCounters[] = {
    {&SaveData::Data::orvidAdsDaily, &SaveData::Data::orvidAdsHeartNum},
    {&SaveData::Data::orvidAdsStaminaDaily, &SaveData::Data::orvidAdsStaminaNum},
    {&SaveData::Data::orvidAdsDiseaseDaily, &SaveData::Data::orvidAdsDiseaseNum},
};
bool itemGot[std::size(kCounters)];
}

bool DiamondShop::GetNoDispSpecialFlag(HeartType kind) {
    if (!Player()) {
        return true;
    }
    switch (kind) {
    case Kind::Life: return Player()->chancePoint > 0;
    case Kind::Stamina: return SaveData::instance->StaminaMax();
    case Kind::Disease: return !SaveData::instance->CheckExistFeelingType(SaveData::FeelingType::Disease);
    }
    return false;
}

bool DiamondShop::GetOrvidAdsActive(HeartType kind) {
    if (GetNoDispSpecialFlag(kind)) {
        return false;
    }
    switch (GetOrvidAdsType(kind)) {
    case OrvidAdsType::AnyTime: return true;
    case OrvidAdsType::Daily: return GetOrvidAdsDaily(kind) < GetOrvidAdsDailyDispNum(kind);
    case OrvidAdsType::Start: return GetOrvidAdsStart(kind);
    default: return false;
    }
}
void DiamondShop::SetOrvidAdsActive(HeartType kind, bool active) {
    if (active) {
        return;
    }
    const OrvidAdsType type = GetOrvidAdsType(kind);
    if (type == OrvidAdsType::Daily && GetOrvidAdsDaily(kind) < GetOrvidAdsDailyDispNum(kind)) {
        SetOrvidAdsDaily(kind, GetOrvidAdsDaily(kind) + 1);
        SaveData::instance->Save();
    } else if (type == OrvidAdsType::Start) {
        SetOrvidAdsStart(kind, false);
    }
}
bool DiamondShop::GetOrvidAdsActiveAll() {
    return GetOrvidAdsActive(Kind::Life) || GetOrvidAdsActive(Kind::Stamina) || GetOrvidAdsActive(Kind::Disease);
}

int DiamondShop::GetOrvidAdsDaily(HeartType kind) {
    return Player() ? Player()->*kCounters[int(kind)].takenToday : 999;
}
void DiamondShop::SetOrvidAdsDaily(HeartType kind, int number) {
    if (Player()) {
        Player()->*kCounters[int(kind)].takenToday = number;
    }
}
void DiamondShop::InitOrvidAdsDailyAll() {
    for (Kind kind : {Kind::Life, Kind::Stamina, Kind::Disease}) {
        SetOrvidAdsDaily(kind, 0);
    }
}
int DiamondShop::GetHeartNum(HeartType kind) { return Player() ? Player()->*kCounters[int(kind)].seen : 0; }
void DiamondShop::SetHeartNum(HeartType kind, int number) {
    if (Player()) {
        Player()->*kCounters[int(kind)].seen = number;
    }
}
int DiamondShop::GetOrvidAdsItemNum(HeartType kind) { return kind == Kind::Stamina ? RecoveryStaminaVideoValue() : 0; }
bool DiamondShop::GetHeartTypeItemGetFlag(HeartType kind) { return itemGot[int(kind)]; }
void DiamondShop::SetHeartTypeItemGetFlag(HeartType kind, bool got) { itemGot[int(kind)] = got; }

bool DiamondShop::AdUserCheck() { return Player() && Player()->adUser == AdUserNo(); }
bool DiamondShop::BannerNoDispAdUser() { return BannerNoDispAdUserStored() && Player() && Player()->isPurchase != 0; }
bool DiamondShop::BannerDisp() {
    return BannerDispStored() && !BannerNoDispAdUser() && World::activeScene() == "Stage" &&
           !BannerForceHide && (!Player() || int(Player()->stageStars.size()) + 1 >= BannerAdDispStage());
}
bool DiamondShop::StageClearAfterCage() {
    return SaveData::instance &&
           SaveData::instance->GetHarvestNotification(SaveData::HarvestNotificationType::StageClearAfterCage);
}
