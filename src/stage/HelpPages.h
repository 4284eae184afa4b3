// The help has a page for each kind of block. Which of them a player needs is read out of the boards, so that a new stage has
// nothing to declare.
#pragma once

#include <vector>

namespace HelpPages {
std::vector<int> Met();                  // about what the player has come across, the oldest first: on the main map, and on this board
int New();                               // about a block that this stage of the main map is the first to have; 0: none
}
