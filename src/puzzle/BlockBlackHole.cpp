// The visit of a black hole.
#include "puzzle/Block.h"

void Block::StartBlackHoleTween(SceneObject& blackHole, Type newType) {}
