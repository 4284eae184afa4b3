// A purchase in the furniture shop, from the yes to the thing that stands in the home. Nothing is paid before that:
//
//     SetPriceAndBuy     can it be paid? Then the shop makes way and the piece hangs at the finger
//     BuySuccess         it was put down: pays, and the row is stored in the same step. False: the money has gone meanwhile
//     PlacingEnded       … and the home is to be seen, or the next copy hangs at the finger: continueFlag
//     BuyCancel          it was taken back: the shop opens again, nothing was paid
//
// Recipes, and what has no place left in the home, are bought at once.
#pragma once

#include "town/StationaryMove.h"

class BuyDiamondButton;
class ShopWindow;
struct Mst_Building;
struct Mst_Recipe;
struct Mst_Shop_Item;

class ShopPurchase : public PlacingOrigin {
public:
    // beside: where the last copy was put down.
    void SetPriceAndBuy(const Mst_Shop_Item& item, std::optional<Vec3> beside = {});
    bool BuySuccess();
    void BuyCancel();

    static const Mst_Recipe* AsRecipe(const Mst_Shop_Item& item);
    static int PriceOf(const Mst_Recipe& recipe);
    static bool IsSoldOut(const Mst_Building& building);         // one of each kitchen and planter is enough
    static bool IsSoldOut(const Mst_Recipe& recipe);
    static bool IsAtLimit(const Mst_Building& building);         // no more of its kind may stand in the home
    static bool ComesInNumbers(const Mst_Building& building);    // the player may want several in a row
    bool continueFlag = false;                                   // … and does

    // ---- of the placing
    bool Placed(FurnitureManager& thing) override;
    void PlacingEnded(Vec3 place) override;
    void PlacingCancelled() override { BuyCancel(); }

    // ---- set in the scene
    Link<ShopWindow> shopWindow;
    Link<BuyDiamondButton> buyDiamondButton;
    void Paid() { paid = true; }

    FIELDS(ShopPurchase, shopWindow, buyDiamondButton)
    CALLS(ShopPurchase, Paid)

private:
    void Offer();
    const Mst_Shop_Item* item = nullptr;
    bool paid = false;
};
