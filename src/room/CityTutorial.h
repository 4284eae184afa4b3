// The guided first play at home. Features tell it what the player does.
#pragma once

#include "engine/Reflect.h"

class CityTutorial {
public:
    MEMBER_ENUM(Place,
                NameInput, First, GotoOrder, OrderHelp, AnimalOrder, AnimalOrderItem, OrderJump, SelectCat, StartCare,
                SkipCare, FinishCare, GetCoin, Planting, TapPlanter, SelectPansy, StartPlant, SkipPlant, CollectPansy,
                SendToBox, ShopKitchen, SelectKitchen, BuyKitchen, PutKitchen, Cooking, TapKitchen, CookingHelp,
                SelectFood, StartCooking, GotoPuzzle, PuzzleHelp, Finish)
    // Help in pictures that is shown once; each has its bit in what the player has seen.
    MEMBER_ENUM(Paper, Animal = 1, Box = 2, Vote = 32, Tidy = 128, BuildingSale = 4096, FeatherToy = 8192)
    inline static bool Tutorial = false;                     // it runs

    // The player has done what leads to that step. False: no tutorial was there to go on.
    static bool SetData(Place place, bool oneBackOK) { return false; }
    static void OpenPaperTutorialStatic(Paper paper) {}
};
