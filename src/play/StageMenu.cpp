/*
 * Switches music and sound effects from the menu: a touch flips the saved flag and applies it, and
 * OnStep draws both switches from the flags, so they follow a change made elsewhere too.
 */
#include "play/StageMenu.h"

#include "app/SoundManager.h"
#include "data/SaveData.h"
#include "engine/Sprite.h"

COMPONENT(StageMenu)

namespace {
void Flip(bool PlayerRecord::* muted, void (*apply)(bool)) {
    if (SaveData::instance) {
        bool& flag = SaveData::instance->data.*muted;
        flag = !flag;
        apply(flag);
        SaveData::instance->Save();
    }
}
// The flag stores silence, so true shows toggle_off.
void ShowSwitch(const Link<Sprite>& sprite, bool PlayerRecord::* muted) {
    if (sprite && SaveData::instance) {
        sprite->spriteName(SaveData::instance->data.*muted ? "toggle_off" : "toggle_on");
    }
}
}

void StageMenu::ToggleMute() { Flip(&PlayerRecord::muteFlag, SoundManager::SetMuteBGM); }
void StageMenu::ToggleMuteSE() { Flip(&PlayerRecord::muteSEFlag, SoundManager::SetMuteSE); }

void StageMenu::OnStep() {
    ShowSwitch(bgmSprite, &PlayerRecord::muteFlag);
    ShowSwitch(seSprite, &PlayerRecord::muteSEFlag);
}
