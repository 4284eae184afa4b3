#include "room/ThrownToy.h"

#include "engine/WorldSprite.h"
#include "room/CageManager.h"
#include "town/StationaryMove.h"

COMPONENT(ThrownToy)

void ThrownToy::OnStart() {
    stationaryMove->TileCheck(false);
    stationaryMove->catchAction = [this](Vec3 place) { cageManager->CatchToy(place); };
    stationaryMove->throwAction = [this](Vec3 placeAndSpeed) {
        constexpr float turn = -0.5f;                    // degrees a step for each unit of speed
        ball->localEulerAngles(ball->localEulerAngles() + Vec3(0, 0, turn * placeAndSpeed.z));
        stationaryMove->TileCheck(false);
        cageManager->ThrowToy(placeAndSpeed);
    };
}
