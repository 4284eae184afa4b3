#include "Game.h"
#include "app/MessageWindow.h"
#include "app/SceneCalls.h"
#include "app/SceneManager2.h"
#include "data/LocalizationCustom.h"
#include "data/SaveData.h"
#include "engine/Label.h"
#include "net/DiamondShop.h"
#include "play/StageLost.h"
#include "play/StageModeManager.h"
#include "puzzle/BlockManager.h"
#include "puzzle/BlockPlayer.h"
#include "stage/Heart.h"
#include "stage/ReadyWindow.h"
#include "stage/StageData.h"
#include "stage/StageGoals.h"
#include "stage/StageItem.h"
#include "stage/WorldManager.h"

namespace {
PlayerRecord& Player() { return SaveData::instance->data; }

// A player with these stars before the window.
ReadyWindow& Open(std::vector<int> stars, int same = 0, int challenge = 0) {
    LoadScene("Start");
    StageData::Load();
    Player().stageStars = std::move(stars);
    Player().challengeStageId = challenge;
    WorldManager::Marks().SameStage = same;
    ReadyWindow::MoveOldStage = 0;
    LoadScene("Stage");
    Steps(60);
    return Get<ReadyWindow>("ReadyWindow");
}
bool Plays() { return Find("/stageObject").active(); }
}

TEST(ReadyWindow, ShowsTheStageAndTheWaysToOthers) {
    StageData::Load();
    const int total = StageData::stageTotal();
    std::vector<int> all(std::size_t(total), 3), allButOne = all;
    allButOne.back() = 1;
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
                 {"stars for stages that are gone", std::vector<int>(std::size_t(total) + 10, 1), 0, total + 5, total, 1, 0, true},
                 {"everything cleared", all, 0, 0, total, 0, 0, false},
                 {"only the last one lacks stars", allButOne, 0, 0, total, 0, 0, false}};
    for (const auto& one : cases) {
        SCOPED_TRACE(one.what);
        ReadyWindow& window = Open(one.stars, one.same, one.challenge);
        EXPECT_EQ(window.stageNo, one.shown);
        EXPECT_EQ(WorldManager::GetStageNumber(), one.shown);
        EXPECT_EQ(window.oldStageObject->active() ? window.oldStageNo : 0, one.older);
        EXPECT_EQ(window.challengeStageObject->active() ? window.challengeStageNo : 0, one.challenged);
        if (one.challenged > 0) {
            const bool back = one.challenged == ReadyWindow::GetNewStage();
            EXPECT_EQ(window.challengeStageDes->text(), LocalizationCustom::Get(back ? "739" : "ready challenge"));
        }
        EXPECT_EQ(window.oldMoveLeftButton->active() && window.oldMoveRightButton->active(), one.browse);
        EXPECT_FALSE(Plays());
    }
}

TEST(ReadyWindow, LeadsToOlderStagesAndBack) {
    ReadyWindow& window = Open({1, 3, 2, 1, 3, 2, 3}, 0, 5);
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
    EXPECT_EQ(window.stageNo, 8);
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
        PlayKind kind = PlayKind::Map;
    } cases[] = {{2, 0, true, 1}, {1, 0, true, 0}, {0, 0, false, 0}, {3, 60, true, 3}, {0, 60, true, 0},
                 {2, 0, true, 2, PlayKind::StarWorld}, {0, 0, true, 0, PlayKind::StarWorld}};
    for (const auto& one : cases) {
        SCOPED_TRACE(one.hearts);
        StageModeManager::SetKind(one.kind);
        DiamondShop::DifficultStageFree = one.kind == PlayKind::StarWorld;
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

// The page about the challenge lies over the button that takes a heart.
TEST(ReadyWindow, TakesNoHeartForTheSecondTapOfADoubleOne) {
    Open({1, 3, 2, 1}, 0, 2);
    Player().chancePoint = 3;
    const Vec2 understood = PointOf("Help page/Got it");
    Tap(understood);
    Steps(4);
    Tap(understood);
    Steps(60);
    EXPECT_FALSE(Plays());
    EXPECT_EQ(Player().chancePoint, 3);
}

// A free hour makes no play free that begins after it, also if the player was in the star world, where each one is.
TEST(ReadyWindow, AFreePlayIsFreeOnce) {
    StageModeManager::SetKind(PlayKind::StarWorld);
    DiamondShop::DifficultStageFree = true;
    Open({});
    Player().stageFreeTimer = 60;
    Tap("Content/Play");
    Steps(60);
    ASSERT_TRUE(Plays());
    EXPECT_FALSE(SaveData::StageFreePlay);
}

TEST(ReadyWindow, LeavesTheStageToItsGoals) {
    const struct {
        int cleared;
        std::string goals;
    } cases[] = {{12, LocalizationCustom::Get("373")},
                 {14, LocalizationCustom::Get("373") + "\n[FF0000]" + LocalizationCustom::Get("374")}};
    for (const auto& one : cases) {
        Open(std::vector<int>(std::size_t(one.cleared), 3));
        Tap("Content/Play");
        WaitUntilShown("/Goals/Frame/Content/Text");
        EXPECT_EQ(Get<Label>("/Goals/Frame/Content/Text").text(), one.goals);
        Steps(100);
        EXPECT_TRUE(Find("/Goals/Frame").active()) << "two seconds";
        Steps(40);
        EXPECT_FALSE(Find("/Goals/Frame").active());
    }
}

TEST(ReadyWindow, ATapShutsTheGoalsAtOnce) {
    Open(std::vector<int>(12, 3));
    Tap("Content/Play");
    WaitUntilShown("/Goals/Frame/Content/Text");
    Steps(20);
    const int moves = Get<StageModeManager>("/StageModeManager").restTouch();
    Tap(Vec2(240, 420));
    Steps(25);
    EXPECT_FALSE(Find("/Goals/Frame").active());
    EXPECT_EQ(Get<StageModeManager>("/StageModeManager").restTouch(), moves);
}

TEST(ReadyWindow, AfterThreeLossesTheHelperCatIntroducesHerself) {
    for (int loss = 1; loss <= 4; loss++) {
        Open(std::vector<int>(12, 3), 13);
        EXPECT_EQ(Find("/Cat skills/Introduction/Frame").active(), loss == 4);
        if (loss == 4) {
            Tap("/Cat skills/Introduction/Frame/Content/Ok");
            Steps(30);
        }
        Get<ReadyWindow>("ReadyWindow").Play();
        Steps(60);
        Get<StageLost>("/StageModeManager").OpenGameOverWindow();
    }
    Open(std::vector<int>(12, 3), 13);
    EXPECT_FALSE(Find("/Cat skills/Introduction/Frame").active()) << "once is enough";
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

TEST(ReadyWindow, BoostersArePaidAtPlay) {
    const struct {
        const char* what;
        int bombs, diamonds, spentMeanwhile;
        std::vector<BlockType> fromTheMap;
        bool tap;
        bool chosen, plays;
        int bombsLeft, diamondsLeft, bombsOnTheBoard;
    } cases[] = {
        {"one in stock", 2, 0, 0, {}, true, true, true, 1, 0, 1},
        {"one for diamonds", 0, 12, 0, {}, true, true, true, 0, 2, 1},
        {"too few diamonds", 0, 9, 0, {}, true, false, true, 0, 9, 0},
        {"the diamonds went elsewhere meanwhile", 0, 12, 5, {}, true, true, false, 0, 7, 0},
        {"chosen on the map", 1, 0, 0, {BlockType::Bomb}, false, true, true, 0, 0, 1},
        {"chosen on the map and given back", 1, 0, 0, {BlockType::Bomb}, true, false, true, 1, 0, 0},
        {"chosen on the map, never paid", 0, 50, 0, {BlockType::Bomb}, false, false, true, 0, 50, 0},
    };
    for (const auto& one : cases) {
        SCOPED_TRACE(one.what);
        LoadScene("Start");
        StageData::Load();
        Player().stageStars.assign(8, 3);
        Player().chancePoint = 5;
        Player().bombPoint = one.bombs;
        Player().diamondPoint = one.diamonds;
        BlockManager::startCreateBlocks = one.fromTheMap;
        LoadScene("Stage");
        Steps(60);
        if (one.tap) {
            Tap("Boosters/Bomb");
        }
        EXPECT_EQ(Get<StageItem>("Boosters/Bomb").chosen(), one.chosen);
        const bool tooFew = one.tap && one.bombs == 0 && one.diamonds < 10;
        EXPECT_EQ(Get<MessageWindow>("/BuyWindow/Not enough").openFlag(), tooFew);
        if (tooFew) {
            Steps(30);
            Tap("/BuyWindow/Not enough/Frame/Content/Ok");
            Steps(30);
        }
        Player().diamondPoint -= one.spentMeanwhile;
        Tap("Content/Play");
        EXPECT_EQ(Plays(), one.plays);
        EXPECT_EQ(Player().bombPoint, one.bombsLeft);
        EXPECT_EQ(Player().diamondPoint, one.diamondsLeft);
        int bombs = 0;
        if (Plays()) {
            Get<BlockManager>("BlockManager").EachRow([&](const Block& block) { bombs += block.type() == BlockType::Bomb; });
        }
        EXPECT_EQ(bombs, one.bombsOnTheBoard);
    }
}

TEST(ReadyWindow, LeadsHomeFromAWorldWithoutStages) {
    LoadScene("Start");
    StageData::Load();
    StageModeManager::SetKind(PlayKind::StarWorld);
    StageData::DifficultStageData.clear();
    SceneManager2::To("Stage");
    WaitForScene("Stage");
    WaitForScene("Cage");
}

TEST(ReadyWindow, LeavingTakesNothingAlong) {
    Open({3, 3});
    BlockManager::startCreateBlocks = {BlockType::Bomb};
    SaveData::StageFreePlay = true;
    LoadScene("Title");
    EXPECT_TRUE(BlockManager::startCreateBlocks.empty());
    EXPECT_FALSE(SaveData::StageFreePlay);
}

TEST(Heart, BoughtOnesDropInOneByOne) {
    LoadScene("Start");
    LoadScene("Cage");
    Steps(5);
    Player().chancePoint = 6;
    Heart::BuyHeartAnimeFlag(true);
    Steps(2);
    std::vector<std::string> shown;
    for (int i = 0; i < 120; i++, Steps()) {
        if (std::string now = Heart::ShownNumber(); shown.empty() || shown.back() != now) {
            shown.push_back(now);
        }
    }
    EXPECT_EQ(shown, (std::vector<std::string>{"1", "2", "3", "4", "5", "6"}));
    Heart& hearts = Get<Heart>("Header");              // fewer pictures than hearts: the counter still arrives
    hearts.buyHeartList.resize(2);
    Heart::BuyHeartAnimeFlag(true);
    Steps(2);
    EXPECT_EQ(Heart::ShownNumber(), "4");
    Steps(120);
    EXPECT_EQ(Heart::ShownNumber(), "6");
}

TEST(Heart, FliesToThePlayButton) {
    LoadScene("Start");
    LoadScene("Cage");
    SceneObject& target = SceneObject::Create("Target");
    auto& landed = target.AddComponent<QuilEvent>();
    Get<Heart>("Header").PlayAnimation(target, "ActiveFalse", Find("Footer/Puzzle"), false);
    EXPECT_TRUE(landed.object().active());
    Steps(100);
    EXPECT_FALSE(landed.object().active());
}
