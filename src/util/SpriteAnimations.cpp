/*
 * Advances sprite pictures by adding up frame times in OnStep. SimpleAnimation walks a list of
 * frames that its subclasses supply, while QuilSpriteAnimation counts through numbered pictures of
 * a pattern and can pass on to the next pattern. Both change at most one frame a step and drop the
 * time left over.
 */
#include "util/SpriteAnimations.h"

#include "engine/Random.h"
#include "engine/Sprite.h"
#include "engine/Time.h"

COMPONENT(Velm::SimpleAnimation)
COMPONENT(Velm::QuilSpriteSimpleAnimation)
COMPONENT(Velm::Quil2DSpriteSimpleAnimation)
COMPONENT(Velm::QuilSpriteAnimation)

namespace Velm {
void SimpleAnimation::OnEnable() { ShowFrom(0); }

void SimpleAnimation::ShowFrom(int index) {
    // When only empty frames remain, the index ends at FrameCount(): the sprite keeps its picture
    // and OnStep rests until the next enabling.
    while (index < FrameCount() && IsEmpty(index)) {
        index++;
    }
    currentIndex = index;
    elapsed = 0;
    if (index < FrameCount() && sprite) {
        ShowFrame(index);
        if (makePixelPerfect) {
            sprite->MakePixelPerfect();
        }
    }
}

void SimpleAnimation::OnStep() {
    if (!play || !sprite || currentIndex >= FrameCount()) {
        return;
    }
    elapsed += Time::delta();
    constexpr float sameMoment = 1e-5f;
    // Summed deltas can fall a hair short of the frame time; without the tolerance the frame would
    // stay a whole step longer.
    if (elapsed < FrameTime(currentIndex) - sameMoment) {
        return;
    }
    bool last = currentIndex + 1 >= FrameCount();
    ShowFrom(!last ? currentIndex + 1 : roop ? 0 : currentIndex);
}

void QuilSpriteSimpleAnimation::ShowFrame(int index) { sprite->spriteName(statusList[index].spriteName); }
void Quil2DSpriteSimpleAnimation::ShowFrame(int index) { sprite->picture(statusList[index].sprite); }

// ---------------------------------------------------------------------------------------------------------- patterns

int QuilSpriteAnimation::ChangeAnimation(const std::string& name) {
    for (std::size_t i = 0; i < patternList.size(); i++) {
        if (patternList[i].patternName == name) {
            ChangeAnimation(int(i));
            return int(i);
        }
    }
    // An unknown name changes nothing. At wake this leaves currentPattern at -1, which keeps
    // OnStep idle.
    return 0;
}
// orderCount is not touched: after a jump by hand from pattern 0 to 3, the order goes on with 1.
void QuilSpriteAnimation::ChangeAnimation(int index) {
    if (index >= 0 && index < int(patternList.size())) {
        animationCount = 0;
        animationSpeed = 0;
        currentPattern = index;
        ShowFrame();
    }
}
void QuilSpriteAnimation::Play() {
    play = true;
    stop = pause = false;
}
void QuilSpriteAnimation::Stop() {
    animationCount = 0;
    animationSpeed = 0;
    stop = true;
}
void QuilSpriteAnimation::SetRandomAnimationSpeed() {
    if (currentPattern >= 0) {
        // A random head start within the frame: with 0.2 seconds a frame and 0.15 drawn, the next
        // picture comes after 0.05.
        animationSpeed = Random::Range(0.0f, patternList[currentPattern].animationSpeed);
    }
}

void QuilSpriteAnimation::ShowFrame() {
    if (sprite) {
        // Count 0 of "walk_" shows "walk_1". Callers make sure that a pattern is chosen.
        sprite->spriteName(patternList[currentPattern].spriteName + std::to_string(animationCount + 1));
    }
}

void QuilSpriteAnimation::OnStep() {
    if (!play || pause || stop || currentPattern < 0) {
        return;
    }
    constexpr float sameMoment = 1e-5f;
    animationSpeed += Time::delta();
    if (animationSpeed >= patternList[currentPattern].animationSpeed - sameMoment) {
        animationSpeed = 0;
        // Passed as a copy, because a message sent from there may reach code that changes
        // patternList.
        NextFrame(Pattern(patternList[currentPattern]));
    }
}

void QuilSpriteAnimation::NextFrame(const Pattern& pattern) {
    if (++animationCount < pattern.animationCount) {
        ShowFrame();
        return;
    }
    // Of 4 frames, count 4 goes back to 0 or, without `roop`, to 3. The lower bound keeps a
    // pattern of no frames at 0.
    animationCount = pattern.roop ? 0 : std::max(0, pattern.animationCount - 1);     // it holds its last frame
    if (!pattern.roop && order) {
        if (orderCount + 1 < int(patternList.size())) {
            orderCount++;
            // Sent before the change, so a pattern that the receiver picks is replaced right away
            // by the next in order.
            Send(pattern.finishGameObject, pattern.finishSendMessage);
            ChangeAnimation(orderCount);
            return;
        }
        if (roop) {
            orderCount = 0;
            ChangeAnimation(0);
            return;
        }
        ShowFrame();
        // Cleared before the callbacks, so that one of them can call Play and have it last.
        play = false;
        if (finish) {
            finish();
        }
        Send(finishGameObject, finishSendMessage);
        return;
    }
    ShowFrame();
}
}
