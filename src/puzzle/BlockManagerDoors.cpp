// Doors, clovers, hungry blocks and flowers.
#include "puzzle/BlockManager.h"

#include "app/SoundManager.h"
#include "engine/Particles.h"
#include "engine/Random.h"
#include "engine/Sprite.h"
#include "engine/Tween.h"
#include "puzzle/BlockEffects.h"
#include "puzzle/Clover.h"

// Keeps the obstacles that open or change in steps: doors, clovers, hungry blocks and flowers. A
// door is first only placed; once the board is full, SetLockDoorFinish gathers its cells, joins
// doors that touch and locks them, and BreakDoor later opens those that a key or a score fits. A
// clover works in two steps, ColorCheck marking leaves and ColorBreak breaking them, until none is
// whole and its cell becomes empty. The flags that doors set on blocks also keep hungry blocks
// from eating.
COMPONENT(LockDoor)
COMPONENT(Clover)

namespace {
// Random looks at a neighbour for each hungry block; the same one may come up more than once.
constexpr int kTries = 10;
// Used for the boards' tweens and for the delay before the door is destroyed, so that the two end
// together.
constexpr float kOpening = 0.4f;
constexpr int kUnderBlocks = -2;                   // where a door's boards lie below its doors

bool Has(const std::vector<Link<Block>>& list, const Block* block) {
    return std::ranges::find(list, block) != list.end();
}
// Adds only what isn't there yet, so a cell stays single. The two lists must be different ones,
// since the first grows while the second is read.
void Merge(std::vector<Link<Block>>& all, const std::vector<Link<Block>>& more) {
    std::ranges::copy_if(more, std::back_inserter(all), [&](const auto& block) { return !Has(all, block.get()); });
}
// Cells of both lie side by side, or corner to corner.
bool Adjoin(const LockDoor& a, const LockDoor& b) {
    auto cells = [](const LockDoor& door) {
        auto all = door.effectBlockList;
        Merge(all, door.doorBlockList);
        return all;
    };
    for (const auto& one : cells(a)) {
        for (const auto& other : cells(b)) {
            int x = std::abs(one->indexX - other->indexX), y = std::abs(one->indexY - other->indexY);
            // The larger of the two distances decides: (2,3) and (3,4) give 1 and touch, while a
            // free column between two cells gives 2.
            if (std::max(x, y) == 1) {
                return true;
            }
        }
    }
    return false;
}
}

// --------------------------------------------------------------------------------------------------------------- doors

const std::vector<std::vector<std::vector<int>>> LockDoor::fieldList{
    {{1, 1}, {1, 1}},
    {{1, 1, 1}, {1, 1, 1}, {1, 1, 1}},
    {{0, 1, 0}, {1, 1, 1}, {0, 1, 0}},
    {{1, 0, 1, 0, 1}, {0, 1, 1, 1, 0}, {1, 1, 1, 1, 1}, {0, 1, 1, 1, 0}, {1, 0, 1, 0, 1}},
};

// x and y are the upper left corner of the field. The cell lists stay empty for now, because the
// cells to the right and below may not have been made yet.
void BlockManager::SetLockDoor(Block& startBlock, int x, int y, int needScore, LockDoor::LockType lockType,
                               LockDoor::FieldType fieldType) {
    if (!lockDoorBase) {
        return;
    }
    LockDoor& door = *lockDoorBase->object().Copy().GetComponent<LockDoor>();
    door.startBlock = &startBlock;
    door.x = x;
    door.y = y;
    door.needScore = needScore;
    door.lockType = lockType;
    door.fieldType = fieldType;
    SceneObject& object = door.object();
    object.name = "LockDoor_" + ToText(lockType) + "_" + std::to_string(y) + "_" + std::to_string(x) + "_" +
                  std::to_string(needScore);
    Vec3 place = CellPosition(x, y);
    object.localPosition({place.x, place.y, object.localPosition().z});
    object.active(true);
    lockDoorList.emplace_back(&door);
}

// Doors whose areas touch become one, of the kind of the first.
void BlockManager::SetLockDoorFinish() {
    for (const auto& door : lockDoorList) {
        // The type is used as an index, so FieldType must keep the order of fieldList. A 0 leaves
        // a cell out; the third shape has one in its corner, so the character's own cell lies
        // outside that area.
        const auto& field = LockDoor::fieldList[std::size_t(door->fieldType)];
        for (std::size_t row = 0; row < field.size(); row++) {
            for (std::size_t column = 0; column < field[row].size(); column++) {
                // Beyond the edge there is no block, so a field that sticks out is cut off.
                Block* cell = GetBlock(door->x + int(column), door->y + int(row));
                if (cell && field[row][column] != 0) {
                    (cell->attribute().doorFlag ? door->doorBlockList : door->effectBlockList).emplace_back(cell);
                }
            }
        }
    }
    // Each door, from the last to the second, goes into the nearest earlier one that it touches.
    // That one takes over the cells and is compared later with these included, so chains close: if
    // 2 touches 1 and 1 touches 0, only 0 is left.
    for (std::size_t late = lockDoorList.size(); late-- > 1;) {
        for (std::size_t early = late; early-- > 0;) {
            LockDoor &door = *lockDoorList[early], &other = *lockDoorList[late];
            if (Adjoin(door, other)) {
                Merge(door.effectBlockList, other.effectBlockList);
                Merge(door.doorBlockList, other.doorBlockList);
                other.object().Destroy();
                lockDoorList.erase(lockDoorList.begin() + std::ptrdiff_t(late));
                // The later door is gone from the list, so it must not be compared any further.
                break;
            }
        }
    }
    // Only after the joining, so that a cell shared by two joined doors gets one board, not two.
    for (const auto& door : lockDoorList) {
        CreateLockDoorField(*door);
        ChangeLockDoorFlag(*door, true);
    }
}

void BlockManager::CreateLockDoorField(LockDoor& door) {
    for (const auto* cells : {&door.effectBlockList, &door.doorBlockList}) {
        for (const auto& cell : *cells) {
            SceneObject& board = door.lockFieldSpriteBase->object().Copy();
            board.name = std::to_string(cell->indexY) + "_" + std::to_string(cell->indexX);
            // Relative to the door's own cell, as the door's object already stands there.
            board.localPosition(CellPosition(cell->indexX, cell->indexY) - CellPosition(door.x, door.y));
            board.active(true);
            Sprite& sprite = *board.GetComponent<Sprite>();
            if (door.lockType == LockDoor::LockType::Score) {
                sprite.spriteName(scoreLockDoorSpriteName);
            }
            if (cells == &door.doorBlockList) {
                sprite.depth(kUnderBlocks);
                sprite.alpha(1);
            }
            door.lockFieldSpriteList.emplace_back(&sprite);
        }
    }
}

// Locks the door's cells or frees them. Before freeing, the door must be out of lockDoorList;
// otherwise the search below would find the door itself and keep its picture.
void BlockManager::ChangeLockDoorFlag(LockDoor& door, bool lockFlag) {
    for (const auto& cell : door.effectBlockList) {
        cell->catchForgive = !lockFlag;
        cell->releasePossibleStop = cell->sideReleaseFlagStop = cell->sameCheckFlagStop = lockFlag;
        // A block that is closed by its reborn lock stays fixed even when the door opens.
        cell->swapPossibleCustom = cell->fallFlagCustom = !lockFlag && !cell->rebornClosed();
    }
    for (const auto& cell : door.doorBlockList) {
        if (lockFlag) {
            cell->SetLockDoorSprite(lockDoorSpriteName);
        } else if (std::ranges::none_of(lockDoorList, [&](const auto& other) {
                       return Has(other->doorBlockList, cell.get());       // another door holds it, too
                   })) {
            cell->SetLockDoorSprite("");
            if (cell->attribute().doorFlag) {          // a key may lie there by now
                cell->ReleaseTweenStart(false, true);
            }
        }
    }
}

// The lock type decides which argument counts: a score opens each Score door whose needScore it
// reaches, so 3000 is enough for 3000; a key opens the Key doors that have keyBlock among their
// door cells.
void BlockManager::BreakDoor(Block* keyBlock, int score, LockDoor::LockType lockType) {
    // Backwards, so that erasing a door doesn't shift those still to be looked at.
    for (std::size_t i = lockDoorList.size(); i-- > 0;) {
        LockDoor& door = *lockDoorList[i];
        const bool byScore = lockType == LockDoor::LockType::Score;
        if (door.lockType != lockType || !(byScore ? score >= door.needScore : Has(door.doorBlockList, keyBlock))) {
            continue;
        }
        // Out of the list first, as ChangeLockDoorFlag needs it. The door's object lives on until
        // its boards have shrunk.
        lockDoorList.erase(lockDoorList.begin() + std::ptrdiff_t(i));
        ChangeLockDoorFlag(door, false);
        for (const auto& board : door.lockFieldSpriteList) {
            Tween::ScaleTo(board->object(), 0, {.duration = kOpening, .curve = Curve::InBack});
            Tween::TurnTo(board->object(), Random::Look(-60, 60), {.duration = kOpening, .curve = Curve::InCubic});
        }
        door.object().DestroyAfter(kOpening);
        judgeFlag = true;                          // what was behind it may be a run
    }
    for (const auto& door : lockDoorList) {        // cells that it had in common with others
        ChangeLockDoorFlag(*door, true);
    }
}

// ------------------------------------------------------------------------------------------------------------- clovers

void BlockManager::SetClover(Block& block, int cloverNum) {
    // Without a base nothing is counted in cloverNeed, and the block stays as it was.
    if (!_cloverBase) {
        return;
    }
    cloverNeed++;
    block.SetType(Type::Clover);
    // Placed under the parent of the block's picture, which InitClover switches off in favour of
    // the leaves.
    SceneObject& copy = _cloverBase->object().Copy(block.sprite->object().parent());
    block.clover = copy.GetComponent<Clover>();
    copy.active(true);
    block.clover->InitClover(cloverNum, blockColorTotal, block.sprite.get(), *this, block);
}

void Clover::InitClover(int cloverNum, int blockColorNum, Sprite* sprite, BlockManager& manager, Block& block) {
    blockManager = &manager;
    blockRef = &block;
    spriteRef = sprite;
    sprite->enabled(false);
    for (std::size_t i = 0; i < leafList.size(); i++) {
        Leaf& leaf = leafList[i];
        leaf.color = Random::Range(0, blockColorNum) + 1;
        // Leaves beyond the number start out broken: with 2, the leaves 0 and 1 are whole and the
        // others count as done.
        leaf.broken = int(i) >= cloverNum;
        ShowLeaf(leaf);
    }
}
void Clover::ShowLeaf(Leaf& leaf) {
    // Picture 6 is the broken leaf, so the colours, which count from 1 here, have to stay below 6.
    leaf.sprite->spriteName("block_42_" + std::to_string(leaf.broken ? 6 : leaf.color));
}

// Only marks leaves; ColorBreak does the breaking. The colour counts from 0, so 2 fits a leaf with
// 3. Without allBreak the first fitting leaf is marked, with allColor any colour fits. A marked
// leaf still counts as whole, so a second call before ColorBreak finds the same one again.
bool Clover::ColorCheck(int color, bool allBreak, bool allColor) {
    bool found = false;
    for (Leaf& leaf : leafList) {
        if (!leaf.broken && (allColor || leaf.color == color + 1) && (allBreak || !found)) {
            found = leaf.breakFlag = true;
        }
    }
    return found;
}

void Clover::ColorBreak() {
    for (Leaf& leaf : leafList) {
        if (leaf.breakFlag && !leaf.broken) {
            leaf.broken = true;
            ShowLeaf(leaf);
            if (leaf.particle) {
                // The materials count from 0, the leaf's colours from 1.
                leaf.particle->material(blockManager->particleMaterials[std::size_t(leaf.color - 1)]);
                leaf.particle->Play();
            }
        }
    }
    // The clover's own flag makes sure that it is collected once, even if ColorBreak is called
    // again.
    if (!broken && std::ranges::all_of(leafList, &Leaf::broken)) {
        Collect();
    }
}

// It is whole now, and makes room.
void Clover::Collect() {
    broken = true;
    blockManager->cloverCurrent++;
    for (Leaf& leaf : leafList) {
        leaf.sprite->object().active(false);
    }
    // Undoes what InitClover did, as the block needs its own picture again for later types.
    spriteRef->enabled(true);
    if (parfectParticle) {
        parfectParticle->Play();
    }
    ReleaseEffect::Create(*blockRef);
    // The link goes before the type changes, so the empty cell no longer leads to a clover.
    blockRef->clover = nullptr;
    blockRef->SetType(BlockType::Empty);
}

// ------------------------------------------------------------------------------------------------------- hungry blocks

bool BlockManager::EatBlockCheck(std::vector<Link<Block>> eatBlockList, bool eatCreateFrag) {
    // False means that the hungry blocks had no turn: after a break, right after one was created,
    // or without a swap by the player. Otherwise the answer is true, even if nothing was eaten.
    if (eatBlockBreakFlag || eatCreateFrag || !userSwapFlag) {
        return false;
    }
    // The list is a copy, so it can be used up. The blocks come in random order, and the first
    // bite ends the call: one new EatBlock at most.
    while (!eatBlockList.empty()) {
        auto one = eatBlockList.begin() + Random::Range(0, int(eatBlockList.size()));
        // Refers to the block, not to the list entry, so it outlives the erase below.
        const Block& hungry = **one;
        eatBlockList.erase(one);
        for (int tries = 0; tries < kTries && !hungry.releasePossibleStop; tries++) {
            Block* food = AnyNeighbor(hungry);
            if (!food || food->status() != Block::Status::Wait || !food->canSwap()) {
                continue;
            }
            const BlockAttribute& rules = food->attribute();
            if (!rules.enemyFlag && !rules.clearBlockFlag && !rules.inedibleFlag) {
                ReleaseEffect::Create(*food);
                food->SetType(Type::EatBlock);
                food->PopUp();
                SoundManager::PlaySE("MouseCrush");
                return true;
            }
        }
    }
    return true;
}
void BlockManager::CheckEatBlockBreakFlag() {
    // The flag is set before the count goes down: a count of 2 gives true and then false, a count
    // of 3 gives true twice. The count stops at 0.
    eatBlockBreakFlag = timeBlockBreakFlag >= 2;
    timeBlockBreakFlag = std::max(timeBlockBreakFlag - 1, 0);
}

// ------------------------------------------------------------------------------------------------------------- flowers

// Its picture makes way for the effect, and comes back as the next one.
void BlockManager::FlowerReleaseStart(Block* block) { block->sprite->enabled(false); }
// Must follow each FlowerReleaseStart, or the picture stays switched off.
void BlockManager::FlowerReleaseFinish(Block* block) {
    block->sprite->enabled(true);
    block->PopUp();
}
std::vector<Link<Block>> BlockManager::GetFlowerBlock() const {
    std::vector<Link<Block>> flowers;
    EachRow([&](Block& block) {
        // Only open flowers are gathered; Seed and Sprout are types of their own and are left out.
        if (block.type() == Type::Flower) {
            flowers.emplace_back(&block);
        }
    });
    return flowers;
}
