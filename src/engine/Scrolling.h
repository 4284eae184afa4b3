// What a finger can drag along: ScrollView and DraggableCamera. It follows the finger, glides on when let go, and
// springs back from beyond its ends. Everything that stands on it hands it the drags that it does not answer itself;
// elsewhere a DragArea does.
#pragma once

#include "engine/Component.h"
#include "engine/Input.h"

class Scrolling : public Component {
public:
    bool horizontal = false, vertical = true;
    float glide = 0.95f;            // what is left of its speed after each step

    void Stop();                    // drops its speed and its way back
    void Turn(Vec2 notches);        // by the mouse wheel, up and to the right. It stops at the ends
    bool moving() const { return finger || speed != Vec2(0, 0) || springing || turned != Vec2(0, 0); }

    FIELDS(Scrolling, horizontal, vertical, glide)
    CALLS(Scrolling, Stop)

    // For Picking: a finger came down (true: it caught it moving, which is no click), moved, and went.
    bool Hold();
    void Drag(Vec2 movement);
    void LetGo();

    void OnStep() override;
    void OnDisable() override { Stop(); }

protected:
    // In units of the screen. Beyond: how far the content must move to stand within its ends again.
    virtual void MoveContent(Vec2 movement) = 0;
    virtual Vec2 Beyond() const = 0;

private:
    Vec2 Along(Vec2 way) const;     // only the axes that it scrolls on
    void FollowWheel();
    Vec2 speed{0, 0}, dragged{0, 0}, turned{0, 0};      // turned: the way that the wheel still wants
    Finger finger;                  // that holds it
    bool springing = false;
};

// Hands its drags to something that stands elsewhere.
class DragArea : public Component {
public:
    Link<Scrolling> drags;
    FIELDS(DragArea, drags)
};
