// The visit of a black hole: it flies onto the block, swallows it and gives back another. The board waits as for a swap.
#include "puzzle/Block.h"

#include "engine/Random.h"
#include "engine/Sprite.h"
#include "engine/Tween.h"
#include "puzzle/BlockManager.h"

namespace {
constexpr float kTime = 0.5f;                      // seconds of each step
constexpr float kTurn = 180;
constexpr int kBeforeHole = 10;                    // so far up, the block is seen as it goes and comes
}

// The visit runs in three steps of kTime, each started by the end of the one before: the hole
// flies in until 0.5 s, the block shrinks while both turn until 1 s, and the new one comes while
// both turn back until 1.5 s. A call during a visit changes nothing, so blackHoleAnimeNum goes up
// once for each time that EndBlackHoleTween lowers it.
void Block::StartBlackHoleTween(SceneObject& blackHole, Type newType) {
    if (blackHoleAnimeFlag) {
        return;
    }
    blackHoleAnimeFlag = true;
    blockManager->swapTotal++;
    blockManager->blackHoleAnimeNum++;
    blackHoleObject = &blackHole;
    blackHoleChangeType = newType;
    statusValue = Status::Swap;
    blackHole.active(true);
    Tween::MoveTo(blackHoleObject, object().localPosition(),
                  {.duration = kTime, .curve = Curve::OutBack, .then = {this, &Block::BlackHoleTweenFirst}});
}

void Block::BlackHoleTweenFirst() {
    for (const auto& picture : {sprite, hideSprite}) {
        if (picture) {
            picture->depth(picture->depth() + kBeforeHole);        // until SwapFinish
        }
    }
    // The exchange hangs on the end of this shrinking: at size 0 nobody sees one block give way to
    // the other.
    Tween::ScaleTo(moveObject, 0, {.duration = kTime, .curve = Curve::OutQuad,
                                   .then = {this, &Block::MoveObjectTweenScaleEnd}});
    Tween::TurnTo(blackHoleObject, kTurn, {.duration = kTime, .curve = Curve::Linear,
                                           .then = {this, &Block::BlackHoleTweenRotateEnd}});
    Tween::TurnTo(moveObject, -kTurn, {.duration = kTime, .curve = Curve::Linear,
                                       .then = {this, &Block::MoveObjectTweenRotateEnd}});
}

void Block::MoveObjectTweenScaleEnd() {
    ChangeOtherColorType();
    Tween::ScaleTo(moveObject, defaultScaleMoveObject, {.duration = kTime, .curve = Curve::OutBack});
}
// A release or change that was still waiting is dropped, so that it does not pass to the new
// block. A Lock stays a Lock, but it too draws a new colour.
void Block::ChangeOtherColorType() {
    releaseFlag = false;
    changeType = Type::Normal;
    blockColor = Random::Range(0, blockManager->blockColorTotal);
    SetType(kind == Type::Lock ? kind : blackHoleChangeType);
    RestPicture();
}

void Block::BlackHoleTweenRotateEnd() {
    Tween::TurnTo(blackHoleObject, 0, {.duration = kTime, .curve = Curve::Linear,
                                       .then = {this, &Block::EndBlackHoleTween}});
}
void Block::MoveObjectTweenRotateEnd() {
    Tween::TurnTo(moveObject, 0, {.duration = kTime, .curve = Curve::Linear});
}
// The flag and the count are put back before SwapFinish, which therefore finds the visit already
// over.
void Block::EndBlackHoleTween() {
    blackHoleAnimeFlag = false;
    blockManager->blackHoleAnimeNum--;
    SwapFinish();
}
void Block::BlackHoleTweenScaleEnd() {
    Tween::ScaleTo(blackHoleObject, 0, {.duration = kTime, .curve = Curve::OutQuad});
}
