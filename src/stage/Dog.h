// The mascot, a hamster. On the world map it runs to the stage that the player looks at, and hops there. Beside the board it
// is hidden, comes in when releases follow one another, and goes again.
#pragma once

#include "engine/Component.h"

class Sprite;
class StageMapManager;

class Dog : public Component {
public:
    MEMBER_ENUM(ActionType, None, Neutral, StageSelectNeutral, Walk, ComboAction)
    ActionType actionType() const { return actionTypeValue; }
    void actionType(ActionType type);            // begins anew, also the one that it is at
    void Cheer() { actionType(ActionType::ComboAction); }

    // Set in the scene.
    Link<StageMapManager> map;                   // none: it stands beside the board
    Link<Sprite> sprite;                         // stands on its feet, so that hops stretch it upwards

    FIELDS(Dog, actionType, map, sprite)
    CALLS(Dog, Cheer)

    void OnStart() override;
    void OnStep() override;

private:
    void WalkToStage();
    void Hop(float times);
    void ShowNextCheer();
    ActionType actionTypeValue = ActionType::Neutral;
    float animationTimer = 0;
    Vec3 place{0, 0, 0}, size{1, 1, 1};          // where it stands beside the board
};
