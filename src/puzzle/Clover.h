// A clover on a cell: each release of a leaf's colour beside it takes a leaf; without leaves it is collected.
#pragma once

#include "engine/Component.h"

class Block;
class BlockManager;
class Particles;
class Sprite;

class Clover : public Component {
public:
    struct Leaf {
        Link<Sprite> sprite;
        Link<Particles> particle;                      // it falls to pieces
        int color = 0;                                 // the block's colour + 1
        bool breakFlag = false, broken = false;        // marked; gone
        FIELDS(Leaf, sprite, particle, color, breakFlag, broken)
    };
    std::vector<Leaf> leafList;
    Link<Particles> parfectParticle;
    Link<Block> blockRef;
    Link<Sprite> spriteRef;
    Link<BlockManager> blockManager;
    bool broken = false;

    void InitClover(int cloverNum, int blockColorNum, Sprite* sprite, BlockManager& manager, Block& block);
    bool ColorCheck(int color, bool allBreak, bool allColor);      // marks leaves; true: there was one
    void ColorBreak();                                             // takes the marked ones

    FIELDS(Clover, leafList, parfectParticle)

private:
    void ShowLeaf(Leaf& leaf);
    void Collect();
};
