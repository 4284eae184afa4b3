#include "engine/Panel.h"

#include "engine/Canvas.h"
#include "engine/Drawing.h"

#include <algorithm>

COMPONENT(Panel)

void Panel::depth(int value) {
    if (ownDepth != value) {
        ownDepth = value;
        Drawing::Stale();
    }
}

Rect Panel::clipRect() const {
    Vec2 corner = clipCenter + clipOffset - clipSize / 2.0f;
    return {corner.x, corner.y, clipSize.x, clipSize.y};
}

int Panel::queue() const {
    Drawing::Gather();
    return number;
}

void Panel::OnEnable() { Drawing::Add(*this); }
void Panel::OnDisable() {
    Drawing::Remove(*this);
    number = 3000;
}

void Panel::Clip(View& view) const {
    if (above) {
        above->Clip(view);
    }
    if (clipSize.x > 0 && clipSize.y > 0) {
        Rect rect = clipRect();
        View::Axes axes = view.On(object().world());
        Vec2 low(rect.x, rect.y), high(rect.x + rect.width, rect.y + rect.height);
        view.canvas.ClipTo(std::array{axes.At(low), axes.At({high.x, low.y}), axes.At(high), axes.At({low.x, high.y})});
    }
}

float Panel::shownAlpha() const { return std::clamp(alpha, 0.0f, 1.0f) * (above ? above->shownAlpha() : 1); }
