#include "play/StageHelper.h"

#include "app/Breathing.h"
#include "app/SceneParts.h"
#include "engine/Button.h"
#include "engine/Numbers.h"
#include "shop/BuyDiamondButton.h"

COMPONENT(StageHelper)

namespace {
constexpr float kSwing = 20, kLift = 8, kSpent = 0.5f;
}

void StageHelper::ShowStock(int stock, bool sale) {
    Show(number, stock > 0 && !used);
    Show(price, stock <= 0 && !used);
    Show(saleMark, sale && !used);
    Write(numberLabel, NumberText(stock));
    Write(priceLabel, NumberText(BuyDiamondButton::GetPrice(good->itemType)));
    tile->alpha(used ? kSpent : 1);
    picture->GetComponent<Sprite>()->alpha(used ? kSpent : 1);
    GetComponent<Button>()->usable(!used);       // one that has helped in this play is off, and tells nothing
}

void StageHelper::Arm(bool on) {
    tile->spriteName(on ? "tile_sun" : "tile_cream");
    tile->object().localPosition({0, on ? kLift : 0, 0});
    swing->rotMoveRadius.z = on ? kSwing : 0;
}
