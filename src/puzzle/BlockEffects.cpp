#include "puzzle/BlockEffects.h"

COMPONENT(ReleaseEffect)
COMPONENT(TypeChangeEffect)
COMPONENT(EnemyExplosion)
COMPONENT(LineReleaseEffect)
COMPONENT(NineReleaseEffect)
COMPONENT(RainbowBlockEffect)
COMPONENT(DamageEffect)
COMPONENT(TimeBombBlockEffect)

// Nothing is seen yet.
void ReleaseEffect::Create(Block& block) {}
void TypeChangeEffect::Create(Block& block) {}
bool TypeChangeEffect::CheckActive() { return false; }
void EnemyExplosion::Create(Block& block) {}
void LineReleaseEffect::Create(Block& block) {}
void NineReleaseEffect::Create(Block& block) {}
void RainbowBlockEffect::Create(Block& block) {}
void DamageEffect::Create(Block& block) {}
void TimeBombBlockEffect::Create(Block& at, Block& picture) {}
void TimeBombBlockEffect::CreateRestTouch(Block& block) {}
