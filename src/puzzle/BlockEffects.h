// What is seen for a moment when something happens to a block: pictures that fly off, spin, swell and fade.
// Copies of the scene's prototypes, used again and again: one that is hidden is free. Without a prototype nothing is
// seen. Chance comes from Random::Look, so that a game without them goes the same way.
#pragma once

#include "engine/Component.h"

class Block;

class ReleaseEffect : public Component {
public:
    static void Create(Block& block);
    FIELDS(ReleaseEffect)
};

class TypeChangeEffect : public Component {
public:
    static void Create(Block& block);
    static bool CheckActive();                         // one is still seen
    FIELDS(TypeChangeEffect)
};

class EnemyExplosion : public Component {
public:
    static void Create(Block& block);
    FIELDS(EnemyExplosion)
};

class LineReleaseEffect : public Component {           // one prototype for rows, one for columns
public:
    void Create(Block& block);
    FIELDS(LineReleaseEffect)
};

class NineReleaseEffect : public Component {
public:
    void Create(Block& block);
    FIELDS(NineReleaseEffect)
};

class RainbowBlockEffect : public Component {
public:
    void Create(Block& block);
    FIELDS(RainbowBlockEffect)
};

class DamageEffect : public Component {
public:
    void Create(Block& block);
    FIELDS(DamageEffect)
};

class TimeBombBlockEffect : public Component {
public:
    void Create(Block& at, Block& picture);
    void CreateRestTouch(Block& block);                // at the display of the moves
    FIELDS(TimeBombBlockEffect)
};
