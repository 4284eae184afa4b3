// Events: the five score events with their rankings, and the town event with its visitors. All dates hang on the first
// start of the server, when one runs, one has ended and one comes; restarts change nothing, moving the clock moves on.
#include "server/EndpointTables.h"
#include "server/Boards.h"
#include "server/Database.h"
#include "server/Replies.h"
#include "server/Season.h"

#include <algorithm>
#include <ctime>

namespace standin {
namespace {

// That is played, or comes next.
Season Shown(const Call& call) {
    const Season now = Season::Latest(call);
    return call.now < now.end ? now : Season::Of(call, now.number + 1);
}

// One score event: where its score comes from and in which members of the replies it stands.
struct ScoreEvent {
    const char* name;
    const char* path;               // of the file that tells of it
    const char* uploaded;           // key of the form
    Keep keep;
    std::int64_t top;               // what the best have: of the boards as ./tools/balance --board tells
    const char* information;
    const char* score;              // in the information
    const char* list;
    const char* self;
    const char* prizes;             // the reply file with what places bring; "": places bring nothing
};
constexpr ScoreEvent Weekly{"weekly", "/battle_w/loadEventInfo", "user_value01", Keep::Best, 60000,
                            "eventInfoBean", "maxScore", "eventRankList", "selfRankDto", "/battle_w/loadEventRewards"};
constexpr ScoreEvent Stage{"stage", "/battle/LoadCurrentEvent", "user_value01", Keep::Best, 0,       // stars of its map
                           "EventInfoBean", "eventUserValue01", "EventUserRankDtoList", "SelfUserRankDto", ""};
constexpr ScoreEvent Battle{"battle", "/battle_3/loadEventInfo", "user_value02", Keep::Best, 60000,
                            "eventInfoBean", "maxScore2", "eventRankList", "selfRankDto", "/battle_3/loadEventRewards"};
constexpr ScoreEvent Guild{"guild", "/guild_2/evInfo", "point01", Keep::Best, 60000,
                           "eventInfoBean", "maxScore2", "eventRankList", "selfRankDto", "/guild_2/loadEventRewards"};
constexpr ScoreEvent Race{"race", "/battle_r/loadEventInfo", "user_value01", Keep::Sum, 800,        // three hard ones a day bring 810 points
                          "eventInfoBean", "maxScore", "eventRankList", "selfRankDto", "/battle_r/loadEventRewards"};

std::string Board(const ScoreEvent& event, std::int64_t season) { return event.name + std::string(" ") + std::to_string(season); }

// The maps of stages go round, one a week.
struct StageMap {
    std::int64_t number, stages;
};
StageMap MapOf(const Call& call, const Season& season) {
    const Json maps = call.replies.Read("/battle/LoadCurrentEvent", call.now).value().at("maps");
    const std::size_t number = std::size_t(season.number) % maps.size();
    return {std::int64_t(number), maps[number]};
}

std::vector<Entry> Ranks(Call& call, const ScoreEvent& event, const Season& season) {
    const bool stars = &event == &Stage;
    const std::int64_t top = stars && season.number >= 0 ? MapOf(call, season).stages * 22 / 10 : event.top;
    return LoadBoard(call, Board(event, season.number), top, {season.begin, season.end, stars || event.keep == Keep::Sum});
}

// In all languages.
Json NameOf(const Call& call, const ScoreEvent& event) {
    const Json information = call.replies.Read(event.path, call.now).value().at(event.information);
    Json name = information["eventNameEn"];
    name["ja"] = information["eventName"];
    return name;
}

// The rivals of the battle and of the guilds stand in a row, each a little stronger; whoever is beaten makes room.
Person Rival(Call& call, const std::string& board, std::int64_t& wins) {
    std::vector<Person> rivals = Neighbours(call);
    std::erase_if(rivals, [](const Person& person) { return person.otherOS != 0; });
    std::ranges::stable_sort(rivals, {}, [](const Person& person) { return person.neighbour->value("stars", 0); });
    wins = call.player ? call.Kept("wins").value(board, std::int64_t(0)) : 0;
    return rivals.at(std::size_t(wins) % rivals.size());
}

template <const ScoreEvent& Event>
void Inform(Call& call) {
    const Season shown = Shown(call);
    Json& event = call.reply[Event.information];
    event["eventId"] = event.value("eventId", std::int64_t(0)) + shown.number;
    event["activeFlag"] = 1;
    for (const char* key : {"ttlStartDatetime", "ttlStartDatetimeEn"}) {
        event[key] = DateText(shown.begin);
    }
    for (const char* key : {"ttlEndDatetime", "ttlEndDatetimeEn"}) {
        event[key] = DateText(shown.end);
    }
    call.reply["isTtlStart"] = int(call.now >= shown.begin);
    if (&Event == &Stage) {
        event["eventState01"] = MapOf(call, shown).number;
    }
    call.reply.erase("maps");
    if (call.player) {
        call.reply[Event.score] = OwnScore(call, Board(Event, shown.number));
    }
    if (!call.reply.contains("rivalId")) {
        return;
    }
    std::int64_t wins = 0;
    const Person rival = Rival(call, Board(Event, shown.number), wins);
    call.reply.update({{"rivalId", rival.id}, {"rivalName", rival.name}, {"rivalCatId", rival.icon}, {"rivalBedId", 1 + rival.id % 5 * 6},
                       {"rivalScore", std::min<std::int64_t>(4000 + 2000 * wins, 60000)}});
}

void ListTreasures(Call& call) {
    const std::int64_t last = MapOf(call, Shown(call)).stages;
    Json& treasures = call.reply["EventRewardBeanList"];
    treasures.erase(std::remove_if(treasures.begin(), treasures.end(), [last](const Json& one) { return one["ptNeededEnd"] > last; }), treasures.end());
}

// When the play of this score began. The phone's clock may be wrong, but it tells how long ago that was. Older games tell only the moment;
// a score without one was noted when it was asked for the first time, which its number is.
std::time_t Played(const Call& call) {
    const auto shown = [&call](const char* key) {              // by the phone's clock, as if that stood here
        constexpr std::int64_t TicksASecond = 10'000'000, FirstOf1970 = 62'135'596'800;
        const std::time_t time = call.Number(key) / TicksASecond - FirstOf1970;
        std::tm parts{};
        gmtime_r(&time, &parts);
        parts.tm_isdst = -1;
        return std::mktime(&parts);
    };
    const auto told = ReadDate(call.Text("login_datetime"));
    const std::time_t played = told ? *told : shown("question");
    return call.Has("asked") ? call.now - std::max<std::time_t>(0, shown("asked") - played) : played;
}

// What comes on the day of rest still counts for the event that has just ended. Then its prizes are out: what waited for the net for
// longer counts for nothing, neither there nor in the next event. A clock may be a day slow, for nobody plays on the day of rest; one that
// was before the player came is wrong and tells nothing.
bool IsTooLate(const Call& call) {
    const std::time_t played = Played(call) + DaySeconds;
    return played >= call.player->since && Season::At(call, played).number < Season::Latest(call).number;
}

template <const ScoreEvent& Event>
void Upload(Call& call) {
    const std::string board = Board(Event, Season::Latest(call).number);
    const std::int64_t value = call.Number(Event.uploaded);
    if (value < 0) {
        call.status = 400;
        return;
    }
    if (IsTooLate(call)) {
        return;
    }
    AddScore(call, board, value, Event.keep);
    if constexpr (&Event == &Guild) {
        ScoreForGuild(call, value);
    }
    if constexpr (&Event == &Battle) {
        std::int64_t wins = 0;
        if (call.Text("user_value01") == "1" && Rival(call, board, wins).id == call.Number("battle_user_id")) {
            call.player->state["wins"][board] = wins + 1;
        }
    }
}

// type_id 1: the week before, except for the stage event, which has only one list.
template <const ScoreEvent& Event>
void Rank(Call& call) {
    const bool before = &Event != &Stage && call.Text("type_id") == "1";
    const Season season = before ? Season::Of(call, Season::Latest(call).number - 1) : Season::Latest(call);
    const std::vector<Entry> entries = Ranks(call, Event, season);
    const std::int64_t own = OwnPlace(call, entries);
    Json& list = call.reply[Event.list] = Json::array();
    for (const Entry& entry : entries) {
        list.push_back({{"deviceId", ""}, {"userRank", list.size() + 1}, {"userName", entry.person.name}, {"userValue", entry.value},
                        {"countryCode", entry.person.country}, {"updateDatetime", DateText(entry.time)}, {"userValue2", entry.value2}});
    }
    if (own > 0) {
        call.reply[Event.self] = list[std::size_t(own - 1)];
    }
}

// ------------------------------------------------------------------------------------------------------ the town event

std::time_t PrizesOut(const Replies::TownEvent& event) { return event.end + DaySeconds; }

// A game that runs since before the event has neither its texts nor its flowers: the versions tell it.
void GetTownEvent(Call& call) {
    constexpr int Localize = 2, Item = 4, Recipe = 5;
    Replies::TownEvent event = call.replies.FindTownEvent(call.now);
    call.reply = {{"id", event.number}};
    if (event.number == 0) {
        return;
    }
    event.row.erase("roomList");
    call.reply.update(event.row);
    call.reply.update({{"start_datetime", DateText(event.begin)}, {"end_datetime", DateText(event.end)},
                       {"reward_datetime", DateText(PrizesOut(event))},
                       {"receive_datetime", DateText(event.begin + Replies::TownTurn)}});
    for (int category : {Localize, Item, Recipe}) {
        call.reply["versionList"].push_back({{"id", category}, {"version", call.replies.ReadMaster(category, call.now).version}});
    }
}

void GetTownLesson(Call& call) { call.reply["roomList"] = call.replies.FindTownEvent(call.now).row.value("roomList", Json::array()); }

std::string TownBoard(std::int64_t event) { return "town " + std::to_string(event); }
std::vector<Entry> TownRanks(Call& call, std::int64_t number) {
    constexpr std::int64_t top = 900;
    const Replies::TownEvent now = call.replies.FindTownEvent(call.now);
    const std::time_t before = (now.number - number) * Replies::TownTurn;
    return LoadBoard(call, TownBoard(number), top, {now.begin - before, now.end - before, true});
}

void RankTownEvent(Call& call) {
    const std::vector<Entry> entries = TownRanks(call, call.Number("eventId"));
    const std::int64_t own = OwnPlace(call, entries);
    call.reply["rankList"] = Json::array();
    if (call.Text("list") == "1") {
        for (const Entry& entry : entries) {
            call.reply["rankList"].push_back({{"userId", entry.person.id}, {"iconId", entry.person.icon},
                {"iconSize", entry.person.iconSize}, {"iconEffect", entry.person.iconEffect}, {"userScore", entry.value},
                {"userName", entry.person.name}, {"countryCode", entry.person.country}, {"updateDatetime", DateText(entry.time)}});
        }
    }
    call.reply["selfRank"] = own;
    call.reply["selfScore"] = own > 0 ? entries[std::size_t(own - 1)].value : 0;
}

constexpr std::time_t Patience = 600;       // of a visitor, in seconds
constexpr std::int64_t LeastDishes = 3;     // that one must have for a visitor to come

// Answers of the visitors: 1 = yes, then the visitor, its wish, its points, its cat and its kind. One at a time: who asks
// again hears of the same.
void CreateVisitor(Call& call) {
    const Replies::TownEvent event = call.replies.FindTownEvent(call.now);
    const std::int64_t dishes = call.Number("possesion");
    if (call.now >= event.end || dishes < LeastDishes) {
        return;
    }
    Json visitor = call.Kept("visitor");
    if (visitor.value("until", std::time_t(0)) <= call.now) {
        const std::int64_t id = call.player->state.value("visitors", std::int64_t(0)) + 1;
        const std::int64_t wish = std::min<std::int64_t>(1 + (id + call.player->number) % 5, dishes);
        const Json cats = event.row.value("visitorList", Json::array({1}));
        visitor = {{"id", id}, {"event", event.number}, {"wish", wish}, {"points", 10 * wish}, {"until", call.now + Patience},
                   {"cat", cats[std::size_t(id) % cats.size()]}, {"kind", 1 + id % 2}};
        call.player->state["visitors"] = id;
        call.player->state["visitor"] = visitor;
    }
    call.reply["valueList"] = {1, visitor["id"], visitor["wish"], visitor["points"], visitor["cat"], visitor["kind"]};
}

// A minute late is still in time, for the game counts by itself.
void FinishVisitor(Call& call) {
    const std::int64_t id = call.Number("id");
    const Json visitor = call.Kept("visitor");
    if (visitor.value("id", std::int64_t(0)) != id || visitor.value("until", std::time_t(0)) + 60 < call.now) {
        return;
    }
    const std::string board = TownBoard(visitor["event"]);
    AddScore(call, board, visitor["points"], Keep::Sum);
    call.reply["valueList"] = {1, 0, OwnScore(call, board), visitor["points"]};
    call.player->state.erase("visitor");
}

}

Json Prizes(Call& call, std::time_t since, const Json& file) {
    constexpr std::int64_t Kind = 10'000'000, Time = 100, Won = 99;        // a gift's id tells both
    Json prizes = Json::array();
    std::int64_t kind = 0;
    const auto add = [&](std::int64_t time, std::int64_t id, const Json& type, const Json& item, const Json& number, std::time_t day, const Json& text) {
        prizes.push_back({{"id", kind * Kind + time * Time + id}, {"presentType", type}, {"elementId", item}, {"elementVolume", number},
                          {"insertDatetime", DateText(day)}, {"userMessage", text}});
    };
    const auto told = [&file](const Json& event, std::int64_t place) { return Fill(file.at("prize"), {event, std::to_string(place)}); };
    since = std::max(since, call.player->since);
    const std::int64_t latest = Season::Latest(call).number;       // the one before it takes no score any more
    for (const ScoreEvent* event : {&Weekly, &Battle, &Guild, &Race}) {
        kind++;
        for (Season over = Season::At(call, since); over.number < latest; over = Season::Of(call, over.number + 1)) {
            const std::int64_t own = OwnScore(call, Board(*event, over.number)) > 0 ? OwnPlace(call, Ranks(call, *event, over)) : 0;
            const Json all = own == 0 ? Json::object() : call.replies.Read(event->prizes, call.now).value();
            for (const Json& prize : all.value("eventRewardList", Json::array())) {
                if (own >= prize["ptNeededStart"] && own <= prize["ptNeededEnd"]) {
                    add(over.number, prize["id"], prize["presentCatId"], prize["presentId"], prize["presentVolume"], over.end, told(NameOf(call, *event), own));
                }
            }
            if (const std::string rival = event == &Guild ? BeatenGuild(call, over.number) : ""; !rival.empty()) {
                const Json& gift = file.at("beatenGuild");
                add(over.number, Won, gift["presentType"], gift["elementId"], gift["elementVolume"], over.end, Fill(gift["userMessage"], {rival}));
            }
        }
    }
    kind++;
    Replies::TownEvent town = call.replies.FindTownEvent(std::max(since - Replies::TownTurn, call.start));
    for (; town.number > 0 && PrizesOut(town) <= call.now; town = call.replies.FindTownEvent(town.begin + Replies::TownTurn)) {
        const bool due = PrizesOut(town) > since && OwnScore(call, TownBoard(town.number)) > 0;
        const std::int64_t own = due ? OwnPlace(call, TownRanks(call, town.number)) : 0;
        std::int64_t last = 0;                                 // of the best range that holds the place
        for (const Json& prize : town.row.value("rewardList", Json::array())) {
            const std::int64_t value = prize["value"];
            if (own > 0 && prize["type"] == 2 && value >= own && (last == 0 || value < last)) {
                last = value;
            }
        }
        for (const Json& prize : town.row.value("rewardList", Json::array())) {
            if (last > 0 && prize["type"] == 2 && prize["value"] == last) {
                add(town.number, prize["data_id"], prize["reward_category"], prize["reward_id"], prize["reward_volume"], PrizesOut(town),
                    told(call.replies.TownEventName(town), own));
            }
        }
    }
    return prizes;
}

const std::map<std::string_view, Handler> calendarEndpoints = {
    {"/battle_w/loadEventInfo", Inform<Weekly>},
    {"/battle/LoadCurrentEvent", Inform<Stage>},
    {"/battle/LoadEventRewards", ListTreasures},
    {"/battle_3/loadEventInfo", Inform<Battle>},
    {"/guild_2/evInfo", Inform<Guild>},
    {"/battle_r/loadEventInfo", Inform<Race>},
    {"/Event/GetEvent", GetTownEvent},
    {"/Event/GetEventTutorial", GetTownLesson},
};

const std::map<std::string_view, Handler> eventEndpoints = {
    {"/battle_w/loadEventUserRank", Rank<Weekly>},
    {"/battle_w/insertUserScore", Upload<Weekly>},
    {"/battle/LoadEventUserRank", Rank<Stage>},
    {"/battle/insertEventUserScore", Upload<Stage>},
    {"/battle_3/loadEventUserRank", Rank<Battle>},
    {"/battle_3/insertUserScore", Upload<Battle>},
    {"/guild_2/loadEventUserRank", Rank<Guild>},
    {"/guild_2/sendScore", Upload<Guild>},
    {"/battle_r/loadEventUserRank", Rank<Race>},
    {"/battle_r/insertUserScore", Upload<Race>},
    {"/Event/GetRank", RankTownEvent},
    {"/Event/CreateEventVisitor", CreateVisitor},
    {"/Event/FinishEventVisitor", FinishVisitor},
};

}
