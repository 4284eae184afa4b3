// Today's present of the plaza, handed over when the player is back at home.
#pragma once

#include "engine/Component.h"
#include "social/ParadiseReward.h"

class Label;
class MessageWindow;
class Sprite;

class ParadiseRewardWindow : public Component {
public:
    inline static int pointId = 0;               // of the goal at the last visit …
    inline static ParadiseReward reward;         // … and what it gives; nothing before the first one

    bool Check();                                // gives it, once a day. Whether there was any
    void Open();

    // Set in the scene.
    Link<MessageWindow> window;
    Link<Sprite> rewardSprite;
    Link<Label> volumeLabel;
    FIELDS(ParadiseRewardWindow, window, rewardSprite, volumeLabel)
};
