// Rankings: stars, level, badges, strokes and meals.
#include "server/EndpointTables.h"
#include "server/Boards.h"

#include <algorithm>

namespace standin {
namespace {

constexpr std::int64_t MostStars = 3000, MapStars = 300;

void Show(Call& call, const std::vector<Entry>& entries) {
    for (const Entry& entry : entries) {
        call.reply["rankList"].push_back({{"rankNo", call.reply["rankList"].size() + 1}, {"userId", entry.person.id},
            {"iconId", entry.person.icon}, {"iconSize", entry.person.iconSize}, {"iconEffect", entry.person.iconEffect},
            {"point", entry.value}, {"point2", entry.value2}, {"userName", entry.person.name},
            {"countryCode", entry.person.country}, {"insertTime", DateText(entry.time)}});
    }
    const std::int64_t own = OwnPlace(call, entries);
    call.reply["selfRank"] = own;
    call.reply["selfScore"] = own > 0 ? entries[std::size_t(own - 1)].value : 0;
    call.reply["selfScore2"] = own > 0 ? entries[std::size_t(own - 1)].value2 : 0;
}

// category_id: 1 the difficult world, 2 the normal one, 3 the home's level.
std::string Board(const Call& call) { return "stars" + std::to_string(std::clamp<std::int64_t>(call.Number("category_id"), 1, 3)); }

void UpdateScore(Call& call) {
    if (call.Number("category_id") == 3) {
        return;        // comes with the player's state
    }
    AddScore(call, Board(call), std::min(call.Number("user_score"), MostStars), Keep::Last,
             std::clamp<std::int64_t>(call.Number("user_score2"), 0, MostStars));
}

void RankStars(Call& call) {
    constexpr std::int64_t Top[] = {0, 150, MapStars, 30};
    if (call.Number("category_id") == 3) {
        AddScore(call, "stars3", ToNumber(call.Kept("status").value("user_state12", "")), Keep::Last);
    }
    Show(call, LoadBoard(call, Board(call), Top[std::clamp<std::int64_t>(call.Number("category_id"), 1, 3)]));
}

// period: 0 all, 1 whose score is of today, 2 of yesterday.
void RankWorld(Call& call) {
    std::vector<Entry> entries = LoadBoard(call, "stars2", MapStars);
    const std::int64_t period = call.Number("period");
    if (period == 1 || period == 2) {
        std::erase_if(entries, [&](const Entry& entry) { return Day(entry.time) != Day(call.now) - (period - 1); });
    }
    Show(call, entries);
}

void RankBadges(Call& call) { Show(call, LoadBoard(call, "badges", 60)); }

// -------------------------------------------------------------------------------------------------- strokes and meals

std::string Board(const char* what, const char* span, std::int64_t number) {
    return what + std::string(span) + std::to_string(number);
}

std::int64_t Week(std::int64_t day) { return (day + 3) / 7; }

// What was stroked and eaten since the last report.
void ReportLogin(Call& call) {
    constexpr std::int64_t Most = 10000;
    const std::int64_t today = Day(call.now);
    for (const auto& [what, key] : {std::pair("strokes", "user_value01"), std::pair("meals", "user_value02")}) {
        if (const std::int64_t count = std::clamp<std::int64_t>(call.Number(key), 0, Most); count > 0) {
            AddScore(call, Board(what, " of day ", today), count, Keep::Sum);
            AddScore(call, Board(what, " of week ", Week(today)), count, Keep::Sum);
        }
    }
}

// category_id: 1 strokes, 2 meals; date_type: 0 today, 1 yesterday, 2 this week.
void RankStrokes(Call& call) {
    const char* what = call.Number("category_id") == 2 ? "meals" : "strokes";
    const std::int64_t span = call.Number("date_type"), today = Day(call.now);
    const auto since = [&](std::int64_t day) { return Midnight(call.now) - (today - day) * 86400; };
    const std::int64_t monday = 7 * Week(today) - 3;
    Show(call, span == 2 ? LoadBoard(call, Board(what, " of week ", Week(today)), 4000, {since(monday), since(monday + 7), true})
                         : LoadBoard(call, Board(what, " of day ", today - span), 900, {since(today - span), since(today - span + 1), true}));
}

}

const std::map<std::string_view, Handler> rankingEndpoints = {
    {"/battle/updateUserScore2", UpdateScore},
    {"/battle/loadUserRank2", RankStars},
    {"/battle/loadStarRankingList", RankWorld},
    {"/battle/loadRankingList", RankWorld},
    {"/battle/loadBadgeRankingList", RankBadges},
    {"/battle/loadNadeEsaRank", RankStrokes},
    {"/history/insertUserLogin", ReportLogin},
};

}
