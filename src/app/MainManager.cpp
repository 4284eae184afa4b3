#include "app/MainManager.h"

#include "engine/Time.h"

COMPONENT(MainManager, wakeOrder = -10)

namespace {
constexpr float kDisplayFillterTime = 3;
}

void MainManager::OnWake() {
    if (instance) {
        object().Destroy();
        return;
    }
    instance = *this;
    object().KeepAcrossScenes();
}

void MainManager::OnStep() { UpdateDisplayFillter(); }

void MainManager::DisplayFillter(bool blocked) {
    if (displayFillter) {
        displayFillter->active(blocked);
        displayFillterTimer = blocked ? kDisplayFillterTime : 0;
    }
}

void MainManager::UpdateDisplayFillter() {
    if (displayFillterTimer > 0) {
        displayFillterTimer -= Time::delta();
        if (displayFillterTimer <= 0) {
            DisplayFillter(false);
        }
    }
}
