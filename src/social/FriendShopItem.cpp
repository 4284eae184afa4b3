#include "social/FriendShopItem.h"

#include "app/SceneParts.h"
#include "engine/Button.h"
#include "engine/Numbers.h"
#include "shop/BuyDiamondWindow.h"
#include "social/FriendManager.h"

COMPONENT(FriendShopItem)

void FriendShopItem::Init(FriendManager& manager, const FriendShopDto& offer) {
    friendManager = manager;
    friendShopDto = offer;
    const auto category = RewardCategory(offer.category);
    const bool soldOut = offer.dayLimit == 0;
    BuyDiamondWindow::SetSpriteName(*itemIcon, category, offer.itemId);
    itemIcon->FitInto(64);
    Write(itemName, BuyDiamondWindow::GetItemNameCity(category, offer.itemId));
    Write(valueLabel, AmountText(offer.buyPrice));
    Write(volumeLabel, offer.volume > 0 ? "x" + AmountText(offer.volume) : "");
    Write(dailyLimitLabel, offer.dayLimit > 0 ? NumberText(offer.dayLimit) + "/" + NumberText(offer.dayLimitMax) : "");
    Show(dailyLimitObject, soldOut);
    Show(price, !soldOut);
    ShowPicture(card, soldOut ? "row_grey" : "row");
    button->usable(!soldOut);
}

void FriendShopItem::OpenConfirmation() {
    if (friendManager) {
        friendManager->OpenConfirmation(friendShopDto);
    }
}
