// Everything that can be placed at home: care furniture, kitchens and planters, decorations, wallpapers, floors, goods.
#pragma once

#include "data/Mst_Item.h"

// The types of makers.
ENUM(MakerType, None, Kitchen, Planter)

struct Mst_Building : Mst_Shop_Item {
    int category = 0;                 // ORMAccessMst::BuildingCategory
    int type = 0;                     // maker: a MakerType; care: what it does; interior: 1 wallpaper, 4 painting
    int color = 0;                    // maker: the type of the items it makes; else a colour group
    std::string name;                 // text key
    int item_id = 0;
    int money = 0;                    // its price; below 1: not in the shop
    int create_item_id = 0;           // what a run gives: 1000 = coins, else an item
    int create_num = 0;               // how many
    int create_time = 0, cool_time = 0;               // seconds of a run, and of the rest after it
    int entry = 0;                    // can cats go in
    int bottom = 0;                   // 1: others can stand on it
    int reverce = 0;                  // not 0: can be mirrored
    int money_type = 0;               // 0 coins, 1 diamonds, 2 never in the shop
    int size1 = 0, size2 = 0;         // cells of the floor
    int release_lv = 0;               // the home level from which the shop has it; below 0: never
    int anim_type = 0;
    int new_flag = 0;                 // above 0: new, in this release
    int sound_id = 0;                 // a built-in sound for taps, where sound_name is empty
    int atlas = 0;                    // 0: built in
    std::string sound_name;

    bool Is(MakerType maker) const { return type == int(maker); }                 // of makers only
    bool isSold() const { return money_type != 2 && release_lv >= 0 && money > 0; }       // from its level on

    Mst_Building() = default;
    explicit Mst_Building(const Mst_Srv& row);
    std::string GetName(LocalizationCustom::LocalizeType channel) const;

    FIELDS(Mst_Building, category, type, color, name, item_id, money, create_item_id, create_num, create_time, cool_time,
           entry, bottom, reverce, money_type, size1, size2, release_lv, anim_type, new_flag, sound_id, atlas, sound_name)
};
