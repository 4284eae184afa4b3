// All scenes by chance, over a slow net: what opens finds players where they are, and nothing gets stuck. `wander 3600` in a script plays an hour.
#include "App.h"

#include "engine/Random.h"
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
    player.Play(kMinutes * 60 * 60);
    EXPECT_GT(player.scenes, 2);
    EXPECT_GT(player.taps, 40);
}
