// What special blocks take along when they go off, and what two of them do that the player has put together.
#include "puzzle/Block.h"

#include "puzzle/BlockManager.h"

// So far: rows, columns and squares, and the colour of a rainbow block.
void Block::SpecialRelease() {
    const Attribute& rules = attribute();
    auto hit = [](Block* block) {
        if (block) {
            block->ReleaseTweenStart(true, false);
        }
    };
    if (rules.lineXReleaseFlag) {
        for (int x = 0; x < blockManager->blockTotalX; x++) {
            hit(GetBlock(x, indexY));
        }
    }
    if (rules.lineYReleaseFlag) {
        for (int y = 0; y < blockManager->blockTotalY; y++) {
            hit(GetBlock(indexX, y));
        }
    }
    if (rules.nineReleaseFlag) {
        for (int y = indexY - 1; y <= indexY + 1; y++) {
            for (int x = indexX - 1; x <= indexX + 1; x++) {
                hit(GetBlock(x, y));
            }
        }
    }
    if (rules.sameColorReleaseFlag || !rules.swapReleaseTypeSameColorList.empty()) {
        int color = swapBlock && !rules.sameColorReleaseFlag ? swapBlock->blockColor : blockColor;
        blockManager->EachRow([&](Block& other) {
            if (other.blockColor == color && other.matches()) {
                other.ReleaseTweenStart(true, false);
            }
        });
    }
}

// So far: what goes off with any block, and a rainbow block with an ordinary one. `swapBlock` is the other one.
void Block::SwapCombination() {
    const Attribute& rules = attribute();
    if (rules.swapReleaseFlag || rules.swapReleaseTypeSameColorList.has(swapBlock->type)) {
        ReleaseTweenStart(true, false);
    }
}

void Block::NineBomb(Block& block) {}
