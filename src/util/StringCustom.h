// Small operations on texts. Positions count characters, not bytes.
#pragma once

#include "engine/Text.h"
#include "engine/Xml.h"

namespace Velm {
class StringCustom {
public:
    static std::string Append(const std::vector<std::string>& text) { return Join(text, ""); }
    // "" when there is no top or nothing to append to it.
    static std::string Append(const std::string& top, const std::vector<std::string>& text) {
        return top.empty() || text.empty() ? "" : top + Append(text);
    }
    [[maybe_unused]] static bool CompareLikeSize(std::string_view a, std::string_view b) { return SameWithoutCase(a, b); }
    [[maybe_unused]] static std::string SubstringLeft(const std::string& target, int length) { return Characters(target, 0, length); }
    [[maybe_unused]] static std::string SubstringRight(const std::string& target, int length) {
        return Characters(target, CharacterCount(target) - length, length);
    }
    // From a position that counts from 1.
    static std::string SubstringMiddle(const std::string& target, int start) {
        return SubstringMiddle(target, start, CharacterCount(target));
    }
    static std::string SubstringMiddle(const std::string& target, int start, int length) {
        return Characters(target, start - 1, length);
    }
    [[maybe_unused]] static bool HasString(std::string_view target, std::string_view word) {
        return !word.empty() && target.find(word) != std::string_view::npos;
    }
    // "#0", "#1" … are replaced in order by the items that are not empty.
    [[maybe_unused]] static std::string OrderReplace(std::string before, const std::vector<std::string>& after);
    template <class T> [[maybe_unused]] static T ToXmlObject(std::string_view data) { return FromXml<T>(data); }
};
}

namespace Velmora::Basic {
using String = Velm::StringCustom;
}
