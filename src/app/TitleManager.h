// The title: a tap anywhere leads home, the back key asks whether to quit.
#pragma once

#include "engine/Component.h"

class MessageWindow;

class TitleManager : public Component {
public:
    inline static bool SceneChangeFlag = false;          // the player has gone in, in this run

    void TouchToStart();
    void ClickTwitter();
    void ClickFacebook();

    // Set in the scene. Each shows while the server tells its page.
    Link<SceneObject> twitterButton, facebookButton;
    Link<MessageWindow> unreadable;                      // tells that the player's state can't be read

    void OnStart() override;
    void OnStep() override;

    FIELDS(TitleManager, twitterButton, facebookButton, unreadable)
    CALLS(TitleManager, TouchToStart, ClickTwitter, ClickFacebook)

private:
    void UpdateSNS();
};
