// What is seen for a moment when something happens to a block: pictures that fly off, spin, swell and fade.
// The prototypes stand in content/templates/BoardEffects.jsonc. Each keeps its copies and uses them again and again:
// one that is hidden is free, and costs nothing. Without a prototype nothing is seen. Chance comes from Random::Look,
// so that a game without them goes the same way.
#pragma once

#include "engine/Component.h"
#include "engine/Curve.h"

class Block;
class BlockManager;
class Particles;
class Sprite;

class BlockEffect : public Component {
public:
    Link<Sprite> sprite;                               // what moves and fades, below the effect
    Link<Particles> particle;                          // in the colours of the block, where the kind has them

    BlockEffect& AddCopy();                            // one more for later, hidden

    FIELDS(BlockEffect, sprite, particle)
    void OnEnable() override;
    void OnStep() override;

protected:
    // Seen whole until `start` has sunk to 1, not at all from 0 on.
    BlockEffect(float start, float speed) : start(start), speed(speed) {}
    template <class Effect> Effect& Take(const SceneObject& place);    // a free copy, still hidden
    void Show(const Block& block);                     // with its picture, and pieces of it
    virtual void Begin() {}                            // its movements
    bool fades = true;

private:
    BlockEffect& TakeFree(const SceneObject& place);
    std::vector<Link<BlockEffect>> effectList;
    float start, speed, alpha = 0;
};

class ReleaseEffect : public BlockEffect {
public:
    ReleaseEffect() : BlockEffect(2, 6) {}
    static void Create(Block& block);
    FIELDS(ReleaseEffect)

private:
    void Begin() override;                             // a flower shrinks in place of fading: it comes back
    void TweenEnd();
    Link<Block> target;
};

class TypeChangeEffect : public BlockEffect {
public:
    TypeChangeEffect() : BlockEffect(5, 15) {}
    static void Create(Block& block);
    static bool CheckActive() { return shown > 0; }    // one is still seen
    FIELDS(TypeChangeEffect)
    void OnEnable() override;
    void OnDisable() override { shown--; }

private:
    void Begin() override;
    inline static int shown = 0;
};

class EnemyExplosion : public BlockEffect {
public:
    EnemyExplosion() : BlockEffect(5, 1) {}
    static void Create(Block& block);
    KeyCurve positionYCurve;                           // how high it has flown, in screens, by seconds
    FIELDS(EnemyExplosion, positionYCurve)
    void OnStep() override;

private:
    void Begin() override;
    Vec3 scale{1, 1, 1};
    float timer = 0;
};

class LineReleaseEffect : public BlockEffect {         // one prototype for rows, one for columns
public:
    LineReleaseEffect() : BlockEffect(2, 3) {}
    void Create(Block& block);
    FIELDS(LineReleaseEffect)
    void OnStep() override;

private:
    void Begin() override;
    float scaleX = 0, scaleMoveX = 0;
};

class NineReleaseEffect : public BlockEffect {
public:
    NineReleaseEffect() : BlockEffect(5, 10) {}
    void Create(Block& block);
    FIELDS(NineReleaseEffect)

private:
    void Begin() override;
};

class RainbowBlockEffect : public BlockEffect {
public:
    RainbowBlockEffect() : BlockEffect(3, 3) {}
    void Create(Block& block);
    FIELDS(RainbowBlockEffect)

protected:
    void Begin() override;
};

class DamageEffect : public BlockEffect {
public:
    DamageEffect() : BlockEffect(2, 6) {}
    void Create(Block& block);
    FIELDS(DamageEffect)

private:
    void Begin() override;
    Vec3 scale{1, 1, 1};
};

class TimeBombBlockEffect : public RainbowBlockEffect {        // flies off like that one
public:
    void Create(Block& at, Block& picture);
    void CreateRestTouch(Block& block);                // at the display of the moves, without the picture
    FIELDS(TimeBombBlockEffect)
};

// Makes the copies beforehand, a few each frame, so that the first big bang finds them.
class BlockEffectManager : public Component {
public:
    Link<BlockManager> blockManager;
    static constexpr int CreateCount = 99;             // of each: as many as the board has cells
    FIELDS(BlockEffectManager, blockManager)
    void OnStart() override;
    void OnStep() override;

private:
    int createNumCount = 0;
};
