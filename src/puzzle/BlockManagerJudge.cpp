// The judge: runs of one colour are released, long and crossing ones leave a special block. And would a swap be a move?
#include "puzzle/BlockManager.h"

#include "engine/Time.h"
#include "play/TimeGauge.h"
#include "util/Debug.h"

namespace {
constexpr float kJudgeSpan = 1;                    // seconds between two looks for gaps on a still board
// Seconds. A change of kind may hold up the judge for the first, and falls or swaps for the
// second, before UpdateJudge goes on without them.
constexpr float kChangeLongest = 0.5f, kFallLongest = 20;

constexpr int kNever = 100;                        // of the run lengths that make special blocks
struct LengthPoints {
    int length, points;
};
// Lengths that aren't listed earn kPlainPoints.
constexpr LengthPoints kRunPoints[] = {{4, 60}, {5, 120}, {6, 200}};
constexpr int kPlainPoints = 20;

// An enemy stays one: a run hurts it, and leaves its special block elsewhere.
bool MayBecomeSpecial(const Block& block) { return !block.bombReleaseFlag && !block.attribute().enemyFlag; }
}

// Gaps are filled once a second on a still board, and on each call while a judgement is pending.
// The judgement itself waits until nothing falls or swaps and the changes of kind are over or have
// taken too long.
void BlockManager::UpdateJudge() {
    judgeTimer += Time::delta();
    bool due = judgeTimer >= kJudgeSpan;
    if (due) {
        judgeTimer = 0;
    }
    if (due || judgeFlag) {
        // Comes before the test below, so that falls started here are counted in fallTotal and
        // hold the judge back.
        RefillEmptyCells();
    }
    if (!judgeFlag) {
        return;
    }
    if (changeFlag) {
        changeTime += Time::delta();
    }
    if (fallTotal <= 0 && swapTotal <= 0 && (!changeFlag || changeTime > kChangeLongest)) {
        changeTime = 0;
        changeFlag = false;
        // A negative total means that more ends than starts were counted. It is logged and set to
        // zero, or the next falls would be reckoned from the wrong number.
        if (fallTotal < 0) {
            Debug::LogError("fallTotal = " + std::to_string(fallTotal));
        }
        if (swapTotal < 0) {
            Debug::LogError("swapTotal = " + std::to_string(swapTotal));
        }
        fallTotal = swapTotal = 0;
        fallWaitTime = 0;
        judgeFlag = false;
        Judge();
        // Runs after Judge, which lowers judgeFlag at its end, so a judgement asked for by one of
        // these methods is kept for the next update.
        judgeTimingCallMethodList.Run();
        return;
    }
    fallWaitTime += Time::delta();
    // A total that never gets back to zero would block the game. Every block is halted and the
    // totals cleared, so that a later update can judge.
    if (fallWaitTime > kFallLongest) {
        Debug::LogError("fallWaitTime > 20");
        fallTotal = swapTotal = 0;
        EachRow([](Block& block) { block.Halt(); });
    }
}

// The order matters: blocks already hit and changes put off come first, then rows are marked,
// columns are settled, and at last what the columns left of the row marks is carried out.
void BlockManager::Judge() {
    SetOffHitBlocks();
    EachRow([](Block& block) {
        // Normal stands for no pending change. The exchange clears it, so each change starts once.
        if (block.changeTypeTemp != Type::Normal) {
            block.TypeChangeTweenStart(std::exchange(block.changeTypeTemp, Type::Normal), true);
        }
        if (block.attribute().autoRelease) {
            block.ReleaseTweenStart(true, false);
        }
    });
    // Rows are only marked, so that the columns see where they cross.
    ScanRuns(blockTotalY, blockTotalX, [this](int y, int x) { return GetBlock(x, y); },
             [this](int y, int end, int same) { BlockReleaseStartX(end, y, same); });
    // The same scan with the axes exchanged: a line is now a column, and the place after the end
    // is a y.
    ScanRuns(blockTotalX, blockTotalY, [this](int x, int y) { return GetBlock(x, y); },
             [this](int x, int end, int same) { BlockReleaseStartY(x, end, same); });
    // A cell where the row wants a special block changes instead of being released. Both marks are
    // cleared here, so that nothing carries over into the next judgement.
    EachRow([](Block& block) {
        if (block.specialCreateSameXType) {
            block.TypeChangeTweenStart(*block.specialCreateSameXType, true);
        } else if (block.xReleaseFlag) {
            block.ReleaseTweenStart(true, false);
        }
        block.xReleaseFlag = false;
        block.specialCreateSameXType.reset();
    });
    EachRow([](Block& block) {
        if (block.attribute().clearBlockFlag) {
            block.ClearBlockTweenStart();
        }
    });
    judgeFlag = false;
}

// Calls `run` with the length of each stretch of one colour and the place after its end.
template <class Cell, class Run> void BlockManager::ScanRuns(int lines, int length, Cell&& cell, Run&& run) {
    // Stretches of any length are reported, even 0, and the receivers drop the short ones. For
    // colours 2, 2, 2, 5 the call at index 3 reports 3, so the run is at 2, 1 and 0. The block
    // with colour 5 opens the next stretch, which the call after the loop reports at the edge.
    for (int line = 0; line < lines; line++) {
        int same = 0, color = 0;
        for (int i = 0; i < length; i++) {
            const Block& block = *cell(line, i);
            bool matches = block.matches();
            if (same == 0) {
                color = block.blockColor;
            }
            if (matches && block.blockColor == color && block.status() == Block::Status::Wait) {
                same++;
                continue;
            }
            run(line, i, same);
            same = matches;
            color = block.blockColor;
        }
        run(line, length, same);
    }
}

// Where the last gesture left a special block: in one of its two cells, else at the far end of the run.
bool BlockManager::SpecialPlace(const Block& block, bool last) const {
    // Both cells of the last gesture must be known, otherwise not even the far end counts.
    return catchBlockPrev && swapBlockPrev && MayBecomeSpecial(block) &&
           (last || swapBlockPrev == &block || catchBlockPrev == &block);
}

void BlockManager::BlockReleaseStartX(int x, int y, int same) {
    if (same < blockReleaseCount) {
        return;
    }
    bool made = false;
    // Walks back from the end: with x at 5 and a run of 3 the cells are 4, 3 and 2, and 2 is the
    // far end.
    for (int i = 0; i < same; i++) {
        Block& block = *GetBlock(x - 1 - i, y);
        if (!made && SpecialPlace(block, i == same - 1)) {
            made = true;
            // The first kind that fits wins, so kinds for longer runs have to stand before those
            // for shorter ones: a run of 5 meets a limit of 4 as well. The position in the list is
            // also the value of Type, so the two orders must agree.
            auto fits = std::ranges::find_if(blockAttributeList,
                                             [&](const auto& kind) { return kind.specialCreateSameX <= same; });
            if (fits != blockAttributeList.end()) {
                block.specialCreateSameXType = Type(fits - blockAttributeList.begin());
            }
        }
        block.xReleaseFlag = true;
    }
}

void BlockManager::BlockReleaseStartY(int x, int y, int same) {
    if (same < blockReleaseCount) {
        return;
    }
    bool made = false;
    for (int i = 0; i < same; i++) {
        Block& block = *GetBlock(x, y - 1 - i);
        // The row scan has marked this cell, so it lies in both a row and a column run. A crossing
        // needs no gesture to leave a special block.
        bool crossing = block.xReleaseFlag && MayBecomeSpecial(block);
        bool place = !made && SpecialPlace(block, i == same - 1);
        auto fits = std::ranges::find_if(blockAttributeList, [&](const auto& kind) {
            return (crossing && kind.specialCreateCross) || (place && kind.specialCreateSameY <= same);
        });
        if (fits == blockAttributeList.end()) {
            block.ReleaseTweenStart(true, false);
        } else {
            made = true;
            block.TypeChangeTweenStart(Type(fits - blockAttributeList.begin()), true);
            // Takes the cell out of the row's release, or the closing pass of Judge would release
            // the special block just made.
            if (crossing && fits->specialCreateCross) {
                block.xReleaseFlag = false;
            }
        }
        block.specialCreateSameXType.reset();      // what the row wished for here is settled
    }
}

// ------------------------------------------------------------------------------------------------- would it be a move?

bool BlockManager::SameCheck(const Block& center) const {
    // Looks at up to blockReleaseCount cells on either side. With 3 and the centre at 5 that is 2
    // to 8, where any three in line hold the centre or touch it, so no unrelated run is found.
    // Blocks that move or are being released break the run.
    const int reach = blockReleaseCount;
    auto runAlong = [&](int at, int total, auto&& cell) {
        int same = 0;
        for (int i = std::max(0, at - reach); i <= std::min(at + reach, total - 1); i++) {
            const Block& block = *cell(i);
            if (block.blockColor == center.blockColor && block.matches() && !block.releaseFlag &&
                block.status() == Block::Status::Wait) {
                same++;
            } else if (same >= reach) {
                // The run is long enough; going on would set the count back to 0 at the next gap.
                break;
            } else {
                same = 0;
            }
        }
        return same >= reach;
    };
    return runAlong(center.indexX, blockTotalX, [&](int x) { return GetBlock(x, center.indexY); }) ||
           runAlong(center.indexY, blockTotalY, [&](int y) { return GetBlock(center.indexX, y); });
}

// From the strongest rule to the weakest: locks forbid everything, a listed partner allows the
// swap even for kinds that otherwise refuse, then come kinds that go with all others, and last the
// question whether a run would result.
bool BlockManager::SwapSuccess(Block& a, Block& b) {
    if (!a.canSwap() || !b.canSwap() || !Block::Lock2SwapSuccessCheck(a, b)) {
        return false;
    }
    const BlockAttribute &ofA = a.attribute(), &ofB = b.attribute();
    bool listed = ofA.swapPossibleTypeList.has(b.type()) || ofB.swapPossibleTypeList.has(a.type());
    if (listed || !ofA.swapSuccess || !ofB.swapSuccess) {
        return listed;
    }
    if (ofA.swapPossibleAllFlag || ofB.swapPossibleAllFlag) {
        return true;
    }
    // Only the BlockContent part changes hands, so each Block can be asked at its own cell with
    // the other's colour. Both are asked, as either end may complete the run.
    std::swap<BlockContent>(a, b);                 // tried, and taken back before anybody sees it
    bool run = SameCheck(a) || SameCheck(b);
    std::swap<BlockContent>(a, b);
    return run;
}

// True as soon as one pair on the board would be a move. SetReach uses it to judge each of its
// trials.
bool BlockManager::SameCheckAll() {
    return EachPair([this](Block& a, Block& b) { return SwapSuccess(a, b); });
}

// Null stands both for a place off the board and for a block that doesn't match, so callers can
// ask beyond the edge.
Block* BlockManager::CheckSameCheckBlock(int x, int y) const {
    Block* block = GetBlock(x, y);
    return block && block->matches() ? block : nullptr;
}
Block* BlockManager::CheckswapPossible(int x, int y) const {
    Block* block = GetBlock(x, y);
    return block && block->canSwap() ? block : nullptr;
}
// Gathers the candidates for SetReach. A block is entered once, with the first colour asked for;
// later colours for it are dropped.
void BlockManager::CheckSameCheckAndSwapPossibleBlockAdd(int color, int x, int y) {
    Block* block = CheckSameCheckBlock(x, y);
    if (block && block->canSwap() && std::ranges::find(reachBlockList, block, &Reach::block) == reachBlockList.end()) {
        reachBlockList.push_back({block, color});
    }
}

// -------------------------------------------------------------------------------------------------------------- points

void BlockManager::AddReleaseScore(const Block& block) {
    // The first rule that applies decides, from the highest points down, so a block with several
    // effects is paid for the best one only.
    const BlockAttribute& rules = block.attribute();
    if (rules.sameColorReleaseFlag) {
        releaseScore += 600;
    } else if (rules.lineXReleaseFlag || rules.lineYReleaseFlag) {
        releaseScore += 300;
    } else if (rules.nineReleaseFlag) {
        releaseScore += 150;
    } else if (block.specialCreateSameXType) {
        // Paid by the length the new kind asks for, not by the run itself: a run of 6 that leaves
        // a kind made from 5 earns 120. The column length is used where the row length is kNever.
        // If both are, 100 isn't in the table and the block earns 20.
        const BlockAttribute& made = attribute(*block.specialCreateSameXType);
        int length = made.specialCreateSameX != kNever ? made.specialCreateSameX : made.specialCreateSameY;
        auto points = std::ranges::find(kRunPoints, length, &LengthPoints::length);
        releaseScore += points == std::end(kRunPoints) ? kPlainPoints : points->points;
    } else {
        releaseScore += kPlainPoints;
    }
}

void BlockManager::AddTimeBlockBonus() {
    if (timeGauge) {
        timeGauge->AddTime(addTimeBlockBonus, false);
    }
}
