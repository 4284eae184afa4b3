/*
 * Reacts to clicks and steps by changing linked widgets: colours, pictures, texts, sizes and
 * colliders. Each component works alone on its own links, and nearly all of them pass over a link
 * that is missing. The followers poll in their step instead of being told of a change, and some
 * compare first to spare the work.
 */
#include "util/QuilWidgets.h"

#include "engine/Collider.h"
#include "engine/Label.h"
#include "engine/Sprite.h"
#include "engine/WorldSprite.h"

COMPONENT(Velm::QuilButton)
COMPONENT(Velm::QuilButtonEnabled)
COMPONENT(Velm::QuilToggleSprite)
COMPONENT(Velm::QuilLabelCollider)
COMPONENT(Velm::QuilSpriteCollider)
COMPONENT(Velm::QuilSpriteLinkScale)
COMPONENT(Velm::QuilLabelLocalization)
COMPONENT(Velm::QuilRenderFront)

namespace Velm {
Vec2 QuilUtility::DrawingSize(const Widget* widget) {
    Rect drawn = widget ? widget->drawnRect() : Rect();
    return {drawn.width, drawn.height};
}

// Whichever functions are set run in this order, and the call by name comes last in any case.
// Whether the button is on is not asked here: Set only switches the collider and the colours.
void QuilButton::OnClick() {
    if (clickAction) {
        clickAction();
    }
    if (clickActionInt) {
        clickActionInt(intValue);
    }
    if (clickActionString) {
        clickActionString(stringValue);
    }
    clickCallMethod.Call();
}
void QuilButton::On() { Set(true); }
void QuilButton::Off() { Set(false); }
void QuilButton::Set(bool on) {
    Color color = on ? Color{1, 1, 1, 1} : Color{0.5f, 0.5f, 0.5f, 1};
    if (targetCollider) {
        targetCollider->enabled(on);
    }
    if (background) {
        background->color(color);
    }
    if (label) {
        label->color(color);
    }
}

void QuilButtonEnabled::OnClick() {
    if (component) {
        component->enabled(_enabled);
    }
}

void QuilToggleSprite::OnClick() {
    if (target && !on.empty() && !off.empty()) {
        const std::string& shown = target->spriteName();
        // A picture that is neither of the two is set again as it is, so a click never forces a
        // foreign picture into the pair.
        target->spriteName(shown == on ? off : shown == off ? on : std::string(shown));
    }
}

void QuilLabelCollider::OnStep() {
    if (!targetLabel || !targetCollider ||
        (fitted && oldText == targetLabel->text() && oldPivot == targetLabel->pivot())) {
        return;
    }
    // Needed for the first fit: an empty text with a centred pivot equals the initial old values
    // and would otherwise count as done.
    fitted = true;
    oldText = targetLabel->text();
    oldPivot = targetLabel->pivot();
    Vec2 size = targetLabel->printedSize();
    int column = int(oldPivot) % 3, row = int(oldPivot) / 3;
    float depth = targetCollider->size.z;
    targetCollider->size = {size, depth};
    // The pivot counts row by row, three to a row. For pivot 0 and a text of 100 by 20 the centre
    // is at (50, -10); in the middle column or row the shift is 0. The cast comes before the
    // division, as whole numbers would cut the half to 0.
    targetCollider->center = {float(1 - column) / 2 * size.x, float(row - 1) / 2 * size.y, depth};
}

void QuilSpriteCollider::OnStep() {
    if (!editor && sprite && collider) {
        Rect drawn = sprite->drawnRect();
        collider->center = Vec3(drawn.center(), 0);
        // `rate` scales around the drawn centre; the depth stays as it was.
        collider->size = {rate.x * drawn.width, rate.y * drawn.height, collider->size.z};
    }
}

void QuilSpriteLinkScale::OnLateStep() {
    if (!editor && origin && target) {
        Vec2 size = QuilUtility::DrawingSize(origin.get()) * rate;
        // Fractions are cut: 33 wide at a rate of 0.5 gives 16.
        target->width(int(size.x));
        target->height(int(size.y));
    }
}

void QuilLabelLocalization::Set(CountryCode code) {
    // Kept even without a label, so that a later Set() can still write it. OnEnable replaces it
    // with the shared Country.
    country = code;
    if (label && (code == CountryCode::US || code == CountryCode::JP)) {
        label->text(code == CountryCode::US ? us : jp);
    }
}

void QuilRenderFront::OnStep() {
    // Tested in every step, so a material that is exchanged later is moved to the front too, while
    // an unchanged one is not copied again.
    if (auto renderer = GetComponent<WorldSprite>(); renderer && renderer->material().queue != RenderQueue) {
        Material front = renderer->material();
        front.queue = RenderQueue;
        renderer->material(std::move(front));
    }
}
}
