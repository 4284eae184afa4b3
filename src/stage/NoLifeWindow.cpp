#include "stage/NoLifeWindow.h"

#include "app/MainManager.h"
#include "app/MessageWindow.h"
#include "data/LocalizationCustom.h"
#include "data/SaveData.h"
#include "engine/Label.h"
#include "engine/Random.h"
#include "net/DiamondShop.h"
#include "shop/BuyDiamondButton.h"
#include "stage/Heart.h"

COMPONENT(NoLifeWindow)

static const bool kOncePerRun = MainManager::SignIn(MainManager::Moment::StartNoLife, [] { NoLifeWindow::NoLifeFlag(false); });

namespace {
constexpr int kAdOfNoLife = 22;
}

void NoLifeWindow::OnStart() {
    if (NoLifeFlag() || !SaveData::instance || SaveData::instance->data.chancePoint > 0 || !MainManager::instance) {
        return;
    }
    const auto* chance = MainManager::instance->GetAdFlag(kAdOfNoLife);
    if (chance && Random::Range(0, 100) < chance->percentage) {
        NoLifeFlag(true);
        titleLabel->text(LocalizationCustom::Japanese() ? "ライフが回復するまでの\nひまつぶしに" : "No Life!!");
        noLifeWindow->Open();
    }
}

void NoLifeWindow::OnStep() {
    if (SaveData::instance && noLifeWindow->openFlag()) {
        timeLabel->text(Heart::RestTime());
        stageFreeButton->active(DiamondShop::FreeStage());
    }
}

void NoLifeWindow::Life() { lifePointBuyButton->OpenBuyWindow(); }
