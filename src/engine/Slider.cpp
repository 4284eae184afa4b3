/*
 * Turns a press into a share from 0 to 1 and shows it on a bar and a thumb. OnPress measures the
 * pointer between the two ends and passes the result to value, which stores it through SetQuietly
 * and then runs onChange if the share differs.
 */
#include "engine/Slider.h"

#include "engine/Collider.h"
#include "engine/Input.h"
#include "engine/Sprite.h"

#include <algorithm>
#include <cmath>

COMPONENT(Slider)

namespace {
Slider* changing = nullptr;

// From its left to its right end, in the slider's own units.
std::pair<float, float> Ends(const Slider& slider) {
    if (auto widget = slider.GetComponent<Widget>()) {
        Rect rect = widget->drawnRect();
        return {rect.x, rect.x + rect.width};
    }
    auto collider = slider.GetComponent<Collider>();
    return collider ? std::pair(collider->center.x - collider->size.x / 2, collider->center.x + collider->size.x / 2)
                    : std::pair(0.0f, 0.0f);
}
}
Slider* Slider::current() { return changing; }

void Slider::SetQuietly(float newValue) {
    share = std::clamp(newValue, 0.0f, 1.0f);
    if (steps > 1) {
        // With 5 steps, 0.6 becomes round(2.4) / 4 = 0.5.
        share = std::round(share * float(steps - 1)) / float(steps - 1);
    }
    ShowValue();
}
void Slider::value(float newValue) {
    float before = share;
    SetQuietly(newValue);
    if (share != before && awake()) {
        // onChange may set another slider, so the outer one is put back afterwards.
        Slider* outer = std::exchange(changing, this);
        onChange.Run();
        changing = outer;
    }
}

void Slider::OnPress(bool down) {
    auto [left, right] = Ends(*this);
    // Without a width there is nothing to divide by. A pointer beyond an end is clamped in
    // SetQuietly.
    if (down && right > left) {
        value((Picking::ToLocal(object(), Input::pointer()).x - left) / (right - left));
    }
}

void Slider::ShowValue() {
    if (bar) {
        bar->fillAmount(share);
    }
    if (thumb) {
        auto [left, right] = Ends(*this);
        Vec3 place = thumb->localPosition();
        thumb->localPosition({left + (right - left) * share, place.y, place.z});
    }
}
