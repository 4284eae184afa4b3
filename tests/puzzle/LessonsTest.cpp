// The stages that teach have scripted colours: the swaps that the lessons point at must do what they speak of.
#include "Board.h"

namespace {
// Opens real stages and plays the swaps their lessons ask for, checking the special block each one
// should make or use up. A lesson lists its steps in order, and they build on one another: in
// stage 3 the first swap leaves a LineYRelease which the second sets off. The board has to rest
// before each drag, and the checks follow as soon as a wave has begun.
struct Step {
    Cell a, b;                                     // of the whole board
    BlockType made = BlockType::Normal;            // lies on the board afterwards
    BlockType used = BlockType::Normal;            // doesn't any more
};
struct Lesson {
    int stage;
    std::vector<Step> steps;
};
const Lesson kLessons[] = {
    {1, {{{5, 4}, {5, 5}}}},
    {3, {{{7, 5}, {7, 6}, BlockType::LineYRelease},
         {{7, 7}, {8, 7}, BlockType::Normal, BlockType::LineYRelease},
         {{1, 6}, {2, 6}, BlockType::LineXRelease},
         {{2, 8}, {3, 8}, BlockType::Normal, BlockType::LineXRelease}}},
    {4, {{{3, 5}, {4, 5}, BlockType::Bomb}, {{4, 5}, {4, 6}, BlockType::Normal, BlockType::Bomb}}},
    {5, {{{4, 4}, {4, 5}, BlockType::SameColorRelease},
         {{4, 4}, {4, 5}, BlockType::Normal, BlockType::SameColorRelease}}},
    {6, {{{4, 6}, {4, 5}}}},
    {10, {{{4, 4}, {4, 5}}}},
    {34, {{{7, 1}, {7, 2}}}},
};

int Count(BlockManager& board, BlockType type) {
    int count = 0;
    board.EachRow([&](const Block& block) { count += block.type() == type; });
    return count;
}
}

TEST(Lessons, EachSwapDoesWhatItsLessonSays) {
    for (const Lesson& lesson : kLessons) {
        BlockManager& board = BlockPlayer::Open(lesson.stage);
        EXPECT_EQ(BlockPlayer::Fault(board), "") << "stage " << lesson.stage << " as it is dealt";
        // Kept only for the trace, which counts swaps from 1.
        int number = 0;
        for (const Step& step : lesson.steps) {
            SCOPED_TRACE("stage " + std::to_string(lesson.stage) + ", swap " + std::to_string(++number));
            BlockPlayer::Rest(board);
            BlockPlayer::Drag(*board.GetBlock(step.a.x, step.a.y), *board.GetBlock(step.b.x, step.b.y));
            Driver::WaitUntil([&] { return board.comboCount > 0; }, "a wave of releases");
            // Normal means there is nothing to check, as ordinary blocks are all over the board.
            // Otherwise exactly one block of the type must lie there, so a leftover from an
            // earlier swap fails too.
            EXPECT_TRUE(step.made == BlockType::Normal || Count(board, step.made) == 1);
            EXPECT_TRUE(step.used == BlockType::Normal || Count(board, step.used) == 0);
        }
    }
}
