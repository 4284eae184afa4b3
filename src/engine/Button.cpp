#include "engine/Button.h"

#include "engine/Collider.h"
#include "engine/Tween.h"
#include "engine/Widget.h"

COMPONENT(Button)

bool Button::usable() const {
    auto* collider = GetComponent<Collider>();
    return !collider || collider->enabled();
}
void Button::usable(bool value) { object().GetOrAddComponent<Collider>().enabled(value); }

void Button::OnPress(bool pressed) {
    if (pressed == down || give == 1) {
        return;
    }
    down = pressed;
    if (down) {
        restScale = moving ? restScale : object().localScale();
        moving = true;
        Tween::ScaleTo(object(), restScale * give, {.duration = 0.06f, .curve = Curve::OutQuad});
    } else {
        Tween::ScaleTo(object(), restScale,
                       {.duration = 0.25f, .curve = Curve::OutBack, .then = {this, [this] { moving = false; }}});
    }
}

void Button::OnDisable() {
    if (moving) {
        Tween::Stop(object(), Tween::Kind::Scale);
        object().localScale(restScale);
        down = moving = false;
    }
}

void Button::OnLateStep() {
    if (usable() != shownUsable) {
        ShowUsable();
    }
}
void Button::ShowUsable() {
    shownUsable = usable();
    for (const auto& widget : object().GetComponentsBelow<Widget>(true)) {
        widget->greyed = greys && !shownUsable;
    }
}
