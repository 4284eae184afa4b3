/*
 * Converts numbers to text and back without regard to the locale, and reads hex colours. Reading
 * is strict: the whole text has to be used up, or the answer is none.
 */
#include "engine/Numbers.h"

#include <charconv>

namespace {
template <class T> std::string Shortest(T value) {
    char buffer[400];                                        // the largest double has 309 digits
    // Comparing with 0 also catches negative zero, which would otherwise print as "-0".
    auto end = std::to_chars(buffer, buffer + sizeof buffer, value == 0 ? 0 : value, std::chars_format::fixed).ptr;
    return {buffer, end};
}
}

std::string NumberText(float value) { return Shortest(value); }
std::string NumberText(double value) { return Shortest(value); }
std::string NumberText(std::int64_t value, int leastDigits) {
    std::string digits = std::to_string(value);
    // The minus isn't counted as a digit and zeros go in behind it: -7 with three digits becomes
    // -007.
    std::size_t sign = value < 0, have = digits.size() - sign;
    if (int(have) < leastDigits) {
        digits.insert(sign, std::size_t(leastDigits) - have, '0');
    }
    return digits;
}

std::string AmountText(std::int64_t value) {
    std::string digits = NumberText(value);
    // Commas go in from the right, so earlier places stay valid: 12480 gets one at 2. The bound
    // keeps -123 from becoming "-,123".
    for (int at = int(digits.size()) - 3; at > int(value < 0); at -= 3) {
        digits.insert(std::size_t(at), 1, ',');
    }
    return digits;
}

template <class T> std::optional<T> ReadNumber(std::string_view text) {
    constexpr std::string_view kBlanks = " \t\r\n\v\f";
    auto first = text.find_first_not_of(kBlanks);
    if (first == std::string_view::npos) {
        return {};
    }
    text = text.substr(first, text.find_last_not_of(kBlanks) + 1 - first);
    // from_chars takes no plus, so one is dropped here; "+-5" keeps it and fails.
    if (text.starts_with('+') && !text.starts_with("+-")) {
        text.remove_prefix(1);
    }
    T value{};
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    bool whole = error == std::errc() && end == text.data() + text.size();
    // from_chars also reads "inf" and "nan", which are refused here.
    return whole && std::isfinite(double(value)) ? std::optional(value) : std::nullopt;
}
template std::optional<int> ReadNumber(std::string_view text);
template std::optional<std::int64_t> ReadNumber(std::string_view text);
template std::optional<float> ReadNumber(std::string_view text);
template std::optional<double> ReadNumber(std::string_view text);

std::optional<Color> ReadColor(std::string_view digits) {
    std::uint32_t rgba = 0;
    const char* end = digits.data() + digits.size();
    if ((digits.size() != 6 && digits.size() != 8) || std::from_chars(digits.data(), end, rgba, 16).ptr != end) {
        return {};
    }
    // Six digits are made opaque: ff8000 becomes ff8000ff.
    rgba = digits.size() == 6 ? rgba << 8 | 255 : rgba;
    auto part = [rgba](int shift) { return float(rgba >> shift & 255) / 255; };
    return Color{part(24), part(16), part(8), part(0)};
}
