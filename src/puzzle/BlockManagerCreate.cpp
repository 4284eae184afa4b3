// A board out of a stage's record: each character of its drawing is a cell.
#include "puzzle/BlockManager.h"

#include "data/SaveData.h"
#include "engine/Random.h"
#include "engine/Sprite.h"
#include "engine/Text.h"
#include "play/StageModeManager.h"
#include "puzzle/BoardTray.h"
#include "puzzle/Clover.h"
#include "stage/StageData.h"
#include "stage/WorldManager.h"
#include "util/Debug.h"

#include <map>

namespace {
using enum BlockType;

// What a character makes of an ordinary block.
struct Cell {
    // Normal also means that the type is left alone: ApplyCharacter calls SetType only for the
    // others.
    BlockType type = Normal;
    // The life handed to SetPlateLife. 0 means no plate, unless loopPlate is set, which gives a
    // life of 1.
    int plate = 0;
    bool loopPlate = false, rebornLock = false;
    int target = -1;                               // the kind of a toy to bring down
    bool boss = false;
    // Called after type, plate and colour are set, so it may replace the type, as SetClover does.
    // A plain function pointer carries no values of its own; that is why the functions below take
    // theirs as template arguments.
    void (*more)(BlockManager&, Block&) = nullptr;
};

// Move 1 runs to the left or upwards, -1 to the right or downwards, as WayOfLine reads it.
template <bool row, int move> void Line(BlockManager& board, Block& block) { board.AddLineBlock(block, row, move); }
// The flag that gives a line its axis gives a ring its sense of turning, and the number is a
// radius, not a direction.
template <bool clockwise, int radius> void Ring(BlockManager& board, Block& block) {
    board.AddSquareBlock(block, clockwise, radius);
}
// The block is ignored: the holes appear at random places, and the cell with the character keeps
// its ordinary block.
template <int count, BlockType type, char picture> void Holes(BlockManager& board, Block&) {
    board.SetBlackHole(count, type, std::string("block_33_") + picture);
}
// The cell with the character is the upper left corner of the door's field. The score counts only
// for a Score lock.
template <LockDoor::LockType lock, LockDoor::FieldType field, int score = 0>
void Door(BlockManager& board, Block& block) {
    board.SetLockDoor(block, block.indexX, block.indexY, score, lock, field);
}
template <int leaves> void Leaves(BlockManager& board, Block& block) { board.SetClover(block, leaves); }
template <bool across> void Bar(BlockManager&, Block& block) {
    block.lock2Flag(true);
    block.lock2IsXFlag(across);
}
void ColoredFlower(BlockManager& board, Block& block) {
    // This colour counts from 1, while blockColor counts from 0. Range leaves out its upper end,
    // so 5 colours give 1 to 5.
    block.colorFlower = Random::Range(1, board.blockColorTotal + 1);
    block.ChangeBlockColor(block.blockColor);
    if (board.stageModeManager) {
        board.stageModeManager->ColorFlower = true;
    }
}

// Built at the first call and shared by the later ones. The keys are strings because many of the
// characters take several bytes.
const std::map<std::string, Cell>& Cells() {
    using Lock = LockDoor::LockType;
    using Field = LockDoor::FieldType;
    // What an entry leaves out keeps Cell's default, so "1" is a Normal block with a plate. Within
    // this function Lock is the door's lock type, hence the full name BlockType::Lock for the
    // block.
    static const std::map<std::string, Cell> cells{
        {"0", {}}, {" ", {.type = Empty}}, {"*", {.type = Hide}}, {"g", {.type = Wall}},
        {"1", {.plate = 1}}, {"2", {.plate = 2}},
        {"3", {.type = Hinder}}, {"4", {.type = Hinder, .plate = 1}}, {"5", {.type = Hinder, .plate = 2}},
        {"6", {.type = BlockType::Lock}}, {"7", {.type = BlockType::Lock, .plate = 1}},
        {"8", {.type = BlockType::Lock, .plate = 2}},
        {"d", {.type = Hinder2}}, {"e", {.type = Hinder2, .plate = 1}}, {"f", {.type = Hinder2, .plate = 2}},
        {"a", {.type = Clear, .target = 0}}, {"b", {.type = Clear, .target = 1}}, {"c", {.type = Clear, .target = 2}},
        {"h", {.type = SameColorReleaseBox}}, {"j", {.type = RandomBox}}, {"k", {.type = Slow}},
        {"l", {.type = SpecialBlockToHinder}}, {"m", {.type = AutoColorChangeBlock}}, {"&", {.type = RandomRelease}},
        {"i", {.type = Enemy1}}, {"n", {.type = Enemy2}}, {"o", {.type = Enemy1_Boss, .boss = true}},
        {"p", {.type = Enemy2_Boss, .boss = true}}, {"q", {.type = ColorEnemy}}, {"r", {.type = ColorEnemy2}},
        {"s", {.type = ColorEnemyBoss1}}, {"t", {.type = ColorEnemyBoss2}}, {"u", {.type = ColorEnemyBoss3}},
        {"v", {.type = ColorEnemyBoss4}}, {"w", {.type = ColorEnemyBoss5}},
        {"z", {.type = EatBlock}}, {"%", {.type = EatCreateBlock}},
        {"!", {.type = RestTouchTimeBomb3}}, {"#", {.type = RestTouchTimeBomb5}}, {"$", {.type = RestTouchTimeBomb7}},
        {"石", {.type = Stone}}, {"岩", {.type = Stone, .plate = 1}},
        {"=", {.rebornLock = true}}, {"(", {.plate = 1, .rebornLock = true}}, {"[", {.plate = 2, .rebornLock = true}},
        {"x", {.more = Bar<true>}}, {"y", {.more = Bar<false>}},
        {"回", {.loopPlate = true}}, {"障", {.type = Hinder, .loopPlate = true}},
        {"堅", {.type = Hinder2, .loopPlate = true}},
        {"鎖", {.type = BlockType::Lock, .loopPlate = true}},
        {"り", {.type = Ribbon1}}, {"リ", {.type = Ribbon2}},
        {"種", {.type = Seed}}, {"芽", {.type = Sprout}}, {"花", {.type = Flower}},
        {"色", {.type = Seed, .more = ColoredFlower}},
        {"一", {.more = Leaves<1>}}, {"二", {.more = Leaves<2>}}, {"三", {.more = Leaves<3>}}, {"四", {.more = Leaves<4>}},
        {"扉", {.type = BlockType::LockDoor}}, {"鍵", {.type = LockDoorKey}},
        {"し", {.more = Door<Lock::Key, Field::Square2>}}, {"シ", {.more = Door<Lock::Key, Field::Square3>}},
        {"ク", {.more = Door<Lock::Key, Field::Cross3>}}, {"く", {.more = Door<Lock::Key, Field::Cross4>}},
        {"す", {.more = Door<Lock::Score, Field::Square2, 3000>}},
        {"ス", {.more = Door<Lock::Score, Field::Cross4, 1500>}},
        {"←", {.more = Line<true, 1>}}, {"→", {.more = Line<true, -1>}},
        {"↑", {.more = Line<false, 1>}}, {"↓", {.more = Line<false, -1>}},
        {"■", {.more = Ring<true, 1>}}, {"□", {.more = Ring<false, 1>}}, {"◆", {.more = Ring<true, 2>}},
        {"◇", {.more = Ring<false, 2>}}, {"▲", {.more = Ring<true, 3>}}, {"△", {.more = Ring<false, 3>}},
        {"▼", {.more = Ring<true, 4>}}, {"▽", {.more = Ring<false, 4>}},
        {"①", {.more = Holes<1, EatBlock, '2'>}}, {"②", {.more = Holes<2, EatBlock, '2'>}},
        {"③", {.more = Holes<3, Normal, '1'>}}, {"④", {.more = Holes<4, Normal, '1'>}},
        {"⑤", {.more = Holes<5, Normal, '1'>}},
        {"⑥", {.more = Holes<1, Hinder, '4'>}}, {"⑦", {.more = Holes<2, Hinder, '4'>}},
        {"⑧", {.more = Holes<2, RestTouchTimeBomb5, '3'>}},
    };
    return cells;
}

// Codes in the scripts of the stages that teach; smaller numbers are colours.
struct Scripted {
    int code, color;
    BlockType type;
};
// Code, colour, type: code 10 gives a SameColorRelease block with colour 0. ApplyScript looks here
// only for codes that aren't colours of the stage.
constexpr Scripted kScripted[] = {{7, 0, LineYRelease}, {8, 1, LineXRelease}, {10, 0, SameColorRelease}, {11, 2, Bomb}};

struct Booster {
    BlockType type;
    // Points at a counter within the player's record, so that UseUp can serve each kind of stock.
    int PlayerRecord::* stock;
};
constexpr Booster kBoosters[] = {{Slow, &PlayerRecord::slowPoint},
                                 {SameColorRelease, &PlayerRecord::rainbowPoint},
                                 {Bomb, &PlayerRecord::bombPoint},
                                 {CrossRelease, &PlayerRecord::crossPoint}};
// Ends the random search when the board has hardly a plain cell left, or none.
constexpr int kTriesToPlace = 1000;

// The stock stops at 0, but itemUseTotal rises even then. Without a SaveData instance nothing is
// recorded.
void UseUp(int PlayerRecord::* stock) {
    if (SaveData::instance) {
        int& left = SaveData::instance->data.*stock;
        left = std::max(left - 1, 0);
        SaveData::instance->data.itemUseTotal++;
    }
}
}

// The characters come in the order of the map's keys, not in that of the table.
std::vector<std::string> BlockManager::BoardCharacters() {
    std::vector<std::string> characters;
    for (const auto& [character, cell] : Cells()) {
        characters.push_back(character);
    }
    return characters;
}

// Serves the first build and later deals. The first one makes the cells and applies the stage's
// characters; a later one keeps cells and types and deals colours anew. If the base block or the
// stage is absent it returns with firstCreate still set, so the next call starts from the
// beginning.
void BlockManager::CreateBlocks() {
    if (!blockBase) {
        Debug::LogError("blockBaseが指定されていません");
        return;
    }
    if (!blockBase->sprite) {
        Debug::LogError("spriteが指定されていません");
    }
    std::vector<std::string> characters;
    if (firstCreate) {
        MakeAttributes();
        if (_cloverBase) {
            _cloverBase->object().active(false);
        }
        auto stage = WorldManager::CurrentStage();
        if (!stage) {
            Debug::LogError("there is no stage " + std::to_string(WorldManager::GetStageNumber()));
            return;
        }
        // Has to come before the loops: it may change the board's size, allocates the grid, and
        // sets the number of colours and the script that DealColor uses.
        StartGoals(*stage);
        characters = Letters(stage->blocks);
    } else {
        tutorialIndex = -1;                            // what teaches is dealt once
    }
    reachBlockList.clear();
    SceneObject& original = blockBase->object();
    // Row by row from the upper left, because DealColor compares a block with those to its left
    // and above, which must have their colours by then.
    for (int y = 0; y < blockTotalY; y++) {
        for (int x = 0; x < blockTotalX; x++) {
            Link<Block>& cell = blocks[std::size_t(y)][std::size_t(x)];
            // Only the first build finds empty places here; later deals use the blocks again.
            if (!cell) {
                SceneObject& copy = original.Copy();
                copy.name = "Block" + std::to_string(y) + "_" + std::to_string(x);
                cell = copy.GetComponent<Block>();
                cell->blockManager = this;
                cell->indexX = x;
                cell->indexY = y;
                Vec3 place = CellPosition(x, y);
                copy.localPosition({place.x, place.y, original.localPosition().z});
                copy.active(true);
                SceneObject* ground = cell->background ? cell->background->Child("Background") : nullptr;
                if (Sprite* picture = ground ? ground->GetComponent<Sprite>() : nullptr) {
                    // A chequered ground: (0,0) and (1,1) get the first picture, (1,0) and (0,1)
                    // the second.
                    picture->spriteName((x + y) % 2 == 0 ? "bg_block" : "bg_block_2");
                }
            }
            Block& block = *cell;
            // Clears what play has left on a block that is dealt again.
            block.releaseFlag = false;
            block.status(Block::Status::Wait);
            block.blockPos({0, 0, 0});
            if (firstCreate) {
                block.SetType(Normal);
            }
            // The colour comes before the character, so that a character can replace it: "a" puts
            // its target's colour over the one dealt.
            DealColor(block);
            if (firstCreate) {
                // The drawing is read row by row: with 9 columns, cell (2,1) takes entry 1 * 9 + 2
                // = 11. Cells beyond its end match no character and stay ordinary blocks.
                std::size_t place = std::size_t(y * blockTotalX + x);
                ApplyCharacter(block, place < characters.size() ? characters[place] : "");
            }
            block.RestPicture();
        }
    }
    original.active(false);
    // Needs the finished board: it picks among all cells, and only the characters applied above
    // show which blocks are still plain.
    PlaceBoosters();
    if (firstCreate) {
        // The characters have only collected belts and doors so far. Arrows and door areas look at
        // neighbouring cells, also to the right and below, so they wait until each cell exists.
        SetLineSprite();
        SetLockDoorFinish();
        // Starts with a row below the board, which stays for a column without any background.
        // Otherwise the minimum wins: a column with background from row 2 down gets 2.
        topRows.assign(std::size_t(blockTotalX), blockTotalY);
        EachRow([this](Block& block) {
            block.Begin();
            int& top = topRows[std::size_t(block.indexX)];
            top = block.attribute().backgroundUse ? std::min(top, block.indexY) : top;
        });
        if (tray) {
            tray->Build(*this);
        }
    }
    firstCreate = false;
    // Skipped while a script sets the colours, so a scripted deal stays as it was written.
    if (tutorialIndex == -1) {                     // blocks of one colour only may have come beside others of it
        EachRow([this](Block& block) {
            if (block.takesColors() && block.matches() && SameCheck(block)) {
                CheckNotExplosionColor(block, block);
            }
        });
    }
    SetReach();
}

void BlockManager::StartGoals(const StageFormat& stage) {
    if (StageModeManager::CheckEvent()) {
        blockTotalX = EventStageWidth;
        blockTotalY = EventStageHeight;
        // Fits the larger event board into the space of 9 cells: a longer side of 12 divides the
        // scale by 12 / 9, leaving three quarters. It works on the present scale, so a second run
        // would shrink the board again.
        if (blockScale) {
            blockScale->localScale(blockScale->localScale() / (float(std::max(blockTotalX, blockTotalY)) / 9));
        }
    }
    // Allocated only now that the size is final. The links are empty, which tells CreateBlocks to
    // make the blocks.
    blocks.assign(std::size_t(blockTotalY), std::vector<Link<Block>>(std::size_t(blockTotalX)));
    blockColorTotal = stage.blockColorTotal;
    // ApplyCharacter and SetClover count plates, flowers and clovers upwards from here while the
    // board is filled.
    plateTotal = loopPlateTotal = enemyTotal = ribbonTotal = 0;
    flowerCurrent = flowerNeed = cloverCurrent = cloverNeed = 0;
    clearBlockTotal = {stage.clearBlockA, stage.clearBlockB, stage.clearBlockC};
    clearBlockTypeExist = {};
    clearBlockExist = 0;
    bool targets = std::ranges::any_of(clearBlockTotal, [](int total) { return total >= 1; });
    // A stage that wants targets gets a maximum of at least 1, even if its record says 0. Only the
    // record's totals count for this; targets drawn on the board are added later.
    clearBlockExistMax = targets ? std::max(stage.clearBlockExistTotal, 1) : stage.clearBlockExistTotal;
    // -1 stands for a stage without a script; DealColor and CreateBlocks test for it.
    tutorialIndex = StageData::InitTutorialStageData(WorldManager::GetStageNumber());
    tutorialNextColor = StageData::GetTutorialStageData(tutorialIndex);
}

// Expects a block that is Normal and has its colour. An unknown character gives a default Cell,
// which changes nothing.
void BlockManager::ApplyCharacter(Block& block, const std::string& character) {
    auto known = Cells().find(character);
    const Cell cell = known == Cells().end() ? Cell() : known->second;
    if (cell.rebornLock) {
        block.rebornLockFlag = true;
        block.RebornCount(Block::kRebornClosed);
    }
    if (cell.loopPlate) {
        block.loopPlateFlag = loopPlateExist = true;
        loopPlateTotal++;
    }
    // A loop plate has plate 0 in the table, so its life is lifted to 1. It counts in
    // loopPlateTotal only, as plateTotal asks for a plate above 0.
    if (cell.plate > 0 || cell.loopPlate) {
        block.SetPlateLife(std::max(cell.plate, 1));
    }
    plateTotal += cell.plate > 0;
    if (cell.target >= 0) {
        block.ChangeBlockColor(cell.target);
        // A target drawn on the board raises the goal: a record with 3 of the first kind and two
        // "a" on the board make 5.
        clearBlockTotal[std::size_t(cell.target)]++;
    }
    if (cell.type != Normal) {
        block.SetType(cell.type);
    }
    if (cell.more) {
        cell.more(*this, block);
    }
    bossFlag |= cell.boss;
    // Read last, because the type decides the attribute and may have changed just above.
    flowerNeed += block.attribute().flowerFlag;
}

void BlockManager::PlaceBoosters() {
    // The exchange empties the list, so a later deal neither places the boosters again nor takes
    // them from the stock twice.
    for (Type type : std::exchange(startCreateBlocks, {})) {
        // This one takes no cell: it adds to the moves instead.
        if (type == AddTime) {
            UseUp(&PlayerRecord::movePlus);
            if (stageModeManager) {
                stageModeManager->restTouchPlus += StageModeManager::RestTouchPlus;
                if (stageModeManager->restTouchInit && stageModeManager->restTouchTotal > 0) {
                    stageModeManager->restTouch(stageModeManager->restTouch() + stageModeManager->restTouchPlus);
                }
            }
            continue;
        }
        // If no try hits a plain block without a reborn lock, the booster is neither placed nor
        // taken from the stock.
        for (int tries = 0; tries < kTriesToPlace; tries++) {
            int x = Random::Range(0, blockTotalX), y = Random::Range(0, blockTotalY);
            Block& block = *GetBlock(x, y);
            if (!block.attribute().plainFlag || block.rebornLockFlag) {
                continue;
            }
            block.SetType(type);
            // A type without an entry in kBoosters is placed without using up anything.
            if (auto booster = std::ranges::find(kBoosters, type, &Booster::type); booster != std::end(kBoosters)) {
                UseUp(booster->stock);
            }
            break;
        }
    }
}

// ------------------------------------------------------------------------------------------------------------- colours

// A colour that makes no run with what lies to the left and above. What would give a move with it is noted on the way.
void BlockManager::DealColor(Block& block) {
    const int x = block.indexX, y = block.indexY, run = blockReleaseCount;
    // Each colour is tried once at most, so the loop ends. If each of them makes a run, the last
    // one drawn stays, and the check at the end of CreateBlocks deals with it.
    std::vector<int> bag;
    for (int color = 0; color < blockColorTotal; color++) {
        bag.push_back(color);
    }
    while (!bag.empty()) {
        int drawn = Random::Range(0, int(bag.size()));
        int color = bag[std::size_t(drawn)];
        bag.erase(bag.begin() + drawn);
        if (!block.takesColors()) {
            return;
        }
        if (tutorialIndex == -1) {
            block.ChangeBlockColor(color);
        } else {
            // The script decides whatever was drawn. A scripted run uses up the bag without a
            // change of colour and stays.
            ApplyScript(block);
        }
        // With a run of 1 each block is a run by itself, so there is nothing to avoid.
        if (run < 2) {
            return;
        }
        // Read back from the block, since a script may have set another colour than the one drawn.
        const int own = block.blockColor;
        auto same = [own](Block* other) { return other && other->blockColor == own && other->attribute().colorful(); };
        // How many of the colour lie that way in a row. One that a single other block keeps apart from more of them is
        // noted: the colour would be welcome beside that block.
        auto count = [&](int dx, int dy) {
            int found = 0;
            while (found < run - 1 && same(GetBlock(x + dx * (found + 1), y + dy * (found + 1)))) {
                found++;
            }
            // With a run of 3 this needs found = 0: for a block at (4,3) looking left, the gap is
            // (3,3) and (2,3) has the colour. Swapping dx and dy gives the cells across the line,
            // (3,2) and (3,4), from which a block could move into the gap.
            int gapX = x + dx * (found + 1), gapY = y + dy * (found + 1);
            if (found == run - 3 && CheckswapPossible(gapX, gapY) && same(GetBlock(gapX + dx, gapY + dy))) {
                CheckSameCheckAndSwapPossibleBlockAdd(own, gapX + dy, gapY + dx);
                CheckSameCheckAndSwapPossibleBlockAdd(own, gapX - dy, gapY - dx);
            }
            return found;
        };
        int left = count(-1, 0);
        // Together with this block the run would be complete, so the next colour is tried.
        if (left >= run - 1) {
            continue;
        }
        int up = count(0, -1);
        if (up >= run - 1) {
            continue;
        }
        // One block is missing: it may come to either end, from three sides.
        auto welcome = [&](int endX, int endY, int dx, int dy) {
            // The end itself must allow a swap, or no block could move in. The fourth side is left
            // out because the row itself lies there.
            if (CheckswapPossible(endX, endY)) {
                CheckSameCheckAndSwapPossibleBlockAdd(own, endX + dx, endY + dy);
                CheckSameCheckAndSwapPossibleBlockAdd(own, endX + dy, endY + dx);
                CheckSameCheckAndSwapPossibleBlockAdd(own, endX - dy, endY - dx);
            }
        };
        // Run 3, block at (4,3), one of its colour to the left: the ends are (2,3) and (5,3). For
        // the left end (1,3), (2,2) and (2,4) are noted.
        if (left == run - 2) {
            welcome(x - run + 1, y, -1, 0);
            welcome(x + 1, y, 1, 0);
        }
        if (up == run - 2) {
            welcome(x, y - run + 1, 0, -1);
            welcome(x, y + 1, 0, 1);
        }
        return;
    }
}

// Needs a valid tutorialIndex, so DealColor calls it only when that isn't -1. The colours are
// stored row by row, like the drawing.
void BlockManager::ApplyScript(Block& block) {
    int code = StageData::tutorialStageData[std::size_t(tutorialIndex)]
                   .FirstColor[std::size_t(block.indexY * blockTotalX + block.indexX)];
    auto special = std::ranges::find(kScripted, code, &Scripted::code);
    // The stage's own colours win over the table: only a code of at least blockColorTotal can mean
    // a special block. A code that is in neither is passed on as a colour.
    if (code < blockColorTotal || special == std::end(kScripted)) {
        block.ChangeBlockColor(code);
    } else {
        block.ChangeBlockColor(special->color);
        block.SetType(special->type);
    }
}
