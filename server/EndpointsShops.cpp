// What is sold for friend points, the only money that the server keeps: rewards, stamps, cat effects.
#include "server/EndpointTables.h"
#include "server/Replies.h"

#include <algorithm>

namespace standin {

std::int64_t EarnFriendPoints(Call& call, std::int64_t points) {
    Json& state = call.player->state;
    const std::int64_t earned = state.value("friendPoints", std::int64_t(0)) + points;
    state["friendPoints"] = earned;
    return earned - state.value("spentPoints", std::int64_t(0));
}

std::vector<std::int64_t> OwnedStamps(const Call& call) {
    const Json shop = call.replies.Read("/Friend/GetStampShop", call.now).value();
    const Json bought = call.Kept("stamps");
    std::vector<std::int64_t> owned;
    for (const Json& stamp : shop.value("stampList", Json::array())) {
        if (stamp.value("isDefault", 0) != 0) {
            owned.push_back(stamp["id"]);
        }
    }
    for (const Json& offer : shop.value("stampShopList", Json::array())) {
        if (bought.contains(std::to_string(offer.value("id", 0)))) {
            for (const std::string& stamp : Split(offer.value("stampId", ""), ',')) {
                owned.push_back(ToNumber(stamp));
            }
        }
    }
    return owned;
}

namespace {

// The wanted offer, when the player may have it and has paid.
std::optional<Json> Buy(Call& call, const char* shop, const char* list, const char* price, bool always) {
    for (const Json& offer : call.replies.Read(shop, call.now).value().value(list, Json::array())) {
        if (offer.value("id", 0) != call.Number("mstShopId")) {
            continue;
        }
        const std::int64_t points = always || offer.value("moneyType", 0) == 2 ? offer.value(price, 0) : 0;
        if (points > EarnFriendPoints(call, 0)) {
            return std::nullopt;
        }
        call.player->state["spentPoints"] = call.player->state.value("spentPoints", std::int64_t(0)) + points;
        Give(call);
        return std::optional(offer);
    }
    return std::nullopt;
}

// How often this offer was bought today.
int BoughtToday(const Call& call, std::int64_t offer) {
    const Json bought = call.Kept("bought").value(std::to_string(offer), Json::object());
    return bought.value("day", std::int64_t(0)) == Day(call.now) ? bought.value("times", 0) : 0;
}

void LoadFriendShop(Call& call) {
    call.reply["int1"] = EarnFriendPoints(call, 0);
    for (Json& offer : call.reply["friendShop"]) {
        call.reply["int2"] = std::max(call.reply.value("int2", 0), offer.value("id", 0));
        if (const int most = offer.value("dayLimitMax", 0); most > 0) {
            offer["dayLimit"] = std::max(0, most - BoughtToday(call, offer.value("id", 0)));
        }
    }
}

// int2: 1 bought, 2 too few points, 3 sold out for today.
void BuyFriendShop(Call& call) {
    enum { Bought = 1, TooPoor = 2, SoldOut = 3 } result = TooPoor;
    const std::int64_t wanted = call.Number("mstShopId");
    const int today = BoughtToday(call, wanted);
    call.reply = call.replies.Read("/Friend/LoadMstFriendShop", call.now).value();
    for (const Json& offer : call.reply["friendShop"]) {
        if (offer.value("id", 0) == wanted && offer.value("dayLimitMax", 0) > 0 && today >= offer.value("dayLimitMax", 0)) {
            result = SoldOut;
        }
    }
    if (result != SoldOut && Buy(call, "/Friend/LoadMstFriendShop", "friendShop", "buyPrice", true)) {
        call.player->state["bought"][std::to_string(wanted)] = {{"day", Day(call.now)}, {"times", today + 1}};
        result = Bought;
    }
    LoadFriendShop(call);
    call.reply["int2"] = int(result);
}

void GetStampShop(Call& call) {
    const Json bought = call.Kept("stamps");
    for (Json& offer : call.reply["stampShopList"]) {
        offer["isBuy"] = int(bought.contains(std::to_string(offer.value("id", 0))));
        if (offer["isBuy"] == 1) {
            for (const std::string& stamp : Split(offer.value("stampId", ""), ',')) {
                call.reply["buyStampList"].push_back(ToNumber(stamp));
            }
        }
    }
    call.reply["friendCoin"] = EarnFriendPoints(call, 0);
}

void BuyStampShop(Call& call) {
    const std::string id = std::to_string(call.Number("mstShopId"));
    const bool done = !call.Kept("stamps").contains(id) &&
                      Buy(call, "/Friend/GetStampShop", "stampShopList", "money", false);
    if (done) {
        call.player->state["stamps"][id] = true;
    }
    call.reply = call.replies.Read("/Friend/GetStampShop", call.now).value();
    GetStampShop(call);
    call.reply["resultId"] = done ? 1 : 2;
}

void GetCatEffect(Call& call) { call.reply["friendPoint"] = EarnFriendPoints(call, 0); }

void BuyCatEffect(Call& call) {
    call.reply["receiveReward"] = Buy(call, "/Friend/GetCatEffect", "catEffectList", "money", false) ? 1 : 2;
    call.reply["friendPoint"] = EarnFriendPoints(call, 0);
}

// Friend points that the plaza promised: its reward of the day, or that of a passenger of its train (category 1), which
// is given once. How much it is stands here, not in the request.
void GetParadiseReward(Call& call) {
    const Json plaza = call.replies.Read("/Paradise/Login", call.now).value();
    const std::int64_t id = call.Number("pointId");
    if (call.Text("category") == "1") {
        for (const Json& passenger : plaza.value("paradiseTrain", Json::array())) {
            if (passenger.value("id", 0) == id && passenger.value("reward_id", 0) == 2 &&
                !call.player->state["passengers"].contains(std::to_string(id))) {
                call.player->state["passengers"][std::to_string(id)] = true;
                EarnFriendPoints(call, passenger.value("reward_volume", 0));
            }
        }
    } else if (plaza.value("pointId", 0) == id && plaza.value("rewardType", 0) == 2 && FirstToday(call, "plaza")) {
        EarnFriendPoints(call, plaza.value("rewardVolume", 0));
    }
}

}

const std::map<std::string_view, Handler> shopEndpoints = {
    {"/Friend/LoadMstFriendShop", LoadFriendShop},
    {"/Friend/BuyFriendShop", BuyFriendShop},
    {"/Friend/GetStampShop", GetStampShop},
    {"/Friend/BuyStampShop", BuyStampShop},
    {"/Friend/GetCatEffect", GetCatEffect},
    {"/Friend/BuyCatEffect", BuyCatEffect},
    {"/Friend/GetParadiseReward", GetParadiseReward},
};

}
