#include "Stage.h"

#include "data/SaveData.h"
#include "puzzle/BlockManager.h"
#include "stage/StageData.h"

namespace {
BlockManager& Open(StageFormat record) {
    record.stageId = 1;
    record.blockColorTotal = 5;
    if (record.blocks.empty()) {
        record.blocks = std::string(99, '0');
    }
    if (!SaveData::instance) {
        LoadScene("Start");
    }
    int& hearts = SaveData::instance->data.chancePoint;
    hearts = std::max(hearts, 1);                      // a test may open more stages than there are hearts
    StageData::StageFormatData = {std::make_shared<const StageFormat>(record)};
    return BlockPlayer::Open(1);
}
}

Stage::Stage(StageFormat record) : play((Open(std::move(record)), Get<StageModeManager>("StageModeManager"))),
                                   board(*play.blockManager) {
    // No two neighbours are alike, and no other swap makes a run.
    board.EachRow([](Block& block) { block.ChangeBlockColor(1 + (block.indexX + 2 * block.indexY) % 4); });
    for (auto [x, y] : {std::pair(0, 8), {1, 7}, {2, 8}}) {
        board.GetBlock(x, y)->ChangeBlockColor(0);
    }
    board.InitHint();
    Steps(60);                                         // the ready window closes
}
void Stage::Move() { BlockPlayer::Drag(*board.GetBlock(1, 7), *board.GetBlock(1, 8)); }
