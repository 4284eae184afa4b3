/*
 * Fills numbered marks by splitting the text at each mark and joining the pieces with its item.
 */
#include "util/StringCustom.h"

std::string Velm::StringCustom::OrderReplace(std::string before, const std::vector<std::string>& after) {
    for (std::size_t i = 0; i < after.size(); i++) {
        if (!after[i].empty()) {
            before = Join(Split(before, "#" + std::to_string(i)), after[i]);
        }
    }
    return before;
}
