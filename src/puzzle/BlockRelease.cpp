// Swaps, releases and changes of kind: what each of them does to its cell and counts on the board.
#include "puzzle/Block.h"

#include "app/SoundManager.h"
#include "engine/Sprite.h"
#include "engine/Tween.h"
#include "puzzle/BlockEffects.h"
#include "puzzle/BlockManager.h"

#include <cmath>
#include <numbers>

namespace {
// What a release and a change have in common.
void BreakLocks(Block& block) {
    if (block.attribute().releaseChangeType.empty()) {       // a block that turns into another spares the plate
        block.AddPlateLife(-1);
    }
    if (block.rebornClosed()) {
        block.RebornCount(0);
        SoundManager::PlaySE("RebornLockBreak", true);
    }
}
}

// --------------------------------------------------------------------------------------------------------------- swaps

void Block::SwapStart(Block& partner, bool success, SwapWay way) {
    swapBlock = &partner;
    swapSuccess = success;
    userSwap = way.user;
    swell = way.swell;
    swapTarget = way.target;
    if (!(success && statusValue == Status::Swap)) {         // one that slides already is counted
        blockManager->swapTotal++;
    }
    statusValue = Status::Swap;
    const Vec3 here = object().localPosition(), lean = way.user ? blockPosValue : Vec3(0);
    const Vec3 away = (way.from ? *way.from : partner.object().localPosition()) - here;
    if (success) {
        swapTimer = 0;
        slide = {{away.x + lean.x, away.y + lean.y, 0}};
        for (Vec3 point : way.path) {
            slide.push_back({point.x - here.x, point.y - here.y, 0});
        }
        if (way.path.empty()) {
            slide.push_back({0, 0, 0});
        }
        slideCurve = way.curve;
        slideWithLine = way.lineFlag;
        blockPos(slide.front());
        if (slideWithLine) {
            PlaceLine(slide.front());
        }
    } else {                                                 // there and back, from where the finger has drawn it
        float share = (std::abs(lean.x) + std::abs(lean.y)) / (std::abs(away.x) + std::abs(away.y));
        swapTimer = std::asin(std::min(share, 1.0f)) * bounceTime / std::numbers::pi_v<float>;
    }
    Swell(1);
}

void Block::Swell(float share) {
    if (swell != 0 && sprite) {
        sprite->object().localScale(attribute().spriteScale * (1 + swell * share));
    }
}

void Block::PlaceLine(Vec3 offset) {
    if (lineSprite) {
        lineSprite->object().localPosition(offset);
    }
}

void Block::SwapFinish() {
    status(Status::Wait);
    swapTimer = 0;
    blockPosValue = {0, 0, 0};
    blockManager->judgeFlag = true;
    blockManager->swapTotal--;
    RestPicture();
    PlaceLine({0, 0, 0});
    const Block& original = *blockManager->blockBase;        // a belt may have put them behind one another
    for (auto picture : {&Block::sprite, &Block::hideSprite, &Block::lineSprite}) {
        if (this->*picture && original.*picture) {
            (this->*picture)->depth((original.*picture)->depth());
        }
    }
    if (std::exchange(userSwap, false) && swapSuccess && swapBlock->status() == Status::Wait) {    // both are there
        Block &target = swapTarget ? *this : *swapBlock, &start = *target.swapBlock;
        target.SwapCombination(start);
        start.SwapCombination(target);
    }
    if (attribute().emptyFlag) {
        blockManager->BlockReleaseAndCreate(indexX, indexY);
    }
}

// ------------------------------------------------------------------------------------------------------------ releases

bool Block::releasable() const {
    return !releaseFlag && !clover && attribute().releasePossible && !releasePossibleStop && statusValue == Status::Wait;
}

void Block::ReleaseAs(Type other) {
    if (releasable()) {
        Become(other);
        ReleaseTweenStart();
    }
}

void Block::ReleaseTweenStart(bool specialReleaseFlag, bool forcing) {
    const Attribute& rules = attribute();
    if (forcing ? releaseFlag || clover : !releasable()) {
        return;
    }
    BlockManager& board = *blockManager;
    hit = false;
    SetLife(lifePoint - 1);
    if (lifePoint >= 1) {
        if (board.damageEffect) {
            board.damageEffect->Create(*this);
        }
        if (statusValue == Status::Wait) {
            board.fallTotal++;                               // the next judge waits for the blow
        }
        status(Status::Fall);
        return;
    }
    releaseFlag = board.releaseFlag = true;
    board.releaseTotal++;
    board.AddReleaseScore(*this);
    ReleaseEffect::Create(*this);
    rules.releaseTweenStartMethodList.Run();
    board.releaseFinish++;
    BreakLocks(*this);
    if (!rules.specialBlockToHinderList.empty()) {
        board.EachRow([&](Block& other) {
            if (rules.specialBlockToHinderList.has(other.type())) {
                other.particleFlag = false;
                other.TypeChangeTweenStart(Type::Hinder, false);
            }
        });
    }
    if (specialReleaseFlag) {
        SpecialRelease();
    }
}

void Block::ReleaseTweenEnd() {
    if (auto finish = attribute().releaseTweenFinishMethodListBlock) {
        (blockManager.get()->*finish)(this);
    }
}

void Block::TypeChangeTweenStart(Type newType, bool specialReleaseFlag) {
    const Attribute& rules = attribute();
    if (releaseFlag || !rules.releasePossible || rules.enemyFlag || releasePossibleStop) {
        return;
    }
    if (statusValue != Status::Wait) {
        changeTypeTemp = newType;
        return;
    }
    BlockManager& board = *blockManager;
    if (const std::string& sound = board.attribute(newType).createSound; !sound.empty()) {
        SoundManager::PlaySE(sound, true);
    }
    changeType = newType;
    changeTypeTemp = Type::Normal;
    releaseFlag = board.releaseFlag = true;
    board.releaseTotal++;
    board.AddReleaseScore(*this);
    Tween::Stop(object());
    TypeChangeEffect::Create(*this);
    board.releaseFinish++;
    BreakLocks(*this);
    if (specialReleaseFlag) {
        SpecialRelease();
    }
}
