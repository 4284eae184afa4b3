/*
 * Pairs taps on the floor into double taps, and on release forgets the furniture touched last,
 * except during the city tutorial.
 */
#include "room/EmptyCollision.h"

#include "engine/Collider.h"
#include "engine/Input.h"
#include "engine/Time.h"
#include "room/CageManager.h"
#include "room/CityTutorial.h"
#include "town/FurnitureManager.h"

COMPONENT(EmptyCollision)

void EmptyCollision::TouchEventDown() {
    if (!cageManager || cageManager->CheckWindowOpen()) {
        return;
    }
    isTouch = true;
    if (touchFlag) {
        cageManager->DoubleTouch(Picking::ToWorld(object(), Input::pointer()));
    }
    // A second tap clears the flag, so of three quick taps the third starts a new pair instead of
    // calling again.
    touchFlag = !touchFlag;
    noneTouchTime = 0;
}

void EmptyCollision::TouchEventUp() {
    if (std::exchange(isTouch, false) && !CityTutorial::Tutorial) {
        FurnitureManager::touchEventDownFurniture = nullptr;
    }
}

void EmptyCollision::OnStep() {
    if (touchFlag && (noneTouchTime += Time::delta()) >= DoubleTouchForgiveTime) {
        touchFlag = false;
    }
}
