// The two sound switches of the stage's menu.
#pragma once

#include "engine/Component.h"

class Sprite;

class StageMenu : public Component {
public:
    void ToggleMute();
    void ToggleMuteSE();

    Link<Sprite> bgmSprite, seSprite;

    void OnStep() override;

    FIELDS(StageMenu, bgmSprite, seSprite)
    CALLS(StageMenu, ToggleMute, ToggleMuteSE)
};
