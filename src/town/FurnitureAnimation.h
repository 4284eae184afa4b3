// The moving object of a placed thing: the template "Animation/Building_<id>", or the one in the package of that name. Its
// Animator has the states that FurnitureManager::ShowAnimation names.
#pragma once

#include "engine/Component.h"

class WorldSprite;

class FurnitureAnimation : public Component {
public:
    void ShowWork(bool works, bool finished);

    Link<WorldSprite> picture;                           // in place of the thing's own sprite; without a picture it takes that
    Link<SceneObject> noneTimeObject, restTimeObject, maxTimeObject;     // nothing to do; at work; ready
    FIELDS(FurnitureAnimation, picture, noneTimeObject, restTimeObject, maxTimeObject)
};
