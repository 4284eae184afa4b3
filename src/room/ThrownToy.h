// The ball of yarn that lies in the room: a cat looks at it while the finger has it, and runs after it when it is thrown.
// StationaryMove carries and throws it. Who has nothing to do beside it may play with it alone.
#pragma once

#include "engine/Component.h"

class CageManager;
class CatManager;
class StationaryMove;

class ThrownToy : public Component {
public:
    inline static Link<ThrownToy> Instance;              // of the home scene
    static bool Play(CatManager& cat);                   // false: it has no mind to, or isn't there

    Link<CageManager> cageManager;
    Link<StationaryMove> stationaryMove;
    Link<SceneObject> ball;                              // rolls
    FIELDS(ThrownToy, cageManager, stationaryMove, ball)

    void OnStart() override;
};
