/*
 * Counts a stage's goals from its record in three groups, pieces on the board, blocks to clear by
 * colour, and the score, then drops those that ask for nothing.
 */
#include "stage/StageGoals.h"

#include "engine/Text.h"
#include "puzzle/BlockPictures.h"
#include "stage/StageFormat.h"

#include <algorithm>

namespace {
// Goals that lie on the board: each of these characters is one more.
const struct {
    std::string_view characters;
    const char* picture;
} kOnBoard[] = {{"a", "blocks/block_8_1"},
                {"b", "blocks/block_9_1"},
                {"c", "blocks/block_10_1"},
                {"124578ef([岩", "blocks/goal_plate"},
                {"inopqrstuvw", "blocks/block_23_1"},
                {"種芽色", "blocks/block_35_3"},
                {"りリ", "normal/ribbon"},
                {"回障堅鎖", "blocks/goal_light"},
                {"一二三四", "blocks/block_42_7"}};
}

std::vector<StageGoal> StageGoals(const StageFormat& stage) {
    std::vector<StageGoal> goals;
    // Matched by place to the first three entries of kOnBoard, so those must keep their order. Two
    // "a" on the board and a clearBlockA of 3 make one goal of 5.
    const int fallingIn[] = {stage.clearBlockA, stage.clearBlockB, stage.clearBlockC};
    // Split into whole characters, since several goals use letters of more than one byte.
    const std::vector<std::string> board = Letters(stage.blocks);
    for (std::size_t i = 0; i < std::size(kOnBoard); i++) {
        auto lies = [&](const std::string& cell) { return kOnBoard[i].characters.find(cell) != std::string_view::npos; };
        goals.push_back({kOnBoard[i].picture,
                         int(std::ranges::count_if(board, lies)) + (i < std::size(fallingIn) ? fallingIn[i] : 0)});
    }
    for (int color = 0; color < stage.blockColorTotal; color++) {
        // at() throws when a stage has more colours than there are names or than the six release
        // counts.
        goals.push_back({"blocks/" + BlockPictures::spriteNamesValue.at(std::size_t(color)),
                         stage.releaseColor().at(std::size_t(color))});
    }
    goals.push_back({"kit/star", stage.scoreTotal});
    std::erase_if(goals, [](const StageGoal& goal) { return goal.count <= 0; });
    return goals;
}
