// What boosters, skills and results ask of the board.
#include "Board.h"

#include <set>

namespace {
// Calls the manager's services directly and checks which blocks they choose and which counters
// they move. Flags and types are set by hand first, so that a choice has just one possible
// outcome. Where a change takes time, the tests check its start at once and its end after some
// steps. In this board all but columns 1 and 5 is wall.
const std::vector<std::string> kTwoColumns{"g0ggg1ggg", "g1ggg0ggg", "g2ggg3ggg", "g1ggg1ggg", "g1ggg2ggg"};
}

TEST(Services, SkillsFindTheirTargetsInDifferentColumns) {
    Board board(kTwoColumns);
    // Asks for three, but blocks of different columns are wanted and there are two columns, so two
    // is all it can give. Without that demand the next call gets its full four.
    auto found = board.manager.GetNormalBlock(3, true, false);
    ASSERT_EQ(found.size(), 2u);
    EXPECT_NE(found[0]->indexX, found[1]->indexX);
    EXPECT_EQ(board.manager.GetNormalBlock(4, false, false).size(), 4u);
}

TEST(Services, TheBonusMakesSpecialBlocksAsLongAsThereAreFreeOnes) {
    Board board({"123412341", "341200123", "123041234"});
    BlockManager& manager = board.manager;
    board.manager.EachRow([](Block& block) { block.releasePossibleStop = true; });
    EXPECT_FALSE(manager.SetSpecialBlock()) << "all are behind a door";
    for (int x : {2, 5}) {
        // Freed one at a time: with a single candidate, the choice must fall on this block.
        board.At(x, 0).releasePossibleStop = false;
        EXPECT_TRUE(manager.SetSpecialBlock());
        EXPECT_TRUE(board.At(x, 0).releaseFlag);
    }
    EXPECT_FALSE(manager.SetSpecialBlock());
    EXPECT_FALSE(manager.CheckFree(true));
    board.Rest();
    // They count only after the rest, since the change was merely begun above.
    EXPECT_EQ(manager.GetNotExplosionSpecialBlock().size(), 2u);
}

TEST(Services, AResultKeepsFlowersAndPlates) {
    Board board({"123412341", "3412P0123", "123041234"});
    BlockManager& manager = board.manager;
    board.At(4, 1).ChangeBlockColor(0);
    Block& flower = board.At(3, 0);
    flower.SetType(BlockType::Flower);
    const int plates = manager.plateTotal;
    manager.ResultAction(true);
    // The run lies over the plate at (4, 1) and right under the flower, so both would be hit if
    // the result didn't hold them back.
    board.Drag({3, 2}, {3, 1});
    board.Wave();
    EXPECT_EQ(flower.type(), BlockType::Flower);
    EXPECT_EQ(manager.plateTotal, plates);
    manager.ResultAction(false);
    EXPECT_TRUE(manager.plateChangeFlag);
    flower.ReleaseTweenStart();
    // With the result taken back, a hit works on the flower again.
    EXPECT_TRUE(flower.releaseFlag);
}

TEST(Services, TheSignOfFiveMovesGoesByItselfAndComesAgain) {
    Board board({"123412341", "341200123", "123041234"});
    for (int time = 0; time < 2; time++) {
        board.manager.SetMoves5Left();
        // The second call comes while the sign is showing and must neither keep it on nor spoil
        // its next appearance.
        board.manager.SetMoves5Left();
        EXPECT_TRUE(board.manager.Moves5Left->active());
        Steps(150);
        EXPECT_FALSE(board.manager.Moves5Left->active());
    }
}

TEST(Services, ABlackHoleGivesBackAnotherBlock) {
    struct {
        BlockType type, becomes;
    } kCases[] = {{BlockType::Normal, BlockType::Hinder}, {BlockType::Lock, BlockType::Lock}};
    for (auto [type, becomes] : kCases) {
        Board board({"123412341", "341200123", "123041234"});
        Block& block = board.At(4, 1);
        block.SetType(type);
        SceneObject& hole = SceneObject::Create("Hole", block.object().parent());
        for (int twice = 0; twice < 2; twice++) {
            // The second call must not count again: swapTotal would stay above 0 after the
            // animation, and the board would wait for ever.
            block.StartBlackHoleTween(hole, BlockType::Hinder);
        }
        EXPECT_EQ(board.manager.swapTotal, 1);
        EXPECT_EQ(board.manager.blackHoleAnimeNum, 1);
        Steps(75);
        EXPECT_EQ(Vec2(hole.localPosition()), Vec2(block.object().localPosition()));
        // An ordinary block becomes the type handed over, but a lock comes back as a lock.
        EXPECT_EQ(block.type(), becomes);
        EXPECT_EQ(board.manager.swapTotal, 1) << "the board waits";
        Steps(20);
        EXPECT_EQ(board.manager.swapTotal, 0);
        EXPECT_EQ(board.manager.blackHoleAnimeNum, 0);
        // The block has to be back at full size once the hole is done with it.
        EXPECT_EQ(block.moveObject->localScale(), Vec3(1, 1, 1));
    }
}
