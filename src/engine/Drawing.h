// What is drawn, in which order. Every component that can be seen is a Drawable; Drawing keeps the shown ones in order
// and paints them: camera, queue (panels take queues), depth or sorting order, z (smaller is nearer), place in the tree.
#pragma once

#include "engine/Component.h"

#include <compare>

class Camera;
class Canvas;
class Panel;
struct Placement;

// One camera's look at the world, while it is painted.
struct View {
    Canvas& canvas;
    Vec2 scale, offset;              // from the world to the canvas
    float alpha = 1;                 // of the panels above what is being drawn

    struct Axes {                    // an object's own x and y on the canvas
        Vec2 x, y, origin;
        Vec2 At(Vec2 point) const {
            return {origin.x + x.x * point.x + y.x * point.y, origin.y + x.y * point.x + y.y * point.y};
        }
    };
    Axes On(const Placement& world) const {
        return {{world.x.x * scale.x, world.x.y * scale.y},
                {world.y.x * scale.x, world.y.y * scale.y},
                {world.origin.x * scale.x + offset.x, world.origin.y * scale.y + offset.y}};
    }
};

// Who draws an object.
struct Drawers {
    Panel* panel = nullptr;          // the nearest one above
    std::uint32_t cameras = 0;       // a bit for each
};

class Drawable : public Component {
public:
    // Who overrides these calls them, or is not seen.
    void OnEnable() override { ComeIntoView(); }
    void OnDisable() override { LeaveView(); }

protected:
    friend class Drawing;
    void ComeIntoView();             // from here on Draw is called for each picture
    void LeaveView();
    virtual void Draw(View& view) = 0;
    // The depth of widgets, the sorting order of sprites and particles: one number line.
    int order() const { return ownOrder; }
    void order(int value);
    void queue(int value);           // 0: that of the panel above

private:
    int ownOrder = 0, ownQueue = 0;
    Drawers drawers;
    int place = -1;                  // in Drawing's list
};

class Drawing {
public:
    static void Paint(Canvas& canvas, const SceneObject* only = nullptr);        // the whole screen, or what stands below an object

    // Where an object stands in the drawing order: greater is drawn later. Touches go to the greatest. An object
    // without anything to see counts as if it had a widget of this depth.
    struct Place {
        int camera;
        std::uint64_t front, back;
        auto operator<=>(const Place&) const = default;
    };
    static Place PlaceOf(const SceneObject& object, int depthOtherwise = 0);

private:
    friend class Drawable;
    friend class Panel;
    friend class Camera;
    static void Add(Drawable& drawable);
    static void Remove(Drawable& drawable);
    static void Add(Panel& panel);
    static void Remove(Panel& panel);
    static void Add(Camera& camera);
    static void Remove(Camera& camera);
    static void Stale();                                 // panels or cameras changed
    static void Gather();
    static void Sort();
    static void PaintInOrder(Canvas& canvas, const SceneObject* only);
    static Drawers DrawersOf(const SceneObject& object);
    static const std::vector<Camera*>& Cameras();        // in their order
};
