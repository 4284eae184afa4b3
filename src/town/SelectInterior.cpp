#include "town/SelectInterior.h"

#include "app/SceneParts.h"
#include "engine/Button.h"
#include "engine/Panel.h"
#include "engine/Time.h"
#include "town/ExtensionManager.h"

#include <algorithm>

COMPONENT(SelectInterior)

void SelectInterior::OnStart() { defaultPos = panel->object().localPosition(); }

void SelectInterior::OnStep() {
    const bool open = ExtensionManager::SelectInterior || ExtensionManager::IsRemoveFloorInterior;
    diffTimer = std::clamp(diffTimer + (open ? Time::delta() : -Time::delta()), 0.0f, DiffTime);
    const float shown = diffTimer / DiffTime;
    constexpr Vec3 DiffPos{0, -200, 0};
    panel->object().active(shown > 0);
    panel->object().localPosition(defaultPos + (1 - shown) * DiffPos);
    panel->alpha = shown;
    finish->usable(open && ExtensionManager::IsInteriorSelected);
    if (open) {
        Write(question, extensionManager->InteriorQuestion());
    }
}

void SelectInterior::Finish() { extensionManager->FinishInterior(); }
void SelectInterior::Cancel() { extensionManager->CancelModes(); }
