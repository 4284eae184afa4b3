#include "util/StringCustom.h"

#include <algorithm>
#include <cctype>

namespace {
// Byte offsets of the characters, and the end.
std::vector<std::size_t> Characters(const std::string& text) {
    std::vector<std::size_t> starts;
    for (std::size_t i = 0; i < text.size(); i++) {
        if ((static_cast<unsigned char>(text[i]) & 0xC0) != 0x80) {
            starts.push_back(i);
        }
    }
    starts.push_back(text.size());
    return starts;
}
std::string Cut(const std::string& text, int from, int count) {
    auto starts = Characters(text);
    int length = int(starts.size()) - 1;
    from = std::clamp(from, 0, length);
    int end = std::clamp(from + std::max(count, 0), 0, length);
    return text.substr(starts[std::size_t(from)], starts[std::size_t(end)] - starts[std::size_t(from)]);
}
int Length(const std::string& text) { return int(Characters(text).size()) - 1; }
}

namespace Velm {
std::string StringCustom::Append(const std::vector<std::string>& text) {
    std::string all;
    for (const auto& item : text) {
        all += item;
    }
    return all;
}
std::string StringCustom::Append(const std::string& top, const std::vector<std::string>& text) {
    return top.empty() || text.empty() ? "" : top + Append(text);
}
bool StringCustom::CompareLikeSize(std::string_view a, std::string_view b) {
    return std::equal(a.begin(), a.end(), b.begin(), b.end(), [](unsigned char x, unsigned char y) {
        return std::tolower(x) == std::tolower(y);
    });
}
std::string StringCustom::SubstringLeft(const std::string& target, int length) { return Cut(target, 0, length); }
std::string StringCustom::SubstringRight(const std::string& target, int length) {
    return Cut(target, Length(target) - length, length);
}
std::string StringCustom::SubstringMiddle(const std::string& target, int start) {
    return SubstringMiddle(target, start, Length(target));
}
std::string StringCustom::SubstringMiddle(const std::string& target, int start, int length) {
    return Length(target) < start ? "" : Cut(target, start - 1, length);
}
bool StringCustom::HasString(std::string_view target, std::string_view word) {
    return !target.empty() && !word.empty() && target.find(word) != std::string_view::npos;
}
std::string StringCustom::OrderReplace(std::string before, const std::vector<std::string>& after) {
    for (std::size_t i = 0; i < after.size(); i++) {
        std::string mark = "#" + std::to_string(i);
        if (after[i].empty()) {
            continue;
        }
        for (auto at = before.find(mark); at != std::string::npos; at = before.find(mark, at + after[i].size())) {
            before.replace(at, mark.size(), after[i]);
        }
    }
    return before;
}
}
