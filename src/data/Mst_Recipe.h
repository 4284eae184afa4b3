// A dish that a kitchen can cook.
#pragma once

#include "data/Mst_Item.h"

#include <array>

struct Mst_Recipe : Mst_Shop_Item {   // the id is also the recipe's place in the player's list, from 1
    MEMBER_ENUM(ConditionType, None = -1, Stage = 1, Shop)

    std::string name;                 // text key
    int item_id = 0;                  // the dish
    int money = 0;                    // coins for each cooking
    int time = 0;                     // seconds
    int need_item_id_1 = 0, need_item_num_1 = 0;      // what it takes; an id without an item is nothing
    int need_item_id_2 = 0, need_item_num_2 = 0;
    int need_item_id_3 = 0, need_item_num_3 = 0;
    int need_item_id_4 = 0, need_item_num_4 = 0;
    int condition_id = 0, condition_num = 0;          // how it is won, a ConditionType
    int hide_flag = 0;

    Mst_Recipe() = default;
    explicit Mst_Recipe(const Mst_Srv& row);
    std::string GetName(LocalizationCustom::LocalizeType channel) const;
    bool isHide() const { return hide_flag == 1; }
    std::array<int, 4> need_item_id() const { return {need_item_id_1, need_item_id_2, need_item_id_3, need_item_id_4}; }
    std::array<int, 4> need_item_num() const { return {need_item_num_1, need_item_num_2, need_item_num_3, need_item_num_4}; }

    FIELDS(Mst_Recipe, name, item_id, money, time, need_item_id_1, need_item_num_1, need_item_id_2, need_item_num_2,
           need_item_id_3, need_item_num_3, need_item_id_4, need_item_num_4, condition_id, condition_num, hide_flag)
};
