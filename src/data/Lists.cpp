#include "data/Lists.h"

#include "engine/Log.h"
#include "engine/Numbers.h"

std::vector<std::string> Split(std::string_view text, std::string_view separator) {
    std::vector<std::string> parts;
    for (std::size_t end; (end = text.find(separator)) != std::string_view::npos;) {
        parts.emplace_back(text.substr(0, end));
        text.remove_prefix(end + separator.size());
    }
    parts.emplace_back(text);
    return parts;
}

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
        numbers.push_back(number.value_or(0));
    }
    return numbers;
}
