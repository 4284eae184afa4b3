#include "room/ThrownToy.h"

#include "engine/Random.h"
#include "engine/WorldSprite.h"
#include "room/CageManager.h"
#include "room/CatManager.h"
#include "town/StationaryMove.h"

#include <algorithm>

COMPONENT(ThrownToy)

bool ThrownToy::Play(CatManager& cat) {
    constexpr int percentage = 50;
    static constexpr Vec2 reach{110, 50};
    if (!Instance || !cat.cageManager || Instance->stationaryMove->catchFlag) {
        return false;
    }
    const Vec3 toy = Instance->object().localPosition(), way = toy - cat.object().localPosition();
    const auto near = [](Vec3 way) { return std::abs(way.x) <= reach.x && std::abs(way.y) <= reach.y; };
    const bool taken = std::ranges::any_of(cat.cageManager->GetCatManagerList(), [&](const Link<CatManager>& other) {
        return other && other.get() != &cat && other->object().active() &&
               (other->toySeeFlag || other->toyFlag || near(toy - other->object().localPosition()));
    });
    if (taken || !near(way) || Random::Range(0, 100) >= percentage) {
        return false;
    }
    cat.SetTouchVelocityToy(toy);
    return true;
}

void ThrownToy::OnStart() {
    Instance = *this;
    stationaryMove->TileCheck(false);
    stationaryMove->catchAction = [this](Vec3 place) { cageManager->CatchToy(place); };
    stationaryMove->throwAction = [this](Vec3 placeAndSpeed) {
        constexpr float turn = -0.5f;                    // degrees a step for each unit of speed
        ball->localEulerAngles(ball->localEulerAngles() + Vec3(0, 0, turn * placeAndSpeed.z));
        stationaryMove->TileCheck(false);
        cageManager->ThrowToy(placeAndSpeed);
    };
}
