/*
 * Adds a name plate, speech and visits to facilities to the walking cat of the base class. What a
 * cat says goes through ShowOnly, which lets one kind of display be seen at a time; words passed
 * to Hear wait in a queue that OnStep empties through ShowHeard. careFlag and the area fields, set
 * by the facility, decide how the cat is layered and whether its plate shows. Touches go on to the
 * base class for the own cat, while others open their profile.
 */
#include "social/ParadiseCatManager.h"

#include "engine/Collider.h"
#include "engine/Label.h"
#include "engine/Numbers.h"
#include "engine/Sprite.h"
#include "engine/Time.h"
#include "engine/Tween.h"
#include "social/ParadiseManager.h"
#include "social/ParadiseTextItem.h"
#include "social/StampLoader.h"

#include <algorithm>

COMPONENT(ParadiseCatManager)

namespace {
void Pop(SceneObject& shown) {
    shown.localScale({0.4f, 0.4f, 1});
    Tween::ScaleTo(shown, 1, {.duration = 0.35f, .curve = Curve::OutBack});
}
}

void ParadiseCatManager::SetProfile(const std::string& country, const std::string& name) {
    const AtlasRef flags = FindAtlas("flags");
    for (const Link<Sprite>& flag : flagSprites) {
        // A country without a picture, or a missing atlas, falls back to the sprite "none".
        flag->spriteName(flags && flags->Find(country) ? country : "none");
    }
    for (const Link<Label>& label : nameLabels) {
        label->text(name);
        if (isMyCat) {
            label->color({0.87f, 0.42f, 0.38f, 1});          // coral, to be found among many
        }
    }
    // The plate is as wide as the name.
    constexpr float flag = 30, edge = 12;
    // Measured after the text is set, and capped at the label's width so that a long name can't
    // stretch the plate further.
    const float wide = std::min(nameLabels[0]->printedSize().x, float(nameLabels[0]->width()));
    // For a name 100 wide, half is 77 and the plate 154. The flag's middle then lies at -53 and
    // the name's at 15.
    const float half = (edge + flag + wide + edge) / 2;
    plateCard->width(int(half * 2));
    const auto move = [](SceneObject& part, float x) { part.localPosition({x, 0, part.localPosition().z}); };
    move(flagSprites[0]->object(), edge + flag / 2 - half - 3);
    move(nameLabels[0]->object(), half - edge - wide / 2);
}

// ---------------------------------------------------------------------------------------------------------- how it moves

void ParadiseCatManager::SetTouchVelocity(Vec3 place, bool) {
    constexpr float runsFrom = 300;
    const Vec3 here = object().localPosition(), way{place.x - here.x, place.y - here.y, 0};
    const MotionType type = glm::length(way) > runsFrom ? MotionType::TouchRun : MotionType::TouchWalk;
    // The whole way is divided by the motion's own time, so a farther place gives a higher
    // velocity, not a longer motion. A way of exactly 300 is still walked.
    velocity = way / catMotion[std::size_t(type)].motionTime;
    SetDirection(velocity.x);
    ChangeMotion(type);
}

bool ParadiseCatManager::IsInside(Vec3 place) const { return ParadiseManager::CheckOutPlaza(place); }

void ParadiseCatManager::OnStep() {
    CatManager::OnStep();
    ShowHeard();
    if (plate) {
        plate->active(isMyCat || !careFlag);                 // a crowded bath has no room for names
    }
    if (ring) {
        ring->active(isMyCat && !careFlag);
    }
    if (waterline) {
        waterline->active(motionType == MotionType::HotSpring);
    }
}

void ParadiseCatManager::SetSortingOrder() {
    if (!sortingParent) {
        return;
    }
    if (!careFlag) {
        const Vec3 place = object().localPosition();
        // With careFlag set the depth is left alone, since EnterArea has put the cat at a depth
        // chosen by its facility.
        object().localPosition({place.x, place.y, place.y});           // of two that overlap, the lower one is touched
    }
    // Measured in the plaza's space, so the result also holds while the cat hangs under a
    // facility. At y -437 the order is 43.
    const int lower = RoundToInt(-sortingParent->InverseTransformPoint(object().position()).y);
    ShowSortingOrder(careFlag && useAreaSortingOrder ? areaSortingOrder : lower / 10, 0);
}

void ParadiseCatManager::EnterArea(SceneObject& parent, Vec3 place, MotionType motion) {
    // The parent comes first because place is given in its space.
    object().SetParent(&parent, false);
    object().localPosition(place);
    ChangeMotion(motion);
}

// --------------------------------------------------------------------------------------------------------- what it says

void ParadiseCatManager::ShowOnly(const Link<SceneObject>& shown) {
    // A timer still running from the last display would otherwise hide the new one too early:
    // shown again after 4 seconds, a stamp would vanish 1 second later.
    hiding.Stop();
    for (const Link<SceneObject>& other : {textParent, stampParent, Link<SceneObject>(emotionSprite->object()), profileObject}) {
        other->active(other == shown);
    }
    // Phrases leave the earlier balloons alone, so two can stand together. Anything else stops
    // them and gets a timer of its own.
    if (shown != textParent) {
        StopText();
        Pop(*shown);
        hiding = StartRoutine(HideLater(shown));
    }
}
Routine ParadiseCatManager::HideLater(Link<SceneObject> shown) {
    co_await Seconds(DispTime);
    shown->active(false);
}

// The newest one stands lowest, and the oldest one is used again.
void ParadiseCatManager::ShowText(const std::string& text) {
    if (text.empty()) {
        return;                                  // one phrase has no English
    }
    ShowOnly(textParent);
    auto next = std::ranges::find_if(textObjectList, [](const auto& item) { return !item->isUse; });
    // An idle balloon is preferred. If all are busy, the first and so oldest is taken once there
    // are TextNum of them; below that, next stays at the end and a copy is made.
    if (next == textObjectList.end() && int(textObjectList.size()) >= TextNum) {
        next = textObjectList.begin();
    }
    Link<ParadiseTextItem> balloon;
    if (next == textObjectList.end()) {
        balloon = textObjectBase->object().Copy().GetComponent<ParadiseTextItem>();
    } else {
        balloon = *next;
        // Taken out here and added at the back, which keeps the list in order of age. The link is
        // copied before, as erase makes the iterator invalid.
        textObjectList.erase(next);
    }
    textObjectList.push_back(balloon);
    balloon->Initialize(text);
    for (std::size_t i = 0; i < textObjectList.size(); i++) {
        SceneObject& one = textObjectList[i]->object();
        const Vec3 place = one.localPosition();
        // With A and B both busy, a third phrase reuses A: the list becomes B, A, with B at 60 and
        // A at 0.
        one.localPosition({place.x, TextSpan * float(textObjectList.size() - 1 - i), place.z});
    }
}
void ParadiseCatManager::StopText() {
    for (const Link<ParadiseTextItem>& item : textObjectList) {
        item->Stop();
    }
}

void ParadiseCatManager::Hear(std::function<void()> shown) {
    constexpr std::size_t most = 3;              // who says more at once isn't listened to
    if (heard.size() < most) {
        heard.push_back(std::move(shown));
    }
}
void ParadiseCatManager::ShowHeard() {
    constexpr float rest = 0.5f;
    // It runs on below 0 in silence, so the first word after a pause is shown at once.
    talks -= Time::delta();
    if (talks <= 0 && !heard.empty()) {
        // Moved out and erased before the call, so the queue is already in order if the function
        // itself calls Hear.
        const auto shown = std::move(heard.front());
        heard.erase(heard.begin());
        talks = rest;
        shown();
    }
}

void ParadiseCatManager::ShowStamp(int id) {
    stampLoader->Load(id);
    ShowOnly(stampParent);
}
void ParadiseCatManager::ShowEmotion(int id) {
    emotionSprite->spriteName("Emotion_" + NumberText(id));
    ShowOnly(emotionSprite->object());
}
void ParadiseCatManager::ShowProfile() { ShowOnly(profileObject); }

void ParadiseCatManager::SetMyCatObject(bool shown) {
    myCatObject->active(shown);
    if (shown) {
        // Runs apart from hiding, so a balloon or stamp shown meanwhile doesn't cut it short.
        StartRoutine(HideLater(myCatObject));
    }
}

// -------------------------------------------------------------------------------------------------------------- fingers
// The own cat is stroked and carried as at home; a tap on another one tells whose it is.

void ParadiseCatManager::TouchEventDown() {
    isProfileTouch = !isMyCat;
    if (isMyCat) {
        CatManager::TouchEventDown();
    }
}
void ParadiseCatManager::TouchEventMove() {
    // A finger that moves is no tap, so lifting it won't open the profile.
    isProfileTouch = false;
    if (isMyCat) {
        CatManager::TouchEventMove();
    }
}
void ParadiseCatManager::TouchEventStationary() {
    if (isMyCat) {
        CatManager::TouchEventStationary();
    }
}
void ParadiseCatManager::TouchEventUp() {
    if (isMyCat) {
        CatManager::TouchEventUp();
    } else if (std::exchange(isProfileTouch, false)) {
        ShowProfile();
    }
}
void ParadiseCatManager::InitStationary() {
    // Read before the base call, which may change it. Only a cat that was being held reports its
    // new place to the manager.
    const bool held = catchFlag;
    CatManager::InitStationary();
    if (held && paradiseManager) {
        paradiseManager->MoveMyCat(object().localPosition());
    }
}
