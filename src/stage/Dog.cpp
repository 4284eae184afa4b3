#include "stage/Dog.h"

#include "engine/Camera.h"
#include "engine/Sprite.h"
#include "engine/Time.h"
#include "stage/StageMapManager.h"

#include <glm/geometric.hpp>

#include <cmath>
#include <numbers>

COMPONENT(Dog, stepOrder = 1)

void Dog::OnStart() {
    const Vec3 from = map->camera->object().position();
    object().position({from.x, from.y, 0});
}

// It closes a tenth of its way in each step, but never runs faster than `most`.
void Dog::OnStep() {
    constexpr float share = 0.1f, most = 10, arrived = 2;
    const Vec2 place(object().localPosition()), way = map->MascotPlace() - place;
    const float length = glm::length(way);
    actionType = length > arrived ? ActionType::Walk : ActionType::StageSelectNeutral;
    const Vec2 next = place + way * std::min(share, length > 0 ? most / length : 0);
    object().localPosition({next, next.y * StageMapData::Nearness});

    animationTimer = std::fmod(animationTimer + Time::delta() * (actionType == ActionType::Walk ? 2.0f : 1.0f), 1.0f);
    float stretched = 1;
    if (actionType == ActionType::Walk) {
        sprite->spriteName(animationTimer > 0.5f ? "hamster_3" : "hamster_7");
    } else {
        sprite->spriteName("hamster_1");
        stretched += 0.05f * std::abs(std::sin(2 * std::numbers::pi_v<float> * animationTimer));
    }
    sprite->object().localScale({1, stretched, 1});
}
