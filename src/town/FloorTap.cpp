#include "town/FloorTap.h"

#include "engine/Button.h"
#include "room/CageWindowManager.h"

COMPONENT(FloorTap)

void FloorTap::OnClick() {
    if (!choice && CageWindowManager::HandsFull()) {
        return;
    }
    if (playSound && Button::sound) {
        Button::sound();
    }
    onTap.Run();
}
