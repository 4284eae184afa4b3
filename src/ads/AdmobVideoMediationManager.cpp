#include "ads/AdmobVideoMediationManager.h"

#include "app/MainManager.h"
#include "engine/Time.h"

COMPONENT(AdmobVideoMediationManager)

void AdmobVideoMediationManager::OnStep() {
    if (MainManager::CheckedATT) {
        Instance = *this;
        film.Step(Time::unscaledDelta());
    }
}

void AdmobVideoMediationManager::Show(std::function<void(bool rewarded)> finishAction) {
    Instance->film.Show([finishAction = std::move(finishAction)](AdNetwork::End end) { finishAction(end == AdNetwork::End::Rewarded); });
}
