// The names of the board's pictures, all in the atlas "blocks". Lists go by colour unless they say otherwise.
#pragma once

#include <string>
#include <vector>

struct BlockPictures {
    using Names = std::vector<std::string>;

    inline static const Names spriteNamesValue{"block_1_1", "block_2_1", "block_3_1", "block_4_1", "block_5_1"};
    static const Names& spriteNames() { return spriteNamesValue; }
    inline static const Names spriteNameBomb{"block_1_2", "block_2_2", "block_3_2", "block_4_2", "block_5_2"};
    inline static const Names spriteNameLineYRelease{"block_1_3", "block_2_3", "block_3_3", "block_4_3", "block_5_3"};
    inline static const Names spriteNameLineXRelease{"block_1_4", "block_2_4", "block_3_4", "block_4_4", "block_5_4"};
    inline static const Names spriteNameCrossRelease{"block_1_5", "block_2_5", "block_3_5", "block_4_5", "block_5_5"};
    inline static const Names spriteNamesClearBlock{"block_8_1", "block_9_1", "block_10_1"};
    inline static const Names colorRestTouchTimeBombSpriteNames{"block_29_1", "block_29_2", "block_29_3", "block_29_4",
                                                                "block_29_5"};
    inline static const Names colorEnemySpriteNames{"chara_normal_1", "chara_normal_2", "chara_normal_3",
                                                    "chara_normal_4", "chara_normal_5"};
    inline static const std::string colorEnemy2SpriteName = "chara_normal2_1";
    inline static const Names colorEnemyBossSpriteNames{"chara_3", "chara_1", "chara_2", "chara_5", "chara_4"};

    inline static const std::string spriteNameSameColorRelease = "block_19_1", spriteNameSlowBlock = "block_21_1";
    inline static const std::string spriteNameHinderBlock = "block_11_1", spriteNameHinderBlock2 = "block_20_1";
    inline static const std::string spriteNameRandomBox = "block_24_1", spriteNameRandomRelease = "block_30_1";
    inline static const std::string spriteNameSpecialBlockToHinder = "block_25_1";
    inline static const std::string spriteNameAutoMoveBlock = "block_23_1", spriteNameAutoLongSwapBlock = "block_26_1";
    inline static const std::string spriteNameEatBlock = "block_23_1", spriteNameEatCreateBlock = "block_31_1";
    inline static const std::string stoneSpriteName = "block_40_1", stoneBreakSpriteName = "block_40_2";

    // ---- over a block
    inline static const std::string onSpriteNameCrossRelease = "block_14_1", onSpriteNamePlusRelease = "block_41_1";
    inline static const std::string spriteNameAddTime = "block_15_1", spriteNameLockBlock = "block_12_1";
    inline static const std::string spriteNameHideBlock = "block_7_1", spriteNameBox = "block_22_1";
    inline static const std::string spriteNameCountDown = "num_";
    static std::string GetTimeBombSprite(int count) { return spriteNameCountDown + std::to_string(count); }
    // By how far it has grown.
    inline static const Names spriteNamesRebornLock{"block_34_3", "block_34_3", "block_34_2", "block_34_1"};
    [[maybe_unused]] static const Names& GetSpriteNamesRebornLock() { return spriteNamesRebornLock; }
    inline static const Names spriteNamesRibbon{"block_36_1", "block_36_2"};                       // Ribbon1, Ribbon2

    // ---- under a block
    inline static const Names plateSpriteNames{"block_6_1", "block_6_2"};                          // by layers
    inline static const Names spriteNamesLoopPlate{"block_37_1", "block_37_2", "block_37_3", "block_37_4",
                                                   "block_37_5", "block_37_6", "block_37_7", "block_37_8"};
    [[maybe_unused]] static const Names& LoopPanelSprite() { return spriteNamesLoopPlate; }

    // ---- flowers: a coloured one has another number, and its colour behind
    inline static const Names spriteNamesSeed{"block_35_1", "block_35_2", "block_35_3"};           // Seed, Sprout, Flower
    inline static const std::string spriteNamesSeedNo = "35", spriteNamesColorSeedNo = "41";

    // ---- doors
    inline static const std::string lockDoorSpriteName = "block_38_2", lockDoorKeySpriteName = "block_38_3";
    inline static const std::string scoreLockDoorSpriteName = "block_39_1";
};
