/*
 * Waits for the save and enough stages, then decides once: play is set even when the user check
 * says no.
 */
#include "ads/TitleAdOpner.h"

#include "ads/AdMobManager.h"
#include "data/SaveData.h"
#include "net/DiamondShop.h"

COMPONENT(TitleAdOpner)

void TitleAdOpner::OnStep() {
    if (play || !SaveData::instance || int(SaveData::instance->data.stageStars.size()) + 1 < DiamondShop::AdDispStage()) {
        return;
    }
    play = true;
    if (DiamondShop::AdUserCheck()) {
        AdMobManager::ShowAdMobInterstatial(nullptr);
    }
}
