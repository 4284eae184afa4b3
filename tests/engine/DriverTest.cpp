// Scripts that play the game, and the pace at which it runs.
#include "Game.h"

#include "engine/Collider.h"
#include "engine/Game.h"
#include "engine/Log.h"
#include "engine/MainLoop.h"
#include "engine/Pace.h"
#include "engine/Panel.h"
#include "engine/Script.h"

#include <SDL.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <cstring>
#include <random>

namespace {
struct Coin {
    int worth = 1;
    std::string mint = "town";
    FIELDS(Coin, worth, mint)
};
}

class Purse : public Component {
public:
    // Counts the steps this purse has lived through, so the tests can compare it with the steps
    // waited: after wait 3 it is 3, and the 60 steps waited during a pause add nothing.
    void OnStep() override { age++; }
    // Pauses and resumes are written into one string, so a test sees both their order and whether
    // one came twice.
    void OnPause() override { rests += "pause "; }
    void OnResume() override { rests += "resume "; }
    // The argument arrives as text, quoted in the script or not, and stoi throws if it doesn't
    // begin with a number. The new coin keeps the default mint.
    void Add(const std::string& worth) { coins.push_back({std::stoi(worth)}); }
    void Lose() { throw std::runtime_error("lost"); }

    Coin first;
    std::vector<Coin> coins;
    Link<Purse> other;
    int age = 0;
    std::string rests;
    // A script reaches a field by the name listed here, while rests is left out and is read by the
    // tests directly.
    FIELDS(Purse, first, coins, other, age)
    CALLS(Purse, Add, Lose)
};
COMPONENT(Purse)

namespace {
// What ends the script, without the name of the script; "" when it runs to its end.
std::string Play(const std::string& script) {
    // Only a ScriptError becomes text; anything else that is thrown leaves Play and fails the test
    // that called it.
    try {
        Script::Run(script, "test");
    } catch (const ScriptError& error) {
        return error.what();
    }
    return "";
}

TEST(Script, ReadsAndSetsWhatStandsInTheScene) {
    // Room is created first, as the parent, which gives the path Room/Bag. A second purse stands
    // in Other, yet "set Purse" must reach this one, as the check of first.worth shows.
    auto& purse = SceneObject::Create("Bag", &SceneObject::Create("Room")).AddComponent<Purse>();
    SceneObject::Create("Other").AddComponent<Purse>();
    EXPECT_EQ(Play(R"(
        wait 3                                  # a comment
        expect "Room/Bag" age 3
        call Room/Bag Add "5"
        call Room/Bag Add 7
        set Purse first.worth 12
        set Room/Bag coins.1.mint "the \"old\" one"
        set Room/Bag Purse.other /Other
        set Room/Bag at "[3, 4.5]"
        expect Room/Bag at "[3,4.5,0]"
        expect Room/Bag coins.1.worth 7.00001
        clock +36h
        clock +30m
        pause
        wait 60
        resume
        wait 1
        expect Room/Bag age 4
    )"), "");
    // The list counts from 0, so coins.1 is the coin of the second Add, worth 7. Expecting 7.00001
    // for it passes because numbers are compared with a small tolerance.
    EXPECT_EQ(purse.first.worth, 12);
    EXPECT_EQ(purse.first.mint, "town");
    EXPECT_EQ(purse.coins[1].mint, "the \"old\" one");
    EXPECT_EQ(purse.coins[0].worth, 5);
    EXPECT_EQ(purse.other, &Get<Purse>("Other"));
    // The two clock lines add 36 h 30 min. The script also waits 3 + 60 + 1 = 64 steps, which at
    // sixty a second is a little over one second.
    EXPECT_EQ(Clock::Now().Text("dd HH:mm:ss"), "03 00:30:01");
}

TEST(Script, NamesWhatAFingerWouldTouch) {
    auto& page = SceneObject::Create("Page");
    page.AddComponent<Panel>();
    // A stamp 50 high reaches 25 to either side of its middle: with the middle at 240 400, the
    // point 40 further on is outside, and nothing else there can be touched.
    SceneObject::Create("Stamp", &page).AddComponent<Collider>().size = {50, 50, 0};
    testing::internal::CaptureStdout();
    EXPECT_EQ(Play("what 240 400\nwhat 240 440"), "");
    EXPECT_EQ(testing::internal::GetCapturedStdout(), "240 400: /Page/Stamp\n240 440: nothing\n");
}

TEST(Script, EndsWithTheLineThatFailed) {
    SceneObject::Create("Bag").AddComponent<Purse>();
    // Each text need only occur somewhere in the message. The first script begins with an empty
    // line and fails at test:2, so empty lines are counted too. It needs age 0 and therefore
    // stands before the case that waits 3600 steps, since all cases share one bag.
    const std::pair<const char*, const char*> cases[] = {
        {"\nexpect Bag age 1", "test:2: expect Bag age 1\n  Bag age is \"0\", not \"1\""},
        {"exepct Bag age 0", "there is no such command; did you mean \"expect\"?"},
        {"show Bga age", "nothing stands at Bga; did you mean \"Bag\"?"},
        {"show Bag agee", "/Bag has no field \"agee\"; did you mean \"age\"?"},
        {"show Bag first.wroth", "there is no \"wroth\"; did you mean \"worth\"?"},
        {"set Bag first.worth much", "a number is expected"},
        {"set Bag coins.0.worth 1", "the list has no item 0"},
        {"call Bag Ad", "nothing at Bag answers Ad; did you mean \"Add\"?"},
        {"call Bag", "something is missing at the end of the line"},
        {"wait 1 2", "\"2\" is too much"},
        {"wait 99999999999", "\"99999999999\" is no number of steps"},
        {"tap 3 abc", "\"abc\" is no number"},
        {"show \"Bag age", "a quotation mark is missing"},
        {"wait until scene Title", "waited 3600 steps for scene Title"},
        {"clock +2", "a time is"},
    };
    for (auto [script, error] : cases) {
        EXPECT_NE(Play(script).find(error), std::string::npos) << script << " ended with: " << Play(script);
    }
    // The error has to be announced before the call that logs it. The script then stops at the
    // line that caused it, so kill is not reached.
    ExpectError("/Bag Lose: lost");
    EXPECT_EQ(Play("call Bag Lose\nkill"), "test:1: call Bag Lose\n  the game logged an error: /Bag Lose: lost");
}

TEST(Script, QuitsInTheGamesOwnWay) {
    int left = 3;
    auto& object = SceneObject::Create("Farewell").AddComponent<Purse>();
    // The handler doesn't quit at once but starts a routine that takes three frames. Play may
    // return only after that, which left == 0 proves.
    Game::onClose([&] {
        object.StartRoutine([&]() -> Routine {
            for (; left > 0; left--) {
                co_await NextFrame();
            }
            Game::Quit();
        });
    });
    EXPECT_EQ(Play("quit\nthis line is never read"), "");
    EXPECT_EQ(left, 0);
}

TEST(Script, FailsWhenTheGameEndsBeforeItsLastLine) {
    // The signal must be heard before it is raised, for by default SIGTERM ends the whole test
    // process.
    Game::HearSignals();
    raise(SIGTERM);
    // After the game's end a script may still hold empty lines, comments and quit. An expect left
    // over is an error, and the message names the line during which the game ended.
    EXPECT_EQ(Play("wait 60\n\n  # the game is gone\nquit"), "");
    EXPECT_EQ(Play("wait 60\nexpect Bag age 1"), "test:1: wait 60\n  the game has ended before this line");
}

TEST(Script, EndsInTheGamesOwnWayWhenTheTerminalIsClosed) {
    for (const int signal : {SIGHUP, SIGINT, SIGTERM}) {
        // A child process takes the signal, because the handler ends it with _exit. Code 7 means
        // the game closed in its own way, 1 that the script ran through, 2 that it failed.
        const pid_t game = Fork();
        if (game == 0) {
            std::signal(signal, SIG_DFL);        // whoever started the tests may have had it ignored
            Game::HearSignals();
            Game::onClose([] { _exit(7); });
            // By default SIGPIPE kills a process. Here it has to pass without effect, or WIFEXITED
            // would be false.
            raise(SIGPIPE);
            raise(signal);
            _exit(Play("wait 2").empty() ? 1 : 2);
        }
        int status = 0;
        waitpid(game, &status, 0);
        EXPECT_TRUE(WIFEXITED(status) && WEXITSTATUS(status) == 7) << strsignal(signal);
    }
}

TEST(Window, PausesWhileItIsMinimisedAndClosesTheGamesOwnWay) {
    auto& purse = SceneObject::Create("Bag").AddComponent<Purse>();
    int frames = 0;
    purse.StartRoutine([&]() -> Routine {
        for (;; frames++) {
            co_await EndOfFrame();
        }
    });
    SDL_InitSubSystem(SDL_INIT_VIDEO);
    auto happens = [](SDL_WindowEventID what) {
        SDL_Event event{};
        event.type = SDL_WINDOWEVENT;
        // SDL keeps the window event in a single byte, hence the cast. Pushing copies the event,
        // so the local one may go.
        event.window.event = std::uint8_t(what);
        SDL_PushEvent(&event);
    };
    happens(SDL_WINDOWEVENT_SHOWN);                 // as every window says when it opens
    happens(SDL_WINDOWEVENT_HIDDEN);
    happens(SDL_WINDOWEVENT_MINIMIZED);
    MainLoop::Show();
    Steps(5);
    // Hidden and minimised are two events but one pause; restored and shown are likewise one
    // resume.
    EXPECT_EQ(purse.rests, "pause ");
    EXPECT_EQ(purse.age, 0);
    EXPECT_EQ(frames, 0);
    happens(SDL_WINDOWEVENT_RESTORED);
    happens(SDL_WINDOWEVENT_SHOWN);
    MainLoop::Show();
    Steps(5);
    EXPECT_EQ(purse.rests, "pause resume ");
    EXPECT_EQ(purse.age, 5);
    EXPECT_EQ(frames, 5);

    bool asked = false;
    // The handler only takes note and doesn't call Quit, so the game has been asked to close but
    // isn't quitting.
    Game::onClose([&] { asked = true; });
    SDL_Event event{};
    event.type = SDL_QUIT;
    SDL_PushEvent(&event);
    MainLoop::Show();
    EXPECT_TRUE(asked);
    EXPECT_FALSE(Game::quitting());
}

TEST(Pace, GivesSixtyStepsASecondOnAnyScreen) {
    std::mt19937 chance(1);
    for (double rate : {30.0, 59.0, 60.0, 61.0, 75.0, 144.0, 1000.0}) {
        Pace pace;
        pace.screenRate(rate);
        // Within two percent of 60, each frame is one step, however unevenly the frames come: at
        // 59 that makes 590 steps in ten seconds. At other rates time decides, so 1440 frames at
        // 144 still make 600.
        bool counts = rate >= 58.8 && rate <= 61.2;
        int steps = 0, most = 0, least = 9;
        for (int i = 0; i < int(rate) * 10; i++) {
            double tremble = std::uniform_real_distribution(-0.3, 0.3)(chance);
            int now = pace.Steps((1 + (counts ? tremble : 0)) / rate);
            steps += now;
            most = std::max(most, now);
            least = std::min(least, now);
        }
        EXPECT_NEAR(steps, counts ? rate * 10 : 600, 1) << rate;
        if (counts) {
            EXPECT_EQ(most, 1) << rate;
            EXPECT_EQ(least, 1) << rate;
        }
    }
    Pace pace;
    // Three seconds would be 180 steps. The next call gives 1 again, so the lost ones are not kept
    // for later.
    EXPECT_EQ(pace.Steps(3), 5);                 // a hitch: five are caught up, the rest is lost
    EXPECT_EQ(pace.Steps(1.0 / 60), 1);
    pace.screenRate(60);
    int runaway = 0;                             // a driver that doesn't hold frames back must not speed the game up
    for (int i = 0; i < 1000; i++) {
        runaway += pace.Steps(0.001);
    }
    // A thousand frames of 1 ms are one second, thus 60 steps, although the screen claims a rate
    // at which each frame would be a step.
    EXPECT_NEAR(runaway, 60, 1);
}
}
