#include "play/StageModeManager.h"

#include "app/SceneManager2.h"
#include "stage/ReadyWindow.h"

void StageModeManager::InitResult() {}
void StageModeManager::UpdateContinue() {}
void StageModeManager::SetTimeUp(const std::string& methodName) { Send(object(), methodName); }
void StageModeManager::HideTimeUp() {}

void StageModeManager::ContinueAnimation() {
    gameOverStartFalg = true;
    GameOverAnimation();
}
void StageModeManager::Continue() {}
void StageModeManager::OpenGameOver() {}
void StageModeManager::GameOverAnimation() {
    if (std::exchange(gameOverStartFalg, false)) {
        OpenGameOverWindow();
    }
}
void StageModeManager::OpenGameOverWindow() {
    resultFlag = gameOver = true;
    ShowAd();
}
void StageModeManager::SetResultGameOver() {}
void StageModeManager::SendTestFailedAction() {}
void StageModeManager::BuySccessContinueTicket() {}
void StageModeManager::BuySccessLifePoint() {}

void StageModeManager::Retry() { RetrySameStage(); }
void StageModeManager::RetryMenu() { RetrySameStage(); }
void StageModeManager::RetryCity() {
    if (!std::exchange(retryFlag, true)) {
        SceneManager2::To("Stage");
    }
}
void StageModeManager::RetrySameStage() {
    if (!std::exchange(retryFlag, true)) {
        ReadyWindow::SameStage = stageNo;
        SceneManager2::To("Stage");
    }
}
void StageModeManager::ReturnHome() { SceneManager2::To("Cage"); }
void StageModeManager::StageBack() { SceneManager2::To("Cage"); }

void StageModeManager::ClearForcing() {}
void StageModeManager::GameOverForcing() {}
