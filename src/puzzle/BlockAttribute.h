// The rules and the looks of one kind of block: a row of BlockManager::blockAttributeList.
#pragma once

#include "engine/Calls.h"
#include "engine/Material.h"
#include "puzzle/BlockType.h"

#include <algorithm>
#include <string>
#include <vector>

class Block;
class BlockManager;
class BossGauge;

// A small set of kinds, asked for in every swap that is tried.
class BlockTypes {
public:
    BlockTypes() = default;
    BlockTypes(std::initializer_list<BlockType> types) : list(types) {}
    bool has(BlockType type) const { return std::ranges::find(list, type) != list.end(); }
    bool empty() const { return list.empty(); }
    int size() const { return int(list.size()); }
    BlockType operator[](int index) const { return list[std::size_t(index)]; }

private:
    std::vector<BlockType> list;
};

struct BlockAttribute {
    // ---- looks
    std::vector<std::string> spriteNames;         // one for each colour, or a single one; none: nothing is seen
    bool colorful() const { return spriteNames.size() >= 4; }      // it takes the colours that the board deals
    const std::string& spriteName(int color) const;                // "" without any
    Vec3 spriteScale{1, 1, 1}, onSpriteScale{1, 1, 1};
    std::string onSpriteName;                     // lies over the block: a lock, a box, a number
    bool backgroundUse = true;
    Material explosionMaterial;                   // none: that of its colour
    bool explosionParticlePlay = true;
    std::vector<Material> particleMaterialList, bonusParticleMaterialList, bigParticleMaterialList;     // by colour

    std::string createSound;                      // when a block becomes one
    std::string releaseSound, coloredFlowerSound; // when it goes; the second where a coloured flower grows

    // ---- what it is
    bool plainFlag = false;                       // an ordinary one, which others may turn into special blocks
    bool keyFlag = false, doorFlag = false;
    bool stoneFlag = false;                       // only special blocks break it, and rows and columns end at it
    bool flowerFlag = false;
    bool flowerGrown = false;
    bool ribbonFlag = false;                      // a goal until the last ribbon is off

    // ---- how it stands and moves
    bool emptyFlag = false;                       // a gap that others fall or slide into
    bool throughFlag = false;                     // others fall past it
    bool fallFlag = true;
    bool swapPossible = true;                     // by the player, by enemies, by belts
    bool swapSuccess = true;                      // false: only with the kinds of swapPossibleTypeList
    bool swapPossibleAllFlag = false;             // with anything, also without a run
    BlockTypes swapPossibleTypeList;              // with these, also without a run
    bool rideFlag = false;                        // a belt carries it, although nobody can swap it
    bool clearBlockFlag = false;                  // to be brought to the bottom

    // ---- runs
    bool sameCheckFlag = true;                    // it counts in runs of its colour
    int onlyColor = -1;                           // the one colour that it can have
    int specialCreateSameX = 100, specialCreateSameY = 100;        // made by a run of so many in a row, in a column
    bool specialCreateCross = false;              // made where two runs cross
    int autoCreateProbability = 0;                // one in so many of the blocks that fall in; 0: none

    // ---- releases
    bool releasePossible = true;
    bool sideReleaseFlag = false;                 // a release beside it hits it
    bool sideSpecialReleaseFlag = false;          // it goes off then
    bool sideHitFlag = true;                      // its own release hits those beside it
    bool autoRelease = false;                     // it goes off at the next judge
    int lifePoint = 1;
    BlockTypes releaseChangeType;                 // it doesn't go but becomes one of these
    bool lineXReleaseFlag = false, lineYReleaseFlag = false, sameColorReleaseFlag = false, nineReleaseFlag = false;
    bool plusReleaseFlag = false, randomReleaseFlag = false, ColorHammerFlag = false;      // what it takes along
    bool randomTargetFlag = false;                // a release at random can strike it
    BlockType armedType = BlockType::Normal;      // the kind that it becomes to go off; Normal: none
    BlockTypes specialBlockToHinderList;          // these become crates all over the board
    CallList releaseTweenStartMethodList;         // when it is released
    CallList releaseFinishMethodList;             // when its cell is filled again
    void (BlockManager::*releaseTweenStartMethodListBlock)(Block*) = nullptr;      // when its effect starts
    void (BlockManager::*releaseTweenFinishMethodListBlock)(Block*) = nullptr;     // when it ends

    // ---- swapped by the player with one of these
    bool swapReleaseFlag = false;                 // with anything: it goes off
    BlockTypes swapReleaseTypeCrossReleaseList, swapReleaseTypeNineCrossReleaseList, swapReleaseTypeNineBombList;
    BlockTypes swapReleaseTypeSameColorList, swapReleaseTypeSameColorLineReleaseList;
    BlockTypes swapReleaseTypeDoubleSameColorReleaseList, swapReleaseTypeAllReleaseList;

    // ---- after each turn
    bool autoMoveFlag = false, autoLongSwapFlag = false, autoColorChangeFlag = false;
    bool enemyFlag = false, bossFlag = false;
    bool eatFlag = false, inedibleFlag = false;
    int timeBombCount = -1;                       // turns until it goes off; shown on it
    bool restTouchTimeBombFlag = false;           // it takes moves away and goes
    bool restTouchEnemyFlag = false;              // it takes moves away and counts anew
    bool inBlackHoleFlag = false, inRebornLockFlag = false;

    float slowScale = 1, slowTime = 0;
    Link<BossGauge> bossGauge;                    // shows the life of all blocks of this kind
};
