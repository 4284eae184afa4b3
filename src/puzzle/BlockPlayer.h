// Plays the puzzle by itself and without a picture, as fast as the machine goes: for tests, measurements and the
// balance of stages. A seed (engine/Random.h) brings every game back.
#pragma once

#include "puzzle/BlockManager.h"

namespace BlockPlayer {
BlockManager& Open(int stageNo);                                       // plays that stage in the scene "Stage"
BlockManager& Open(const std::string& blocks, int colors);             // a board of its own, row after row, without an end

bool Rests(const BlockManager& board);
// The stage may be left meanwhile; then they end.
int Rest(Link<BlockManager> board);                                    // steps until it rests; throws when it never does
void Drag(Link<Block> from, Link<Block> to);                           // as a finger does
bool Move(Link<BlockManager> board);                                   // the move that the hint would show; false: none

std::vector<std::string> BoardsOfEverything();                         // together they have all that a board can have
std::string Fault(BlockManager& board);                        // what can't be on a board that rests; "" if all is well
}
