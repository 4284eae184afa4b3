// The mascot of the world map, a hamster: it runs to the stage that the player looks at, and hops there.
#pragma once

#include "engine/Component.h"

class Sprite;
class StageMapManager;

class Dog : public Component {
public:
    MEMBER_ENUM(ActionType, StageSelectNeutral, Walk)
    ActionType actionType = ActionType::StageSelectNeutral;

    // Set in the scene.
    Link<StageMapManager> map;
    Link<Sprite> sprite;                         // stands on its feet, so that hops stretch it upwards

    FIELDS(Dog, actionType, map, sprite)

    void OnStart() override;
    void OnStep() override;

private:
    float animationTimer = 0;
};
