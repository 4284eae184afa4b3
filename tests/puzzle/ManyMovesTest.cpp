// The board plays by itself, move after move: it always comes to rest, sound, with another move to make.
// MOVES=10000 ./test 'ManyMoves*' plays longer. Several players share the moves.
#include "Board.h"

#include "engine/Random.h"

#include <cstdlib>

namespace {
// Lets BlockPlayer make moves on boards that hold all the gimmicks and asks Fault, which gives an
// empty text for a sound board, whether anything broke. One test rests after each move, another
// swaps again while blocks still move. The last two check that the player stops when its board is
// destroyed, and that a seed repeats a game exactly.
constexpr int kPlayers = 8;
class ManyMoves : public testing::TestWithParam<int> {};
}
INSTANTIATE_TEST_SUITE_P(, ManyMoves, testing::Range(0, kPlayers));

TEST_P(ManyMoves, LeaveASoundBoardWithEverythingOnIt) {
    const char* wanted = std::getenv("MOVES");
    const auto boards = BlockPlayer::BoardsOfEverything();
    // Whole moves for each player: 120 / 8 = 15. Fewer than 8 in MOVES give 0, and nothing is
    // played.
    int left = (wanted ? std::atoi(wanted) : 120) / kPlayers;
    // Steps of kPlayers keep the seeds apart: player 3 takes 3, 11, 19 and so on, and no other
    // player gets these.
    for (int seed = GetParam(); left > 0; seed += kPlayers) {
        Random::Seed(std::uint64_t(seed));
        const std::string& cells = boards[std::size_t(seed) % boards.size()];
        BlockManager& board = BlockPlayer::Open(cells, 5);
        board.EachRow([&](const Block& block) {
            EXPECT_FALSE(block.matches() && board.SameCheck(block)) << "board " << seed << " is dealt with a run";
        });
        // A board is left after 12 moves, or earlier when Move finds none. The total is looked at
        // only between boards, so a player may go past its share.
        for (int move = 0; move < 12 && BlockPlayer::Move(board); move++, left--) {
            BlockPlayer::Rest(board);
            ASSERT_EQ(BlockPlayer::Fault(board), "") << "board " << seed << ", after move " << move + 1;
        }
    }
}

// The next swap comes while blocks are still on their way.
TEST_P(ManyMoves, MayFollowOneAnotherAtOnce) {
    const auto boards = BlockPlayer::BoardsOfEverything();
    BlockManager& board = BlockPlayer::Open(boards[std::size_t(GetParam()) % boards.size()], 4);
    for (int move = 0; move < 25; move++) {
        Block *from = nullptr, *to = nullptr;
        int skipped = move % 4;
        board.EachPair([&](Block& a, Block& b) {
            from = &a;
            to = &b;
            // The count goes down only at swaps that would succeed, so move 6 passes over two and
            // takes the third. With fewer of them, the last pair looked at is dragged, which is
            // just as good a trial.
            return board.SwapSuccess(a, b) && skipped-- == 0;
        });
        BlockPlayer::Drag(*from, *to);
        // Pauses of 0 to 19 steps in mixed order: 0, 7, 14, 1, 8 and so on.
        Steps(move * 7 % 20);
    }
    BlockPlayer::Rest(board);
    EXPECT_EQ(BlockPlayer::Fault(board), "");
}

TEST(BlockPlayer, EndsWhenTheBoardGoes) {
    for (int after : {1, 2, 3, 4, 30}) {                   // steps; a finger is down for two of them
        const Link<BlockManager> board = BlockPlayer::Open(BlockPlayer::BoardsOfEverything().front(), 5);
        BlockPlayer::Rest(board);
        // The number of steps is a parameter, not a capture: a parameter is kept in the coroutine,
        // while a capture would die with this temporary lambda at the first wait.
        board->StartRoutine([](int steps) -> Routine {
            for (int i = 0; i < steps; i++) {
                co_await NextFrame();
            }
            World::LoadScene("AlreadyOpen");
        }(after));
        while (BlockPlayer::Move(board)) {}
        // A link turns false once its object is gone; a plain reference couldn't be asked.
        EXPECT_FALSE(board);
    }
}

TEST(ASeed, BringsAGameBack) {
    auto play = [] {
        Random::Seed(7);
        BlockManager& board = BlockPlayer::Open(BlockPlayer::BoardsOfEverything().front(), 5);
        for (int move = 0; move < 5; move++) {
            BlockPlayer::Move(board);
        }
        BlockPlayer::Rest(board);
        std::string end;
        board.EachRow([&](const Block& block) { end += ToText(block.type()) + char('0' + block.blockColor); });
        return end;
    };
    std::string first = play();
    EXPECT_EQ(play(), first);
}
