// The bubble over a cat that needs something. A tap leads to what helps: furniture, where that cat is chosen already, or the shop.
#pragma once

#include "data/SaveDataTypes.h"
#include "engine/Component.h"

class CatManager;
class FurnitureManager;

class FeelingBubble : public Component {
public:
    void Click();

    static Link<FurnitureManager> WhatHelps(FeelingType need);   // of the home's furniture, rather a free piece
    static void SellMedicine(CatManager& cat);

    Link<CatManager> cat;
    FIELDS(FeelingBubble, cat)
    CALLS(FeelingBubble, Click)
};
