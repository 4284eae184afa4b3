// Tells the objects that a camera shows of the finger on them: TouchEventDown, TouchEventStationary, TouchEventMove and
// TouchEventUp, by name. It looks anew in every step and tells whatever is there, so an object that the finger has left
// never hears its Up. Only the first finger counts.
#pragma once

#include "engine/Component.h"
#include "engine/Input.h"

class Camera;
class Collider;

class TouchEventCamera : public Component {
public:
    enum class Event { None, Wait, Down, Stationary, Move, Up };
    static constexpr const char* MethodName = "TouchEvent";
    static constexpr float StationaryAdjust = 0.05f;     // of the screen's height, from where the finger came down

    bool managed = false;                                // a manager asks it, in the order of its list

    void UpdateEvent(bool manage);
    Event GetEvent();
    Event JudgeDown();
    Event JudgeUp();
    Event JudgeStationary();
    Event JudgeMove();

    Link<Camera> targetCamera;
    bool besideWidgets = false;                          // a finger on the interface doesn't reach through it
    Event event = Event::None;
    Link<Collider> hit;
    Vec3 oldScreenPosition{0, 0, 0};                     // of the last Down
    bool admit = false;                                  // whether something was hit

    FIELDS(TouchEventCamera, managed, targetCamera, besideWidgets)

    void OnWake() override;
    void OnStep() override { UpdateEvent(false); }

private:
    bool Hits(std::initializer_list<TouchPhase> phases);
    ::Touch touch{};
};

class [[maybe_unused]] TouchEventCameraManager : public Component {
public:
    std::vector<Link<TouchEventCamera>> touchEventCameraList;
    FIELDS(TouchEventCameraManager, touchEventCameraList)
    void OnStep() override;
};

namespace Velmora::Scenic::Touch {
using ::TouchEventCamera;
using ::TouchEventCameraManager;
}

// Lets a finger drag an object, which follows softly: it hangs under a pivot that moves after the finger.
namespace Velmora::Scenic::Finger {
class [[maybe_unused]] Flick : public Component {
public:
    Link<::Camera> mainCamera;
    Link<SceneObject> offset;                            // the pivot
    float speed = 0;                                     // the share of the way that it goes in a second
    Vec3 finishPosition{0, 0, 0};

    void TouchFlick(int index);

    FIELDS(Flick, mainCamera, offset, speed, finishPosition)

    void OnStep() override;
};
}
