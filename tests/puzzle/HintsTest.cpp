// A still board shows a move after a while; without one it deals new colours, and says so when even that is no help.
#include "Board.h"

#include "app/MessageWindow.h"
#include "engine/Game.h"
#include "engine/Sprite.h"

TEST(Hints, ShowAMoveAfterAWhileUntilTheBoardMoves) {
    Board board({"123412341", "341200123", "123041234"});
    BlockManager& manager = board.manager;
    SceneObject& mark = manager.hintMark->object();
    Steps(170);
    EXPECT_FALSE(mark.active());
    Steps(20);
    ASSERT_TRUE(mark.active());
    Block &a = *manager.hintBlockA, &b = *manager.hintBlockB;
    EXPECT_TRUE(manager.SwapSuccess(a, b));
    EXPECT_EQ(Vec2(mark.localPosition()), Vec2(a.object().localPosition() + b.object().localPosition()) * 0.5f);
    BlockPlayer::Drag(a, b);
    EXPECT_FALSE(mark.active());
}

// A rainbow comes without anything falling.
TEST(Hints, AMoveThatAChangeHasTakenAwayIsNoLongerShown) {
    Board board({"g0010gggg"});
    board.Rest();
    ASSERT_EQ(BlockPlayer::Fault(board.manager), "");
    board.At(1, 0).TypeChangeTweenStart(BlockType::SameColorRelease);
    Steps(2);
    board.Rest();
    EXPECT_EQ(board.At(1, 0).type(), BlockType::SameColorRelease);
    EXPECT_EQ(BlockPlayer::Fault(board.manager), "");
}

TEST(Hints, WithoutAMoveNewColoursAreDealt) {
    Board board({"012301230", "123012301", "230123012", "30L230123"});
    BlockManager& manager = board.manager;
    board.At(2, 3).ChangeBlockColor(1);
    auto before = board.rows();
    Steps(2);
    EXPECT_NE(board.rows(), before);
    EXPECT_EQ(board.At(2, 3).type(), BlockType::Lock);
    EXPECT_EQ(BlockPlayer::Fault(manager), "");
    EXPECT_FALSE(manager.stalemateFlag);
}

// In another one it would often bring a move here.
TEST(Hints, ABossKeepsItsColourWhateverIsDealt) {
    Board board({"00v0H0sH0", "s0Hsvgg00", "rg00s0svs"});
    for (int deal = 0; deal < 50; deal++) {
        board.manager.Reset();
        ASSERT_EQ(BlockPlayer::Fault(board.manager), "") << "deal " << deal;
    }
}

TEST(Hints, WhatIsAboutToGoOffMayStillOpenTheBoard) {
    Board board({"123412341"});
    for (int x = 0; x < 9; x++) {
        board.At(x, 0).SetType(x == 3 || x == 4 ? BlockType::LineXRelease : BlockType::Hinder);
    }
    board.Drag({3, 0}, {4, 0});                            // they tremble for half a second, and nothing else could be moved
    board.Rest();
    EXPECT_FALSE(board.manager.stalemateFlag);
}

TEST(Hints, ABoardThatCanNeverHaveAMoveSaysSoOnce) {
    Board board({"gg01g23gg"});
    BlockManager& manager = board.manager;
    EXPECT_TRUE(manager.stalemateFlag);
    auto& window = Driver::Get<MessageWindow>("Stalemate");
    EXPECT_TRUE(window.openFlag());
    EXPECT_NE(window.text(), "");
    Steps(60);
    Driver::Tap("Stalemate/Frame/Content/Ok");
    Steps(60);
    EXPECT_TRUE(Find("/Offers/Turn end/Game over").active());
}
