// Lists of counts inside texts, as the player's record and the backup hold them.
#pragma once

#include <string>
#include <string_view>
#include <vector>

// 3_0_-1. A part that is no number counts as 0 and is logged, so that the others keep their places.
std::string JoinNumbers(const std::vector<int>& numbers);
std::vector<int> SplitNumbers(std::string_view text);
