// What somebody in the plaza says: a balloon that is as wide as its text and goes after five seconds.
#pragma once

#include "engine/Component.h"

class Label;
class Sprite;

class ParadiseTextItem : public Component {
public:
    static constexpr float DispTime = 5;
    void Initialize(const std::string& text);
    void Stop();
    bool isUse = false;                          // it is seen

    // Set in the scene.
    Link<Label> textLabel;
    Link<Sprite> balloon;
    FIELDS(ParadiseTextItem, textLabel, balloon)

    void OnDisable() override { isUse = false; }

private:
    Routine Hide();
    RoutineHandle hiding;
};
