// Belts and black holes.
#include "puzzle/BlockManager.h"

#include "app/Breathing.h"
#include "engine/Random.h"
#include "engine/Sprite.h"
#include "engine/Time.h"
#include "puzzle/BlackHole.h"

#include <cmath>
#include <numbers>

// Runs two machines of the board: belts, which carry blocks one place further along a row, a
// column or a square ring, and black holes, which drift over the board and draw blocks in.
// AddLineBlock and AddSquareBlock collect the belts, SetLineSprite then gives their cells arrows,
// and LineMove shifts the blocks. Arrows and shifts walk the same ways, so they agree about the
// direction. LineMove and BlackHoleMove each wait for a flag of their own, clear it when they
// start, and hold back while changeFlag is set.
COMPONENT(BlackHole)

namespace {
constexpr int kUnderBlocks = -2;                   // here a block goes round to the other end
// Seconds until a hole draws a new speed: from 1 up to 1 + 9 = 10.
constexpr float BlackHoleMoveTimeMin = 1, BlackHoleMoveTimeAdd = 9;
constexpr float BlackHoleMoveSpeed = 100, BlackHoleRotSpeed = 2.5f;
// Half the width and height of the area for the holes, from its centre. UpdateBlackHole takes half
// the hole's own size off.
constexpr float WallX = 240, WallY = 400;
constexpr float kToFullPace = 2;                   // seconds after a visit

using Place = BlockManager::Place;

// A straight belt runs across the whole board, so only its distance from the ring's centre counts.
// A ring around row 4 with radius 2 covers rows 2 to 6: a belt in row 6 crosses it (2 <= 2), one
// in row 7 doesn't.
bool Crosses(const BlockManager::LineBlock& line, const BlockManager::LineBlock& ring) {
    int away = line.moveX ? line.block->indexY - ring.block->indexY : line.block->indexX - ring.block->indexX;
    return std::abs(away) <= ring.move;
}

// The places of a belt in the order in which a block passes them; of a ring also those beside the board.
std::vector<Place> WayOfLine(const BlockManager& board, const BlockManager::LineBlock& line) {
    // Filled with rising indexes, the way to the right or downwards. With 9 columns and move 1 the
    // result is x = 8, 7 and so on to 0.
    std::vector<Place> way;
    for (int i = 0; i < (line.moveX ? board.blockTotalX : board.blockTotalY); i++) {
        way.push_back(line.moveX ? Place{i, line.block->indexY} : Place{line.block->indexX, i});
    }
    if (line.move > 0) {                           // to the left, upwards
        std::ranges::reverse(way);
    }
    return way;
}
std::vector<Place> WayOfRing(const BlockManager::LineBlock& ring) {
    const int r = ring.move, left = ring.block->indexX - r, top = ring.block->indexY - r;
    std::vector<Place> way;
    for (int side = 0; side < 4; side++) {         // clockwise from the upper left
        // Each side leaves its last corner to the next side, so no place comes twice. Radius 1
        // gives 8 places: (0,0), (1,0), (2,0), (2,1) and on to (0,1).
        for (int i = 0; i < 2 * r; i++) {
            const Place places[] = {{i, 0}, {2 * r, i}, {2 * r - i, 2 * r}, {0, 2 * r - i}};
            way.push_back({left + places[side].x, top + places[side].y});
        }
    }
    // For a ring, moveX means clockwise.
    if (!ring.moveX) {
        std::ranges::reverse(way);
    }
    return way;
}
}

// --------------------------------------------------------------------------------------------------------------- belts

void BlockManager::AddLineBlock(Block& block, bool moveX, int move) {
    const LineBlock line{&block, moveX, move};
    // The first belt in a row or column keeps it; a later one along the same line is dropped
    // without a word. A row belt and a column belt may cross.
    bool taken = std::ranges::any_of(lineBlockList, [&](const LineBlock& other) {
        const Block& there = *other.block;
        return other.moveX == moveX && (moveX ? there.indexY == block.indexY : there.indexX == block.indexX);
    });
    if (!taken && std::ranges::none_of(squareBlockList, [&](const LineBlock& ring) { return Crosses(line, ring); })) {
        lineBlockList.push_back(line);
    }
}
void BlockManager::AddSquareBlock(Block& block, bool moveX, int move) {
    const LineBlock ring{&block, moveX, move};
    // The squares that the rings enclose must not overlap, so a small ring inside a big one is
    // refused too. With radii 1 and 2, centres 3 apart are too close (3 <= 1 + 2), 4 apart fit.
    bool taken = std::ranges::any_of(squareBlockList, [&](const LineBlock& other) {
        int away = std::max(std::abs(other.block->indexX - block.indexX), std::abs(other.block->indexY - block.indexY));
        return away <= other.move + move;
    });
    if (!taken && std::ranges::none_of(lineBlockList, [&](const LineBlock& line) { return Crosses(line, ring); })) {
        squareBlockList.push_back(ring);
    }
}

// True for what stays put while a belt runs. MoveStart and the arrows both ask here, so a cell
// shows its belt only while its block would ride.
bool BlockManager::CheckNotLineMoveType(const Block& block) const {
    const BlockAttribute& rules = block.attribute();
    return !(rules.rideFlag || (rules.swapPossible && rules.swapSuccess)) || block.rebornClosed();
}

// Each cell points to the next one, unless that is beside the board.
void BlockManager::SetLineSprite() {
    // With round the last place leads on to the first. The end of a straight belt gets no arrow
    // but is still flagged as a belt cell.
    auto mark = [this](const std::vector<Place>& way, bool round) {
        for (std::size_t i = 0; i < way.size(); i++) {
            Block* cell = GetBlock(way[i].x, way[i].y);
            if (!cell) {
                continue;
            }
            if (i + 1 < way.size() || round) {
                const Place next = way[(i + 1) % way.size()];
                if (GetBlock(next.x, next.y)) {
                    cell->PointTo(next.x - way[i].x, next.y - way[i].y);
                }
            }
            cell->lineFlag(true);
        }
    };
    for (const LineBlock& line : lineBlockList) {
        mark(WayOfLine(*this, line), false);
    }
    for (const LineBlock& ring : squareBlockList) {
        mark(WayOfRing(ring), true);
    }
}

// May run only once for each cell and axis, as the signs are multiplied into the picture and a
// second call would turn it back. The checks in AddLineBlock and AddSquareBlock see to that; where
// two belts cross, each has its own axis.
void Block::PointTo(int x, int y) {
    const auto& arrow = x != 0 ? lineXSprite : lineYSprite;
    (x != 0 ? lineXFlag : lineYFlag) = true;
    // The pictures serve unturned for right and up, as y grows downwards; left and down are
    // mirrored.
    if (arrow && (x < 0 || y > 0)) {
        SceneObject& picture = arrow->object();
        picture.localPosition(picture.localPosition() * Vec3(-1, -1, 1));
        picture.localScale(picture.localScale() * Vec3(-1, 1, 1));
    }
}

void Block::SetLineSprite() {
    if (!lineFlagValue) {
        return;
    }
    lineDispFlag = !blockManager->CheckNotLineMoveType(*this);
    if (!lineSprite || lineSprite->object().active() == lineDispFlag) {
        return;
    }
    lineSprite->object().active(lineDispFlag);
    if (lineGround) {
        lineGround->active(lineDispFlag);
    }
    for (auto [arrow, points] : {std::pair(lineXSprite.get(), lineXFlag), {lineYSprite.get(), lineYFlag}}) {
        if (arrow) {
            arrow->object().active(points);
            if (auto breath = arrow->GetComponent<BreathMoveColor>()) {       // all pulse together
                // The phase comes from the common clock, not from the moment of switching on. At 3
                // s and speed 0.5 the product is 1.5, of which 0.5 remains: half a turn, or pi.
                breath->animationCurve = float(std::fmod(Time::seconds * breath->speed, 1) * 2 * std::numbers::pi);
            }
        }
    }
}

void BlockManager::LineMove() {
    if (!lineFlag || changeFlag) {
        return;
    }
    // Lowered at once, so that one raised lineFlag gives one step. With userSwapFlag down,
    // EatBlockCheck declines as well.
    lineFlag = userSwapFlag = false;
    for (const LineBlock& line : lineBlockList) {
        MoveStart(WayOfLine(*this, line));
    }
    for (const LineBlock& ring : squareBlockList) {
        MoveStart(WayOfRing(ring));
    }
}

// Each block goes on by one, the last one back to the beginning, under the others. What doesn't ride is passed over.
void BlockManager::MoveStart(const std::vector<Place>& way) {
    std::vector<Block*> cells;
    for (Place place : way) {
        if (Block* cell = GetBlock(place.x, place.y); cell && !CheckNotLineMoveType(*cell)) {
            cells.push_back(cell);
        }
    }
    // Set before the early return, so it is raised even if fewer than two blocks ride.
    judgeFlag = true;
    if (cells.size() < 2) {
        return;
    }
    // Going from the back, the swaps hand the last block forward to the front: A B C D, A B D C, A
    // D B C, D A B C.
    for (std::size_t i = cells.size() - 1; i > 0; i--) {
        BlockSwap(*cells[i], *cells[i - 1]);
    }
    for (std::size_t i = 0; i < cells.size(); i++) {
        // Adding the size first keeps the unsigned index from wrapping at i = 0, where the last
        // cell is the source.
        cells[i]->SwapStart(*cells[(i + cells.size() - 1) % cells.size()], true, {.lineFlag = true});
    }
    for (const auto& picture : {cells.front()->sprite, cells.front()->hideSprite}) {
        if (picture) {
            picture->depth(kUnderBlocks);
        }
    }
}

// --------------------------------------------------------------------------------------------------------- black holes

void BlockManager::SetBlackHole(int num, Type changeType, const std::string& spriteName) {
    if (!blackHoleSpriteBase) {
        return;
    }
    // The ranges below count on a board centred on the origin with cell (0,0) at the upper left,
    // so that corner.x is negative and corner.y positive.
    const Vec3 corner = CellPosition(0, 0);
    for (int i = 0; i < num; i++) {
        BlackHole& hole = *blackHoleSpriteBase->object().Copy().GetComponent<BlackHole>();
        hole.object().localPosition({Random::Look(corner.x, -corner.x), Random::Look(-corner.y, corner.y),
                                     hole.object().localPosition().z});
        hole.changeType = changeType;
        hole.sprite->spriteName(spriteName);
        hole.object().active(true);
        blackHoleList.emplace_back(&hole);
    }
    blackHoleNum += std::max(num, 0);
}

// They drift, except for those that have a block right now.
void BlockManager::UpdateBlackHole() {
    // Shared by all holes. Both values change sign with time, so a hole sways to and fro even
    // while its move stays the same.
    const Vec2 swing{std::sin(Time::seconds), std::cos(Time::seconds)};
    for (std::size_t i = 0; i < blackHoleList.size(); i++) {
        BlackHole& hole = *blackHoleList[i];
        if (int(i) < blackHoleAnimeNum) {
            // Makes the hole start gently after the visit: 1 s later its pace is 0.5.
            hole.pace = 0;
            continue;
        }
        hole.pace = std::min(hole.pace + Time::delta() / kToFullPace, 1.0f);
        Vec3 place = hole.object().localPosition();
        const float half = float(hole.sprite->width()) * hole.sprite->object().localScale().x / 2;
        // References into the hole and into place, so that one loop serves both axes. Half the
        // picture must be smaller than the wall's distance, or clamp would get its limits in the
        // wrong order.
        struct {
            float &timer, &move, &place;
            float swing, wall;
        } axes[] = {{hole.timerX, hole.move.x, place.x, swing.x, WallX - half},
                    {hole.timerY, hole.move.y, place.y, swing.y, WallY - half}};
        for (auto& axis : axes) {
            axis.timer -= Time::delta();
            if (axis.timer <= 0) {
                axis.timer = Random::Look(BlackHoleMoveTimeMin, BlackHoleMoveTimeMin + BlackHoleMoveTimeAdd);
                axis.move = Random::Look(-0.5f, 0.5f) * BlackHoleMoveSpeed;
            }
            axis.place += axis.move * axis.swing * hole.pace * Time::delta();
            if (std::abs(axis.place) > axis.wall) {
                // Back onto the wall before turning; a hole still outside at the next update would
                // turn again and could stick there.
                axis.place = std::clamp(axis.place, -axis.wall, axis.wall);
                axis.move = -axis.move;
            }
        }
        hole.object().localPosition(place);
        SceneObject& picture = hole.sprite->object();
        picture.localEulerAngles({0, 0, std::fmod(picture.writtenEulerAngles().z + BlackHoleRotSpeed, 360.0f)});
    }
}

void BlockManager::BlackHoleMove() {
    if (blackHoleNum < 1 || !blackHoleFlag || changeFlag) {
        return;
    }
    blackHoleFlag = false;
    // UpdateBlackHole holds this many holes still, counted from the front of the list.
    blackHoleAnimeNum = 0;
    std::vector<Block*> blocks;
    EachRow([&](Block& block) {
        // ChangeLockDoorFlag sets releasePossibleStop in a closed door's area, so blocks there are
        // not drawn in.
        if (!block.blackHoleAnimeFlag && block.status() == Block::Status::Wait && block.attribute().inBlackHoleFlag &&
            !block.rebornClosed() && !block.releasePossibleStop) {
            blocks.push_back(&block);
        }
    });
    std::vector<Block*> taken;
    for (const auto& hole : blackHoleList) {
        // A refused lock stays in the list and may be drawn again, so the count of tries ends the
        // loop when only locks are left. An empty list gives no tries, and so no draw from an
        // empty range.
        for (std::size_t tries = blocks.size(); tries > 0; tries--) {
            auto drawn = blocks.begin() + Random::Range(0, int(blocks.size()));
            if ((*drawn)->type() == Type::Lock && hole->changeType != Type::Normal) {
                continue;
            }
            taken.push_back(*drawn);
            blocks.erase(drawn);
            break;
        }
    }
    for (std::size_t i = 0; i < taken.size(); i++) {
        taken[i]->StartBlackHoleTween(blackHoleList[i]->object(), blackHoleList[i]->changeType);
    }
}
