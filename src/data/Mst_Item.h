// What the shop lists, and the items of the town: plants, dishes, recipes, collection pieces …
#pragma once

#include "data/LocalizationCustom.h"
#include "engine/Reflect.h"

struct Mst_Srv;

// Buildings and recipes stand side by side in the shop.
struct Mst_Shop_Item {
    int id = 0;
    FIELDS(Mst_Shop_Item, id)
};

struct Mst_Item {
    int id = 0;
    int category = 0;                 // ORMAccessMst::MstItemCategory
    int type = 0;                     // the colour of the maker that makes it
    std::string name;                 // text key
    int item_id = 0;
    int time = 0;                     // seconds of its making
    int sum_time = 0;                 // diamonds for one, where an order is paid
    int atlas = 0;                    // 0: built in
    int event_id = 0;

    Mst_Item() = default;
    explicit Mst_Item(const Mst_Srv& row);
    std::string GetName(LocalizationCustom::LocalizeType channel) const;
    bool isEvent() const { return event_id > 0; }

    FIELDS(Mst_Item, id, category, type, name, item_id, time, sum_time, atlas, event_id)
};
