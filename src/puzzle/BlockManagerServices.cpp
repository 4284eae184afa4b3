// What boosters, skills and results ask of the board.
#include "puzzle/BlockManager.h"

#include "puzzle/BlockEffects.h"

bool BlockManager::CheckFree(bool typeChangeCheck) const {
    return !releaseFlag && fallTotal <= 0 && releaseTotal <= 0 && swapTotal <= 0 &&
           !(typeChangeCheck && TypeChangeEffect::CheckActive());
}
void BlockManager::FinishMoves5Left() { moves5LeftFlag = false; }
