// A still board always has a move: it is shown after a while, and where there is none new colours are dealt.
#include "puzzle/BlockManager.h"

#include "app/MessageWindow.h"
#include "data/LocalizationCustom.h"
#include "engine/Random.h"
#include "engine/Sprite.h"
#include "engine/Time.h"
#include "play/StageModeManager.h"
#include "puzzle/BlockEffects.h"

#include <cmath>

// Around a block M: S and K take its colour, then P and Q change places, and three are in a line.
struct ReachPattern {
    // Offsets in cells from M, with y growing downwards as on the board.
    struct Place {
        int x, y;
    } S, K, P, Q;
};

namespace {
constexpr float kPulse = 0.25f, kAppear = 0.4f;

// M stays or moves one cell, and S and K don't touch each other. First entry: S at (-1,-1) and K
// at (1,0) take M's colour. Swapping (-1,0) with (-1,-1) brings S down beside M, so (-1,0), (0,0)
// and (1,0) match. In the last four entries Q is M itself, which steps in between S and K.
constexpr ReachPattern kCorners[] = {
    {{-1, -1}, {1, 0}, {-1, 0}, {-1, -1}}, {{-1, 1}, {1, 0}, {-1, 0}, {-1, 1}},
    {{1, -1}, {-1, 0}, {1, 0}, {1, -1}},   {{1, 1}, {-1, 0}, {1, 0}, {1, 1}},
    {{-1, -1}, {0, 1}, {0, -1}, {-1, -1}}, {{-1, 1}, {0, -1}, {0, 1}, {-1, 1}},
    {{1, -1}, {0, 1}, {0, -1}, {1, -1}},   {{1, 1}, {0, -1}, {0, 1}, {1, 1}},
    {{1, 1}, {-1, 1}, {0, 1}, {0, 0}},     {{1, -1}, {-1, -1}, {0, -1}, {0, 0}},
    {{1, 1}, {1, -1}, {1, 0}, {0, 0}},     {{-1, 1}, {-1, -1}, {-1, 0}, {0, 0}},
};
// M itself steps towards a pair that lies one cell away: with S at 2 and K at 3, it moves from 0
// to 1. S and K are neighbours here, which is why these patterns need the exception in
// CheckSlantingAndSide.
constexpr ReachPattern kStraight[] = {
    {{2, 0}, {3, 0}, {1, 0}, {0, 0}}, {{-2, 0}, {-3, 0}, {-1, 0}, {0, 0}},
    {{0, 2}, {0, 3}, {0, 1}, {0, 0}}, {{0, -2}, {0, -3}, {0, -1}, {0, 0}},
};

// Each entry once, in random order, until one fits.
template <class List, class Fits> bool AnyByChance(List list, Fits&& fits) {
    // The entry drawn goes to the end of the shrinking range, so it can't be drawn again. The list
    // is a copy, so the caller's order stays as it was. An empty list gives false.
    for (std::size_t left = list.size(); left > 0; left--) {
        std::swap(list[std::size_t(Random::Range(0, int(left)))], list[left - 1]);
        if (fits(list[left - 1])) {
            return true;
        }
    }
    return false;
}
template <std::size_t count> std::vector<ReachPattern> List(const ReachPattern (&patterns)[count]) {
    return {patterns, patterns + count};
}
}

// --------------------------------------------------------------------------------------------------------------- hints

void BlockManager::InitHint() {
    // Asks UpdateHint for a new search as soon as the board is still.
    cantSameCheckFlag = true;
    hintTimer = 0;
    // The pulse has altered the scale of both sprites, so it must be put back before the pointers
    // are dropped.
    for (auto* block : {&hintBlockA, &hintBlockB}) {
        if (*block && (*block)->sprite) {
            (*block)->sprite->object().localScale((*block)->attribute().spriteScale);
        }
        *block = nullptr;
    }
    if (hintMark) {
        hintMark->object().active(false);
    }
}

// The same pair in the same order keeps its timer running. For another pair the search flag has to
// be lowered after InitHint, which raises it; otherwise UpdateHint would look for a move itself
// and replace this pair.
void BlockManager::ShowHint(Block& a, Block& b) {
    if (hintBlockA.get() != &a || hintBlockB.get() != &b) {
        InitHint();
        cantSameCheckFlag = false;
        hintBlockA = &a;
        hintBlockB = &b;
    }
}

// While something moves, each call resets the hint, so hintTime counts from the moment the board
// comes to rest.
void BlockManager::UpdateHint() {
    if (judgeFlag || fallTotal != 0 || releaseTotal != 0 || swapTotal != 0) {          // what changed may have been the move
        InitHint();
        return;
    }
    // One search for each rest, not one per frame. The lambda returns false for every pair, so
    // that all moves are gathered and not just the first.
    if (cantSameCheckFlag) {
        cantSameCheckFlag = false;
        std::vector<std::pair<Block*, Block*>> moves;
        EachPair([&](Block& a, Block& b) {
            if (SwapSuccess(a, b)) {
                moves.emplace_back(&a, &b);
            }
            return false;
        });
        // A Reset that deals also raises the search flag again, so the new board is searched on
        // the next call. A Reset that declines leaves it down, and no hint is shown.
        if (moves.empty()) {
            Reset();
        } else {
            auto [a, b] = moves[std::size_t(Random::Range(0, int(moves.size())))];
            hintBlockA = a;
            hintBlockB = b;
        }
    }
    if (!hintBlockA) {
        return;
    }
    hintTimer += Time::delta();
    if (hintTimer < hintTime) {
        return;
    }
    // The hint fades in after hintTime: 0.1 seconds later seen is 0.25, and from 0.4 seconds on it
    // is 1. The scale then swings between 0.75 and 1.25 of the normal one.
    const float pulse = std::sin(catchCurve), seen = std::min((hintTimer - hintTime) / kAppear, 1.0f);
    for (Block* block : {hintBlockA.get(), hintBlockB.get()}) {
        if (block->sprite) {
            block->sprite->object().localScale(block->attribute().spriteScale * (1 + kPulse * pulse * seen));
        }
    }
    if (hintMark) {
        SceneObject& mark = hintMark->object();
        // Placed once, when it appears; InitHint hides it, so the next pair places it anew. It
        // lies halfway between the two blocks and is turned by 90 degrees when they are side by
        // side.
        if (!mark.active()) {
            mark.active(true);
            Vec3 a = hintBlockA->object().localPosition(), b = hintBlockB->object().localPosition();
            mark.localPosition((a + b) * 0.5f + Vec3(0, 0, -10));
            mark.localEulerAngles({0, 0, hintBlockA->indexX == hintBlockB->indexX ? 0.0f : 90.0f});
        }
        hintMark->color(Color().WithAlpha((0.5f + 0.5f * pulse) * seen));
    }
}

// ------------------------------------------------------------------------------------------------------- always a move

void BlockManager::Reset() {
    if (stalemateFlag || (stageModeManager && stageModeManager->resultFlag)) {
        return;
    }
    CreateBlocks();
    EachRow([](Block& block) {                     // it tumbles into its place
        if (block.attribute().plainFlag) {
            TypeChangeEffect::Create(block);
        }
    });
    InitHint();
}

// Tries the smallest change first: a move that is there already, then one candidate of
// reachBlockList in a new colour, then a whole pattern built around some block. Only when all
// three fail is the stalemate declared, and its window opened just once.
bool BlockManager::SetReach() {
    if (SameCheckAll()) {
        return true;
    }
    bool found = AnyByChance(reachBlockList, [this](const Reach& reach) {
        Block& block = *reach.block;
        if (!block.takesColors()) {                // a boss keeps its own
            return false;
        }
        // The colour is written straight into the field for the trial, and ChangeBlockColor is
        // called only for the one that is kept. It must not complete a run at once, yet must make
        // some swap a move.
        int before = std::exchange(block.blockColor, reach.color);
        if (!SameCheck(block) && SameCheckAll()) {
            block.ChangeBlockColor(reach.color);
            return true;
        }
        block.blockColor = before;
        return false;
    });
    if (found || SetReachAbsolute()) {
        return true;
    }
    if (!stalemateFlag) {
        stalemateFlag = true;
        if (stalemateTextWindow) {
            stalemateTextWindow->text(LocalizationCustom::Get("288", LocalizationCustom::LocalizeType::Normal));
            stalemateTextWindow->openFlag(true);
        }
    }
    return false;
}

// The middle block has to be swappable as well, since in some patterns it is the one that moves.
bool BlockManager::SetReachAbsolute() {
    std::vector<Block*> blocks;
    EachRow([&](Block& block) {
        if (block.matches() && block.canSwap()) {
            blocks.push_back(&block);
        }
    });
    return AnyByChance(blocks, [this](Block* block) { return SetReachImmediate(block->indexX, block->indexY); });
}

bool BlockManager::SetReachImmediate(int x, int y) {
    Block& main = *GetBlock(x, y);
    auto fits = [&](bool exception) {
        return [this, &main, exception](const ReachPattern& pattern) {
            return CheckSlantingAndSide(main, pattern, exception) && SameCheckAll();      // locks may forbid the swap
        };
    };
    // The straight patterns come only after all the corners have failed. In each trial the colours
    // must be in place before SameCheckAll looks for the move.
    return AnyByChance(List(kCorners), fits(false)) || AnyByChance(List(kStraight), fits(true));
}

bool BlockManager::CheckSlantingAndSide(Block& block, const ReachPattern& pattern, bool exception) {
    const int x = block.indexX, y = block.indexY, color = block.blockColor;
    Block* S = CheckSameCheckBlock(x + pattern.S.x, y + pattern.S.y);
    Block* K = CheckSameCheckBlock(x + pattern.K.x, y + pattern.K.y);
    if (!S || !K || !CheckswapPossible(x + pattern.P.x, y + pattern.P.y) ||
        !CheckswapPossible(x + pattern.Q.x, y + pattern.Q.y) || !S->takesColors() || !K->takesColors()) {
        return false;
    }
    // Both colours are set before either is tested, because S and K can complete a run together
    // with what lies around them.
    int beforeS = std::exchange(S->blockColor, color), beforeK = std::exchange(K->blockColor, color);
    // Neighbours are touched only where a run has come about. K is tested even if S has failed, as
    // |= doesn't cut short.
    bool failed = SameCheck(*S) && CheckNotExplosionColorAll(*S, block, exception ? K : nullptr);
    failed |= SameCheck(*K) && CheckNotExplosionColorAll(*K, block, exception ? S : nullptr);
    if (failed) {
        S->blockColor = beforeS;
        K->blockColor = beforeK;
        return false;
    }
    S->ChangeBlockColor(color);
    K->ChangeBlockColor(color);
    return true;
}

// Neighbours that would make a run at once take another colour. True: one of them can't.
bool BlockManager::CheckNotExplosionColorAll(Block& center, Block& main, Block* excepted) {
    const int x = center.indexX, y = center.indexY;
    bool failed = false;
    for (Block* side : {CheckSameCheckBlock(x, y - 1), CheckSameCheckBlock(x, y + 1), CheckSameCheckBlock(x + 1, y),
                        CheckSameCheckBlock(x - 1, y)}) {
        // M can't give up its colour, since the pattern is built on it, so the cell beyond it is
        // changed instead. With the centre at (4,3) and M at (3,3) that is (2,3).
        if (side == &main) {
            side = CheckSameCheckBlock(2 * main.indexX - x, 2 * main.indexY - y);
        }
        if (side && side != &main && side != excepted && side->blockColor == center.blockColor) {
            failed |= !CheckNotExplosionColor(*side, main);
        }
    }
    return failed;
}

bool BlockManager::CheckNotExplosionColor(Block& block, Block& main) {
    std::vector<int> colors;
    for (int color = 0; color < blockColorTotal; color++) {
        if (color != main.blockColor) {
            colors.push_back(color);
        }
    }
    int before = block.blockColor;
    // A block that takes no colours fails before anything is tried. Otherwise the first colour,
    // other than M's, that leaves no run through this block is kept.
    bool found = block.takesColors() && AnyByChance(colors, [&](int color) {
        block.blockColor = color;
        return !SameCheck(block);
    });
    if (found) {
        block.ChangeBlockColor(block.blockColor);
    } else {
        block.blockColor = before;
    }
    return found;
}
