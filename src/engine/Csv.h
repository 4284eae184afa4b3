// Comma-separated tables. A quoted cell may hold commas, line breaks and doubled quotes; backslash and n stand for a
// line break everywhere. Empty lines are skipped, rows may have any length.
#pragma once

#include <string>
#include <string_view>
#include <vector>

std::vector<std::vector<std::string>> ReadCsv(std::string_view text);
