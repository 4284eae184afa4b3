// The post box and the guilds on the stand-in server.
#include "server/Ask.h"

#include <gtest/gtest.h>

#include <algorithm>

namespace served {

// A wish that no player fulfils is fulfilled by a neighbour after a while. Help given to others is
// thanked for by letter, also after a while. The test moves the clock over both waits.
TEST(Server, FulfilsWishesAndThanksForHelp) {
    double now = 1.7e9;
    Server server({.clock = [&now] { return now; }});
    const Caller ask(server, "Mimi");
    // Both wishes are for slot 2, so the second replaces the first, and one gift with number 4
    // arrives.
    ask("/Post/InsertRequest", {{"mstId", "3"}, {"slotId", "2"}});
    ask("/Post/InsertRequest", {{"mstId", "4"}, {"slotId", "2"}});
    EXPECT_EQ(Ask(server.address() + "/Post/InsertRequest", {{"deviceId", ask.device}, {"mstId", "3"}, {"slotId", "5"}}).status, 400);
    EXPECT_TRUE(ask("/Post/CheckRequest")["request"].empty());
    // Just over half an hour. Before that the box is still empty.
    now += 1801;
    // CheckPost only looks, as the gift is still there for CheckRequest. That one hands it out,
    // and asking it again finds nothing.
    EXPECT_EQ(ask("/Post/CheckPost")["request"].size(), 1u);
    const Json gift = ask("/Post/CheckRequest")["request"][0];
    EXPECT_EQ(gift["mstId"], 4) << "the last wish of a slot counts";
    EXPECT_EQ(gift["slotId"], 2);
    EXPECT_NE(gift["userName"], "");
    EXPECT_TRUE(ask("/Post/CheckRequest")["request"].empty());

    // The leading numbers 7, 2 and 25 come back as wishes: the list is made so that the player can
    // fulfil some of them.
    const Form owned = {{"fruit", "7_3,2_1"}, {"vegetables", "7_3,2_1"}, {"food", "25_1"}, {"slotCount", "1"}};
    const Json wishes = ask("/Post/GetRequestList", owned)["request"];
    EXPECT_GE(std::ranges::count_if(wishes, [](const Json& wish) { return wish["mstId"] == 7 || wish["mstId"] == 2 || wish["mstId"] == 25; }), 3);
    // Every wish is tried, and a success adds 1. Whatever lies beyond the fifth is turned down by
    // the limit, so the list needs at least five wishes for this to hold.
    int helped = 0;
    for (const Json& wish : wishes)
        helped += ask("/Post/ExecuteRequest", {{"requestId", Id(wish, "requestId")}, {"slotCount", "1"}})["result"] == 1;
    EXPECT_EQ(helped, 5) << "the limit of a day";
    EXPECT_EQ(ask("/Post/ExecuteRequest", {{"requestId", Id(wishes[0], "requestId")}, {"slotCount", "3"}})["result"], 0) << "done already";
    EXPECT_EQ(ask("/Post/GetRequestList", owned)["dailyLimit"], Json::parse("[0,0,5,10]"));
    // The letters take less than 200 seconds, one for each of the five helped. As with the gifts,
    // CheckPost leaves them there and CheckLetter empties the box.
    now += 200;
    EXPECT_EQ(ask("/Post/CheckPost")["letter"].size(), 5u);
    EXPECT_EQ(ask("/Post/CheckLetter")["letter"][0]["coin"], 20);
    EXPECT_TRUE(ask("/Post/CheckLetter")["letter"].empty());
}

// No clock is moved here: between players both the gift and the thanks are there at once.
TEST(Server, LetsPlayersHelpOneAnother) {
    Server server;
    const Caller mimi(server, "Mimi"), tora(server, "Tora"), late(server, "Late");
    mimi("/Post/InsertRequest", {{"mstId", "21"}, {"slotId", "1"}});
    const Json wish = tora("/Post/GetRequestList")["request"][0];
    EXPECT_EQ(wish["userName"], "Mimi");
    // All three send the same form, so it is the sender and the order that decide. Mimi is refused
    // as the one who wished, Tora gives, and Late finds the wish fulfilled.
    const Form help = {{"requestId", Id(wish, "requestId")}, {"slotCount", "1"}};
    EXPECT_EQ(mimi("/Post/ExecuteRequest", help)["result"], 0) << "nobody gives to oneself";
    EXPECT_EQ(tora("/Post/ExecuteRequest", help)["result"], 1);
    EXPECT_EQ(late("/Post/ExecuteRequest", help)["result"], 0) << "somebody was faster";
    EXPECT_EQ(mimi("/Post/CheckRequest")["request"][0]["userName"], "Tora");
    EXPECT_EQ(tora("/Post/CheckLetter")["letter"][0]["userName"], "Mimi");
}

// Founding, searching, joining, scoring, and the end of a guild when its members leave. Mimi has
// 120 strokes in user_state13 and Tora none at first, which matters for joining.
TEST(Server, HasGuilds) {
    Server server;
    const Caller mimi(server, "Mimi", {{"user_state13", "120"}}), tora(server, "Tora");
    // An empty text means that it worked; otherwise it is the reason for refusing.
    const auto error = [&](const Caller& who, const std::string& path, const Form& form) { return who(path, form)["error"]; };
    const Json guilds = tora("/guild_2/top")["guild_list"];
    ASSERT_GE(guilds.size(), 3u);
    // The list is sorted by points, the best guild first.
    EXPECT_GE(guilds[0]["point"], guilds[1]["point"]);
    EXPECT_FALSE(tora("/guild_2/guild", {{"guild_id", Id(guilds[0], "id")}})["guild_user_List"].empty());
    EXPECT_EQ(error(mimi, "/guild_2/gen", {{"name", "Paws"}, {"nade_needed", "7"}}), "no such condition");
    EXPECT_EQ(error(mimi, "/guild_2/gen", {{"name", "Paws"}, {"nade_needed", "100"}}), "");
    EXPECT_EQ(error(tora, "/guild_2/gen", {{"name", "Paws"}, {"nade_needed", "0"}}), "taken");
    const Json paws = tora("/guild_2/pic", {{"guild_name", "aws"}})["guild_list"];
    ASSERT_EQ(paws.size(), 2u) << "Soft Paws and Paws";
    // The search takes part of a name and gives no promise about the order, so the guild is picked
    // by its full name.
    const Json& own = paws[0]["name"] == "Paws" ? paws[0] : paws[1];
    const std::string id = Id(own, "id");
    EXPECT_EQ(error(tora, "/guild_2/inj", {{"guild_id", id}}), "more strokes needed");
    // Exactly the 100 that the guild asks for: the limit itself is enough.
    Reply(server, "/user/updateUserStatus", {{"device_id", tora.device}, {"user_state13", "100"}});
    EXPECT_EQ(error(tora, "/guild_2/inj", {{"guild_id", id}}), "");
    // The number sent here is that of a user, the master, though the field is called guild_id.
    // Tora is turned down for not being the master.
    EXPECT_EQ(error(tora, "/guild_2/ing", {{"guild_id", Id(own, "master")}}), "not the master");
    // The same name stands twice in the form, which is a list of pairs and keeps both. The guild
    // has 700 points afterwards.
    tora("/guild_2/sendScore", {{"point01", "700"}, {"point01", "0"}});
    const Json joined = mimi("/guild_2/my");
    EXPECT_EQ(joined["guild_user_List"].size(), 2u);
    EXPECT_EQ(joined["guild"]["point"], 700);
    EXPECT_NE(joined["rival_name"], "");
    mimi("/guild_2/del");
    // The master has left, so the member who remains takes the place. dump turns the number into
    // text, to compare it with what Id gives.
    EXPECT_EQ(tora("/guild_2/my")["guild"]["master"].dump(), Id(tora("/guild_2/my")["guild_user_List"][0], "userId"));
    // Now the last one goes, and the search finds one guild where there were two.
    tora("/guild_2/del");
    EXPECT_EQ(tora("/guild_2/pic", {{"guild_name", "aws"}})["guild_list"].size(), 1u) << "an empty guild ends";
}

// Who saw it in a list before it ended joins no other one, and none has its points.
TEST(Server, GivesNoGuildTheNumberOfOneThatHasEnded) {
    Server server;
    const Caller mimi(server, "Mimi"), tora(server, "Tora");
    // Founds a guild and returns it as its founder sees it, with its id and points.
    const auto found = [](const Caller& who, const char* name) {
        who("/guild_2/gen", {{"name", name}, {"nade_needed", "0"}});
        return who("/guild_2/my")["guild"];
    };
    const Json paws = found(mimi, "Paws");
    mimi("/guild_2/sendScore", {{"point01", "700"}, {"point01", "0"}});
    // Mimi was its one member, so this ends the guild. A new one follows at once, the moment at
    // which a freed number might be used again.
    mimi("/guild_2/del");
    EXPECT_EQ(found(tora, "Claws")["point"], 0);
    // The number of Paws must lead nowhere, not into Claws.
    EXPECT_EQ(mimi("/guild_2/inj", {{"guild_id", Id(paws, "id")}})["error"], "no such guild");
}

// Many have stopped playing, and left a guild and a wish behind.
TEST(Server, HidesNobodyBehindThoseWhoHaveStopped) {
    Server server;
    const Caller first(server, "First");
    // This guild is the oldest, with a hundred younger ones after it. If the server looked at the
    // latest ones only, its member would lose it from sight.
    first("/guild_2/gen", {{"name", "Old Paws"}, {"nade_needed", "0"}});
    for (int number = 0; number < 100; number++) {
        const Caller next(server, "Next");
        next("/guild_2/gen", {{"name", "Guild " + std::to_string(number)}, {"nade_needed", "0"}});
        next("/Post/InsertRequest", {{"mstId", "3"}, {"slotId", "1"}});
    }
    EXPECT_EQ(first("/guild_2/my")["guild"]["name"], "Old Paws");
    // Made after a hundred wishes of others. Tora is shown it in first place, so they don't stand
    // in the way.
    first("/Post/InsertRequest", {{"mstId", "21"}, {"slotId", "1"}});
    EXPECT_EQ(Caller(server, "Tora")("/Post/GetRequestList")["request"][0]["userName"], "First");
}

}
