// All scenes by chance, over a slow net: what opens finds players where they are, and nothing gets stuck. `wander 3600` in a script plays an hour.
#include "App.h"

#include "engine/Random.h"
#include "shop/BoxWindow.h"
#include "social/PostManager.h"
#include "Trials.h"
#include "Wanderer.h"

namespace {
constexpr int kPlayers = 6, kMinutes = 3;
class Wanderers : public App, public testing::WithParamInterface<int> {};
}
INSTANTIATE_TEST_SUITE_P(, Wanderers, testing::Range(0, kPlayers));

TEST_P(Wanderers, AreNeverStuckNorCarriedOff) {
    StartToTitle();
    Trials::ShutWindows();
    SceneManager2::To("Cage");
    WaitForScene("Cage");
    Trials::HomeLevel(12);
    Trials::Stars(40, 3);
    Trials::Give(RewardCategory::Diamond, 0, 500);
    Trials::Give(RewardCategory::Coin, 0, 50000);
    Random::Seed(std::uint64_t(GetParam()));
    Wanderer player;
    for (int sale = 0; sale < 5 && World::activeScene() == "Cage" && !PostManager::Visiting(); sale++) {
        for (int copy = 0; copy < 4; copy++) {
            Trials::Give(RewardCategory::Goods, 300);
        }
        BoxWindow& box = Get<BoxWindow>("/Things");
        box.SetTab(RewardCategory::Goods, -1);
        box.SetMode("1");
        Steps(60);
        Tap("/Things/Frame/Content/List/Row/1");     // how many? Two hands find the slider, and all that shuts it
        Steps(60);
        player.Play(5 * 60);
    }
    for (int more = 0; more == 0 || (player.scenes <= 2 && more < 5); more++) {          // some like it at home
        player.Play(kMinutes * 60 * 60);
    }
    EXPECT_GT(player.scenes, 2);
    EXPECT_GT(player.taps, 40);
}
