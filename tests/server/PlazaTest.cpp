// The plaza that players share, and connections that stay open.
#include "server/Ask.h"
#include "server/Rush.h"

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <unistd.h>

#include <chrono>

namespace served {
namespace {

// Somebody in the plaza: numbers the calls and remembers what was heard, as a game does.
struct Guest {
    // The body runs after all members have their defaults, so what Join writes stays. Join needs
    // the caller, which is set up before.
    Guest(const Server& server, const std::string& name) : ask(server, name) { Join(); }
    void Join() {
        // The wish is for the first match of the list, but the number that counts is the one in
        // the reply: the server may put the player elsewhere, for example when that plaza is full.
        const std::string first = Id(ask("/Paradise/ListMatches")["matches"][0], "id");
        const Json joined = ask("/Paradise/JoinMatch", {{"match", first}});
        // Numbering starts anew with every joining, so next goes back to 1, and heard starts where
        // the server says.
        match = Id(joined, "match"), heard = Id(joined, "heard"), id = joined["networkId"], next = 1;
    }
    // Sends the calls, one to a line, with the number of the first, and says up to where the
    // events have been heard. The reply confirms the last number taken: three calls sent from 1 on
    // are answered with 3, and the next one is 4.
    Json Turn(const std::string& calls = "") {
        const Json reply = ask("/Paradise/Turn", {{"match", match}, {"heard", heard}, {"first", std::to_string(next)}, {"calls", calls}});
        // A reply without the member counts as a demand to rejoin. The counters then stay as they
        // were, and the caller gets the reply to look at.
        if (reply.value("rejoin", 1) != 0) return reply;
        heard = Id(reply, "heard");
        next = reply["taken"].get<int>() + 1;
        return reply;
    }
    // The calls of others since the last turn, those of this player only.
    std::string Hear(int player) {
        // Strings the calls together with "|". The turn moves heard on for all events, so those of
        // other players are dropped here and don't come again at the next call.
        std::string calls;
        const Json reply = Turn();
        for (const Json& event : reply["events"])
            if (event["player"] == player) calls += (calls.empty() ? "" : "|") + event["call"].get<std::string>();
        return calls;
    }

    Caller ask;
    std::string match, heard;
    int id = 0, next = 1;
};

// Opens a bare connection to the server on this machine, for requests that a proper client
// wouldn't send. Address and port go in network byte order. The result is -1 when connecting
// fails; otherwise the caller has to close the socket.
int Connect(const Server& server) {
    const int socket = ::socket(AF_INET, SOCK_STREAM, 0);
    sockaddr_in address{.sin_family = AF_INET, .sin_port = htons(std::uint16_t(server.port())), .sin_addr = {htonl(INADDR_LOOPBACK)}};
    return connect(socket, reinterpret_cast<sockaddr*>(&address), sizeof address) == 0 ? socket : -1;
}

}

// Tora speaks and Mimi listens, each with own counters. It covers passing on, repeating, coming
// late and leaving, in this order, as each part uses the position and numbers left by the one
// before.
TEST(Server, BringsPlayersTogetherInThePlaza) {
    Server server;
    Guest mimi(server, "Mimi"), tora(server, "Tora");
    ASSERT_NE(mimi.id, tora.id);
    EXPECT_EQ(mimi.match, tora.match);
    // Mimi was there first and therefore hears Tora arrive.
    EXPECT_EQ(mimi.Hear(tora.id), "Join");
    // Fields are parted by tabs, so a name with a space and "&" must come through unchanged.
    const std::string cat = "CreateCat\t3\t1\t5\t12.5\t-300\t0\tJP\tTora & Co";
    EXPECT_TRUE(tora.Turn(cat + "\nMoveCat\t1\t2\t0\nSendMessage\t2\t7\t1")["events"].empty()) << "nobody hears oneself";
    EXPECT_EQ(mimi.Hear(tora.id), cat + "|MoveCat\t1\t2\t0|SendMessage\t2\t7\t1");
    EXPECT_EQ(mimi.Hear(tora.id), "");
    // Winds the numbering back, as a game does that never got the answer. The server has taken 1
    // to 3 already, so of the four calls only the fourth is new, and Mimi hears just the move to
    // 8, 8.
    tora.next = 1;
    tora.Turn("MoveCat\t5\t5\t0\nMoveCat\t6\t6\t0\nMoveCat\t7\t7\t0\nMoveCat\t8\t8\t0");
    EXPECT_EQ(mimi.Hear(tora.id), "MoveCat\t8\t8\t0") << "sent again, because the answer was lost";
    const Json late = Caller(server, "Late")("/Paradise/JoinMatch", {{"match", mimi.match}});
    // Who comes late is told how things stand and not what happened: catNo 3 is from CreateCat,
    // and the place is that of the last move.
    EXPECT_EQ(late["players"][1], Json::parse("{\"player\":" + std::to_string(tora.id) + R"(,"isReady":0,"catNo":3,"x":8,"y":8,"z":0})"));
    tora.ask("/Paradise/LeaveMatch");
    EXPECT_EQ(mimi.Hear(tora.id), "Leave");
    EXPECT_EQ(tora.Turn("MoveCat\t1\t1\t0")["rejoin"], 1);
}

TEST(Server, PassesOnNothingThatMakesNoSense) {
    double now = 1.7e9;
    Server server({.clock = [&now] { return now; }});
    Guest mimi(server, "Mimi"), thief(server, "Thief");
    // Takes in the thief's "Join", which would otherwise turn up in the first check below.
    mimi.Turn();
    // Among these are too few and too many fields, something that isn't a number, a place far
    // outside, numbers out of range, unknown names, and "Join" and "Leave", which a player can't
    // send as calls.
    for (const std::string call : {"MoveCat\t1\t2", "MoveCat\t1\tnan\t0", "MoveCat\t1\t99999\t0", "MoveCat\t1\t2\t0\t0", "SendMessage\t4\t1\t1",
                                   "SendMessage\t1\t-1\t1", "CreateCat\t0\t0\t0\t0\t0\t0\tJP\tx", "Join", "Leave", "Shout\tx", "\t\t\t",
                                   "CreateCat\t1\t0\t0\t0\t0\t0\tJPN1\tx"}) {
        thief.Turn(call);
        EXPECT_EQ(mimi.Hear(thief.id), "") << call;
        // Time goes on between the calls, so that a limit on their number, like the one met
        // further down, isn't what silences them.
        now++;
    }
    // The overlong name makes the first call vanish, but the second in the same turn is still
    // handled. Its points are cut to what the plaza has gathered, here 0.
    thief.Turn("CreateCat\t1\t0\t0\t0\t0\t0\tJP\t" + std::string(2000, 'x') + "\nSetPoint\t1999999999");
    EXPECT_EQ(mimi.Hear(thief.id), "SetPoint\t0") << "more than all have gathered";
    now++;
    std::string many;
    for (int i = 0; i < 50; i++) many += (i ? "\n" : "") + std::string("MoveCat\t1\t2\t0");
    thief.Turn(many);
    const std::string heard = mimi.Hear(thief.id);
    // Ten calls have nine bars between them, hence the plus one. Of the fifty that were sent, the
    // rest is dropped.
    EXPECT_EQ(std::count(heard.begin(), heard.end(), '|') + 1, 10);
    EXPECT_EQ(Ask(server.address() + "/Paradise/Turn", {{"device_id", thief.ask.device}, {"calls", std::string(1 << 20, 'x')}}).status, 413);
    EXPECT_EQ(Ask(server.address() + "/Paradise/JoinMatch", {{"device_id", "nobody"}, {"match", mimi.match}}).status, 403);
    // The two waits are 15 seconds each. Mimi speaks in between and is still there after both; the
    // thief has then been silent for 30 and is taken out.
    now += 15;
    EXPECT_EQ(mimi.Turn()["rejoin"], 0) << "who slept for a while has lost nothing";
    now += 15;
    EXPECT_EQ(mimi.Hear(thief.id), "Leave") << "who is gone for long has left";
}

// Who is there when a goal is reached sees the gauge full. The next visitor finds the site, and an hour later what comes next.
TEST(Server, BuildsThePlazaStepByStep) {
    double now = 1.7e9;
    Server server({.clock = [&now] { return now; }});
    const Caller ask(server, "Mimi");
    // Finds a building by its id in the list of a reply. The result of the search is read without
    // a check, so the id must be in the list.
    const auto level = [](const Json& plaza, const Json& id) {
        const auto& all = plaza["buildingStatusList"];
        return *std::ranges::find(all, id, [](const Json& one) { return one["id"]; });
    };
    const Json first = ask("/Paradise/Login");
    const Json next = first["nextBuilding"];
    ASSERT_LT(first["point"], first["levelUp"]);
    Json full;
    // These two calls offer far more than is needed. The gauge stops at levelUp, and the goal
    // stays the same until somebody logs in again.
    for (int i = 0; i < 2; i++) full = ask("/Paradise/AddParadisePoint", {{"add", "3000"}, {"count", "1000"}});
    EXPECT_EQ(full["pointId"], first["pointId"]);
    EXPECT_EQ(full["point"], first["levelUp"]);
    const Json site = ask("/Paradise/Login");
    // Both are texts and are compared letter by letter, which agrees with the order in time as
    // long as the larger units come first.
    EXPECT_GT(level(site, next)["finishDatetime"], site["serverDateTime"]);
    EXPECT_EQ(level(site, next)["level"], level(first, next)["level"].get<int>() + 1);
    EXPECT_EQ(ask("/Paradise/Login")["pointId"], first["pointId"].get<int>() + 1) << "once";
    // An hour and 100 seconds: the site is finished, which shows as an empty finishDatetime, and
    // another building is next.
    now += 3700;
    const Json after = ask("/Paradise/Login");
    EXPECT_EQ(level(after, next)["finishDatetime"], "");
    EXPECT_NE(after["nextBuilding"], next);
    EXPECT_LT(after["point"], after["levelUp"]);
    // Twenty rounds of twenty days. Nobody in the test adds points here, so any progress is the
    // server's own doing, and in each round the next building must still be in the list.
    for (int day = 0; day < 400; day += 20) {            // others go on meanwhile, and it never stands still
        now += 20 * 86400;
        const Json later = ask("/Paradise/Login");
        EXPECT_LT(later["point"], later["levelUp"]) << day;
        EXPECT_GT(later["pointId"], after["pointId"]) << day;
        EXPECT_GT(level(later, later["nextBuilding"])["id"], 0) << day;
    }
}

TEST(Server, OpensAnotherPlazaWhenOneIsFull) {
    Server server;
    std::vector<std::unique_ptr<Guest>> guests;
    // Forty fit into one plaza: the guest at index 39 is the last one in it, and the one at index
    // 40 opens another.
    for (int i = 0; i < 41; i++) guests.push_back(std::make_unique<Guest>(server, "Guest"));
    EXPECT_EQ(guests[39]->match, guests[0]->match);
    EXPECT_NE(guests[40]->match, guests[0]->match);
    // Asks for the full plaza by its number, past Join, so the guest's own fields keep the plaza
    // from before.
    EXPECT_NE(Id(guests[40]->ask("/Paradise/JoinMatch", {{"match", guests[0]->match}}), "match"), guests[0]->match) << "full meanwhile";
}

TEST(Server, BearsARush) {
    Server server;
    EXPECT_TRUE(standin::Rush(100, 2, server.address()));
}

// Neither those who say nothing nor those who stop in the middle of a word.
TEST(Server, IsHeldUpByNobody) {
    Server server;
    std::vector<int> silent;
    for (int i = 0; i < 400; i++) {
        silent.push_back(Connect(server));
        const std::string half = "POST /News/GetNews HTTP/1.1\r\nContent-Length: 100\r\n\r\nabc";
        // The product is 0 for even numbers and the whole length for odd ones. Half of the
        // connections say nothing at all, and the others announce 100 bytes and send three.
        const std::size_t said = i % 2 * half.size();
        ASSERT_EQ(send(silent.back(), half.data(), said, 0), ssize_t(said));
    }
    const auto start = std::chrono::steady_clock::now();
    for (int i = 0; i < 10; i++) EXPECT_EQ(Ask(server.address() + "/News/GetNews").status, 200);
    EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(20));
    // They stay open until the questions have been answered; closed any earlier, they would hold
    // nobody up.
    for (const int socket : silent) close(socket);
}

TEST(Server, RefusesWhatMakesNoSenseOrIsTooLong) {
    Server server;
    // Builds a request that is correct in form, so that its size alone decides the status.
    const auto post = [](std::size_t size) {
        return "POST /News/GetNews HTTP/1.1\r\nHost: x\r\nContent-Length: " + std::to_string(size) + "\r\n\r\n" + std::string(size, 'a');
    };
    const std::pair<std::string, std::string> cases[] = {
        {"POST /News/GetNews HTTP/1.1\r\nHost: x\r\nContent-Length: many\r\n\r\n", "400"},
        {"GET /" + std::string(100'000, 'a') + " HTTP/1.1\r\nHost: x\r\n\r\n", "414"},
        {"GET /" + std::string(30'000, 'a') + " HTTP/1.1\r\nHost: x\r\n\r\n", "414"},
        {"GET / HTTP/1.1\r\nHost: x\r\nMore: " + std::string(100'000, 'a') + "\r\n\r\n", "431"},
        {post(5 << 20), "413"},
        {post(3 << 20), "200"},
    };
    for (const auto& [request, status] : cases) {
        const int socket = Connect(server);
        // The server may answer and hang up before it has read everything. Without MSG_NOSIGNAL,
        // writing on would then raise SIGPIPE and end the whole test program.
        send(socket, request.data(), request.size(), MSG_NOSIGNAL);
        // "HTTP/1.1 400" has twelve characters, and the thirteenth byte stays zero to end the
        // text. MSG_WAITALL keeps a short read from cutting it.
        char answer[13] = {};
        recv(socket, answer, 12, MSG_WAITALL);
        EXPECT_EQ(std::string(answer), "HTTP/1.1 " + status) << request.substr(0, 60);
        close(socket);
    }
    // Of the six, the one with 3 MiB gets as far as the list of requests; the refused ones aren't
    // recorded.
    EXPECT_EQ(server.requests().size(), 1u);
}

TEST(Server, KeepsAConnectionOpen) {
    Server server;
    const int socket = Connect(server);
    const std::string request = "POST /News/GetNews HTTP/1.1\r\nHost: x\r\nContent-Length: 1\r\n\r\na";
    // Four requests in four pieces: one alone, two in one go, and one that is cut after 30 bytes,
    // in the middle of its header.
    for (const std::string& sent : {request, request + request, request.substr(0, 30), request.substr(30)})
        ASSERT_EQ(send(socket, sent.data(), sent.size(), 0), ssize_t(sent.size()));
    std::string received;
    int answers = 0;
    for (char bytes[4096]; answers < 4;) {
        const ssize_t count = recv(socket, bytes, sizeof bytes, 0);
        // A count of 0 means that the server has closed the connection, which is just what it must
        // not do here. The check also keeps the loop from running on without end.
        ASSERT_GT(count, 0) << received;
        received.append(bytes, std::size_t(count));
        // Counts from the beginning after every read, because a status line may be split between
        // two reads and be whole only in the joined text.
        answers = 0;
        for (std::size_t at = 0; (at = received.find("HTTP/1.1 200", at)) != std::string::npos; at++) answers++;
    }
    close(socket);
}

}
