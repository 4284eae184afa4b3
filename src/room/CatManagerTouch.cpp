// How an animal answers the finger: a touch strokes it (CatManagerCare.cpp), a finger that rests picks it up, two taps call
// it. And how it answers toys.
#include "app/SoundManager.h"
#include "data/SaveData.h"
#include "engine/Animator.h"
#include "engine/Collider.h"
#include "engine/Input.h"
#include "engine/Time.h"
#include "room/CageManager.h"
#include "room/CatManager.h"
#include "room/FeatherToyManager.h"
#include "room/TouchMove.h"
#include "social/PostManager.h"
#include "town/EmergencyOrderManager.h"
#include "town/ReadyFlag.h"
#include "town/SelectVegetables.h"
#include "town/StationaryMove.h"

#include <algorithm>

namespace {
using enum CatManager::MotionType;
constexpr CatManager::MotionType kStroked[] = {Stroke, WakeUp, StrokeStomach, Angry, Hurdle, FatAngry,
                                               Wheel, Slide, Swing, FeatherToy};
constexpr CatManager::MotionType kBusy[] = {Stroke, Eat, WakeUp, StrokeStomach, DrinkWater, Angry, Hurdle, FatAngry,
                                            FatNone, FatWalk, Wheel, GiveUp, House, Slide, Swing, Sleep};
template <class List> bool Contains(const List& list, CatManager::MotionType type) {
    return std::ranges::find(list, type) != std::end(list);
}
}

bool CatManager::BusyWithStroke() const {
    return Contains(kStroked, motionType) || (careFlag && !PostManager::Visiting());
}
bool CatManager::CheckDoubleTouchCome() const { return !careFlag && !catchFlag && !Contains(kBusy, motionType); }
bool CatManager::CheckCatchAll() const { return cageManager && cageManager->CheckCatsCatch(); }
bool CatManager::RoomRefuses() const { return !iconFlag && cageManager && cageManager->CheckWindowOpen(); }

void CatManager::TouchEventDown() {
    if (RoomRefuses() || FeatherToyManager::IsPress || StationaryMove::TouchMessage) {
        return;
    }
    count = 0;
    finger = Input::finger();                        // it may be picked up while it purrs
    if (!iconFlag && !BusyWithStroke()) {
        SetStroke();
    }
}

// Rubbing a cat strokes it again whenever it has enjoyed the last one.
void CatManager::TouchEventMove() {
    if (ReadyFlag::Swipes() || SelectVegetables::CropData) {         // it plants or harvests
        return;
    }
    if (catchFlag || BusyWithStroke() || RoomRefuses() || CheckCatchAll() ||
        (cageManager && cageManager->CheckItemCatch())) {
        return;
    }
    if (FeatherToyManager::IsPress) {
        if (identityNo >= 0 && FeatherToyManager::Instance) {        // somebody else's cat has toys at home
            FeatherToyManager::Instance->Use(*this);
        }
        return;
    }
    count = 0;
    if (!iconFlag && !StationaryMove::TouchMessage) {
        SetStroke();
    }
}

void CatManager::TouchEventStationary() {
    constexpr float limit = 0.5f;
    if (catchFlag || !finger || careFlag || motionType == Hurdle || RoomRefuses() || CheckCatchAll() ||
        (cageManager && cageManager->CheckItemCatch())) {
        count = 0;
        return;
    }
    count += Time::delta();
    if (count >= limit) {
        SetStationary();
    }
}

void CatManager::TouchEventUp() {
    if (BusyWithStroke() || RoomRefuses()) {
        return;
    }
    InitStationary();
}

void CatManager::SetStationary() {
    count = 0;
    if (iconFlag) {
        return;
    }
    catchFlag = true;
    TouchMove::Catch(finger);
    ChangeMotion(Catch);
    SoundManager::PlaySE("AnimalCatch");
}

void CatManager::InitStationary() {
    count = 0;
    if (iconFlag) {
        return;
    }
    if (std::exchange(catchFlag, false)) {
        SoundManager::PlaySE("AnimalRelease");
    }
    if (!careFlag) {
        ChangeMotion(fatFlag ? FatNone : None);
    }
}

void CatManager::UpdateHeld() {
    const Touch* touch = finger.touch();
    if (!touch) {
        InitStationary();
        return;
    }
    SetCatchPosition(touch->place);
    StepFrames();
    SetSortingOrder();
    CheckCollisionWall();
}

void CatManager::SetCatchPosition(Vec2 touchPos) {
    if (!object().parent()) {
        return;
    }
    constexpr float neck = 84;                   // it hangs by its neck, below the finger
    const Vec3 point = Picking::ToLocal(*object().parent(), touchPos) - Vec3(0, neck * Scale, 0);
    if (IsInside(point)) {
        object().localPosition({point.x, point.y, object().localPosition().z});
    }
}

void CatManager::SetTouchVelocity(Vec3 touchPos, bool checkLoveMax) {
    constexpr float runsFrom = 300, fastest = 450;
    if (visitorFlag && !EmergencyOrderManager::IsCheck) {
        return;
    }
    const Vec3 here = object().localPosition();
    const Vec3 there = object().parent() ? object().parent()->InverseTransformPoint(touchPos) : touchPos;
    const Vec3 way{there.x - here.x, there.y - here.y, 0};
    const MotionType type = glm::length(way) > runsFrom ? TouchRun : TouchWalk;
    velocity = way / catMotion[std::size_t(type)].motionTime;
    if (const float speed = glm::length(velocity); speed > fastest) {
        velocity *= fastest / speed;
    }
    SetDirection(velocity.x);
    ChangeMotion(type);
    goesTo = nullptr;                            // it has been called away
}

// ---------------------------------------------------------------------------------------------------------------- toys

void CatManager::SetExclamationLabel(bool disp) {
    if (exclamationSprite) {
        exclamationSprite->object().active(false);
        exclamationSprite->object().active(disp);        // hops up anew
    }
}

void CatManager::SetToy(Vec3 toyPos) {
    SetDirection(toyPos.x - object().localPosition().x);
    if (!toySeeFlag) {
        ChangeMotion(SeeToy);
    }
}

void CatManager::SetTouchVelocityToy(Vec3 toyPos) {
    constexpr float beside = 30, above = 50, seconds = 0.3f;
    const Vec3 here = object().localPosition(), size = CatScale().localScale();
    const float side = toyPos.x > here.x ? 1 : -1;
    const Vec2 share = Vec2(1) - (Vec2(1) - Vec2(size)) * 0.5f;          // a small one stands nearer
    const Vec2 goal = Vec2(toyPos) + Vec2(-side * beside, above) * share;
    catMotion[std::size_t(ChaseToy)].motionTime = seconds;
    velocity = Vec3(goal - Vec2(here), 0) / seconds;
    SetDirection(side);
    ChangeMotion(ChaseToy);
    AnswerFeeling(FeelingType::Wheel);
}

void CatManager::SetFeatherToyMotion(const Mst_Feather_Toy* toy) {
    if (!toy) {
        return;
    }
    if (featherToySprite) {
        featherToySprite->picture(FindPicture(FeatherToyManager::GetSpritePath(toy->id)));
    }
    ChangeMotion(FeatherToy);
    AnswerFeeling(FeelingType::Wheel);
}
