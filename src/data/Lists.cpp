/*
 * Turns a list of numbers into text joined by underscores and back; an empty list and an empty
 * text stand for each other.
 */
#include "data/Lists.h"

#include "engine/Log.h"
#include "engine/Numbers.h"
#include "engine/Text.h"

std::string JoinNumbers(const std::vector<int>& numbers) {
    std::string text;
    for (int number : numbers) {
        text += (text.empty() ? "" : "_") + NumberText(number);
    }
    return text;
}

std::vector<int> SplitNumbers(std::string_view text) {
    std::vector<int> numbers;
    if (text.empty()) {
        return numbers;
    }
    for (const std::string& part : Split(text, "_")) {
        auto number = ReadInt(part);
        if (!number) {
            Log::Warning("\"" + part + "\" is no number in the list " + std::string(text));
        }
        // So 3_x_-1 becomes 3, 0, -1.
        numbers.push_back(number.value_or(0));
    }
    return numbers;
}
