#include "town/ReadyFlag.h"

#include "engine/Button.h"
#include "room/TouchMove.h"

COMPONENT(ReadyFlag)

void ReadyFlag::OnPress(bool down) {
    finger = down ? Input::finger() : Finger();
    if (down) {
        TouchMove::Catch(finger);
    }
}
void ReadyFlag::Collect() {
    if (Swipes()) {
        GetComponent<Button>()->onClick.Run();
    }
}
