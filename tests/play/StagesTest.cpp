// Plays the stages of the main map as they are delivered. ./tools/balance tells more of them.
#include "Game.h"

#include "data/SaveData.h"
#include "engine/Files.h"
#include "engine/Random.h"
#include "play/StageModeManager.h"
#include "play/StagePlayer.h"
#include "play/TimeGauge.h"
#include "stage/Event1StageData.h"
#include "stage/StageData.h"

#include <algorithm>
#include <functional>
#include <regex>
#include <set>

namespace {
constexpr int kTogether = 10, kPlays = 3, kPatience = 3;

int Listed() {                                        // known before a game runs, so that tests can share the stages
    return int(std::ranges::count(Files::Read(Files::contentFolder() + "/stages/StageDataExtra.csv").value_or(""), '\n'));
}

// What a play needs, as a part of the moves or the time that the stage gives.
double Need(int stageNo, int play, bool& won) {
    Random::Seed(std::uint64_t(play) + 1);
    SaveData::instance->data.stageStars.assign(std::size_t(stageNo - 1), 3);
    SaveData::instance->data.chancePoint = 5;
    StagePlayer player(stageNo);
    StageModeManager& stage = player.stage;
    const int moves = stage.restTouchTotal;
    stage.restTouchTotal *= kPatience;
    stage.restTouch(stage.restTouchTotal);
    stage.timeGauge->maxTime *= kPatience;
    stage.timeGauge->Init();
    while (player.Move()) {
    }
    won |= stage.cleared;
    if (moves == 0) {                                  // against the clock it always takes all the time
        return 1;
    }
    return stage.cleared ? double(stage.restTouchTotal - stage.restTouchClear) / moves : kPatience;
}
}

class Stages : public testing::TestWithParam<int> {};

TEST_P(Stages, CanBeWonAndGrowHarder) {
    LoadScene("Start");
    StageData::Load();
    const int first = GetParam(), left = StageData::stageTotal() - first + 1;
    const int count = left < 2 * kTogether ? left : kTogether;             // the last ten take the rest along
    ASSERT_GE(count, kTogether);
    double need = 0;
    for (int stage = first; stage < first + count; stage++) {
        bool won = false;
        for (int play = 0; play < kPlays; play++) {
            need += Need(stage, play, won) / (count * kPlays);
        }
        EXPECT_TRUE(won) << "stage " << stage << " can't be won";
    }
    EXPECT_NEAR(need, 0.4 + 0.009 * first, 0.3) << "stages from " << first << " on: see docs/stages.md";
}
INSTANTIATE_TEST_SUITE_P(Ten, Stages, testing::Range(1, Listed() - kTogether + 2, kTogether));

namespace {
// The kind of play that is set, so many times, each with other luck.
void PlayAgain(int stageNo, int tries, const std::function<void(StagePlayer&)>& ended) {
    for (int play = 0; play < tries; play++) {
        Random::Seed(std::uint64_t(play) + 1);
        WorldManager::GetStageStars()->assign(std::size_t(stageNo - 1), 3);
        StagePlayer player(stageNo);
        while (player.Move()) {
        }
        ended(player);
    }
}
}

// Most boards of the events' maps are those of the main one in a mirror, with its limits. The others shall be no walls either.
TEST(EventMaps, HaveNoWall) {
    constexpr int kTables = 5, kTries = 4;
    LoadScene("Start");
    StageData::Load();
    const auto likeness = [](const StageFormat& stage) {
        std::string blocks = std::regex_replace(stage.blocks, std::regex("→"), "←");
        std::ranges::sort(blocks);
        return std::tuple(blocks, stage.touchTotal, stage.scoreTotal);
    };
    std::set<std::tuple<std::string, int, int>> known;
    for (const auto& stage : StageData::StageFormatData) {
        known.insert(likeness(*stage));
    }
    StageModeManager::SetKind(PlayKind::EventMap);
    SaveData::instance->data.chancePoint = 1000;
    for (Event1StageData::EventDataNo = 0; Event1StageData::EventDataNo < kTables; Event1StageData::EventDataNo++) {
        for (int stageNo = 1; stageNo <= Event1StageData::stageTotal(); stageNo++) {
            if (!known.insert(likeness(*WorldManager::GetStageData(stageNo - 1))).second) {
                continue;
            }
            int won = 0;
            PlayAgain(stageNo, kTries, [&](const StagePlayer& player) { won += player.stage.cleared; });
            EXPECT_GE(won, stageNo <= 10 ? kTries - 1 : 1) << "stage " << stageNo << " of table " << Event1StageData::EventDataNo;
        }
    }
}

// The lessons' first boards help on the main map only.
TEST(StarWorld, HasNoWallBehindItsEntrance) {
    constexpr int kTries = 5;
    LoadScene("Start");
    StageData::Load();
    StageModeManager::SetKind(PlayKind::StarWorld);
    SaveData::instance->data.chancePoint = 100;
    for (int stageNo : {5, 6, 7}) {
        int won = 0, secondStars = 0;
        PlayAgain(stageNo, kTries, [&](StagePlayer& player) {
            won += player.stage.cleared;
            secondStars += player.stage.cleared && player.FinalScore() >= player.stage.stage->star1;
        });
        EXPECT_GE(won, kTries - 1) << "stage " << stageNo;
        EXPECT_GT(secondStars, 0) << "stage " << stageNo;
    }
}

// After some losses a cat offers her help, and her window lies over the next play.
TEST(Stages, GoOnAfterEachLoss) {
    LoadScene("Start");
    StageData::Load();
    SaveData::instance->data.chancePoint = 5;
    SaveData::instance->data.stageStars.assign(11, 3);
    for (int play = 0; play < 4; play++) {
        StagePlayer player(12);
        player.stage.restTouch(1);
        while (player.Move()) {
        }
        EXPECT_TRUE(player.stage.resultFlag);
        EXPECT_EQ(player.stage.restTouch(), 0);
    }
}

TEST(BlocksThatBringTime, FallInOnlyAgainstTheClock) {
    LoadScene("Start");
    StageData::Load();
    for (auto [stageNo, timed] : {std::pair(15, true), {14, false}}) {
        Random::Seed(1);
        SaveData::instance->data.chancePoint = 5;
        StagePlayer player(stageNo);
        bool seen = false;
        while (player.Move()) {
            player.board.EachRow([&](const Block& block) { seen |= block.type() == BlockType::AddTime; });
        }
        EXPECT_EQ(seen, timed) << "stage " << stageNo;
    }
}
