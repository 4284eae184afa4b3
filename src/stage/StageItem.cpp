#include "stage/StageItem.h"

#include "data/SaveData.h"
#include "engine/Label.h"
#include "engine/Sprite.h"

COMPONENT(StageItem)

bool StageItem::chosen() const { return checkSprite && checkSprite->object().active(); }
void StageItem::chosen(bool taken) {
    if (checkSprite) {
        checkSprite->object().active(taken);
    }
}
int StageItem::count() const {
    const PlayerRecord& data = SaveData::instance->data;
    switch (buyButton->itemType) {
    case CatalogueItem::Rainbow:
    case CatalogueItem::RainbowOne: return data.rainbowPoint;
    case CatalogueItem::Slow:
    case CatalogueItem::SlowOne: return data.slowPoint;
    case CatalogueItem::Bomb:
    case CatalogueItem::BombOne: return data.bombPoint;
    case CatalogueItem::Cross:
    case CatalogueItem::CrossOne: return data.crossPoint;
    case CatalogueItem::MovePlus: return data.movePlus;
    default: return 0;
    }
}

void StageItem::OnStep() {
    if (!update || !SaveData::instance) {
        return;
    }
    const bool locked = lockSprite && lockSprite->object().active();
    const bool counted = count() > 0 && (!locked || buyButton->itemType == CatalogueItem::MovePlus);
    numLabel->text("x" + std::to_string(count()));
    numLabel->object().active(counted);
    priceTag->active(!counted);
    priceLabel->text("x" + std::to_string(BuyDiamondButton::GetPriceButton(buyButton->itemType)));
}
