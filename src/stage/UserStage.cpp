/*
 * Splits the sent record of a player's stage into fields and draws its board from small copies of
 * one tile. IsWhole tests a record without needing an entry. Init wants data and userName set
 * before it, and fills the fields that Get reads for the board.
 */
#include "stage/UserStage.h"

#include "app/SceneParts.h"
#include "engine/Random.h"
#include "engine/Text.h"
#include "stage/CreateBlock.h"
#include "stage/StageSelectManager.h"

COMPONENT(UserStage)

namespace {
constexpr int kColumns = 9, kRows = 9;           // of the preview: the board without its first and last row
constexpr int kCells = 99, kColors = 5;

std::vector<std::string> Fields(std::string data) {
    std::erase_if(data, [](char letter) { return letter == '\n' || letter == '\r' || letter == '+' || letter == '"'; });
    return Split(data, ",");
}
}

bool UserStage::IsWhole(const std::string& data) {
    const auto stage = StageFormat::Create(1, Fields(data));
    // 99 cells are 9 columns by 11 rows, so a record must also carry the two rows that the preview
    // leaves out.
    return stage && CharacterCount(stage->blocks) >= kCells && stage->blockColorTotal >= 1 && stage->blockColorTotal <= kColors;
}

std::string UserStage::Get(DataOffset offset) const {
    return std::size_t(offset) < stagedata.size() ? stagedata[std::size_t(offset)] : "";
}

void UserStage::Init() {
    stagedata = Fields(data);
    WriteName(producerNameLabel, userName);
    blockArrangement();
}

void UserStage::blockArrangement() {
    const std::vector<std::string> board = Letters(Get(DataOffset::Blocks));
    const Vec3 first = blockBase->object().localPosition();
    for (int y = 1; y <= kRows; y++) {
        for (int x = 0; x < kColumns; x++) {
            // Row 0 is skipped: the first tile (x 0, y 1) takes cell 9, the last (x 8, y 9) takes
            // cell 89.
            const std::size_t cell = std::size_t(kColumns * y + x);
            CreateBlock& tile = *blockBase->object().Copy().GetComponent<CreateBlock>();
            tile.object().localPosition({first.x + blockOffsetX * float(x), first.y - blockOffsetY * float(y - 1), first.z});
            tile.object().active(true);
            tile.indexX = x;
            tile.indexY = y;
            // A cell beyond the end of the board gives -1, and the copy keeps the look of the
            // template.
            if (const int kind = cell < board.size() ? CreateBlock::KindOf(board[cell]) : -1; kind >= 0) {
                tile.ChangeBubbleColor(kind);
            }
            if (tile.sprite->spriteName() == "block_1_1") {
                tile.sprite->spriteName("block_" + std::to_string(Random::Range(1, kColors + 1)) + "_1");
            }
        }
    }
    blockBase->object().active(false);
}

void UserStage::Play() { stageSelectManager->OpenReadyWindow(*this); }
