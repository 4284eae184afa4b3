// Stages by chance, with fingers, tools, the cat, pauses and calls at any moment: nothing that counts gets lost.
// ./tools/restless plays thousands of them.
#include "Stage.h"

#include "data/SaveData.h"
#include "engine/Random.h"
#include "play/RestlessPlayer.h"
#include "stage/StageData.h"

namespace {
constexpr int kPlayers = 8, kSteps = 40 * 60;
constexpr struct {
    PlayKind kind;
    int stage;
} kBoards[] = {{PlayKind::Map, 21}, {PlayKind::Map, 62},             // ribbons
               {PlayKind::Map, 12}, {PlayKind::Map, 23},             // toys
               {PlayKind::Map, 76}, {PlayKind::Map, 98},             // black holes
               {PlayKind::Map, 55}, {PlayKind::Battle, 1}};          // a clock; a rival
class Restless : public testing::TestWithParam<int> {};
}
INSTANTIATE_TEST_SUITE_P(, Restless, testing::Range(0, kPlayers));

TEST_P(Restless, PlayersLoseNothing) {
    LoadScene("Start");
    StageData::Load();
    for (const auto& [kind, stage] : kBoards) {
        const int seed = stage * kPlayers + GetParam();
        SCOPED_TRACE(ToText(kind) + " " + std::to_string(stage) + ", seed " + std::to_string(seed));
        Random::Seed(std::uint64_t(seed));
        StageModeManager::SetKind(kind);
        RestlessPlayer::GetReady();
        SaveData::instance->data.chancePoint = 5;
        ASSERT_EQ(RestlessPlayer(BlockPlayer::Open(stage)).Play(kSteps), "");
    }
}

TEST_P(Restless, PlayersLoseNothingOnBoardsWithEverything) {
    LoadScene("Start");
    const auto boards = BlockPlayer::BoardsOfEverything();
    for (std::size_t i = std::size_t(GetParam()); i < boards.size(); i += kPlayers) {
        SCOPED_TRACE(boards[i]);
        Random::Seed(i);
        RestlessPlayer::GetReady();
        ASSERT_EQ(RestlessPlayer(BlockPlayer::Open(boards[i], 5)).Play(kSteps), "");
    }
}
