// Doors, clovers, hungry blocks and flowers. None of them act yet: their cells hold ordinary blocks, or lie there.
#include "puzzle/BlackHole.h"
#include "puzzle/BlockManager.h"
#include "puzzle/Clover.h"
#include "engine/Particles.h"
#include "engine/Sprite.h"

COMPONENT(LockDoor)
COMPONENT(Clover)

void BlockManager::SetLockDoor(Block& startBlock, int x, int y, int needScore, LockDoor::LockType lockType,
                               LockDoor::FieldType fieldType) {}
void BlockManager::SetLockDoorFinish() {}
void BlockManager::BreakDoor(Block* keyBlock, int score, LockDoor::LockType lockType) {}
void BlockManager::SetClover(Block& block, int cloverNum) {}
bool BlockManager::EatBlockCheck(std::vector<Link<Block>> eatBlockList, bool eatCreateFrag) { return false; }
void BlockManager::CheckEatBlockBreakFlag() { eatBlockBreakFlag = false; }
void BlockManager::FlowerReleaseStart(Block* block) {}
void BlockManager::FlowerReleaseFinish(Block* block) {}

void Clover::InitClover(int cloverNum, int blockColorNum, Sprite* sprite, BlockManager& manager, Block& block) {}
bool Clover::ColorCheck(int color, bool allBreak, bool allColor) { return false; }
void Clover::ColorBreak() {}
