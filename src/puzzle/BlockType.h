// The kinds of blocks. What each of them may do and how it looks is its row of the table in BlockTypes.cpp. Only a few
// rules ask for one kind themselves, mostly whether a block is a plain one.
#pragma once

#include "engine/Reflect.h"

ENUM(BlockType, Normal, Slow, SameColorRelease, AutoReleaseSameColorRelease, Bomb, AutoReleaseBomb, LineXRelease,
     LineYRelease, AutoReleaseLineXRelease, AutoReleaseLineYRelease, CrossRelease, AutoReleaseCrossRelease, AddTime,
     Clear, Hinder, Hinder2, Empty, Lock, Hide, Wall, SameColorReleaseBox, Enemy1, RandomBox, SpecialBlockToHinder,
     AutoColorChangeBlock, Enemy2, Enemy1_Boss, Enemy2_Boss, ColorEnemy, ColorEnemy2, ColorEnemyBoss1,
     ColorEnemyBoss2, ColorEnemyBoss3, ColorEnemyBoss4, ColorEnemyBoss5, EatBlock, RandomRelease, RestTouchTimeBomb3,
     RestTouchTimeBomb5, RestTouchTimeBomb7, RestTouchEnemy, EatCreateBlock, Seed, Sprout, Flower, Ribbon1, Ribbon2,
     LockDoor, LockDoorKey, Stone, StoneBreak, PlusRelease, Clover, ColorHammer, Total)
