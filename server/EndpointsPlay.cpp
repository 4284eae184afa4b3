// What the maker hands out: notices, the login bonus, gifts, sales and news.
#include "server/EndpointTables.h"
#include "server/Replies.h"

namespace standin {
namespace {

// The file lists notices of every occasion; some countries have words of their own.
void LoadNotices(Call& call) {
    Json& list = call.reply["incentive_list"];
    for (std::size_t i = list.size(); i-- > 0;)
        if (list[i].value("dispType", 0) != call.Number("disp_type")) list.erase(i);
    for (Json& notice : list)
        if (const Json words = notice.value(call.Text("country_code"), Json()); words.is_object()) notice.update(words);
}

// The first call of a day is a bonus day.
void CheckLoginBonus(Call& call) {
    if (!call.player) return;
    const std::int64_t today = Day(call.now);
    const std::int64_t last = call.player->state.value("bonusDay", std::int64_t(0));
    call.player->state["bonusDay"] = std::max(today, last);
    call.reply["bonus_flg"] = int(today > last);
    call.reply["is_renzoku"] = int(today == last + 1);
}

// "received" of the player's state: by the gift's id, when it was taken.
void SplitGifts(Call& call, bool taken) {
    const Json received = call.player ? call.Kept("received") : Json::object();
    Json gifts = Json::array();
    const auto file = call.replies.Read("/user/requestPresentList", call.player ? call.player->since : call.now);
    for (Json gift : file ? file->value("present_list", gifts) : gifts) {
        const auto when = received.find(std::to_string(gift.value("id", 0)));
        if ((when != received.end()) != taken) continue;
        if (taken) gift["presentGetTime"] = DateText(*when);
        gifts.push_back(gift);
    }
    call.reply["present_list"] = gifts;
}

void ListGifts(Call& call) { SplitGifts(call, false); }

void ListTakenGifts(Call& call) { SplitGifts(call, true); }

void TakeGift(Call& call) {
    if (call.player) call.player->state["received"].emplace(std::to_string(call.Number("present_id")), call.now);
}

void LoadSales(Call& call) { call.reply["insertTime"] = DateText(call.player ? call.player->since : call.now); }

void GetNews(Call& call) {
    const Json read = call.player ? call.Kept("read") : Json::object();
    for (Json& news : call.reply["news"]) news["isRead"] = int(read.contains(std::to_string(news.value("id", 0))));
}

void SetNewsRead(Call& call) {
    if (call.player) call.player->state["read"][std::to_string(call.Number("mstId"))] = true;
}

}

const std::map<std::string_view, Handler> playEndpoints = {
    {"/user/loadIncentiveFlgResource", LoadNotices},
    {"/user/checkUtil", CheckLoginBonus},
    {"/user/requestPresentList", ListGifts},
    {"/user/requestPresentHistory", ListTakenGifts},
    {"/user/requestPresentItem", TakeGift},
    {"/user/loadMstSale2", LoadSales},
    {"/News/GetNews", GetNews},
    {"/News/SetRead", SetNewsRead},
};

}
