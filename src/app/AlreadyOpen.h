// The scene "AlreadyOpen": the game was started a second time, says so, and ends. It touches nothing of the player's, whom
// the first one plays with.
#pragma once

#include "engine/Component.h"

class MessageWindow;

class AlreadyOpen : public Component {
public:
    Link<MessageWindow> message;

    void Quit();
    void OnStart() override;
    void OnStep() override;

    FIELDS(AlreadyOpen, message)
    CALLS(AlreadyOpen, Quit)
};
