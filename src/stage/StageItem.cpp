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
bool StageItem::locked() const { return lockSprite && lockSprite->object().active(); }
void StageItem::locked(bool lock) {
    if (lockSprite) {
        lockSprite->object().active(lock);
        itemSprite->alpha(lock ? 0.3f : 1);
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
    const bool counted = count() > 0 && !locked();
    numLabel->text("x" + std::to_string(count()));
    numLabel->object().active(counted);
    priceTag->active(!counted && !locked());
    priceLabel->text("x" + std::to_string(BuyDiamondButton::GetPriceButton(buyButton->itemType)));
}
