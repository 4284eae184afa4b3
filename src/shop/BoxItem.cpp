/*
 * Fills one tile of the box from a BoxThing and hands a tap on it back to the window. Init keeps a
 * pointer to the thing, not a copy, so a tile has to be filled again when the list behind it is
 * replaced. An empty place has no thing, and Click then does nothing.
 */
#include "shop/BoxItem.h"

#include "app/SceneParts.h"
#include "data/SaveData.h"
#include "engine/Button.h"
#include "engine/Numbers.h"
#include "room/FeatherToyManager.h"
#include "shop/BoxWindow.h"
#include "shop/Shelves.h"

COMPONENT(BoxItem)
COMPONENT(BoxRow)

std::string BoxThing::Name() const {
    using Normal = LocalizationCustom;
    // A way to clear goes first, as such a thing carries no building, item or toy. Of those three
    // one must be set: the toy is read last and without a check.
    switch (clear) {
    case Clear::Floor: return Normal::Get("clear all");
    case Clear::Fence: return Normal::Get("no fence");
    case Clear::Painting: return Normal::Get("no picture");
    case Clear::None: break;
    }
    return building ? Shelves::Name(*building) : item ? item->GetName(Normal::LocalizeType::Normal) : Normal::Get(toy->name);
}

void BoxThing::ShowPicture(Sprite& sprite, int most) const {
    if (building) {
        Shelves::ShowPicture(sprite, *building, most);
        return;
    }
    constexpr int small = 62;
    if (item) {
        Shelves::ShowPicture(sprite, item, small);
        return;
    }
    // Indexed by Clear, so the order must follow the enum; the first entry only fills the place of
    // None.
    constexpr const char* clears[] = {"", "remove_furniture", "remove_fence", "remove_painting"};
    sprite.atlas(FindAtlas("normal"));
    sprite.spriteName(toy ? FeatherToyManager::GetImageNameQuil(toy->id) : clears[int(clear)]);
    sprite.FitInto(small);
}

void BoxItem::Init(const BoxThing* thing, bool covered) {
    shown = thing;
    object().active(thing);
    if (!thing) {
        return;
    }
    thing->ShowPicture(*icon, 92);
    name->text(thing->Name());
    Show(num->object().parent(), thing->clear == BoxThing::Clear::None);
    // With 3 in the box and 2 in use this reads 3/5. Teasers, dishes and flowers leave itemMaxNum
    // at 0 and show the amount alone.
    num->text(NumberText(thing->itemNum) + (thing->itemMaxNum > 0 ? "/" + NumberText(thing->itemMaxNum) : ""));
    const bool pale = covered || (thing->building && thing->itemNum == 0);
    icon->alpha(pale ? 0.45f : 1);
    name->alpha(pale ? 0.6f : 1);
    buttonCollider->usable(!covered && !thing->item);                // dishes and flowers are only counted here
}

void BoxItem::Click() {
    if (shown) {
        boxWindow->Choose(*shown);
    }
}
