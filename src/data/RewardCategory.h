// The kinds of goods and prices. Features know them by their names in BuyDiamondWindow (Category) and BuyDiamondButton
// (ItemType, CurrencyType).
#pragma once

#include "engine/Reflect.h"

// A reward is a category, an item id and an amount. 41 to 47 and 49 to 54 are inventory rows; see RowCategory.
ENUM(RewardCategory,
     None = -1, AdFree, Coin, Cash, ContinueTicket, GachaTicket, LifeUp, Hammer = 11, Rainbow, LifeLimitPlus, Slow,
     Bomb, Cross, StagePlayUnlock, CatCapacity, BabyCatCapacity, ItemPack, Diamond, Diamond_2, Diamond_3, Diamond_4,
     Diamond_5, Diamond_6, StageUnlock = 31, DifficultStageUnlock, EventContinueTicket, Badge, MovePlus, Shuffle,
     Skill, SkillUnlock, Cat = 41, Building, Maker, Decoration, Interior, Goods, Post, Food, Shop, Order, Hurdle,
     Wheel, Slide, Swing, FeatherToy, CatCapacityMission, CatEffect, FurnitureMax = 69, CouplingShortening = 71,
     TrainingStamina, Collection, CollectionGacha, DressUpGacha, StageFree, StrokeFree, WheelGame,
     WheelGameReStartOne, WheelGameSlow, DressCapacity, DiseaseMedicine, CollectionGachaTicket, DressGachaTicket,
     GuildCreate, Recipe, Extension, Shorter, CityAnimalCapacity, Sale, EmergencyOrder, Visit, ExtensionFloor,
     FriendShop, Visitor, ColorHammer, Showroom, StampShop, BuildingSale, EmergencyCare, CityChallenge,
     ParadiseReward, EventRecipeShorter, TrainReward, TrainPassenger, CoinPack1 = 10001, CoinPack2, CoinPack3,
     CoinPack4, CoinPack5, CoinPack6, StageStar = 20000)

// The place of a good in the catalogue.
ENUM(CatalogueItem,
     ContinueTicket, LifeUp, Hammer, Rainbow, LifeLimitPlus, Slow, Bomb, Cross, StagePlayUnlock, EventContinueTicket,
     HammerOne, RainbowOne, SlowOne, BombOne, CrossOne, MovePlus, Shuffle, Skill, TrainingStamina, CollectionGacha,
     DressUpGacha, StageFree, StrokeFree, WheelGameEasy, WheelGameNormal, WheelGameHard, WheelGameReStartOne,
     WheelGameSlow, DressCapacity, DiseaseMedicine, GuildCreate, Recipe, Extension, CityAnimalCapacity, CatCapacity2,
     CatCapacity3, CatCapacity4, CatCapacity5, CatCapacity6, CatCapacity7, CatCapacity8, CatCapacity9, CatCapacity10,
     CatCapacity11, CatCapacity12, BabyCapacity, CouplingShortening, Cat1, Cat2, Cat3, Cat4, Cat5, Cat6, Cat7, Cat8,
     Cat9, Cat10, Cat11, Building, Restaurant, Maker, Post, Food1, BackGround1, Fence1, Decoration1, Wheel1, Hurdle1,
     Interior, Slide1, Swing1, ExtensionFloor, Goods, ColorHammerOne, Max)

ENUM(CurrencyType, Diamond, Coin)
