#include "play/UnlockManager.h"

#include "app/MessageWindow.h"
#include "app/SceneManager2.h"
#include "data/LocalizationCustom.h"
#include "engine/Label.h"
#include "engine/Sprite.h"
#include "room/CatManager.h"

COMPONENT(UnlockManager)

void UnlockManager::UnlockCat(int catNo) {
    if (strokeButton) {
        strokeButton->active(true);
    }
    CatManager::SetImageQuil(*unlockItemSprite, catNo);
    OpenUnlockWindow("", LocalizationCustom::Get("450"), LocalizationCustom::Get("451"), 2);
}

void UnlockManager::OpenUnlockWindow(const std::string& spriteName, const std::string& name, const std::string& text,
                                     int maxLine) {
    if (!spriteName.empty()) {
        unlockItemSprite->spriteName(spriteName);
    }
    unlockItemName->text(name);
    unlockPowerText->text(text);
    unlockPowerText->maxLines(maxLine);
    unlockWindow->Open();
}

void UnlockManager::GoCage() { SceneManager2::To("Cage"); }
