#include "play/StageModeManager.h"

#include "app/LocalizationCustom.h"
#include "app/MainManager.h"
#include "app/MessageWindow.h"
#include "app/SoundManager.h"
#include "app/TouchMessage.h"
#include "app/UILocalizeCustom.h"
#include "data/SaveData.h"
#include "engine/Label.h"
#include "engine/Particles.h"
#include "engine/Sprite.h"
#include "engine/Time.h"
#include "play/LevelMeter.h"
#include "play/MissionWindow.h"
#include "play/ResultWindow.h"
#include "play/Score.h"
#include "play/StageShareButton.h"
#include "play/StarManager.h"
#include "play/TimeGauge.h"
#include "puzzle/BlockManager.h"
#include "puzzle/Effect.h"
#include "stage/StageData.h"
#include "stage/WorldManager.h"

COMPONENT(StageModeManager)

void StageModeManager::OnWake() { SoundManager::PlayBGM("BgmGame"); }

void StageModeManager::Create() {
    if (!std::exchange(create, true)) {
        Init();
    }
}
void StageModeManager::OnStep() {}
void StageModeManager::restTouch(int value) { restTouchValue = value; }
void StageModeManager::Stalemate() {
    gameOverStartFalg = true;
    GameOverAnimation();
}
bool StageModeManager::CheckEvent() { return StageData::endlessEventFlag || BattleFlag || GuildFlag; }
void StageModeManager::OpenMenuWindow() {}
void StageModeManager::StopFinishWindowClose() {}
bool StageModeManager::TimeGaugeStop() const { return false; }
void StageModeManager::RestTouchDecrement() {}
void StageModeManager::RestTouchDamage(std::string damage) {}
bool StageModeManager::CheckClear() { return false; }
void StageModeManager::CheckGameOverCommon() {}
void StageModeManager::FlowerMoveEnd() {}
void StageModeManager::FlowerScaleEnd() {}
void StageModeManager::CatClearLogoTweenEnd() {}
void StageModeManager::PlusScoreAnimation() {}
void StageModeManager::ClearLogoTweenEnd() {}
