// What happens to a player from day to day.
#include "server/EndpointTables.h"

namespace standin {
namespace {

// The file lists notices of every occasion.
void LoadNotices(Call& call) {
    Json& list = call.reply["incentive_list"];
    for (std::size_t i = list.size(); i-- > 0;)
        if (list[i].value("dispType", 0) != call.Number("disp_type")) list.erase(i);
}

// The first call of a day is a bonus day.
void CheckLoginBonus(Call& call) {
    if (!call.player) return;
    std::tm day{};
    localtime_r(&call.now, &day);
    day.tm_hour = 12;
    day.tm_min = day.tm_sec = 0;
    const std::time_t today = std::mktime(&day);
    const std::time_t last = call.player->state.value("bonusDay", std::time_t(0));
    call.player->state["bonusDay"] = std::max(today, last);
    call.reply["bonus_flg"] = int(today > last);
    call.reply["is_renzoku"] = int(today > last && today - last < 36 * 3600);
}

}

const std::map<std::string_view, Handler> playEndpoints = {
    {"/user/loadIncentiveFlgResource", LoadNotices},
    {"/user/checkUtil", CheckLoginBonus},
};

}
