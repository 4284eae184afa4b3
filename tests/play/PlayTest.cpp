// Won or lost: moves, time and goals of a stage.
#include "Stage.h"

#include "app/MainManager.h"
#include "app/MessageWindow.h"
#include "app/OpenWindows.h"
#include "data/SaveData.h"
#include "engine/Random.h"
#include "engine/Time.h"
#include "play/Score.h"
#include "play/StageClear.h"
#include "play/StageLost.h"
#include "play/StageResult.h"
#include "play/TimeGauge.h"
#include "puzzle/BlockManager.h"
#include "stage/StageData.h"
#include "stage/WorldManager.h"
#include "town/LevelUpManager.h"

#include <cstdlib>

namespace {
// resultFlag rises for a win and for a loss alike, so the caller asks cleared for which it was.
// The result itself may still be far from open.
void WaitForTheEnd(const StageModeManager& play) {
    WaitUntil([&] { return play.resultFlag; }, "the end of the play");
}

// They come within 30 seconds, and what the play has brought is given once.
void ExpectWaysOut(StageModeManager& play) {
    int steps = 0;
    // Gives up after 60 * 60 steps, a minute of play, although only half of that is allowed. A
    // slow end thus fails with its count, and a stuck one doesn't hang the test.
    while (!play.result->resultEndButtonList.front()->activeInHierarchy() && steps < 60 * 60) {
        const MessageWindow& level = *play.result->levelUpManager->levelUpWindow;
        // A new level may come up over the result and has to be answered first. The button is
        // tapped only when the window has stopped moving.
        if (level.openFlag() && !level.isAnimated()) {
            Tap("Level/Window/Frame/Content/Ok");
        }
        Steps();
        steps++;
    }
    EXPECT_LT(steps, 30 * 60);
    // The coins of the play are already given here, so ending everything once more may not add
    // any.
    const int coins = SaveData::instance->data.coinNum;
    play.result->AllEnd();
    EXPECT_EQ(SaveData::instance->data.coinNum, coins);
}
}

// Goals are judged after the last move has been played out, not when the counter reaches 0. One
// move is enough for 3 blocks or 60 points, but not for 90 blocks or a million.
TEST(Play, TheLastMoveCounts) {
    const struct {
        const char* what;
        StageFormat record;
        bool won;
    } cases[] = {{"three blocks are wanted", {.touchTotal = 1, .releaseColor1 = 3}, true},
                 {"more than there will be", {.touchTotal = 1, .releaseColor1 = 90}, false},
                 {"its points are enough", {.touchTotal = 1, .scoreTotal = 60}, true},
                 {"they are not", {.touchTotal = 1, .scoreTotal = 1000000}, false},
                 {"moves are left", {.touchTotal = 9, .releaseColor1 = 3}, true},
                 {"time is left, but no move", {.touchTotal = 1, .timeTotal = 60, .releaseColor1 = 3}, true}};
    for (const auto& one : cases) {
        SCOPED_TRACE(one.what);
        Stage stage(one.record);
        stage.Move();
        WaitForTheEnd(stage.play);
        EXPECT_EQ(stage.play.cleared, one.won);
        // After a win this holds the moves that were left: 9 with one used gives 8. After a loss
        // it is 0.
        EXPECT_EQ(stage.play.restTouchClear, one.won ? one.record.touchTotal - 1 : 0);
    }
}

TEST(Play, TheScoreTakesThePlaceOfTheGoalsOnlyWhileNoneIsOpen) {
    Stage stage({.touchTotal = 9});
    // Sets the count so that the given number of flowers is still missing: of 3 needed, one open
    // goal means a count of 2. The 60 steps give the card time to move before its place is read.
    const auto place = [&](int open) {
        stage.board.flowerCurrent = stage.board.flowerNeed - open;
        Steps(60);
        return Find("Card/Points").localPosition();
    };
    stage.board.flowerNeed = 3;
    // Evaluated from left to right, so the card is first seen beside an open goal and then alone.
    const Vec3 beside = place(1), alone = place(0);
    EXPECT_NE(alone, beside);
    EXPECT_EQ(place(2), beside);                       // a flower has closed
    EXPECT_EQ(place(0), alone);
}

TEST(Play, TimeRunsFromTheFirstMoveToItsEnd) {
    // One move reaches 60 points but never a million. Both plays must run the full ten seconds,
    // and only the verdict at the end differs.
    for (int wanted : {60, 1000000}) {
        Stage stage({.scoreTotal = wanted, .timeTotal = 10});
        // Five seconds pass before the first move, and the clock must still show the full 10.
        Steps(300);
        EXPECT_EQ(stage.play.timeGauge->restTime, 10);
        stage.Move();
        Steps(300);
        EXPECT_FALSE(stage.play.resultFlag) << "a goal that is reached early doesn't end it";
        stage.play.OpenMenuWindow();
        // About 5 seconds are left when the menu opens, and the pause lasts 600 steps, which is
        // ten. If the clock ran on it would be at 0, not above 4.
        Steps(600);
        EXPECT_GT(stage.play.timeGauge->restTime, 4) << "a pause costs nothing";
        Invoke("Menu", "Close");
        WaitForTheEnd(stage.play);
        EXPECT_EQ(stage.play.timeGauge->restTime, 0);
        EXPECT_EQ(stage.play.cleared, wanted == 60);
    }
}

// Also one that nobody has thought of here: the question before the game ends, an offer that comes by itself.
TEST(Play, StandsStillUnderWhateverWindowOpens) {
    Stage stage({.scoreTotal = 1000000, .timeTotal = 60});
    stage.Move();
    Steps(120);
    const TimeGauge& clock = *stage.play.timeGauge;
    for (const char* path : {"/MainManager/Quit", "/Offer/Window", "/Obtained", "/MainManager/Notice", "/Menu"}) {
        SCOPED_TRACE(path);
        const float before = clock.restTime;
        auto& window = Get<MessageWindow>(path);
        // Opened directly on the window and not through the play, which therefore has to notice by
        // itself that something is open.
        window.Open();
        Steps(300);
        EXPECT_NEAR(clock.restTime, before, 0.1f);
        window.CloseWhenOpened();
        Steps(120);
        // 120 steps are two seconds, of which the window needs some to shut, so more than one
        // second must be gone.
        EXPECT_LT(clock.restTime, before - 1) << "it goes on";
    }
}

TEST(Play, TimeThatTheLastChainBringsOpensTheBoardAgain) {
    Stage stage({.scoreTotal = 1000000, .timeTotal = 10});
    stage.Move();
    // The time runs out while the blocks of the move are still in motion. The board shuts at once,
    // but the play may not end before the chain is over.
    stage.play.timeGauge->restTime = 0;
    Steps(2);
    EXPECT_TRUE(stage.board.swapEndFlag);
    // Stands for time that the chain brings. Of these 5 seconds two pass in the next 120 steps, so
    // the play must still be open and blocks may be moved again.
    stage.play.timeGauge->AddTime(5, false);
    Steps(120);
    EXPECT_FALSE(stage.play.resultFlag);
    EXPECT_FALSE(stage.board.swapEndFlag);
}

// Points and time both say that it is over, but a falling block could still bring time. The win
// must wait for a still board, and if time does come the play goes on.
TEST(Play, NobodyWinsOrLosesWhileBlocksThatMayBringTimeStillFall) {
    Stage stage({.scoreTotal = 60, .timeTotal = 10});
    stage.Move();
    stage.play.timeGauge->restTime = 0;
    WaitUntil([&] { return stage.play.score->currentValue >= 60; }, "the points that are wanted");
    EXPECT_FALSE(stage.play.CheckClear()) << "as the board asks after each wave";
    stage.play.timeGauge->AddTime(5, false);
    Steps(120);
    EXPECT_FALSE(stage.play.resultFlag);
    // Now no block is falling and nothing can bring time any more, so the same empty clock ends
    // the play as won.
    stage.play.timeGauge->restTime = 0;
    WaitForTheEnd(stage.play);
    EXPECT_TRUE(stage.play.cleared);
}

TEST(Play, WhatTheBoardTakesEndsItOnlyOnAStillBoard) {
    Stage stage({.touchTotal = 7, .scoreTotal = 1000000});
    // Takes 2 of 7 moves before any was made. The warning for the last five must follow the new
    // count, although no move caused it.
    Invoke("StageModeManager", "RestTouchDamage", "2");
    EXPECT_EQ(stage.play.restTouch(), 5);
    EXPECT_TRUE(stage.board.Moves5Left->active());
    stage.Move();
    // More than is left: the counter stops at 0 and doesn't go below. The move made just before is
    // still running, so the loss has to wait for it.
    Invoke("StageModeManager", "RestTouchDamage", "9");
    EXPECT_EQ(stage.play.restTouch(), 0);
    EXPECT_FALSE(stage.play.resultFlag);
    WaitForTheEnd(stage.play);
    EXPECT_FALSE(stage.play.cleared);
    EXPECT_GT(stage.play.score->currentValue, 0) << "the move that was under way has ended";
}

// The key pauses a play and ends the pause. What can't be paused, it leaves alone.
TEST(Play, TheBackKeyIsThePause) {
    Stage stage({.touchTotal = 1, .scoreTotal = 1000000});
    MessageWindow& menu = *stage.play.menuWindow;
    // Presses the key and tells whether the menu is open after 40 steps, time enough for it to
    // open or shut.
    auto press = [&] {
        Press(Key::Back);
        Steps(40);
        return menu.openFlag();
    };
    EXPECT_TRUE(press());
    EXPECT_TRUE(stage.board.stopFlag);
    EXPECT_FALSE(press());
    EXPECT_FALSE(stage.board.stopFlag);
    stage.Move();
    WaitForTheEnd(stage.play);
    // Once the play has ended there is nothing to pause, so the key may neither open the menu nor,
    // further down, shut the offer to continue.
    EXPECT_FALSE(press());
    // openFlag is already set while the window is still moving, so both are asked before the key
    // is pressed.
    WaitUntil([&] { return stage.play.lost->continueWindow->openFlag() && !stage.play.lost->continueWindow->isAnimated(); }, "the offer");
    EXPECT_FALSE(press());
    EXPECT_TRUE(stage.play.lost->continueWindow->openFlag());
    Tap("Continue/Frame/Content/No");
    ExpectWaysOut(stage.play);
    // The same holds for the result: the key doesn't bring up the menu there.
    EXPECT_FALSE(press());
}

TEST(Play, LeftMovesBecomePoints) {
    for (bool cats : {false, true}) {
        Stage stage({.touchTotal = 13, .star1 = 1000, .star2 = 2000, .releaseColor1 = 3});
        MainManager::instance->catFlag = cats;
        stage.Move();
        WaitForTheEnd(stage.play);
        constexpr int left = 12, turns = 3;            // the cat sets off blocks with some of them
        EXPECT_EQ(stage.play.restTouchClear, left);
        // Some of the moves may have been turned into points before the wait came back. Their
        // share is taken off the score: with 11 of 12 still shown, one PlusPoint is subtracted.
        const int counted = left - stage.play.restTouch();
        const int before = stage.play.score->currentValue - counted * StageClear::PlusPoint;
        WaitUntil([&] { return stage.play.result->resultOpened; }, "the result");
        const int gained = stage.play.score->currentValue - before;
        if (cats) {
            // Three of the 12 moves go to the cat, and what her blocks bring varies. So only more
            // than the 9 others bring can be asked, while without cats the sum is exact.
            EXPECT_GT(gained, (left - turns) * StageClear::PlusPoint);
        } else {
            EXPECT_EQ(gained, left * StageClear::PlusPoint);
        }
        EXPECT_EQ(stage.play.restTouch(), 0);
        EXPECT_EQ(stage.play.result->starTotal, 3);
    }
}

TEST(Play, ATapHurriesTheEndAndCostsNoPoints) {
    // The bool is the index: entry 0 is the play without a tap, entry 1 the one with it.
    int points[2] = {}, steps[2] = {};
    for (bool taps : {false, true}) {
        LoadScene("Start");
        // The same seed after a fresh start gives both plays the same blocks and the same luck.
        // Otherwise their points couldn't be compared.
        Random::Seed(7);
        Stage stage({.touchTotal = 30, .star2 = 2000, .releaseColor1 = 3});
        SaveData::instance->data.stageStars.clear();
        stage.Move();
        // The finger goes down before the end and is lifted after it. This must not pass for the
        // tap that hurries, or the play without taps would be short as well.
        Input::TouchDown(0, {240, 300});               // a finger that still plays hurries nothing
        WaitForTheEnd(stage.play);
        Input::TouchUp(0, {240, 300});
        Steps(2);
        if (taps) {
            Tap(Vec2(240, 300));
        }
        // Counts the steps to the end of the result and stops at a minute, so that a result that
        // never ends fails below and doesn't hang.
        for (; !stage.play.result->ended() && steps[taps] < 60 * 60; steps[taps]++) {
            Steps();
        }
        points[taps] = stage.play.score->currentValue;
        Steps(2);
        // Hurrying may not leave the game running faster than normal once the result is through.
        EXPECT_EQ(Time::scale, 1);
    }
    // With the tap the end takes under eight seconds and less than half of the steps it takes
    // without, for the same points.
    EXPECT_LT(steps[true], 8 * 60);
    EXPECT_LT(steps[true], steps[false] / 2);
    EXPECT_EQ(points[true], points[false]);
}

// Taps wherever there is nothing to press, and else closes what has opened.
TEST(Play, WhoWinsTenStagesInARowAndTapsSoonPlaysTheNextOne) {
    LoadScene("Start");
    SaveData::instance->data.chancePoint = 20;
    StageData::Load();
    WorldManager::DebugUser = true;
    for (int stage = 1; stage <= 10; stage++) {
        SCOPED_TRACE(stage);
        BlockManager& board = BlockPlayer::Open(stage);
        Steps(60);
        Tap("/Debug/Win");
        // The link becomes empty when its stage is gone, which is how the loop below notices that
        // the next one has been opened.
        const Link<StageModeManager> play = board.stageModeManager;
        BlockPlayer::Move(board);
        WaitForTheEnd(*play);
        for (const DateTime won = Clock::Now(); play; Steps(15)) {
            // Eight seconds from the win to the next stage. The assertion leaves the test at once,
            // since the loop would otherwise go on for as long as the stage stays.
            ASSERT_LT((Clock::Now() - won).totalSeconds(), 8);
            // One action every 15 steps: a window is shut with the key, and otherwise Next is
            // pressed if the result is through. Before that the tap goes to a free place, where it
            // hurries the result.
            if (OpenWindows::Any()) {
                Press(Key::Back);
            } else {
                Tap(play->result->ended() ? Place("Result/Card/Buttons/Next") : Place(240, 300));
            }
        }
        EXPECT_EQ(World::activeScene(), "Stage");
        // Each win adds one entry, so after stage 3 there are three. A win that was lost or
        // counted twice shows here.
        EXPECT_EQ(SaveData::instance->data.stageStars.size(), std::size_t(stage));
    }
}

TEST(Play, EveryEndLeadsToTheWaysOut) {
    // None is for wins, after which no offer comes. The other two answer the offer to continue
    // that follows a loss.
    enum class Answer { None, GiveUp, GoOn };
    const struct {
        const char* what;
        StageFormat record;
        Answer answer;
        bool cats, won;
    } cases[] = {{"won with moves left", {.touchTotal = 30, .star2 = 2000, .releaseColor1 = 3}, Answer::None, true, true},
                 {"the same without cats", {.touchTotal = 30, .star2 = 2000, .releaseColor1 = 3}, Answer::None, false, true},
                 {"won with the last move", {.touchTotal = 1, .star2 = 2000, .releaseColor1 = 3}, Answer::None, true, true},
                 {"won against the clock", {.scoreTotal = 60, .star2 = 2000, .timeTotal = 3}, Answer::None, true, true},
                 {"given up", {.touchTotal = 1, .scoreTotal = 1000000}, Answer::GiveUp, true, false},
                 {"out of time", {.scoreTotal = 1000000, .timeTotal = 3}, Answer::GiveUp, true, false},
                 {"continued and lost again", {.touchTotal = 1, .scoreTotal = 1000000}, Answer::GoOn, true, false}};
    for (const auto& one : cases) {
        SCOPED_TRACE(one.what);
        Stage stage(one.record);
        StageModeManager& play = stage.play;
        PlayerRecord& player = SaveData::instance->data;
        // One continue in stock pays for going on, so it needs no purchase. The stars are cleared
        // so that a win shows as the only entry.
        player.continuePoint = 1;
        player.stageStars.clear();
        MainManager::instance->catFlag = one.cats;
        stage.Move();
        WaitForTheEnd(play);
        if (one.answer != Answer::None) {
            WaitUntil([&] { return play.lost->continueWindow->openFlag() && !play.lost->continueWindow->isAnimated(); }, "the offer");
            Tap(one.answer == Answer::GoOn ? "Continue/Frame/Content/Yes" : "Continue/Frame/Content/No");
        }
        if (one.answer == Answer::GoOn) {
            // Going on takes the loss back: the end is no longer set, the one continue is used and
            // there are 5 new moves.
            EXPECT_FALSE(play.resultFlag);
            EXPECT_EQ(player.continuePoint, 0);
            EXPECT_EQ(play.restTouch(), 5);
            Steps(40);                                     // the offer shuts
            // Plays until no move can be made. A million points are out of reach, so the second
            // loss is certain and no further offer is waited for.
            while (BlockPlayer::Move(stage.board)) {
            }
            WaitForTheEnd(play);
        }
        ExpectWaysOut(play);
        EXPECT_EQ(play.lost->gameOver, !one.won);
        // A win is recorded as the first entry; a loss leaves the list empty, even after it was
        // continued.
        EXPECT_EQ(player.stageStars.size(), one.won ? 1u : 0u);
    }
}

// PLAYS=200 ./test 'Play.OfAnyStageEnds' plays more of them.
TEST(Play, OfAnyStageEnds) {
    const char* wanted = std::getenv("PLAYS");
    LoadScene("Start");
    // Without the variable five plays are made. Text that is no number gives 0 and so none at all.
    for (int play = 0; play < (wanted ? std::atoi(wanted) : 5); play++) {
        StageData::Load();
        // Steps of 11 spread the plays over the stages: 1, 12, 23 and so on, starting over past
        // the last. The 1 is added because stages count from 1.
        const int stageNo = play * 11 % StageData::stageTotal() + 1;
        SCOPED_TRACE("stage " + std::to_string(stageNo) + ", play " + std::to_string(play));
        // The play's own number is the seed, so a play that failed runs the same way again. The
        // trace above names it.
        Random::Seed(std::uint64_t(play));
        // All earlier stages count as won, which makes this one the next: for stage 12 there are
        // 11 entries.
        SaveData::instance->data.stageStars.assign(std::size_t(stageNo - 1), 3);
        SaveData::instance->data.chancePoint = 5;
        BlockManager& board = BlockPlayer::Open(stageNo);
        StageModeManager& stage = *board.stageModeManager;
        Steps(60);
        while (BlockPlayer::Move(board)) {
        }
        // The moves may also stop because the board has none left to offer while the play hasn't
        // ended. Then no end would come by itself, and the stalemate window has to be answered.
        if (board.stalemateFlag && !stage.resultFlag) {
            Tap("Stalemate/Frame/Content/Ok");
        } else {
            WaitForTheEnd(stage);
            if (!stage.cleared) {
                WaitUntil([&] { return stage.lost->continueWindow->openFlag() && !stage.lost->continueWindow->isAnimated(); }, "the offer");
                Tap("Continue/Frame/Content/No");
            }
        }
        // Stalemate, win and refused offer all have to arrive at the same buttons in time.
        ExpectWaysOut(stage);
    }
}
