/*
 * Builds replies from JSON files by replacing marks in braces: dates in Read, words in ReadAd,
 * event numbers in ReadMaster. Most files pass through Load, which throws when one is missing or
 * broken. The running town event isn't stored anywhere; FindTownEvent works it out from the start,
 * the time and the length of the calendar, and ReadMaster builds on that. Speak and Fill choose
 * among languages in JSON that the caller hands over.
 */
#include "server/Replies.h"
#include "server/Call.h"
#include "server/Packages.h"

#include <fmt/format.h>

#include <regex>

namespace fs = std::filesystem;
namespace standin {
namespace {

// "+3d", "-90m": d days, h hours, m minutes.
constexpr const char* SpanPattern = R"(([+-]?\d{1,6})([dhm]))";

// Expects the groups of SpanPattern: six digits at most, so stol can't overflow, and a unit that
// is m when neither d nor h. "-90" and "m" give -5400.
std::time_t Span(const std::string& number, const std::string& unit) {
    return std::stol(number) * (unit == "d" ? 86400 : unit == "h" ? 3600 : 60);
}

// "{now}", "{now+3d}", "{now-90m}" in any text become that moment. "{start+3d}" counts from the
// first start of the server.
void FillDates(Json& json, std::time_t now, std::time_t start) {
    // The loop visits values only; marks in the keys of an object stay as they are.
    if (json.is_structured()) {
        for (Json& item : json) {
            FillDates(item, now, start);
        }
        return;
    }
    if (!json.is_string() || json.get_ref<const std::string&>().find('{') == std::string::npos) {
        return;
    }
    // Group 1 is the base; SpanPattern adds the number as 2 and the unit as 3, both unmatched in a
    // bare "{now}".
    static const std::regex moment(std::string("\\{(now|start)(?:") + SpanPattern + ")?\\}");
    // A copy, since the matches point into it until `json` is overwritten at the end.
    const std::string text = json;
    std::string filled;
    auto rest = text.cbegin();
    for (std::sregex_iterator match(text.begin(), text.end(), moment), end; match != end; ++match) {
        const std::time_t shift = (*match)[2].matched ? Span((*match)[2], (*match)[3]) : 0;
        filled.append(rest, (*match)[0].first).append(DateText(((*match)[1] == "now" ? now : start) + shift));
        // `rest` is where the last mark ended; the text from there to the next mark is copied
        // unchanged.
        rest = (*match)[0].second;
    }
    json = filled.append(rest, text.cend());
}

constexpr std::time_t Day = 86400, TownDays = 7 * Day, TownAhead = 2 * Day;        // one runs already when the server begins

// The order is the numbering: category 1 is "Asset", 10 is "StageItem". ReadMaster checks against
// that 10, so a new entry needs a change there too.
constexpr const char* Categories[] = {"Asset", "Localize", "Building", "Item", "Recipe",
                                      "Cat", "CatEffect", "BabyCare", "PuzzleStage", "StageItem"};

}

std::time_t ReadSpan(const std::string& text) {
    static const std::regex span(SpanPattern);
    std::smatch match;
    return std::regex_match(text, match, span) ? Span(match[1], match[2]) : 0;
}

void Speak(Json& json, const std::string& language) {
    if (!json.is_structured()) {
        return;
    }
    // An object with a string under "en" counts as a text and is replaced whole, with whatever
    // else it holds. Data that needs its other fields must not have such a key.
    if (json.is_object() && json.contains("en") && json["en"].is_string()) {
        json = json.value(language, json["en"].get<std::string>());
        return;
    }
    for (Json& item : json) {
        Speak(item, language);
    }
}

// Goes on behind each inserted text, so a replacement that contains the mark doesn't loop for
// ever. The mark must not be empty.
static std::string Replace(std::string text, const std::string& mark, const std::string& by) {
    for (std::size_t at = 0; (at = text.find(mark, at)) != std::string::npos; at += by.size()) {
        text.replace(at, mark.size(), by);
    }
    return text;
}

Json Fill(Json text, const std::vector<Json>& arguments) {
    const auto fill = [&arguments](Json& one, const std::string& language) {
        for (std::size_t i = 0; i < arguments.size(); i++) {
            // A copy for each language, because Speak reduces it to one: the "ja" text gets the
            // "ja" argument, and a plain text gets the English one.
            Json argument = arguments[i];
            Speak(argument, language);
            // Arguments go in one after another, so a "{1}" inside argument 0 is filled by
            // argument 1.
            one = Replace(one, fmt::format("{{{}}}", i), argument);
        }
    };
    if (!text.is_object()) {
        fill(text, "en");
        return text;
    }
    for (auto&& [language, one] : text.items()) {
        fill(one, language);
    }
    return text;
}

Json Replies::Load(const fs::path& file) const {
    const std::optional<std::string> text = ReadFile(file);
    if (!text) {
        throw std::runtime_error(file.string() + ": can't be read");
    }
    try {
        // The last argument lets the files contain comments.
        return Json::parse(*text, nullptr, true, true);
    } catch (const Json::parse_error& error) {
        throw std::runtime_error(file.string() + ": " + error.what());
    }
}

std::optional<Json> Replies::Read(const std::string& path, std::time_t now) const {
    // No dots can pass, so "/../x" is refused before it becomes a file name.
    static const std::regex plain("(/[A-Za-z0-9_]+)+");
    if (!std::regex_match(path, plain)) {
        return std::nullopt;
    }
    // The leading slash has to go: joined to an absolute path, `folder` would be discarded.
    const fs::path file = folder / (path.substr(1) + ".json");
    if (!fs::exists(file)) {
        // bare.json lists the endpoints that need no file and get an empty object.
        const Json bare = Load(folder / "bare.json");
        return std::find(bare.begin(), bare.end(), path) == bare.end() ? std::nullopt : std::optional(Json::object());
    }
    Json reply = Load(file);
    if (!reply.is_object()) {
        throw std::runtime_error(file.string() + ": must hold one object, { ... }");
    }
    FillDates(reply, now, start);
    return reply;
}

std::string Replies::ReadAd(const std::string& address, const std::string& language) const {
    // Without ad.xml the result is empty, whereas a missing ad.json throws.
    std::string text = Replace(ReadFile(folder / "ad.xml").value_or(""), "{address}", address);
    Json words = Load(folder / "ad.json");
    Speak(words, language);
    for (const auto& [name, word] : words.items()) {
        text = Replace(text, "{" + name + "}", word);
    }
    return text;
}

Replies::TownEvent Replies::FindTownEvent(std::time_t now) const {
    const std::time_t first = start - TownAhead;
    const Json events = TownEvents();
    if (now < first || events.empty()) {
        return {};
    }
    // Take three events and a moment 30 days after `first`: three turns of 9 days are over, so
    // this is number 4, place 1, begun on day 27. In the last two days of a turn the event is
    // still returned, with its `end` already past.
    const std::int64_t before = (now - first) / TownTurn;
    const std::time_t begin = first + before * TownTurn;
    const std::size_t place = std::size_t(before) % events.size();
    return {before + 1, std::int64_t(place) + 1, begin, begin + TownDays, events.at(place)};
}

Json Replies::TownEventName(const TownEvent& event) const {
    // Localize.json is read unfilled here, so the key still holds the mark with the place, such as
    // "en{event 2}", in every round.
    const std::string key = fmt::format("en{{event {}}}", event.place);
    const Json texts = Load(folder / "master/Localize.json");
    for (const Json& row : texts.at("rows")) {
        if (const Json& fields = row.at("fields"); fields[0] == key) {
            return {{"ja", fields[1]}, {"en", fields[2]}, {"zh-CN", fields[3]}, {"zh-TW", fields[4]}};
        }
    }
    return "";
}

std::string Replies::FindPackage(const std::string& name) const {
    static const std::regex rules("(event_[a-z]+_)(\\d{1,9})(_\\d+)");
    std::smatch match;
    if (!std::regex_match(name, match, rules)) {
        return name;
    }
    const std::size_t number = std::stoul(match[2]), events = TownEvents().size();
    // Counted from 1, hence the shift: of three events, 3 stays 3, 4 becomes 1, and 6 becomes 3. A
    // 0 is left alone, since 0 - 1 would wrap around.
    return number == 0 || events == 0 ? name : fmt::format("{}{}{}", match[1].str(), (number - 1) % events + 1, match[3].str());
}

// "{event 2}" is the number that the second town event has in this round. Rows in which it stands get a new version with each.
Replies::Master Replies::ReadMaster(int category, std::time_t now) const {
    Master master;
    if (category < 1 || category > 10) {
        return master;
    }
    const fs::path file = folder / "master" / fmt::format("{}.json", Categories[category - 1]);
    if (!fs::exists(file)) {
        return master;
    }
    Json table = Load(file);
    master.version = table.value("version", 0);
    if (const std::string text = table.dump(); text.find("{event ") != std::string::npos) {
        const TownEvent running = FindTownEvent(now);
        // Number 5 at place 2 of three gives 3, so the marks for events 1, 2, 3 become 4, 5, 6.
        const std::int64_t before = running.number - running.place;            // in earlier rounds
        std::string filled = text;
        for (std::size_t event = 1; event <= TownEvents().size(); event++) {
            // The closing brace belongs to the pattern, otherwise event 1 would also match in
            // "{event 10}".
            filled = std::regex_replace(filled, std::regex(fmt::format("\\{{event {}\\}}", event)), std::to_string(before + std::int64_t(event)));
        }
        table = Json::parse(filled);
        // Rows without a version of their own take this raised one below; rows that have one keep
        // it.
        master.version += int(before);
    }
    for (const Json& row : table.value("rows", Json::array())) {
        std::string data;
        const Json fields = row.value("fields", Json::array());
        for (std::size_t i = 0; i < fields.size(); i++) {
            // Strings go in without quotes, other values as JSON: ["a", 5] becomes "a[spl]5".
            data += (i ? "[spl]" : "") + (fields[i].is_string() ? fields[i].get<std::string>() : fields[i].dump());
        }
        master.rows.push_back({{"id", row.value("id", 0)}, {"data", data},
                               {"version", row.value("version", master.version)},
                               {"need_app_ver", row.value("need_app_ver", 0)}});
    }
    return master;
}

}
