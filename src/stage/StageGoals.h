// What a stage asks for, as small pictures with a number, in the order of the puzzle's own bar of goals. Read out of its
// record, so that windows can show it before there is a board.
#pragma once

#include <string>
#include <vector>

struct StageFormat;

struct StageGoal {
    std::string picture;
    int count;
};
std::vector<StageGoal> StageGoals(const StageFormat& stage);
