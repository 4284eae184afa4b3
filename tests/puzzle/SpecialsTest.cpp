// What special blocks take along, alone and two together. A picture of the board tells what happens to each cell:
// "*" it is released, "L" it becomes an armed row or column, "+" an armed cross, "B" an armed bomb, "o" a hole.
#include "Board.h"

#include <map>

namespace {
using Cells = std::vector<std::string>;
using enum BlockType;

// Places special blocks on boards without runs, sets them off and compares a picture of the
// release flags with the expected one. For pairs the swap is played by touch, and stopFlag holds
// the board still once the blocks arrive, so that the picture shows the combination before
// anything goes off. Single blocks are released directly and looked at in the same step. The last
// tests cover swaps not made by the player, a second gesture, and changes to a block that falls or
// bears a ribbon.
const Cells kBoard{"012340123", "234012340", "401234012", "123401234", "340123441"};
constexpr Cell kStart{3, 2}, kMiddle{4, 2};        // of the colours 2 and 3

char Letter(const Block& block) {
    static const std::map<BlockType, char> kLetters{{Normal, '*'}, {Empty, 'o'}, {AutoReleaseLineXRelease, 'L'},
                                                    {AutoReleaseLineYRelease, 'L'}, {AutoReleaseCrossRelease, '+'},
                                                    {AutoReleaseBomb, 'B'}};
    // changeType is read only for released blocks. One that the table doesn't know makes at()
    // throw, so it can't pass for another letter.
    return block.releaseFlag ? kLetters.at(block.changeType) : '.';
}
Cells Look(Board& board) {
    // Both boards used here have five rows of nine, so the size of kBoard does for either.
    Cells picture(kBoard.size(), std::string(9, '.'));
    for (int y = 0; y < int(picture.size()); y++) {
        for (int x = 0; x < 9; x++) {
            picture[std::size_t(y)][std::size_t(x)] = Letter(board.At(x, y));
        }
    }
    return picture;
}
int Armed(Board& board) {
    int armed = 0;
    board.manager.EachRow([&](const Block& block) { armed += block.attribute().autoRelease; });
    return armed;
}

struct Pair {
    BlockType dragged, onto;
    // Five empty rows, not a list of two texts: 5 can't become a string, so the constructor with a
    // count is taken. A pair that gives no cells is thus expected to do nothing.
    Cells cells{5, "........."};
};
// After the swap the dragged block lies at (4, 2) and the other at (3, 2). A rainbow takes the
// colour of its partner: 3 when it is dragged itself, 2 when something is dragged onto it. Two
// bombs take the 3 by 3 cells around each, columns 2 to 5 together. A bomb with a row or column
// arms the cells around (4, 2), whichever of them was dragged, but not the cell of the row or
// column block.
const Pair kPairs[] = {
    {SameColorRelease, SameColorRelease, {"*********", "*********", "*********", "*********", "*********"}},
    {SameColorRelease, Bomb, {"...B....B", ".B....B..", "...Bo....", "..B....B.", "B....B..."}},
    {SameColorRelease, LineXRelease, {"...L....L", ".L....L..", "...Lo....", "..L....L.", "L....L..."}},
    {SameColorRelease, LineYRelease, {"...L....L", ".L....L..", "...Lo....", "..L....L.", "L....L..."}},
    {SameColorRelease, CrossRelease, {"...L....L", ".L....L..", "....o....", "..L....L.", "L....L..."}},
    {SameColorRelease, AddTime, {"...*....*", ".*....*..", "...**....", "..*....*.", "*....*..."}},
    {SameColorRelease, Normal, {"...*....*", ".*....*..", "...**....", "..*....*.", "*....*..."}},
    {Normal, SameColorRelease, {"..*....*.", "*....*...", "...**...*", ".*....*..", "....*...."}},
    {Bomb, SameColorRelease, {"..B....B.", "B....B...", "...oB...B", ".B....B..", "....B...."}},
    {Bomb, Bomb, {".........", "..BBBB...", "..BBBB...", "..BBBB...", "........."}},
    {Bomb, LineXRelease, {".........", "...+++...", "....++...", "...+++...", "........."}},
    {LineXRelease, Bomb, {".........", "...+++...", "...+.+...", "...+++...", "........."}},
    {LineYRelease, Bomb, {".........", "...+++...", "...+.+...", "...+++...", "........."}},
    {LineXRelease, LineXRelease, {".........", ".........", "....+....", ".........", "........."}},
    {LineXRelease, LineYRelease, {".........", ".........", "....+....", ".........", "........."}},
    {LineYRelease, LineYRelease, {".........", ".........", "....+....", ".........", "........."}},
    {Slow, Bomb, {".........", ".........", "....*....", ".........", "........."}},
    {CrossRelease, Bomb},
    {CrossRelease, LineXRelease},
    {CrossRelease, CrossRelease},
    {Bomb, Normal},
};

struct Single {
    BlockType type;
    Cell at;
    Cells cells;
};
const Cells kStones{"012340123", "234012340", "401234石12", "123401234", "3401石3441"};       // and a bomb at 1, 2
// A rainbow set off alone takes colour 0, which is also that of the bomb at (1, 2); the bomb adds
// columns 0 to 2 of the middle rows. The row reaches that bomb too, but to the right it ends with
// the stone at 6 and leaves 7 and 8. A plus beside that stone takes just the stone and itself.
const Single kSingles[] = {
    {SameColorRelease, {4, 2}, {"*....*...", "****....*", "***.*....", "***.*....", "..*......"}},
    {AutoReleaseSameColorRelease, {4, 2}, {"*....*...", "****....*", "***.*....", "***.*....", "..*......"}},
    {ColorHammer, {4, 2}, {"...*....*", ".*....*..", "....*....", "..*....*.", "*....*..."}},
    {Bomb, {4, 2}, {".........", "...***...", "...***...", "...***...", "........."}},
    {LineXRelease, {4, 2}, {".........", "***......", "*******..", "***......", "........."}},
    {LineYRelease, {4, 2}, {"....*....", "....*....", "....*....", "....*....", "....*...."}},
    {CrossRelease, {4, 2}, {"....*....", "***.*....", "*******..", "***.*....", "....*...."}},
    {PlusRelease, {4, 2}, {".........", "....*....", "...***...", "....*....", "........."}},
    {PlusRelease, {5, 2}, {".........", ".........", ".....**..", ".........", "........."}},
};
}

TEST(Specials, CombineWhenThePlayerSwapsThem) {
    for (const Pair& pair : kPairs) {
        SCOPED_TRACE(ToText(pair.dragged) + " onto " + ToText(pair.onto));
        Board board(kBoard);
        // Types are set after the board is built, and each block keeps the place it had. The
        // colours 2 and 3 of these cells decide what a rainbow takes.
        board.At(kStart).SetType(pair.dragged);
        board.At(kMiddle).SetType(pair.onto);
        board.Drag(kStart, kMiddle);
        board.manager.stopFlag = true;                 // blocks arrive, but nothing is judged yet
        Driver::WaitUntil([&] { return board.manager.swapTotal == 0; }, "the swap");
        EXPECT_EQ(Look(board), pair.cells);
        // The armed blocks may go off now. Afterwards none may be left, or the board would hold
        // one that nothing sets off.
        board.manager.stopFlag = false;
        board.Rest();
        EXPECT_EQ(Armed(board), 0) << "all have gone off";
        EXPECT_EQ(BlockPlayer::Fault(board.manager), "");
    }
}

TEST(Specials, TakeCellsAlong) {
    for (const Single& single : kSingles) {
        SCOPED_TRACE(ToText(single.type));
        Board board(kStones);
        board.At(1, 2).SetType(Bomb);
        Block& block = board.At(single.at);
        if (single.type == ColorHammer) {
            // The hammer is no block on the board but a way to release one, so the 3 that lies
            // here picks the colour.
            block.ReleaseAs(single.type);              // keeps its colour
        } else {
            block.SetType(single.type);
            block.ReleaseTweenStart();
        }
        EXPECT_EQ(Look(board), single.cells);
    }
}

TEST(Specials, SevenAreStruckAtRandom) {
    Board board(kStones);
    board.At(kMiddle).SetType(RandomRelease);
    board.At(kMiddle).ReleaseTweenStart();
    // Itself and seven others. The cells are random, but the number isn't, as this board has no
    // bomb that could add more.
    EXPECT_EQ(board.manager.releaseTotal, 1 + 7);
}

TEST(Specials, OnlyThePlayerCombinesThem) {
    Board board(kBoard);
    Block &rainbow = board.At(kStart), &other = board.At(kMiddle);
    rainbow.SetType(SameColorRelease);
    // Exchanges what the two cells hold, while the references stay with their cells. That is why
    // the rainbow is looked for in "other" at the end.
    board.manager.BlockSwap(rainbow, other);           // as belts, enemies and slides do
    rainbow.SwapStart(other, true);
    other.SwapStart(rainbow, true);
    Driver::WaitUntil([&] { return board.manager.swapTotal == 0; }, "the swap");
    EXPECT_EQ(board.manager.releaseTotal, 0);
    EXPECT_EQ(other.type(), SameColorRelease);
}

TEST(Specials, ASecondGestureDoesNotSpoilThem) {
    Board board(kBoard);
    board.At(kStart).SetType(LineXRelease);
    board.At(kMiddle).SetType(Bomb);
    board.Drag(kStart, kMiddle);
    // Makes no run and bounces, but begins while the first swap is under way. What that swap has
    // noted about its two blocks must survive it.
    board.Drag({7, 4}, {8, 4});
    board.manager.stopFlag = true;
    Driver::WaitUntil([&] { return board.manager.swapTotal == 0; }, "the swaps");
    EXPECT_EQ(Look(board), (Cells{".........", "...+++...", "...+.+...", "...+++...", "........."}));
}

TEST(Specials, AFallingBlockIsChangedOnceItLies) {
    Board board(kBoard);
    board.At(0, 0).ReleaseTweenStart();
    Steps(1);
    // The cell has been filled again from above, and its new block is still falling.
    Block& block = board.At(0, 0);
    ASSERT_EQ(block.status(), Block::Status::Fall);
    block.TypeChangeTweenStart(Bomb, false);
    // The change is only noted for now: a block released in mid-fall would go off before it
    // reached its cell.
    EXPECT_FALSE(block.releaseFlag);
    board.Rest();
    EXPECT_EQ(block.type(), Bomb);
}

TEST(Specials, ARibbonIsOffWhenItsBlockBecomesAnother) {
    Board board({"123412341", "3412リ0123", "123041234"});
    Block& block = board.At(4, 1);
    block.ReleaseTweenStart();
    board.Rest();
    EXPECT_EQ(board.manager.ribbonTotal, 1) << "one layer is left";
    block.SetType(Ribbon2);
    // The ribbon isn't taken off by a hit here but vanishes with the type, and the total must go
    // down all the same.
    block.TypeChangeTweenStart(Bomb, false);
    board.Rest();
    EXPECT_EQ(board.manager.ribbonTotal, 0);
}
