#include "shop/PossessionItem.h"

#include "engine/Label.h"
#include "engine/Numbers.h"
#include "engine/Sprite.h"

COMPONENT(PossessionItem)

void PossessionItem::OnStart() {
    const std::string& picture = BuyDiamondButton::GetItem(itemType).itemSpriteName;
    itemSprite->spriteName(picture);
    object().name = picture;
}
void PossessionItem::OnStep() {
    possessionLabel->text("x" + NumberText(BuyDiamondButton::GetItemPossession(itemType)));
}
