#include "room/EmptyCollision.h"

#include "engine/Collider.h"
#include "engine/Input.h"
#include "engine/Time.h"
#include "room/CageManager.h"

COMPONENT(EmptyCollision)

void EmptyCollision::TouchEventDown() {
    if (!cageManager || cageManager->CheckWindowOpen()) {
        return;
    }
    if (touchFlag) {
        cageManager->DoubleTouch(Picking::ToWorld(object(), Input::pointer()));
    }
    touchFlag = !touchFlag;
    noneTouchTime = 0;
}

void EmptyCollision::OnStep() {
    if (touchFlag && (noneTouchTime += Time::delta()) >= DoubleTouchForgiveTime) {
        touchFlag = false;
    }
}
