#include "town/ReadyFlag.h"

#include "engine/Button.h"

COMPONENT(ReadyFlag)

void ReadyFlag::Collect() {
    if (Swipes()) {
        GetComponent<Button>()->onClick.Run();
    }
}
