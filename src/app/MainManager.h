// The app object: starts the game in its fixed order and lives as long as it. Everything app-wide that no feature owns
// is asked from here.
#pragma once

#include "engine/Component.h"

class MainManager : public Component {
public:
    inline static Link<MainManager> instance;

    // Blocks all input; lifts itself after three seconds, whatever happens to who asked for it.
    void DisplayFillter(bool blocked);

    bool catFlag = true;                     // cats and the first things of a new player are loaded
    Link<SceneObject> displayFillter;

    void OnWake() override;
    void OnStep() override;

    FIELDS(MainManager, catFlag, displayFillter)

private:
    void UpdateDisplayFillter();

    float displayFillterTimer = 0;
};
