// Invites friends to the game, through whatever the device shares with. Others can type the player's id, which stands in it.
#pragma once

#include "engine/Component.h"

class InviteShareButton : public Component {
public:
    static constexpr const char* tag = "#purrloft_game";
    static std::string Text();
    void Invite();                               // nothing before the server has given the player an id

    FIELDS(InviteShareButton)
    CALLS(InviteShareButton, Invite)
};
