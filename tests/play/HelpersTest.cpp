// Who helps on the board: the tools of the bar, and the cat with a skill. What they cost is taken when they act.
#include "Stage.h"

#include "app/MessageWindow.h"
#include "data/SaveData.h"
#include "engine/Collider.h"
#include "engine/Input.h"
#include "engine/Label.h"
#include "engine/Sprite.h"
#include "play/MissionWindow.h"
#include "play/Score.h"
#include "play/StageBattle.h"
#include "play/StageHelper.h"
#include "play/StageHelpers.h"
#include "play/StageSkillCat.h"
#include "play/TimeGauge.h"
#include "puzzle/BlockManager.h"
#include "room/CatManager.h"
#include "room/CatSkillSelectWindow.h"
#include "stage/StageData.h"

namespace {
using Kind = StageHelpers::Kind;

// Hands out the live record, not a copy, so a test's writes are what the play reads next.
// SaveData::instance must exist, which Begin and TakeACat see to by loading Start.
PlayerRecord& Player() { return SaveData::instance->data; }

// With no argument this gives 20 moves and a million points to reach, so that no ordinary move
// ends the stage by itself. Start is loaded only when no save exists, so the save carries over
// from one Begin to the next and each test sets the stocks it depends on.
Stage Begin(StageFormat record = {.touchTotal = 20, .scoreTotal = 1000000}) {
    if (!SaveData::instance) {
        LoadScene("Start");
    }
    Player().stageStars.assign(20, 1);                     // all helpers are known
    Stage stage(record);
    Find("Bar/Row/Rainbow").active(true);                  // stage 1 has no place for it
    return stage;
}
struct Cell {
    int x, y;
};
// The place is worked out at the moment of the tap, so a block that is still falling is touched
// where it is just then.
void TapBlock(const Stage& stage, int x, int y) { Tap(Picking::ToScreen(stage.board.GetBlock(x, y)->object())); }
// Each comparison adds 0 or 1, so the result is the number of blocks of that type on the whole
// board.
int Count(const Stage& stage, BlockType type) {
    int count = 0;
    stage.board.EachRow([&](const Block& block) { count += block.type() == type; });
    return count;
}
}

// Stock goes before diamonds: with 2 hammers and 5 diamonds, one hammer goes and the diamonds
// stay. Without stock a hammer costs 20 (25 becomes 5, and 19 isn't enough), a colour hammer 50.
TEST(Helpers, ArePaidWhenTheyAct) {
    const struct {
        const char *what, *tile;
        Kind kind;
        int PlayerRecord::*stock;
        int owned, diamonds;
        bool acts;
        int ownedAfter, diamondsAfter;
    } cases[] = {{"a hammer of one's own", "Hammer", Kind::Hammer, &PlayerRecord::hammerPoint, 2, 5, true, 1, 5},
                 {"a bought one", "Hammer", Kind::Hammer, &PlayerRecord::hammerPoint, 0, 25, true, 0, 5},
                 {"one too dear", "Hammer", Kind::Hammer, &PlayerRecord::hammerPoint, 0, 19, false, 0, 19},
                 {"a colour hammer", "Color hammer", Kind::ColorHammer, &PlayerRecord::colorhammerPoint, 0, 50, true, 0, 0},
                 {"a rainbow", "Rainbow", Kind::Rainbow, &PlayerRecord::rainbowPoint, 1, 0, true, 0, 0}};
    for (const auto& one : cases) {
        SCOPED_TRACE(one.what);
        Stage stage = Begin();
        StageHelpers& helpers = *stage.play.helpers;
        // The record outlives the stage of the case before, so both the stock and the diamonds are
        // set anew for each case.
        Player().*one.stock = one.owned;
        Player().diamondPoint = one.diamonds;
        Steps(2);
        Tap(std::string("Bar/Row/") + one.tile);
        Steps(5);
        // With 19 diamonds nothing is armed, yet the play stops as it does for the others. Arming
        // and stopping are therefore checked apart.
        EXPECT_EQ(helpers.armed(), one.acts ? one.kind : Kind::None);
        EXPECT_TRUE(stage.board.stopFlag) << "the play waits";
        EXPECT_EQ(Player().diamondPoint, one.diamonds) << "nothing is paid yet";
        // Only an armed helper can be given a block. The case that can't be paid goes straight to
        // the last two checks, which expect the record unchanged.
        if (one.acts) {
            TapBlock(stage, 4, 4);
            Steps(240);
            EXPECT_FALSE(stage.board.stopFlag);
            EXPECT_EQ(helpers.armed(), Kind::None);
            EXPECT_EQ(stage.play.restTouch(), 20) << "help costs no move";
            // The bool on the right counts as a number: a rainbow must leave at least 1 such
            // block, and for the others at least 0 is asked, which holds anyway.
            EXPECT_GE(Count(stage, BlockType::SameColorRelease), one.kind == Kind::Rainbow);
        }
        EXPECT_EQ(Player().*one.stock, one.ownedAfter);
        EXPECT_EQ(Player().diamondPoint, one.diamondsAfter);
    }
}

// The stock falls when the blow lands, not when the block is touched. The win comes in between, 20
// steps after the touch, so the one hammer must still be there at the end.
TEST(Helpers, AreKeptWhenTheStageIsWonBeforeTheyStrike) {
    Stage stage = Begin();
    Player().hammerPoint = 1;
    Steps(2);
    Tap("Bar/Row/Hammer");
    Steps(5);
    TapBlock(stage, 4, 4);
    Steps(20);
    EXPECT_TRUE(stage.play.helpers->acts);
    // This makes CheckClear report a win although the million points are far away.
    stage.play.forcing = true;
    EXPECT_TRUE(stage.play.CheckClear());
    Steps(240);
    EXPECT_EQ(Player().hammerPoint, 1);
}

// The hammer is called in the middle of a chain. The clock must halt and the board must take a
// touch, while the turn stays open and is finished after the strike.
TEST(Helpers, StopATurnAtOnceWhichGoesOnAfterThem) {
    Stage stage = Begin({.scoreTotal = 1000000, .timeTotal = 60});
    Player().hammerPoint = 1;
    Steps(2);
    stage.Move();
    // A combo above 0 shows that the chain is under way. A tap before that would only test a
    // hammer called during the swap.
    WaitUntil([&] { return stage.board.comboCount > 0; }, "the first wave");
    Tap("Bar/Row/Hammer");
    Steps(2);
    const float rest = stage.play.timeGauge->restTime;
    Steps(120);
    // Exactly equal, with no tolerance: in 120 steps, two seconds of play, the clock may not lose
    // anything.
    EXPECT_EQ(stage.play.timeGauge->restTime, rest);
    EXPECT_GT(stage.board.comboCount, 0) << "the turn isn't over yet";
    EXPECT_TRUE(stage.play.WaitsForHelp());
    TapBlock(stage, 4, 4);
    WaitUntil([&] { return !stage.board.stopFlag; }, "the strike");
    // The strike and the rest of the interrupted turn both have to settle before the board can be
    // checked for faults.
    BlockPlayer::Rest(stage.board);
    EXPECT_EQ(BlockPlayer::Fault(stage.board), "");
    EXPECT_EQ(Player().hammerPoint, 0);
}

TEST(Helpers, NobodyPaysForOneOnABoardThatHasWon) {
    std::string cells(99, '0');
    // Cell 40 of a board 9 wide is row 4, column 4, since 4 * 9 + 4 = 40. The sign takes more than
    // one byte in UTF-8, but as it is the only one put in, no later index has to be shifted.
    cells.replace(40, 1, "り");
    Stage stage = Begin({.touchTotal = 20, .blocks = cells});
    // Releases the board's only goal without a move, so that the win is already on its way when
    // the hammer is tapped. The hammer is armed all the same, and the win has to put it down.
    stage.board.GetBlock(4, 4)->ReleaseTweenStart();
    Tap("Bar/Row/Hammer");
    EXPECT_EQ(stage.play.helpers->armed(), Kind::Hammer);
    WaitUntil([&] { return stage.play.cleared; }, "the win");
    Steps(2);
    EXPECT_EQ(stage.play.helpers->armed(), Kind::None);
}

TEST(Helpers, OnlyOneIsArmedAndATouchPutsItBack) {
    Stage stage = Begin();
    Player().hammerPoint = Player().colorhammerPoint = Player().rainbowPoint = 1;
    Steps(2);
    // Each tap finds the helper of the tap before still armed: the new one takes its place. The
    // fourth tap hits the tile that is armed already, and this one disarms.
    for (const auto& [tile, kind] : {std::pair("Hammer", Kind::Hammer), {"Rainbow", Kind::Rainbow}, {"Color hammer", Kind::ColorHammer},
                                     {"Color hammer", Kind::None}}) {
        Tap(std::string("Bar/Row/") + tile);
        Steps(5);
        EXPECT_EQ(stage.play.helpers->armed(), kind);
        EXPECT_EQ(stage.board.stopFlag, kind != Kind::None);
    }
    // Three helpers were armed in turn and none has struck, so all three are still in stock.
    EXPECT_EQ(Player().hammerPoint + Player().colorhammerPoint + Player().rainbowPoint, 3);
    for (const char* tile : {"Hammer", "Shuffle", "Rainbow"}) {            // armed; asks; sells
        // With no rainbow left its tile offers one for sale, while the hammer still has its 1 and
        // is armed. Both values are set in each round, so no round depends on the one before.
        Player().rainbowPoint = 0;
        Player().diamondPoint = 100;
        Steps(60);
        Tap(std::string("Bar/Row/") + tile);
        Steps(60);
        EXPECT_TRUE(stage.board.stopFlag);
        Press(Key::Back);
        Steps(60);
        EXPECT_EQ(stage.play.helpers->armed(), Kind::None);
        EXPECT_FALSE(stage.board.stopFlag) << "the key shuts " << tile << ", and the play goes on";
        // The same key opens the pause menu when nothing else is open, so one press may not do
        // both.
        EXPECT_FALSE(stage.play.menuWindow->openFlag());
    }
}

// The steps after the move let the shuffle come at different moments of a turn: 4 and 25 steps in,
// and 200 steps later. The clock is compared from the open question to the end of the shuffle.
TEST(Helpers, AShuffleKeepsTheBoardInOrderAndStopsTheClock) {
    for (const auto& [battle, after] : {std::pair(false, 200), {false, 4}, {false, 25}, {true, 4}}) {      // steps after a move
        SCOPED_TRACE(std::to_string(after) + (battle ? ", in a battle" : ""));
        Stage stage = Begin({.scoreTotal = 1000000, .timeTotal = 60});
        stage.Move();
        Steps(after);
        StageModeManager::SetKind(battle ? PlayKind::Battle : PlayKind::Map);      // which nothing else stops
        Player().shuffleNum = 1;
        Steps(2);
        Tap("Bar/Row/Shuffle");
        Steps(60);
        // Read while the question is open, so both the wait for the answer and the flight of the
        // blocks fall into the span in which no time may pass.
        const float rest = stage.play.timeGauge->restTime;
        Tap("Shuffle question/Frame/Content/Yes");
        WaitUntil([&] { return stage.play.helpers->acts; }, "the shuffle");
        Steps(30);
        // A second move is tried 30 steps into the shuffle. It has to be refused, or a swap would
        // fight with the shuffle over the same blocks.
        stage.Move();
        EXPECT_EQ(stage.board.swapTotal, 0) << "nobody moves blocks that fly";
        WaitUntil([&] { return !stage.play.helpers->acts; }, "its end");
        // The tolerance of 0.1 seconds is about six steps, for those that may run before the clock
        // halts and after it starts again.
        EXPECT_NEAR(stage.play.timeGauge->restTime, rest, 0.1f);
        EXPECT_EQ(Player().shuffleNum, 0);
        BlockPlayer::Rest(stage.board);
        EXPECT_EQ(BlockPlayer::Fault(stage.board), "");
        // The kind of play belongs to StageModeManager and not to this stage, so without this the
        // next stage would also open as a battle.
        StageModeManager::BackToMap();
    }
}

TEST(Helpers, NoMoveIsShownWhileOneAsksForABlock) {
    Stage stage = Begin();
    Player().hammerPoint = 1;
    SceneObject& hint = stage.board.hintMark->object();
    WaitUntil([&] { return hint.active(); }, "the hint");
    Tap("Bar/Row/Hammer");
    Steps(2);
    EXPECT_FALSE(hint.active());
    // The second tap on the armed tile puts the hammer back unused, and only then may the hint
    // return.
    Tap("Bar/Row/Hammer");
    Steps(2);
    EXPECT_EQ(BlockPlayer::Fault(stage.board), "");
    WaitUntil([&] { return hint.active(); }, "it to come back");
}

// A tap chooses a block, a second one its neighbour: what is touched in between is none.
TEST(Helpers, AButtonMovesNoBlockThatWasTapped) {
    Stage stage = Begin();
    TapBlock(stage, 1, 7);
    EXPECT_EQ(stage.board.catchBlock, stage.board.GetBlock(1, 7));
    Tap("Bar/Row/Hammer");                                 // below it, as the neighbour that would make a run
    Steps(30);
    // Had the tap on the bar counted as the neighbour of the chosen block, the swap would have
    // made a run and left 19.
    EXPECT_EQ(stage.play.restTouch(), 20);
}

// A grown cat comes along; which skill she has, the test says.
void TakeACat() {
    LoadScene("Start");
    SaveData& save = *SaveData::instance;
    // The list must hold at least one cat with a skill, since the result is used without asking
    // whether one was found.
    const auto skilled = std::ranges::find_if(save.mst_catList, [](const Mst_Cat& cat) { return cat.skill_id >= 1; });
    const CatRow cat{.id = skilled->id, .identityNo = 77, .room = 0, .love = CatManager::fullLove, .skillUnlocked = true};
    // The row is inserted before the cats are loaded, so that the load finds it. UseCat comes last
    // and makes this cat the one for the next stage.
    save.oRMAccess->Insert(cat);
    save.LoadUserCat();
    CatSkillSelectWindow::UseCat = cat;
}
void SendCat(const Stage& stage, Cell to, int skill) {
    // Replaces whatever skill the cat has by herself. Skills count from 1 and the list from 0, so
    // skill 2 is entry 1.
    stage.play.skillCat->mstSkill = SaveData::instance->skillList[std::size_t(skill - 1)];
    Tap("Bar/Row/Skill");
    Steps(40);
    Tap("Skill question/Frame/Content/Yes");
    Steps(40);
    TapBlock(stage, to.x, to.y);
    // Returns as soon as she has set off, not when she has struck. This lets a test step in while
    // she runs; AwaitCat waits for the rest.
    WaitUntil([&] { return stage.play.skillCat->skillStart; }, "the run");
}
void AwaitCat(const Stage& stage) {
    // The order matters: skillStart falls with the strike, then the blocks it set off come to
    // rest, and then she needs time to walk back before she can be sent again.
    WaitUntil([&] { return !stage.play.skillCat->skillStart; }, "the strike");
    BlockPlayer::Rest(stage.board);
    Steps(120);                                            // she is back
}

TEST(Helpers, ACatStrikesWhereTheFingerPointsAndRests) {
    TakeACat();
    const CatRow cat = *CatSkillSelectWindow::UseCat;
    Stage stage = Begin();
    // Both rounds use the same cat on the same stage. The first is free and leaves her with a cool
    // time, so the second has to wake her: 12 diamonds become 2.
    for (const int diamonds : {0, 12}) {                   // fresh; then woken for ten
        Player().diamondPoint = diamonds;
        const int score = stage.play.score->currentValue;
        SendCat(stage, {4, 2}, 2);
        AwaitCat(stage);
        EXPECT_GT(stage.play.score->currentValue, score);
        EXPECT_GT(SaveData::instance->GetSkillCoolTime(cat.id, cat.identityNo), 0);
        EXPECT_EQ(Player().diamondPoint, diamonds == 12 ? 2 : 0);
    }
}

TEST(Helpers, ARibbonThatACatTurnsIntoSomethingElseIsOff) {
    TakeACat();
    // Each of these skills strikes the cell of the only ribbon. However the block there is
    // changed, the ribbon must be counted off, and as it is the only goal the stage is then won.
    for (int skill = 2; skill <= 6; skill++) {
        SCOPED_TRACE(skill);
        Player().diamondPoint = 100;                       // she has to be woken
        std::string cells;
        for (int cell = 0; cell < 99; cell++) {
            cells += cell == 40 ? "り" : "0";
        }
        Stage stage = Begin({.touchTotal = 20, .blocks = cells});
        EXPECT_EQ(stage.board.ribbonTotal, 1);
        SendCat(stage, {4, 4}, skill);
        AwaitCat(stage);
        EXPECT_EQ(stage.board.ribbonTotal, 0);
        EXPECT_TRUE(stage.play.cleared);
    }
}

TEST(Helpers, APauseHoldsWhileTheCatIsOut) {
    TakeACat();
    Stage stage = Begin({.scoreTotal = 1000000, .timeTotal = 60});
    stage.Move();
    // The move starts the clock, and the board must lie still before the cat can be given a block.
    BlockPlayer::Rest(stage.board);
    SendCat(stage, {4, 2}, 2);
    stage.play.OpenMenuWindow();
    Steps(60);
    const float rest = stage.play.timeGauge->restTime;
    Steps(300);
    // 300 steps would be five seconds of play. Neither the clock nor the cat may use them, and
    // both go on once the menu is shut.
    EXPECT_EQ(stage.play.timeGauge->restTime, rest);
    EXPECT_TRUE(stage.play.skillCat->skillStart) << "she waits, too";
    Invoke("Menu", "Close");
    AwaitCat(stage);
    EXPECT_LT(stage.play.timeGauge->restTime, rest);
}

// One armed hammer goes through every touch that must not count, in turn: on a moving board, under
// the card of the goals, broken off, and on an empty cell. As none of them uses it up, the last
// touch still strikes.
TEST(Helpers, ATouchCountsOnlyOnABoardThatStandsStillAndIfItWasMeantForIt) {
    Stage stage = Begin();
    StageHelpers& helpers = *stage.play.helpers;
    Player().hammerPoint = 1;
    Steps(2);
    stage.Move();
    Steps(15);
    Tap("Bar/Row/Hammer");
    // The hammer may be armed while blocks still move; only the touch on a block has to wait. The
    // window shows this by adding its request once the board is still.
    EXPECT_FALSE(stage.board.CheckFree(false));
    TapBlock(stage, 1, 4);
    EXPECT_FALSE(helpers.acts) << "all still moves";
    const std::string request = LocalizationCustom::Get("touch one block");
    EXPECT_FALSE(helpers.hammerCheckWindow->text().ends_with(request));
    WaitUntil([&] { return stage.play.WaitsForHelp(); }, "all to lie still");
    Steps(2);
    EXPECT_TRUE(helpers.hammerCheckWindow->text().ends_with(request)) << "now a touch counts";
    Steps(40);
    stage.play.missionWindow->object().active(true);
    stage.board.missionWindowWindow->active(true);
    TapBlock(stage, 1, 4);
    EXPECT_FALSE(helpers.acts) << "it shut the card of the goals";
    stage.board.missionWindowWindow->active(false);
    // The finger goes down on a good block but never comes up by itself, as when the system takes
    // the touches away. Only a finished tap may strike.
    Input::TouchDown(0, Picking::ToScreen(stage.board.GetBlock(1, 4)->object()));
    Steps();
    Input::CancelTouches();
    Steps(2);
    EXPECT_FALSE(helpers.acts) << "somebody called";
    stage.board.GetBlock(1, 4)->SetType(BlockType::Empty);
    TapBlock(stage, 1, 4);
    EXPECT_FALSE(helpers.acts) << "nothing lies there";
    // The neighbour still holds a block, so the same hammer now acts, which shows that the
    // refusals before didn't disarm it.
    TapBlock(stage, 2, 4);
    EXPECT_TRUE(helpers.acts);
}

TEST(Helpers, AFingerOnTheBarMovesNoBlock) {
    Stage stage = Begin();
    Player().hammerPoint = 1;
    const int moves = stage.play.restTouch();
    TapBlock(stage, 1, 7);
    EXPECT_TRUE(stage.board.catchBlock) << "it waits for its neighbour";
    Tap("Bar/Row/Hammer");                                 // far below, as that is
    EXPECT_EQ(stage.play.helpers->armed(), Kind::Hammer);
    BlockPlayer::Rest(stage.board);
    EXPECT_EQ(stage.play.restTouch(), moves);
}

// An armed helper stops the play, but it may not keep a battle from ending. When the time is up
// the result comes and the helper is put down.
TEST(Helpers, NobodyHoldsTheEndOfABattle) {
    LoadScene("Start");
    StageData::SetEventStageData(5, 20, 9, 9);
    StageModeManager::SetKind(PlayKind::Battle);
    Stage stage = Begin({});
    // In a battle resultFlag is set from the beginning and falls when the countdown is over. The
    // same flag rises again at the end, so this wait has to come before the later one.
    WaitUntil([&] { return !stage.play.resultFlag; }, "the start");
    Player().hammerPoint = 1;
    BlockPlayer::Move(stage.board);
    Steps(15);
    Tap("Bar/Row/Hammer");
    EXPECT_EQ(stage.play.helpers->armed(), Kind::Hammer);
    stage.play.timeGauge->restTime = 0;
    WaitUntil([&] { return stage.play.resultFlag; }, "the end");
    Steps(2);
    EXPECT_EQ(stage.play.helpers->armed(), Kind::None);
    StageModeManager::BackToMap();
}

TEST(Battle, TheRivalEndsAtExactlyHisScore) {
    if (!SaveData::instance) {
        LoadScene("Start");
    }
    StageData::SetEventStageData(5, 20, 9, 9);
    StageModeManager::SetKind(PlayKind::Battle);
    // The rival's score and name are set before the stage is built, so that they are there when it
    // opens. They stay set for later stages until something replaces them.
    StageModeManager::EnemyScore = 10000;
    StageModeManager::EnemyName = "[FF0000]Sir Fluff";
    Stage stage({});
    StageBattle& battle = *stage.play.battle;
    EXPECT_TRUE(stage.board.swapEndFlag) << "nobody moves before the countdown has ended";
    EXPECT_EQ(battle.enemyNameLabel->text(), "[FF0000]Sir Fluff");
    WaitUntil([&] { return !stage.play.resultFlag; }, "the start");
    Steps(600);
    // 600 steps are ten seconds, by which the rival should have about half of his 10000. On the
    // way he may be off by 700, but at the end his score must be exact.
    EXPECT_NEAR(battle.enemyDispScore, 5000, 700);
    WaitUntil([&] { return stage.play.resultFlag; }, "the end");
    Steps(2);
    EXPECT_EQ(battle.enemyDispScore, 10000);
    StageModeManager::BackToMap();
}
