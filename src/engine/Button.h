// Something to tap:
//
//     "Button": { "onClick": "/Menu.Open" }
//
// It gives under the finger. Its Collider is made if the scene has none; while that is switched off, the button does
// nothing and is drawn grey with all widgets that stand on it. See Widget::look for the pictures.
#pragma once

#include "engine/Component.h"

class Collider;

class Button : public Component {
public:
    CallList onClick;
    bool usable() const;            // the same as its collider's switch
    void usable(bool value);

    float give = 0.94f;             // its scale while it is held; 1: another component moves it
    bool playSound = true;          // when it is tapped
    inline static std::function<void()> sound;             // which one is for the game to say
    bool greys = true;              // off: it looks the same, or others change its pictures
    bool back = false;              // the way out of what it stands on: the Back key taps it, too

    FIELDS(Button, onClick, usable, give, playSound, greys, back)
    CALLS(Button, OnClick, OnPress, OnDragOut)

    void OnClick();
    void OnPress(bool down);
    void OnDragOut() { OnPress(false); }
    void OnWake() override;
    void OnEnable() override { ShowLook(); }
    void OnLateStep() override;
    void OnDisable() override;
    std::string Fault() const override;      // its tap does nothing, or calls itself without end

private:
    void ShowLook();
    Link<Collider> collider;        // asked in every frame
    Vec3 restScale{1, 1, 1};
    bool down = false, moving = false, shownUsable = true;
};
