// Diamonds never go at the first touch. What has a price of its own asks in the window in which everything else is bought, too:
//
//     AskPrice(*buyDiamondWindow, {CatalogueItem::DressUpGacha, "dress up", "525", CurrencyType::Diamond, 15}, object(), "Bought");
//
// Who says yes has paid. Bought() that takes the price itself, in one step with what it brings, calls ReturnPrice first.
#pragma once

#include "data/RewardCategory.h"

class BuyDiamondWindow;
class SceneObject;

struct PriceQuestion {
    CatalogueItem good;                          // gives the picture
    std::string title, text;                     // keys
    CurrencyType currency;
    int price;
};
void AskPrice(BuyDiamondWindow& window, const PriceQuestion& question, SceneObject& whom, const std::string& yes, const std::string& value = "");
void ReturnPrice(const BuyDiamondWindow& window);
