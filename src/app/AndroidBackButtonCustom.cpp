#include "app/AndroidBackButtonCustom.h"

#include "ads/OrvidAdsButton.h"
#include "app/MessageWindow.h"
#include "app/SceneManager2.h"
#include "data/SaveData.h"
#include "room/CageWindowManager.h"
#include "shop/RouletteManager.h"
#include "social/PostManager.h"

COMPONENT(AndroidBackButtonCustom)

void AndroidBackButtonCustom::ModeBack() {
    const std::string& scene = World::activeScene();
    if (OrvidAdsButton::VideoPlaying || OrvidAdsButton::AnimationFlag) {
        return;
    }
    if (scene == "Ranking") {
        SceneManager2::To("StageSelect000");
    } else if (scene == "StageSelect000") {
        SceneManager2::To(SaveData::instance && SaveData::instance->data.cageStartFlag ? "Cage" : "Title");
    } else if (scene == "Babyroom") {
        SceneManager2::To("Cage");
    } else if (CageWindowManager::HandsFull()) {
        CageWindowManager::CancelFunctionStatic();           // a toy in hand has no bar
    } else if (scene == "Cage" && !PostManager::VisitMode && !RouletteManager::AnimationNow) {
        SceneManager2::To("Title");
    }
}

void AndroidBackButtonCustom::Execute() {
    if (!MessageWindow::GoBack()) {
        ModeBack();
    }
}
