/*
 * Looks texts up in a table with a row for each key and a column for each language, read from the
 * game's content at first need. A channel remembers its chosen language; a lookup turns that into
 * a column, then asks the replacements, then the table. Changing a language stores it and
 * broadcasts OnLocalize from the root objects. A table loaded later replaces the old one or joins
 * it.
 */
#include "data/LocalizationCustom.h"

#include "engine/Calls.h"
#include "engine/Csv.h"
#include "engine/Files.h"
#include "engine/Font.h"
#include "engine/Input.h"
#include "engine/Preferences.h"
#include "engine/Request.h"
#include "engine/Text.h"
#include "engine/World.h"
#include "util/Debug.h"

#include <algorithm>

using LocalizeType = LocalizationCustom::LocalizeType;

namespace {
constexpr int kChannels = int(LocalizeType::Max);

std::vector<std::string> languages;                             // the columns
std::map<std::string, std::vector<std::string>, std::less<>> table;
std::map<std::string, std::string, std::less<>> replacements;
std::string chosen[kChannels];
bool tableRead = false;

// The language of the texts decides their font, too, and what the server says.
void Choose(const std::string& language, LocalizeType channel) {
    chosen[int(channel)] = language;
    if (channel == LocalizeType::Normal) {
        Fonts::language(language);
        // A language not named here is sent as "en", though the font is still chosen by its own
        // name.
        Request::language = language == "Japanese" ? "ja" : language == "Chinese" ? "zh-CN" : language == "Taiwan" ? "zh-TW" : "en";
    }
}

std::string PreferenceKey(LocalizeType channel) { return "Language" + std::to_string(int(channel)); }

int Column(const std::string& language) {
    auto found = std::find(languages.begin(), languages.end(), language);
    return found == languages.end() ? -1 : int(found - languages.begin());
}

void ReadTable() {
    if (!tableRead) {
        // Set before the reading, so a missing file is tried once and not at every lookup.
        tableRead = true;
        if (auto bytes = Files::Read(Files::contentFolder() + "/texts.csv")) {
            LocalizationCustom::LoadCSV(*bytes);
        }
    }
}

const std::string* Find(const std::string& key, int column) {
    // A replacement holds for both channels and whatever the column.
    if (auto found = replacements.find(key); found != replacements.end()) {
        return &found->second;
    }
    auto row = table.find(key);
    return row != table.end() && column < int(row->second.size()) ? &row->second[std::size_t(column)] : nullptr;
}
}

bool LocalizationCustom::LoadCSV(std::string_view bytes, bool merge) {
    auto rows = ReadCsv(bytes);
    // Without a key column and at least one language, the old table stays as it is.
    if (rows.empty() || rows[0].size() < 2) {
        return false;
    }
    // Keeps ReadTable from loading the game's own file over this one.
    tableRead = true;
    if (!merge) {
        languages.clear();
        table.clear();
    }
    std::vector<std::size_t> columns;
    for (std::size_t i = 1; i < rows[0].size(); i++) {
        if (Column(rows[0][i]) < 0) {
            languages.push_back(rows[0][i]);
            for (auto& [key, texts] : table) {       // a new language says the first one's words until it has its own
                texts.resize(languages.size(), texts.empty() ? "" : texts[0]);
            }
        }
        // Maps the file's order to the table's: with English and Japanese known, a merged header
        // of Japanese and French gives 1 and 2.
        columns.push_back(std::size_t(Column(rows[0][i])));
    }
    for (std::size_t i = 1; i < rows.size(); i++) {
        const auto& row = rows[i];
        if (row.size() < 2 || row[0].empty()) {
            continue;
        }
        auto [entry, isNew] = table.try_emplace(row[0]);
        if (!isNew && !merge) {
            Debug::LogWarning("Localization key '" + row[0] + "' is already present");
            // Emptied, so that cells the later row lacks don't keep the earlier row's texts.
            entry->second.clear();
        }
        // When merging, an old row keeps its texts for languages this file lacks; in a new row
        // they are empty.
        entry->second.resize(languages.size());
        // Cells beyond the header have no language and are dropped.
        for (std::size_t j = 1; j < row.size() && j <= columns.size(); j++) {
            entry->second[columns[j - 1]] = row[j];
        }
    }
    return true;
}

std::string LocalizationCustom::GetLanguage(LocalizeType channel) {
    if (chosen[int(channel)].empty()) {
        // The stored name is taken unchecked; GetLanguageIndex compares it with the table.
        Choose(Preferences::GetText(PreferenceKey(channel), "English"), channel);
    }
    return chosen[int(channel)];
}

void LocalizationCustom::SetLanguage(const std::string& language, LocalizeType channel) {
    ReadTable();
    if (chosen[int(channel)] == language || Column(language) < 0) {
        return;
    }
    Choose(language, channel);
    Preferences::SetText(PreferenceKey(channel), language);
    // Links, copied before the broadcast, since a receiver may add or destroy root objects.
    std::vector<Link<SceneObject>> roots(World::roots().begin(), World::roots().end());
    for (const auto& root : roots) {
        Broadcast(root, "OnLocalize");
    }
}

int LocalizationCustom::GetLanguageIndex(LocalizeType channel) {
    ReadTable();
    if (languages.empty()) {
        Debug::LogError("No localization data present");
        return -1;
    }
    int column = Column(GetLanguage(channel));
    if (column < 0) {
        Debug::LogWarning("Language not found: " + chosen[int(channel)]);
        // The next lookup then finds its column, so the warning isn't repeated for each text.
        Choose(languages[0], channel);                // for this run; the choice stays stored
        column = 0;
    }
    return column;
}

std::string LocalizationCustom::Get(const std::string& key, LocalizeType channel) {
    int column = GetLanguageIndex(channel);
    if (column < 0) {
        return "";
    }
    const std::string* text = Input::byTouch() ? Find(key + " Mobile", column) : nullptr;
    if (!text) {
        text = Find(key, column);
    }
    // An empty cell counts as a text and is returned empty, not as the key.
    return text ? *text : key;
}

std::string LocalizationCustom::Format(const std::string& key, LocalizeType channel,
                                       const std::vector<std::string>& arguments) {
    return FillPlaces(Get(key, channel), arguments);
}

const std::vector<std::string>& LocalizationCustom::knownLanguages() {
    ReadTable();
    return languages;
}
bool LocalizationCustom::Exists(const std::string& key) {
    ReadTable();
    // Replacements don't count here.
    return table.contains(key) || table.contains(key + " Mobile");
}
void LocalizationCustom::ReplaceKey(const std::string& key, const std::string& value) {
    if (value.empty()) {
        replacements.erase(key);
    } else {
        replacements[key] = value;
    }
}
void LocalizationCustom::ClearReplacements() { replacements.clear(); }
