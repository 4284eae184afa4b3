#include "social/StampItem.h"

#include "app/SceneParts.h"
#include "engine/Button.h"
#include "engine/Numbers.h"
#include "social/FriendManager.h"
#include "social/StampLoader.h"

COMPONENT(StampItem)

void StampItem::InitializeList(const StampDto& stamp, std::function<void(int)> clicked) {
    id = stamp.id;
    clickAction = std::move(clicked);
    stampParent->Load(stamp.id);
    Show(animationObject, stamp.animation != 0);
}

void StampItem::InitializeShop(const StampShopDto& offer, bool moving, bool isNew, std::function<void(int)> clicked) {
    id = offer.id;
    clickAction = std::move(clicked);
    const bool sold = offer.isBuy == 1;
    stampParent->Load(offer.firstStamp());
    ShowPicture(moneyTypeSprite, FriendManager::GetMoneyTypeSpriteName(offer.moneyType));
    Write(moneyLabel, AmountText(offer.money));
    Show(animationObject, moving && !sold);
    Show(newObject, isNew && !sold);
    Show(soldOutObject, sold);
    Show(price, !sold);
    ShowPicture(card, sold ? "row_grey" : "row");
    button->usable(!sold);
}

void StampItem::SetCheck(bool chosen) {
    Show(checkMark, chosen);
    ShowPicture(card, chosen ? "row_sun" : "row");
}
void StampItem::Click() {
    if (clickAction) {
        clickAction(id);
    }
}
