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

std::time_t Span(const std::string& number, const std::string& unit) {
    return std::stol(number) * (unit == "d" ? 86400 : unit == "h" ? 3600 : 60);
}

// "{now}", "{now+3d}", "{now-90m}" in any text become that moment. "{start+3d}" counts from the
// start of the server.
void FillDates(Json& json, std::time_t now, std::time_t start) {
    if (json.is_structured()) {
        for (Json& item : json) FillDates(item, now, start);
        return;
    }
    if (!json.is_string() || json.get_ref<const std::string&>().find('{') == std::string::npos) return;
    static const std::regex moment(std::string("\\{(now|start)(?:") + SpanPattern + ")?\\}");
    const std::string text = json;
    std::string filled;
    auto rest = text.cbegin();
    for (std::sregex_iterator match(text.begin(), text.end(), moment), end; match != end; ++match) {
        const std::time_t shift = (*match)[2].matched ? Span((*match)[2], (*match)[3]) : 0;
        filled.append(rest, (*match)[0].first).append(DateText(((*match)[1] == "now" ? now : start) + shift));
        rest = (*match)[0].second;
    }
    json = filled.append(rest, text.cend());
}

constexpr const char* Categories[] = {"Asset", "Localize", "Building", "Item", "Recipe",
                                      "Cat", "CatEffect", "BabyCare", "PuzzleStage", "StageItem"};

}

std::time_t ReadSpan(const std::string& text) {
    static const std::regex span(SpanPattern);
    std::smatch match;
    return std::regex_match(text, match, span) ? Span(match[1], match[2]) : 0;
}

Json Replies::Load(const fs::path& file) const {
    const std::optional<std::string> text = ReadFile(file);
    if (!text) throw std::runtime_error(file.string() + ": can't be read");
    try {
        return Json::parse(*text, nullptr, true, true);
    } catch (const Json::parse_error& error) {
        throw std::runtime_error(file.string() + ": " + error.what());
    }
}

std::optional<Json> Replies::Read(const std::string& path, std::time_t now) const {
    static const std::regex plain("(/[A-Za-z0-9_]+)+");
    if (!std::regex_match(path, plain)) return std::nullopt;
    const fs::path file = folder / (path.substr(1) + ".json");
    if (!fs::exists(file)) {
        const Json bare = Load(folder / "bare.json");
        return std::find(bare.begin(), bare.end(), path) == bare.end() ? std::nullopt : std::optional(Json::object());
    }
    Json reply = Load(file);
    if (!reply.is_object()) throw std::runtime_error(file.string() + ": must hold one object, { ... }");
    FillDates(reply, now, start);
    return reply;
}

std::string Replies::ReadAd(const std::string& address) const {
    const std::string mark = "{address}";
    std::string text = ReadFile(folder / "ad.xml").value_or("");
    for (std::size_t at = 0; (at = text.find(mark, at)) != std::string::npos; at += address.size())
        text.replace(at, mark.size(), address);
    return text;
}

Replies::Master Replies::ReadMaster(int category) const {
    Master master;
    if (category < 1 || category > 10) return master;
    const fs::path file = folder / "master" / fmt::format("{}.json", Categories[category - 1]);
    if (!fs::exists(file)) return master;
    const Json table = Load(file);
    master.version = table.value("version", 0);
    for (const Json& row : table.value("rows", Json::array())) {
        std::string data;
        const Json fields = row.value("fields", Json::array());
        for (std::size_t i = 0; i < fields.size(); i++)
            data += (i ? "[spl]" : "") + (fields[i].is_string() ? fields[i].get<std::string>() : fields[i].dump());
        master.rows.push_back({{"id", row.value("id", 0)}, {"data", data},
                               {"version", row.value("version", master.version)},
                               {"need_app_ver", row.value("need_app_ver", 0)}});
    }
    return master;
}

}
