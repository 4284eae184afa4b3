// The plaza that all build together: its points, and who has met there.
#include "server/EndpointTables.h"
#include "server/Boards.h"
#include "server/Replies.h"

#include <algorithm>

namespace standin {
namespace {

void ShowPlaza(Call& call) {
    call.reply = call.replies.Read("/Paradise/Login", call.now).value_or(Json::object());
    call.reply["point"] = call.reply.value("point", std::int64_t(0)) + OwnScore(call, "plaza");
}

void AddPlazaPoints(Call& call) {
    AddScore(call, "plaza", std::max<std::int64_t>(0, call.Number("add")), Keep::Sum);
    ShowPlaza(call);
}

}

const std::map<std::string_view, Handler> plazaEndpoints = {
    {"/Paradise/Login", ShowPlaza},
    {"/Paradise/AddParadisePoint", AddPlazaPoints},
};

}
