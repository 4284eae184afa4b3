#include "town/ReadyFlag.h"

#include "engine/Button.h"
#include "engine/Input.h"

COMPONENT(ReadyFlag)

bool ReadyFlag::Swipes() {
    pressed = pressed && !Input::touches().empty();
    return pressed;
}
void ReadyFlag::Collect() {
    if (Swipes()) {
        GetComponent<Button>()->onClick.Run();
    }
}
