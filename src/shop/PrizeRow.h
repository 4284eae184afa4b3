// A row of the lists in which prizes wait: what it is, what for, and the button that takes it.
#pragma once

#include "shop/GetWindow.h"

#include <functional>
#include <string>

class PrizeRow : public Component {
public:
    MEMBER_ENUM(State, Waiting, Ready, Done)
    void Show(const ObtainedItem& prize, const std::string& text, const std::string& note, State state);
    void ShowMeter(float share, const std::string& text);
    std::function<void()> take;
    void Take();                                 // the button

    // Set in the scene; the meter and the note may be missing.
    Link<Sprite> icon, meter;
    Link<Label> number, text, note, meterText;
    Link<SceneObject> button, check;

    FIELDS(PrizeRow, icon, meter, number, text, note, meterText, button, check)
    CALLS(PrizeRow, Take)
};
