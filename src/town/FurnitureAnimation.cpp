#include "town/FurnitureAnimation.h"

#include "app/SceneParts.h"
#include "engine/WorldSprite.h"

COMPONENT(FurnitureAnimation)

void FurnitureAnimation::ShowWork(bool works, bool finished) {
    Show(noneTimeObject, !works && !finished);
    Show(restTimeObject, works);
    Show(maxTimeObject, finished);
}
