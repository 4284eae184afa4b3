// The player's own cat in the facilities of the plaza.
#include "app/MessageWindow.h"
#include "data/LocalizationCustom.h"
#include "engine/Label.h"
#include "social/ParadiseAreaBase.h"
#include "social/ParadiseCatManager.h"
#include "social/ParadiseManager.h"

#include <algorithm>

// Looks the text up by building id, counted from 1. Several facilities share one: 2, 4 and 5 all
// use "981". An id outside 1 to 8 gives an empty text.
std::string ParadiseManager::GetFacilityText(int id) {
    constexpr const char* keys[] = {"980", "981", "982", "981", "981", "980", "983", "982"};
    return id >= 1 && id <= int(std::size(keys)) ? LocalizationCustom::Get(keys[id - 1], LocalizationCustom::LocalizeType::Button) : "";
}

void ParadiseManager::ClickAreaObject(ParadiseAreaBase& area) {
    if (!area.IsOpen()) {
        return;                                  // a place that is still closed doesn't answer
    }
    // Remembered for ClickStartUse and ClickFinishUse, which are told nothing about the area.
    currentParadiseArea = area;
    SetFacilityIcon(area.buildingId(), areaFacilitySprites);
    for (const Link<MessageWindow>& window : {startUseWindow, finishUseWindow}) {
        window->titleLabel->text(FacilityName(area.buildingId()));
    }
    if (area.isUse) {
        finishUseWindow->Open();
    } else {
        startUseLabel->text(GetFacilityText(area.buildingId()));
        startUseWindow->Open();
    }
}

// The cat leaves where it is only when there is a place for it.
void ParadiseManager::ClickStartUse() {
    startUseWindow->CloseWhenOpened();
    // Checked again, since the area may have changed while the window stood open; bots, too, may
    // have taken the last place by now.
    if (!currentParadiseArea || currentParadiseArea->isUse) {
        return;
    }
    if (currentParadiseArea->GetEmptyNum() <= 0) {
        fullWindow->Open();
        return;
    }
    // Every area is told, whichever one holds the cat, so that it never uses two at once.
    for (const Link<ParadiseAreaBase>& area : paradiseAreas) {
        area->FinishUserUse(*myCat);
    }
    currentParadiseArea->StartUserUse(*myCat);
    myCat->SetMyCatObject(true);
}

void ParadiseManager::ClickFinishUse() {
    finishUseWindow->CloseWhenOpened();
    if (!currentParadiseArea || !currentParadiseArea->isUse) {
        return;
    }
    currentParadiseArea->FinishUserUse(*myCat);
    // LookAt reads the cat's position, so the cat has to be back in the plaza first.
    LeaveArea(*myCat);
    LookAt(*myCat);
    myCat->SetMyCatObject(true);
}
