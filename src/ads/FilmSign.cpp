#include "ads/FilmSign.h"

#include "ads/OrvidAdsButton.h"
#include "data/SaveData.h"
#include "engine/Collider.h"
#include "engine/Label.h"
#include "engine/Sprite.h"
#include "engine/World.h"
#include "shop/BuyDiamondWindow.h"

COMPONENT(FilmSign)

void FilmSign::OnStep() {
    const bool onSale = dispItemType == CatalogueItem::Max || buyDiamondWindow->itemType == dispItemType;
    const bool shown = onSale && offer->open() && !(cageHideButton && World::activeScene() == "Cage");
    buttonObject->active(shown);
    if (!shown) {
        return;
    }
    const float rest = OrvidAdsButton::rest();
    timeObject->active(rest > 0);
    timeLabel->text(SaveData::TimeConvertToString(int(rest)));
    boxCollider->enabled(rest <= 0);
    for (const auto& sprite : halfAlphaSpriteList) {
        sprite->alpha(rest > 0 ? 0.5f : 1);
    }
}
