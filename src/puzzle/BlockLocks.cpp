// What a cell has besides its block: life, plates, locks, and what happens at the bottom of the board.
#include "puzzle/Block.h"

#include "app/SceneParts.h"
#include "app/SoundManager.h"
#include "engine/Particles.h"
#include "engine/Time.h"
#include "engine/Tween.h"
#include "puzzle/BlockEffects.h"
#include "puzzle/BlockManager.h"
#include "puzzle/BossGauge.h"
#include "puzzle/Clover.h"

#include <cmath>

namespace {
constexpr float kLoopAnimeTime = 0.1f;             // seconds a picture of a plate that turns
constexpr Vec3 kWide{1.35f, 1.35f, 1};
constexpr float kGaugeTime = 2;

// Nothing but cells to fall through lie below.
bool AtBottom(const Block& block) {
    // The walk ends when GetBlock returns null below the last row, so a block in the last row is
    // at the bottom without a single check.
    for (int y = block.indexY + 1; const Block* below = block.GetBlock(block.indexX, y); y++) {
        if (!below->attribute().throughFlag) {
            return false;
        }
    }
    return true;
}
}

void Block::Begin() {
    if (moveObject) {
        defaultScaleMoveObject = moveObject->localScale();
    }
    // One picture serves as plain plate, turning plate and door, so it shows if any of the three
    // is there. UpdatePlateSprite keeps the same condition.
    Show(plateSprite, plateLife > 0 || loopPlateFlag || lockDoorFlag);
    Show(lock2Sprite, lock2FlagValue);
    Show(rebornLockSprite, rebornLockFlag);
}

// ---------------------------------------------------------------------------------------------------------------- life

void Block::SetLife(int point) {
    lifePoint = point;
    // Comes before the gauge is read, because ShowLife creates a boss's gauge when it has none
    // yet.
    ShowLife();
    BossGauge* gauge = attribute().bossFlag ? attribute().bossGauge.get() : nullptr;
    if (point > 0 || !gauge) {
        return;
    }
    Tween::ScaleTo(gauge->object(), 0.01f, {.duration = kGaugeTime});
    auto& gauges = blockManager->bossGauges;
    // The gauge leaves the list before the others are placed, so their indexes close the gap: of
    // three at 0, 90 and 180, losing the first sends the other two to 0 and 90.
    std::erase(gauges, gauge);
    for (std::size_t i = 0; i < gauges.size(); i++) {
        Tween::MoveTo(gauges[i]->object(), {BlockManager::bossGaugeSpanX * float(i), 0, 0}, {.duration = kGaugeTime});
    }
}

void Block::ShowLife() {
    const Attribute& rules = attribute();
    if (life) {
        life->active(rules.lifePoint > 1 && !rules.bossFlag);
    }
    // The kind's lifePoint is the full amount, the block's own is what is left: 3 of 4 gives 0.75,
    // used as the width of the bar or the fill of the gauge.
    float share = float(lifePoint) / float(rules.lifePoint);
    if (!rules.bossFlag) {
        if (lifeValue) {
            lifeValue->localScale({share, 1, 1});
        }
        return;
    }
    if (!rules.bossGauge) {
        blockManager->CreateBossGauge(sprite ? sprite->spriteName() : "", *this);
    }
    // Asked again because CreateBossGauge stores its result in the kind's rules and makes nothing
    // when the scene has no original gauge.
    if (rules.bossGauge && rules.bossGauge->gauge) {
        rules.bossGauge->gauge->fillAmount(share);
    }
}

// -------------------------------------------------------------------------------------------------------------- plates

void Block::SetPlateLife(int point) {
    // Sets the life outright and leaves plateTotal and loopPlateTotal alone; AddPlateLife is the
    // one that counts.
    if (!blockManager->plateChangeFlag || !plateSprite) {
        return;
    }
    plateLife = std::max(point, 0);
    UpdatePlateSprite();
}

void Block::AddPlateLife(int point) {
    if (!blockManager->plateChangeFlag || !plateSprite) {
        return;
    }
    // Damage comes as a negative point. A plate that still has life loses it here, and the total
    // for its sort goes down once, on the hit that brings it to zero or below.
    if (plateLife >= 1) {
        plateLife += point;
        if (plateLife <= 0) {
            (loopPlateFlag ? blockManager->loopPlateTotal : blockManager->plateTotal)--;
            if (plateExplosion) {
                plateExplosion->material(blockManager->plateExplosionMaterial);
                plateExplosion->Play();
            }
        }
    } else if (loopPlateFlag) {                    // a dark one lights up again
        // The sign is turned round, so the same hit that darkens a plate lights it: with -1, life
        // goes from 1 to 0 and the next hit makes it 0 - (-1) = 1, which counts as a plate left
        // again.
        plateLife -= point;
        blockManager->loopPlateTotal++;
    } else {
        plateLife += point;
    }
    // A hit of -2 on life 1 would leave -1, and a turning plate would then still be dark after the
    // next hit of -1.
    plateLife = std::max(plateLife, 0);
    UpdatePlateSprite();
}

void Block::UpdatePlateSprite() {
    if (!plateSprite) {
        return;
    }
    Show(plateSprite, plateLife > 0 || loopPlateFlag || lockDoorFlag);
    if (loopPlateFlag) {
        // The first picture is set only once. After that UpdateLoopPlateAnimation owns the
        // picture, and setting it here again would make the plate jump in mid-turn.
        if (!loopInit) {
            loopInit = true;
            plateSprite->spriteName(BlockManager::spriteNamesLoopPlate.front());
        }
    } else if (plateLife > 0) {
        // Life 1 takes the first name, so plateLife must not exceed the number of names. At life 0
        // the name stays as it is, which keeps a door's picture.
        plateSprite->spriteName(BlockManager::plateSpriteNames[std::size_t(plateLife - 1)]);
    }
}

void Block::UpdateLoopPlateAnimation() {
    if (!loopPlateFlag || !plateSprite) {
        return;
    }
    const auto& frames = BlockManager::spriteNamesLoopPlate;
    // A lit plate rests on the first picture, a dark one on the middle one. With 8 pictures, going
    // dark plays up to index 4, and lighting up goes on through 5, 6 and 7 to 0, so it turns in
    // one direction only.
    int rest = plateLife >= 1 ? 0 : int(frames.size()) / 2;
    if (loopAnimeIndex == rest) {
        return;
    }
    loopAnimeTimer += Time::delta();
    if (loopAnimeTimer >= kLoopAnimeTime) {
        loopAnimeTimer = 0;
        loopAnimeIndex = (loopAnimeIndex + 1) % int(frames.size());
        plateSprite->spriteName(frames[std::size_t(loopAnimeIndex)]);
    }
}

// --------------------------------------------------------------------------------------------------------------- locks

void Block::RebornCount(int count) {
    // A lower count is accepted whenever the lock is there; a higher one needs the kind's
    // inRebornLockFlag.
    if (!rebornLockFlag || !rebornLockSprite || (count > rebornCount && !attribute().inRebornLockFlag)) {
        return;
    }
    int before = rebornCount;
    // The clamped count is also the index of the picture, so the list needs kRebornClosed + 1
    // names.
    rebornCount = std::clamp(count, 0, kRebornClosed);
    rebornLockSprite->spriteName(BlockManager::spriteNamesRebornLock[std::size_t(rebornCount)]);
    if (rebornCount != before) {                   // it draws tight
        rebornLockSprite->object().localScale(kWide);
        Tween::ScaleTo(rebornLockSprite->object(), 1, {.duration = 0.3f, .curve = Curve::OutBack});
    }
    fallFlagCustom = swapPossibleCustom = !rebornClosed();
    // Only the last step to closed is heard; setting the closed count again is silent.
    if (before == kRebornClosed - 1 && rebornCount == kRebornClosed) {
        SoundManager::PlaySE("RebornLockReborn", true);
    }
}

void Block::lock2Flag(bool on) {
    lock2FlagValue = on;
    Show(lock2Sprite, on);
}
void Block::lock2IsXFlag(bool across) {
    // One step of the angle type is a quarter turn, which changes a lock between lying across and
    // lying upright. If it already lies as wanted, nothing turns.
    if (lock2IsXFlag() != across) {
        lock2AngleType(lock2AngleTypeValue + 1);
    }
}
void Block::UpdateLock2() {
    if (!lock2FlagValue || !lock2Sprite) {
        return;
    }
    Vec3 turn = lock2Sprite->object().writtenEulerAngles();
    float goal = 90.0f * float(lock2AngleTypeValue), z = turn.z;
    // Takes the short way when the angle starts over at 0: from 270 to goal 0, z becomes -90 and
    // climbs to 0 instead of running back through 180.
    if (std::abs(goal - z) > 180) {
        z -= 360;
    }
    // Each call covers a fifth of what remains, from 0 towards 90 first 18, then 32.4. That alone
    // would never arrive, so the last tenth of a degree is a jump.
    turn.z = std::abs(goal - z) < 0.1f ? goal : z + (goal - z) * 0.2f;
    lock2Sprite->object().localEulerAngles(turn);
}

bool Block::Lock2SwapSuccessCheck(const Block& partner) const {
    // With lock2IsXFlag() the partner must be in the same column, so the swap goes up or down;
    // otherwise it must be in the same row.
    return !lock2FlagValue || (lock2IsXFlag() ? indexX == partner.indexX : indexY == partner.indexY);
}
bool Block::Lock2SwapSuccessCheck(const Block& a, const Block& b) {
    // Either block's lock can forbid the swap, so both are asked.
    return a.Lock2SwapSuccessCheck(b) && b.Lock2SwapSuccessCheck(a);
}

void Block::SetLockDoorSprite(const std::string& spriteName) {
    // An empty name means that there is no door, and the picture it shares with the plate is
    // hidden.
    lockDoorFlag = !spriteName.empty();
    if (plateSprite) {
        plateSprite->object().active(lockDoorFlag);
        if (lockDoorFlag) {
            plateSprite->spriteName(spriteName);
        }
    }
}

// --------------------------------------------------------------------------------------------------------------- belts

void Block::lineFlag(bool on) {
    lineFlagValue = on;
    SetLineSprite();
}

// ------------------------------------------------------------------------------------------------------- at the bottom

void Block::ClearBlockTweenStart() {
    // A block already busy with something else is left alone, so one target is not counted twice
    // while it goes.
    if (statusValue != Status::Wait || !AtBottom(*this)) {
        return;
    }
    BlockManager& board = *blockManager;
    if (board.rainbowBlockEffect) {
        board.rainbowBlockEffect->Create(*this);
    }
    // blockColor tells which of the three targets this is, so it must be 0, 1 or 2 here. It is
    // read before the cell is given its new contents.
    board.clearBlockTotal[std::size_t(blockColor)]--;
    // The cell counts as on its way for as long as BlockReleaseAndCreate runs.
    board.fallTotal++;
    board.BlockReleaseAndCreate(indexX, indexY);
    board.fallTotal--;
    SoundManager::PlaySE("ClearBlock");
}

void Block::CheckKeyBottom() {
    if (attribute().keyFlag && AtBottom(*this)) {
        // The key is not lost: another one is put on order before this one is released.
        blockManager->keyCreateNum++;
        ReleaseTweenStart(false, true);
    }
}

// ------------------------------------------------------------------------------------------------------------- clovers

bool Block::CloverColorCheck(int color, bool allBreak, bool allColor) {
    return clover && clover->ColorCheck(color, allBreak, allColor);
}
bool Block::CloverColorBreak() {
    if (!clover) {
        return false;
    }
    clover->ColorBreak();
    return true;
}
bool Block::CheckCloverAndBreak(Block& hit, const Block* colored, bool allBreak, bool allColor) {
    // The order matters: the clover breaks only after the stop flag and the colour have let it,
    // and the result tells whether it did.
    return !hit.sameCheckFlagStop && hit.CloverColorCheck(colored ? colored->blockColor : 0, allBreak, allColor) &&
           hit.CloverColorBreak();
}
bool Block::CheckStone(const Block& block) const { return block.attribute().stoneFlag && !block.releasePossibleStop; }
