// Doors, clovers, mice, flowers, belts and black holes: what a turn makes of them.
// SHOTS=folder ./test 'Gimmicks*' keeps pictures of each of them.
#include "Board.h"

#include "engine/Sprite.h"
#include "puzzle/BossGauge.h"
#include "puzzle/Clover.h"

namespace {
// A move is always left: the last blocks of the first two rows.
const std::string kFirst = "123412334", kSecond = "341234123", kThird = "123412341";
// Draws a board around one gimmick, lets a turn end or makes a run beside it, and checks the cells
// and counters that result. The swap kept here lifts the 3 of (8, 1) to (8, 0), beside the 3s at 6
// and 7, so the top row has a run and the gimmick in the row below is hit. What acts between moves
// is tested through EndTurn, which needs no run and so leaves the other cells as they were drawn.
// Watch then lets the steps pass in which the change happens.
constexpr Cell kFrom{8, 0}, kTo{8, 1};

struct Gimmicks : Board {
    using Board::Board;
    // As if the player had made a move that changed nothing.
    void EndTurn(const std::string& name, int steps = 30) {
        // These flags and the combo count stand in for a swap. With no real run, nothing falls in,
        // and whole rows can be compared afterwards.
        manager.userSwapFlag = manager.lineFlag = manager.blackHoleFlag = true;
        manager.comboCount = 1;
        Watch(name, steps, std::max(2, steps / 17));
    }
    int Count(BlockType type) {
        int count = 0;
        manager.EachRow([&](const Block& block) { count += block.type() == type; });
        return count;
    }
};
}

TEST(Gimmicks, BeltsCarryBlocksOnByOneCell) {
    // The cell of a belt's sign starts with a block of colour 0, and what leaves at one end comes
    // in at the other. So "34123412←" holds 3 4 1 2 3 4 1 2 0 and becomes 4 1 2 3 4 1 2 0 3. Walls
    // and doors keep their cells and are jumped over. A ring turns the eight cells around its
    // sign, whose own block stays. Of two belts in a row the first counts, and a row belt that
    // meets a ring doesn't move.
    struct {
        const char* name;
        std::vector<std::string> before, after;
    } cases[] = {
        {"left", {kFirst, kSecond, kThird, "34123412←"}, {kFirst, kSecond, kThird, "412341203"}},
        {"right", {kFirst, kSecond, kThird, "34123412→"}, {kFirst, kSecond, kThird, "034123412"}},
        {"past a wall", {kFirst, kSecond, kThird, "34g23412←"}, {kFirst, kSecond, kThird, "42g341203"}},
        {"past a door", {kFirst, kSecond, kThird, "34扉23412←"}, {kFirst, kSecond, kThird, "42?341203"}},
        {"up", {kFirst, kSecond, "↑23412341", kSecond}, {"323412334", "041234123", "323412341", "141234123"}},
        {"down", {kFirst, kSecond, "↓23412341", kSecond}, {"323412334", "141234123", "323412341", "041234123"}},
        {"clockwise", {kFirst, kSecond, "1■3412341", kSecond}, {kFirst, "134234123", "301412341", "413234123"}},
        {"anticlockwise", {kFirst, kSecond, "1□3412341", kSecond}, {kFirst, "413234123", "301412341", "134234123"}},
        {"the first of two", {kFirst, kSecond, kThird, "3→123412←"}, {kFirst, kSecond, kThird, "030123412"}},
        {"no row across a ring",
         {kFirst, kSecond, "1■3412341", "34123412←"},
         {kFirst, "134234123", "301412341", "413234120"}},
    };
    for (const auto& one : cases) {
        SCOPED_TRACE(one.name);
        Gimmicks board(one.before);
        board.EndTurn(std::string("belt ") + one.name);
        EXPECT_EQ(board.rows(), one.after);
    }
}

TEST(Gimmicks, AKeyOpensItsDoorWithAllThatTouchesIt) {
    struct {
        const char* name;
        std::vector<std::string> rows;
        Cell key, door, locked;
        // Entries of lockDoorList, not door blocks. In the second case one door at (1, 3) belongs
        // to both signs above it, so a single key clears both. In the third the sign at (5, 2) has
        // its own door, and one entry stays.
        int doorsLeft;
    } cases[] = {
        {"one", {kFirst, kSecond, "1し3412341", "34扉234123", "12鍵412341"}, {2, 4}, {2, 3}, {1, 3}, 0},
        {"two over one another", {kFirst, kSecond, "しし3412341", "3扉1234123", "1鍵3412341"}, {1, 4}, {1, 3}, {2, 2}, 0},
        {"two apart", {kFirst, kSecond, "し2341し341", "3扉1234扉23", "1鍵3412341"}, {1, 4}, {1, 3}, {0, 3}, 1},
    };
    for (const auto& one : cases) {
        SCOPED_TRACE(one.name);
        Gimmicks board(one.rows);
        Steps(1);
        EXPECT_FALSE(board.At(one.locked).canSwap());
        // Counted before the drag, because one case has two doors and the key may take just one of
        // them.
        const int doors = board.Count(BlockType::LockDoor);
        board.Drag(one.key, one.door);
        board.Watch(std::string("door ") + one.name, 60, 4);
        EXPECT_TRUE(board.At(one.locked).canSwap());
        EXPECT_EQ(int(board.manager.lockDoorList.size()), one.doorsLeft);
        EXPECT_EQ(board.Count(BlockType::LockDoor), doors - 1);
        EXPECT_EQ(board.Count(BlockType::LockDoorKey), 0);
    }
}

TEST(Gimmicks, ASecondKeyIsKeptWhenTheFirstHasOpenedItsDoor) {
    Gimmicks board({kFirst, kSecond, "1し3412341", "3扉扉234123", "1鍵鍵412341"});
    Steps(1);
    board.Drag({1, 4}, {1, 3});
    // Dragged without waiting for the first key to finish, while the area with both doors is about
    // to open.
    board.Drag({2, 4}, {2, 3});
    board.Rest();
    EXPECT_TRUE(board.manager.lockDoorList.empty());
    EXPECT_EQ(board.Count(BlockType::LockDoor), 0);
    // The spare key may still lie on the board or may be owed as one to be created. Either is
    // right, but it must be neither lost nor doubled.
    EXPECT_EQ(board.Count(BlockType::LockDoorKey) + board.manager.keyCreateNum, 1);
}

TEST(Gimmicks, AScoreOpensADoorButNotTheTangleBehindIt) {
    Gimmicks board({kFirst, kSecond, "1す3=12341", "341234123"});
    board.manager.BreakDoor(nullptr, 2999, LockDoor::LockType::Score);
    EXPECT_FALSE(board.At(2, 3).canSwap());
    // The limit is inclusive: 2999 points leave the door shut and 3000 open it. The block at (3,
    // 2) stays fixed all the same, since the tangle is its own and not the door's.
    board.manager.BreakDoor(nullptr, 3000, LockDoor::LockType::Score);
    EXPECT_TRUE(board.At(2, 3).canSwap());
    EXPECT_FALSE(board.At(3, 2).canSwap());
}

// The points come with a wave of releases: a door's boards within the area open the next one.
TEST(Gimmicks, ADoorThatPointsOpenLeavesNoHole) {
    Gimmicks board({kFirst, kSecond, "1す3412341", "34扉234123"});
    // Enough points from the start, so the first run is what makes the board look at the door.
    Get<Score>("Score").currentValue = 3000;
    board.Drag(kFrom, kTo);
    board.Rest();
    EXPECT_TRUE(board.manager.lockDoorList.empty());
    EXPECT_EQ(board.Count(BlockType::LockDoor), 0);
    // The cell of the door itself must hold a movable block again, not stay empty.
    EXPECT_TRUE(board.At(2, 3).canSwap());
}

TEST(Gimmicks, WhoeverHitsItTurnsSpecialsIntoCrates) {
    const struct {
        const char* from;
        std::vector<std::string> rows;
        // The run takes cells 6 to 8 of this row. The "l" at 7 touches it, but the "k" at 5 or 2
        // doesn't, so "k" can be changed only by way of "l".
        int y;                                         // of the run
    } cases[] = {{"above", {kFirst, "34123k1l3", kThird}, 0}, {"below", {"34k2341l1", kFirst, kSecond}, 1}};
    for (const auto& one : cases) {
        SCOPED_TRACE(one.from);
        Gimmicks board(one.rows);
        board.Drag({8, one.y}, {8, one.y + 1});
        board.Rest();
        EXPECT_EQ(board.Count(BlockType::SpecialBlockToHinder), 0);
        EXPECT_EQ(board.Count(BlockType::Slow), 0);
        EXPECT_EQ(board.Count(BlockType::Hinder), 1);
    }
}

TEST(Gimmicks, ARunTakesOneLeafOfItsColour) {
    Gimmicks board({kFirst, "3412341三3", kThird, kSecond});
    Clover& clover = *board.At(7, 1).clover;
    for (int i = 0; i < 3; i++) {
        // Leaf colours are one higher than the digits of the rows: the run of 3s takes a leaf of
        // colour 4, while the leaf of colour 3 stays.
        clover.leafList[std::size_t(i)].color = i < 2 ? 4 : 3;         // two of the run's colour
    }
    EXPECT_EQ(board.manager.cloverNeed, 1);
    board.Drag(kFrom, kTo);
    board.Wave();
    std::string broken;
    for (const auto& leaf : clover.leafList) {
        broken += leaf.broken ? 'x' : '-';
    }
    // Of the two leaves that match, just the first goes. The last "x" is the fourth leaf, which
    // the loop above didn't colour.
    EXPECT_EQ(broken, "x--x");

    for (auto& leaf : clover.leafList) {               // without leaves it makes room
        leaf.breakFlag = true;
    }
    // Acts on the breakFlag of the leaves, so these have to be set first.
    clover.ColorBreak();
    board.Watch("clover", 50);
    EXPECT_EQ(board.manager.cloverCurrent, 1);
    EXPECT_EQ(board.Count(BlockType::Clover), 0);
    EXPECT_TRUE(board.At(7, 1).sprite->enabled());
}

TEST(Gimmicks, OneMouseEatsAfterEachMove) {
    struct {
        const char* name;
        std::vector<std::string> rows;
        int more;
        // Does nothing unless a case gives its own, so the loop can call it without a test for
        // null.
        void (*before)(BlockManager&) = [](BlockManager&) {};
    } cases[] = {
        {"one", {kFirst, kSecond, "123z12341", kSecond}, 1},
        {"three", {kFirst, kSecond, "1z3z1z341", kSecond}, 1},
        {"one was caught", {kFirst, kSecond, "123z12341", kSecond}, 0,
         [](BlockManager& board) { board.eatBlockBreakFlag = true; }},
        {"behind a door", {kFirst, kSecond, "12しz12341", kSecond}, 0},
        {"nothing to eat", {kFirst, kSecond, "123412g41", "34123gzg3"}, 0},
    };
    for (const auto& one : cases) {
        SCOPED_TRACE(one.name);
        Gimmicks board(one.rows);
        const int mice = board.Count(BlockType::EatBlock);
        one.before(board.manager);
        board.EndTurn(std::string("mouse ") + one.name);
        // One more at most, however many mice there are: three become four. A mouse behind a door,
        // or shut in by walls and the lower edge, adds none.
        EXPECT_EQ(board.Count(BlockType::EatBlock), mice + one.more);
    }
}

TEST(Gimmicks, BossesOfAKindShareAGauge) {
    Gimmicks board({kFirst, "34s2s41t3", kThird, kSecond});
    auto& gauges = board.manager.bossGauges;
    ASSERT_EQ(gauges.size(), 2u);
    // Own links to both gauges, because "gauges" refers to the manager's list, which shrinks
    // below; gauges[0] would then be the second one.
    const Link<BossGauge> first = gauges[0], second = gauges[1];
    EXPECT_NE(first->object().localPosition(), second->object().localPosition());
    EXPECT_EQ(first->face->spriteName(), board.At(2, 1).sprite->spriteName());
    board.At(2, 1).ReleaseTweenStart();
    // The hit on one "s" takes a tenth off the gauge that it shares with the other "s"; the gauge
    // of "t" stays full.
    EXPECT_FLOAT_EQ(first->gauge->fillAmount(), 0.9f);
    EXPECT_FLOAT_EQ(second->gauge->fillAmount(), 1);
    board.At(2, 1).SetLife(0);
    EXPECT_EQ(gauges, std::vector{second});
    Steps(130);
    // The gauge that is left moves up to the origin, and the steps give it time to get there.
    EXPECT_EQ(second->object().localPosition(), Vec3(0, 0, 0));
}

TEST(Gimmicks, AFlowerGrowsBesideARun) {
    Gimmicks board({kFirst, "3412341種3", kThird, kSecond});
    Block& pot = board.At(7, 1);
    board.Drag(kFrom, kTo);
    board.Wave();
    // The type changes with the wave, the picture later: the sprite is off until the animation
    // ends, then back at full size.
    EXPECT_EQ(pot.type(), BlockType::Sprout);
    EXPECT_FALSE(pot.sprite->enabled()) << "the seed is still seen as it goes";
    board.Watch("flower", 45);
    EXPECT_TRUE(pot.sprite->enabled());
    EXPECT_EQ(pot.sprite->object().localScale(), Vec3(1, 1, 1));
}

TEST(Gimmicks, ABlackHoleBringsABlockBackAsAnother) {
    // The sign sets both what comes and how many: "①" and "②" bring one and two mice, "⑦" brings
    // two crates.
    struct {
        const char* letter;
        BlockType type;
        int count;
    } cases[] = {{"①", BlockType::EatBlock, 1}, {"②", BlockType::EatBlock, 2}, {"⑦", BlockType::Hinder, 2}};
    for (auto [letter, type, count] : cases) {
        SCOPED_TRACE(letter);
        Gimmicks board({kFirst, kSecond, std::string("123") + letter + "12341", kSecond});
        // The count is part of the name, since two of the cases have the same type.
        board.EndTurn(std::string("hole ") + ToText(type) + std::to_string(count), 100);
        EXPECT_EQ(board.Count(type), count);
    }
}
