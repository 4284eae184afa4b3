// The ball of yarn that lies in the room: a cat looks at it while the finger has it, and runs after it when it is thrown.
// StationaryMove carries and throws it.
#pragma once

#include "engine/Component.h"

class CageManager;
class StationaryMove;

class ThrownToy : public Component {
public:
    Link<CageManager> cageManager;
    Link<StationaryMove> stationaryMove;
    Link<SceneObject> ball;                              // rolls
    FIELDS(ThrownToy, cageManager, stationaryMove, ball)

    void OnStart() override;
};
