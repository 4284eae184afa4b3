// Plays the fifty stages of the main map as they are delivered. ./tools/balance tells more of them.
#include "Game.h"

#include "data/SaveData.h"
#include "engine/Random.h"
#include "play/StageModeManager.h"
#include "play/StagePlayer.h"
#include "stage/StageData.h"

namespace {
constexpr int kTotal = 50, kTogether = 10, kPlays = 2, kPatience = 3;

// Moves that a play needs, as a part of those that the stage gives.
double Need(int stageNo, int play, bool& won) {
    Random::Seed(std::uint64_t(play) + 1);
    SaveData::instance->data.stageStars.assign(std::size_t(stageNo - 1), 3);
    SaveData::instance->data.chancePoint = 5;
    StagePlayer player(stageNo);
    StageModeManager& stage = player.stage;
    const int moves = stage.restTouchTotal;
    stage.restTouchTotal *= kPatience;
    stage.restTouch(stage.restTouchTotal);
    while (player.Move()) {
    }
    won |= stage.cleared;
    if (moves == 0) {                                  // against the clock
        return stage.cleared ? 0.8 : 1.2;
    }
    return stage.cleared ? double(stage.restTouchTotal - stage.restTouchClear) / moves : kPatience;
}
}

class Stages : public testing::TestWithParam<int> {};

TEST_P(Stages, CanBeWonAndGrowHarder) {
    LoadScene("Start");
    StageData::Load();
    ASSERT_EQ(StageData::stageTotal(), kTotal);
    const int first = GetParam();
    double need = 0;
    for (int stage = first; stage < first + kTogether; stage++) {
        bool won = false;
        for (int play = 0; play < kPlays; play++) {
            need += Need(stage, play, won) / (kTogether * kPlays);
        }
        EXPECT_TRUE(won) << "stage " << stage << " can't be won";
    }
    EXPECT_NEAR(need, 0.45 + 0.014 * first, 0.25) << "stages from " << first << " on: see docs/stages.md";
}
INSTANTIATE_TEST_SUITE_P(Ten, Stages, testing::Range(1, kTotal, kTogether));
