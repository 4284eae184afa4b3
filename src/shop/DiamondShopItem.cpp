#include "shop/DiamondShopItem.h"

#include "data/Global.h"
#include "engine/Collider.h"
#include "engine/Label.h"
#include "engine/Numbers.h"
#include "engine/Sprite.h"
#include "engine/Text.h"

COMPONENT(DiamondShopItem)

void DiamondShopItem::Show(const DiamondInfo& pack) {
    diamondInfo = pack;
    index = pack.index;
    itemSprite->spriteName(pack.itemSpriteName);
    velueLabel->text(AmountText(pack.valueJP));
    addNumLabel->text("x" + AmountText(pack.num));
    if (saleSprite) {
        saleSprite->active(pack.saleFlag);
    }
    if (descriptionLabel) {
        const std::string& text = Lowercase(Global::country) == "jp" ? pack.descriptionJP : pack.descriptionEN;
        descriptionLabel->text(text);
        descriptionLabel->object().active(!text.empty());
    }
}

void DiamondShopItem::OpenConfirmationWindow() {
    if (coinShop && diamondInfo) {
        coinShop->OpenConfirmationWindow(*this);
    }
}

void DiamondShopItem::BuyCoin() {
    if (coinShop && diamondInfo) {
        coinShop->BuyCoin(*diamondInfo);
    }
}

void DiamondShopItem::DeleteItem() {
    if (deleteFillter) {
        deleteFillter->active(true);
    }
    if (collider) {
        collider->enabled(false);
    }
}
