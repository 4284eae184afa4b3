// Small helpers that scenes put on widgets: a button that can be switched on and off, a picture that toggles, colliders
// that follow what is written or drawn.
#pragma once

#include "engine/Widget.h"
#include "util/CallMethod.h"

#include <functional>

class Collider;
class Label;
class Sprite;
class WorldSprite;

namespace Velm {
struct QuilUtility {
    static Vec2 DrawingSize(const Widget* widget);           // (0, 0) for a missing one
};

class [[maybe_unused]] QuilButton : public Component {
public:
    void On();
    void Off();                                              // deaf and grey

    Link<Label> label;
    Link<Sprite> background;
    Link<Collider> targetCollider;
    std::function<void()> clickAction;
    std::function<void(int)> clickActionInt;
    std::function<void(const std::string&)> clickActionString;
    Velm::CallMethod clickCallMethod;
    int intValue = 0;
    std::string stringValue;

    FIELDS(QuilButton, label, background, targetCollider, clickCallMethod, intValue, stringValue)
    CALLS(QuilButton, On, Off, OnClick)

    void OnClick();

private:
    void Set(bool on);
};

class [[maybe_unused]] QuilButtonEnabled : public Component {           // a click switches another component
public:
    Link<Component> component;
    bool _enabled = false;
    FIELDS(QuilButtonEnabled, component, _enabled)
    CALLS(QuilButtonEnabled, OnClick)
    void OnClick();
};

class [[maybe_unused]] QuilToggleSprite : public Component {            // a click changes between two pictures
public:
    Link<Sprite> target;
    std::string on, off;
    FIELDS(QuilToggleSprite, target, on, off)
    CALLS(QuilToggleSprite, OnClick)
    void OnClick();
};

class [[maybe_unused]] QuilLabelCollider : public Component {           // the collider covers the written text
public:
    Link<Label> targetLabel;
    Link<Collider> targetCollider;
    FIELDS(QuilLabelCollider, targetLabel, targetCollider)
    void OnStep() override;

private:
    std::string oldText;
    Pivot oldPivot = Pivot::Center;
    bool fitted = false;
};

class [[maybe_unused]] QuilSpriteCollider : public Component {          // the collider covers the picture, times `rate`
public:
    Link<Sprite> sprite;
    Link<Collider> collider;
    Vec2 rate{1, 1};
    bool editor = false;                                     // does nothing
    FIELDS(QuilSpriteCollider, sprite, collider, rate, editor)
    void OnStep() override;
};

class [[maybe_unused]] QuilSpriteLinkScale : public Component {         // one picture keeps the size of another, times `rate`
public:
    Link<Sprite> origin, target;
    Vec2 rate{1, 1};
    bool editor = true;                                      // does nothing
    FIELDS(QuilSpriteLinkScale, origin, target, rate, editor)
    void OnLateStep() override;
};

ENUM(CountryCode, JP, US)

class [[maybe_unused]] QuilLabelLocalization : public Component {       // a label with two fixed texts
public:
    static inline CountryCode Country = CountryCode::JP;     // of all such labels
    void Set() { Set(country); }
    void Set(CountryCode code);

    Link<Label> label;
    std::string jp, us;
    CountryCode country = CountryCode::JP;
    FIELDS(QuilLabelLocalization, label, jp, us, country)
    void OnEnable() override { Set(Country); }
};

class [[maybe_unused]] QuilRenderFront : public Component {             // in front of everything
public:
    static constexpr int RenderQueue = 10000;
    FIELDS(QuilRenderFront)
    void OnStep() override;
};
}
