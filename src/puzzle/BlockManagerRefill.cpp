// A wave of releases ends: neighbours are hit, the rest falls down, new blocks come in, others slide into gaps.
#include "puzzle/BlockManager.h"

#include "app/SoundManager.h"
#include "data/SaveData.h"
#include "engine/Particles.h"
#include "engine/Random.h"
#include "puzzle/BlockEffects.h"
#include "puzzle/BoardTray.h"

namespace {
constexpr int kNoScript = 9;                       // the column's script has ended
constexpr int kBigWave = 20;                       // releases at once that shake the tray
}

// Closes a wave. Side hits, pictures and sounds need the release marks, so they come before the
// columns are refilled, which uses the marks up. Counters are cleared only after that, ready for
// the next wave.
void BlockManager::ReleaseFinish() {
    if (tray && !changeFlag && releaseTotal >= kBigWave) {
        tray->Jolt();
    }
    // Must come before ShowReleased, which clears specialTypeChange, a flag that CheckSideRelease
    // still has to read. Blocks released here are then shown and refilled together with the rest.
    SideReleases();
    EachColumn([this](Block& block) {
        if (block.releaseFlag) {
            ShowReleased(block);
        }
    });
    // Empty cells join the released ones, so that the refill below tries to fill them too.
    EachColumn([](Block& block) {
        block.releaseFlag |= block.attribute().emptyFlag;
        block.bombReleaseFlag = block.nineBombFlag = false;
    });
    for (int x = 0; x < blockTotalX; x++) {
        for (int y = blockTotalY - 1; y >= 0; y--) {
            // What comes down into the cell may itself be released, so the cell is done again
            // until something stays. With 5 and 4 both released, the first round brings the gap
            // from 4 into 5, and the second fills it from higher up.
            while (GetBlock(x, y)->releaseFlag) {
                BlockReleaseAndCreate(x, y);
            }
        }
    }
    // Cleared before the callbacks run, or the counts of a wave they begin would be wiped. The
    // score is cleared after them, so they can still read it.
    releaseFinish = releaseTotal = 0;
    releaseFlag = false;
    judgeFlag = true;
    blockReleaseFuncs.Run();                       // may open a door, which begins the next wave
    releaseScore = 0;
    if (!SaveData::instance || !SaveData::instance->data.muteFlag) {
        // The second value rises with the combo: 0.9 at 2, and from 6 on it stays at 1.3.
        SoundManager::PlayDelayedSE("BlockClash", std::min(0.7f + 0.1f * float(comboCount), 1.3f), 0.1f);
    }
    SetOffHitBlocks();
}

// Those that still fall go off when they lie.
void BlockManager::SetOffHitBlocks() {
    // Asked at the end of a wave and again at the start of each Judge, so a block that couldn't go
    // off the first time gets another chance.
    EachRow([](Block& block) {
        if (block.hit) {
            block.ReleaseTweenStart(true, false);
        }
    });
}

bool BlockManager::CheckSideRelease(const Block& side, Block& block) const {
    // A released neighbour that is itself of the kind broken from the side doesn't pass the hit
    // on, unless that trait is stopped, so one hit doesn't run through a whole group. colorFlower
    // counts from 1, and 0 asks for no colour: 3 wants a neighbour of colour 2.
    const BlockAttribute& rules = side.attribute();
    return side.releaseFlag && !side.specialTypeChange && rules.sideHitFlag &&
           !(rules.sideReleaseFlag && !side.sideReleaseFlagStop) &&
           (block.colorFlower <= 0 || block.colorFlower - 1 == side.blockColor) &&
           (!block.clover || block.CloverColorCheck(side.blockColor, false, false));
}

void BlockManager::SideReleases() {
    EachColumn([&](Block& block) {
        const BlockAttribute& rules = block.attribute();
        if (!rules.sideReleaseFlag || block.sideReleaseFlagStop || block.releaseFlag) {
            return;
        }
        const int x = block.indexX, y = block.indexY;
        // One hit per wave, however many neighbours were released.
        bool hit = false;
        for (Block* side : {GetBlock(x, y - 1), GetBlock(x, y + 1), GetBlock(x - 1, y), GetBlock(x + 1, y)}) {
            hit = hit || (side && CheckSideRelease(*side, block));
        }
        if (!hit) {
            return;
        }
        // These are only marked; SetOffHitBlocks starts them once the wave's counters are cleared.
        if (!rules.specialBlockToHinderList.empty()) {
            block.hit = true;
            return;
        }
        block.SetLife(block.lifePoint - 1);
        // From life 2 to 1 the block stays and only shows the damage; from 1 to 0 it goes on to
        // break.
        if (block.lifePoint >= 1) {
            if (damageEffect) {
                damageEffect->Create(block);
            }
            return;
        }
        // True means that the block stays for now, although its life is used up.
        if (block.CloverColorBreak()) {
            return;
        }
        // The first way starts a release of its own, while a block in the second is marked at once
        // and leaves with the wave now ending.
        if (rules.sideSpecialReleaseFlag) {
            block.ReleaseTweenStart(true, false);
        } else {
            block.releaseFlag = true;
            ReleaseEffect::Create(block);
        }
    });
}

void BlockManager::ShowReleased(Block& block) {
    const BlockAttribute& rules = block.attribute();
    // The particles play only if the flag was already up, and it is up afterwards in any case.
    if (std::exchange(block.particleFlag, true)) {
        if (block.plateExplosion && rules.explosionMaterial && rules.explosionParticlePlay) {
            block.plateExplosion->material(rules.explosionMaterial);
            block.plateExplosion->Play();
        }
        if (block.bigParticle && !rules.bigParticleMaterialList.empty()) {
            block.bigParticle->material(rules.bigParticleMaterialList.front());
            block.bigParticle->Play();
        }
    }
    if (rules.enemyFlag) {
        EnemyExplosion::Create(block);
    }
    // A coloured flower has its own sound if its kind names one, otherwise it sounds like any
    // other release.
    bool colored = block.colorFlower >= 1 && !rules.coloredFlowerSound.empty();
    if (const std::string& sound = colored ? rules.coloredFlowerSound : rules.releaseSound; !sound.empty()) {
        SoundManager::PlaySE(sound, true);
    }
    if (rules.eatFlag) {
        eatBlockBreakFlag = true;
        SoundManager::PlaySE("MouseBorn");
    }
    block.specialTypeChange = false;
}

// The goals are what lies there: they follow every change of kind, whoever makes it.
void BlockManager::CountKind(const BlockAttribute& before, const BlockAttribute& after, int toy) {
    // Flags are subtracted as numbers: a ribbon that turns into something else gives 0 - 1, so one
    // less, and a ribbon that stays one changes nothing.
    ribbonTotal += after.ribbonFlag - before.ribbonFlag;
    flowerCurrent += after.flowerGrown - before.flowerGrown;
    // The toy's index is used only when the count changes, so it needs to be valid only then.
    if (const int more = after.clearBlockFlag - before.clearBlockFlag; more != 0) {
        clearBlockTypeExist[std::size_t(toy)] += more;
        clearBlockExist += more;
    }
    const int enemies = after.enemyFlag - before.enemyFlag;
    if (firstCreate || enemyTotal > 0) {           // out of a box they count only where they are a goal
        enemyTotal += enemies;
    }
}

// ------------------------------------------------------------------------------------------------------------- falling

void BlockManager::BlockReleaseAndCreate(int x, int y) {
    Block& released = *GetBlock(x, y);
    const BlockAttribute& rules = released.attribute();
    rules.releaseFinishMethodList.Run();
    // Such a block turns into another kind on the spot and nothing falls. A kind set on the block
    // itself goes before one drawn from the list. Lowering releaseFlag is what ends the loop in
    // ReleaseFinish.
    if (released.changeType != Type::Normal || !rules.releaseChangeType.empty()) {
        Type becomes = released.changeType != Type::Normal
                           ? released.changeType
                           : rules.releaseChangeType[Random::Range(0, rules.releaseChangeType.size())];
        released.releaseFlag = false;
        released.changeType = Type::Normal;
        released.SetType(becomes);
        released.RestPicture();
        return;
    }
    // Counted before the refill, which puts something else into this cell.
    if (released.matches() && released.blockColor < int(colorReleaseCounts.size())) {
        colorReleaseCounts[std::size_t(released.blockColor)]++;
    }
    FillFromAbove(released);
}

// The gap climbs: each block that can fall swaps places with it, until the gap reaches the top and
// gets a new block, or something above holds fast.
void BlockManager::FillFromAbove(Block& released) {
    Block* hole = &released;
    for (int y = released.indexY - 1; y >= 0; y--) {
        Block& above = *GetBlock(released.indexX, y);
        const BlockAttribute& rules = above.attribute();
        // Blocks fall past such a cell: with the gap at 6 and a cell like this at 5, the block
        // from 4 comes down by two rows.
        if (rules.throughFlag) {
            continue;
        }
        // Nothing can come from above, so the cell turns Empty. RefillEmptyCells tries it again
        // later, from above and by slides.
        if (!rules.fallFlag || !above.fallFlagCustom || above.status() == Block::Status::Swap) {
            hole->SetType(Type::Empty);            // waits for something that slides in
            hole->releaseFlag = false;
            hole->blockPosValue = {0, 0, 0};
            hole->RestPicture();
            return;
        }
        BlockSwap(*hole, above);
        StartFall(*hole, blockOffsetY * float(hole->indexY - y));
        hole = &above;
    }
    CreateNewBlock(*hole);
}

// What lies there now comes from so much higher.
void BlockManager::StartFall(Block& block, float height) {
    // Counts falling blocks, not steps. A block that is already falling gets more height but isn't
    // counted twice, because fallTotal has to return to zero before the judge looks.
    if (block.status() == Block::Status::Wait) {
        fallTotal++;
    }
    block.status(Block::Status::Fall);
    block.blockPosValue.y += height;
    block.RestPicture();
}

void BlockManager::CreateNewBlock(Block& block) {
    const std::size_t x = std::size_t(block.indexX), row = std::size_t(blockTotalX);
    block.SetType(Type::Normal);                   // what lay here is gone, with its colour
    // The script holds one row of colours after another. In a board 7 wide, column 2 takes entry
    // 2, then 9 moves to 2 and 16 to 9. A column whose entry is kNoScript gets random colours.
    if (tutorialIndex != -1 && x < tutorialNextColor.size() && tutorialNextColor[x] != kNoScript) {
        block.blockColor = tutorialNextColor[x];
        tutorialNextColor[x] = kNoScript;
        for (std::size_t next = row + x; next < tutorialNextColor.size(); next += row) {
            if (tutorialNextColor[next] != kNoScript) {
                tutorialNextColor[next - row] = std::exchange(tutorialNextColor[next], kNoScript);
            }
        }
    } else {
        block.blockColor = Random::Range(0, blockColorTotal);
    }
    block.TypeRandom();
    block.releaseFlag = false;
    // The block starts above its cell by one row and blockCreateHeight, and is counted as falling.
    StartFall(block, blockOffsetY + blockCreateHeight);

    bool target = false;
    // While goal blocks are lacking, the new block becomes one of a kind that is still short. For
    // Type::Clear the colour field holds that kind's index, so it is set before the type.
    if (clearBlockExist < clearBlockExistMax) {
        std::vector<int> missing;
        for (int kind = 0; kind < int(clearBlockTotal.size()); kind++) {
            if (clearBlockTypeExist[std::size_t(kind)] < clearBlockTotal[std::size_t(kind)]) {
                missing.push_back(kind);
            }
        }
        if (!missing.empty()) {
            target = true;
            block.blockColor = missing[std::size_t(Random::Range(0, int(missing.size())))];
            block.SetType(Type::Clear);
        }
    }
    // A goal block isn't overwritten by a key; the key then waits for the next new block.
    if (keyCreateNum > 0 && !target) {
        keyCreateNum--;
        block.SetType(Type::LockDoorKey);
    }
}

// -------------------------------------------------------------------------------------------------------------- slides

void BlockManager::RefillEmptyCells() {
    // Gaps are first filled from above where that is possible, and old slide paths are dropped.
    // Only what stays empty is left for the slides.
    for (int x = 0; x < blockTotalX; x++) {
        for (int y = blockTotalY - 1; y >= 0; y--) {
            Block& block = *GetBlock(x, y);
            if (block.attribute().emptyFlag && block.status() == Block::Status::Wait) {
                BlockReleaseAndCreate(x, y);
            }
            block.nadareMoveList.clear();
        }
    }
    // From the bottom row up, so that lower blocks move on first and make room for those above
    // them.
    for (int y = blockTotalY - 1; y >= 0; y--) {
        for (int x = 0; x < blockTotalX; x++) {
            Nadare(x, y, *GetBlock(x, y));
        }
    }
}

// `block` looks for a way down from (x, y): to the left, straight, to the right.
bool BlockManager::Nadare(int x, int y, Block& block) {
    // Calls itself from cell to cell with the same block, while (x, y) runs ahead of it. False
    // means that it can't go on from there.
    if (!block.attribute().fallFlag || !block.fallFlagCustom || block.status() != Block::Status::Wait) {
        return false;
    }
    for (int toX : {x - 1, x, x + 1}) {
        // If there is a cell below in that column, the one above it exists too, so only the first
        // pointer needs the test. A column with a block falling at this height is left alone, as
        // that block may need the gap.
        Block *to = GetBlock(toX, y + 1), *above = GetBlock(toX, y);
        if (!to || !to->attribute().emptyFlag || to->status() != Block::Status::Wait ||
            above->status() == Block::Status::Fall) {
            continue;
        }
        block.nadareMoveList.push_back(to->object().localPosition());
        // The deepest step does the swap, with the whole path. Going from (3,2) over (2,3) to
        // (1,4), the call at (1,4) finds no way on, so the call at (2,3) moves the block straight
        // to (1,4). The calls further out get true and do nothing more.
        if (!Nadare(toX, y + 1, block)) {
            BlockSwap(block, *to);
            // After the swap the content lies in the target cell, so the slide starts there, while
            // the path is still held by the block it was gathered in.
            to->SwapStart(block, true, {.curve = Curve::Linear, .path = std::move(block.nadareMoveList)});
            block.nadareMoveList.clear();
        }
        return true;
    }
    return false;
}
