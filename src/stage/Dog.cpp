#include "stage/Dog.h"

#include "engine/Camera.h"
#include "engine/Random.h"
#include "engine/Sprite.h"
#include "engine/Time.h"
#include "engine/Tween.h"
#include "stage/StageMapManager.h"

#include <cmath>
#include <numbers>

COMPONENT(Dog, stepOrder = 1)

namespace {
constexpr int kPictures = 7;
}

void Dog::OnStart() {
    if (map) {
        const Vec3 from = map->camera->object().position();
        object().position({from.x, from.y, 0});
    }
    place = object().localPosition();
    size = object().localScale();
    actionType(map ? ActionType::StageSelectNeutral : ActionType::None);
}

void Dog::actionType(ActionType type) {
    actionTypeValue = type;
    animationTimer = 0;
    sprite->alpha(type == ActionType::None ? 0 : 1);
    sprite->object().localScale({1, 1, 1});
    switch (type) {
    case ActionType::ComboAction: ShowNextCheer(); break;
    case ActionType::Walk: sprite->spriteName("hamster_7"); break;
    default: sprite->spriteName("hamster_1");
    }
}

// Four times in a row it has something new: it runs in, is glad, and then does as it likes.
void Dog::ShowNextCheer() {
    constexpr Vec3 outside{200, -200, 0};
    const std::string now = sprite->spriteName();
    const char* next = now == "hamster_1" ? "hamster_2" : now == "hamster_2" ? "hamster_4" : now == "hamster_4" ? "hamster_6" : nullptr;
    sprite->spriteName(next ? next : "hamster_" + std::to_string(int(Random::Look(1, kPictures + 0.99f))));
    object().localScale(size);
    if (now == "hamster_1") {
        object().localPosition(place);
        Tween::MoveFrom(object(), place + outside, {.duration = 0.7f, .curve = Curve::InOutBack});
    }
    Tween::ScaleFrom(object(), size * 1.1f, {.duration = 0.3f, .curve = Curve::InOutBack});
}

void Dog::OnStep() {
    constexpr float stays = 2, fades = 2;        // seconds; of its colour a second
    if (map) {
        WalkToStage();
    }
    animationTimer += Time::delta();
    switch (actionTypeValue) {
    case ActionType::None: break;
    case ActionType::Neutral: Hop(3); break;
    case ActionType::StageSelectNeutral: Hop(1); break;
    case ActionType::Walk: sprite->spriteName(std::fmod(animationTimer * 2, 1.0f) > 0.5f ? "hamster_3" : "hamster_7"); break;
    case ActionType::ComboAction:
        if (animationTimer > stays) {
            sprite->alpha(std::max(sprite->alpha() - fades * Time::delta(), 0.0f));
            if (sprite->alpha() <= 0) {
                actionType(ActionType::None);
            }
        }
    }
}

// Two a second for each of `times`.
void Dog::Hop(float times) {
    const float wave = std::sin(2 * std::numbers::pi_v<float> * times * animationTimer);
    sprite->object().localScale({1, 1 + 0.05f * std::abs(wave), 1});
}

// It closes a tenth of its way in each step, but never runs faster than `most`.
void Dog::WalkToStage() {
    constexpr float share = 0.1f, most = 10, arrived = 2;
    const Vec2 from(object().localPosition()), way = map->MascotPlace() - from;
    const float length = glm::length(way);
    const ActionType now = length > arrived ? ActionType::Walk : ActionType::StageSelectNeutral;
    if (now != actionTypeValue) {
        actionType(now);
    }
    const Vec2 next = from + way * std::min(share, length > 0 ? most / length : 0);
    object().localPosition({next, next.y * StageMapData::Nearness});
}
