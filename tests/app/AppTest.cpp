// From the icon to the title and out again: what a player finds after being away, and what the game has done before it
// lets anybody go.
#include "App.h"

#include "app/MainManager.h"
#include "app/MessageWindow.h"
#include "app/Spotlight.h"
#include "engine/Button.h"
#include "engine/Collider.h"
#include "engine/Device.h"
#include "engine/Game.h"
#include "engine/Image.h"
#include "engine/Label.h"
#include "engine/Preferences.h"
#include "engine/Random.h"

#include <set>

namespace {
std::vector<int> Reminders() {
    std::vector<int> seconds;
    for (const auto& one : TestDevice::Current().notifications) {
        seconds.push_back(one.seconds);
    }
    return seconds;
}
}

TEST_F(App, LeadsToTheTitleAndAsksBeforeItQuits) {
    Start();
    Steps(1);
    EXPECT_EQ(World::activeScene(), "Start");
    WaitForScene("AssetBundleLoad");
    WaitForScene("Title");
    EXPECT_EQ(Player().data.loginTotal, 1);
    EXPECT_TRUE(server.requests("/User/SendCrashLog").empty());            // the first start of all
    WaitUntilShown("Notice/Frame");
    Steps(30);
    Tap("Notice/Frame/Content/Yes");
    Steps(30);
    Tap("More");
    EXPECT_EQ(TestDevice::Current().links.size(), 1u) << "the makers' page, while they have no other game";
    Press(Key::Back);
    Steps(30);
    Tap("Quit/Frame/Content/No");
    EXPECT_FALSE(Game::quitting());
    Steps(30);
    Press(Key::Back);
    Steps(30);
    Tap("Quit/Frame/Content/Yes");
    EXPECT_TRUE(Game::quitting());
}

TEST_F(App, LeadsToAnotherGameOfTheMakersWhereThereIsOne) {
    for (int game = 1; game <= 10; game++) {
        const std::string folder = "/Purrloft/Icon/Icon_" + std::to_string(game);
        server.Answer(folder + "/url.txt", "https://other.example/\n");
        server.Answer(folder + "/icon.png", Image(8, 8).Png());
    }
    StartToTitle();
    WaitUntilShown("Notice/Frame");
    Steps(30);
    Tap("Notice/Frame/Content/Yes");
    Steps(30);
    Tap("More");
    EXPECT_EQ(TestDevice::Current().links, std::vector<std::string>{"https://other.example/"});
}

TEST_F(App, AsksTheServerInItsLanguageFromTheFirstQuestionOn) {
    Preferences::SetInt("Setting_Language_Init_Flag_Key", 1);              // not the first start
    Preferences::SetText("Language0", "Japanese");
    Start();
    WaitForScene("Title");
    for (const auto& request : server.requests()) {
        EXPECT_EQ(request.language, "ja") << request.path;
    }
}

TEST_F(App, GivesHeartsForTheTimeAwayOnce) {
    StartToTitle();
    PlayerRecord& data = Player().data;
    const struct {
        const char* what;
        float timer;
        int hearts;
        double away;
        float timerThen;
        int heartsThen;
    } cases[] = {
        {"two come", 1000, 3, 3540, 1060, 5},
        {"one was missing", 1000, 4, 3540, 1800, 5},
        {"not yet", 1000, 3, 999, 1, 3},
        {"less than a second", 1000, 3, 0.9, 1000, 3},
        {"years", 1000, 0, 1e8, 1800, 5},
        {"more than enough hearts", 1000, 9, 3540, 1800, 9},
        {"the clock was set back", 1000, 3, -5000, 1000, 3},
    };
    for (const auto& one : cases) {
        SCOPED_TRACE(one.what);
        data.addChanceTimer = one.timer;
        data.chancePoint = one.hearts;
        data.dustTimer = 9000;
        Game::Pause();
        Clock::Advance(TimeSpan::Seconds(one.away));
        Game::Resume();
        MainManager::instance->InitChancePoint();                          // the same absence a second time
        EXPECT_NEAR(data.addChanceTimer, one.timerThen, 1);
        EXPECT_EQ(data.chancePoint, one.heartsThen);
        EXPECT_NEAR(data.dustTimer, std::clamp(9000 - one.away, 0.0, 9000.0), 1);
    }
}

// The process ends while the game is in the background, as on a phone that needs the room.
TEST_F(App, KeepsEverythingWhenItIsKilledInTheBackground) {
    StartToTitle();
    Player().data.coinNum = 777;
    Player().data.chancePoint = 2;
    Player().data.addChanceTimer = 100;
    Player().loginStrokeNum = 3;
    Steps(600);                                                            // ten seconds of play
    Game::Pause();
    World::Clear();
    Clock::Advance(TimeSpan::Minutes(5));
    Game::Resume();
    StartToTitle();
    EXPECT_EQ(Player().data.coinNum, 777);
    EXPECT_EQ(Player().data.chancePoint, 3);
    EXPECT_NEAR(Player().data.playTime, 10, 6);
    EXPECT_EQ(server.requests("/history/insertUserLogin")[0]["user_value01"], "3");
    EXPECT_EQ(server.requests("/User/SendCrashLog").size(), 1u);           // so soon after the last start
}

TEST_F(App, RemindsOfWhatIsReadyWhileItIsAway) {
    StartToTitle();
    PlayerRecord& data = Player().data;
    data.chancePoint = 2;
    data.addChanceTimer = 100;
    data.pushNotificationFlag = true;
    data.babyRestTime = 50;
    Game::Pause();
    EXPECT_EQ(Reminders(), (std::vector{3700, 259200, 604800, 50}));
    EXPECT_EQ(TestDevice::Current().notifications[0].text, "Your hearts are full again!");
    Game::Resume();
    EXPECT_EQ(Reminders(), std::vector<int>());
    data.notificationFlag = true;                                          // this switch means off
    data.pushNotificationFlag = data.babyNotificationFlag = false;
    MainManager::instance->ApplicationQuit();
    EXPECT_EQ(Reminders(), std::vector<int>());
    EXPECT_TRUE(Game::quitting());
}

TEST_F(App, RemindsAlsoWhoGivesUpWithoutASignal) {
    server.Disturb("/Purrloft/AssetBundles/*", {.status = 500});
    Start();
    Player().data.pushNotificationFlag = true;
    WaitUntilShown("Failed/Frame/Content/No");
    Steps(30);
    Tap("Failed/Frame/Content/No");
    EXPECT_TRUE(Game::quitting());
    EXPECT_EQ(Reminders(), (std::vector{259200, 604800}));
}

// A challenge is one of the later stages that the player knows with three stars, and another one each time.
TEST_F(App, DrawsAnotherChallengeEachTime) {
    LoadScene("Start");
    PlayerRecord& data = Player().data;
    const struct {
        std::vector<int> stars;
        int before;
        std::vector<int> then;
    } cases[] = {
        {{3, 3, 3, 3, 3, 3, 3, 3, 3, 3}, 4, {4}}, {{3, 3, 3, 3, 3, 3, 3, 3, 3, 3, 3, 3}, 11, {12}},
        {{3, 3, 3, 3, 3, 3, 3, 3, 3, 3, 2, 3}, 12, {12}}, {{1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 3, 1, 3, 3}, 13, {11, 14}},
    };
    for (const auto& one : cases) {
        data.stageStars = one.stars;
        std::set<int> drawn;
        for (int i = 0; i < 30; i++) {
            data.challengeStageId = one.before;
            MainManager::instance->SetChallengeStage();
            drawn.insert(data.challengeStageId);
        }
        EXPECT_EQ(std::vector(drawn.begin(), drawn.end()), one.then);
        EXPECT_EQ(data.challengeStageTimer, 1800);
    }
}

TEST_F(App, AsksInItsOwnWindowsWhereTheDeviceHasNone) {
    StartToTitle();
    Steps(60);
    Device::Dialogs& dialogs = *Device::dialogs;
    auto asks = [&](const std::string& title, const std::string& message, const std::vector<std::string>& answers) {
        Device::Question question{title, message, {}};
        for (const std::string& answer : answers) {
            question.choices.push_back({answer, Call{Find("Notice"), "Open"}, "https://purrloft.test/" + answer});
        }
        dialogs.Ask(std::move(question));
    };
    asks("Exit the app?", "The cats will wait for you.", {"Yes", "More games", "No"});
    asks("", "", {"1", "2", "3", "4", "5", "6"});
    Steps(40);
    Tap("Dialogs/Question/Frame/Content/2");
    Steps(60);                                   // the second question waits for the end of the first
    Expect("Dialogs/Question/Frame/Content/1/Label", "text", "1");
    Tap("Dialogs/Question/Frame/Content/6");
    Steps(60);
    EXPECT_EQ(TestDevice::Current().links,
              (std::vector<std::string>{"https://purrloft.test/More games", "https://purrloft.test/6"}));
    EXPECT_FALSE(Find("Dialogs/Question/Frame").activeInHierarchy());
    dialogs.ShowProgress("Please wait", "Something goes on.");
    Steps(40);
    EXPECT_TRUE(Find("Dialogs/Progress/Frame").activeInHierarchy());
    dialogs.CloseProgress();
    Steps(40);
    EXPECT_FALSE(Find("Dialogs/Progress/Frame").activeInHierarchy());
}

// Whatever is touched, held, turned round or left alone: nothing breaks, and there is always a way on.
TEST_F(App, BearsAnyFinger) {
    const auto waysOn = [] {                     // a button, or what a lesson lights up
        const auto lit = [](const Link<Spotlight>& light) { return light->lit().has_value(); };
        return std::ranges::any_of(World::FindComponents<Spotlight>(), lit) || std::ranges::any_of(World::FindComponents<Button>(), [](const Link<Button>& button) {
            const Collider* there = Picking::At(Picking::ToScreen(button->object()));
            return button->usable() && there && &there->object() == &button->object();
        });
    };
    StartToTitle();
    for (int i = 0; i < 2000; i++) {
        SCOPED_TRACE(World::activeScene() + " " + std::to_string(i));
        Player().data.chancePoint = 5;
        if (auto& quit = Get<MessageWindow>("MainManager/Quit"); quit.openFlag()) {
            quit.CloseWhenOpened();
            Steps(40);
        }
        const auto answering = World::FindComponents<Collider>();
        const Vec2 any{Random::Range(0.0f, kScreenWidth), Random::Range(0.0f, kScreenHeight)};
        const Vec2 at = i % 2 || answering.empty()
                            ? any : Picking::ToScreen(answering[std::size_t(Random::Range(0, int(answering.size())))]->object());
        const auto cross = std::ranges::find_if(answering, [](const Link<Collider>& each) {
            return each->object().name == "Close" && Picking::At(Picking::ToScreen(each->object())) == each;
        });
        if (i % 10 == 7 && cross != answering.end()) {         // who is lost in windows closes one
            Tap(Picking::ToScreen((*cross)->object()));
        } else if (i % 10 == 0) {
            Drag(at, any);
        } else if (i % 50 == 1) {
            Press(Key::Back);
        } else {
            Tap(at);
        }
        Steps(Random::Range(0, 30));
        if (i % 20 == 0) {
            WaitUntil(waysOn, "a way on");
        }
    }
    EXPECT_FALSE(Game::quitting());
}

TEST_F(App, TellsByItselfThatNoHeartIsLeftWhereTheServerWantsIt) {
    server.Answer("/user/loadAdStatus", R"({"adList": [{"id": 22, "percentage": 100}], "eof": true, "error": ""})");
    StartToTitle();
    Player().data.chancePoint = 0;
    LoadScene("Cage");
    Steps(60);
    EXPECT_EQ(Get<Label>("NoLifeWindow/Frame/Ribbon/Title").text(), "No Life!!");
}
