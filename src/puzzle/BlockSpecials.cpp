// What special blocks take along when they go off, and what two of them do that the player has put together.
#include "puzzle/Block.h"

#include "app/SoundManager.h"
#include "engine/Random.h"
#include "engine/Sprite.h"
#include "puzzle/BlockEffects.h"
#include "puzzle/BlockManager.h"

namespace {
// This is an upper limit: with only 4 targets on the board, 4 blocks go and the loop ends early.
constexpr int kRandomReleases = 7;

template <class Effect> void Show(const Link<Effect>& effect, Block& block) {
    if (effect) {
        effect->Create(block);
    }
}

// What a special block does to one cell. True: a stone, which shields what lies behind it.
bool Strike(Block& special, Block& cell) {
    if (special.CheckStone(cell)) {
        cell.ReleaseTweenStart(true, true);
        return true;
    }
    // A true result means the clover check has dealt with the cell, so the ordinary release must
    // not follow.
    if (!special.CheckCloverAndBreak(cell, special.swapBlock.get(), false, true)) {
        cell.ReleaseTweenStart(true, false);
    }
    return false;
}
void StrikeAlong(Block& special, int stepX, int stepY) {
    int x = special.indexX, y = special.indexY;
    // The step is added before the lookup, so the special block doesn't strike itself: from x 3
    // with stepX 1 the first cell is 4. The walk ends where GetBlock gives null, or at a stone,
    // which is still struck.
    while (Block* cell = special.GetBlock(x += stepX, y += stepY)) {
        if (Strike(special, *cell)) {
            return;
        }
    }
}

template <class Visit> void EachAround(const Block& middle, Visit&& visit) {
    // Nine cells including the middle one; places without a block are passed over.
    for (int y = middle.indexY - 1; y <= middle.indexY + 1; y++) {
        for (int x = middle.indexX - 1; x <= middle.indexX + 1; x++) {
            if (Block* cell = middle.GetBlock(x, y)) {
                visit(*cell);
            }
        }
    }
}

// All of one colour: blocks, coloured flowers, leaves of clovers.
void Sweep(Block& special, const Block& colored) {
    const BlockManager& board = *special.blockManager;
    // Taken before the walk, since the coloured block can be among those released.
    const int color = colored.blockColor;
    board.EachRow([&](Block& cell) {
        if (cell.matches() && cell.blockColor == color) {
            cell.ReleaseTweenStart(true, false);
            if (cell.attribute().plainFlag) {
                // colorFlower counts one higher than blockColor, so colour 2 sweeps flowers marked
                // 3. What fits neither test is offered to the clover check.
                Show(board.rainbowBlockEffect, cell);
            }
        } else if (cell.colorFlower == color + 1 && !cell.sameCheckFlagStop) {
            cell.ReleaseTweenStart(true, false);
        } else {
            special.CheckCloverAndBreak(cell, &colored, true, false);
        }
    });
    Show(board.rainbowBlockEffect, special);
}

void StrikeAtRandom(const BlockManager& board) {
    // Targets are gathered first and drawn without putting back, so none is hit twice. Range
    // leaves out its upper end, which keeps the index inside the list.
    std::vector<Block*> targets;
    board.EachRow([&](Block& cell) {
        if (cell.attribute().randomTargetFlag) {
            targets.push_back(&cell);
        }
    });
    for (int i = 0; i < kRandomReleases && !targets.empty(); i++) {
        auto drawn = targets.begin() + Random::Range(0, int(targets.size()));
        Block& target = **drawn;
        // Erasing only drops the pointer from the list; the reference to the block stays good.
        targets.erase(drawn);
        target.ReleaseTweenStart(true, false);
        if (board.timeBombBlockEffect) {
            board.timeBombBlockEffect->Create(target, target);
        }
    }
}
}

// The tests are independent, so one kind can do several things: CrossRelease has both line flags
// and clears row and column.
void Block::SpecialRelease() {
    const Attribute& rules = attribute();
    const BlockManager& board = *blockManager;
    if (rules.lineXReleaseFlag) {
        // Each direction is a walk of its own, so a stone on the right doesn't shield the left.
        StrikeAlong(*this, 1, 0);
        StrikeAlong(*this, -1, 0);
        Show(board.lineXReleaseEffect, *this);
    }
    if (rules.lineYReleaseFlag) {
        StrikeAlong(*this, 0, 1);
        StrikeAlong(*this, 0, -1);
        Show(board.lineYReleaseEffect, *this);
    }
    if (rules.sameColorReleaseFlag) {
        board.EachRow([this](Block& cell) {
            if (cell.matches() && cell.blockColor == blockColor) {
                cell.ReleaseTweenStart(true, false);
            }
        });
    }
    if (!rules.swapReleaseTypeSameColorList.empty()) {
        // Without a swapped partner the block stands in for it, and Sweep then takes the block's
        // own colour.
        swapBlock = swapBlock ? swapBlock.get() : this;
        Sweep(*this, *swapBlock);
    }
    if (rules.ColorHammerFlag) {
        Sweep(*this, *this);
    }
    if (rules.nineReleaseFlag) {
        // The result of Strike is ignored here: a stone shields nothing from this blast. The mark
        // is set on struck cells of any kind, the middle included.
        EachAround(*this, [this](Block& cell) {
            Strike(*this, cell);
            cell.bombReleaseFlag = true;
        });
        Show(board.nineReleaseEffect, *this);
    }
    if (rules.randomReleaseFlag) {
        StrikeAtRandom(board);
        if (board.timeBombBlockEffect) {
            board.timeBombBlockEffect->Create(*this, *this);
        }
    }
    if (rules.plusReleaseFlag) {
        for (Block* cell : {GetBlock(indexX + 1, indexY), GetBlock(indexX - 1, indexY), GetBlock(indexX, indexY + 1),
                            GetBlock(indexX, indexY - 1)}) {
            if (cell && Strike(*this, *cell)) {
                break;
            }
        }
    }
}

// -------------------------------------------------------------------------------------------------------- combinations

// Only armed here: the next judge sets them off, once the player has seen what they became.
void Block::Arm(Type armed) {
    TypeChangeTweenStart(armed, false);
    // Read after the type change has begun, so it takes releaseFlag as that call left it.
    specialTypeChange = releaseFlag;
    blockManager->SetChangeFlagTrue();
}

// Each of the two in turn, the one that was dragged first. What they do is said by the lists of its kind.
void Block::SwapCombination(Block& partner) {
    const Attribute& rules = attribute();
    BlockManager& board = *blockManager;
    // Remembered up front because the steps below can change the partner's kind, and later tests
    // must still see what was swapped.
    const Type with = partner.type();
    if (rules.swapReleaseTypeSameColorLineReleaseList.has(with)) {
        SoundManager::PlaySE("SpecialMixLine", true);
        Arm(Type::Empty);
        // Normal stands for having no armed form; such a partner keeps its kind. LineXRelease
        // becomes AutoReleaseLineXRelease.
        if (Type armed = partner.attribute().armedType; armed != Type::Normal) {
            partner.TypeChangeTweenStart(armed, false);
        }
        board.EachRow([&](Block& cell) {
            if (cell.attribute().plainFlag && cell.blockColor == partner.blockColor) {
                // Range gives 0 or 1, so rows and columns are equally likely.
                bool column = Random::Range(0, 2) == 1;
                cell.TypeChangeTweenStart(column ? Type::AutoReleaseLineYRelease : Type::AutoReleaseLineXRelease, false);
            }
        });
    }
    if (rules.swapReleaseTypeDoubleSameColorReleaseList.has(with)) {
        SoundManager::PlaySE("SpecialMixBomb", true);
        Arm(Type::Empty);
        // Must be read before the walk: the partner has the colour in question and can be changed
        // by it, and then its row would be that of another kind.
        const Type armed = partner.attribute().armedType;
        board.EachRow([&](Block& cell) {
            if (cell.matches() && cell.blockColor == partner.blockColor) {
                cell.TypeChangeTweenStart(armed, false);
            }
        });
    }
    // The line kinds name each other in their lists, so both turns could get here. swapTarget
    // picks the one that becomes the cross, and the other turns plain.
    if (rules.swapReleaseTypeCrossReleaseList.has(with) && swapTarget) {
        Arm(Type::AutoReleaseCrossRelease);
        partner.SetType(Type::Normal);
    }
    if (rules.swapReleaseTypeNineCrossReleaseList.has(with)) {
        // The square lies around whichever of the two is the swap target. If that is this block,
        // it gets in by its kind, as a bomb isn't plain.
        EachAround(swapTarget ? *this : partner, [this](Block& cell) {
            if (cell.attribute().plainFlag || cell.type() == kind) {
                cell.Arm(Type::AutoReleaseCrossRelease);
            }
        });
        if (partner.hideSprite) {
            partner.hideSprite->spriteName(BlockManager::onSpriteNameCrossRelease);
            partner.hideSprite->object().active(true);
        }
    }
    if (rules.swapReleaseTypeNineBombList.has(with)) {
        NineBomb(*this);
    }
    // Two SameColorRelease blocks name each other, so swapTarget keeps the board from being
    // cleared in both turns.
    if (rules.swapReleaseTypeAllReleaseList.has(with) && swapTarget) {
        board.EachRow([&](Block& cell) {
            cell.ReleaseTweenStart(false, false);
            if (cell.attribute().plainFlag && !cell.releasePossibleStop) {
                Show(board.rainbowBlockEffect, cell);
                board.SetChangeFlagTrue();
            }
        });
    }
    // For SameColorRelease with a plain block only the release starts here; the sweep of the
    // colour is in SpecialRelease.
    if (rules.swapReleaseFlag || rules.swapReleaseTypeSameColorList.has(with)) {
        ReleaseTweenStart(true, false);
    }
    if (rules.keyFlag && partner.attribute().doorFlag) {
        // A shorter list afterwards is the sign that this call opened a door.
        const std::size_t doors = board.lockDoorList.size();
        board.BreakDoor(this, 0, LockDoor::LockType::Key);
        if (board.lockDoorList.size() < doors) {                 // else another key was faster, and this one opens the next
            ReleaseTweenStart(false, true);
        }
        partner.ReleaseTweenStart(false, true);
    }
}

void Block::NineBomb(Block& block) {
    EachAround(block, [](Block& cell) {
        // Two bombs side by side have overlapping squares; the flag keeps a shared cell from being
        // armed twice.
        if (cell.attribute().plainFlag && !cell.nineBombFlag) {
            cell.Arm(Type::AutoReleaseBomb);
            cell.nineBombFlag = true;
        }
    });
    SoundManager::PlaySE("SpecialMixBomb", true);
    // The walk takes plain blocks only, so the bomb in the middle has to be armed separately.
    block.Arm(Type::AutoReleaseBomb);
}
