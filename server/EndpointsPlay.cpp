// What the maker hands out: notices, the login bonus, gifts, sales and news.
#include "server/EndpointTables.h"
#include "server/Database.h"
#include "server/People.h"
#include "server/Replies.h"

#include <algorithm>

namespace standin {
namespace {

// The file lists notices of every occasion.
void LoadNotices(Call& call) {
    Json& list = call.reply["incentive_list"];
    for (std::size_t i = list.size(); i-- > 0;) {
        if (list[i].value("dispType", 0) != call.Number("disp_type")) {
            list.erase(i);
        }
    }
}

// The first call of a day is a bonus day. All latest ones are known: when the clock was wrong for a while, the last one may lie ahead.
void CheckLoginBonus(Call& call) {
    if (!call.player) {
        return;
    }
    const std::int64_t today = Day(call.now);
    constexpr std::int64_t Known = 60;
    const std::int64_t latest = call.player->state.value("bonusDay", std::int64_t(0)), last = latest > today ? 0 : latest;
    const Json days = call.Kept("bonusDays");
    const bool newDay = today != latest && !days.contains(std::to_string(today));
    if (newDay) {
        Give(call);
        Json kept = {{std::to_string(today), true}};
        for (const auto& [day, taken] : days.items()) {
            if (std::abs(ToNumber(day) - today) < Known) {
                kept[day] = taken;
            }
        }
        call.player->state["bonusDay"] = today;
        call.player->state["bonusDays"] = kept;
    }
    // The days in a row go on when a phone was lost with its bonus.
    Json visits = call.Kept("visits");
    const std::int64_t before = visits.value("last", last);
    if (today > before) {
        visits = {{"first", today == before + 1 ? visits.value("first", before) : today}, {"last", today}};
        call.player->state["visits"] = visits;
    }
    call.reply["bonus_flg"] = int(newDay);
    call.reply["is_renzoku"] = int(newDay && visits["first"] < today);
    // An event bonus goes on by a day with each bonus day, until its rewards are used up; that of a town event begins with it.
    const Replies::TownEvent running = call.replies.FindTownEvent(call.now);
    const Json all = call.reply.value("event_bonus", Json::array());
    call.reply["event_bonus"] = Json::array();
    for (Json bonus : all) {
        std::string id = std::to_string(bonus.value("id", 0));
        if (const std::int64_t on = bonus.value("on", 0); on != 0) {
            if (on != running.place || call.now >= running.end) {
                continue;
            }
            id += " of " + std::to_string(running.number);
        }
        const std::size_t day = call.Kept("eventDays").value(id, std::size_t(0)) + newDay;
        call.player->state["eventDays"][id] = day;
        bonus["count"] = day;
        if (day <= Split(bonus.value("reward_info", ""), ',').size()) {
            call.reply["event_bonus"].push_back(bonus);
        }
    }
}

bool IsTaken(const Call& call, const Json& gift) {
    return Query(call.database, "SELECT 1 FROM taken WHERE player = ? AND gift = ?", call.player->number, gift["id"].get<std::int64_t>()).Next();
}

// The box of a player: prizes of events and what neighbours sent, one gift a day. Each waits until it is taken; while a week's gifts are
// waiting, neighbours send no more.
void FillBox(Call& call, const Json& file) {
    constexpr std::int64_t FirstDaily = 1000000, MostWaiting = 7;       // a daily gift's id is this and its day
    Json box = call.Kept("box"), gifts = Json::array();
    std::int64_t waiting = 0;
    const auto add = [&](const Json& gift) {
        const bool waits = std::ranges::any_of(gifts, [&](const Json& other) { return other["id"] == gift["id"]; });
        if (!waits && !IsTaken(call, gift)) {
            gifts.push_back(gift);
            waiting += gift.contains("senderId");
        }
    };
    std::ranges::for_each(box.value("gifts", Json::array()), add);
    std::ranges::for_each(Prizes(call, box.value("filled", std::time_t(0)), file), add);
    const Json daily = file.value("daily", Json::array());
    const std::vector<Person> neighbours = Neighbours(call);
    const std::int64_t today = Day(call.now);
    std::int64_t day = std::max(Day(std::max(box.value("filled", std::time_t(0)), call.player->since)), today - MostWaiting);
    while (++day <= today && waiting < MostWaiting && !daily.empty() && !neighbours.empty()) {
        const Person& sender = neighbours[std::size_t(day) % neighbours.size()];
        Json gift = daily[std::size_t(day) % daily.size()];
        gift.update({{"id", FirstDaily + day}, {"senderId", sender.id}, {"userMessage", Fill(file.at("from"), {sender.name})},
                     {"insertDatetime", DateText(call.now - (today - day) * 86400)}});
        add(gift);
    }
    call.player->state["box"] = {{"filled", call.now}, {"gifts", gifts}};
}

// All that can be taken now.
Json Gifts(Call& call) {
    const Json file = call.replies.Read("/user/requestPresentList", call.player ? call.player->since : call.now).value();
    Json gifts = file.value("present_list", Json::array());
    if (call.player) {
        gifts.erase(std::remove_if(gifts.begin(), gifts.end(), [&call](const Json& gift) { return IsTaken(call, gift); }), gifts.end());
        FillBox(call, file);
        const Json& box = call.player->state["box"]["gifts"];
        gifts.insert(gifts.end(), box.begin(), box.end());
    }
    return gifts;
}

void ListGifts(Call& call) { call.reply = {{"page_max", 1}, {"present_list", Gifts(call)}}; }

void ListTakenGifts(Call& call) {
    std::vector<Json> gifts;
    for (Query row(call.database, "SELECT words FROM taken WHERE player = ?", call.player ? call.player->number : 0); row.Next();) {
        if (const Json gift = Json::parse(row.Text(0)); gift.is_object()) {                 // of the oldest ones nothing was kept
            gifts.push_back(gift);
        }
    }
    std::ranges::stable_sort(gifts, std::greater<>(), [](const Json& gift) { return gift.value("presentGetTime", ""); });
    call.reply = {{"page_max", 1}, {"present_list", gifts}};
}

void TakeGift(Call& call) {
    if (!call.player) {
        return;
    }
    const std::int64_t wanted = call.Number("present_id");
    for (Json gift : Gifts(call)) {
        if (gift["id"] == wanted) {
            gift["presentGetTime"] = DateText(call.now);
            call.database.Run("INSERT INTO taken VALUES (?, ?, ?, ?)", call.player->number, wanted, Give(call), gift.dump());
            return;
        }
    }
    call.reply["error"] = "no such gift";
}

void LoadSales(Call& call) { call.reply["insertTime"] = DateText(call.player ? call.player->since : call.now); }

// "on" and "soon" name a town event, by its place in the calendar: such news are out while it runs, or before it. In each round
// they are new ones. News that came on an earlier day count as read, or the window would come up at every start.
void GetNews(Call& call) {
    constexpr std::int64_t Round = 1000;
    const Json read = call.player ? call.Kept("read") : Json::object(), came = call.player ? call.Kept("newsDays") : Json::object();
    const Replies::TownEvent running = call.replies.FindTownEvent(call.now), next = call.replies.FindTownEvent(call.now + Replies::TownTurn);
    Json all = Json::array();
    for (Json news : call.reply["news"]) {
        const std::int64_t on = news.value("on", 0), soon = news.value("soon", 0);
        if ((on && (on != running.place || call.now >= running.end)) || (soon && soon != next.place)) {
            continue;
        }
        if (on || soon) {
            news["id"] = news.value("id", std::int64_t(0)) + Round * (on ? running : next).number;
        }
        const std::string id = news["id"].dump();
        if (call.player && !came.contains(id)) {
            call.player->state["newsDays"][id] = Day(call.now);
        }
        news["isRead"] = int(news.value("isRead", 0) == 1 || read.contains(id) || came.value(id, Day(call.now)) < Day(call.now));
        all.push_back(news);
    }
    call.reply["news"] = all;
}

void SetNewsRead(Call& call) {
    if (call.player && call.Number("mstId") > 0) {
        call.player->state["read"][std::to_string(call.Number("mstId"))] = true;
    }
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
