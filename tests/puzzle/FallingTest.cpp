// What falls, what stays in the way, what slides past it, and what comes to the bottom.
#include "Board.h"

#include "engine/Collider.h"
#include "engine/Input.h"

namespace {
// Plays small boards drawn as text, frees some cells and checks what comes to lie where. The table
// holds the rows before and after a swap, top row first; one loop drags, waits for the wave of
// releases, takes two steps and reads the rows back. The other tests arrange a held block, toys,
// locks and plates, then look at the manager's counters. Some of those counters are read straight
// after the wave, while blocks are still on their way.
struct Fall {
    const char* what;
    std::vector<std::string> before;
    Cell from, to;
    std::vector<std::string> after;                // "*" is a block that has come in
};
const Fall kFalls[] = {
    {"what is above sinks", {"123412341", "341233123", "214312312"}, {3, 2}, {3, 1},
     {"123***341", "341412123", "214212312"}},
    {"a neighbour slides in under a stone", {"123石12341", "341233123", "214312312"}, {3, 2}, {3, 1},
     {"12*?**341", "341312123", "214212312"}},
    {"a wall is passed", {"123412341", "341g31234", "214300123", "123042312"}, {3, 3}, {3, 2},
     {"123***341", "341g12234", "214431123", "123342312"}},
    {"a crate beside it breaks", {"123412341", "34H233123", "214312312"}, {3, 2}, {3, 1},
     {"12****341", "343412123", "214212312"}},
};
}

TEST(Falling, FillsWhatWasReleased) {
    for (const Fall& fall : kFalls) {
        SCOPED_TRACE(fall.what);
        Board board(fall.before);
        board.Drag(fall.from, fall.to);
        board.Wave();
        Steps(2);
        auto after = board.rows();
        for (std::size_t y = 0; y < after.size(); y++) {
            for (std::size_t x = 0; x < after[y].size(); x++) {
                // Blocks that have just come in have colours the table can't foretell, so their
                // cells are overwritten before the comparison. A stone reads back as '?' and is
                // compared like a colour.
                after[y][x] = fall.after[y][x] == '*' ? '*' : after[y][x];
            }
        }
        EXPECT_EQ(after, fall.after);
    }
}

TEST(Falling, WhatAFingerHasDrawnLandsInItsPlace) {
    Board board({"123412341", "341233123", "214312312"});
    const Vec2 place = Picking::ToScreen(board.At(4, 0).object());
    Input::TouchDown(0, place);
    Steps();
    Input::TouchMove(0, place + Vec2(0, 10));
    Steps();
    EXPECT_GT(board.At(4, 0).blockPos().y, 0);
    // The block below goes while the finger still holds this one 10 pixels above its place, so it
    // has to fall from where it was drawn to.
    board.At(4, 1).ReleaseTweenStart();
    Steps(10);
    Input::TouchUp(0, place);
    board.Rest();
    EXPECT_EQ(BlockPlayer::Fault(board.manager), "");
}

TEST(Falling, ToysLeaveAtTheBottomAndOthersComeInWithKeys) {
    Board board({"123a12341", "214002012"});
    BlockManager& manager = board.manager;
    // The run opens columns 3 to 5, so three blocks come in. Among them must be a second toy and
    // the one key asked for here.
    manager.clearBlockTotal[1] = manager.keyCreateNum = 1;
    manager.clearBlockExistMax = 2;
    board.Drag({6, 1}, {5, 1});
    board.Wave();
    EXPECT_EQ(manager.clearBlockATotal(), 1) << "it is still on its way";
    int toys = 0, keys = 0;
    manager.EachRow([&](const Block& block) {
        toys += block.attribute().clearBlockFlag;
        keys += block.attribute().keyFlag;
    });
    EXPECT_EQ(toys, 2);
    EXPECT_EQ(keys, 1) << "a new toy does not become the key that waits";
    Driver::WaitUntil([&] { return manager.clearBlockATotal() == 0; }, "the toy");
    EXPECT_EQ(manager.clearBlockBTotal(), 1);
}

TEST(Falling, ARunOpensLocksAndTakesPlates) {
    Board board({"123412341", "341=回P123", "214342312"});
    for (Cell cell : {Cell{3, 1}, {4, 1}, {5, 2}}) {
        board.At(cell).ChangeBlockColor(0);
    }
    // Any colour but 0: otherwise cells 3 to 5 of this row would be a run before the drag.
    board.At(5, 1).ChangeBlockColor(1);
    EXPECT_FALSE(board.At(3, 1).canSwap());
    board.Drag({5, 2}, {5, 1});
    board.Wave();
    EXPECT_TRUE(board.At(3, 1).canSwap());
    EXPECT_EQ(board.manager.plateTotal, 0);
    EXPECT_EQ(board.manager.loopPlateTotal, 0);
    board.At(4, 1).AddPlateLife(-1);
    EXPECT_EQ(board.manager.loopPlateTotal, 1) << "this one comes back";
    EXPECT_EQ(board.manager.plateTotal, 0);
}
