// Belts and black holes. None of them act yet.
#include "puzzle/BlackHole.h"
#include "puzzle/BlockManager.h"

#include "engine/Sprite.h"

COMPONENT(BlackHole)

void BlockManager::AddLineBlock(Block& block, bool moveX, int move) {}
void BlockManager::AddSquareBlock(Block& block, bool moveX, int move) {}
void BlockManager::SetLineSprite() {}
void Block::SetLineSprite() {}
void BlockManager::LineMove() { lineFlag = userSwapFlag = false; }
void BlockManager::SetBlackHole(int num, Type changeType, const std::string& spriteName) {}
void BlockManager::UpdateBlackHole() {}
void BlockManager::BlackHoleMove() { blackHoleFlag = false; }
