// What the plaza has and gives: its buildings, its points that all gather together, its train.
#include "server/EndpointTables.h"
#include "server/Boards.h"
#include "server/Database.h"
#include "server/Plaza.h"
#include "server/Replies.h"

#include <algorithm>

namespace standin {
namespace {

constexpr std::time_t Construction = 3600;

std::int64_t Gathered(Call& call) {
    constexpr std::int64_t HourOfOthers = 30;           // what all the others bring in an hour
    Query row(call.database, "SELECT coalesce(sum(value), 0) FROM score WHERE board = 'plaza'");
    row.Next();
    return call.reply.value("point", std::int64_t(0)) + (call.now - call.start) / 3600 * HourOfOthers + row.Number(0);
}

// One goal follows another: each builds the lowest facility one level higher, without end. What can't grow any more is done up, and looks as
// before. Who is there when one is reached sees the gauge full; whoever comes next finds the facility under construction, and after an hour
// the next goal. Of several that were reached while nobody was there, only the last is still under construction.
void ShowPlaza(Call& call, bool arrives) {
    call.reply = call.replies.Read("/Paradise/Login", call.now).value_or(Json::object());
    Json& facilities = call.reply["buildingStatusList"];
    const auto lowest = [&facilities]() -> Json& { return *std::ranges::min_element(facilities, {}, [](const Json& one) { return one["level"].get<int>(); }); };
    const std::int64_t goal = call.reply["levelUp"];
    std::int64_t points = Gathered(call), id = call.reply["pointId"];
    std::time_t ready = 0;
    const auto build = [&](std::time_t time) {
        Json& facility = lowest();
        ready = time + Construction;
        facility["level"] = facility["level"].get<int>() + 1;
        if (ready > call.now) {
            facility["finishDatetime"] = DateText(ready);
        }
        points -= goal;
        id++;
    };
    call.database.Run("DELETE FROM built WHERE time > ?", call.now);         // the clock was ahead then
    Query row(call.database, "SELECT time FROM built ORDER BY time");
    while (row.Next()) {
        build(row.Number(0));
    }
    while (arrives && points >= goal && ready <= call.now) {
        const std::time_t time = points >= 2 * goal ? call.now - Construction : call.now;
        call.database.Run("INSERT INTO built VALUES (?)", time);
        build(time);
    }
    points = std::clamp<std::int64_t>(points, 0, goal);
    call.reply.update({{"point", points}, {"pointId", id}, {"nextBuilding", lowest()["id"]}});
    call.plaza.total(points);
}

void EnterPlaza(Call& call) { ShowPlaza(call, true); }

// "count" is how many deeds brought the points, of which the best brings three.
void AddPlazaPoints(Call& call) {
    constexpr std::int64_t MostDeeds = 1000;
    const std::int64_t deeds = std::clamp<std::int64_t>(call.Number("count"), 0, MostDeeds);
    AddScore(call, "plaza", std::clamp<std::int64_t>(call.Number("add"), 0, 3 * deeds), Keep::Sum);
    ShowPlaza(call, false);
}

}

const std::map<std::string_view, Handler> plazaEndpoints = {
    {"/Paradise/Login", EnterPlaza},
    {"/Paradise/AddParadisePoint", AddPlazaPoints},
};

}
