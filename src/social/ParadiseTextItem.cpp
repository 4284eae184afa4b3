/*
 * Fits a balloon to its text, lets it spring up and hides it after DispTime. Initialize calls Stop
 * first, because an earlier wait would otherwise hide the new text too soon.
 */
#include "social/ParadiseTextItem.h"

#include "engine/Label.h"
#include "engine/Sprite.h"
#include "engine/Tween.h"

#include <algorithm>

COMPONENT(ParadiseTextItem)

void ParadiseTextItem::Initialize(const std::string& text) {
    constexpr float beside = 44, narrowest = 92, tail = 21;
    Stop();
    object().active(true);
    isUse = true;
    textLabel->text(text);
    // A text 100 wide gets a balloon of 144 and its label at 51; one 30 wide gets the narrowest,
    // 92.
    const float width = std::max(textLabel->printedSize().x + beside, narrowest);
    balloon->width(int(width));
    const Vec3 place = textLabel->object().localPosition();
    textLabel->object().localPosition({width / 2 - tail, place.y, place.z});
    object().localScale({0.3f, 0.3f, 1});
    Tween::ScaleTo(object(), 1, {.duration = 0.3f, .curve = Curve::OutBack});
    hiding = StartRoutine(Hide());
}

void ParadiseTextItem::Stop() {
    hiding.Stop();
    isUse = false;
    object().active(false);
}

Routine ParadiseTextItem::Hide() {
    co_await Seconds(DispTime);
    Stop();
}
