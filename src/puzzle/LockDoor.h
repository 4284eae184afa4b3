// A locked area of the board. A key that is swapped into one of its doors opens it, or the stage's score.
#pragma once

#include "engine/Component.h"

class Block;
class Sprite;

class LockDoor : public Component {
public:
    MEMBER_ENUM(LockType, Key, Score)
    MEMBER_ENUM(FieldType, Square2, Square3, Cross3, Cross4)

    LockType lockType = LockType::Key;
    FieldType fieldType = FieldType::Square2;
    int x = 0, y = 0;                                  // its upper left corner
    Link<Block> startBlock;                            // which lies there
    int needScore = 0;
    std::vector<Link<Block>> effectBlockList, doorBlockList;       // the locked cells, and those with a door
    Link<Sprite> lockFieldSpriteBase;                  // copied for each cell
    std::vector<Link<Sprite>> lockFieldSpriteList;

    // By FieldType, rows from the top; 1: the cell belongs to it.
    static const std::vector<std::vector<std::vector<int>>> fieldList;

    FIELDS(LockDoor, lockType, fieldType, x, y, needScore, lockFieldSpriteBase)
};
