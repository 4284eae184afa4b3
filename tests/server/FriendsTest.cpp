// Friends on the stand-in server: neighbours who live there, and players who meet.
#include "Game.h"
#include "data/SaveData.h"
#include "server/Ask.h"

#include <algorithm>
#include <cmath>
#include <map>

namespace served {
// Each step changes what the next one finds: reading the letters takes the visitors flag down and
// pays their points out, and two days later the flag is up again. The order of the calls is
// therefore part of the test.
TEST(Server, HasNeighboursWhoComeBySendStampsAndVote) {
    double now = 1.7e9;
    // The lambda holds a reference to now, so raising the variable moves the server's time without
    // waiting. It is declared before the server because it has to outlive it.
    Server server({.clock = [&now] { return now; }});
    const Caller ask(server, "Mimi", {{"extension_floor", "1,2"}});
    EXPECT_EQ(ask("/Friend/OpenFriend2")["visitedFlag"], 1) << "a new player already had visitors";
    const Json letters = ask("/Friend/CheckVisitedUser2");
    // Five points for each letter, counted over both lists: three in friendInfo and one in
    // otherFriendInfo would make 20.
    EXPECT_EQ(letters["int2"], 5 * (letters["friendInfo"].size() + letters["otherFriendInfo"].size()));
    EXPECT_EQ(ask("/Friend/CheckVisitedUser2")["int2"], 0) << "each letter pays once";
    EXPECT_EQ(ask("/Friend/OpenFriend2")["visitedFlag"], 0);
    now += 2 * 86400;
    EXPECT_EQ(ask("/Friend/OpenFriend2")["visitedFlag"], 1);
    // Asked without getStamp, this leaves the reward waiting. The next call claims it, so the new
    // balance must be exactly this one plus receiveReward.
    const int before = ask("/Friend/OpenFriend2")["friendPoint"];
    const Json opened = ask("/Friend/OpenFriend2", {{"getStamp", "1"}, {"appVer", "109"}});
    EXPECT_GT(opened["receiveReward"], 0);
    EXPECT_EQ(opened["friendPoint"], before + int(opened["receiveReward"]));
    EXPECT_EQ(ask("/Friend/OpenFriend2", {{"getStamp", "1"}})["receiveReward"], 0);
    EXPECT_FALSE(ask("/Friend/GetStampData2")["stampData"].empty());
    const Json votes = ask("/Friend/GetVoteData")["voteFloor"];
    ASSERT_FALSE(votes.empty());
    // The player was registered with the floors "1,2", so a vote for another number would point at
    // a floor that isn't there.
    for (const Json& vote : votes) EXPECT_TRUE(vote["floorId"] == 1 || vote["floorId"] == 2) << vote;
    ask("/Friend/ResetVoteFloor");
    EXPECT_TRUE(ask("/Friend/GetVoteData")["voteFloor"].empty());
}

// The expected points are running totals over the whole test: 3 for strokes, 8 after a stamp, 13
// after a vote. A step put in between shifts all the later numbers.
TEST(Server, LetsAPlayerVisitANeighbour) {
    double now = 1.7e9;
    Server server({.clock = [&now] { return now; }});
    const Caller ask(server, "Mimi");
    const Json recommended = ask("/Friend/GetRecommendedFriend")["friendInfo"];
    ASSERT_GE(recommended.size(), 12u);
    const std::string id = Id(recommended[0], "friendId");
    // AddFriend2 and VisitFriend2 take the same form. The stroke, stamp and vote calls below build
    // their own with the same friendId and otherOS.
    const Form friendly = {{"friendId", id}, {"otherOS", "0"}, {"addFlag", "1"}};
    ask("/Friend/AddFriend2", friendly);
    EXPECT_EQ(Id(ask("/Friend/GetFriendList")["friendInfo"][0], "friendId"), id);
    // Whoever is a friend already is no longer recommended, so the list is shorter by one.
    EXPECT_EQ(ask("/Friend/GetRecommendedFriend")["friendInfo"].size(), recommended.size() - 1);
    // Asked through Ask and not through the caller, because here the status itself is checked.
    // AddFriend2 treats the same unknown number differently: it replies normally, with 0 in int1.
    EXPECT_EQ(Ask(server.address() + "/Friend/GetCityData2", {{"deviceId", ask.device}, {"userId", "999"}}).status, 404);
    EXPECT_EQ(ask("/Friend/AddFriend2", {{"friendId", "999"}, {"otherOS", "0"}, {"addFlag", "1"}})["int1"], 0);
    const Json home = ask("/Friend/GetCityData2", {{"userId", id}, {"otherOS", "0"}});
    EXPECT_EQ(home["isFriend"], 1);
    EXPECT_EQ(home["strokeMax"], 3);
    EXPECT_GT(home["building"][0]["itemId"], 0);
    EXPECT_GT(home["catExtra"][0]["catNo"], 0);

    ask("/Friend/VisitFriend2", friendly);
    // These two calls ask for 303 strokes, yet the balance ends at 3. The home says so beforehand
    // with a strokeMax of 3, and with 0 once they are used up.
    ask("/Friend/StrokeAnimal2", {{"friendId", id}, {"otherOS", "0"}, {"strokeCount", "300"}});
    ask("/Friend/StrokeAnimal2", {{"friendId", id}, {"otherOS", "0"}, {"strokeCount", "3"}});
    EXPECT_EQ(ask("/Friend/OpenFriend2")["friendPoint"], 3) << "three strokes a day";
    // Gives back friendPoint from the reply to SendStamp3, which is what this stamp earned and not
    // the balance: 5 the first time, 0 for a repetition or for a stamp that isn't owned.
    const auto stamp = [&](const char* number) {
        return ask("/Friend/SendStamp3", {{"friendId", id}, {"otherOS", "0"}, {"stampId", number}})["friendPoint"];
    };
    EXPECT_EQ(stamp("5"), 0) << "not bought";
    EXPECT_EQ(stamp("1"), 5);
    EXPECT_EQ(stamp("1"), 0) << "once a day";
    // Unlike the stamp helper, this one asks for the balance afterwards. A refused vote shows as
    // an unchanged number: 8 stays 8 for floor 19, floor 1 makes it 13, and the second vote for it
    // adds nothing.
    const auto vote = [&](const char* floor) {
        ask("/Friend/VoteFloor2", {{"friendId", id}, {"otherOS", "0"}, {"floorId", floor}});
        return ask("/Friend/OpenFriend2")["friendPoint"];
    };
    EXPECT_EQ(vote("19"), 8) << "no such floor there";
    EXPECT_EQ(vote("1"), 13);
    EXPECT_EQ(vote("1"), 13);
    const Json again = ask("/Friend/GetCityData2", {{"userId", id}, {"otherOS", "0"}});
    // After a vote and a stamp on the same day, both rewards read -1.
    EXPECT_EQ(again["voteRewardNum"], -1);
    EXPECT_EQ(again["sendStampRewardNum"], -1);
    EXPECT_EQ(again["strokeMax"], 0);

    // Takes out the letters that have come so far, so that the first one found after the ten
    // minutes is from the neighbour who answers the stamp.
    ask("/Friend/CheckVisitedUser2");
    now += 600;
    const Json answer = ask("/Friend/GetStampData2")["stampData"][0];
    EXPECT_EQ(Id(answer, "sendUserId"), id) << "a neighbour answers";
    EXPECT_EQ(answer["reply"], -1);
    EXPECT_EQ(Id(ask("/Friend/CheckVisitedUser2")["friendInfo"][0], "friendId"), id);
}

// Mimi uploads a home, Tora finds it and leaves traces there, and then Mimi looks at what has
// arrived. Both are callers of the same server, so everything passes through its records.
TEST(Server, LetsTwoPlayersMeet) {
    Server server;
    // Mimi has the floors 1 and 3 and no 2; the vote for floor 3 below depends on that.
    const Caller mimi(server, "Mimi", {{"extension_floor", "1,3"}}), tora(server, "Tora");
    // Rows are parted by "&" and their fields by "_". Kuro has -1 as the field before the last,
    // and the second building has it as the third field. Both are missing from what Tora sees
    // later.
    Reply(server, "/user/updateJoinStatus", {{"device_id", mimi.device},
        {"cat_state", "Tama_5_6_7_1_2_3_4_12_0_8&Kuro_0_0_1_1_0_0_0_2_-1_0"},
        {"building", "1_0_0_79_20_1_0_0_0_1&2_0_-1_0_0_0_0_0_0_0"}, {"interior", "233_0_0_0_0_0_0_0_0_0"}});
    // Part of a name is enough, and capitals don't matter: "mIM" finds "Mimi".
    const Json found = tora("/Friend/SearchFriend2", {{"friendName", "mIM"}})["friendInfo"];
    ASSERT_EQ(found.size(), 1u);
    const std::string id = Id(found[0], "friendId");
    // The reply to a status update holds the ID that players tell each other. It is searched with
    // a space after its third character, so the search has to find it in that spelling too.
    std::string shown = Reply(server, "/user/updateUserStatus", {{"device_id", mimi.device}, {"extension_floor", "1,3"}})["resistered_id"];
    shown.insert(3, " ");
    EXPECT_EQ(Id(tora("/Friend/SearchFriend2", {{"friendName", shown}})["friendInfo"][0], "friendId"), id) << "the ID that she passes on";
    EXPECT_EQ(Id(tora("/Friend/GetRecommendedFriend")["friendInfo"][0], "friendId"), id) << "newcomers first";
    // One form with the fields of all four calls; each call gets some that belong to the others.
    const Form form = {{"friendId", id}, {"otherOS", "0"}, {"addFlag", "1"}, {"floorId", "3"}, {"stampId", "2"}};
    for (const char* path : {"AddFriend2", "VisitFriend2", "VoteFloor2", "SendStamp3"}) tora("/Friend/" + std::string(path), form);
    const Json home = tora("/Friend/GetCityData2", {{"userId", id}, {"otherOS", "0"}});
    EXPECT_EQ(home["userName"], "Mimi");
    EXPECT_EQ(home["extensionFloor"], "1,3");
    ASSERT_EQ(home["building"].size(), 1u) << "what lies in the box isn't seen";
    EXPECT_EQ(home["building"][0], Json::parse(
        R"({"itemId":1,"identityNo":0,"x":79,"y":20,"r":1,"maxTime":0,"nowTime":0,"state09":0,"state10":1})"));
    // Tama's row ends in 12, 0 and 8: the number of the cat, the flag that puts it in the home,
    // and the status that is shown as status08.
    ASSERT_EQ(home["catExtra"].size(), 1u);
    EXPECT_EQ(home["catExtra"][0]["catNo"], 12);
    EXPECT_EQ(home["catExtra"][0]["status08"], 8);

    const Json visitors = mimi("/Friend/CheckVisitedUser2")["friendInfo"];               // the neighbours may have come, too
    EXPECT_TRUE(std::ranges::any_of(visitors, [](const Json& visitor) { return visitor["friendName"] == "Tora"; })) << visitors;
    EXPECT_EQ(mimi("/Friend/GetStampData2")["stampData"][0]["stampId"], 2);
    // A comparison adds 1 when it is true, so this counts the votes for floor 3 and passes over
    // those for other floors.
    int votes = 0;
    const Json floors = mimi("/Friend/GetVoteData");
    for (const Json& vote : floors["voteFloor"]) votes += vote["floorId"] == 3;
    EXPECT_EQ(votes, 1);
}

// In the reply int2 tells how the purchase went, 1 for bought and 2 for too poor, and int1 is the
// balance.
TEST(Server, SellsForFriendPoints) {
    Server server;
    const Caller ask(server, "Mimi");
    EXPECT_EQ(ask("/Friend/BuyFriendShop", {{"mstShopId", "6"}})["int2"], 2) << "too poor";
    // Reading the letters is what fills the purse of the new player. The check for 20 comes first
    // because that is the price of item 2.
    const int points = ask("/Friend/CheckVisitedUser2")["int1"];
    ASSERT_GE(points, 20);
    const Json bought = ask("/Friend/BuyFriendShop", {{"mstShopId", "2"}});
    EXPECT_EQ(bought["int2"], 1);
    EXPECT_EQ(bought["int1"], points - 20);
}

// What is seen of a neighbour must fit into the game: known things, inside the floor, none in another.
TEST(Server, FurnishesHomesLikePeopleWould) {
    // The things are looked up through SaveData::instance further down, so the scene has to be
    // loaded before that.
    LoadScene("Start");
    Server server;
    const Caller ask(server, "Mimi");
    std::size_t floors = 0;
    const Json neighbours = ask("/Friend/GetRecommendedFriend");
    for (const Json& neighbour : neighbours["friendInfo"]) {
        const std::string who = neighbour["friendName"];
        const Json home = ask("/Friend/GetCityData2", {{"userId", Id(neighbour, "friendId")}, {"otherOS", "0"}});
        // The key is one cell of the lattice: whether the thing has bottom set to 1, then the
        // steps to the right and to the left. Things that differ in bottom may share a cell. The
        // value is the item that took it, for the message.
        std::map<std::tuple<bool, int, int>, int> taken;
        const std::pair<const char*, int> kinds[] = {{"building", 0}, {"maker", 1}, {"decoration", 2}, {"interior", 3}, {"goods", 4}};
        for (const auto& [kind, category] : kinds)
            for (const Json& piece : home[kind]) {
                const Mst_Building* thing = SaveData::instance->GetMstBuilding(piece["itemId"]);
                // The pointer is tested first, so an unknown item ends the test here and is not
                // read through null.
                ASSERT_TRUE(thing && thing->category == category) << who << piece;
                // Pieces of the interior need only be of the right kind; they take up no cells.
                if (category == 3) continue;
                // Twice the place on the lattice, so that both are whole numbers.
                const double x = double(piece["x"]) / 39.5, y = double(piece["y"]) / 20;
                // Turns the slanted axes into whole cells. A piece at 79, 20 has x = 2 and y = 1,
                // which gives right 2 and left 0. The 0.1 makes up for positions cut to whole
                // numbers: 39 in place of 39.5 gives 0.994 at y = 0, which would otherwise fall to
                // cell 0 and not 1.
                const int right = int(std::floor((x + y + 1) / 2 + 0.1)), left = int(std::floor((y - x + 1) / 2 + 0.1));
                const bool mirrored = piece["r"] == 1;
                // A mirrored piece swaps its sides: one of 2 by 1 covers 1 by 2 cells.
                for (int i = 0; i < (mirrored ? thing->size2 : thing->size1); i++)
                    for (int j = 0; j < (mirrored ? thing->size1 : thing->size2); j++) {
                        // emplace leaves an existing entry alone and returns it with false, so the
                        // message can name the piece that stood there first.
                        const auto [before, free] = taken.emplace(std::tuple(thing->bottom == 1, right + i, left + j), piece["itemId"]);
                        EXPECT_TRUE(free) << who << ": " << piece << " stands in " << before->second;
                    }
            }
        // The floors come as a list such as "1,2", which has one comma more to count than nothing:
        // commas plus one is the number of floors.
        floors += std::size_t(std::ranges::count(home["extensionFloor"].get<std::string>(), ',')) + 1;
    }
    EXPECT_GT(floors, 30u);
}

}
