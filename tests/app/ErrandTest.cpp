#include "App.h"

#include "app/Errand.h"
#include "app/MessageWindow.h"
#include "engine/Request.h"
#include "Trials.h"

using Velmora::Scenic::WWW::Json::URL;

namespace {
struct Anything {
    int eof = 0;
    FIELDS(Anything, eof)
};
}

// Whatever the player does while an answer is on its way: it is heard, and opens something only when it is still waited for.
TEST_F(App, AnAnswerFindsPlayersWhereTheyAre) {
    StartToTitle();
    Trials::ShutWindows();                       // it welcomes players
    SceneObject& made = SceneObject::Create("Other window");
    made.active(false);
    MessageWindow& other = made.AddComponent<MessageWindow>();
    std::vector<std::string> wanted;
    const auto ask = [&](const std::string& what) {
        Fetch<Anything>(URL::GetNews(), {{"what", what}}, [&wanted, what](Anything&, bool still) { wanted.push_back(what + (still ? " wanted" : "")); });
    };
    const struct {
        const char* meanwhile;
        std::function<void()> does;
        std::vector<std::string> heard;
        std::size_t asked;
    } cases[] = {
        {"waits", [] {}, {"news wanted"}, 1},
        {"taps once more", [&] { ask("news"); }, {"news wanted"}, 1},
        {"asks for something else", [&] { ask("votes"); }, {"news", "votes wanted"}, 2},
        {"opens a window", [&] { other.Open(); }, {"news"}, 1},
        {"opens a window, and taps once more", [&] { other.Open(), Steps(2), ask("news"); }, {"news wanted"}, 1},
        {"leaves", [] { SceneManager2::To("Title"); }, {"news"}, 1},
    };
    for (const auto& [meanwhile, does, heard, asked] : cases) {
        SCOPED_TRACE(meanwhile);
        wanted.clear();
        const std::size_t before = server.requests("/News/GetNews").size();
        Request::delay(120);
        ask("news");
        Steps(30);
        does();
        Request::delay(0);
        Steps(240);
        EXPECT_EQ(wanted, heard);
        EXPECT_EQ(server.requests("/News/GetNews").size(), before + asked);
        if (World::Find("Other window")) {
            other.CloseWhenOpened();
            Steps(60);
        }
    }
}

// On a way to another scene a mark turns, which takes all taps; the key Back gives the way up.
TEST_F(App, AWayToAnotherSceneCanBeGivenUp) {
    StartToTitle();
    Trials::ShutWindows();
    const SceneObject& mark = Find("MainManager/Way");
    int arrived = 0;
    for (const bool givesUp : {false, true}) {
        Request::delay(120);
        for (int taps = 0; taps < 2; taps++) {
            FetchWay<Anything>(URL::GetNews(), {}, [&](Anything&) { arrived++; });
        }
        Request::delay(0);
        Steps(10);
        EXPECT_FALSE(mark.active()) << "most answers come sooner";
        Steps(50);
        EXPECT_TRUE(mark.active());
        if (givesUp) {
            Press(Key::Back);
        }
        Steps(120);
        EXPECT_FALSE(mark.active());
        EXPECT_EQ(arrived, 1);
    }
    EXPECT_EQ(World::activeScene(), "Title");
}
