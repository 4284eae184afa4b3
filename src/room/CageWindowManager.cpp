#include "room/CageWindowManager.h"

#include "app/MessageWindow.h"
#include "app/ReviewWindow.h"
#include "app/SoundManager.h"
#include "data/SaveData.h"
#include "town/CityLevelUpManager.h"

COMPONENT(CageWindowManager)

void CageWindowManager::OnStart() {
    SoundManager::PlayBGM("BgmCage");
    SaveData::instance->CheckStageItemRecipe();
}

void CageWindowManager::OpenReviewWindow(const std::string& url, const std::string& messageText, bool harvest) {
    if (Instance && Instance->reviewWindow) {
        Instance->reviewWindow->OpenReviewWindow(url, messageText, harvest);
    }
}

void CageWindowManager::OpenNoLifeWindow() {
    if (noLifeWindow) {
        noLifeWindow->Open();
    }
}
