/*
 * Hands the player's worn things to a callback, and draws or removes a thing on a hamster's
 * stacked pictures.
 */
#include "room/DressUp.h"

#include "data/SaveData.h"
#include "engine/Sprite.h"

void DressUp::EachWorn(const std::function<void(Type, int itemNo)>& wear) {
    for (const Type type : {Type::head, Type::clothes, Type::face}) {
        wear(type, SaveData::instance->GetUseDress(type));
    }
}

bool DressUp::PutOn(Type type, int itemNo, const std::vector<Link<Sprite>>& dressList, const Link<Sprite>& hands) {
    if (itemNo != 0 && !Exists(type, itemNo)) {
        return false;
    }
    Sprite& worn = *dressList[std::size_t(type)];
    worn.object().active(itemNo > 0);
    if (itemNo > 0) {
        worn.spriteName(SpriteName(type, itemNo));
    }
    // Only a coat has paws of its own, so hats and glasses leave them as they are.
    if (type == Type::clothes) {
        hands->object().active(itemNo > 0);
    }
    return true;
}
