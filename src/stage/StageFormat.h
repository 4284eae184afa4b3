// One stage of the puzzle: its limits, its goals and its board.
#pragma once

#include <array>
#include <memory>
#include <span>
#include <string>
#include <vector>

struct StageFormat {
    int stageId = 0;

    // In this order they also stand in texts, separated by commas.
    int blockColorTotal = 0;
    int touchTotal = 0;                    // moves; 0 = no limit
    int scoreTotal = 0;                    // to reach; 0 = no goal. Also the first mark of the stars
    int star1 = 0, star2 = 0;              // scores for two and for three stars
    int timeTotal = 0;                     // seconds; 0 = no limit
    int clearBlockExistTotal = 0;          // clear targets that can be on the board at once
    int clearBlockA = 0, clearBlockB = 0, clearBlockC = 0;
    int releaseColor1 = 0, releaseColor2 = 0, releaseColor3 = 0;      // blocks of each colour to clear
    int releaseColor4 = 0, releaseColor5 = 0, releaseColor6 = 0;
    std::string blocks;                    // the board, a character for each cell

    struct {
        int touchTotal = 0, star1 = 0, star2 = 0;
    } starWorld;                           // limits of its own there; 0 = they follow from those above
    StageFormat Harder() const;            // the same board in the star world: a sixth less moves or time

    static constexpr int Total = 17;
    std::array<int, 6> releaseColor() const {
        return {releaseColor1, releaseColor2, releaseColor3, releaseColor4, releaseColor5, releaseColor6};
    }

    // From its texts; none, and a line in the log, when one that should be a number isn't or some are missing.
    static std::shared_ptr<const StageFormat> Create(int stageId, std::span<const std::string> data);
    // Stage after stage, numbered from the first id on. Bad ones are none.
    [[maybe_unused]] static std::vector<std::shared_ptr<const StageFormat>> CreateArray(int startStageId, std::span<const std::string> data);
};
