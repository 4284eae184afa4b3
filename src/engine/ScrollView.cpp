#include "engine/ScrollView.h"

#include "engine/Camera.h"
#include "engine/Collider.h"
#include "engine/Panel.h"
#include "engine/Widget.h"

#include <algorithm>
#include <limits>

COMPONENT(ScrollView)
COMPONENT(DraggableCamera)

namespace {
struct Bounds {
    Vec2 low{std::numeric_limits<float>::max()}, high{std::numeric_limits<float>::lowest()};
    void Add(Vec2 point) {
        low = {std::min(low.x, point.x), std::min(low.y, point.y)};
        high = {std::max(high.x, point.x), std::max(high.y, point.y)};
    }
    bool any() const { return low.x <= high.x; }
};

// How far a range must move to lie over a view again; one that is smaller keeps to the view's low or high end.
float WayBack(float low, float high, float viewLow, float viewHigh, bool toHigh) {
    if (high - low <= viewHigh - viewLow) {
        return toHigh ? viewHigh - high : viewLow - low;
    }
    return low > viewLow ? viewLow - low : high < viewHigh ? viewHigh - high : 0;
}
}

void ScrollView::OnWake() {
    startPlace = object().localPosition();
    if (auto panel = GetComponent<Panel>()) {
        startOffset = panel->clipOffset;
    }
    object().GetOrAddComponent<Collider>();      // between its rows there would be nothing to drag it by
}

void ScrollView::Reset() {
    Stop();
    if (!startPlace) {
        return;
    }
    object().localPosition(*startPlace);
    if (auto panel = GetComponent<Panel>()) {
        panel->clipOffset = startOffset;
    }
}

Vec2 ScrollView::UnitsPerScreen() const {
    SceneObject* parent = object().parent();
    Vec3 from = Picking::ToWorld(object(), {0, 0}), to = Picking::ToWorld(object(), {1, 1});
    return Vec2(parent ? parent->InverseTransformPoint(to) - parent->InverseTransformPoint(from) : to - from);
}

void ScrollView::MoveContent(Vec2 movement) { Scroll(movement * UnitsPerScreen()); }
void ScrollView::Scroll(Vec2 way) {
    Vec3 scale = object().localScale();
    object().localPosition(object().localPosition() + Vec3(way, 0));
    if (auto panel = GetComponent<Panel>(); panel && scale.x != 0 && scale.y != 0) {
        panel->clipOffset -= way / Vec2(scale);
    }
}
void ScrollView::ScrollWithin(Vec2 way) {
    Scroll(way);
    MoveContent(Beyond());
}

Vec2 ScrollView::Beyond() const {
    auto panel = GetComponent<Panel>();
    Vec2 units = UnitsPerScreen();
    if (!panel || units.x == 0 || units.y == 0) {
        return {0, 0};
    }
    Bounds content;
    for (const auto& widget : object().GetComponentsBelow<Widget>()) {
        Rect rect = widget->drawnRect();
        for (Vec2 corner : {Vec2(0, 0), Vec2(1, 0), Vec2(0, 1), Vec2(1, 1)}) {
            Vec3 point(rect.x + corner.x * rect.width, rect.y + corner.y * rect.height, 0);
            content.Add(Vec2(object().InverseTransformPoint(widget->object().TransformPoint(point))));
        }
    }
    // The view as it stood at the beginning belongs to the content, with the room that the scene has left there.
    constexpr float room = 10;
    Vec2 half = panel->clipSize / 2.0f, start = panel->clipCenter + startOffset;
    Vec2 low = start - half, high = start + half;
    for (int axis = 0; axis < 2; axis++) {
        if (content.any() && content.low[axis] < low[axis]) {
            low[axis] = content.low[axis] - room;
        }
        if (content.any() && content.high[axis] > high[axis]) {
            high[axis] = content.high[axis] + room;
        }
    }
    Rect view = panel->clipRect();
    Vec2 back(WayBack(low.x, high.x, view.x, view.x + view.width, false),
              WayBack(low.y, high.y, view.y, view.y + view.height, true));
    return back * Vec2(object().localScale()) / units;
}

void DraggableCamera::Reset() {
    Stop();
    object().localPosition({0, 0, 0});
}

namespace {
float UnitsPerScreen(const Camera& camera) { return 2 * camera.size / (kScreenHeight * camera.viewport.height); }
}

void DraggableCamera::MoveContent(Vec2 movement) {
    if (auto camera = GetComponent<Camera>()) {
        object().position(object().position() - Vec3(movement * UnitsPerScreen(*camera), 0));
    }
}

Vec2 DraggableCamera::Beyond() const {
    auto camera = GetComponent<Camera>();
    Bounds bounds;
    for (const auto& area : areas) {
        auto collider = area && area->activeInHierarchy() ? area->GetComponent<Collider>() : nullptr;
        if (collider) {
            for (Vec2 corner : collider->Corners()) {
                bounds.Add(corner);
            }
        }
    }
    if (!camera || camera->size <= 0 || !bounds.any()) {
        return {0, 0};
    }
    Vec2 at = object().position(), half(camera->size * camera->aspect(), camera->size);
    return Vec2(WayBack(bounds.low.x, bounds.high.x, at.x - half.x, at.x + half.x, false),
                WayBack(bounds.low.y, bounds.high.y, at.y - half.y, at.y + half.y, true)) / UnitsPerScreen(*camera);
}
