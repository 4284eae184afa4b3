// Friends: lists, visits, votes and stamps, and what is sold for friend points. The others are replies/neighbours.json.
#include "server/EndpointTables.h"
#include "server/Replies.h"

#include <algorithm>

namespace standin {
namespace {

constexpr int MostFriends = 30;
constexpr int SmallThanks = 5;      // friend points for a vote, a stamp, a visitor

Json Row(const Call& call, const Json& neighbour) {
    const std::string id = std::to_string(neighbour.value("id", 0));
    const auto has = [&](const char* what) {
        return int(call.player->state.value(what, Json::object()).contains(id));
    };
    return {{"friendId", neighbour["id"]}, {"friendName", neighbour["name"]}, {"iconId", neighbour["iconId"]},
            {"isFriend", has("friends")}, {"isVisit", has("visited")}};
}

template <typename Wanted>
void List(Call& call, Wanted wanted) {
    call.reply["friendInfo"] = Json::array();
    for (const Json& neighbour : call.replies.Neighbours())
        if (const Json row = Row(call, neighbour); wanted(row)) call.reply["friendInfo"].push_back(row);
}

// Others come to see the player each day.
bool Visits(const Json& row, const Call& call) { return (row["friendId"].get<int>() + Day(call.now)) % 3 == 0; }

std::int64_t Earn(Call& call, std::int64_t points) {
    const std::int64_t now = call.player->state.value("friendPoints", std::int64_t(0)) + points;
    call.player->state["friendPoints"] = now;
    return now;
}

void GetFriendList(Call& call) {
    List(call, [](const Json& row) { return row["isFriend"] == 1; });
    call.reply["int1"] = MostFriends;
}

void GetRecommendedFriend(Call& call) { List(call, [](const Json& row) { return row["isFriend"] == 0; }); }

void SearchFriend(Call& call) {
    const auto lower = [](std::string text) {
        for (char& letter : text)
            if (letter >= 'A' && letter <= 'Z') letter = char(letter - 'A' + 'a');
        return text;
    };
    const std::string name = lower(call.Text("friendName"));
    List(call, [&](const Json& row) { return lower(row["friendName"]).find(name) != std::string::npos; });
}

void AddFriend(Call& call) {
    Json& friends = call.player->state.emplace("friends", Json::object()).first.value();
    if (call.Text("addFlag") == "0") friends.erase(call.Text("friendId"));
    else if (friends.size() >= MostFriends) call.reply["int1"] = 0;
    else friends[call.Text("friendId")] = true;
}

void OpenFriend(Call& call) {
    call.reply["visitedFlag"] = int(!DoneToday(call, "visitors"));
    call.reply["friendPoint"] = Earn(call, 0);
    const Json shop = call.replies.Read("/Friend/LoadMstFriendShop", call.now).value();
    for (const Json& offer : shop.value("friendShop", Json::array()))
        call.reply["lastShopId"] = std::max(call.reply.value("lastShopId", 0), offer.value("id", 0));
}

void GetVisitedHistory(Call& call) { List(call, [&](const Json& row) { return Visits(row, call); }); }

void CheckVisitedUser(Call& call) {
    GetVisitedHistory(call);
    const int thanks = FirstToday(call, "visitors") ? SmallThanks * int(call.reply["friendInfo"].size()) : 0;
    call.reply["int1"] = Earn(call, thanks);
    call.reply["int2"] = thanks;
}

void GetVisitor(Call& call) {
    List(call, [](const Json&) { return true; });
    Json& all = call.reply["friendInfo"];
    if (!all.empty()) all = Json::array({all[std::size_t(call.now / 1080) % all.size()]});
}

Json Furniture(const Json& home, const char* kind) {
    Json list = Json::array();
    for (const std::string& entry : Split(home.value(kind, ""), ',')) {
        const std::vector<std::string> parts = Split(entry, '_');
        if (parts.size() < 4) continue;
        list.push_back({{"itemId", ToNumber(parts[0])}, {"identityNo", list.size()}, {"x", ToNumber(parts[1])},
                        {"y", ToNumber(parts[2])}, {"r", ToNumber(parts[3])}, {"maxTime", 0}, {"nowTime", 0},
                        {"state09", 0}, {"state10", 1}});
    }
    return list;
}

void GetCityData(Call& call) {
    const Json homes = call.replies.Homes();
    for (const Json& neighbour : call.replies.Neighbours()) {
        if (neighbour["id"] != call.Number("userId")) continue;
        const std::string id = call.Text("userId");
        call.reply["userName"] = neighbour["name"];
        call.reply["userComment"] = neighbour["comment"];
        call.reply["isFriend"] = Row(call, neighbour)["isFriend"];
        call.reply["strokeMax"] = 3;
        call.reply["voteRewardNum"] = DoneToday(call, "vote" + id) ? -1 : SmallThanks;
        call.reply["sendStampRewardNum"] = DoneToday(call, "stamp" + id) ? -1 : SmallThanks;
        call.reply["extensionFloor"] = "1";
        const Json home = homes.value(neighbour.value("home", ""), Json::object());
        for (const char* kind : {"building", "decoration", "interior", "maker", "goods"})
            call.reply[kind] = Furniture(home, kind);
        Json cats = neighbour["cats"];
        cats.insert(cats.begin(), neighbour["iconId"]);
        for (const Json& cat : cats)
            call.reply["catExtra"].push_back({{"catNo", cat}, {"name", ""}, {"status01", 20}, {"status02", 10},
                {"status03", 0}, {"status04", 0}, {"status05", 0}, {"status06", 0}, {"status07", 0}, {"status08", 0}});
    }
}

void VisitFriend(Call& call) { call.player->state["visited"][call.Text("friendId")] = true; }

void StrokeAnimal(Call& call) { Earn(call, std::clamp<std::int64_t>(call.Number("strokeCount"), 0, 3)); }

void VoteFloor(Call& call) {
    if (FirstToday(call, "vote" + call.Text("friendId"))) Earn(call, SmallThanks);
}

void SendStamp(Call& call) {
    const int thanks = FirstToday(call, "stamp" + call.Text("friendId")) ? SmallThanks : 0;
    call.reply["friendPoint"] = thanks;
    call.reply["receiveReward"] = Earn(call, thanks);
}

void GetStampData(Call& call) {
    call.reply["stampData"] = Json::array();
    for (const Json& neighbour : call.replies.Neighbours()) {
        Json row = Row(call, neighbour);
        if (!Visits(row, call)) continue;
        const std::int64_t id = neighbour["id"];
        row.update({{"id", id}, {"sendUserId", id}, {"otherOS", 0}, {"stampId", 1 + id % 8}, {"checkReceive", 0},
                    {"insertDatetime", DateText(call.now - id * 1800)}, {"needVer", 0},
                    {"reply", DoneToday(call, "stamp" + std::to_string(id)) ? -1 : SmallThanks}});
        call.reply["stampData"].push_back(row);
    }
}

// ---------------------------------------------------------------------------------------------------------- the shops

// The wanted offer, when the player may have it; friend points are the only money that the server keeps.
std::optional<Json> Buy(Call& call, const char* shop, const char* list, const char* price, bool always) {
    for (const Json& offer : call.replies.Read(shop, call.now).value().value(list, Json::array())) {
        if (offer.value("id", 0) != call.Number("mstShopId")) continue;
        const std::int64_t points = always || offer.value("moneyType", 0) == 2 ? offer.value(price, 0) : 0;
        if (points > Earn(call, 0)) return std::nullopt;
        Earn(call, -points);
        return offer;
    }
    return std::nullopt;
}

void LoadFriendShop(Call& call) {
    call.reply["int1"] = Earn(call, 0);
    for (const Json& offer : call.reply["friendShop"])
        call.reply["int2"] = std::max(call.reply.value("int2", 0), offer.value("id", 0));
}

void BuyFriendShop(Call& call) {
    const bool bought = Buy(call, "/Friend/LoadMstFriendShop", "friendShop", "buyPrice", true).has_value();
    call.reply = call.replies.Read("/Friend/LoadMstFriendShop", call.now).value();
    call.reply["int1"] = Earn(call, 0);
    call.reply["int2"] = bought ? 1 : 2;
}

void GetStampShop(Call& call) {
    const Json bought = call.player->state.value("stamps", Json::object());
    for (Json& offer : call.reply["stampShopList"]) {
        offer["isBuy"] = int(bought.contains(std::to_string(offer.value("id", 0))));
        if (offer["isBuy"] == 1)
            for (const std::string& stamp : Split(offer.value("stampId", ""), ','))
                call.reply["buyStampList"].push_back(ToNumber(stamp));
    }
    call.reply["friendCoin"] = Earn(call, 0);
}

void BuyStampShop(Call& call) {
    const std::string id = std::to_string(call.Number("mstShopId"));
    const bool done = !call.player->state.value("stamps", Json::object()).contains(id) &&
                      Buy(call, "/Friend/GetStampShop", "stampShopList", "money", false);
    if (done) call.player->state["stamps"][id] = true;
    call.reply = call.replies.Read("/Friend/GetStampShop", call.now).value();
    GetStampShop(call);
    call.reply["resultId"] = done ? 1 : 2;
}

void GetCatEffect(Call& call) { call.reply["friendPoint"] = Earn(call, 0); }

void BuyCatEffect(Call& call) {
    call.reply["receiveReward"] = Buy(call, "/Friend/GetCatEffect", "catEffectList", "money", false) ? 1 : 2;
    call.reply["friendPoint"] = Earn(call, 0);
}

void GetParadiseReward(Call& call) {
    const std::string reward = "reward" + call.Text("category") + "_" + call.Text("pointId");
    if (FirstToday(call, reward)) Earn(call, std::clamp<std::int64_t>(call.Number("rewardVolume"), 0, 100));
}

}

const std::map<std::string_view, Handler> friendEndpoints = {
    {"/Friend/GetFriendList", GetFriendList},
    {"/Friend/GetRecommendedFriend", GetRecommendedFriend},
    {"/Friend/SearchFriend2", SearchFriend},
    {"/Friend/AddFriend2", AddFriend},
    {"/Friend/OpenFriend2", OpenFriend},
    {"/Friend/GetVisitedHistory", GetVisitedHistory},
    {"/Friend/CheckVisitedUser2", CheckVisitedUser},
    {"/Friend/GetVisitor", GetVisitor},
    {"/Friend/GetCityData2", GetCityData},
    {"/Friend/VisitFriend2", VisitFriend},
    {"/Friend/StrokeAnimal2", StrokeAnimal},
    {"/Friend/VoteFloor2", VoteFloor},
    {"/Friend/SendStamp3", SendStamp},
    {"/Friend/GetStampData2", GetStampData},
    {"/Friend/LoadMstFriendShop", LoadFriendShop},
    {"/Friend/BuyFriendShop", BuyFriendShop},
    {"/Friend/GetStampShop", GetStampShop},
    {"/Friend/BuyStampShop", BuyStampShop},
    {"/Friend/GetCatEffect", GetCatEffect},
    {"/Friend/BuyCatEffect", BuyCatEffect},
    {"/Friend/GetParadiseReward", GetParadiseReward},
};

}
