// Small work on UTF-8 texts. Places and lengths count characters, not bytes.
#pragma once

#include <string>
#include <string_view>
#include <vector>

// Empty pieces are kept: "a,,b" gives three, "" gives one.
std::vector<std::string> Split(std::string_view text, std::string_view separator);
std::string Join(const std::vector<std::string>& pieces, std::string_view separator);

int CharacterCount(std::string_view text);
std::string Characters(std::string_view text, int from, int count);     // what lies inside the text
std::vector<std::string> Letters(std::string_view text);                // each character by itself
std::string Lowercase(std::string_view text);                           // A to Z only
bool SameWithoutCase(std::string_view a, std::string_view b);

// "{0} of {1}" with the values put in; "{{" stands for a brace. A place without a value stays empty.
std::string FillPlaces(std::string_view text, const std::vector<std::string>& values);

// Percent-escaping. Of a whole link: what separates its parts stays, only "#" does not.
std::string EscapeLink(std::string_view link);
std::string EscapeValue(std::string_view value);                        // only letters, digits and - _ . ~ stay
std::string UnescapeValue(std::string_view value);                      // "+" is a blank, as forms write it
