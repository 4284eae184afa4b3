// One cell of the board with the block that lies in it. Cells never move: a swap, a fall or a slide exchanges what lies
// in two of them, and the picture then travels from where it was seen.
//
// The board makes the cells, decides when they are judged, and lets them step. Who plays a booster calls
// ReleaseTweenStart and TypeChangeTweenStart. The pictures of a cell stand in content/templates/Block.jsonc.
//
//   Block.cpp           what lies here, its looks, its motion      BlockRelease.cpp    swaps, releases, changes of kind
//   BlockLocks.cpp      life, plates, locks, the bottom            BlockSpecials.cpp   what special blocks do
//   BlockBlackHole.cpp  the visit of a black hole
#pragma once

#include "engine/Component.h"
#include "engine/Curve.h"
#include "puzzle/BlockAttribute.h"

#include <optional>

class BlockManager;
class Clover;
class Particles;
class Sprite;

ENUM(BlockStatus, Wait, Swap, Fall)

// What moves from cell to cell: everything else of a Block stays with its cell.
class BlockContent {
public:
    int blockColor = 0;
    BlockStatus statusValue = BlockStatus::Wait;
    bool releaseFlag = false;                     // released or being changed; the board finishes it
    BlockType changeType = BlockType::Normal;     // what it becomes then; Normal: nothing
    BlockType changeTypeTemp = BlockType::Normal; // asked for while it moved: the next judge does it
    Vec3 blockPosValue{0, 0, 0};                  // where it is seen, from its cell
    float posMoveY = 0, fallWaitTimer = 0;        // the speed of its fall; how long it still hangs before
    int lifePoint = 0;
    int timeBombCount = 0;
    bool hit = false;                             // by a neighbour: it goes off at the end of the wave, or when it lies

private:
    friend class Block;
    BlockType kind = BlockType::Normal;           // changes in Block::Become only, which tells the goals
};

// How a block gets to its new cell.
struct BlockSwapWay {
    Curve curve = Curve::InOutCubic;
    bool lineFlag = false;                    // the belt below moves along
    std::optional<Vec3> from;                 // where it comes from, if not from the partner's cell
    std::vector<Vec3> path;                   // a slide over these places of the board's layer
    bool user = false;                        // the player's own swap: special blocks combine
    bool target = false;                      // and the block that was dragged lies here now
    float swell = 0;                          // how much larger the finger has left it
};

class Block : public Component, public BlockContent {
public:
    using Status = BlockStatus;
    using Type = BlockType;
    using Attribute = BlockAttribute;

    // ---- where it is
    Link<BlockManager> blockManager;
    int indexX = 0, indexY = 0;                   // from the left; from the top
    Block* GetBlock(int x, int y) const;          // of the same board; none outside
    const Attribute& attribute() const;           // the rules of its kind

    // ---- what lies here
    Type type() const { return kind; }
    void SetType(Type type);                      // a new block of this kind, with all its life
    void ChangeBlockColor(int color);
    void ShowContent();                           // after what lies here was exchanged
    void ShowCount();                             // what lies over it: a lock, a box, the turns that are left
    void TypeRandom();                            // as a block that falls in: Normal, or what its chance makes of it
    Status status() const { return statusValue; }
    void status(Status value);                    // ends the motion of the picture, except for Swap
    Vec3 blockPos() const { return blockPosValue; }
    void blockPos(Vec3 value);                    // where the picture is seen, from its cell
    void RestPicture();                           // at its place, upright, in its own size
    void PopUp();                                 // something new lies here
    void Halt();                                  // wherever it was going
    bool matches() const;                         // it counts in runs
    bool takesColors() const;                     // the board may deal it another colour
    bool canSwap() const;                         // its kind and its cell let it be moved
    bool canBeCarried() const;                    // also by enemies and belts; doors stay where they are
    void SetLife(int point);
    [[maybe_unused]] void AddLife(int point) { SetLife(lifePoint + point); }

    // ---- swaps. What lies in two cells is exchanged first (BlockManager::BlockSwap), then both start.
    using SwapWay = BlockSwapWay;
    void SwapStart(Block& partner, bool success, SwapWay way = {});
    void SwapFinish();
    Link<Block> swapBlock;                        // the partner of the last swap
    bool userSwap = false, swapTarget = false;    // of the running one; see SwapWay
    bool Lock2SwapSuccessCheck(const Block& partner) const;
    static bool Lock2SwapSuccessCheck(const Block& a, const Block& b);

    // ---- releases
    void ReleaseTweenStart(bool specialReleaseFlag = true, bool forcing = false);
    void ReleaseTweenEnd();
    void TypeChangeTweenStart(Type changeType, bool specialReleaseFlag = true);
    void ReleaseAs(Type other);                   // as a special block of this kind, whatever it was; it keeps its colour
    bool releasable() const;                      // now; a clover only takes colours
    void SpecialRelease();                        // what a special block takes along
    void NineBomb(Block& block);
    bool particleFlag = true;                     // off: the next release of this cell is not seen
    bool xReleaseFlag = false;                    // marks of the judge
    std::optional<Type> specialCreateSameXType;
    bool bombReleaseFlag = false, nineBombFlag = false, specialTypeChange = false;       // marks of one wave

    // ---- what came to the bottom
    void ClearBlockTweenStart();                  // a target leaves the board
    void CheckKeyBottom();                        // a key that opened nothing goes, and another comes

    // ---- the plate under it
    int plateLife = 0;
    bool loopPlateFlag = false;                   // it comes back
    void SetPlateLife(int point);
    void AddPlateLife(int point);
    void UpdatePlateSprite();

    // ---- locks of the cell
    bool rebornLockFlag = false;
    static constexpr int kRebornClosed = 3;       // of RebornCount
    int RebornCount() const { return rebornCount; }
    void RebornCount(int count);
    bool rebornClosed() const { return rebornCount == kRebornClosed; }
    bool lock2Flag() const { return lock2FlagValue; }
    void lock2Flag(bool on);
    int lock2AngleType() const { return lock2AngleTypeValue; }     // quarter turns; even: only swaps within the column
    void lock2AngleType(int value) { lock2AngleTypeValue = value % 4; }
    bool lock2IsXFlag() const { return lock2AngleTypeValue % 2 == 0; }
    void lock2IsXFlag(bool across);

    // What doors and locks forbid here, whatever lies in the cell.
    bool catchForgive = true, fallFlagCustom = true, swapPossibleCustom = true;
    bool releasePossibleStop = false, sideReleaseFlagStop = false, sameCheckFlagStop = false;

    // ---- belts
    bool lineFlag() const { return lineFlagValue; }
    void lineFlag(bool on);
    bool lineXFlag = false, lineYFlag = false, lineDispFlag = false;
    void SetLineSprite();
    void PointTo(int x, int y);                   // its arrow, to the next cell of the belt

    // ---- doors, clovers, flowers
    bool lockDoorFlag = false;
    void SetLockDoorSprite(const std::string& spriteName);         // "" hides it
    int colorFlower = 0;                          // its colour + 1; 0: none
    Link<Clover> clover;
    bool CloverColorCheck(int color, bool allBreak, bool allColor);
    bool CloverColorBreak();
    // A hit on a cell with a clover goes into its leaves. True: it did.
    bool CheckCloverAndBreak(Block& hit, const Block* colored, bool allBreak, bool allColor);
    bool CheckStone(const Block& block) const;

    // ---- the visit of a black hole
    Link<SceneObject> blackHoleObject;
    bool blackHoleAnimeFlag = false;
    Type blackHoleChangeType = Type::Normal;
    void StartBlackHoleTween(SceneObject& blackHole, Type changeType);
    void BlackHoleTweenFirst();
    void MoveObjectTweenScaleEnd();
    void ChangeOtherColorType();
    void BlackHoleTweenRotateEnd();
    void MoveObjectTweenRotateEnd();
    void EndBlackHoleTween();
    [[maybe_unused]] void BlackHoleTweenScaleEnd();

    // ---- a new deal
    [[maybe_unused]] void ResetTweenStart();
    void ResetTweenEnd();

    std::vector<Vec3> nadareMoveList;             // the way of a slide that is being looked for

    void Begin();                                 // by the board, once all cells lie
    void Step();                                  // by the board, each frame

    // ---- pictures
    Link<Sprite> sprite, hideSprite;              // the block; what lies over it
    Link<SceneObject> background, moveObject, life, lifeValue;
    Link<SceneObject> lineGround;                 // the belt's bed, which stays while the belt moves
    Link<Sprite> plateSprite, lock2Sprite, rebornLockSprite, lineSprite, lineXSprite, lineYSprite;
    Link<Particles> particle, bonusParticle, bigParticle, plateExplosion;
    const Material& particleMaterial() const;     // of what flies off when it goes

    FIELDS(Block, blockManager, type, blockColor, statusValue, lifePoint, timeBombCount, releaseFlag, indexX, indexY,
           plateLife, RebornCount, colorFlower, sprite, hideSprite, background, moveObject, life, lifeValue,
           plateSprite, lock2Sprite, rebornLockSprite, lineSprite, lineXSprite, lineYSprite, lineGround, particle,
           bonusParticle, bigParticle, plateExplosion)
    CALLS(Block, SwapFinish, ResetTweenEnd)

private:
    void Become(Type newType);                    // every change of kind
    void UpdateWait();
    void UpdateSwap();
    void UpdateFall();
    void PlaceLine(Vec3 offset);                  // the belt's pictures, while it moves along
    void Swell(float share);                      // of what the finger has left
    void ShowLife();
    void UpdateLoopPlateAnimation();
    void UpdateLock2();
    void SwapCombination(Block& partner);         // special blocks that the player has put together
    void Arm(Type armed);                         // it becomes one that goes off at the next judge

    static constexpr float bounceTime = 0.35f;    // of a swap that is no move
    bool swapSuccess = false;
    float swapTimer = 0, swell = 0;
    std::vector<Vec3> slide;                      // the offsets from its cell that the picture passes, to 0
    Curve slideCurve = Curve::InOutCubic;
    bool slideWithLine = false;
    int waitAnimationType = -1;
    float waitAnimationTimer = 0;
    float loopAnimeTimer = 0;
    int loopAnimeIndex = 0;
    bool loopInit = false;
    bool lock2FlagValue = false;
    int lock2AngleTypeValue = 0;
    bool lineFlagValue = false;
    int rebornCount = 0;
    Vec3 defaultScaleMoveObject{1, 1, 1};
};
