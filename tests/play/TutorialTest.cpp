// The lessons of the first stages, played by doing what the hand shows, and by somebody who does anything else.
#include "Game.h"

#include "app/MessageWindow.h"
#include "data/SaveData.h"
#include "engine/Collider.h"
#include "engine/Panel.h"
#include "play/StageHelper.h"
#include "play/StageHelpers.h"
#include "play/Tutorial.h"
#include "puzzle/BlockManager.h"
#include "puzzle/BlockPlayer.h"
#include "stage/ReadyWindow.h"

namespace {
// A player who has come so far opens the stage.
Tutorial& OpenLesson(int stage) {
    if (!SaveData::instance) {
        LoadScene("Start");
    }
    SaveData::instance->data.stageStars.assign(std::size_t(stage - 1), 1);
    SaveData::instance->data.chancePoint = 5;
    WorldManager::Marks().SameStage = stage;
    LoadScene("Stage");
    Steps(3);
    Get<ReadyWindow>("ReadyWindow").Play();
    return Get<Tutorial>("StageModeManager");
}

const Vec2 kNowhere{240, 250};

// What is lit beside the two blocks that change places becomes a run with one of them.
void ExpectTheRunIsLit(BlockManager& board, const Block& from, const Block& to) {
    std::string colors;
    board.EachRow([&](const Block& block) {
        if (block.GetComponent<Panel>() && block.type() == BlockType::Normal && &block != &from && &block != &to) {
            colors += std::to_string(block.blockColor);
        }
    });
    EXPECT_TRUE(colors == std::string(colors.size(), char('0' + from.blockColor)) ||
                colors == std::string(colors.size(), char('0' + to.blockColor)))
        << "lit: " << colors << ", moved: " << from.blockColor << " and " << to.blockColor;
}

// Follows the hand; one who is clumsy does other things before each move.
int FollowTheHand(Tutorial& tutorial, bool clumsy, bool hammer) {
    StageModeManager& play = *tutorial.play;
    BlockManager& board = *play.blockManager;
    int moves = 0;
    for (int turn = 0; tutorial.goesOn() && turn < 60; turn++) {
        Steps(40);
        const int rest = play.restTouch();
        Block *from = board.hintBlockA.get(), *to = board.hintBlockB.get();
        const bool shown = from && from->catchForgive && board.hintTime < 1;
        if (shown && clumsy) {
            board.EachRow([&](Block& block) {
                if (&block != from && &block != to && block.indexX % 3 == 0) {
                    BlockPlayer::Drag(block, *from);
                }
            });
            Press(Key::Back);
            Steps(60);
            Press(Key::Back);
            Steps(60);
            EXPECT_EQ(play.restTouch(), rest) << "only the shown move can be made";
        }
        if (shown) {
            ExpectTheRunIsLit(board, *from, *to);
            BlockPlayer::Drag(*from, *to);
            moves++;
        } else if (hammer) {
            Tap("Bar/Row/Hammer");
            Steps(30);
            Tap(Picking::ToScreen(board.GetBlock(4, 5)->object()));
            Steps(240);
        } else if (board.CheckFree(true)) {
            Tap(kNowhere);
        }
    }
    return moves;
}
}

TEST(Tutorial, WhateverThePlayerDoesTheShownMoveEndsIt) {
    const struct {
        int stage, moves;
    } lessons[] = {{1, 1}, {2, 0}, {3, 4}, {4, 2}, {5, 2}, {6, 1}, {7, 0}, {8, 0}, {10, 1}, {34, 1}};
    for (bool clumsy : {false, true}) {
        for (const auto& lesson : lessons) {
            SCOPED_TRACE("stage " + std::to_string(lesson.stage) + (clumsy ? ", clumsy" : ""));
            Tutorial& tutorial = OpenLesson(lesson.stage);
            EXPECT_EQ(FollowTheHand(tutorial, clumsy, lesson.stage == 8), lesson.moves);
            EXPECT_FALSE(tutorial.goesOn());
            EXPECT_EQ(tutorial.play->helpers->used(StageHelpers::Kind::Hammer), lesson.stage == 8);
            BlockManager& board = *tutorial.play->blockManager;
            board.EachRow([](const Block& block) { EXPECT_TRUE(block.catchForgive); });
            const int rest = tutorial.play->restTouch();
            EXPECT_TRUE(BlockPlayer::Move(board));
            EXPECT_EQ(tutorial.play->restTouch(), rest - 1);
        }
    }
}

// Once; the touch that closes it presses nothing that lies behind.
TEST(Tutorial, APageShowsWhatIsNewUntilItIsTouched) {
    for (int stage : {21, 26, 45, 76}) {
        for (bool first : {true, false}) {
            SCOPED_TRACE(stage);
            Tutorial& tutorial = OpenLesson(stage);
            SaveData::instance->data.hammerPoint = 1;
            Steps(60);
            EXPECT_EQ(Find("Lesson/Front/Page").activeInHierarchy(), first);
            if (first) {
                stage == 26 ? Press(Key::Back) : Tap(Picking::ToScreen(Find("Bar/Row/Hammer")));
                Steps(60);
                EXPECT_FALSE(Find("Lesson/Front/Page").activeInHierarchy());
                EXPECT_TRUE(Find("/Goals/Frame").active()) << "now the goals are told";
                EXPECT_FALSE(Find("/Menu/Frame").active());
                EXPECT_EQ(tutorial.play->helpers->armed(), StageHelpers::Kind::None);
                EXPECT_TRUE(BlockPlayer::Move(*tutorial.play->blockManager));
            }
        }
    }
}

TEST(Tutorial, ClearedStagesTeachNothing) {
    Tutorial& first = OpenLesson(3);
    EXPECT_TRUE(first.teaches());
    SaveData::instance->data.stageStars.assign(5, 1);
    WorldManager::Marks().SameStage = 3;
    LoadScene("Stage");
    Steps(3);
    Get<ReadyWindow>("ReadyWindow").Play();
    EXPECT_FALSE(Get<Tutorial>("StageModeManager").teaches());
}
