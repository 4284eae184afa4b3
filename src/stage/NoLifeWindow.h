// Tells that there are no hearts left, when the next one comes, and where to get more. It also opens by itself, once in a
// run, when the server's settings say so.
#pragma once

#include "engine/Component.h"
#include "engine/Preferences.h"

class BuyDiamondButton;
class Label;
class MessageWindow;

class NoLifeWindow : public Component {
public:
    // It has opened by itself in this run.
    static bool NoLifeFlag() { return Preferences::GetInt("NoLifeFlagKey") == 1; }
    static void NoLifeFlag(bool opened) { Preferences::SetInt("NoLifeFlagKey", opened); }

    void Life();                                       // to the window that sells hearts

    Link<BuyDiamondButton> lifePointBuyButton;
    Link<SceneObject> stageFreeButton;                 // sells free play, while the server's settings offer it
    Link<MessageWindow> noLifeWindow;
    Link<Label> titleLabel, timeLabel;

    FIELDS(NoLifeWindow, lifePointBuyButton, stageFreeButton, noLifeWindow, titleLabel, timeLabel)
    CALLS(NoLifeWindow, Life)

    void OnStart() override;
    void OnStep() override;
};
