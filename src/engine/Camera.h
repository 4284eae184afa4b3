// Shows a part of the world on the screen, or on a part of the screen. The world is flat to it: x and y count, and z
// only orders. A scene without cameras is shown as if one stood at its origin with these values.
#pragma once

#include "engine/Component.h"

#include <vector>

class Canvas;

class Camera : public Component {
public:
    float size = kScreenHeight / 2;       // half the height of what it shows, in world units
    Rect viewport{0, 0, 1, 1};            // where on the screen, in fractions
    int order() const { return ownOrder; }               // higher ones draw over lower ones
    void order(int value);
    Color background{0, 0, 0, 0};         // fills the viewport first

    // The objects whose trees it draws. Without any it draws everything that no camera names. An object belongs to the
    // nearest one above it that is named.
    const std::vector<Link<SceneObject>>& draws() const { return roots; }
    void draws(std::vector<Link<SceneObject>> objects);

    float aspect() const;                 // width / height of its picture
    Vec2 WorldToScreen(Vec3 point) const;                // in design units
    Vec3 ScreenToWorld(Vec2 point) const;                // at z 0
    Vec2 WorldToViewport(Vec3 point) const;              // 0 to 1 over its picture
    Vec3 ViewportToWorld(Vec2 point) const;

    static Camera* main();                // the lowest that is shown; none in a scene without cameras
    // The one that draws an object, the topmost if there are several; none: it is drawn without a camera, or not at all.
    static Camera* Of(const SceneObject& object);
    bool Shows(const SceneObject& object) const;

    FIELDS(Camera, size, viewport, order, background, draws)

    void OnWake() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnDestroy() override;

private:
    friend class Drawing;
    std::vector<Link<SceneObject>> roots;
    int ownOrder = 0;
};
