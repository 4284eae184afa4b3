// The puzzle's board and its turn: the player swaps two blocks, the judge looks for runs, what is released makes room,
// blocks fall in, and the judge looks again until the board is still; then the gimmicks act.
//
// Stage play starts the board (Init), steers it by the flags, hears of moves through the lists of calls, and reads the
// counters. Without any picture the same code plays as fast as the machine goes; chance comes from engine/Random.h.
//
//   BlockManager.cpp         start, the order of a frame          BlockTypes.cpp            the rules of each kind
//   BlockManagerCreate.cpp   a board out of a stage's record      BlockManagerSwap.cpp      fingers and swaps
//   BlockManagerJudge.cpp    runs, special blocks, points         BlockManagerRefill.cpp    what falls in afterwards
//   BlockManagerTurn.cpp     the end of a turn                    BlockManagerHints.cpp     hints, and always a move
//   BlockManagerDoors.cpp    doors, clovers, the hungry, flowers  BlockManagerBelts.cpp     belts and black holes
//   BlockManagerServices.cpp for boosters and results
#pragma once

#include "engine/Component.h"
#include "engine/Input.h"
#include "puzzle/Block.h"
#include "puzzle/BlockPictures.h"
#include "puzzle/LockDoor.h"

#include <array>

class BlackHole;
class BoardTray;
class DamageEffect;
class LineReleaseEffect;
class MessageWindow;
class NineReleaseEffect;
class RainbowBlockEffect;
class ReleaseEffect;
class StageModeManager;
class TimeBombBlockEffect;
class TimeGauge;
class Tweener;
class TypeChangeEffect;
struct ReachPattern;
struct StageFormat;

class BlockManager : public Component, public BlockPictures {
public:
    using Type = BlockType;

    // ---- the board
    std::vector<std::vector<Link<Block>>> blocks;      // [row][column]: the first row is the top one
    int blockTotalX = 9, blockTotalY = 11;
    Block* GetBlock(int x, int y) const;               // none outside
    template <class Visit> void EachRow(Visit&& visit) const;          // each cell, row by row from the top
    template <class Visit> void EachColumn(Visit&& visit) const;       // column by column from the left
    Vec3 CellPosition(int x, int y) const;             // below the board's layer
    float Seen(const Block& block) const;              // what falls in appears at the top of its column: 0 to 1
    std::vector<BlockAttribute> blockAttributeList;    // the rules of each kind
    BlockAttribute& attribute(Type type) { return blockAttributeList[std::size_t(type)]; }
    const BlockAttribute& attribute(Type type) const { return blockAttributeList[std::size_t(type)]; }
    int blockColorTotal = 5;

    void Init();                                       // builds the board of the current stage and begins anew
    void CreateBlocks();                               // the first time builds it, later deals new colours
    static std::vector<std::string> BoardCharacters();                 // all that a stage's board can hold
    inline static std::vector<Type> startCreateBlocks;                 // boosters that lie on the next board
    inline static int EventStageWidth = 9, EventStageHeight = 9;       // of the next endless event board

    // ---- stage play steers it
    bool stopFlag = false;                             // everything waits, except for blocks on their way
    bool swapEndFlag = false;                          // no more swaps
    int swapStopFrame = 0;                             // no touches for so many frames
    void InitStop();
    bool TakesTouch() const;                           // that comes down now: no widget lies there, nor the card of the goals
    CallList swapSuccessCallMethodList;                // a move was made
    CallList judgeTimingCallMethodList;                // after each judge, and at the end of a turn
    CallList comboFinishCallMethodList;                // at the end of a turn
    CallList restTouchTimeBombCallMethodList;          // "1": a block took away a move
    CallList blockReleaseFuncs;                        // each wave of releases has ended

    // ---- what it counts
    int comboCount = 0;                                // waves of releases in this turn
    int releaseScore = 0;                              // of this wave
    std::vector<int> colorReleaseCounts;               // blocks released, by colour
    int plateTotal = 0, loopPlateTotal = 0;            // plates that are left
    bool loopPlateExist = false;
    std::array<int, 3> clearBlockTotal{}, clearBlockTypeExist{};       // targets to bring down, of them on the board
    int clearBlockATotal() const { return clearBlockTotal[0]; }
    int clearBlockBTotal() const { return clearBlockTotal[1]; }
    int clearBlockCTotal() const { return clearBlockTotal[2]; }
    int clearBlockExist = 0, clearBlockExistMax = 0;   // all of them on the board; so many may lie there
    int enemyTotal = 0;
    int flowerCurrent = 0, flowerNeed = 0;
    int ribbonTotal = 0;
    int cloverCurrent = 0, cloverNeed = 0;
    bool bossFlag = false;

    // ---- the turn
    Link<Block> catchBlock, swapBlock;                 // under the finger, and whom it shall change places with
    Link<Block> catchBlockPrev, swapBlockPrev;         // of the last gesture: special blocks come into being there
    int swapTotal = 0, fallTotal = 0;                  // cells on their way
    bool judgeFlag = false;                            // something has changed
    bool releaseFlag = false;                          // releases have begun
    int releaseTotal = 0, releaseFinish = 0;           // in this wave
    bool changeFlag = false;                           // blocks change: the judge gives the eye half a second
    void SetChangeFlagTrue() { changeFlag = eatBlockBreakFlag = true; }
    bool userSwapFlag = false, lineFlag = false, blackHoleFlag = false;        // who acts at the end of the turn
    bool SwapSuccess(Block& a, Block& b);              // would it be a move?
    template <class Visit> bool EachPair(Visit&& visit);              // of neighbours, until one is what was looked for
    bool SameCheck(const Block& center) const;         // a run of its colour lies in its row or column, near it
    void BlockSwap(Block& a, Block& b);                // exchanges what lies in two cells
    void InitSwap();
    void InitJudge();
    void InitBlockRelease();
    void InitCombo() { comboCount = 0; }
    void AddReleaseScore(const Block& block);
    void AddTimeBlockBonus();
    void CountKind(const BlockAttribute& before, const BlockAttribute& after, int toy);       // by Block::Become
    void BlockReleaseAndCreate(int x, int y);        // ends the release of a cell: something else lies there afterwards

    // ---- hints, and the promise that there is a move
    float hintTime = 3;
    Link<Block> hintBlockA, hintBlockB;
    void InitHint();
    void UpdateHint();
    void ShowHint(Block& a, Block& b);                // this move instead of one by chance
    void Reset();                                      // deals new colours
    bool stalemateFlag = false;                        // even that gave no move
    int resetBlockCount = 0;

    // ---- boosters, skills and results
    std::vector<Link<Block>> GetColorBlock() const;
    std::vector<Link<Block>> GetNormalBlock() const;
    // So many by chance, in different columns or rows if wanted.
    std::vector<Link<Block>> GetNormalBlock(int num, bool xCheck, bool yCheck) const;
    bool SetSpecialBlock();                            // makes one by chance
    std::vector<Link<Block>> GetNotExplosionSpecialBlock() const;
    bool CheckFree(bool typeChangeCheck) const;        // the board is still
    void ResultAction(bool resultFlag);
    bool plateChangeFlag = true;
    void SetMoves5Left();
    void FinishMoves5Left();

    // ---- doors, clovers, hungry blocks and flowers
    std::vector<Link<LockDoor>> lockDoorList;          // those that are shut
    int keyCreateNum = 0;                              // keys that fall in again
    void SetLockDoor(Block& startBlock, int x, int y, int needScore, LockDoor::LockType lockType,
                     LockDoor::FieldType fieldType);
    void SetLockDoorFinish();
    void BreakDoor(Block* keyBlock, int score, LockDoor::LockType lockType);
    void SetClover(Block& block, int cloverNum);
    bool eatBlockBreakFlag = false;                    // nothing is eaten at the end of this turn
    int timeBlockBreakFlag = 0;
    bool EatBlockCheck(std::vector<Link<Block>> eatBlockList, bool eatCreateFrag);
    void CheckEatBlockBreakFlag();
    void FlowerReleaseStart(Block* block);
    void FlowerReleaseFinish(Block* block);
    std::vector<Link<Block>> GetFlowerBlock() const;

    // ---- belts and black holes
    struct LineBlock {
        Link<Block> block;                             // a cell of the line; the middle of a ring
        bool moveX = false;                            // along a row; clockwise
        int move = 0;                                  // which way; the ring's radius
    };
    std::vector<LineBlock> lineBlockList, squareBlockList;
    struct Place {
        int x, y;
    };
    void AddLineBlock(Block& block, bool moveX, int move);
    void AddSquareBlock(Block& block, bool moveX, int move);
    void SetLineSprite();
    bool CheckNotLineMoveType(const Block& block) const;               // the belt passes under it
    void LineMove();
    std::vector<Link<BlackHole>> blackHoleList;
    int blackHoleNum = 0, blackHoleAnimeNum = 0;
    void SetBlackHole(int num, Type changeType, const std::string& spriteName);
    void BlackHoleMove();

    // ---- bosses
    std::vector<Link<BossGauge>> bossGauges;
    static constexpr float bossGaugeSpanX = 90;
    void CreateBossGauge(const std::string& faceSpriteName, Block& block);
    void InitBossGauge();

    static constexpr float swapTime = 0.175f;          // seconds a cell
    static constexpr float gravity = -3000;            // units a second, each second

    // ---- set in the scene
    Link<Block> blockBase;                             // copied for each cell
    float blockOffsetX = 10, blockOffsetY = 10;        // from cell to cell
    float blockCreateHeight = 180;                     // how far above the board new blocks begin to fall
    int blockReleaseCount = 5;                         // so many in a line are a run
    int addTimeBlockProbability = 0;
    float addTimeBlockBonus = 20;
    Vec3 specialBlockScale2{1.7f, 1.7f, 1};            // of bosses
    Link<StageModeManager> stageModeManager;
    Link<TimeGauge> timeGauge;
    Link<BoardTray> tray;
    Link<SceneObject> blockScale, missionWindowWindow, restTouch;
    Link<Sprite> hintMark;
    Link<MessageWindow> stalemateTextWindow;
    Link<SceneObject> Moves5Left;
    Link<BossGauge> bossGaugeOriginal;
    Link<LockDoor> lockDoorBase;
    Link<Clover> _cloverBase;
    Link<BlackHole> blackHoleSpriteBase;
    Link<ReleaseEffect> releaseEffect;
    Link<TypeChangeEffect> typeChangeEffect;
    Link<LineReleaseEffect> lineXReleaseEffect, lineYReleaseEffect;
    Link<NineReleaseEffect> nineReleaseEffect;
    Link<RainbowBlockEffect> rainbowBlockEffect;
    Link<DamageEffect> damageEffect;
    Link<TimeBombBlockEffect> timeBombBlockEffect;
    std::vector<Material> particleMaterials;           // by colour; the sixth of hungry blocks
    Material sameColorReleaseParticeMaterial, plateExplosionMaterial, hinderExplosionMaterial, hinder2ExplosionMaterial,
        lockExplosionMaterial, boxExplosionMaterial, autoMoveBlockExplosionMaterial, slowBlockExplosionMaterial,
        autoColorChangeBlockExplosionMaterial, autoLongSwapBlockExplosionMaterial, randomReleaseBlockExplosionMaterial,
        flowerParticeMaterial, stoneExplosionMaterial;

    FIELDS(BlockManager, tray, blockTotalX, blockTotalY, blockColorTotal, stopFlag, swapEndFlag, swapStopFrame,
           swapSuccessCallMethodList, judgeTimingCallMethodList, comboFinishCallMethodList,
           restTouchTimeBombCallMethodList, blockReleaseFuncs, comboCount, releaseScore, colorReleaseCounts,
           plateTotal, loopPlateTotal, clearBlockATotal, clearBlockBTotal, clearBlockCTotal, enemyTotal,
           flowerCurrent, flowerNeed, ribbonTotal, cloverCurrent, cloverNeed, catchBlock, hintBlockA, hintBlockB,
           swapTotal, fallTotal, releaseTotal, hintTime, stalemateFlag, blockBase, blockOffsetX, blockOffsetY,
           blockCreateHeight, blockReleaseCount, addTimeBlockProbability, addTimeBlockBonus, specialBlockScale2,
           stageModeManager, timeGauge, blockScale, missionWindowWindow, restTouch, hintMark, stalemateTextWindow,
           Moves5Left, bossGaugeOriginal, lockDoorBase, _cloverBase, blackHoleSpriteBase, releaseEffect,
           typeChangeEffect, lineXReleaseEffect, lineYReleaseEffect, nineReleaseEffect, rainbowBlockEffect,
           damageEffect, timeBombBlockEffect, particleMaterials, sameColorReleaseParticeMaterial,
           plateExplosionMaterial, hinderExplosionMaterial, hinder2ExplosionMaterial, lockExplosionMaterial,
           boxExplosionMaterial, autoMoveBlockExplosionMaterial, slowBlockExplosionMaterial,
           autoColorChangeBlockExplosionMaterial, autoLongSwapBlockExplosionMaterial,
           randomReleaseBlockExplosionMaterial, flowerParticeMaterial, stoneExplosionMaterial)
    CALLS(BlockManager, SetChangeFlagTrue, AddTimeBlockBonus, FinishMoves5Left)

    void OnStart() override;
    void OnStep() override;

private:
    // the frame
    void UpdateSwap();
    void UpdateJudge();
    void UpdateBlockRelease();
    void UpdateCombo();
    void UpdateBlackHole();

    // a board out of a record
    void MakeAttributes();
    void StartGoals(const StageFormat& stage);
    void DealColor(Block& block);
    void ApplyScript(Block& block);                    // the colour that a lesson wants
    void ApplyCharacter(Block& block, const std::string& character);
    void PlaceBoosters();

    // fingers
    Block* Nearest(Vec2 place) const;
    bool TellsGoals() const;
    Vec2 OnBoard(const Finger& touching) const;        // in the units of the board's layer
    void Catch();
    void SwapJudge();
    void Swap(Block& from, Block& to);
    void Draw(Block& block, Vec2 way);
    void LetGo(Block& block);

    // runs
    void Judge();
    template <class Cell, class Run> void ScanRuns(int lines, int length, Cell&& cell, Run&& run);
    bool SpecialPlace(const Block& block, bool last) const;
    void BlockReleaseStartX(int x, int y, int same);       // a run of so many ends before this place
    void BlockReleaseStartY(int x, int y, int same);
    bool SameCheckAll();                               // there is a move
    Block* CheckSameCheckBlock(int x, int y) const;
    Block* CheckswapPossible(int x, int y) const;
    void CheckSameCheckAndSwapPossibleBlockAdd(int color, int x, int y);

    // what falls in
    void ReleaseFinish();
    void SideReleases();
    void SetOffHitBlocks();
    void ShowReleased(Block& block);
    bool CheckSideRelease(const Block& side, Block& block) const;
    void FillFromAbove(Block& released);
    void StartFall(Block& block, float height);
    void CreateNewBlock(Block& block);
    void RefillEmptyCells();
    bool Nadare(int x, int y, Block& block);

    // always a move
    bool SetReach();
    bool SetReachAbsolute();
    bool SetReachImmediate(int x, int y);
    bool CheckSlantingAndSide(Block& block, const ReachPattern& pattern, bool exception);
    bool CheckNotExplosionColorAll(Block& center, Block& main, Block* excepted);
    bool CheckNotExplosionColor(Block& block, Block& main);

    // the end of a turn
    void MoveByItself(Block& block);
    void ChangeColorByItself(Block& block);
    bool SwapByItself(Block& block, Block* other);
    Block* AnyNeighbor(const Block& block) const;      // by chance; none beside the board
    bool CountDown(Block& block);                      // true: a bomb went off

    // doors, belts, holes
    void CreateLockDoorField(LockDoor& door);
    void ChangeLockDoorFlag(LockDoor& door, bool lockFlag);
    void MoveStart(const std::vector<Place>& way);

    bool firstCreate = true;
    std::vector<int> topRows;                          // of each column: where its first cell lies that is no wall
    int tutorialIndex = -1;
    std::vector<int> tutorialNextColor;
    struct Reach {
        Link<Block> block;
        int color;
    };
    std::vector<Reach> reachBlockList;                 // one of these in that colour would give a move
    Vec2 catchPos{0, 0};
    Finger finger;                                     // that has touched a block, no button or pause
    float catchCurve = 0;
    float judgeTimer = 0, changeTime = 0, fallWaitTime = 0, releaseWaitTime = 0;
    bool cantSameCheckFlag = true;
    float hintTimer = 0;
    bool moves5LeftFlag = false;
};

template <class Visit> void BlockManager::EachRow(Visit&& visit) const {
    for (const auto& row : blocks) {
        for (const auto& block : row) {
            visit(*block);
        }
    }
}
template <class Visit> bool BlockManager::EachPair(Visit&& visit) {
    for (int y = 0; y + 1 < blockTotalY; y++) {
        for (int x = 0; x < blockTotalX; x++) {
            if (visit(*GetBlock(x, y + 1), *GetBlock(x, y))) {
                return true;
            }
        }
    }
    for (int y = 0; y < blockTotalY; y++) {
        for (int x = 1; x < blockTotalX; x++) {
            if (visit(*GetBlock(x, y), *GetBlock(x - 1, y))) {
                return true;
            }
        }
    }
    return false;
}
template <class Visit> void BlockManager::EachColumn(Visit&& visit) const {
    for (int x = 0; x < blockTotalX; x++) {
        for (const auto& row : blocks) {
            visit(*row[std::size_t(x)]);
        }
    }
}
