#include "town/SelectInterior.h"

#include "app/SceneParts.h"
#include "engine/Button.h"
#include "engine/Panel.h"
#include "town/ExtensionManager.h"

COMPONENT(SelectInterior)

void SelectInterior::OnStart() { defaultPos = panel->object().localPosition(); }

void SelectInterior::OnStep() {
    const bool open = ExtensionManager::SelectInterior || ExtensionManager::IsRemoveFloorInterior;
    panel->alpha = slide.Step(panel->object(), open, defaultPos, 200);
    finish->usable(open && ExtensionManager::IsInteriorSelected);
    if (open) {
        Write(question, extensionManager->InteriorQuestion());
    }
}

void SelectInterior::Finish() { extensionManager->FinishInterior(); }
void SelectInterior::Cancel() { extensionManager->CancelModes(); }
