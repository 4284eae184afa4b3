// Lists inside texts, as the player's record, the server's rows and the backup hold them.
#pragma once

#include <string>
#include <string_view>
#include <vector>

// Cuts at each separator and keeps empty parts: an empty text is one empty part.
std::vector<std::string> Split(std::string_view text, std::string_view separator);

// 3_0_-1. A part that is no number counts as 0 and is logged, so that the others keep their places.
std::string JoinNumbers(const std::vector<int>& numbers);
std::vector<int> SplitNumbers(std::string_view text);
