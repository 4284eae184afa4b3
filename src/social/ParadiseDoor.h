// The home's way to the plaza. It also knows how things are there, for its button: whether there is a new goal or a present, and
// how long something is still being built.
#pragma once

#include "engine/Component.h"

class MessageWindow;
class ParadiseRewardWindow;
class Sprite;
struct ParadiseStatusJson;

class ParadiseDoor : public Component {
public:
    void LoginParadise();                        // the button

    inline static std::string note;              // what the sign under the button says

    // Set in the scene.
    Link<SceneObject> notice;
    Link<MessageWindow> failedLoadWindow;
    Link<ParadiseRewardWindow> rewardWindow;
    Link<Sprite> rewardSprite;                   // a present waits there
    FIELDS(ParadiseDoor, notice, failedLoadWindow, rewardWindow, rewardSprite)
    CALLS(ParadiseDoor, LoginParadise)

    void OnStart() override;

private:
    void ShowStatus(const ParadiseStatusJson& status, bool received);
};
