// An older kind of button: it counts its clicks, and calls its receivers with itself, or switches the screen within the
// scene. Newer scenes use Button and TouchMessage.
#pragma once

#include "app/SceneManager.h"

class [[maybe_unused]] TouchUtility : public Component {
public:
    struct Receiver {
        Link<SceneObject> gameObject;
        std::string methodName = "OnClick";
        FIELDS(Receiver, gameObject, methodName)
    };
    int index = 0;                               // for the receivers, and so is the name of its object
    int limit = -1;                              // clicks that are left; -1: any number
    std::vector<Receiver> receivers;
    SceneManager::Scene scene = SceneManager::Scene::None;
    bool playSound = true;

    bool GetClick() { return std::exchange(isClick, false); }

    void OnClick();

    FIELDS(TouchUtility, index, limit, receivers, scene, playSound)
    CALLS(TouchUtility, OnClick)

private:
    bool isClick = false;
};
