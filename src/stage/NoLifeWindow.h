// Tells that there are no hearts left, when the next one comes, and where to get more. It also opens by itself, once in a
// run, when the server's settings say so.
#pragma once

#include "engine/Component.h"
#include "engine/Preferences.h"

class Label;
class MessageWindow;

class NoLifeWindow : public Component {
public:
    // It has opened by itself in this run.
    static bool NoLifeFlag() { return Preferences::GetInt("NoLifeFlagKey") == 1; }
    static void NoLifeFlag(bool opened) { Preferences::SetInt("NoLifeFlagKey", opened); }

    Link<MessageWindow> noLifeWindow;
    Link<Label> titleLabel, timeLabel;

    FIELDS(NoLifeWindow, noLifeWindow, titleLabel, timeLabel)

    void OnStart() override;
    void OnStep() override;
};
