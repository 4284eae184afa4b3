// The ways to ask the game's server, against the stand-in.
#include "Game.h"

#include "engine/Clock.h"
#include "engine/Request.h"
#include "net/JsonController.h"
#include "net/Service.h"
#include "net/URL.h"
#include "server/Server.h"

using namespace Velmora::Scenic::WWW::Json;

namespace {
struct NewsJson : Vm::Json::JsonBase {
    int count = 0;
    FIELDS(NewsJson, count)
};

class Screen : public Component {
public:
    inline static bool busy = false;             // as some features keep it
    Link<SceneObject> window;
    FIELDS(Screen, window)
};
COMPONENT(Screen)

struct Requests : testing::Test {
    Server server;
    Requests() { URL::hosts(server.address()); }
};
}

TEST_F(Requests, EndOnceInTheOrderOfTheirCallbacks) {
    using Status = Vm::Json::JsonConnectionStatus;
    const struct {
        const char* answer;
        Server::Trouble trouble;
        const char* heard;                       // by the two older layers
        JsonOperation::Status why;
        Status typed;                            // what the newest makes of it
    } cases[] = {
        {R"({"eof": true, "error": "", "count": 3})", {}, "success finally", JsonOperation::Status::Pending,
         Status::Success},
        {R"({"eof": true, "error": "full"})", {}, "success finally", JsonOperation::Status::Pending, Status::Failure},
        {"{}", {}, "success finally", JsonOperation::Status::Pending, Status::Failure},
        {"{count}", {}, "success finally", JsonOperation::Status::Pending, Status::Failure},
        {"{\"eof\": true}\n", {}, "failure finally", JsonOperation::Status::Pending, Status::JsonLack},
        {"[1, 2]", {}, "failure finally", JsonOperation::Status::Pending, Status::JsonLack},
        {"", {}, "failure finally", JsonOperation::Status::Pending, Status::JsonLack},
        {"{\"eof\": true}", {.status = 500}, "failure finally", JsonOperation::Status::WWWError, Status::WWWError},
        {"{\"eof\": true}", {.cut = true}, "failure finally", JsonOperation::Status::WWWError, Status::WWWError},
        {"{\"eof\": true}", {.never = true}, "failure finally", JsonOperation::Status::TimeOut, Status::TimeOut},
    };
    for (const auto& [answer, trouble, expected, why, typed] : cases) {
        SCOPED_TRACE(std::string(answer) + " " + std::to_string(trouble.status));
        server.Answer("/News/GetNews", answer);
        server.Disturb("/News/GetNews", trouble);
        Request::slow(trouble.never);
        std::string heard;
        auto hears = [&heard](const char* what) {
            return [&heard, what](JsonOperation& reply) {
                heard += heard.empty() ? what : std::string(" ") + what;
                EXPECT_EQ(reply.isComplete, heard.ends_with("finally"));
            };
        };
        auto operation = JsonManager::Create(URL::GetNews(), hears("success"), hears("failure"), hears("finally"));
        operation->Start();
        int typedSuccess = 0, typedFailure = 0;
        Vm::Json::JsonController<NewsJson> controller(
            URL::GetNews(), [&](NewsJson& news) { typedSuccess = news.count; }, [&] { typedFailure++; },
            {{"deviceId", "1"}});
        EXPECT_EQ(heard, "");
        Steps(1);
        if (trouble.never) {
            EXPECT_FALSE(operation->isComplete);
            Clock::Advance(TimeSpan::Seconds(30));
        }
        Steps(2);
        EXPECT_EQ(heard, expected);
        EXPECT_EQ(operation->status, why);
        EXPECT_EQ(controller.CurrentStatus(), typed);
        EXPECT_EQ(typedSuccess, typed == Status::Success ? 3 : 0);
        EXPECT_EQ(typedFailure, typed != Status::Success);
        server.Mend();
    }
}

// The server has done what it was asked for long before the phone hears of it, or never does.
TEST_F(Requests, HearLateOverASlowNet) {
    for (const auto& [delay, comes, heard] : {std::tuple(40, 40, JsonOperation::Mode::Success), {3000, 1800, JsonOperation::Mode::Failure}}) {
        Request::delay(delay);
        const std::size_t before = server.requests("/News/GetNews").size();
        const auto operation = JsonManager::Create(URL::GetNews());
        operation->Start();
        Request::delay(0);
        Steps(1);
        EXPECT_EQ(server.requests("/News/GetNews").size(), before + 1);
        Steps(comes - 3);
        EXPECT_FALSE(operation->isComplete) << delay;
        Steps(4);
        EXPECT_EQ(operation->mode, heard) << delay;
    }
}

TEST_F(Requests, AFieldWithoutAValueIsEmptyOrLeftOut) {
    const FormFields form{{"friendId", 0}, {"comment", nullptr}, {"name", "猫"}};
    JsonManager::Create(URL::SetComment(), form)->Start();
    Velm::JsonManager::Create(URL::SetComment(), form)->Start();
    Steps(1);
    auto sent = server.requests("/User/SetComment");
    ASSERT_EQ(sent.size(), 2u);
    std::sort(sent.begin(), sent.end(), [](auto& a, auto& b) { return a.form.size() > b.form.size(); });
    using Form = std::vector<std::pair<std::string, std::string>>;
    EXPECT_EQ(sent[0].form, (Form{{"friendId", "0"}, {"comment", ""}, {"name", "猫"}}));
    EXPECT_EQ(sent[1].form, (Form{{"friendId", "0"}, {"name", "猫"}}));
}

TEST_F(Requests, EndAsAFailureWhenTheirSceneGoes) {
    server.Disturb("/Friend/*", {.never = true});
    Request::slow(true);
    int later = 0;
    auto& object = SceneObject::Create("Screen");
    auto& screen = object.AddComponent<Screen>();
    Screen::busy = true;
    auto operation = Velm::JsonManager::Create(
        URL::VisitFriend2(), [&](JsonOperation&) { later++; },
        [&screen](JsonOperation&) {
            Screen::busy = false;
            screen.window->active(true);         // has gone already
        }, nullptr);
    operation->Start(screen);
    Steps(1);
    object.Destroy();
    EXPECT_FALSE(Screen::busy);
    EXPECT_TRUE(operation->isComplete);
    server.Mend();
    Request::slow(false);
    Steps(2);
    EXPECT_EQ(later, 0);
}

// Whoever stands before the server may answer in braces, too. That says nothing about what was asked.
TEST_F(Requests, AreAnsweredOnlyByWhatTheyAskFor) {
    auto& asker = SceneObject::Create("Screen").AddComponent<Screen>();
    for (const auto& [answer, answers] : {std::pair(R"({"count": 3})", true), {R"({"eof": true})", true}, {R"({"message": "busy"})", false}}) {
        server.Answer("/News/GetNews", answer);
        int heard = 0, failed = 0;
        Ask<NewsJson>(asker, URL::GetNews(), {}, [&](NewsJson&) { heard++; }, [&] { failed++; });
        Steps(2);
        EXPECT_EQ(heard, answers) << answer;
        EXPECT_EQ(failed, !answers) << answer;
    }
}

TEST_F(Requests, AnswerOnceThoughTheAnswerClosesWhoAsked) {
    server.Answer("/News/GetNews", R"({"count": 3})");
    server.Answer("/User/SetComment", "{count}");
    auto& object = SceneObject::Create("Screen");
    auto& other = SceneObject::Create("Other");
    int answers = 0, failures = 0;
    Ask<NewsJson>(object.AddComponent<Screen>(), URL::GetNews(), {}, [&](NewsJson& news) {
        answers += news.count;
        object.Destroy();
    }, [&] { failures++; });
    Ask<NewsJson>(other.AddComponent<Screen>(), URL::SetComment(), {}, [&](NewsJson&) { answers++; }, [&] { failures += 10; });
    Steps(2);
    EXPECT_EQ(answers, 3);
    EXPECT_EQ(failures, 10);
}

TEST_F(Requests, AnErrorInACallbackEndsNothingElse) {
    bool last = false, other = false;
    JsonManager::Create(URL::GetNews(), [](JsonOperation&) { throw std::runtime_error("careless"); }, nullptr,
                        [&](JsonOperation&) { last = true; })->Start();
    JsonManager::Create(URL::GetNews(), [&](JsonOperation&) { other = true; })->Start();
    ExpectError("careless");
    Steps(1);
    EXPECT_TRUE(last && other);
}

TEST_F(Requests, TheStatusFormHasItsFieldsInOrder) {
    Service::UserStatus status;
    status.playTime = 59.9;
    status.diamondNum = -1;
    auto sends = [&] {
        Service::UpdateUserStatus({}, status);
        Steps(1);
        std::string keys;
        const auto sent = server.requests("/user/updateUserStatus").back();
        for (const auto& [key, value] : sent.form) {
            keys += key + " ";
        }
        EXPECT_EQ(sent["user_state02"], "59");
        EXPECT_EQ(sent["user_state10"], "-1");
        EXPECT_EQ(sent["push_flag"], "0");
        return keys;
    };
    EXPECT_EQ(sends(), "app_ver device_id country_code user_state01 user_state02 user_state03 user_state04 "
                       "user_state05 user_state06 user_state07 user_state10 user_state11 user_state12 user_achieve "
                       "user_event "
                       "user_difficult user_items push_flag comment extension_floor ");
    status.userName = "Momo";
    status.eventId = status.strokeNum = status.eatNum = status.catId = status.bedId = 1;
    EXPECT_EQ(sends(), "app_ver device_id country_code user_name user_state01 user_state02 user_state03 user_state04 "
                       "user_state05 user_state06 user_state07 user_state08 user_state10 user_state11 user_state12 "
                       "user_state13 user_state14 user_achieve user_event user_difficult user_items push_flag comment "
                       "extension_floor icon_id user_level ");
}

TEST(Hosts, OneAddressOrThree) {
    URL::hosts("http://127.0.0.1:8080/");
    EXPECT_EQ(URL::GuildTop(), "http://127.0.0.1:8080/guild_2/top");
    EXPECT_EQ(URL::AssetBundle(), "http://127.0.0.1:8080/Purrloft/AssetBundles/Android/");
    URL::hosts("main.example https://common.example files.example");
    EXPECT_EQ(URL::Account("Login"), "https://main.example/Account/Login");
    EXPECT_EQ(URL::LoginParadise(), "https://common.example/Paradise/Login");
    EXPECT_EQ(URL::AssetBundle(), "https://files.example/Purrloft/AssetBundles/Android/");
}
