// Plays stages of the main map by itself and without a picture: tells how hard they are (tools/balance) and that they can be
// won (tests). Of the moves that it looks at, it takes the one that does most for the goals at once; it never thinks ahead.
#pragma once

#include "puzzle/BlockManager.h"

#include <set>

class StageModeManager;

class StagePlayer {
public:
    static constexpr int AllMoves = 1000;
    explicit StagePlayer(int stageNo, int looksAt = AllMoves);     // opens it; 1: takes any move

    bool Move();                                       // false: the stage is decided, or the board has no move
    int FinalScore();                                  // of a stage that is won, with what the moves left over bring

    BlockManager& board;
    StageModeManager& stage;

private:
    using Cells = std::set<const Block*>;

    double Worth(const Block& a, const Block& b) const;
    void Follow(Cells& run, const Block& from, int x, int y, const Block& a, const Block& b) const;
    void Release(Cells& released, const Block& block) const;
    double WorthOf(const Block& block) const;

    int looksAt;
};
