#include "shop/ShopItem.h"

#include "app/SceneParts.h"
#include "data/SaveData.h"
#include "engine/Button.h"
#include "engine/Numbers.h"
#include "shop/Shelves.h"
#include "shop/ShopPurchase.h"
#include "shop/ShopWindow.h"

COMPONENT(ShopItem)

void ShopItem::Init(const Mst_Shop_Item* item, bool newRelease) {
    shown = item;
    object().active(item);
    if (!item) {
        return;
    }
    Show(newReleaseObject, newRelease);
    // The two kinds of rows stand in lists of their own.
    if (const Mst_Recipe* recipe = ShopPurchase::AsRecipe(*item)) {
        SetRecipe(*recipe);
    } else {
        SetBuilding(static_cast<const Mst_Building&>(*item));
    }
}

void ShopItem::SetBuilding(const Mst_Building& building) {
    Shelves::ShowPicture(*itemSprite, building, 90);
    nameLabel->text(Shelves::Name(building));
    priceLabel->text(AmountText(building.money));
    payIcon->spriteName(building.money_type == 1 ? "diamond" : "coin");
    Show(createObject, building.create_num > 0 && building.category == int(ORMAccessMst::BuildingCategory::building));
    Write(createNumLabel, "+" + NumberText(building.create_num));
    Show(putOnFunction, ShopWindow::IsPutOn(building));
    Show(soundFunction, ShopWindow::HasSound(building));
    const bool locked = SaveData::instance->GetCurrentLevelNum() < building.release_lv;
    Write(unlockLevelLabel, LocalizationCustom::Get("298") + NumberText(building.release_lv));
    ShowState(locked, ShopPurchase::IsSoldOut(building));
}

void ShopItem::SetRecipe(const Mst_Recipe& recipe) {
    Shelves::ShowPicture(*itemSprite, SaveData::instance->GetMstItem(recipe.item_id), 76);
    nameLabel->text(recipe.GetName(LocalizationCustom::LocalizeType::Normal));
    priceLabel->text(AmountText(ShopPurchase::PriceOf(recipe)));
    payIcon->spriteName("coin");
    for (const auto& mark : {createObject, putOnFunction, soundFunction}) {
        Show(mark, false);
    }
    ShowState(false, ShopPurchase::IsSoldOut(recipe));
}

void ShopItem::ShowState(bool locked, bool soldOut) {
    Show(lockObject, locked);
    Show(unlockLevelLabel, locked);
    Show(soldOutObject, soldOut && !locked);
    Show(priceObject, !locked && !soldOut);
    ShowPicture(backSprite, locked ? "card_sand" : "card_mint");
    itemSprite->alpha(locked ? 0.4f : 1);
    nameLabel->alpha(locked ? 0.55f : 1);
    buttonCollider->usable(!locked && !soldOut);
}

void ShopItem::OpenConfirmationWindow() {
    if (shown && buttonCollider->usable()) {
        shopWindow->OpenConfirmationWindow(*shown);
    }
}
