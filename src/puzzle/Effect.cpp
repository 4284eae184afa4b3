#include "puzzle/Effect.h"

#include "engine/Sprite.h"
#include "engine/Tween.h"
#include "engine/TweenComponents.h"

COMPONENT(Effect)

void Effect::TweenEffect(int combo) {
    if (effectLevel.size() < 2 || combo < effectLevel.front().combo || !sprite) {
        return;
    }
    if (combo >= cheerFrom) {
        cheers.Run();
    }
    std::size_t level = 0;
    while (level + 2 < effectLevel.size() && combo >= effectLevel[level + 1].combo) {
        level++;
    }
    if (color) {
        color->ResetToBeginning();
        color->enabled(false);
    }
    sprite->spriteName(effectLevel[level].spriteName);
    sprite->alpha(1);
    object().localScale({0.0001f, 0.0001f, 0.0001f});
    Tween::ScaleTo(object(), 1, {.duration = TIME, .then = {this, &Effect::FinishScale}});
}
void Effect::FinishScale() {
    if (color) {
        color->enabled(true);
    }
}
