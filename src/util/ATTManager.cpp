/*
 * Shows a page with the picture and button for the player's language, and hands control on through
 * a stored callback when the button is pressed.
 */
#include "util/ATTManager.h"

#include "data/LocalizationCustom.h"
#include "engine/Sprite.h"

COMPONENT(ATTManager)

void ATTManager::Initialize(std::function<void()> finish) {
    using Channel = LocalizationCustom::LocalizeType;
    finishAction = std::move(finish);
    dialog->picture(LocalizationCustom::Japanese(Channel::Normal) ? dialogJp : dialogEn);
    button->picture(LocalizationCustom::Japanese(Channel::Button) ? buttonJp : buttonEn);
    object().active(true);
}
void ATTManager::ClickNext() {
    // Emptied before the call, so that a second press cannot run it again.
    if (const auto finish = std::exchange(finishAction, nullptr)) {
        finish();
    }
    object().Destroy();
}
