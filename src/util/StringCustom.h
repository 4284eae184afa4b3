// Small operations on texts. Positions count characters, not bytes.
#pragma once

#include "engine/Xml.h"

#include <string>
#include <string_view>
#include <vector>

namespace Velm {
class StringCustom {
public:
    static std::string Append(const std::vector<std::string>& text);
    // "" when there is no top or nothing to append to it.
    static std::string Append(const std::string& top, const std::vector<std::string>& text);
    static bool CompareLikeSize(std::string_view a, std::string_view b);        // equal but for the case of letters
    static std::string SubstringLeft(const std::string& target, int length);
    static std::string SubstringRight(const std::string& target, int length);
    static std::string SubstringMiddle(const std::string& target, int start);   // from a position that counts from 1
    static std::string SubstringMiddle(const std::string& target, int start, int length);
    static bool HasString(std::string_view target, std::string_view word);
    // "#0", "#1" … are replaced in order by the items that are not empty.
    static std::string OrderReplace(std::string before, const std::vector<std::string>& after);
    template <class T> static T ToXmlObject(std::string_view data) { return FromXml<T>(data); }
};
}

namespace Velmora::Basic {
using String = Velm::StringCustom;
}
