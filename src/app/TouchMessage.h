// A button that calls methods by name, and may change the scene. Features that fill in what it does at run time use it;
// elsewhere a Button will do.
//
//     "Collider": {}, "TouchMessage": { "nextSceneName": "Title" }
#pragma once

#include "engine/Component.h"

class TouchMessage : public Component {
public:
    struct SendObject {
        Link<SceneObject> sendObject;
        std::string methodName, stringParam;
        FIELDS(SendObject, sendObject, methodName, stringParam)
    };
    std::vector<SendObject> sendObjects;
    std::string nextSceneName;                   // "": the scene stays
    bool nextSceneSame = false;                  // loads the active scene again
    bool sendObjectActivate = true;              // shows hidden receivers first
    bool playSound = true;
    bool onClickFlag = true;                     // answers a click
    bool onStationaryFlag = false;               // answers a finger that rests on it, again and again
    float stationaryTime = 1;
    std::vector<SendObject> stationarySendObjects;

    void OnClickExecute();
    inline static bool Touched = false;          // this touch belongs to a button

    // Of touches
    void OnClick();
    void TouchEventDown();
    void TouchEventStationary();
    void TouchEventUp() { stationaryCount = 0; }

    FIELDS(TouchMessage, sendObjects, nextSceneName, nextSceneSame, sendObjectActivate, playSound, onClickFlag,
           onStationaryFlag, stationaryTime, stationarySendObjects)
    CALLS(TouchMessage, OnClickExecute, OnClick, TouchEventDown, TouchEventStationary, TouchEventUp)

private:
    void ExecuteSendMessage(const std::vector<SendObject>& list) const;
    float stationaryCount = 0;
};
