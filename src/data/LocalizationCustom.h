// Every text of the game, and the names of pictures that hold something of a language, by key.
// Texts and buttons are two channels, each with a language of its own.
#pragma once

#include "engine/Reflect.h"

#include <map>
#include <string>
#include <vector>

class LocalizationCustom {
public:
    MEMBER_ENUM(LocalizeType, Normal, Button, Max)

    // The text in the channel's language; the key itself when the table lacks it. On a phone "KEY Mobile" goes first.
    static std::string Get(const std::string& key, LocalizeType channel = LocalizeType::Normal);
    static std::string Localize(const std::string& key, LocalizeType channel) { return Get(key, channel); }
    // The same with "{0}", "{1}" … replaced.
    static std::string Format(const std::string& key, LocalizeType channel, const std::vector<std::string>& arguments);

    static std::string GetLanguage(LocalizeType channel);
    // Remembers the choice and tells everything on the screen. A language that the table lacks changes nothing.
    static void SetLanguage(const std::string& language, LocalizeType channel);
    static bool Japanese(LocalizeType channel = LocalizeType::Normal) { return GetLanguage(channel) == "Japanese"; }
    static int GetLanguageIndex(LocalizeType channel);         // the column; -1 without a table
    static const std::vector<std::string>& knownLanguages();
    static bool Exists(const std::string& key);

    // Texts that win over the table, until they are taken back by an empty one.
    [[maybe_unused]] static void ReplaceKey(const std::string& key, const std::string& value);
    [[maybe_unused]] static void ClearReplacements();

    // Reads a table: a header with the languages, then a key and its texts a row. The later of two rows with one key
    // counts. With `merge`, its rows and languages join those that are there.
    static bool LoadCSV(std::string_view bytes, bool merge = false);
};

// Texts that the server has sent, in the columns of the table above. Names of cats, buildings and goods look here first.
class LocalizationSrv {
public:
    static void Load();                                        // from the rows of the server's master data
    static std::string Get(const std::string& key, LocalizationCustom::LocalizeType channel);   // else the key
    static std::string GetOr(const std::string& key, LocalizationCustom::LocalizeType channel); // else the game's own text
};
