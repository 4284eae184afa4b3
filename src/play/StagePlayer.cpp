#include "play/StagePlayer.h"

#include "engine/Game.h"
#include "engine/Random.h"
#include "engine/Time.h"
#include "engine/World.h"
#include "play/Score.h"
#include "play/StageMissions.h"
#include "play/StageResult.h"
#include "play/TimeGauge.h"
#include "puzzle/BlockPlayer.h"

#include <cmath>
#include <stdexcept>

namespace {
constexpr float kHurry = 8;                            // times as fast as a player sees it; the outcome is the same
constexpr double kGreeting = 2, kThinking = 1.5;        // seconds: before the first move, for each against the clock
constexpr int kPatience = 60 * 60;                     // steps

void Await(auto&& until) {
    for (int i = 0; i < kPatience && !until(); i++) {
        Game::Step();
    }
}
void Pass(double seconds) {
    Await([until = Time::seconds + seconds] { return Time::seconds >= until; });
}
}

StagePlayer::StagePlayer(int stageNo, int looksAt)
    : board(BlockPlayer::Open(stageNo)), stage(*board.stageModeManager), looksAt(looksAt) {
    Time::scale = kHurry;
    Pass(kGreeting);
}

bool StagePlayer::Move() {
    Await([&] { return stage.resultFlag || (BlockPlayer::Rests(board) && !board.swapEndFlag); });      // out of moves, it is decided soon
    if (stage.timeGauge->maxTime > 0) {
        Pass(kThinking);
    }
    if (stage.resultFlag || board.stalemateFlag) {
        return false;
    }
    if (const std::string fault = BlockPlayer::Fault(board); !fault.empty()) {
        throw std::runtime_error("stage " + std::to_string(stage.stageNo) + ": " + fault);
    }
    std::vector<std::pair<Block*, Block*>> moves;
    board.EachPair([&](Block& one, Block& other) {
        if (board.SwapSuccess(one, other)) {
            moves.emplace_back(&one, &other);
        }
        return false;
    });
    std::pair<Block*, Block*> best;
    double most = 0;
    for (int looked = 0; looked < looksAt && !moves.empty(); looked++) {
        std::swap(moves[std::size_t(Random::Range(0, int(moves.size())))], moves.back());
        const auto move = moves.back();
        moves.pop_back();
        if (const double worth = Worth(*move.first, *move.second); !best.first || worth > most) {
            best = move;
            most = worth;
        }
    }
    if (best.first) {
        BlockPlayer::Drag(*best.first, *best.second);
        if (!stage.resultFlag && BlockPlayer::Rests(board)) {
            throw std::runtime_error("stage " + std::to_string(stage.stageNo) + ": no finger reaches the board");
        }
    }
    return best.first;
}

int StagePlayer::FinalScore() {
    Await([&] { return stage.result->resultOpened; });
    return stage.score->currentValue;
}

// What would be released at once, weighed by the goals, and the special blocks that would come of it.
double StagePlayer::Worth(const Block& a, const Block& b) const {
    Cells released;
    double worth = 0;
    for (auto [here, comes] : {std::pair(&a, &b), {&b, &a}}) {
        if (!comes->matches()) {
            continue;
        }
        Cells across{comes}, down{comes};
        for (int way : {-1, 1}) {
            Follow(across, *here, way, 0, a, b);
            Follow(down, *here, 0, way, a, b);
        }
        const std::size_t longest = std::max(across.size(), down.size());
        if (across.size() >= 3 && down.size() >= 3) {
            worth += 10;
        } else if (longest >= 4) {
            worth += longest >= 5 ? 15 : 7;
        }
        for (const Cells& run : {across, down}) {
            if (run.size() >= 3) {
                for (const Block* block : run) {
                    Release(released, *block);
                }
            }
        }
    }
    if (released.empty()) {                            // two special blocks, one with anything, or a key in its door
        worth += a.attribute().keyFlag || b.attribute().keyFlag ? 50 : 12;
        Release(released, a);
        Release(released, b);
        if (!a.attribute().sameCheckFlag || !b.attribute().sameCheckFlag) {
            const int color = a.attribute().sameCheckFlag ? a.blockColor : b.blockColor;
            board.EachRow([&](const Block& block) {
                if (block.matches() && block.blockColor == color) {
                    released.insert(&block);
                }
            });
        }
    }
    Cells hit;                                         // from the side
    for (const Block* block : released) {
        worth += WorthOf(*block);
        for (auto [x, y] : {std::pair(-1, 0), {1, 0}, {0, -1}, {0, 1}}) {
            const Block* side = board.GetBlock(block->indexX + x, block->indexY + y);
            if (side && side->attribute().sideReleaseFlag && !released.contains(side) && hit.insert(side).second) {
                worth += WorthOf(*side);
            }
        }
    }
    return worth;
}

void StagePlayer::Follow(Cells& run, const Block& from, int x, int y, const Block& a, const Block& b) const {
    const int color = (*run.begin())->blockColor;
    for (const Block* cell = board.GetBlock(from.indexX + x, from.indexY + y); cell;
         cell = board.GetBlock(cell->indexX + x, cell->indexY + y)) {
        const Block* lies = cell == &a ? &b : cell == &b ? &a : cell;
        if (!lies->matches() || lies->blockColor != color) {
            return;
        }
        run.insert(lies);
    }
}

void StagePlayer::Release(Cells& released, const Block& block) const {
    if (!released.insert(&block).second) {
        return;
    }
    const BlockAttribute& rules = block.attribute();
    if (!rules.lineXReleaseFlag && !rules.lineYReleaseFlag && !rules.nineReleaseFlag) {
        return;
    }
    board.EachRow([&](const Block& other) {
        const int x = std::abs(other.indexX - block.indexX), y = std::abs(other.indexY - block.indexY);
        if (other.attribute().releasePossible && !other.attribute().emptyFlag &&
            ((rules.lineXReleaseFlag && y == 0) || (rules.lineYReleaseFlag && x == 0) ||
             (rules.nineReleaseFlag && x <= 1 && y <= 1))) {
            Release(released, other);
        }
    });
}

double StagePlayer::WorthOf(const Block& block) const {
    const BlockAttribute& rules = block.attribute();
    double worth = 1;
    if (block.loopPlateFlag) {
        worth += block.plateLife > 0 ? 6 : -8;
    } else {
        worth += 6 * (block.plateLife > 0);
    }
    if (rules.flowerFlag) {
        worth += rules.flowerGrown ? -12 : 6;       // a grown one would be a seed again
    } else if (rules.sideReleaseFlag) {
        worth += rules.enemyFlag || block.clover ? 6 : 3;
    }
    const std::size_t color = std::size_t(block.blockColor);
    if (color < stage.missions->colorRestTotals.size() && block.matches() &&
        stage.missions->colorRestTotals[color] > board.colorReleaseCounts[color]) {
        worth += 4;
    }
    worth += 6 * (rules.autoCreateProbability > 0);    // time
    worth += 5 * (rules.ribbonFlag || block.RebornCount() > 0 || !rules.swapPossible);
    if (rules.restTouchTimeBombFlag) {
        worth += 20.0 / std::max(block.timeBombCount, 1);
    }
    for (int y = block.indexY - 1; y >= 0; y--) {      // what must come down comes down
        const BlockAttribute& above = board.GetBlock(block.indexX, y)->attribute();
        worth += above.clearBlockFlag || above.keyFlag ? 4 : 0;
    }
    return worth;
}
