/*
 * Keeps one angle for the whole ring and, while it can turn, derives each item's place, size,
 * shade and depth from it. Usable item i stands at i steps plus angle, so it is in front when
 * angle is minus i steps. Presses and drags, also those passed on by the items, change angle and
 * movePower; after release TurnOn picks a target once and approaches it frame by frame. Turn sets
 * the target itself. Place runs before TurnOn, so a turn shows in the next frame.
 */
#include "app/CircleRotation.h"

#include "engine/Collider.h"
#include "engine/Numbers.h"
#include "engine/Panel.h"
#include "engine/Sprite.h"

#include <cmath>
#include <numbers>

COMPONENT(CircleRotation)
COMPONENT(CircleRotationItem)

namespace {
constexpr float kRound = 2 * std::numbers::pi_v<float>;
}

std::vector<CircleRotationItem*> CircleRotation::Usable() const {
    std::vector<CircleRotationItem*> usable;
    for (const Link<CircleRotationItem>& item : itemList) {
        if (item && item->object().active()) {
            usable.push_back(item.get());
        }
    }
    return usable;
}

void CircleRotation::OnPress(bool down) {
    drag = down;
    if (down) {
        // A press stops a turn under way and has the target chosen anew after release; movePower
        // counts from here.
        resting = chosen = false;
        movePower = 0;
    }
}
void CircleRotation::OnDrag(Vec2 movement) {
    if (!onlyMode) {
        angle += movement.x * speed;
        movePower += movement.x * speed;
        Wrap();
    }
}
void CircleRotation::Turn(const std::string& items) {
    if (const std::size_t all = Usable().size(); all > 1 && !onlyMode) {
        // Wrapped before the target is set, for doing it afterwards could leave the two a whole
        // round apart. With four items a step is 1.57: from angle 0, "1" gives target 1.57, and
        // text that is no number settles on the nearest item.
        Wrap();
        const float step = kRound / float(all);
        target = (std::round(angle / step) + float(ReadInt(items).value_or(0))) * step;
        chosen = true;
        resting = false;
    }
}
void CircleRotation::Wrap() { angle = std::fmod(angle, kRound); }

void CircleRotation::OnStep() {
    const std::vector<CircleRotationItem*> items = Usable();
    ShowPlate(int(items.size()));
    if (items.empty()) {
        return;
    }
    const float step = kRound / float(items.size());
    if (setAngleFromIndex >= 0 && setAngleFromIndex < int(itemList.size())) {
        // The index counts hidden items too, the angle only usable ones. With four usable items
        // the third gets -2 * 1.57 = -3.14; a hidden one leaves the angle alone.
        const auto wanted = std::ranges::find(items, itemList[std::size_t(setAngleFromIndex)].get());
        if (wanted != items.end()) {
            angle = -step * float(wanted - items.begin());
        }
    }
    setAngleFromIndex = -1;

    if (onlyMode || items.size() == 1) {
        const CircleRotationItem* only = onlyMode && onlyIndex >= 0 && onlyIndex < int(itemList.size())
                                             ? itemList[std::size_t(onlyIndex)].get() : items.front();
        for (CircleRotationItem* item : items) {
            Place(*item, 0);
            item->GetComponent<Panel>()->alpha = item == only ? 1.0f : 0.0f;
        }
        return;
    }
    for (std::size_t i = 0; i < items.size(); i++) {
        Place(*items[i], step * float(i) + angle);
    }
    if (!drag && !resting) {
        TurnOn(step);
    }
}

void CircleRotation::ShowPlate(int items) const {
    const bool turns = items > 1 && !onlyMode;
    if (plate) {
        constexpr float round = 74;              // one item and the air round it
        plate->object().active(items > 0);
        plate->width(int(round + (turns ? 2 * width : 0)));
        if (const auto area = GetComponent<Collider>()) {      // no more than is seen: what lies beside it answers
            area->enabled(items > 0);
            area->size.x = float(plate->width());
        }
    }
    if (arrows) {
        arrows->active(turns);
    }
}

void CircleRotation::Place(CircleRotationItem& item, float turn) const {
    const float near = (std::cos(turn) + 1) / 2;                         // 1 in front, 0 at the back
    SceneObject& object = item.object();
    object.localPosition({std::sin(turn) * width, -std::cos(turn) * height, -std::cos(turn) * width});
    const float size = std::max(near, scaleMin), gray = std::max(near, grayMin);
    object.localScale({size, size, 1});
    item.GetComponent<Sprite>()->color({gray, gray, gray, 1});
    Panel& panel = *item.GetComponent<Panel>();
    panel.alpha = std::max(near, alphaMin);
    constexpr int layers = 10;                   // between its own panel's depth and this many above it
    panel.depth(depth + int(near * float(layers)));
}

// To the nearest item, or to the next one in the drag's direction when that went far enough.
void CircleRotation::TurnOn(float step) {
    if (!std::exchange(chosen, true)) {
        const float nearest = std::round(angle / step);
        const float rest = angle - nearest * step;
        // With four items and forgiveAngle 0.1 the limit is 0.157. At angle 1.8 the nearest place
        // is 1.57 and 0.23 is left over: a drag towards plus goes on to 3.14, one the other way
        // returns to 1.57.
        const bool on = std::abs(rest) > step * forgiveAngle && rest * movePower > 0;
        target = (nearest + (on ? std::copysign(1.0f, movePower) : 0.0f)) * step;
    }
    // Clamped to the target, so the comparison below becomes exactly equal.
    angle = angle > target ? std::max(angle - autoSpeed, target) : std::min(angle + autoSpeed, target);
    resting = angle == target;
}

void CircleRotationItem::OnPress(bool down) {
    if (auto carousel = object().GetComponentAbove<CircleRotation>()) {
        carousel->OnPress(down);
    }
}
void CircleRotationItem::OnDrag(Vec2 movement) {
    if (auto carousel = object().GetComponentAbove<CircleRotation>()) {
        carousel->OnDrag(movement);
    }
}
