#include "room/CityFooter.h"

#include "app/SceneManager2.h"
#include "app/SceneParts.h"
#include "data/SaveData.h"
#include "play/StageModeManager.h"
#include "room/CityTutorial.h"
#include "shop/ShopWindow.h"
#include "stage/StageData.h"
#include "stage/StageGate.h"
#include "stage/StageText.h"
#include "stage/WorldManager.h"

COMPONENT(CityFooter)

void CityFooter::StageStartStatic() {
    CityTutorial::SetData(CityTutorial::Place::PuzzleHelp, false);
    StageModeManager::SetKind(PlayKind::Map);                  // whatever the map showed
    SceneManager2::To(StageGate::WayToNewestStage());
}

void CityFooter::OnStart() {
    latestCollection = ShopWindow::GetNewFlag();
    OnLocalize();
}
void CityFooter::OnStep() { Show(shopNoticeObject, SaveData::instance->data.newestShopFlag < latestCollection); }

void CityFooter::OnLocalize() {
    if (stageLabel) {
        const int next = std::min(WorldManager::GetStageStarsCount(WorldManager::Mode::Normal) + 1, std::max(StageData::stageTotal(), 1));
        stageLabel->text(StageText(next, LocalizationCustom::LocalizeType::Button));
    }
}
