#include "room/CageWindowManager.h"

#include "app/SoundManager.h"
#include "data/SaveData.h"

COMPONENT(CageWindowManager)

void CageWindowManager::OnStart() {
    SoundManager::PlayBGM("BgmCage");
    SaveData::instance->CheckStageItemRecipe();
}
