// The board's start and the order of its frame.
#include "puzzle/BlockManager.h"

#include "app/MessageWindow.h"
#include "engine/Sprite.h"
#include "engine/Time.h"
#include "play/StageModeManager.h"
#include "play/TimeGauge.h"
#include "puzzle/BlackHole.h"
#include "puzzle/BlockEffects.h"
#include "puzzle/BoardTray.h"
#include "puzzle/BossGauge.h"
#include "puzzle/Clover.h"
#include "util/Debug.h"

// Finds cells and their places, starts the board and sets the order of its frame. OnStep moves the
// blocks first, so the swap, judge and release steps that follow work on this frame's positions;
// stopFlag holds back those steps but not the blocks. Waves of releases are closed by comparing
// two counters, releaseFinish and releaseTotal. Boss gauges are copies of one original, listed for
// their places in the row and linked from the rules of their kind.
COMPONENT(BlockManager)
COMPONENT(BossGauge)

namespace {
constexpr float kReleaseLongest = 3;
}

Block* BlockManager::GetBlock(int x, int y) const {
    // Rows are checked against what has been built, so before CreateBlocks the answer is null
    // instead of a bad access.
    bool inside = x >= 0 && y >= 0 && x < blockTotalX && y < int(blocks.size());
    return inside ? blocks[std::size_t(y)][std::size_t(x)].get() : nullptr;
}
Vec3 BlockManager::CellPosition(int x, int y) const {
    // The board is centred on zero, and y is turned round because rows count downwards. With 9 by
    // 11 cells and offsets of 10, cell (0, 0) lies at (-40, 50) and cell (4, 5) at (0, 0).
    return {blockOffsetX * (float(x) - float(blockTotalX - 1) * 0.5f),
            -blockOffsetY * (float(y) - float(blockTotalY - 1) * 0.5f), 0};
}

float BlockManager::Seen(const Block& block) const {
    if (block.blockPosValue.y <= 0 || block.blockPosValue.x != 0 || topRows.empty()) {
        return 1;
    }
    // Height above the column's top cell, not above the block's own. With an offset of 10, a block
    // bound for three rows below the top and still 35 above its place is 5 above the top cell, so
    // half of it is seen.
    float above = block.blockPosValue.y - blockOffsetY * float(block.indexY - topRows[std::size_t(block.indexX)]);
    return 1 - std::clamp(above / blockOffsetY, 0.0f, 1.0f);
}

void BlockManager::OnStart() {
    if (firstCreate) {                             // stage play may have begun before
        Init();
    }
}

void BlockManager::Init() {
    // Goes first, so the calls after it clear whatever dealing the board left in the flags and
    // counters.
    CreateBlocks();
    InitStop();
    InitSwap();
    InitJudge();
    InitBlockRelease();
    InitCombo();
    InitHint();
    InitBossGauge();
}
void BlockManager::InitStop() { stopFlag = swapEndFlag = false; }
void BlockManager::InitSwap() { catchBlock = swapBlock = nullptr; }
void BlockManager::InitJudge() {
    judgeFlag = false;
    fallTotal = 0;
}
void BlockManager::InitBlockRelease() {
    releaseFlag = false;
    releaseFinish = releaseTotal = releaseScore = 0;
    // resize keeps the counts that are there and only adds zeros for new colours.
    colorReleaseCounts.resize(spriteNamesValue.size());
}

void BlockManager::OnStep() {
    EachColumn([](Block& block) { block.Step(); });
    if (stopFlag) {
        return;
    }
    UpdateSwap();
    UpdateJudge();
    UpdateBlockRelease();
    UpdateCombo();
    UpdateHint();
    UpdateBlackHole();
}

void BlockManager::UpdateBlockRelease() {
    if (swapTotal != 0 || releaseTotal <= 0) {
        return;
    }
    if (releaseFinish < releaseTotal) {
        releaseWaitTime += Time::delta();
        if (releaseWaitTime > kReleaseLongest) {
            Debug::LogError("releaseWaitTime > 3");
            Debug::LogError("releaseFinish = " + std::to_string(releaseFinish));
            Debug::LogError("releaseTotal = " + std::to_string(releaseTotal));
            // Gives up on releases that never reported back, so the board cannot hang. The wave
            // then closes in a later frame, through the same path as any other.
            releaseFinish = releaseTotal;
        }
        return;
    }
    releaseWaitTime = 0;
    // Raised before ReleaseFinish, which therefore sees this wave counted.
    comboCount++;
    ReleaseFinish();
}

// -------------------------------------------------------------------------------------------------------------- bosses

void BlockManager::InitBossGauge() {
    if (bossGaugeOriginal) {
        // The original is only a pattern and stays hidden; CreateBossGauge switches each copy on.
        bossGaugeOriginal->object().active(false);
    }
}
void BlockManager::CreateBossGauge(const std::string& faceSpriteName, Block& block) {
    if (!bossGaugeOriginal) {
        return;
    }
    SceneObject& copy = bossGaugeOriginal->object().Copy();
    copy.active(true);
    for (std::size_t i = 0; i < bossGauges.size(); i++) {
        bossGauges[i]->object().localPosition({bossGaugeSpanX * float(i), 0, 0});
    }
    const Link<BossGauge> gauge = *copy.GetComponent<BossGauge>();
    if (gauge->face) {
        gauge->face->spriteName(faceSpriteName);
    }
    bossGauges.emplace_back(gauge);
    // The gauge belongs to the kind, not to the block, so ShowLife finds it there and makes no
    // second one.
    attribute(block.type()).bossGauge = gauge;
}
