// The result's window: it unrolls and rolls up again. All others are MessageWindows.
#pragma once

#include "engine/Component.h"

#include <functional>

class Window : public Component {
public:
    struct SendGameObject {
        Link<SceneObject> gameObject;
        std::string openCompleteSendMethod, closeCompleteSendMethod;
        FIELDS(SendGameObject, gameObject, openCompleteSendMethod, closeCompleteSendMethod)
    };

    void Init();                                 // rolled up, at once
    Wait Open();                                 // until it has unrolled
    Wait Close();

    std::function<void()> openFinish;            // each time it is open

    // Set in the scene.
    float openCloseTime = 0.3f;
    std::vector<Link<SceneObject>> tweenInvisibleObjects;      // shown only while it is open
    std::vector<SendGameObject> sendGameObjects;

    void OnWake() override { Init(); }

    FIELDS(Window, openCloseTime, tweenInvisibleObjects, sendGameObjects)
    CALLS(Window, Init, Open, Close)

private:
    Wait Move(bool open);
    bool openFlag = false, tweenFinish = true;
};
