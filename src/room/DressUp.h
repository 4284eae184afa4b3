// What the hamster can wear: fifteen hats, coats and glasses. Each has one picture, a coat also one of the paws before it.
#pragma once

#include "data/SaveDataTypes.h"
#include "engine/Link.h"
#include "engine/Numbers.h"

#include <functional>
#include <vector>

class Sprite;

class DressUp {
public:
    using Type = DressType;
    static int GetTypeMaxNum(Type type) { return type >= Type::head && type < Type::Max ? kDressesOfAType : 0; }
    static bool Exists(Type type, int itemNo) { return itemNo >= 1 && itemNo <= GetTypeMaxNum(type); }
    static std::string SpriteName(Type type, int itemNo, int part = 1) {
        return Exists(type, itemNo) ? ToText(type) + "_" + NumberText(itemNo) + "_" + NumberText(part) : "";
    }
    static void EachWorn(const std::function<void(Type, int itemNo)>& wear);           // by the player's own hamster; 0: nothing
    // On a hamster whose pictures lie over one another: dressList by Type, and its hands before its clothes. 0 takes it off; false:
    // there is no such thing.
    static bool PutOn(Type type, int itemNo, const std::vector<Link<Sprite>>& dressList, const Link<Sprite>& hands);
};
