/*
 * Fills one tile of the dressing room from the saved count, and passes a tap on to the window.
 */
#include "room/DressUpItem.h"

#include "data/SaveData.h"
#include "engine/Label.h"
#include "engine/Numbers.h"
#include "engine/Sprite.h"
#include "room/DressUpWindow.h"
#include "room/HamsterPicture.h"

COMPONENT(DressUpItem)

void DressUpItem::Show(DressUp::Type type, int number, bool isNew) {
    category = type;
    itemNo = number;
    const int count = SaveData::instance->GetDress(type, number);        // below 0: worn
    frame->spriteName(count < 0 ? "row_sun" : count > 0 ? "row" : "row_grey");
    itemSprite->active(count == 0);
    hamsterAnimation->object().active(count != 0);
    checkSprite->active(count < 0);
    newSprite->active(isNew);
    itemNumObject->active(count != 0);
    // The sign only says whether it is worn: -3 is shown as x3.
    itemNumLabel->text("x" + NumberText(std::abs(count)));
    for (int one = 0; one < int(DressUp::Type::Max); one++) {
        // Every other kind is set to 0, so the little hamster models this thing alone.
        hamsterAnimation->ChangeDressItemNo(DressUp::Type(one), DressUp::Type(one) == type ? number : 0);
    }
}
void DressUpItem::Click() { dressUpWindow->Click(*this); }
