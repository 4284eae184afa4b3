#include "puzzle/Effect.h"

#include "engine/Sprite.h"
#include "engine/TweenComponents.h"

COMPONENT(Effect)

void Effect::TweenEffect(int combo) {}
