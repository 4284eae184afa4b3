// The town's neighbours beyond one's friends: wishes at the post box and rankings.
#include "server/EndpointTables.h"
#include "server/Replies.h"

#include <algorithm>

namespace standin {
namespace {

Json Who(const Json& neighbour) {
    return {{"userId", neighbour["id"]}, {"userName", neighbour["name"]}, {"iconId", neighbour["iconId"]}};
}

Json Neighbour(const Call& call, std::size_t number) {
    const Json all = call.replies.Neighbours();
    return all.at(number % std::max<std::size_t>(all.size(), 1));
}

// ------------------------------------------------------------------------------------------------------- the post box

// A wish of the player is fulfilled by a neighbour after this many seconds.
constexpr std::time_t WishTime = 30 * 60;

void InsertRequest(Call& call) {
    call.player->state["wishes"][call.Text("slotId")] = {{"mstId", call.Number("mstId")}, {"time", call.now}};
}

void CheckPost(Call& call) {
    call.reply["request"] = Json::array();
    const Json wishes = call.Kept("wishes");
    for (const auto& [slot, wish] : wishes.items()) {
        if (wish["time"].get<std::time_t>() + WishTime > call.now) continue;
        Json gift = Who(Neighbour(call, std::size_t(wish["time"].get<std::time_t>())));
        gift.update({{"requestId", ToNumber(slot)}, {"slotId", ToNumber(slot)}, {"mstId", wish["mstId"]}});
        call.reply["request"].push_back(gift);
    }
    call.reply["letter"] = call.player->state.value("letters", Json::array());
}

// What is fetched here is granted by the game and doesn't come again.
void CheckRequest(Call& call) {
    CheckPost(call);
    for (const Json& gift : call.reply["request"])
        call.player->state["wishes"].erase(std::to_string(gift["slotId"].get<std::int64_t>()));
}

void CheckLetter(Call& call) {
    call.reply["letter"] = call.player->state.value("letters", Json::array());
    call.player->state.erase("letters");
}

// For helping: coins, and from some a diamond.
Json Thanks(std::int64_t request) { return {{"coin", 20}, {"diamond", int(request % 5 == 0)}}; }

// How often the player may help today, for each number of open slots.
void LowerLimits(Call& call) {
    for (Json& limit : call.reply["dailyLimit"]) limit = std::max(0, limit.get<int>() - CountToday(call, "help"));
}

void GetRequestList(Call& call) {
    call.reply["request"] = Json::array();
    for (const Json& neighbour : call.replies.Neighbours()) {
        const std::int64_t id = neighbour["id"];
        if (DoneToday(call, "help" + std::to_string(id))) continue;
        Json wish = Who(neighbour);
        // A flower or a dish that the first levels know, another each day.
        const std::int64_t kind = (id + Day(call.now)) % 4;
        wish.update({{"requestId", id}, {"mstId", id % 2 ? 1 + kind : 21 + kind}});
        wish.update(Thanks(id));
        call.reply["request"].push_back(wish);
    }
    LowerLimits(call);
}

void ExecuteRequest(Call& call) {
    enum { SomebodyWasFaster = 0, Done = 1, NoMoreToday = 2 } result = SomebodyWasFaster;
    const std::size_t slots = std::size_t(std::clamp<std::int64_t>(call.Number("slotCount"), 0, 3));
    if (CountToday(call, "help") >= call.reply["dailyLimit"][slots].get<int>()) result = NoMoreToday;
    else if (FirstToday(call, "help" + call.Text("requestId"))) result = Done;
    if (result == Done) {
        Json letter = Who(Neighbour(call, std::size_t(std::max<std::int64_t>(call.Number("requestId"), 1) - 1)));
        letter.update(Thanks(call.Number("requestId")));
        call.player->state["letters"].push_back(letter);
    }
    call.reply["result"] = int(result);
    LowerLimits(call);
}

// ----------------------------------------------------------------------------------------------------------- rankings

// The neighbours and the player, best first; `fill` makes a row of a place.
template <typename Fill>
std::int64_t Rank(Call& call, const char* value, std::int64_t own, int factor, Json& list, Fill fill) {
    std::vector<std::pair<std::int64_t, Json>> all;
    for (const Json& neighbour : call.replies.Neighbours())
        all.emplace_back(neighbour[value].get<std::int64_t>() * factor, neighbour);
    const std::int64_t number = call.player->number;
    if (own > 0)
        all.emplace_back(own, Json{{"id", number}, {"name", UserName(*call.player)}, {"iconId", IconId(*call.player)},
                                   {"countryCode", Country(*call.player)}});
    std::stable_sort(all.begin(), all.end(), [](const auto& a, const auto& b) { return a.first > b.first; });
    std::int64_t self = 0;
    list = Json::array();
    for (const auto& [score, who] : all) {
        list.push_back(fill(std::int64_t(list.size()) + 1, score, who));
        if (who["id"] == number) self = std::int64_t(list.size());
    }
    return self;
}

void RankPlayers(Call& call, const char* value, std::int64_t own) {
    const std::string date = DateText(call.now - 3600);
    call.reply["selfRank"] = Rank(call, value, own, 1, call.reply["rankList"],
        [&](std::int64_t place, std::int64_t score, const Json& who) {
            return Json{{"rankNo", place}, {"userId", who["id"]}, {"iconId", who["iconId"]}, {"iconSize", 0},
                        {"iconEffect", 0}, {"point", score}, {"point2", 0}, {"userName", who["name"]},
                        {"countryCode", who["countryCode"]}, {"insertTime", date}};
        });
    call.reply["selfScore"] = own;
}

std::int64_t Uploaded(const Call& call, const char* key) {
    return ToNumber(call.Kept("status").value(key, ""));
}

void RankStars(Call& call) { RankPlayers(call, "stars", Uploaded(call, "user_state04")); }

void RankStarsOrLevel(Call& call) {
    if (call.Text("category_id") == "3") RankPlayers(call, "level", Uploaded(call, "user_state12"));
    else RankStars(call);
}

void RankBadges(Call& call) { RankPlayers(call, "badges", 0); }

// -------------------------------------------------------------------------------------------------------------- guilds

Json Guilds(const Call& call) { return call.replies.Read("/guild_2/top", call.now).value().at("guild_list"); }

void SearchGuild(Call& call) {
    call.reply["guild_list"] = Json::array();
    for (const Json& guild : Guilds(call))
        if (guild.value("name", "").find(call.Text("guild_name")) != std::string::npos)
            call.reply["guild_list"].push_back(guild);
}

// The master of a guild and those next to it are its members.
void ShowGuild(Call& call, Json guild, bool withPlayer) {
    Json members = Json::array();
    const auto add = [&members](const Json& id, const Json& name, std::int64_t level, std::int64_t points) {
        members.push_back({{"userId", id}, {"userName", name}, {"ikusei", level}, {"tPoint", points}});
    };
    if (withPlayer) add(call.player->number, UserName(*call.player), 1, 0);
    for (const Json& neighbour : call.replies.Neighbours())
        if (const std::int64_t from = neighbour["id"].get<std::int64_t>() - guild.value("master", std::int64_t(-9));
            from >= 0 && from < 3)
            add(neighbour["id"], neighbour["name"], neighbour["level"], neighbour["stars"].get<std::int64_t>() * 5);
    guild["members"] = members.size();
    call.reply["guild_user_List"] = members;
    call.reply["guild"] = guild;
}

void GetGuild(Call& call) {
    for (const Json& guild : Guilds(call))
        if (guild["id"] == call.Number("guild_id")) ShowGuild(call, guild, false);
}

void GetOwnGuild(Call& call) {
    if (const Json own = call.player->state.value("guild", Json()); !own.is_null()) {
        ShowGuild(call, own, true);
        call.reply["rival_name"] = Guilds(call)[0]["name"];
        call.reply["rival_point"] = Guilds(call)[0]["point"];
    } else {
        call.reply["guild_list"] = Guilds(call);
    }
}

void JoinGuild(Call& call) {
    for (const Json& guild : Guilds(call))
        if (guild["id"] == call.Number("guild_id")) call.player->state["guild"] = guild;
}

void FoundGuild(Call& call) {
    call.player->state["guild"] = {{"id", call.player->number}, {"name", call.Text("name")}, {"point", 0}, {"exp", 0},
                                   {"nadeNeeded", call.Number("nade_needed")}, {"insertDatetime", DateText(call.now)}};
}

void LeaveGuild(Call& call) { call.player->state.erase("guild"); }

}

const std::map<std::string_view, Handler> townEndpoints = {
    {"/Post/InsertRequest", InsertRequest},
    {"/Post/CheckPost", CheckPost},
    {"/Post/CheckRequest", CheckRequest},
    {"/Post/CheckLetter", CheckLetter},
    {"/Post/GetRequestList", GetRequestList},
    {"/Post/ExecuteRequest", ExecuteRequest},
    {"/battle/loadRankingList", RankStars},
    {"/battle/loadStarRankingList", RankStars},
    {"/battle/loadUserRank2", RankStarsOrLevel},
    {"/battle/loadBadgeRankingList", RankBadges},
    {"/guild_2/pic", SearchGuild},
    {"/guild_2/guild", GetGuild},
    {"/guild_2/my", GetOwnGuild},
    {"/guild_2/inj", JoinGuild},
    {"/guild_2/gen", FoundGuild},
    {"/guild_2/del", LeaveGuild},
    {"/guild_2/wtd", LeaveGuild},
};

}
