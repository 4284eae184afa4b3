#include "room/WheelManager.h"

#include "app/SoundManager.h"
#include "engine/Animator.h"
#include "engine/Time.h"

#include <algorithm>

COMPONENT(WheelManager)

namespace {
constexpr float AddRotaionPower = 22, DownRotationPower = 7, MaxPower = 80;      // a second
constexpr float kRound = 108;                        // of power turns it once in a second
}

void WheelManager::Begin(CatManager& cat) {
    constexpr float tooFast = 40, push = 11;
    if (rotationPower >= tooFast) {
        cat.ChangeMotion(CatManager::MotionType::GiveUp);
        SoundManager::PlaySE("Cry");
        return;
    }
    rotationPower += push;
    PlayThing::Begin(cat);
}

void WheelManager::OnStep() {
    PlayThing::OnStep();
    if (IsUsed()) {
        rotationPower = std::min(rotationPower + AddRotaionPower * Time::delta(), MaxPower);
    }
    rotationPower = std::max(rotationPower - DownRotationPower * Time::delta(), 0.0f);
    animator->SetFloat("power", rotationPower / kRound);
}
