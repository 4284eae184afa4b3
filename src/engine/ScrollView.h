// A list that scrolls, on the object of the panel that cuts it off:
//
//     "Panel": { "clipSize": [400, 500] }, "ScrollView": {}
//
// A finger drags it from anywhere within that panel. The panel moves one way and its clip offset the other, so both together
// say how far it is scrolled. It begins where the scene has put it.
#pragma once

#include "engine/Scrolling.h"

#include <optional>

class ScrollView : public Scrolling {
public:
    void Reset();                   // to where it began, at rest
    void Scroll(Vec2 way);          // moves the content so far, in units of its parent …
    void ScrollWithin(Vec2 way);    // … or to its end

    FIELDS(ScrollView)
    CALLS(ScrollView, Reset)

    void OnWake() override;

protected:
    void MoveContent(Vec2 movement) override;
    Vec2 Beyond() const override;

private:
    Vec2 UnitsPerScreen() const;    // of the panel's parent
    std::optional<Vec3> startPlace;             // none before it has woken: then it stands there
    Vec2 startOffset{0, 0};
};

// Moves a camera instead of a list. The view stays within the shown ones of the areas; where it is larger, it keeps to
// their upper left corner.
class DraggableCamera : public Scrolling {
public:
    std::vector<Link<SceneObject>> areas;       // with a Collider each
    void Reset();                               // to (0, 0, 0) below its parent

    FIELDS(DraggableCamera, areas)
    CALLS(DraggableCamera, Reset)

protected:
    void MoveContent(Vec2 movement) override;
    Vec2 Beyond() const override;
};
