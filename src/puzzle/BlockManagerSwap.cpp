// Fingers and swaps: a block is dragged over the edge of its cell, or tapped and then its neighbour.
#include "puzzle/BlockManager.h"

#include "app/SoundManager.h"
#include "engine/Collider.h"
#include "engine/Input.h"
#include "engine/Sprite.h"

#include <cmath>
#include <numbers>

namespace {
constexpr float kPi = std::numbers::pi_v<float>;
constexpr float kPulse = 0.25f, kPulseSpeed = 0.1f;
constexpr float kNear = -4;                        // over its neighbours
constexpr float kLean = 0.35f;                  // of a cell: so far a block follows the finger before it changes places
}

void BlockManager::BlockSwap(Block& a, Block& b) {
    std::swap<BlockContent>(a, b);
    for (Block* block : {&a, &b}) {
        block->ShowContent();
        block->RestPicture();
    }
}

Vec2 BlockManager::OnBoard(const Finger& touching) const {
    return Picking::ToLocal(*blockBase->object().parent(), touching.touch()->place);
}
Block* BlockManager::Nearest(Vec2 place) const {
    Vec3 first = CellPosition(0, 0);
    int x = int(std::lround((place.x - first.x) / blockOffsetX));
    int y = int(std::lround((first.y - place.y) / blockOffsetY));
    return GetBlock(std::clamp(x, 0, blockTotalX - 1), std::clamp(y, 0, blockTotalY - 1));
}

bool BlockManager::TakesTouch() const { return !TellsGoals() && !Picking::OverWidget(Input::pointer()); }
bool BlockManager::TellsGoals() const { return missionWindowWindow && missionWindowWindow->activeInHierarchy(); }

void BlockManager::UpdateSwap() {
    if (catchBlock && Input::pointerWentDown() && !TakesTouch()) {         // a tool or a window is meant: no way leads there
        LetGo(*catchBlock);
        catchBlock = nullptr;
    }
    if (swapEndFlag || stalemateFlag || TellsGoals()) {
        return;
    }
    if (swapStopFrame > 0) {
        swapStopFrame--;
        return;
    }
    catchCurve = catchCurve < kPi ? catchCurve + kPulseSpeed : -kPi;
    const Touch* dragging = catchBlock ? finger.touch() : nullptr;
    if (Input::pointerWentDown() && TakesTouch() && !(dragging && !dragging->ending())) {        // another finger stops none that drags a block
        Catch();
    }
    if (!catchBlock) {
        return;
    }
    if (catchBlock->sprite) {
        float pulse = 1 + kPulse * std::sin(catchCurve);
        catchBlock->sprite->object().localScale(catchBlock->attribute().spriteScale * pulse);
    }
    if (const Touch* touch = finger.touch(); swapBlock || (touch && touch->phase != TouchPhase::Cancelled)) {         // a flick may leave its cell as it ends
        SwapJudge();
    } else {                                       // it waits for a tap on a neighbour
        Draw(*catchBlock, {0, 0});
    }
}

void BlockManager::Catch() {
    Vec2 pointer = OnBoard(Input::finger());
    Block& nearest = *Nearest(pointer);
    if (!nearest.canSwap() || !nearest.catchForgive) {
        return;
    }
    finger = Input::finger();
    if (catchBlock) {
        int distance = std::abs(nearest.indexX - catchBlock->indexX) + std::abs(nearest.indexY - catchBlock->indexY);
        if (distance == 0) {
            return;
        }
        if (distance == 1) {
            swapBlock = &nearest;
            return;
        }
        LetGo(*catchBlock);
    }
    catchPos = pointer;
    Vec2 away = pointer - Vec2(nearest.object().localPosition());
    bool rests = nearest.status() == Block::Status::Wait && !nearest.releaseFlag;
    bool free = rests && std::hypot(away.x, away.y) <= blockOffsetX;
    catchBlock = free ? &nearest : nullptr;
    if (hintTimer < hintTime) {                    // nobody pulses yet: it begins in its own size
        catchCurve = 0;
    }
}

void BlockManager::SwapJudge() {
    if (!swapBlock) {
        Vec2 pointer = OnBoard(finger), way = pointer - catchPos;
        bool across = std::abs(way.x) > std::abs(way.y);
        if (Nearest(pointer) == catchBlock.get()) {
            Vec2 most = Vec2(blockOffsetX, blockOffsetY) * kLean;
            Draw(*catchBlock, across ? Vec2(std::clamp(way.x, -most.x, most.x), 0)
                                     : Vec2(0, std::clamp(way.y, -most.y, most.y)));
            return;
        }
        int x = catchBlock->indexX, y = catchBlock->indexY;
        swapBlock = across ? GetBlock(way.x >= 0 ? x + 1 : x - 1, y) : GetBlock(x, way.y > 0 ? y - 1 : y + 1);
    }
    if (swapBlock) {
        Swap(*catchBlock, *swapBlock);
    }
    LetGo(*catchBlock);
    catchBlockPrev = std::exchange(catchBlock, nullptr);
    swapBlockPrev = std::exchange(swapBlock, nullptr);
}

// Out of its cell a little, after the finger.
void BlockManager::Draw(Block& block, Vec2 way) {
    if (block.status() == Block::Status::Wait) {
        block.blockPos(Vec3(way, way == Vec2(0) ? 0 : kNear));
    }
}
void BlockManager::LetGo(Block& block) {
    if (block.status() == Block::Status::Wait) {   // nothing came of it
        Draw(block, {0, 0});
        block.RestPicture();
    }
}

void BlockManager::Swap(Block& from, Block& to) {
    auto rests = [](const Block& block) { return !block.releaseFlag && block.status() == Block::Status::Wait; };
    if (releaseFlag || !rests(from) || !rests(to) || !to.canSwap() || !to.catchForgive ||
        !Block::Lock2SwapSuccessCheck(from, to)) {
        return;
    }
    bool success = SwapSuccess(from, to);
    if (success) {
        BlockSwap(from, to);
        swapSuccessCallMethodList.Run();
        lineFlag = userSwapFlag = blackHoleFlag = true;
    }
    const float swell = kPulse * std::sin(catchCurve);
    Block &dragged = success ? to : from, &other = success ? from : to;
    other.SwapStart(dragged, success, {.user = true});
    dragged.SwapStart(other, success, {.user = true, .target = true, .swell = swell});
    SoundManager::PlaySE("BlockSwap");
}
