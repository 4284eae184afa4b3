// Says that a cat needs something which its home doesn't have, and leads to the shop: the window "Feeling" of the home.
#pragma once

#include "data/SaveDataTypes.h"
#include "engine/Component.h"

class FeelingCheckWindow : public Component {
public:
    void OpenWindow(FeelingType need);
    void CloseWindow();                          // no: cats say it no more until the next start
    void SetTabOpen();                           // yes
    FIELDS(FeelingCheckWindow)
    CALLS(FeelingCheckWindow, CloseWindow, SetTabOpen)
};
