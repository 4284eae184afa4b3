#include "engine/TextLayout.h"

#include "engine/Numbers.h"

#include <algorithm>
#include <cmath>
#include <string_view>

namespace {
constexpr float kLineHeight = 1.2f;              // shares of the size
constexpr float kBaseLine = 0.97f;               // from the top of a line; capitals and kana then stand in its middle
constexpr float kSmallest = 1.0f / 3;
constexpr float kWholeWords = 0.8f;              // letters shrink so far to keep a Japanese word on its line
constexpr float kPhraseRoom = 0.4f;              // what a line must hold to end with a phrase, before the next one breaks

struct Item {                                    // a letter before it has a place
    char32_t letter;
    Fonts::Glyph glyph;
    std::optional<Color> color;
};

char32_t NextLetter(std::string_view text, std::size_t& at) {
    auto byte = [&](std::size_t i) { return i < text.size() ? std::uint8_t(text[i]) : 0; };
    std::uint8_t first = byte(at++);
    int more = first >= 0xf0 ? 3 : first >= 0xe0 ? 2 : first >= 0xc0 ? 1 : 0;
    char32_t letter = more ? first & (0x3f >> more) : first;
    for (; more > 0 && (byte(at) & 0xc0) == 0x80; more--) {
        letter = letter << 6 | (byte(at++) & 0x3f);
    }
    return more > 0 || (first >= 0x80 && first < 0xc0) ? U'\xfffd' : letter;
}

// "[rrggbb]", "[rrggbbaa]" or "[-]" at this place; gives its length, or 0.
std::size_t ReadCode(std::string_view text, std::vector<Color>& colors) {
    if (text.starts_with("[-]")) {
        if (!colors.empty()) {
            colors.pop_back();
        }
        return 3;
    }
    std::size_t end = text.find(']');
    auto color = end == std::string_view::npos ? std::nullopt : ReadColor(text.substr(1, end - 1));
    if (!color) {
        return 0;
    }
    colors.push_back(*color);
    return end + 1;
}

std::vector<Item> Read(std::string_view text, const TextStyle& style) {
    std::vector<Item> items;
    std::vector<Color> colors;
    int font = Fonts::FontFor(style.weight, text);
    for (std::size_t at = 0; at < text.size();) {
        if (std::size_t length = style.codes && text[at] == '[' ? ReadCode(text.substr(at), colors) : 0) {
            at += length;
            continue;
        }
        char32_t letter = NextLetter(text, at);
        if (letter == '\r') {
            continue;
        }
        items.push_back({letter, letter == '\n' ? Fonts::Glyph() : Fonts::Find(font, letter),
                         colors.empty() ? std::nullopt : std::optional(colors.back())});
    }
    return items;
}

bool Listed(std::u32string_view list, char32_t letter) { return list.find(letter) != std::u32string_view::npos; }
bool IsBlank(char32_t letter) { return letter == ' ' || letter == U'\u3000' || letter == '\t'; }
// Scripts that are written without blanks, and so may be broken between any two letters.
bool WithoutBlanks(char32_t letter) { return letter >= 0x2e80 && letter < 0xd7b0 ? true : letter >= 0xf900 && letter < 0xfffd; }

// Here a reader breathes.
bool EndsPhrase(char32_t letter) { return IsBlank(letter) || Listed(U"。！？", letter); }

// A foreign word in Japanese is written in letters of its own.
bool IsKatakana(char32_t letter) { return (letter >= U'ァ' && letter <= U'ヺ') || letter == U'ー'; }
bool IsHiragana(char32_t letter) { return letter >= U'ぁ' && letter <= U'ゖ'; }
bool SplitsWord(char32_t before, char32_t after) {
    return (IsKatakana(before) && IsKatakana(after)) || (IsHiragana(before) && IsHiragana(after));
}

bool MayBreak(char32_t before, char32_t after) {
    static constexpr std::u32string_view neverFirst =
        U"、。，．・：；？！゛゜ヽヾゝゞ々ー）〕］｝〉》」』】ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ…‥～%％,.!?:;)]}»”’";
    static constexpr std::u32string_view neverLast = U"（〔［｛〈《「『【([{«“‘$¥￥";
    if (IsBlank(after) || Listed(neverFirst, after) || Listed(neverLast, before)) {
        return false;
    }
    return IsBlank(before) || before == '-' || WithoutBlanks(before) || WithoutBlanks(after);
}

struct Line {
    std::size_t first, end;                      // items
    float width = 0;
};

struct Lines {
    std::vector<Line> lines;
    float widest = 0;
    bool brokeWord = false;
    int torn = 0;                                // lines that end within a phrase
    int split = 0;                               // … and within a word
};

float Advance(const std::vector<Item>& items, std::size_t i, std::size_t first, float size, float spacing) {
    float kerning = i > first ? Fonts::Kerning(items[i - 1].glyph, items[i].glyph) : 0;
    return (items[i].glyph.advance + kerning) * size + spacing;
}

Lines Break(const std::vector<Item>& items, const TextStyle& style, float size) {
    Lines result;
    auto end = [&](std::size_t first, std::size_t last) {
        Line line{first, last};
        float pen = 0;
        for (std::size_t i = first; i < last; i++) {
            pen += Advance(items, i, first, size, style.letterSpacing);
            if (!IsBlank(items[i].letter)) {             // blanks at the end take no room
                line.width = pen - style.letterSpacing;
            }
        }
        result.widest = std::max(result.widest, line.width);
        result.lines.push_back(line);
    };
    auto length = [&](std::size_t from, std::size_t to) {
        float sum = 0;
        for (std::size_t i = from; i < to; i++) {
            sum += Advance(items, i, from, size, style.letterSpacing);
        }
        return sum;
    };
    std::size_t first = 0, mayEnd = 0;
    std::size_t phrase = 0;                              // begins here
    std::size_t word = 0;                                // in katakana, the same
    float pen = 0;
    for (std::size_t i = 0; i < items.size(); i++) {
        if (items[i].letter == '\n') {
            end(first, i);
            first = mayEnd = i + 1;
            pen = 0;
            continue;
        }
        if (i > first && MayBreak(items[i - 1].letter, items[i].letter)) {
            mayEnd = i;
            phrase = EndsPhrase(items[i - 1].letter) ? i : phrase;
            word = IsKatakana(items[i - 1].letter) ? word : i;
        }
        pen += Advance(items, i, first, size, style.letterSpacing);
        if (style.width > 0 && pen - style.letterSpacing > style.width + 0.01f && i > first && !IsBlank(items[i].letter)) {
            result.brokeWord |= mayEnd <= first;
            std::size_t cut = mayEnd > first ? mayEnd : i;
            const bool splits = SplitsWord(items[cut - 1].letter, items[cut].letter);
            const auto endsWell = [&](std::size_t at) {            // two letters and a blank are better than half a word
                return at > first && (length(first, at) > style.width * kPhraseRoom || (splits && at - first > 2));
            };
            if (WithoutBlanks(items[i].letter) && endsWell(phrase)) {
                cut = phrase;
            } else if (IsKatakana(items[cut].letter) && word < cut && endsWell(word)) {
                cut = word;
            }
            result.torn += !EndsPhrase(items[cut - 1].letter);
            result.split += SplitsWord(items[cut - 1].letter, items[cut].letter);
            end(first, cut);
            first = mayEnd = cut;
            pen = length(first, i + 1);
        }
    }
    end(first, items.size());
    return result;
}

// Centred lines look best when no word stands alone: of each paragraph the same lines, in the least width.
Lines Balance(const std::vector<Item>& items, TextStyle style, float size) {
    Lines all;
    const float width = style.width;
    for (std::size_t first = 0; first <= items.size();) {
        const auto end = std::ranges::find(items.begin() + std::ptrdiff_t(first), items.end(), U'\n', &Item::letter);
        const std::vector<Item> paragraph(items.begin() + std::ptrdiff_t(first), end);
        style.width = width;
        Lines best = Break(paragraph, style, size);
        float least = best.widest / 2, most = best.widest;
        for (int i = 0; i < 6 && best.lines.size() > 1; i++) {
            style.width = (least + most) / 2;
            Lines narrower = Break(paragraph, style, size);
            if (narrower.lines.size() <= best.lines.size() && !narrower.brokeWord && narrower.torn <= best.torn && narrower.split <= best.split) {
                most = style.width;
                best = std::move(narrower);
            } else {
                least = style.width;
            }
        }
        for (const Line& line : best.lines) {
            all.lines.push_back({line.first + first, line.end + first, line.width});
        }
        all.widest = std::max(all.widest, best.widest);
        first += paragraph.size() + 1;
    }
    return all;
}
}

TextLayout LayOut(const std::string& text, const TextStyle& style) {
    TextLayout layout;
    layout.size = style.size;
    if (text.empty()) {
        return layout;
    }
    std::vector<Item> items = Read(text, style);
    Lines broken = Break(items, style, layout.size);
    const bool limited = style.maxLines > 0 || style.height > 0;     // else a long link would make its whole text tiny
    auto tooLarge = [&] {
        float height = float(broken.lines.size()) * (layout.size * kLineHeight + style.lineSpacing) - style.lineSpacing;
        return (limited && broken.brokeWord) ||
               (style.maxLines > 0 && int(broken.lines.size()) > style.maxLines) ||
               (style.height > 0 && broken.lines.size() > 1 && height > style.height + 0.01f);
    };
    while (style.shrink && tooLarge() && layout.size > style.size * kSmallest) {
        layout.size *= 0.96f;
        broken = Break(items, style, layout.size);
    }
    for (float size = layout.size * 0.96f; style.shrink && limited && broken.split > 0 && size > layout.size * kWholeWords; size *= 0.96f) {
        if (Lines smaller = Break(items, style, size); smaller.split == 0) {
            layout.size = size;
            broken = std::move(smaller);
        }
    }
    const auto paragraphs = 1 + std::ranges::count(items, U'\n', &Item::letter);
    if (style.align == Align::Center && !broken.brokeWord && std::ssize(broken.lines) > paragraphs) {
        broken = Balance(items, style, layout.size);
    }
    if (style.maxLines > 0 && int(broken.lines.size()) > style.maxLines) {
        broken.lines.resize(std::size_t(style.maxLines));
        Line& last = broken.lines.back();
        Item dots{U'…', Fonts::Find(Fonts::FontFor(style.weight, text), U'…'), items[last.end ? last.end - 1 : 0].color};
        float room = style.width - dots.glyph.advance * layout.size;
        while (last.end > last.first + 1 && style.width > 0 && last.width > room) {
            last.end--;
            last.width -= Advance(items, last.end, last.first, layout.size, style.letterSpacing);
        }
        items.resize(last.end);
        items.push_back(dots);
        last.end++;
        last.width += dots.glyph.advance * layout.size;
        broken.widest = 0;
        for (const Line& line : broken.lines) {
            broken.widest = std::max(broken.widest, line.width);
        }
    }
    float lineHeight = layout.size * kLineHeight + style.lineSpacing;
    float room = style.width > 0 ? style.width : broken.widest;
    float top = 0;
    for (const Line& line : broken.lines) {
        float pen = style.align == Align::Left ? 0 : (room - line.width) * (style.align == Align::Center ? 0.5f : 1);
        for (std::size_t i = line.first; i < line.end; i++) {
            float advance = Advance(items, i, line.first, layout.size, style.letterSpacing);
            if (!IsBlank(items[i].letter)) {
                float own = items[i].glyph.advance * layout.size + style.letterSpacing;
                layout.letters.push_back({items[i].glyph, {pen + advance - own, top - kBaseLine * layout.size}, items[i].color});
            }
            pen += advance;
        }
        top -= lineHeight;
    }
    layout.lines = int(broken.lines.size());
    layout.printed = {broken.widest, float(layout.lines) * lineHeight - style.lineSpacing};
    return layout;
}
