// The rules of each kind of block. Only what differs from a new BlockAttribute is said.
#include "puzzle/BlockManager.h"

#include "stage/StageData.h"
#include "stage/WorldManager.h"

// The colour picks the name by its place in the list. A kind that looks the same in every colour
// has a list of one, so colour 3 lies outside it and falls back to the first name, as does a
// negative colour. With names for colours 0 to 4, colour 2 gives the third name and colour 5 the
// first. A kind without names, such as Empty or Wall, gets an empty string.
const std::string& BlockAttribute::spriteName(int color) const {
    // The result is a reference, so the empty name must outlive the call. A plain local would
    // leave the caller with a reference to a destroyed string.
    static const std::string none;
    bool own = color >= 0 && color < int(spriteNames.size());
    // The test for an empty list has to come before front(), which is undefined on an empty
    // vector. The reference points into this row's own list, so it holds only until the row's
    // names are changed, as they are when MakeAttributes assigns the row anew.
    return own ? spriteNames[std::size_t(color)] : spriteNames.empty() ? none : spriteNames.front();
}

// Builds the table in a local list, then copies it row by row into blockAttributeList. The sprite
// names, materials and probabilities it draws on must be set before the call: their values are
// copied, so later changes to those fields don't reach the table. Code that goes by the rules of a
// kind, as SpecialRelease and SwapCombination do, depends on this having run.
void BlockManager::MakeAttributes() {
    using enum BlockType;
    using Materials = std::vector<Material>;
    // The number of plain sprite names is the number of colours, and the material lists built here
    // by colour take their length from it. A new colour also needs its material at the matching
    // place in particleMaterials and a name in the other lists kept by colour, such as
    // spriteNameBomb; where the name is missing, spriteName gives the first one.
    const std::size_t colors = spriteNamesValue.size();
    // The materials must stand in the order of the colours. With 6 colours, places 0 to 5 go into
    // byColor. particleMaterials needs at least one entry more than there are colours, because the
    // one behind them is read below; with too few, this range would run past its end.
    const Materials byColor(particleMaterials.begin(), particleMaterials.begin() + int(colors));
    // The rows expect a list even where colour plays no part, so these hold a single entry. The
    // first serves kinds with one sprite, among them SameColorRelease, RandomBox and Clover; the
    // second belongs to Enemy1 and its boss.
    const Materials rainbow{sameColorReleaseParticeMaterial}, rascal{autoMoveBlockExplosionMaterial};
    // Rows need the first of these in two forms, as the single explosionMaterial and inside a
    // list, so it is kept by itself too. The second is the entry right behind the colours, index 6
    // when there are 6, and goes to EatBlock and EatCreateBlock. A material inserted before it
    // without a matching colour would change what those two show.
    const Material ninja = autoLongSwapBlockExplosionMaterial, hungry = particleMaterials[colors];
    // Round brackets mean a count and a value: with 6 colours each list holds 6 equal entries.
    // They are as long as byColor, so an index by colour that fits one fits the others, though the
    // material doesn't vary. The kinds from ColorEnemy to ColorEnemyBoss5 use the first;
    // AutoColorChangeBlock takes the second for its bonus particles and byColor for the ordinary
    // ones.
    const Materials ninjas(colors, ninja), changing(colors, autoColorChangeBlockExplosionMaterial);
    // Only RestTouchEnemy uses this list. Its row joins two groups: it has autoMoveFlag and
    // enemyFlag like Enemy1, and a timeBombCount like the blocks that count down.
    const Materials counting{randomReleaseBlockExplosionMaterial};
    CallList addTime;
    // The method is given as text, together with the object to call it on. The compiler doesn't
    // check that text, so renaming the method means changing it here as well. The AddTime row
    // carries the list as the calls due when its release finishes.
    addTime.Add(&object(), "AddTimeBlockBonus");
    const auto stage = WorldManager::CurrentStage();
    // The null test guards the read behind it. Without a stage, or with a timeTotal of 0, the
    // AddTime row gets a probability of 0; with 60 it gets addTimeBlockProbability. This is
    // settled when the table is built, so a stage with other time rules needs the table built
    // again. The row itself is there either way, and such a block still has its rules.
    const bool timed = stage && stage->timeTotal > 0;
    // Wraps a name into the list that spriteNames expects. As spriteName falls back to the first
    // entry, such a kind has the same sprite whatever its colour, while rows given
    // spriteNamesValue vary with it.
    auto one = [](const std::string& name) { return Names{name}; };
    // Only the addresses are taken; nothing is called here. Seed, Sprout and Flower share the
    // pair. One auto covers both, so the two methods must keep the same signature, and overloading
    // either would stop this line from compiling.
    auto flowerStarts = &BlockManager::FlowerReleaseStart, flowerEnds = &BlockManager::FlowerReleaseFinish;

    // Fields must be named in the order BlockAttribute declares them, or the row doesn't compile.
    // Kinds refer to each other: armedType leads from Bomb to AutoReleaseBomb, whose row has
    // autoRelease. releaseChangeType forms chains: Hinder2 names Hinder, which names nothing
    // further, while Seed, Sprout and Flower run in a circle. Some swap pairs are written on one
    // side only: SameColorRelease names Bomb, but Bomb doesn't name it back, so SwapCombination
    // acts on that pair in one of the two turns. Adding the missing side would make it act in
    // both.
    const std::vector<std::pair<Type, BlockAttribute>> rows{
        {Normal, {.spriteNames = spriteNamesValue, .particleMaterialList = byColor, .plainFlag = true,
                  .randomTargetFlag = true, .inBlackHoleFlag = true, .inRebornLockFlag = true}},
        {Slow, {.spriteNames = one(spriteNameSlowBlock), .bonusParticleMaterialList = rainbow,
                .bigParticleMaterialList = {slowBlockExplosionMaterial}, .swapPossibleAllFlag = true,
                .sameCheckFlag = false, .specialCreateSameX = 9999, .specialCreateSameY = 9999,
                .swapReleaseFlag = true, .slowScale = 0.2f, .slowTime = 2}},

        // ---- special blocks; an armed one ("AutoRelease") goes off at the next judge
        {SameColorRelease, {.spriteNames = one(spriteNameSameColorRelease), .particleMaterialList = rainbow,
                            .bonusParticleMaterialList = rainbow, .createSound = "RainbowBlockCreate",
                            .swapPossibleTypeList = {Normal, AddTime, LineXRelease, LineYRelease, CrossRelease, Bomb,
                                                     SameColorRelease},
                            .sameCheckFlag = false, .specialCreateSameX = 5, .specialCreateSameY = 5,
                            .randomTargetFlag = true, .swapReleaseTypeSameColorList = {Normal, AddTime},
                            .swapReleaseTypeSameColorLineReleaseList = {LineXRelease, LineYRelease, CrossRelease},
                            .swapReleaseTypeDoubleSameColorReleaseList = {Bomb},
                            .swapReleaseTypeAllReleaseList = {SameColorRelease}}},
        {AutoReleaseSameColorRelease, {.spriteNames = one(spriteNameSameColorRelease),
                                       .particleMaterialList = rainbow, .bonusParticleMaterialList = rainbow,
                                       .createSound = "RainbowBlockCreate", .sameCheckFlag = false,
                                       .autoRelease = true, .sameColorReleaseFlag = true}},
        {Bomb, {.spriteNames = spriteNameBomb, .particleMaterialList = byColor, .createSound = "SpecialBlockCreate",
                .swapPossibleTypeList = {LineXRelease, LineYRelease, Bomb}, .specialCreateCross = true,
                .releaseChangeType = {AutoReleaseBomb}, .nineReleaseFlag = true, .randomTargetFlag = true,
                .armedType = AutoReleaseBomb, .swapReleaseTypeNineCrossReleaseList = {LineXRelease, LineYRelease},
                .swapReleaseTypeNineBombList = {Bomb}, .inRebornLockFlag = true}},
        {AutoReleaseBomb, {.spriteNames = spriteNameBomb, .particleMaterialList = byColor,
                           .bonusParticleMaterialList = byColor, .createSound = "SpecialBlockCreate",
                           .autoRelease = true, .nineReleaseFlag = true, .inRebornLockFlag = true}},
        {LineXRelease, {.spriteNames = spriteNameLineXRelease, .particleMaterialList = byColor,
                        .createSound = "SpecialBlockCreate", .swapPossibleTypeList = {LineXRelease, LineYRelease},
                        .specialCreateSameY = 4, .lineXReleaseFlag = true, .randomTargetFlag = true,
                        .armedType = AutoReleaseLineXRelease,
                        .swapReleaseTypeCrossReleaseList = {LineXRelease, LineYRelease}, .inRebornLockFlag = true}},
        {LineYRelease, {.spriteNames = spriteNameLineYRelease, .particleMaterialList = byColor,
                        .createSound = "SpecialBlockCreate", .swapPossibleTypeList = {LineXRelease, LineYRelease},
                        .specialCreateSameX = 4, .lineYReleaseFlag = true, .randomTargetFlag = true,
                        .armedType = AutoReleaseLineYRelease,
                        .swapReleaseTypeCrossReleaseList = {LineXRelease, LineYRelease}, .inRebornLockFlag = true}},
        {AutoReleaseLineXRelease, {.spriteNames = spriteNameLineXRelease, .particleMaterialList = byColor,
                                   .bonusParticleMaterialList = byColor, .createSound = "SpecialBlockCreate",
                                   .autoRelease = true, .lineXReleaseFlag = true, .inRebornLockFlag = true}},
        {AutoReleaseLineYRelease, {.spriteNames = spriteNameLineYRelease, .particleMaterialList = byColor,
                                   .bonusParticleMaterialList = byColor, .createSound = "SpecialBlockCreate",
                                   .autoRelease = true, .lineYReleaseFlag = true, .inRebornLockFlag = true}},
        {CrossRelease, {.spriteNames = spriteNameCrossRelease, .particleMaterialList = byColor,
                        .createSound = "SpecialMixLine", .lineXReleaseFlag = true, .lineYReleaseFlag = true,
                        .randomTargetFlag = true, .inRebornLockFlag = true}},
        {AutoReleaseCrossRelease, {.spriteNames = spriteNameCrossRelease, .particleMaterialList = byColor,
                                   .bonusParticleMaterialList = byColor, .createSound = "SpecialMixLine",
                                   .autoRelease = true, .lineXReleaseFlag = true, .lineYReleaseFlag = true,
                                   .inRebornLockFlag = true}},
        {PlusRelease, {.spriteNames = spriteNamesValue, .onSpriteName = onSpriteNamePlusRelease,
                       .particleMaterialList = byColor, .plusReleaseFlag = true, .inRebornLockFlag = true}},
        {RandomRelease, {.spriteNames = one(spriteNameRandomRelease), .sameCheckFlag = false,
                         .sideReleaseFlag = true, .sideSpecialReleaseFlag = true, .randomReleaseFlag = true}},
        {ColorHammer, {.spriteNames = one(spriteNameSameColorRelease), .particleMaterialList = rainbow,
                       .ColorHammerFlag = true}},
        {AddTime, {.spriteNames = spriteNamesValue, .onSpriteName = spriteNameAddTime,
                   .particleMaterialList = byColor, .autoCreateProbability = timed ? addTimeBlockProbability : 0,
                   .releaseFinishMethodList = addTime}},

        // ---- goals
        {Clear, {.spriteNames = spriteNamesClearBlock, .clearBlockFlag = true, .sameCheckFlag = false,
                 .releasePossible = false}},
        {Seed, {.spriteNames = one(spriteNamesSeed[0]), .explosionMaterial = flowerParticeMaterial,
                .explosionParticlePlay = false, .releaseSound = "Seed", .coloredFlowerSound = "Mushroom",
                .flowerFlag = true, .fallFlag = false, .swapPossible = false, .sameCheckFlag = false,
                .sideReleaseFlag = true, .releaseChangeType = {Sprout},
                .releaseTweenStartMethodListBlock = flowerStarts, .releaseTweenFinishMethodListBlock = flowerEnds}},
        {Sprout, {.spriteNames = one(spriteNamesSeed[1]), .explosionMaterial = flowerParticeMaterial,
                  .explosionParticlePlay = false, .releaseSound = "Flower", .flowerFlag = true,
                  .fallFlag = false, .swapPossible = false, .sameCheckFlag = false, .sideReleaseFlag = true,
                  .releaseChangeType = {Flower}, .releaseTweenStartMethodListBlock = flowerStarts,
                  .releaseTweenFinishMethodListBlock = flowerEnds}},
        {Flower, {.spriteNames = one(spriteNamesSeed[2]), .explosionMaterial = flowerParticeMaterial,
                  .explosionParticlePlay = false, .bonusParticleMaterialList = {flowerParticeMaterial},
                  .releaseSound = "Seed", .coloredFlowerSound = "Mushroom", .flowerFlag = true, .flowerGrown = true,
                  .fallFlag = false, .swapPossible = false, .sameCheckFlag = false, .sideReleaseFlag = true,
                  .releaseChangeType = {Seed}, .releaseTweenStartMethodListBlock = flowerStarts,
                  .releaseTweenFinishMethodListBlock = flowerEnds}},
        {Ribbon1, {.spriteNames = spriteNamesValue, .onSpriteName = spriteNamesRibbon[0],
                   .particleMaterialList = byColor, .releaseSound = "Ribbon", .ribbonFlag = true,
                   .inedibleFlag = true}},
        {Ribbon2, {.spriteNames = spriteNamesValue, .onSpriteName = spriteNamesRibbon[1],
                   .particleMaterialList = byColor, .ribbonFlag = true, .releaseChangeType = {Ribbon1},
                   .inedibleFlag = true}},
        {Clover, {.spriteNames = one("block_42_7"), .particleMaterialList = rainbow, .fallFlag = false,
                  .swapPossible = false, .sameCheckFlag = false,
                  .sideReleaseFlag = true, .releaseChangeType = {Clover}}},

        // ---- in the way
        {Hinder, {.spriteNames = one(spriteNameHinderBlock), .explosionMaterial = hinderExplosionMaterial,
                  .releaseSound = "HinderCrush", .fallFlag = false, .swapPossible = false, .rideFlag = true,
                  .sameCheckFlag = false, .sideReleaseFlag = true}},
        {Hinder2, {.spriteNames = one(spriteNameHinderBlock2), .explosionMaterial = hinder2ExplosionMaterial,
                   .releaseSound = "HinderCrush", .fallFlag = false, .swapPossible = false, .rideFlag = true,
                   .sameCheckFlag = false, .sideReleaseFlag = true, .releaseChangeType = {Hinder}}},
        {Lock, {.spriteNames = spriteNamesValue, .onSpriteName = spriteNameLockBlock,
                .explosionMaterial = lockExplosionMaterial, .releaseSound = "LockCrush", .fallFlag = false,
                .swapPossible = false, .rideFlag = true, .sideHitFlag = false, .releaseChangeType = {Normal},
                .randomTargetFlag = true, .inBlackHoleFlag = true}},
        {SameColorReleaseBox, {.spriteNames = one(spriteNameSameColorRelease), .onSpriteName = spriteNameBox,
                               .explosionMaterial = boxExplosionMaterial, .fallFlag = false, .swapPossible = false,
                               .sameCheckFlag = false, .sideReleaseFlag = true,
                               .releaseChangeType = {SameColorRelease}}},
        {RandomBox, {.spriteNames = one(spriteNameRandomBox), .particleMaterialList = rainbow, .fallFlag = false,
                     .swapPossible = false, .sameCheckFlag = false, .sideReleaseFlag = true,
                     .releaseChangeType = {SameColorRelease, Bomb, CrossRelease, Enemy1, Hinder2, Lock}}},
        {SpecialBlockToHinder, {.spriteNames = one(spriteNameSpecialBlockToHinder), .sameCheckFlag = false,
                                .sideReleaseFlag = true,
                                .specialBlockToHinderList = {LineXRelease, LineYRelease, CrossRelease, Bomb,
                                                             SameColorRelease, SameColorReleaseBox, Slow}}},
        {AutoColorChangeBlock, {.spriteNames = spriteNamesValue, .particleMaterialList = byColor,
                                .bonusParticleMaterialList = changing, .autoColorChangeFlag = true}},
        {Stone, {.spriteNames = one(stoneSpriteName), .explosionMaterial = stoneExplosionMaterial,
                 .particleMaterialList = {stoneExplosionMaterial}, .stoneFlag = true, .fallFlag = false,
                 .swapPossible = false, .sameCheckFlag = false, .releasePossible = false,
                 .releaseChangeType = {StoneBreak}}},
        {StoneBreak, {.spriteNames = one(stoneBreakSpriteName), .explosionMaterial = stoneExplosionMaterial,
                      .particleMaterialList = {stoneExplosionMaterial}, .fallFlag = false, .swapPossible = false,
                      .sameCheckFlag = false, .sideReleaseFlag = true}},
        {LockDoor, {.spriteNames = one(""), .particleMaterialList = {boxExplosionMaterial}, .doorFlag = true,
                    .fallFlag = false, .swapSuccess = false, .swapPossibleTypeList = {LockDoorKey},
                    .sameCheckFlag = false, .releasePossible = false, .inedibleFlag = true}},
        {LockDoorKey, {.spriteNames = one(lockDoorKeySpriteName), .particleMaterialList = rainbow, .keyFlag = true,
                       .swapPossibleTypeList = {LockDoor}, .sameCheckFlag = false, .releasePossible = false,
                       .inedibleFlag = true}},

        // ---- cells without a block
        {Empty, {.emptyFlag = true, .throughFlag = true, .fallFlag = false, .swapPossible = false,
                 .sameCheckFlag = false}},
        {Hide, {.onSpriteName = spriteNameHideBlock, .throughFlag = true, .fallFlag = false, .swapPossible = false,
                .sameCheckFlag = false, .releasePossible = false}},
        {Wall, {.backgroundUse = false, .throughFlag = true, .fallFlag = false, .swapPossible = false,
                .sameCheckFlag = false, .releasePossible = false}},

        // ---- enemies
        {Enemy1, {.spriteNames = one(spriteNameAutoMoveBlock), .particleMaterialList = rascal, .swapPossible = false,
                  .sameCheckFlag = false, .sideReleaseFlag = true, .autoMoveFlag = true, .enemyFlag = true}},
        {Enemy2, {.spriteNames = one(spriteNameAutoLongSwapBlock), .explosionMaterial = ninja,
                  .particleMaterialList = {ninja}, .swapPossible = false, .sameCheckFlag = false,
                  .sideReleaseFlag = true, .lifePoint = 2, .autoLongSwapFlag = true, .enemyFlag = true}},
        {Enemy1_Boss, {.spriteNames = one(spriteNameAutoMoveBlock), .spriteScale = specialBlockScale2,
                       .particleMaterialList = rascal, .swapPossible = false, .sameCheckFlag = false,
                       .sideReleaseFlag = true, .lifePoint = 5, .autoMoveFlag = true, .enemyFlag = true}},
        {Enemy2_Boss, {.spriteNames = one(spriteNameAutoLongSwapBlock), .spriteScale = specialBlockScale2,
                       .explosionMaterial = ninja, .particleMaterialList = {ninja}, .swapPossible = false,
                       .sameCheckFlag = false, .sideReleaseFlag = true, .lifePoint = 10, .autoLongSwapFlag = true,
                       .enemyFlag = true}},
        {ColorEnemy, {.spriteNames = colorEnemySpriteNames, .explosionMaterial = ninja,
                      .particleMaterialList = ninjas, .lifePoint = 3, .autoMoveFlag = true, .enemyFlag = true}},
        {ColorEnemy2, {.spriteNames = Names(colors, colorEnemy2SpriteName), .explosionMaterial = ninja,
                       .particleMaterialList = ninjas, .throughFlag = true, .onlyColor = 3, .lifePoint = 5,
                       .autoMoveFlag = true, .enemyFlag = true, .bossFlag = true}},
        {ColorEnemyBoss1, {.spriteNames = colorEnemyBossSpriteNames, .explosionMaterial = ninja,
                           .particleMaterialList = ninjas, .onlyColor = 1, .lifePoint = 10, .autoMoveFlag = true,
                           .enemyFlag = true, .bossFlag = true}},
        {ColorEnemyBoss2, {.spriteNames = colorEnemyBossSpriteNames, .explosionMaterial = ninja,
                           .particleMaterialList = ninjas, .fallFlag = false, .onlyColor = 2, .lifePoint = 10,
                           .autoMoveFlag = true, .enemyFlag = true, .bossFlag = true}},
        {ColorEnemyBoss3, {.spriteNames = colorEnemyBossSpriteNames, .explosionMaterial = ninja,
                           .particleMaterialList = ninjas, .swapPossible = false, .onlyColor = 0, .lifePoint = 10,
                           .autoMoveFlag = true, .enemyFlag = true, .bossFlag = true}},
        {ColorEnemyBoss4, {.spriteNames = colorEnemyBossSpriteNames, .explosionMaterial = ninja,
                           .particleMaterialList = ninjas, .onlyColor = 4, .lifePoint = 10, .autoLongSwapFlag = true,
                           .enemyFlag = true, .bossFlag = true}},
        {ColorEnemyBoss5, {.spriteNames = colorEnemyBossSpriteNames, .explosionMaterial = ninja,
                           .particleMaterialList = ninjas, .fallFlag = false, .swapPossible = false, .onlyColor = 3,
                           .lifePoint = 15, .autoLongSwapFlag = true, .enemyFlag = true, .bossFlag = true}},

        // ---- hungry ones, and those that count down
        {EatBlock, {.spriteNames = one(spriteNameEatBlock), .explosionMaterial = hungry,
                    .particleMaterialList = {hungry}, .fallFlag = false, .swapPossible = false, .rideFlag = true,
                    .sameCheckFlag = false, .sideReleaseFlag = true, .eatFlag = true}},
        {EatCreateBlock, {.spriteNames = one(spriteNameEatCreateBlock), .explosionMaterial = hungry,
                          .particleMaterialList = {hungry}, .fallFlag = false, .swapPossible = false,
                          .sameCheckFlag = false, .releasePossible = false, .eatFlag = true}},
        {RestTouchTimeBomb3, {.spriteNames = colorRestTouchTimeBombSpriteNames, .onSpriteName = GetTimeBombSprite(3),
                              .particleMaterialList = byColor, .timeBombCount = 3, .restTouchTimeBombFlag = true,
                              .inRebornLockFlag = true}},
        {RestTouchTimeBomb5, {.spriteNames = colorRestTouchTimeBombSpriteNames, .onSpriteName = GetTimeBombSprite(5),
                              .particleMaterialList = byColor, .timeBombCount = 5, .restTouchTimeBombFlag = true,
                              .inRebornLockFlag = true}},
        {RestTouchTimeBomb7, {.spriteNames = colorRestTouchTimeBombSpriteNames, .onSpriteName = GetTimeBombSprite(7),
                              .particleMaterialList = byColor, .timeBombCount = 7, .restTouchTimeBombFlag = true,
                              .inRebornLockFlag = true}},
        {RestTouchEnemy, {.spriteNames = one(spriteNameAutoMoveBlock), .onSpriteName = GetTimeBombSprite(3),
                          .explosionMaterial = randomReleaseBlockExplosionMaterial, .particleMaterialList = counting,
                          .sameCheckFlag = false, .sideReleaseFlag = true, .autoMoveFlag = true, .enemyFlag = true,
                          .timeBombCount = 3, .restTouchEnemyFlag = true}},
    };
    // Total is the last enumerator and serves as the count, so new kinds belong before it. The
    // list needs its full length before the loop writes into it. A kind without a row would still
    // have an entry, but with nothing except defaults, and no error would tell of it.
    blockAttributeList.resize(std::size_t(Total));
    // Each row finds its place by its kind, so the order of the table is free and can follow the
    // groups instead of the enum. If a kind were listed twice, the later row would win without
    // notice.
    for (const auto& [type, rules] : rows) {
        // This replaces the whole entry, not single fields, so a repeated call leaves nothing of
        // an earlier table behind. It has to be a copy, because the local rows are gone when the
        // function ends.
        attribute(type) = rules;
    }
}
