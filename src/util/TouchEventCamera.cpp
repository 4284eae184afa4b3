/*
 * Finds out what a finger does to the object under it and calls a method of that object by name.
 * UpdateEvent asks GetEvent, which copies the first usable touch and lets the judges decide in
 * turn; they share Hits, which picks the object and leaves it in hit. A manager can drive several
 * cameras in the order of its list. Flick is independent of this and drags its own object by a
 * pivot.
 */
#include "util/TouchEventCamera.h"

#include "engine/Camera.h"
#include "engine/Collider.h"
#include "engine/Time.h"

#include <algorithm>

// Before the steps of those who are told.
COMPONENT(TouchEventCamera, stepOrder = -100)
COMPONENT(TouchEventCameraManager, stepOrder = -100)
COMPONENT(Velmora::Scenic::Finger::Flick)

void TouchEventCamera::OnWake() {
    if (!targetCamera) {
        targetCamera = GetComponent<Camera>();
    }
}

void TouchEventCamera::UpdateEvent(bool manage) {
    // The component's own step passes false and a manager passes true. Only the call that fits the
    // flag goes on, so a managed camera doesn't also report by itself.
    if (manage != managed) {
        return;
    }
    event = GetEvent();
    // Indexed by Event, so both orders must agree: Down is 2 and gives "TouchEventDown".
    static const char* names[] = {"", "", "Down", "Stationary", "Move", "Up"};
    if (event > Event::Wait && hit) {
        const Input::Telling telling(touch);
        Send(hit->object(), std::string(MethodName) + names[int(event)]);
    }
}

TouchEventCamera::Event TouchEventCamera::GetEvent() {
    const auto& touches = Input::touches();
    auto live = std::find_if(touches.begin(), touches.end(),              // the wheel's fingers tap nothing
                             [](const ::Touch& one) { return one.phase != TouchPhase::Cancelled && !one.pinch; });
    if (live == touches.end() || !targetCamera) {
        return Event::Wait;
    }
    touch = *live;
    // The first judge with an answer wins. Stationary is asked before Move, so a finger that moves
    // only slightly still counts as resting.
    for (auto judge : {&TouchEventCamera::JudgeDown, &TouchEventCamera::JudgeUp, &TouchEventCamera::JudgeStationary,
                       &TouchEventCamera::JudgeMove}) {
        if (Event found = (this->*judge)(); found != Event::None) {
            return found;
        }
    }
    return Event::Wait;
}

// A phase that isn't asked for leaves hit as it was and only clears admit.
bool TouchEventCamera::Hits(std::initializer_list<TouchPhase> phases) {
    bool asked = !Input::touches().empty() && std::find(phases.begin(), phases.end(), touch.phase) != phases.end();
    if (asked) {
        const bool seen = targetCamera && !(besideWidgets && Picking::OverWidget(touch.place));
        hit = seen ? Picking::At(touch.place, targetCamera.get()) : nullptr;
    }
    admit = asked && hit;
    return admit;
}

TouchEventCamera::Event TouchEventCamera::JudgeDown() {
    if (!Hits({TouchPhase::Began})) {
        return Event::None;
    }
    oldScreenPosition = Vec3(touch.place, 0);
    return Event::Down;
}
TouchEventCamera::Event TouchEventCamera::JudgeUp() { return Hits({TouchPhase::Ended}) ? Event::Up : Event::None; }
TouchEventCamera::Event TouchEventCamera::JudgeStationary() {
    if (!Hits({TouchPhase::Stationary, TouchPhase::Moved})) {
        return Event::None;
    }
    // Measured from where the finger came down, not from the last step, so a slow drag becomes a
    // Move too. On a height of 1000, a way of 40 gives 0.04 and is Stationary, 60 gives 0.06 and
    // is Move.
    float way = glm::length(touch.place - Vec2(oldScreenPosition)) / kScreenHeight;
    return way <= StationaryAdjust ? Event::Stationary : Event::Move;
}
TouchEventCamera::Event TouchEventCamera::JudgeMove() { return Hits({TouchPhase::Moved}) ? Event::Move : Event::None; }

void TouchEventCameraManager::OnStep() {
    for (std::size_t i = 0; i < touchEventCameraList.size(); i++) {
        if (touchEventCameraList[i]) {
            touchEventCameraList[i]->UpdateEvent(true);
        }
    }
}

namespace Velmora::Scenic::Finger {
void Flick::OnStep() {
    if (!mainCamera) {
        mainCamera = ::Camera::main();
    }
    TouchFlick(0);
}

void Flick::TouchFlick(int index) {
    const auto& touches = Input::touches();
    bool touched = index < int(touches.size());
    if (offset) {
        Vec3 way = finishPosition - offset->position();
        // With speed 5 and a step of 0.02 seconds the pivot goes a tenth of what is left. The
        // upper limit of 1 keeps a long step from overshooting.
        offset->position(offset->position() + way * std::clamp(Time::delta() * speed, 0.0f, 1.0f));
        if (!touched && glm::length(finishPosition - offset->position()) <= 0.01f) {      // it has arrived, let go
            // The object must leave the pivot before the pivot is destroyed.
            object().parent(offset->parent());
            offset->Destroy();
        }
    }
    if (!touched || !mainCamera) {
        return;
    }
    const ::Touch& touch = touches[std::size_t(index)];
    Vec3 point = mainCamera->ScreenToWorld(touch.place);
    if (touch.phase == TouchPhase::Began) {
        if (!offset) {
            offset = SceneObject::Create("Offset", object().parent());
        }
        // Taken off first, so that the pivot's jump to the finger doesn't carry the object along;
        // then it is hung up again.
        object().parent(offset->parent());
        offset->position(point);
        object().parent(offset.get());
        finishPosition = point;
    } else if (offset) {
        finishPosition = point;
    }
}
}
