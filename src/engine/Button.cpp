/*
 * Answers taps with a sound, calls and a changed look. OnPress shrinks the object while it is held
 * and lets it spring back, OnClick runs the calls, and OnLateStep renews the look when the button
 * has become usable or unusable. Usability is stored only in the collider's enabled flag. OnPress
 * and OnDisable share restScale and moving, which bring the object back to its own size.
 */
#include "engine/Button.h"

#include "engine/Collider.h"
#include "engine/Tween.h"
#include "engine/Widget.h"

#include <algorithm>

COMPONENT(Button)

void Button::OnWake() { collider = object().GetOrAddComponent<Collider>(); }

bool Button::usable() const {
    // Before OnWake the link is still empty, so the object is asked directly. Without a collider
    // the button counts as usable.
    const Link<Collider> own = collider ? collider : GetComponent<Collider>();
    return !own || own->enabled();
}
void Button::usable(bool value) { object().GetOrAddComponent<Collider>().enabled(value); }

namespace {
// Nothing there answers a tap that brings none.
bool WantsText(const SceneObject& target, std::string_view method) {
    // One matching method that takes nothing settles it, whatever was found before; base types are
    // searched too.
    bool wants = false;
    for (const Component* component : target.components()) {
        for (const TypeInfo* type = &component->typeInfo(); type; type = type->base) {
            for (const CallInfo& call : type->calls) {
                if (call.name == method) {
                    if (call.withNothing) {
                        return false;
                    }
                    wants |= call.withText;
                }
            }
        }
    }
    return wants;
}

bool Hears(const SceneObject& object, const Button& but) {
    return std::ranges::any_of(object.components(), [&](Component* one) {
        void* self = one->TypedPointer();
        // The button itself is left out, or its own methods could pass for a listener.
        return one != &but && (FindCall(one->typeInfo(), "OnClick", self) || FindCall(one->typeInfo(), "OnPress", self));
    });
}
}

std::string Button::Fault() const {
    if (onClick.list().empty() && !Hears(object(), *this)) {
        return "a tap does nothing: onClick is missing";
    }
    for (const Call& call : onClick.list()) {
        if (call.target == &object() && call.method == "OnClick") {
            return "a tap calls OnClick of all that stands on this object by itself";
        }
        if (call.target && !call.withText && WantsText(*call.target, call.method)) {
            return call.method + " wants a text: " + call.target->name + "." + call.method + "(text)";
        }
    }
    return "";
}

void Button::OnClick() {
    if (playSound && sound) {
        sound();
    }
    onClick.Run();
}

void Button::OnPress(bool pressed) {
    // A repeated report must not start a second tween or measure the size again.
    if (pressed == down) {
        return;
    }
    down = pressed;
    ShowLook();
    if (give == 1) {
        return;
    }
    if (down) {
        // Pressed again while it springs back, the object has a size in between. Taking that as
        // its rest would make it shrink a little more with each quick tap, so the earlier
        // restScale stays.
        restScale = moving && Tween::IsRunning(object()) ? restScale : object().localScale();
        moving = true;
        Tween::ScaleTo(object(), restScale * give, {.duration = 0.06f, .curve = Curve::OutQuad});
    } else {
        const Vec3 held = object().localScale();
        object().localScale(restScale);          // its own size, also for whom the tap moves it
        Tween::ScaleFrom(object(), held, {.duration = 0.25f, .curve = Curve::OutBack, .then = {this, [this] { moving = false; }}});
    }
}

void Button::OnDisable() {
    // Hidden in the middle of a press, it would stay shrunk. The tween is stopped first so that it
    // cannot write over the restored scale; without moving, a scale tween belongs to someone else
    // and is left alone.
    if (moving && (down || Tween::IsRunning(object()))) {
        Tween::Stop(object(), Tween::Kind::Scale);
        object().localScale(restScale);
    }
    down = moving = false;
}

void Button::OnLateStep() {
    // Compared at each step, because the collider can also be switched without going through
    // usable.
    if (usable() != shownUsable) {
        ShowLook();
    }
}
void Button::ShowLook() {
    shownUsable = usable();
    std::vector<Widget*> widgets;
    for (const auto& widget : object().GetComponentsBelow<Widget>(true)) {
        if (widget->object().GetComponentAbove<Button>() == this) {       // a button on this one has its own look
            widgets.push_back(widget.get());
        }
    }
    // The widget with the lowest depth counts as the back: when unusable it turns grey and those
    // in front of it fade. Without widgets back points nowhere, but then the loop does not run
    // either.
    auto back = std::min_element(widgets.begin(), widgets.end(),
                                 [](Widget* a, Widget* b) { return a->depth() < b->depth(); });
    for (Widget* widget : widgets) {
        using Look = Widget::Look;
        widget->look(shownUsable || !greys ? (down ? Look::Pressed : Look::Normal)
                     : widget == *back     ? Look::Grey
                                           : Look::Faded);
    }
}
