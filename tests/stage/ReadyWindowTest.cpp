#include "Game.h"
#include "data/SaveData.h"
#include "puzzle/BlockManager.h"
#include "puzzle/BlockPlayer.h"
#include "stage/ReadyWindow.h"
#include "stage/StageData.h"
#include "stage/StageGoals.h"
#include "stage/WorldManager.h"

namespace {
PlayerRecord& Player() { return SaveData::instance->data; }

// A player with these stars before the window.
ReadyWindow& Open(std::vector<int> stars, int same = 0, int challenge = 0) {
    LoadScene("Start");
    StageData::Load();
    Player().stageStars = std::move(stars);
    Player().challengeStageId = challenge;
    ReadyWindow::SameStage = same;
    ReadyWindow::MoveOldStage = 0;
    LoadScene("Stage");
    Steps(60);
    return Get<ReadyWindow>("ReadyWindow");
}
bool Plays() { return Find("/stageObject").active(); }
}

TEST(ReadyWindow, ShowsTheStageAndTheWaysToOthers) {
    const struct {
        const char* what;
        std::vector<int> stars;
        int same, challenge;
        int shown, older, challenged;                  // 0: not offered
        bool browse;
    } cases[] = {{"a new player", {}, 0, 0, 1, 0, 0, false},
                 {"all stars so far", {3, 3}, 0, 0, 3, 0, 0, false},
                 {"one stage lacks stars", {3, 2, 3}, 0, 0, 4, 2, 0, false},
                 {"several do", {1, 3, 2, 1}, 0, 2, 5, 1, 2, true},
                 {"an older one again", {3, 3, 1, 3}, 3, 4, 3, 5, 5, false},
                 {"the challenge again", {3, 3, 1, 3}, 4, 4, 4, 5, 5, false},
                 {"the newest again", {3, 3, 1, 3}, 5, 0, 5, 3, 0, false},
                 {"everything cleared", std::vector<int>(50, 3), 0, 0, 50, 0, 0, false},
                 {"only the last one lacks stars", [] { std::vector<int> all(50, 3); all.back() = 1; return all; }(), 0,
                  0, 50, 0, 0, false}};
    for (const auto& one : cases) {
        SCOPED_TRACE(one.what);
        ReadyWindow& window = Open(one.stars, one.same, one.challenge);
        EXPECT_EQ(window.stageNo, one.shown);
        EXPECT_EQ(WorldManager::GetStageNumber(), one.shown);
        EXPECT_EQ(window.oldStageObject->active() ? window.oldStageNo : 0, one.older);
        EXPECT_EQ(window.challengeStageObject->active() ? window.challengeStageNo : 0, one.challenged);
        EXPECT_EQ(window.oldMoveLeftButton->active() && window.oldMoveRightButton->active(), one.browse);
        EXPECT_FALSE(Plays());
    }
}

TEST(ReadyWindow, LeadsToOlderStagesAndBack) {
    ReadyWindow& window = Open({1, 3, 2, 1, 3, 2}, 0, 5);
    window.EndPaper();
    std::vector<int> offered;
    for (int i = 0; i < 4; i++, window.OldMoveRight()) {
        offered.push_back(window.oldStageNo);
    }
    EXPECT_EQ(offered, (std::vector{1, 3, 4, 6}));
    EXPECT_EQ(window.oldStageNo, 1);
    window.OldMoveLeft();
    Tap("Older/Number");
    EXPECT_EQ(window.stageNo, 6);
    Tap("Challenge/Number");                           // any of the two leads back
    EXPECT_EQ(window.stageNo, 7);
    EXPECT_EQ(window.oldStageNo, 6);
    Tap("Challenge/Number");
    EXPECT_EQ(window.stageNo, 5);
    Tap("Content/Play");
    EXPECT_TRUE(Plays());
    EXPECT_EQ(WorldManager::GetStageNumber(), 5);
}

TEST(ReadyWindow, PlayCostsAHeartUnlessItIsFree) {
    const struct {
        int hearts;
        float freeSeconds;
        bool plays;
        int left;
    } cases[] = {{2, 0, true, 1}, {1, 0, true, 0}, {0, 0, false, 0}, {3, 60, true, 3}, {0, 60, true, 0}};
    for (const auto& one : cases) {
        SCOPED_TRACE(one.hearts);
        Open({});
        Player().chancePoint = one.hearts;
        Player().stageFreeTimer = one.freeSeconds;
        Tap("Content/Play");
        Steps(60);
        EXPECT_EQ(Plays(), one.plays);
        EXPECT_EQ(Player().chancePoint, one.left);
        EXPECT_EQ(Find("NoLifeWindow/Frame").active(), !one.plays);
    }
}

TEST(StageGoals, AreThoseThatTheBoardCounts) {
    for (const std::string& cells : BlockPlayer::BoardsOfEverything()) {
        BlockManager& board = BlockPlayer::Open(cells, 5);
        int counted = board.plateTotal + board.loopPlateTotal + board.enemyTotal + board.ribbonTotal + board.flowerNeed -
                      board.flowerCurrent + board.cloverNeed;
        for (int targets : board.clearBlockTotal) {
            counted += targets;
        }
        int shown = 0;
        for (const StageGoal& goal : StageGoals(*WorldManager::CurrentStage())) {
            shown += goal.count;
        }
        EXPECT_EQ(shown, counted) << cells;
    }
}
