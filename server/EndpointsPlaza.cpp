// What the plaza has and gives: its buildings, its points that all gather together, its train.
#include "server/EndpointTables.h"
#include "server/Boards.h"
#include "server/Database.h"
#include "server/Plaza.h"
#include "server/Replies.h"

#include <algorithm>

namespace standin {
namespace {

void ShowPlaza(Call& call) {
    call.reply = call.replies.Read("/Paradise/Login", call.now).value_or(Json::object());
    Query row(call.database, "SELECT coalesce(sum(value), 0) FROM score WHERE board = 'plaza'");
    row.Next();
    const std::int64_t points = std::min<std::int64_t>(call.reply.value("point", std::int64_t(0)) + row.Number(0), 2'000'000'000);
    call.reply["point"] = points;
    call.plaza.total(points);
}

// "count" is how many deeds brought the points, of which the best brings three.
void AddPlazaPoints(Call& call) {
    constexpr std::int64_t MostDeeds = 1000;
    const std::int64_t deeds = std::clamp<std::int64_t>(call.Number("count"), 0, MostDeeds);
    AddScore(call, "plaza", std::clamp<std::int64_t>(call.Number("add"), 0, 3 * deeds), Keep::Sum);
    ShowPlaza(call);
}

}

const std::map<std::string_view, Handler> plazaEndpoints = {
    {"/Paradise/Login", ShowPlaza},
    {"/Paradise/AddParadisePoint", AddPlazaPoints},
};

}
