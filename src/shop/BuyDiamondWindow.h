// The window in which goods are bought for diamonds or coins; its categories name every kind of reward in the game.
#pragma once

#include "engine/Reflect.h"

class BuyDiamondWindow {
public:
    // A reward is a category, an item id and an amount. 41 to 47 and 49 to 54 are inventory rows: the category there is
    // 40 less.
    MEMBER_ENUM(Category,
                None = -1, AdFree, Coin, Cash, ContinueTicket, GachaTicket, LifeUp, Hammer = 11, Rainbow,
                LifeLimitPlus, Slow, Bomb, Cross, StagePlayUnlock, CatCapacity, BabyCatCapacity, ItemPack, Diamond, Diamond_2, Diamond_3,
                Diamond_4, Diamond_5, Diamond_6, StageUnlock = 31, DifficultStageUnlock, EventContinueTicket, Badge,
                MovePlus, Shuffle, Skill, SkillUnlock, Cat = 41, Building, Maker, Decoration, Interior, Goods, Post,
                Food, Shop, Order, Hurdle, Wheel, Slide, Swing, FeatherToy, CatCapacityMission, CatEffect,
                FurnitureMax = 69, CouplingShortening = 71, TrainingStamina, Collection, CollectionGacha,
                DressUpGacha, StageFree, StrokeFree, WheelGame, WheelGameReStartOne, WheelGameSlow, DressCapacity,
                DiseaseMedicine, CollectionGachaTicket, DressGachaTicket, GuildCreate, Recipe, Extension, Shorter,
                CityAnimalCapacity, Sale, EmergencyOrder, Visit, ExtensionFloor, FriendShop, Visitor, ColorHammer,
                Showroom, StampShop, BuildingSale, EmergencyCare, CityChallenge, ParadiseReward, EventRecipeShorter,
                TrainReward, TrainPassenger, CoinPack1 = 10001, CoinPack2, CoinPack3, CoinPack4, CoinPack5,
                CoinPack6, StageStar = 20000)
};
