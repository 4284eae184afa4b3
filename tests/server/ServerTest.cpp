// What the stand-in server does for every feature.
#include "server/Ask.h"
#include "server/Database.h"
#include "server/Seat.h"

#include <curl/curl.h>
#include <gtest/gtest.h>

#include <fcntl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <csignal>
#include <filesystem>
#include <functional>
#include <set>
#include <thread>

namespace fs = std::filesystem;
namespace served {namespace {

// Every endpoint that the game knows, and the members without which it can't use the answer.
constexpr const char* Endpoints[][2] = {
    {"/user/updateUserStatus", "user_id deviceId user_name resistered_id user_state09 delete_flg isFirst isSpAd"},
    {"/user/updateJoinStatus", ""}, {"/user/loadUserStatusJoin", "status"}, {"/user/loadAdStatus", "adList"},
    {"/user/loadAdStatusById", ""}, {"/user/loadIncentiveFlgResource", "incentive_list"},
    {"/user/checkUtil", "bonus_flg is_renzoku event_bonus"}, {"/user/requestPresentList", "present_list"},
    {"/user/requestPresentHistory", "present_list"}, {"/user/requestPresentItem", ""},
    {"/user/loadProductInfo", "othersList coinList"}, {"/user/loadGaccaList", "gacca_list"},
    {"/user/loadMstSale2", "mstSaleList insertTime nowTime"}, {"/user/updateFurnitureStatus", ""},
    {"/user/updateUserDecoration", ""}, {"/user/getFBInvitedFriendIdList", ""}, {"/user/insertUserFBInvitation", ""},
    {"/user/updateDeviceTokenStatus", ""}, {"/user/getAdId", ""}, {"/user/loadWheelGameList", "wheel_game_list"},
    {"/user/updateUserCollection", ""}, {"/user/updateDressStatus", ""}, {"/user/submitInviteCode", ""},
    {"/user/loadInviteRewardList", ""}, {"/user/losdPostingStageList", "stageList"}, {"/user/insertPostingStage", ""},
    {"/user/updatePostingStage", ""}, {"/history/insertUserLogin", ""}, {"/history/insertUserAction", ""},
    {"/history/insertUserAction2", ""}, {"/history/insertUserAction2_2", ""}, {"/history/insertUserAction_2", ""},
    {"/history/insertUserItems", ""}, {"/device/loadChangeCode", ""},
    {"/device/executeDeviceChange", "isComplete errorCode"}, {"/referrer/loadAdReferrerType", ""},
    {"/battle/updateUserScore2", ""}, {"/battle/loadUserRank2", "rankList selfRank"}, {"/battle/insertUserScore", ""},
    {"/battle/loadDateTime", ""}, {"/battle/loadRankingList", "rankList"}, {"/battle/loadStarRankingList", "rankList"},
    {"/battle/LoadCurrentEvent", "isTtlStart"}, {"/battle/LoadEventRewards", "EventRewardBeanList"},
    {"/battle/LoadEventUserRank", "EventUserRankDtoList"}, {"/battle/insertEventUserScore", ""},
    {"/battle/loadBadgeRankingList", "rankList"}, {"/battle/loadNadeEsaRank", "rankList"},
    {"/battle_w/loadEventInfo", "isTtlStart"}, {"/battle_w/loadEventRewards", "eventRewardList"},
    {"/battle_w/loadEventUserRank", "eventRankList"}, {"/battle_w/insertUserScore", ""},
    {"/battle_w/loadDateTime", ""}, {"/battle_3/loadEventInfo", "isTtlStart"},
    {"/battle_3/loadEventRewards", "eventRewardList"}, {"/battle_3/loadEventUserRank", "eventRankList"},
    {"/battle_3/insertUserScore", ""}, {"/battle_r/loadEventInfo", "isTtlStart"},
    {"/battle_r/loadEventRewards", "eventRewardList"}, {"/battle_r/loadEventUserRank", "eventRankList"},
    {"/battle_r/insertUserScore", ""}, {"/guild_2/my", "guild_user_List guild_list"}, {"/guild_2/league", ""},
    {"/guild_2/top", "guild_list"}, {"/guild_2/guild", "guild_user_List"}, {"/guild_2/list", ""},
    {"/guild_2/mlist", ""}, {"/guild_2/pic", "guild_list"}, {"/guild_2/gen", ""}, {"/guild_2/del", ""},
    {"/guild_2/inj", ""}, {"/guild_2/wtd", ""}, {"/guild_2/ing", ""}, {"/guild_2/rank", ""},
    {"/guild_2/evInfo", "isTtlStart"}, {"/guild_2/loadEventRewards", "eventRewardList"},
    {"/guild_2/loadEventUserRank", "eventRankList"}, {"/guild_2/sendScore", ""}, {"/Post/CheckPost", "request letter"},
    {"/Post/CheckRequest", "request"}, {"/Post/CheckLetter", "letter"}, {"/Post/InsertRequest", ""},
    {"/Post/GetRequestList", "request dailyLimit"}, {"/Post/ExecuteRequest", "result dailyLimit"},
    {"/User/SetIconId", ""}, {"/User/SetComment", ""}, {"/User/SetUserIcon", ""}, {"/User/SendCrashLog", ""},
    {"/User/InsertAdvertisingId", ""}, {"/Friend/GetFriendList", "friendInfo otherFriendInfo int1"},
    {"/Friend/GetRecommendedFriend", "friendInfo"}, {"/Friend/LoadMstFriendShop", "friendShop int1 int2"},
    {"/Friend/BuyFriendShop", "friendShop int1 int2"}, {"/Friend/GetVisitedHistory", "friendInfo"},
    {"/Friend/GetVoteData", "voteFloor"}, {"/Friend/ResetVoteFloor", ""},
    {"/Friend/CheckVisitedUser2", "friendInfo int1 int2"},
    {"/Friend/OpenFriend2", "friendPoint visitedFlag receiveReward lastShopId"},
    {"/Friend/SearchFriend2", "friendInfo"}, {"/Friend/GetStampData2", "stampData now"},
    {"/Friend/AddFriend2", "int1"},
    {"/Friend/GetCityData2", "building decoration interior maker goods catEffect catExtra userName extensionFloor"},
    {"/Friend/VisitFriend2", ""}, {"/Friend/StrokeAnimal2", ""}, {"/Friend/VoteFloor2", ""},
    {"/Friend/GetVisitor", "friendInfo"}, {"/Friend/FinishVisitor", ""},
    {"/Friend/GetStampShop", "stampList buyStampList stampShopList friendCoin"},
    {"/Friend/BuyStampShop", "stampList resultId"}, {"/Friend/SendStamp3", "friendPoint visitedFlag receiveReward"},
    {"/Friend/GetCatEffect", "catEffectList friendPoint buyMax"},
    {"/Friend/BuyCatEffect", "friendPoint receiveReward"}, {"/Friend/GetParadiseReward", ""},
    {"/friend/updateUserOuchiInfo", ""}, {"/friend/loadUserOuchiInfo", "cats"},
    {"/friend/loadOuchiUserList", "userList"}, {"/facebook/insertFacebook", ""}, {"/facebook/updateFacebookUser", ""},
    {"/Showroom/GetShowroomData", "userShowroom"}, {"/Shareroom/CreateShareroom", ""},
    {"/Shareroom/GetShareroomData", "userShowroom"}, {"/Babyroom/StartNewBaby", "iconId"},
    {"/Babyroom/FinishBabyCare", "iconId"}, {"/News/GetNews", "news"}, {"/News/SetRead", ""},
    {"/Event/GetEvent", "id"}, {"/Event/CreateEventVisitor", "valueList"}, {"/Event/FinishEventVisitor", "valueList"},
    {"/Event/GetRank", "rankList selfRank selfScore"}, {"/Event/GetEventTutorial", "roomList"},
    {"/Version/GetVersion", "versionList"}, {"/Version/GetMstData", "dataList"}, {"/ad/loadAdTable", "list status"},
    {"/Account/GetAccount", "exists login"}, {"/Account/SignUp", ""}, {"/Account/Login", ""},
    {"/Account/ChangeName", ""}, {"/Account/ChangePassword", ""}, {"/Takeover/GetUserFromTakeoverId", "deviceId"},
    {"/Takeover/SetTakeoverId", ""}, {"/Takeover/ChangeGenerateId", ""}, {"/InstallReferrer/Register", ""},
    {"/Paradise/Login", "pointId buildingStatusList point limit levelUp rewardType rewardVolume paradiseTrain"},
    {"/Paradise/AddParadisePoint", "pointId point"},
};

}

// A new player has no device id yet and must be answered all the same.
TEST(Server, AnswersEveryEndpointOfTheGame) {
    Server server;
    // Besides the empty device id there is a player whom the server knows. Each endpoint is asked
    // once as either.
    const std::string known = NewPlayer(server, {{"user_state04", "50"}});
    const auto check = [&server](const std::string& path, const char* members, const std::string& device) {
        // One form with the fields that various endpoints want, so that none fails just because a
        // number is missing.
        const Got got = Ask(server.address() + path, {{"device_id", device}, {"userId", "1"}, {"mstId", "1"},
            {"slotId", "1"}, {"name", "Paws"}, {"guild_id", "1"}, {"present_id", "1"}});
        // Leaves before the status is looked at, so this path is asked but its answer isn't
        // judged.
        if (path == "/guild_2/ing") return;             // only a guild's master may
        ASSERT_EQ(got.status, 200) << path << ": " << got.text;
        EXPECT_TRUE(got.text.starts_with('{') && got.text.ends_with('}')) << path;
        // With false as the last argument, broken text gives a discarded value and throws nothing.
        // The next line then fails with the path and the text in its message.
        const Json reply = Json::parse(got.text, nullptr, false);
        ASSERT_TRUE(reply.is_object()) << path << ": " << got.text;
        EXPECT_EQ(reply.value("eof", false), true) << path;
        // An account without a name can't be had; everything else must go well.
        EXPECT_TRUE(reply["error"] == "" || path.starts_with("/Account/") || path.starts_with("/Takeover/")) << path;
        // The members are listed in one text with spaces between them; an empty text gives no
        // round of the loop.
        std::istringstream words(members);
        for (std::string member; words >> member;) EXPECT_TRUE(reply.contains(member)) << path << ": " << member;
    };
    for (const auto& [path, members] : Endpoints) {
        check(path, members, "");
        check(path, members, known);
    }
    EXPECT_EQ(Ask(server.address() + "/user/loadNothing", {{"device_id", ""}}).status, 404);
}

// Two games that are open at once share their world; when the first ends, the other one's server goes on at its address.
TEST(Server, HasAFolderForItselfAndHandsItOn) {
    const Folder folder;
    // Made before the first one takes the folder, so the same object sees all stages: taken,
    // announced, given back and free.
    standin::Seat second(folder.path);
    {
        standin::Seat first(folder.path);
        ASSERT_TRUE(first.Take());
        EXPECT_FALSE(second.Take());
        // A port of 0 stands for no address: the seat is taken, but its holder hasn't announced
        // one yet.
        EXPECT_EQ(second.port(), 0);
        first.port(8123);
        EXPECT_EQ(second.port(), 8123);
        // Takes the port back while the object still exists. The seat itself can be taken by the
        // second once the first is gone.
        first.Leave();
        EXPECT_EQ(second.port(), 0) << "nobody may be sent there any more";
    }
    ASSERT_TRUE(second.Take());
    // The old port remains known to the new holder, who can then open at the same address, while
    // others still read 0 until it is announced.
    EXPECT_EQ(second.last(), 8123);
    EXPECT_EQ(standin::Seat(folder.path).port(), 0) << "nobody may be sent there before it answers";
    // Both temporary objects live until the end of the statement, so two seats are held at once:
    // ":memory:" is no folder that is shared.
    EXPECT_TRUE(standin::Seat(":memory:").Take() && standin::Seat(":memory:").Take());
}

// The program, started as ./play starts it; whoever started it goes with this object.
struct Started {
    // The process that plays the game, a child of the test; the server is a child of that one. It
    // is 0 after End.
    pid_t game;
    std::string address;

    // Forks twice: the child stands for the game and only waits, and its own child becomes the
    // server. The test reads the address from the server's first line of output, so the
    // constructor returns when there is a server to ask, or an empty address if none came.
    explicit Started(const fs::path& data) {
        int ends[2];
        EXPECT_EQ(pipe(ends), 0);
        game = fork();
        if (game == 0) {
            // The program lies in the same folder as the test, wherever that was started from.
            const std::string program = fs::read_symlink("/proc/self/exe").parent_path() / "standin-server";
            if (fork() == 0) {
                dup2(open("/dev/null", O_RDWR), STDIN_FILENO);
                dup2(ends[1], STDOUT_FILENO);
                execl(program.c_str(), program.c_str(), "--data", data.c_str(), nullptr);
                // Reached only if execl fails. _exit leaves at once, so the copy of the test
                // program doesn't run its closing steps a second time.
                _exit(1);
            }
            close(ends[1]);
            pause();                    // holds the other end of the pipe, as the game does
        }
        // The parent has to give up its writing end, as the child does above. Otherwise reading
        // would wait for ever if the server ended without a line, since a pipe ends only when
        // nobody can write to it.
        close(ends[1]);
        // Reads byte by byte up to the line break, and stops as well when the pipe ends.
        for (char one; read(ends[0], &one, 1) == 1 && one != '\n';) {
            address += one;
        }
        close(ends[0]);
    }
    // Two objects with the same process number would both kill it and wait for it.
    Started(const Started&) = delete;
    ~Started() { End(); }
    // Kills the game and not the server, which has to notice by itself that its starter is gone.
    // It can be called again, and the destructor does so after an explicit call.
    void End() {
        // The check matters beyond saving work: kill with 0 would hit the whole process group, the
        // test included.
        if (game) {
            kill(game, SIGKILL);
            // Sets the number to 0 and waits for the old one, so that no dead process is left
            // over. The server may still be running when this returns.
            waitpid(std::exchange(game, 0), nullptr, 0);
        }
    }
    // Any other outcome, such as a refused connection, counts as no answer.
    bool Answers() const { return Ask(address + "/user/loadAdStatus").status == 200; }
};

// Closed and opened again at once: the last game's server may still be there, but it isn't the one to ask.
TEST(Server, OfAGameThatFollowsAnotherAnswersFromTheFirstQuestionOn) {
    const Folder folder;
    for (int time = 0; time < 3; time++) {
        // A temporary object: the first game has started, got its address and been killed by the
        // end of this line. The next one starts while that server may be about to stop.
        Started(folder.path).End();
        const Started next(folder.path);
        // Thirty questions with 10 ms between them cover at least 0.3 seconds, time enough for a
        // leftover server to vanish under the game if that were the one it had been sent to.
        for (int question = 0; question < 30; question++, usleep(10'000)) {
            ASSERT_TRUE(next.Answers()) << "start " << time << ", question " << question;
        }
    }
}

TEST(Server, TakesNoOptionThatMakesNoSense) {
    // The path goes through the environment and is quoted in the command, so spaces in it do no
    // harm.
    setenv("SERVER", (fs::read_symlink("/proc/self/exe").parent_path() / "standin-server").c_str(), 1);
    // Not a number, out of range, negative, missing, with something behind the digits, and an
    // unknown name.
    for (const char* wrong : {"--port abc", "--port 70000", "--port -1", "--port", "--rush 2x --at http://127.0.0.1:1", "--prot 1"}) {
        // Should the server accept the option and run, timeout ends it after 100 seconds with
        // status 124, which fails the check for 2.
        const int status = std::system((std::string("timeout 100 \"$SERVER\" ") + wrong + " 2>/dev/null").c_str());
        EXPECT_EQ(WEXITSTATUS(status), 2) << wrong;
    }
}

// Its parent is "timeout", not process 1, as if the one that had started it were gone.
TEST(Server, EndsWhenItsStarterWasGoneBeforeItLooked) {
    setenv("SERVER", (fs::read_symlink("/proc/self/exe").parent_path() / "standin-server").c_str(), 1);
    // system gives 0 only if the server ended by itself and without an error. Had it stayed,
    // timeout would have stopped it and returned 124.
    EXPECT_EQ(std::system("timeout 100 \"$SERVER\" --for 1 </dev/null >/dev/null"), 0);
}

TEST(Server, StaysAtItsAddressForTheGameThatIsLeft) {
    const Folder folder;
    Started first(folder.path);
    const Started second(folder.path);
    // Both games use the server at one address, although each has started a program of its own.
    EXPECT_EQ(second.address, first.address);
    first.End();
    int tries = 0;
    // Up to 6000 tries with 10 ms after each, so at least a minute before giving up. The server of
    // the first game has to go and that of the second to open there; questions in between may
    // fail.
    while (!second.Answers() && ++tries < 6000) {
        usleep(10'000);
    }
    EXPECT_LT(tries, 6000);
}

// Uploads a player's status and home in one server, opens another on the same folder and compares.
// The first server is in a block of its own, so it is gone before the second one starts, and all
// that comes back was kept on disk.
TEST(Server, GivesBackWhatAPlayerUploaded) {
    const Folder folder;
    std::string device;
    std::string furniture = "1_0_0_10_20_1_0_0_0_1";    // far more than fits into one read
    while (furniture.size() < 300000) furniture += "&301_12_-1_0_0_0_0_0_0_0";
    {
        Server server({.data = folder.path});
        EXPECT_EQ(Reply(server, "/user/loadUserStatusJoin", {{"device_id", ""}})["status"], false);
        // The name contains "&" and "_", which part rows and fields elsewhere; it must come back
        // whole.
        const Json first = Reply(server, "/user/updateUserStatus", {{"device_id", ""}, {"user_name", "Mimi & Co_1"},
            {"user_achieve", "3210"}, {"user_items", "1_2_-3"}, {"extension_floor", "1,2"}});
        // The player came with an empty device id, and the server gave out this one. Everything
        // that follows is stored under it.
        device = first["deviceId"];
        EXPECT_FALSE(device.empty());
        EXPECT_EQ(first["isFirst"], 1);
        // So far there is a status but no home, and that isn't offered as a copy to load.
        EXPECT_EQ(Reply(server, "/user/loadUserStatusJoin", {{"device_id", device}})["status"], false)
            << "half a backup would cost the player all cats";

        Reply(server, "/user/updateJoinStatus", {{"device_id", device},
            {"cat_state", "Tama_5_6_7_1_2_3_4_12_0_8&_0_0_1_1_0_0_0_2_-1_0"}, {"building", furniture}, {"goods", "9_9"},
            {"cat_effect", "4_1"}, {"cityPlant", "0_5_-1"}, {"trainReward", "3_7"}, {"city_event", "1&2&3_1&3"}});
        // Sold all goods: a category without rows is left out.
        Reply(server, "/user/updateJoinStatus", {{"device_id", device},
            {"cat_state", "Tama_5_6_7_1_2_3_4_12_0_8&_0_0_1_1_0_0_0_2_-1_0"}, {"building", furniture},
            {"cat_effect", "4_1"}, {"cityPlant", "0_5_-1"}, {"trainReward", "3_7"}, {"city_event", "1&2&3_1&3"}});
        Reply(server, "/User/SetComment", {{"deviceId", device}, {"comment", "にゃあ"}});
        // This form has a comment as well, but the one set through SetComment is what comes back
        // in the end.
        Reply(server, "/user/updateUserStatus", {{"device_id", device}, {"user_achieve", "3211"},
            {"user_items", "4_2_-3"}, {"extension_floor", "1,2"}, {"comment", "jp"}});
    }
    Server server({.data = folder.path});
    const Json back = Reply(server, "/user/loadUserStatusJoin", {{"device_id", device}});
    EXPECT_EQ(back["status"], true);
    EXPECT_EQ(back["userAchieve"], "3211");
    EXPECT_EQ(back["userItems"], "4_2_-3");
    EXPECT_EQ(back["extensionFloor"], "1,2");
    EXPECT_EQ(back["userComment"], "にゃあ");
    EXPECT_EQ(back["building"], furniture);
    // The goods were in the first upload and not in the second: an upload replaces the whole home,
    // and what it leaves out is empty.
    EXPECT_EQ(back["goods"], "");
    EXPECT_EQ(back["catEffect"], "4_1");
    EXPECT_EQ(back["cityEvent"], "1&2&3_1&3");
    EXPECT_EQ(back["cityItem"]["cityPlant"], "0_5_-1");
    EXPECT_EQ(back["cityItem"]["trainReward"], "3_7");
    ASSERT_EQ(back["userCats"].size(), 2u);
    // The row reads name, st01 to st07, number, flag and st08. From "Tama_5_6_7_1_2_3_4_12_0_8"
    // come 12 as the number, 0 as the flag and 8 as the last status.
    EXPECT_EQ(back["userCats"][0], Json::parse(R"({"name":"Tama","st01":5,"st02":6,"st03":7,"st04":1,"st05":2,"st06":3,
        "st07":4,"st08":8,"no":12,"useFlag":0})"));
    // This cat has an empty name and still counts as a row.
    EXPECT_EQ(back["userCats"][1]["useFlag"], -1);
    // A form with nothing but the device id changes nothing: the name is the one given at first.
    const Json again = Reply(server, "/user/updateUserStatus", {{"device_id", device}});
    EXPECT_EQ(again["isFirst"], 0);
    EXPECT_EQ(again["user_name"], "Mimi & Co_1");
}

// While a reload is pending, uploads are answered but not stored, since the game would overwrite
// the copy that it is about to fetch.
TEST(Server, KeepsItsCopyUntilTheGameHasLoadedIt) {
    Server server;
    const std::string device = NewPlayer(server, {{"user_achieve", "3"}});
    Reply(server, "/user/updateJoinStatus", {{"device_id", device}, {"building", "1"}});
    server.AskToReload(device);
    // The delete_flg of 1 tells the game to load. The achievement of 1 sent along is dropped, and
    // so is the building in the next call, as the loaded copy shows.
    EXPECT_EQ(Reply(server, "/user/updateUserStatus", {{"device_id", device}, {"user_achieve", "1"}})["delete_flg"], 1);
    Reply(server, "/user/updateJoinStatus", {{"device_id", device}, {"building", "2"}});
    const Json back = Reply(server, "/user/loadUserStatusJoin", {{"device_id", device}});
    EXPECT_EQ(back["userAchieve"], "3");
    EXPECT_EQ(back["building"], "1");
    // Loading alone doesn't end the wait. The game reports with delete_flg 0 that it has the home;
    // from then on its uploads count again, as the last lines show.
    EXPECT_EQ(Reply(server, "/user/updateUserStatus", {{"device_id", device}, {"delete_flg", "0"}})["delete_flg"], 0);
    EXPECT_EQ(Reply(server, "/user/loadUserStatusJoin", {{"device_id", device}})["userAchieve"], "3");
    Reply(server, "/user/updateUserStatus", {{"device_id", device}, {"user_achieve", "1"}});
    EXPECT_EQ(Reply(server, "/user/loadUserStatusJoin", {{"device_id", device}})["userAchieve"], "1");
}

// Until then a phone may say a number that another server has given it. What it was refused under that, it asks again under its own.
TEST(Server, GivesAPhoneItsNumberBackWithItsHome) {
    Server server;
    const std::string device = NewPlayer(server);
    const std::string own = Id(Reply(server, "/user/updateUserStatus", {{"device_id", device}}), "user_id");
    // Reports the home as loaded, under the given number, and tells whether the server agrees: it
    // then sends back 0 and no longer asks for a reload.
    const auto loaded = [&](const std::string& number) {
        return Reply(server, "/user/updateUserStatus", {{"device_id", device}, {"delete_flg", "0"}, {"user_id", number}})["delete_flg"] == 0;
    };
    // The question has the same number 7 at each call, so a stored answer would be repeated if the
    // server had kept one.
    const auto comments = [&](const std::string& number) {
        return Reply(server, "/User/SetComment", {{"deviceId", device}, {"comment", "Hello"}, {"question", "7"}, {"user_id", number}})["error"] == "";
    };
    server.AskToReload(device);
    // No home has been uploaded yet, so even a foreign number is accepted. With one building
    // stored, the same report is refused.
    EXPECT_TRUE(loaded("77")) << "there was nothing to load";
    Reply(server, "/user/updateJoinStatus", {{"device_id", device}, {"building", "1"}});
    server.AskToReload(device);
    EXPECT_FALSE(loaded("77"));
    EXPECT_FALSE(comments("77"));
    EXPECT_TRUE(loaded(own));
    // The same question as the refused one, now under the right number. It succeeds, so the
    // refusal wasn't remembered as its answer.
    EXPECT_TRUE(comments(own));
}

TEST(Server, GivesOneLoginBonusADay) {
    // Noon on 10 May 2024 in local time: months count from 0 and years from 1900. With -1, mktime
    // finds out by itself whether summer time applies.
    std::tm noon{.tm_hour = 12, .tm_mday = 10, .tm_mon = 4, .tm_year = 124, .tm_isdst = -1};
    const double start = double(std::mktime(&noon));
    double now = start;
    Server server({.clock = [&now] { return now; }});
    const std::string device = NewPlayer(server);
    int days = 0;
    // The hours count from noon. 11 is 23:00 of the same day, so no bonus; 13 is 01:00 of the
    // next, a day in a row; 72 comes after a gap and breaks the row. At 24 the clock has gone
    // back, which must not bring another bonus, and 73 is the same day as 72.
    const struct { int hour, bonus, inARow; } visits[] = {{0, 1, 0}, {11, 0, 0}, {13, 1, 1}, {72, 1, 0},
                                                          {24, 0, 0}, {73, 0, 0}};
    for (const auto& visit : visits) {
        now = start + visit.hour * 3600;
        const Json reply = Reply(server, "/user/checkUtil", {{"device_id", device}});
        EXPECT_EQ(reply["bonus_flg"], visit.bonus) << visit.hour;
        EXPECT_EQ(reply["is_renzoku"], visit.inARow) << visit.hour;
        days += visit.bonus;
        // The calendar counts the bonuses received, not the visits nor the days that have passed.
        EXPECT_EQ(reply["event_bonus"][0]["count"], days);
    }
}

// It comes back with its festival, and begins anew.
TEST(Server, HasACalendarForEachTownEvent) {
    double now = 1.7e9;
    Server server({.clock = [&now] { return now; }});
    const std::string device = NewPlayer(server);
    // Day 6 lies between two events and has no calendar. On day 25 the first event is there again,
    // and its count starts from 1 rather than going on from 2.
    const struct { int days, id, count; } visits[] = {{0, 1, 1}, {1, 1, 2}, {6, 0, 0}, {8, 2, 1}, {25, 1, 1}, {26, 1, 2}};
    for (const auto& visit : visits) {
        now = 1.7e9 + visit.days * 86400;
        const Json calendars = Reply(server, "/user/checkUtil", {{"device_id", device}})["event_bonus"];
        // The comparison on the right is 0 or 1, which is the expected number of calendars.
        ASSERT_EQ(calendars.size(), visit.id > 0) << visit.days;
        if (visit.id == 0) continue;
        EXPECT_EQ(calendars[0]["id"], visit.id) << visit.days;
        EXPECT_EQ(calendars[0]["count"], visit.count) << visit.days;
    }
}

TEST(Server, GivesEachGiftOnceAndOneMoreEachDay) {
    double now = 1.7e9;
    Server server({.clock = [&now] { return now; }});
    const Caller ask(server, "Mimi");
    const auto list = [&ask](const char* which) { return ask(which)["present_list"]; };
    const Json gifts = list("/user/requestPresentList");
    ASSERT_GE(gifts.size(), 2u);
    EXPECT_TRUE(list("/user/requestPresentHistory").empty());
    // The same question number is sent twice, as by a game that got no answer. The second time
    // must report success as well, and still take no second present.
    for (int time = 0; time < 2; time++)
        EXPECT_EQ(ask("/user/requestPresentItem", {{"present_id", Id(gifts[1], "id")}, {"question", "1"}})["error"], "") << "a lost answer loses no gift";
    EXPECT_NE(ask("/user/requestPresentItem", {{"present_id", "77"}})["error"], "");
    EXPECT_EQ(list("/user/requestPresentList").size(), gifts.size() - 1);
    EXPECT_EQ(list("/user/requestPresentHistory")[0]["id"], gifts[1]["id"]);
    now += 86400;
    // One was taken and the new day brought one, so the number is that of the beginning.
    EXPECT_EQ(list("/user/requestPresentList").size(), gifts.size());
    now += 30 * 86400;
    const Json waiting = list("/user/requestPresentList");
    // Of the first gifts one is taken, and at most seven are added, counting the one from the day
    // before. With two gifts at first, eight would be waiting after a month.
    EXPECT_EQ(waiting.size(), gifts.size() - 1 + 7) << "then neighbours send no more";
    now += 30 * 86400;
    EXPECT_EQ(list("/user/requestPresentList"), waiting) << "nothing that waits goes away";
}

// Each request reads the player's record whole, and may write it.
TEST(Server, KeepsARecordThatDoesntGrowWithTheDays) {
    // Plays forty days on one server, looks into its database, and then writes an older form of
    // the record there to see a second server cope with it. The blocks matter, since each part
    // opens the folder after the one before has closed it.
    const Folder folder;
    double now = 1.7e9;
    std::string device;
    std::size_t taken = 0;
    {
        Server server({.data = folder.path, .clock = [&now] { return now; }});
        const Caller ask(server, "Mimi");
        device = ask.device;
        for (int day = 0; day < 40; day++) {
            now += 86400;
            ask("/user/checkUtil");
            // An upload each day, so that the stored home is renewed along with the player's
            // record.
            ask("/user/updateJoinStatus", {{"building", ""}});
            const Json gifts = ask("/user/requestPresentList")["present_list"];
            for (const Json& gift : gifts) {
                taken++;
                EXPECT_EQ(ask("/user/requestPresentItem", {{"present_id", Id(gift, "id")}})["error"], "");
            }
        }
    }
    // At least one present a day was taken, so a list of them in the record would have had time to
    // grow.
    EXPECT_GE(taken, 40u);
    {
        standin::Database database(folder.path);
        // Adds the lengths of the player's record and of the home's form. After forty days they
        // must stay under 10000 characters together.
        standin::Query row(database, "SELECT length(state), length(form) FROM player JOIN home ON player = number");
        ASSERT_TRUE(row.Next());
        EXPECT_LT(row.Number(0) + row.Number(1), 10000);
        // Once it held the presents that were taken; the copy of the home knows of the first one only.
        database.Run("DELETE FROM taken");
        // Present 1 is marked as taken without any details, and present 2 has them. In the home's
        // copy below, only present 1 is known.
        database.Run("UPDATE player SET state = json_set(state, '$.copied', 7, '$.received', json(?))",
                     R"({"1": true, "2": {"id": 2, "name": "", "presentGetTime": "2024-05-01 12:00:00"}})");
        database.Run("UPDATE home SET form = json_set(form, '$.given.received', json(?))", R"({"1": true})");
    }
    Server server({.data = folder.path, .clock = [&now] { return now; }});
    const auto list = [&](const char* which) {
        std::set<std::int64_t> ids;
        const Json gifts = Reply(server, which, {{"device_id", device}})["present_list"];
        for (const Json& gift : gifts) {
            ids.insert(gift["id"].get<std::int64_t>());
        }
        return ids;
    };
    // Only present 2 can be shown in the history, because nothing but a mark is kept of present 1.
    // Neither of them may be offered again.
    EXPECT_EQ(list("/user/requestPresentHistory"), std::set<std::int64_t>{2});
    EXPECT_FALSE(list("/user/requestPresentList").contains(1) || list("/user/requestPresentList").contains(2));
    // Loading goes back to what the copy knows. Present 1 is in it and stays taken; present 2 is
    // not, so it can be had once more.
    Reply(server, "/user/loadUserStatusJoin", {{"device_id", device}});
    EXPECT_FALSE(list("/user/requestPresentList").contains(1));
    EXPECT_TRUE(list("/user/requestPresentList").contains(2)) << "it came after the copy";
}

// The phone is lost with all that came after its last upload. Whoever takes the home over gets that again, and nothing else.
TEST(Server, GivesAgainWhatTheCopyOfAHomeDoesntHave) {
    // Runs the same set of gains several times and checks each time what the server would give.
    // What was taken before the last upload is in the copy and gone for good; what was taken after
    // it is given again on loading, once.
    double now = 1.7e9;
    Server server({.clock = [&now] { return now; }});
    const Caller ask(server, "Mimi"), friendly(server, "Tora");
    const auto upload = [&ask] { ask("/user/updateJoinStatus", {{"cat_state", "Tama_5_6_7_1_2_3_4_12_0_8"}}); };
    int questions = 0;
    // Adds a fresh question number to each call, so that the server takes it for a new question
    // and doesn't repeat an earlier answer. The form is taken by value because it is added to.
    const auto deal = [&](const char* path, Form form = {}) {
        form.push_back({"question", std::to_string(++questions)});
        return ask(path, form);
    };
    // Ten neighbours with 5 points for a vote and 5 for a stamp each make the 100 points that the
    // sums below start from.
    for (const char* neighbour : {"1", "2", "3", "4", "5", "6", "7", "8", "9", "10"}) {
        ask("/Friend/VoteFloor2", {{"friendId", neighbour}, {"floorId", "1"}});
        ask("/Friend/SendStamp3", {{"friendId", neighbour}, {"stampId", "1"}});
    }
    // Both directions are needed: the first pair of calls brings the player a flower, the second a
    // letter of thanks. The first request in each list is taken to be the other player's.
    const auto wish = [&](const char* slot) {                  // a friend gives a flower, and another one thanks for help
        ask("/Post/InsertRequest", {{"mstId", slot}, {"slotId", slot}});
        friendly("/Post/ExecuteRequest", {{"requestId", Id(friendly("/Post/GetRequestList")["request"][0], "requestId")}, {"slotCount", "3"}});
        friendly("/Post/InsertRequest", {{"mstId", slot}, {"slotId", slot}});
        ask("/Post/ExecuteRequest", {{"requestId", Id(ask("/Post/GetRequestList")["request"][0], "requestId")}, {"slotCount", "3"}});
    };
    // Read by the last entry of the list at the time it is called, so changing the text later
    // changes what is bought.
    std::string stamps = "1";
    const struct {
        const char* what;
        std::function<bool()> take;
        // True for the present and the hammer, which can be had repeatedly. The other entries
        // leave it out, which makes it false.
        bool more;                                             // there is always another one
    } things[] = {
        {"a present", [&] { return deal("/user/requestPresentItem", {{"present_id", Id(ask("/user/requestPresentList")["present_list"][0], "id")}})["error"] == ""; }, true},
        {"a hammer for 40 points", [&] { return deal("/Friend/BuyFriendShop", {{"mstShopId", "3"}})["int2"] == 1; }, true},
        {"the day's bonus", [&] { return deal("/user/checkUtil")["bonus_flg"] == 1; }},
        {"a wished flower", [&] { return deal("/Post/CheckRequest")["request"].size() == 1; }},
        {"thanks", [&] { return deal("/Post/CheckLetter")["letter"].size() == 1; }},
        {"stamps", [&] { return deal("/Friend/BuyStampShop", {{"mstShopId", stamps}})["resultId"] == 1; }},
    };
    const auto take = [&](const char* when) {
        for (const auto& thing : things) EXPECT_TRUE(thing.take()) << thing.what << " " << when;
    };
    const auto expectNoMore = [&](const char* when) {
        // When more is true the rest isn't evaluated, so neither a present nor a hammer is taken
        // here, and the sums of points below stay right.
        for (const auto& thing : things) EXPECT_TRUE(thing.more || !thing.take()) << thing.what << " " << when;
    };
    const auto load = [&ask] { EXPECT_EQ(ask("/user/loadUserStatusJoin")["status"], true); };
    const auto presents = [&ask] { return ask("/user/requestPresentList")["present_list"]; };
    const auto points = [&ask] { return ask("/Friend/GetCatEffect")["friendPoint"].get<int>(); };
    wish("1");
    // One hammer costs 40 of the 100 points. The upload that follows puts all six gains into the
    // copy, so loading must change nothing.
    take("at first");
    upload();
    const Json uploaded = presents();
    load();
    EXPECT_EQ(presents(), uploaded);
    EXPECT_EQ(points(), 100 - 40);
    expectNoMore("that is in the copy");

    now += 86400;
    // Stamp 1 is bought already, and a second purchase of it would fail.
    stamps = "3";
    wish("2");
    const Json waiting = presents();
    // Remembers where the numbering stood, so that the same questions can be put again below.
    const int first = questions;
    take("on the second day");
    // Earned after the upload, between taking and loading. The balance runs 60, 20 after the
    // hammer, 25 with this vote.
    ask("/Friend/VoteFloor2", {{"friendId", "11"}, {"floorId", "1"}});
    for (int time = 0; time < 2; time++) {                     // the first answer may have got lost
        // The balance becomes 65: the 40 points for the lost hammer come back, and the 5 from the
        // vote are kept. Doing it twice must not pay back twice.
        load();
        EXPECT_EQ(presents(), waiting);
        EXPECT_EQ(points(), 60 + 5) << "what was earned here stays";
    }
    questions = first;                                         // the copy may know of these questions, without an answer
    // With the numbers of the second day again. The server must not answer from memory, but give
    // each thing anew.
    take("again");
    upload();
    load();
    // The hammer has been bought again and is in the copy this time, so its points don't return.
    EXPECT_EQ(points(), 65 - 40);
    expectNoMore("a third time");
    now += 86400;
    // The row of days has survived the loading: the day before still counts.
    EXPECT_EQ(ask("/user/checkUtil")["is_renzoku"], 1);
}

// The phone makes a copy and asks for more while that is on its way: the copy comes last, but hasn't got it.
TEST(Server, KnowsWhatWasGivenWhileACopyWasUnderWay) {
    // Question numbers and the upload's moment are on one scale. It decides what a copy contains,
    // and not the order in which things arrive.
    double now = 1.7e9;
    Server server({.clock = [&now] { return now; }});
    const Caller ask(server, "Mimi");
    const auto presents = [&ask] { return ask("/user/requestPresentList")["present_list"]; };
    const auto take = [&](const char* question) {
        ask("/user/requestPresentItem", {{"present_id", Id(presents()[0], "id")}, {"question", question}});
    };
    const auto upload = [&ask](const char* moment) { ask("/user/updateJoinStatus", {{"cat_state", "Tama_5_6_7_1_2_3_4_12_0_8"}, {"moment", moment}}); };
    const Json all = presents();
    ASSERT_GE(all.size(), 2u);
    take("100");
    const Json without = presents();
    // Taken at 300, while the copy was made at 200 but arrives afterwards. It holds the present
    // taken at 100 and not this one, so loading brings this one back.
    take("300");
    upload("200");
    now += 3600;
    ask("/user/loadUserStatusJoin");
    EXPECT_EQ(presents(), without);
    take("400");
    // Made after the question 400, so this copy has both presents, and two are missing for good.
    upload("500");
    ask("/user/loadUserStatusJoin");
    EXPECT_EQ(presents().size(), all.size() - 2);
}

TEST(Server, AnswersAQuestionWithANumberOnce) {
    const Folder folder;
    std::string device;
    // Reads the device id at each call, as it is only known after the first server has registered
    // the player. The further fields are put behind it.
    const auto ask = [&](const Server& server, const std::string& path, const Form& more) {
        Form form = {{"deviceId", device}};
        form.insert(form.end(), more.begin(), more.end());
        return Reply(server, path, form);
    };
    Json first;
    const Form purchase = {{"mstShopId", "1"}, {"question", "638501184000000000"}};
    {
        Server server({.data = folder.path});
        device = NewPlayer(server);
        // Four votes at 5 points make 20, enough for item 1 twice at 10 each.
        for (const char* neighbour : {"1", "2", "3", "4"}) ask(server, "/Friend/VoteFloor2", {{"friendId", neighbour}, {"floorId", "1"}});
        first = ask(server, "/Friend/BuyFriendShop", purchase);
        EXPECT_EQ(first["int2"], 1);
        EXPECT_EQ(first["int1"], 10);
    }
    Server server({.data = folder.path});
    // The same question to another server on the same folder: the answer was stored, is repeated
    // word for word, and costs nothing, as the unchanged 10 points show.
    EXPECT_EQ(ask(server, "/Friend/BuyFriendShop", purchase), first);
    EXPECT_EQ(ask(server, "/Friend/GetCatEffect", {})["friendPoint"], 10);
    // Another number makes it another purchase, and the balance goes down to 0.
    EXPECT_EQ(ask(server, "/Friend/BuyFriendShop", {{"mstShopId", "1"}, {"question", "2"}})["int1"], 0);
    // Question numbers belong to a player. Tora's is handled as new and fails for lack of points.
    EXPECT_EQ(Caller(server, "Tora")("/Friend/BuyFriendShop", purchase)["int2"], 2) << "somebody else's, and too poor";
    // Three hundred answered questions come after the purchase. Its answer must not be pushed out
    // by them.
    for (int score = 0; score < 300; score++) {                // each waited for the net, and was played in an event
        ask(server, "/battle_r/insertUserScore", {{"user_value01", "1"}, {"question", std::to_string(1000 + score)}});
    }
    EXPECT_EQ(ask(server, "/Friend/BuyFriendShop", purchase), first) << "behind a long list of scores";
}

TEST(Server, TellsNewsUntilTheyAreReadOrTheDayIsOver) {
    double now = 1.7e9;
    Server server({.clock = [&now] { return now; }});
    const Caller ask(server, "Mimi");
    // Counts the entries whose isRead is 0, looking at that one member of each.
    const auto unread = [&ask] { return std::ranges::count(ask("/News/GetNews")["news"], Json(0), [](const Json& one) { return one["isRead"]; }); };
    const auto all = unread();
    ASSERT_GE(all, 2);
    ask("/News/SetRead", {{"mstId", Id(ask("/News/GetNews")["news"][0], "id")}});
    EXPECT_EQ(unread(), all - 1);
    now += 86400;
    // One was marked as read; the others are no longer unread because the day has passed.
    EXPECT_EQ(unread(), 0);
}

// A package is a file named by its name, its version and "zip" in the folder for packages. Without
// a version in the question, the highest one is sent.
TEST(Server, HandsOutPackagesAndNothingElse) {
    const Folder folder;
    folder.Write("packages/se_cry.1.zip", "one");
    folder.Write("packages/se_cry.12.zip", "twelve");
    // Lies beside the folder for packages and has a name of the right form, so the paths below
    // that climb out would find it if the server followed them.
    folder.Write("secret.1.zip", "secret");
    Server server({.content = folder.path});
    const std::string base = server.address() + "/Purrloft/AssetBundles/Android/";
    EXPECT_EQ(Ask(base + "se_cry").text, "twelve");
    EXPECT_EQ(Ask(base + "se_cry?version=1").text, "one");
    EXPECT_EQ(Ask(base + "se_cry?version=2").status, 404);
    // Steps upwards in plain and encoded spelling, an absolute path, nothing, the folder itself,
    // and a file name in place of a package name: each gets 404.
    for (const char* path : {"../secret", "..%2fsecret", "%2e%2e%2fsecret", "/etc/passwd", "", ".", "se_cry.1.zip"})
        EXPECT_EQ(Ask(base + path).status, 404) << path;
    for (const char* path : {"/../bare", "/%2e%2e/replies/bare", "/user/../bare", "/"})
        EXPECT_EQ(Ask(server.address() + path).status, 404) << path;
    folder.Write("resources/icon_app.png", "icon");
    folder.Write("resources/Sprite/Advert/tea_1.png", "tea");
    EXPECT_NE(Ask(server.address() + "/ad?sdk_key=x").text.find(server.address() + "/Purrloft/Advert/tea_1.png"), std::string::npos);
    EXPECT_EQ(Ask(server.address() + "/Purrloft/Advert/tea_1.png").text, "tea");
    EXPECT_EQ(Ask(server.address() + "/Purrloft/Advert/..%2f..%2ficon_app.png").status, 404);
    // The two answered questions for this package count; those that ended in 404 do not, and
    // neither does the picture of the advert.
    EXPECT_EQ(server.downloads("se_cry"), 2);
    EXPECT_EQ(server.downloads(), 2);
    // Written after the server has started, so the folder can't have been listed once and for all
    // at the beginning.
    folder.Write("packages/se_new.1.zip", "new");
    EXPECT_EQ(Ask(base + "se_new").text, "new") << "what the builder adds while the server runs";
}

TEST(Server, ReadsAReplyAnewAndSaysWhereItIsWrong) {
    const Folder folder;
    folder.Write("bare.json", "[]");
    // The place holder is filled in when the reply is sent, and the comment behind the object must
    // not disturb the reading.
    folder.Write("user/getAdId.json", "{ \"end\": \"{now+2d} (JST)\" } // soon\n");
    folder.Write("master/CatEffect.json",
                 R"({ "version": 3, "rows": [ { "id": 5, "fields": [0, "x", ""], "need_app_ver": 110 } ] })");
    // The clock stands still at 1.7e9, so the date in the reply can be worked out exactly: two
    // days later, in local time.
    Server server({.replies = folder.path, .clock = [] { return 1.7e9; }});
    const Json event = Reply(server, "/user/getAdId", {{"deviceId", ""}});
    const std::time_t then = 1700000000 + 2 * 86400;
    char text[32];
    std::strftime(text, sizeof text, "%Y-%m-%d %H:%M:%S (JST)", std::localtime(&then));
    EXPECT_EQ(event["end"], text);
    // The value is missing on the second line. The running server must notice the changed file and
    // name both the file and the line in its answer.
    folder.Write("user/getAdId.json", "{\n \"id\": }");
    const Got wrong = Ask(server.address() + "/user/getAdId");
    EXPECT_EQ(wrong.status, 500);
    EXPECT_NE(wrong.text.find("getAdId.json"), std::string::npos);
    EXPECT_NE(wrong.text.find("line 2"), std::string::npos) << wrong.text;

    // The table written above is number 7 and therefore at index 6; its version is the 3 from the
    // file.
    EXPECT_EQ(Reply(server, "/Version/GetVersion", {{"deviceId", ""}})["versionList"][6],
              Json::parse(R"({"id":7,"version":3})"));
    // The fields are joined with "[spl]". The empty one at the end leaves the mark before it: 0,
    // "x" and "" become "0[spl]x[spl]".
    EXPECT_EQ(Reply(server, "/Version/GetMstData", {{"deviceId", ""}, {"type", "7"}})["dataList"],
              Json::parse(R"([{"id":5,"data":"0[spl]x[spl]","version":3,"need_app_ver":110}])"));
}

TEST(Server, TroublesOnDemand) {
    Server server;
    const std::string url = server.address() + "/News/GetNews";
    // Has letters that must be encoded on the way and the same name twice. The comparison at the
    // end shows that the server keeps the values, the repetition and the order.
    const Form form = {{"deviceId", "a b&c=1"}, {"list", "1"}, {"deviceId", ""}};
    server.Disturb("/News/*", {.status = 500});
    EXPECT_EQ(Ask(url, form).status, 500);
    EXPECT_TRUE(Ask(url, form).text.starts_with('{'));
    // The answer stops before its announced length, which curl reports as a partial file.
    server.Disturb("/News/*", {.cut = true});
    EXPECT_EQ(Ask(url, form).result, CURLE_PARTIAL_FILE);
    server.Disturb("/News/*", {.never = true});
    // The client gives up after 0.2 seconds, as this server wouldn't answer at all.
    EXPECT_EQ(Ask(url, form, 0.2).result, CURLE_OPERATION_TIMEDOUT);
    // The pattern ends in "*" and covers the paths under /News/; others are answered as usual.
    EXPECT_EQ(Ask(server.address() + "/Event/GetEvent", form).status, 200);
    server.Mend();
    const auto start = std::chrono::steady_clock::now();
    server.Disturb("/News/GetNews", {.delay = 0.2});
    EXPECT_EQ(Ask(url, form).status, 200);
    EXPECT_GE(std::chrono::steady_clock::now() - start, std::chrono::milliseconds(200));
    server.Mend();
    server.Answer("/News/GetNews", "[]\n");
    EXPECT_EQ(Ask(url, form).text, "[]\n");

    // All six questions to this path are recorded, including those that were cut off or not
    // answered. The seventh in the whole list is the one to /Event/GetEvent.
    ASSERT_EQ(server.requests("/News/GetNews").size(), 6u);
    EXPECT_EQ(server.requests("/News/GetNews")[5].form, form);
    EXPECT_EQ(server.requests().size(), 7u);
}

// Whoever still waits does not hold up the end, and the port is free again at once.
TEST(Server, StopsWhileOthersWait) {
    Server server;
    server.Disturb("*", {.never = true});
    // The question waits in a thread of its own, since no answer will come. The loop after it
    // makes sure that the server has the request before it is told to stop.
    std::thread waiting([&server] { Ask(server.address() + "/News/GetNews"); });
    while (server.requests().empty()) std::this_thread::yield();
    // Must return although a request is open, and must let that one go as well; otherwise the join
    // below would hang.
    server.Stop();
    waiting.join();
    EXPECT_EQ(Ask(server.address() + "/News/GetNews").result, CURLE_COULDNT_CONNECT);
    // Takes the same port at once, without waiting for the system to release it.
    Server next({.port = server.port()});
    EXPECT_EQ(Ask(next.address() + "/News/GetNews").status, 200);
    // The port is in use by a running server this time, and that has to be an error rather than a
    // second server at the same address.
    EXPECT_THROW(Server({.port = next.port()}), std::runtime_error);
}

}
