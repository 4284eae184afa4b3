/*
 * Cuts, joins, compares and escapes UTF-8 texts byte by byte, without decoding them. The character
 * functions rest on StartsCharacter, which tells first bytes from those that continue a character;
 * the others look for ASCII bytes, which don't occur inside longer characters.
 */
#include "engine/Text.h"

#include <algorithm>
#include <cctype>
#include <charconv>

namespace {
char Lower(char c) { return c >= 'A' && c <= 'Z' ? char(c + 32) : c; }
// Continuing bytes have the form 10xxxxxx. Of the two bytes C3 A9 of "é", only C3 counts.
bool StartsCharacter(char c) { return (static_cast<unsigned char>(c) & 0xC0) != 0x80; }

std::string Escape(std::string_view text, std::string_view kept) {
    static const char kDigits[] = "0123456789ABCDEF";
    std::string escaped;
    for (char c : text) {
        // Unsigned, because isalnum must not be given a negative number and the digits below need
        // a value from 0 to 255. The byte C3 becomes "%C3".
        auto byte = static_cast<unsigned char>(c);
        if ((byte < 128 && std::isalnum(byte)) || kept.find(c) != std::string_view::npos) {
            escaped += c;
        } else {
            escaped += {'%', kDigits[byte >> 4], kDigits[byte & 15]};
        }
    }
    return escaped;
}
}

std::vector<std::string> Split(std::string_view text, std::string_view separator) {
    std::vector<std::string> pieces;
    while (true) {
        // An empty separator would be found at once without end, so the text then stays one piece.
        auto cut = separator.empty() ? std::string_view::npos : text.find(separator);
        pieces.emplace_back(text.substr(0, cut));
        if (cut == std::string_view::npos) {
            return pieces;
        }
        text.remove_prefix(cut + separator.size());
    }
}
std::string Join(const std::vector<std::string>& pieces, std::string_view separator) {
    std::string joined;
    for (std::size_t i = 0; i < pieces.size(); i++) {
        joined.append(i ? separator : "").append(pieces[i]);
    }
    return joined;
}

int CharacterCount(std::string_view text) { return int(std::count_if(text.begin(), text.end(), StartsCharacter)); }
std::string Characters(std::string_view text, int from, int count) {
    std::string cut;
    // Raised to 0 by the first character. In "aéb" from 1 with count 1, both bytes of "é" see 1
    // and are taken together.
    int at = -1;
    for (char c : text) {
        at += StartsCharacter(c);
        // Written as a difference, so that a very large count, meant as "the rest", can't overflow
        // a sum.
        if (at >= from && at - from < count) {
            cut += c;
        }
    }
    return cut;
}
std::vector<std::string> Letters(std::string_view text) {
    std::vector<std::string> letters;
    for (char c : text) {
        // A text that begins with a continuing byte still gets a first letter to put it in.
        if (StartsCharacter(c) || letters.empty()) {
            letters.emplace_back();
        }
        letters.back() += c;
    }
    return letters;
}
std::string Lowercase(std::string_view text) {
    std::string lower(text);
    std::transform(lower.begin(), lower.end(), lower.begin(), Lower);
    return lower;
}
bool SameWithoutCase(std::string_view a, std::string_view b) {
    // Given both ends, equal also compares the lengths, so a mere beginning is not the same.
    return std::equal(a.begin(), a.end(), b.begin(), b.end(), [](char x, char y) { return Lower(x) == Lower(y); });
}

std::string FillPlaces(std::string_view text, const std::vector<std::string>& values) {
    std::string filled;
    for (std::size_t i = 0; i < text.size(); i++) {
        std::size_t place = 0;
        auto end = text.find('}', i);
        // Tested before places, so "{{0}}" comes out as "{0}" and is not filled in.
        if ((text[i] == '{' || text[i] == '}') && i + 1 < text.size() && text[i + 1] == text[i]) {
            filled += text[i++];
        } else if (text[i] == '{' && end != std::string_view::npos &&
                   std::from_chars(text.data() + i + 1, text.data() + end, place).ptr == text.data() + end && end > i + 1) {
            // Reached only when digits alone stand between the braces: "{}" and "{x}" stay as
            // written, while "{7}" with two values vanishes.
            filled += place < values.size() ? values[place] : "";
            i = end;
        } else {
            filled += text[i];
        }
    }
    return filled;
}

// "%" is not among what stays, so a link that is already escaped gets escaped again: "%20" becomes
// "%2520".
std::string EscapeLink(std::string_view link) { return Escape(link, "-_.~:/?[]@!$&'()*+,;="); }
std::string EscapeValue(std::string_view value) { return Escape(value, "-_.~"); }
std::string UnescapeValue(std::string_view value) {
    std::string plain;
    for (std::size_t i = 0; i < value.size(); i++) {
        unsigned byte = 0;
        // Both digits must be there and be hexadecimal, or the percent sign stays: "100%" is
        // unchanged. "%2B" gives a real plus, because the jump past it keeps it from being read as
        // a blank.
        if (value[i] == '%' && i + 2 < value.size() &&
            std::from_chars(value.data() + i + 1, value.data() + i + 3, byte, 16).ptr == value.data() + i + 3) {
            plain += char(byte);
            i += 2;
        } else {
            plain += value[i] == '+' ? ' ' : value[i];
        }
    }
    return plain;
}
