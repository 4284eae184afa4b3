#include "room/PlayThing.h"

#include "app/SoundManager.h"
#include "engine/Animator.h"
#include "engine/Random.h"
#include "engine/Time.h"
#include "town/FurnitureManager.h"
#include "town/StationaryMove.h"

#include <algorithm>

COMPONENT(PlayThing)

using enum CatManager::MotionType;

bool PlayThing::Play(CatManager& cat, bool came) {
    constexpr int percentage = 50;
    constexpr float beside = 30;
    const Link<PlayThing> aim = std::exchange(cat.goesTo, nullptr);
    if (came) {
        const bool free = aim && aim->Invites(cat);
        if (free) {
            aim->Begin(cat);
        }
        return free;
    }
    for (const Link<PlayThing>& one : all) {
        if (!one || !one->Invites(cat) || Random::Range(0, 100) >= percentage) {
            continue;
        }
        const Vec3 place = one->Entry(cat);
        if (glm::distance(Vec2(place), Vec2(cat.object().localPosition())) < beside) {
            one->Begin(cat);
        } else {
            cat.SetTouchVelocity(cat.object().parent()->TransformPoint(place), false);
            cat.goesTo = one;
        }
        return true;
    }
    return false;
}

bool PlayThing::Gives(FeelingType need) {
    return std::ranges::any_of(all, [need](const Link<PlayThing>& one) { return one && one->need == need; });
}

bool PlayThing::IsUsed() const { return user && user->playThing.get() == this; }

bool PlayThing::Invites(const CatManager& cat) const {
    constexpr Vec2 sees{260, 140};
    if (!thing || !cat.cageManager || IsUsed() || thing->stationaryMove->catchFlag || Time::seconds < cat.playsAgain) {
        return false;
    }
    const Vec3 way = thing->object().localPosition() - cat.object().localPosition();
    return std::abs(way.x) < sees.x && std::abs(way.y) < sees.y;
}

Vec3 PlayThing::Entry(const CatManager& cat) const {
    const Vec3 place = thing->object().localPosition() + Vec3(thing->mirrored() ? -entry.x : entry.x, entry.y, 0);
    return cat.IsInside(place) ? place : cat.Beside(*thing);
}
int PlayThing::sortingOrder() const { return thing ? thing->stationaryMove->furnitureSortingOrder : 0; }

void PlayThing::Begin(CatManager& cat) {
    cat.ChangeMotion(motion);
    user = cat;
    cat.playThing = *this;
    cat.SetReverce(thing->mirrored());
    animator->Play("run", 0);
    cat.HopTo(cat.object().parent()->InverseTransformPoint(seat->position()));
    cat.AnswerFeeling(need);
    soundTime = 1;
}

void PlayThing::Leave(CatManager& cat) {
    constexpr double rests = 20;
    cat.playsAgain = Time::seconds + rests;
    const Vec3 here = cat.object().localPosition();
    cat.HopTo(cat.FindRoom(thing && (!through || !cat.IsInside(here)) ? Entry(cat) : here));
    animator->Play("stop");
}

void PlayThing::OnStep() {
    if (!IsUsed()) {
        return;
    }
    user->object().localPosition(user->object().parent()->InverseTransformPoint(seat->position()));
    soundTime += Time::delta();
    if (soundTime >= 1 && !sound.empty()) {
        soundTime = 0;
        SoundManager::PlaySE(sound);
    }
    if (animator->time() >= 1 && motion == Hurdle) {
        user->ChangeMotion(Stroke);
    } else if (animator->time() >= 1) {
        animator->Play("run");                       // again, after a tap
    }
    if (motion == DrinkWater && thing->stationaryMove->catchFlag) {
        user->ChangeMotion(Angry);                   // that was its water
        SoundManager::PlaySE("Cry");
    }
}

void PlayThing::OnEnable() {
    thing = object().GetComponentAbove<FurnitureManager>();
    all.emplace_back(*this);
}
void PlayThing::OnDisable() {
    std::erase_if(all, [this](const Link<PlayThing>& one) { return !one || one.get() == this; });
    if (IsUsed()) {
        user->ChangeMotion(None);
    }
}
