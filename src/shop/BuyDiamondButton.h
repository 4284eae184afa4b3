// One good of the catalogue: what diamonds and coins buy.
#pragma once

#include "shop/BuyDiamondWindow.h"

#include <string>
#include <vector>

class BuyDiamondButton {
public:
    // The place of a good in the catalogue.
    MEMBER_ENUM(ItemType,
                ContinueTicket, LifeUp, Hammer, Rainbow, LifeLimitPlus, Slow, Bomb, Cross, StagePlayUnlock,
                EventContinueTicket, HammerOne, RainbowOne, SlowOne, BombOne, CrossOne, MovePlus, Shuffle, Skill,
                TrainingStamina, CollectionGacha, DressUpGacha, StageFree, StrokeFree, WheelGameEasy, WheelGameNormal,
                WheelGameHard, WheelGameReStartOne, WheelGameSlow, DressCapacity, DiseaseMedicine, GuildCreate, Recipe,
                Extension, CityAnimalCapacity, CatCapacity2, CatCapacity3, CatCapacity4, CatCapacity5, CatCapacity6,
                CatCapacity7, CatCapacity8, CatCapacity9, CatCapacity10, CatCapacity11, CatCapacity12, BabyCapacity,
                CouplingShortening, Cat1, Cat2, Cat3, Cat4, Cat5, Cat6, Cat7, Cat8, Cat9, Cat10, Cat11, Building,
                Restaurant, Maker, Post, Food1, BackGround1, Fence1, Decoration1, Wheel1, Hurdle1, Interior, Slide1,
                Swing1, ExtensionFloor, Goods, ColorHammerOne, Max)
    MEMBER_ENUM(CurrencyType, Diamond, Coin)

    struct Item {
        std::string title, text, itemSpriteName, itemAtlasName;
        CurrencyType currency;
        int itemPrice;
        int addNum;                              // how much, or which one, a purchase grants
        BuyDiamondWindow::Category category;     // of what
        int unlockLevel = 0, unlockTrainingLevel = 0;
    };
    static std::vector<Item> itemList;           // the catalogue, in the order of ItemType
    static void UpdatePrice(ItemType itemType, int price, bool diamond);
};
