// Events: the five score events with their rankings, the town event with its visitors, and the plaza that all build.
#include "server/EndpointTables.h"
#include "server/Replies.h"

#include <algorithm>

namespace standin {
namespace {

// One score event: where its score comes from and in which members of the replies it stands.
struct ScoreEvent {
    const char* name;
    const char* uploaded;           // key of the form
    bool best;                      // the best score counts, not the sum
    const char* score;              // in the information
    const char* list;
    const char* self;
};
constexpr ScoreEvent Weekly{"weekly", "user_value01", true, "maxScore", "eventRankList", "selfRankDto"};
constexpr ScoreEvent Stage{"stage", "user_value01", true,
                           "eventUserValue01", "EventUserRankDtoList", "SelfUserRankDto"};
constexpr ScoreEvent Battle{"battle", "user_value02", true, "maxScore2", "eventRankList", "selfRankDto"};
constexpr ScoreEvent Guild{"guild", "point01", true, "maxScore2", "eventRankList", "selfRankDto"};
constexpr ScoreEvent Race{"race", "user_value01", false, "maxScore", "eventRankList", "selfRankDto"};

std::int64_t Score(const Call& call, const char* name) {
    return call.Kept("scores").value(name, std::int64_t(0));
}

template <const ScoreEvent& Event>
void Upload(Call& call) {
    const std::int64_t now = call.Number(Event.uploaded), before = Score(call, Event.name);
    call.player->state["scores"][Event.name] = Event.best ? std::max(now, before) : now + before;
}

template <const ScoreEvent& Event>
void Inform(Call& call) { call.reply[Event.score] = Score(call, Event.name); }

// The neighbours' scores in the file stay; the player joins them.
template <const ScoreEvent& Event>
void Rank(Call& call) {
    Json& list = call.reply[Event.list];
    const std::int64_t own = Score(call, Event.name);
    if (own > 0)
        list.push_back({{"deviceId", ""}, {"userName", UserName(*call.player)}, {"userValue", own}, {"own", true},
                        {"countryCode", Country(*call.player)}});
    std::stable_sort(list.begin(), list.end(), [](const Json& a, const Json& b) {
        return a.value("userValue", std::int64_t(0)) > b.value("userValue", std::int64_t(0));
    });
    for (std::size_t place = 0; place < list.size(); place++) {
        list[place]["userRank"] = place + 1;
        list[place]["updateDatetime"] = DateText(call.now - 3600 * std::time_t(place));
        if (list[place].erase("own")) call.reply[Event.self] = list[place];
    }
}

// ------------------------------------------------------------------------------------------------------ the town event

void RankTownEvent(Call& call) {
    Json& list = call.reply["rankList"];
    const std::int64_t own = Score(call, "town");
    if (own > 0)
        list.push_back({{"userId", call.player->number}, {"iconId", IconId(*call.player)}, {"userScore", own},
                        {"userName", UserName(*call.player)},
                        {"countryCode", Country(*call.player)}});
    std::stable_sort(list.begin(), list.end(), [](const Json& a, const Json& b) {
        return a.value("userScore", std::int64_t(0)) > b.value("userScore", std::int64_t(0));
    });
    for (std::size_t place = 0; place < list.size(); place++)
        if (list[place]["userId"] == call.player->number) call.reply["selfRank"] = place + 1;
    call.reply["selfScore"] = own;
}

// Answers of the visitors: 1 = yes, then the visitor, its wish, its points, its cat and its kind.
void CreateVisitor(Call& call) {
    const std::int64_t id = call.now;
    const std::int64_t wish = std::clamp<std::int64_t>(call.Number("possesion"), 1, 5), points = 10 * wish;
    call.player->state["visitor"] = {{"id", id}, {"points", points}};
    call.reply["valueList"] = {1, id, wish, points, 2 + id % 29, 1 + id % 2};
}

void FinishVisitor(Call& call) {
    const Json visitor = call.Kept("visitor");
    if (visitor.empty() || visitor["id"] != call.Number("id")) return;
    const std::int64_t points = visitor["points"], total = Score(call, "town") + points;
    call.player->state["scores"]["town"] = total;
    call.player->state.erase("visitor");
    call.reply["valueList"] = {1, 0, total, points};
}

// ----------------------------------------------------------------------------------------------------------- the plaza

void ShowPlaza(Call& call) {
    call.reply = call.replies.Read("/Paradise/Login", call.now).value_or(Json::object());
    call.reply["point"] = call.reply.value("point", std::int64_t(0)) + Score(call, "plaza");
}

void AddPlazaPoints(Call& call) {
    call.player->state["scores"]["plaza"] = Score(call, "plaza") + std::max<std::int64_t>(0, call.Number("add"));
    ShowPlaza(call);
}

}

const std::map<std::string_view, Handler> eventEndpoints = {
    {"/battle_w/loadEventInfo", Inform<Weekly>},
    {"/battle_w/loadEventUserRank", Rank<Weekly>},
    {"/battle_w/insertUserScore", Upload<Weekly>},
    {"/battle/LoadCurrentEvent", Inform<Stage>},
    {"/battle/LoadEventUserRank", Rank<Stage>},
    {"/battle/insertEventUserScore", Upload<Stage>},
    {"/battle_3/loadEventInfo", Inform<Battle>},
    {"/battle_3/loadEventUserRank", Rank<Battle>},
    {"/battle_3/insertUserScore", Upload<Battle>},
    {"/guild_2/evInfo", Inform<Guild>},
    {"/guild_2/loadEventUserRank", Rank<Guild>},
    {"/guild_2/sendScore", Upload<Guild>},
    {"/battle_r/loadEventInfo", Inform<Race>},
    {"/battle_r/loadEventUserRank", Rank<Race>},
    {"/battle_r/insertUserScore", Upload<Race>},
    {"/Event/GetRank", RankTownEvent},
    {"/Event/CreateEventVisitor", CreateVisitor},
    {"/Event/FinishEventVisitor", FinishVisitor},
    {"/Paradise/Login", ShowPlaza},
    {"/Paradise/AddParadisePoint", AddPlazaPoints},
};

}
