#include "engine/Camera.h"

#include "engine/Drawing.h"

#include <algorithm>

COMPONENT(Camera)

void Camera::order(int value) {
    ownOrder = value;
    Drawing::Stale();
}
void Camera::draws(std::vector<Link<SceneObject>> objects) {
    roots = std::move(objects);
    Drawing::Stale();
}

float Camera::aspect() const { return kScreenWidth * viewport.width / (kScreenHeight * viewport.height); }

Vec2 Camera::WorldToViewport(Vec3 point) const {
    Vec3 from = point - object().position();
    return {0.5f + from.x / (2 * size * aspect()), 0.5f + from.y / (2 * size)};
}
Vec3 Camera::ViewportToWorld(Vec2 point) const {
    Vec3 at = object().position();
    return {at.x + (point.x - 0.5f) * 2 * size * aspect(), at.y + (point.y - 0.5f) * 2 * size, 0};
}
Vec2 Camera::WorldToScreen(Vec3 point) const {
    Vec2 share = WorldToViewport(point);
    return {(viewport.x + share.x * viewport.width) * kScreenWidth, (viewport.y + share.y * viewport.height) * kScreenHeight};
}
Vec3 Camera::ScreenToWorld(Vec2 point) const {
    return ViewportToWorld({(point.x / kScreenWidth - viewport.x) / viewport.width,
                            (point.y / kScreenHeight - viewport.y) / viewport.height});
}

Camera* Camera::main() {
    for (Camera* camera : Drawing::Cameras()) {
        if (camera->activeAndEnabled()) {
            return camera;
        }
    }
    return nullptr;
}
Camera* Camera::Of(const SceneObject& object) {
    auto& all = Drawing::Cameras();
    const std::uint32_t bits = Drawing::DrawersOf(object).cameras;
    for (std::size_t i = all.size(); i-- > 0;) {
        if ((bits >> i & 1) && all[i]->activeAndEnabled()) {
            return all[i];
        }
    }
    return nullptr;
}
bool Camera::Shows(const SceneObject& object) const {
    auto& all = Drawing::Cameras();
    const std::uint32_t bits = Drawing::DrawersOf(object).cameras;
    return activeAndEnabled() && bits >> (std::find(all.begin(), all.end(), this) - all.begin()) & 1;
}

// A camera that is switched off keeps its objects: nobody else draws them meanwhile.
void Camera::OnWake() { Drawing::Add(*this); }
void Camera::OnEnable() { Drawing::Stale(); }
void Camera::OnDisable() { Drawing::Stale(); }
void Camera::OnDestroy() { Drawing::Remove(*this); }
