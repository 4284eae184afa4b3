// The big button of the race: it drives the player's runner when a finger comes down, not when it goes.
#pragma once

#include "engine/Component.h"

class RaceModeManager;

class TapPoint : public Component {
public:
    void OnPress(bool down);
    Link<RaceModeManager> race;
    FIELDS(TapPoint, race)
    CALLS(TapPoint, OnPress)
};
