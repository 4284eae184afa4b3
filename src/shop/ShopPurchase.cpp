#include "shop/ShopPurchase.h"

#include "app/MainManager.h"
#include "data/SaveData.h"
#include "room/CageWindowManager.h"
#include "room/CityTutorial.h"
#include "shop/BuyDiamondButton.h"
#include "shop/CollectionListWindow.h"
#include "shop/GetWindow.h"
#include "shop/ShopWindow.h"
#include "town/CityMissionManager.h"
#include "town/CreateFurniture.h"
#include "town/ExtensionManager.h"
#include "town/FurnitureManager.h"
#include "town/OrderManager.h"

#include <algorithm>

COMPONENT(ShopPurchase)

using BuildingCategory = ORMAccessMst::BuildingCategory;
using Category = ORMAccess::CategoryType;

namespace {
Category RowsOf(const Mst_Building& building) { return Category(building.category + 2); }

CatalogueItem Good(const Mst_Building& building) {
    constexpr CatalogueItem goods[] = {CatalogueItem::Building, CatalogueItem::Maker, CatalogueItem::Decoration1,
                                       CatalogueItem::Interior, CatalogueItem::Goods};
    return goods[std::size_t(building.category)];
}
}

const Mst_Recipe* ShopPurchase::AsRecipe(const Mst_Shop_Item& item) {
    const auto& recipes = SaveData::instance->mstRecipeList;
    const auto found = std::ranges::find_if(recipes, [&](const Mst_Recipe& recipe) { return &recipe == &item; });
    return found == recipes.end() ? nullptr : &*found;
}

// A recipe has no price of its own: it costs as much as so many dishes.
int ShopPurchase::PriceOf(const Mst_Recipe& recipe) { return 15 * recipe.money; }

bool ShopPurchase::IsSoldOut(const Mst_Building& building) {
    int identityNo = 0;
    if (building.category == int(BuildingCategory::maker)) {
        MainManager::GetIdentityNoWithUseFlagSell(Category::Maker, building.id, identityNo);
    }
    return identityNo != 0;
}
bool ShopPurchase::IsSoldOut(const Mst_Recipe& recipe) {
    return SaveData::instance->GetItemCityNum(SaveData::ItemCategory::recipe, recipe.id) != 0;      // below: new
}
bool ShopPurchase::IsAtLimit(const Mst_Building& building) {
    return CreateFurniture::CheckLimit(BuildingCategory(building.category), building.type);
}

bool ShopPurchase::ComesInNumbers(const Mst_Building& building) {
    const auto category = BuildingCategory(building.category);
    return category != BuildingCategory::maker && category != BuildingCategory::interior && !IsAtLimit(building);
}

void ShopPurchase::Offer() {
    const Mst_Recipe* recipe = AsRecipe(*item);
    const auto* building = recipe ? nullptr : static_cast<const Mst_Building*>(item);
    const CatalogueItem good = recipe ? CatalogueItem::Recipe : Good(*building);
    BuyDiamondButton::Item offer = BuyDiamondButton::Priced(good, recipe ? PriceOf(*recipe) : building->money,
                                                            building && building->money_type == 1 ? CurrencyType::Diamond : CurrencyType::Coin);
    offer.addNum = item->id;
    buyDiamondButton->itemType = good;
    buyDiamondButton->seller = [offer] { return std::optional(offer); };
}

void ShopPurchase::SetPriceAndBuy(const Mst_Shop_Item& wanted, std::optional<Vec3> beside) {
    const Mst_Recipe* recipe = AsRecipe(wanted);
    const auto* building = recipe ? nullptr : static_cast<const Mst_Building*>(&wanted);
    if (recipe ? IsSoldOut(*recipe) : IsSoldOut(*building)) {
        return;
    }
    item = &wanted;
    Offer();
    const BuyDiamondButton::Item offer = *buyDiamondButton->Offered();
    if (!buyDiamondButton->buyDiamondWindow->CheckCurrency(!beside, offer.currency, offer.itemPrice)) {
        return;
    }
    if (recipe || IsAtLimit(*building)) {
        const bool bought = BuySuccess();
        shopWindow->BoughtAtOnce();
        if (const auto obtained = CageWindowManager::Window<GetWindow>(); obtained && bought && building) {
            const auto category = RewardCategory(int(RewardCategory::Building) + building->category);
            obtained->Open({{category, building->id, 1}});         // it says where to find it
        }
        return;
    }
    int identityNo = 0;
    MainManager::GetIdentityNoWithUseFlagSell(RowsOf(*building), building->id, identityNo);
    shopWindow->MakeWay();
    if (building->category == int(BuildingCategory::interior)) {
        ExtensionManager::Instance->SetInterior(*building, identityNo, *this);
    } else {
        CityTutorial::SetData(CityTutorial::Place::PutKitchen, false);
        CreateFurniture::Instance->Create(*building, identityNo, *this, beside);
    }
}

bool ShopPurchase::BuySuccess() {
    paid = false;
    Offer();
    buyDiamondButton->OpenBuyWindow();               // pays, grants and stores at once
    if (paid && !AsRecipe(*item)) {
        CollectionListWindow::CountFurniture();
        OrderManager::OrderAddProgress(OrderManager::OrderType::Funiture, 0, 1);
        CityMissionManager::AddMissionProgress(CityMissionManager::MissionType::Shop);
    }
    return paid;
}

// A present of the same kind may have come while it was in hand, and have taken its number.
bool ShopPurchase::Placed(FurnitureManager& thing) {
    MainManager::GetIdentityNoWithUseFlagSell(thing.itemType, thing.itemNo, thing.identityNo);
    return BuySuccess();
}

// Until the money is gone or no more may stand there.
void ShopPurchase::PlacingEnded(Vec3 place) {
    if (continueFlag && ComesInNumbers(static_cast<const Mst_Building&>(*item))) {
        SetPriceAndBuy(*item, place);
    }
}

void ShopPurchase::BuyCancel() { shopWindow->OpenAgain(); }
