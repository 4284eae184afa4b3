// Runs, what they leave, and what they are worth.
#include "Board.h"

#include "engine/Collider.h"

namespace {
// Makes runs by dragging, tapping and flicking, then checks the points, the special block left
// behind and whether the swap counted. The table covers the shapes of runs; its loop reads the
// score at the first wave, before later runs could add to it. The tests after it send touches step
// by step, because the order of fingers within one step is what matters there.
struct Case {
    const char* what;
    std::vector<std::string> rows;
    Cell from, to;
    int points;
    BlockType made = BlockType::Normal;            // where the dragged block came to lie
    int sinks = 0;                                 // cells that opened below it
};
// The points fit 20 for each block, 30 in a row of four and 40 in a row of five, while columns
// stay at 20. The crossing has a row of four and two more blocks above: 4 * 30 + 2 * 20 = 160.
const Case kCases[] = {
    {"three in a row", {"123412341", "341200123", "123041234"}, {3, 2}, {3, 1}, 60},
    {"four in a row", {"123412341", "340020123", "123401234"}, {4, 2}, {4, 1}, 120, BlockType::LineYRelease},
    {"five in a row", {"123412341", "300200123", "123041234"}, {3, 2}, {3, 1}, 200, BlockType::SameColorRelease},
    {"four in a column", {"120341234", "340123412", "123041234", "410214321"}, {3, 2}, {2, 2}, 80,
     BlockType::LineXRelease, 1},
    {"five in a column", {"120341234", "340123412", "123041234", "410214321", "230143214"}, {3, 2}, {2, 2}, 100,
     BlockType::SameColorRelease, 2},
    {"a corner", {"120341234", "340123412", "121001234", "340212321"}, {2, 3}, {2, 2}, 100, BlockType::Bomb},
    {"a crossing in a long row", {"120341234", "340123412", "101001234", "340212321"}, {2, 3}, {2, 2}, 160,
     BlockType::Bomb},
};
}

TEST(Runs, LeaveSpecialBlocksAndPoints) {
    for (const Case& one : kCases) {
        SCOPED_TRACE(one.what);
        Board board(one.rows);
        board.Drag(one.from, one.to);
        board.Wave();
        EXPECT_EQ(board.score(), one.points);
        // A column also opens cells below the dragged block, and the special block falls into
        // them: in the column of five it is made at y = 2 and lies at 4.
        EXPECT_EQ(ToText(board.At(one.to.x, one.to.y + one.sinks).type()), ToText(one.made));
        Steps(5);
        EXPECT_EQ(ToText(board.At(one.to.x, one.to.y + one.sinks).type()), ToText(one.made))
            << "it stays until somebody sets it off";
    }
}

TEST(Runs, HurtAnEnemyAndLeaveTheirSpecialBlockBesideIt) {
    Board board({"123412341", "340020123", "1234q1234"});
    board.At(4, 2).ChangeBlockColor(0);
    board.Drag({4, 2}, {4, 1});
    board.Wave();
    EXPECT_EQ(board.At(4, 1).type(), BlockType::ColorEnemy);
    EXPECT_EQ(board.At(4, 1).lifePoint, 2);
    // Elsewhere the special block lies where the dragged one went. Here the enemy survives in that
    // cell, so the first cell of the run gets it.
    EXPECT_EQ(board.At(2, 1).type(), BlockType::LineYRelease);
}

TEST(Runs, AThumbThatRestsOnTheScreenMovesNothingAndStopsNobody) {
    Board board({"123412341", "341233123", "214312312"});
    const auto before = board.rows();
    // Screen y grows upwards, so the thumb is 60 pixels below the middle of a block in the lowest
    // row.
    const Vec2 block = Picking::ToScreen(board.At(4, 1).object()), thumb = Picking::ToScreen(board.At(4, 2).object()) - Vec2(0, 60);
    Input::TouchDown(0, block);
    Steps(2);
    Input::TouchDown(1, thumb);
    Steps(2);
    // The second touch must not take over the block that the first finger holds.
    EXPECT_EQ(board.manager.catchBlock, &board.At(4, 1));
    Input::TouchUp(0, block);
    Steps(2);
    EXPECT_EQ(board.manager.swapTotal, 0);
    EXPECT_EQ(board.rows(), before);
    const Vec2 from = Picking::ToScreen(board.At(3, 2).object());          // a flick: it leaves its cell as it ends
    Input::TouchDown(0, from);
    Steps();
    // Upwards, from (3, 2) to (3, 1), where the 3 meets two others. The thumb is still down, and
    // no step passes between this move and the release.
    Input::TouchMove(0, from + Vec2(0, 30));
    Input::TouchUp(0, from + Vec2(0, 45));
    board.Wave();
    EXPECT_GT(board.score(), 0);
}

// One has just gone when the other comes.
TEST(Runs, TwoThumbsTapTwoNeighbours) {
    Board board({"123412341", "341200123", "123041234"});
    const Vec2 one = Picking::ToScreen(board.At(3, 2).object()), other = Picking::ToScreen(board.At(3, 1).object());
    Input::TouchDown(0, one);
    Steps(3);
    Input::TouchUp(0, one);
    Input::TouchDown(1, other);
    Steps(3);
    Input::TouchUp(1, other);
    board.Wave();
    EXPECT_EQ(board.score(), 60);
}

TEST(Runs, ASwapWithoutOneBouncesAndCostsNothing) {
    Board board({"123412341", "341201123", "123041234"});
    auto before = board.rows();
    board.Drag({0, 0}, {1, 0});
    // Both blocks are on their way, and each counts as one.
    EXPECT_EQ(board.manager.swapTotal, 2);
    board.Rest();
    EXPECT_EQ(board.rows(), before);
    EXPECT_EQ(board.score(), 0);
    // The flag of a player's move must be off again, or the bounce would count as a turn.
    EXPECT_FALSE(board.manager.userSwapFlag);
}
