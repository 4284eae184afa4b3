// One kind of cat: its looks, its price, what makes it love the player, its skills and how it is won. The rows stand in
// SaveData::mst_catList and are never changed by others.
#pragma once

#include "data/LocalizationCustom.h"
#include "engine/Reflect.h"

struct Mst_Srv;

struct Mst_Cat {
    int id = 0;                       // the cat number, as inventory rows have it in item_id
    std::string name;                 // text key
    int image_id = 0;                 // the same number again
    int need_star = 0;                // its price in stars
    int like_recipe_id = 0;           // the favourite dish
    int eating_exp = 0;               // experience of one meal
    int purchase = 0;                 // not 0: the select window shows it only once the player has one
    int atlas = 0;                    // 0: built in; else the number of a downloaded atlas
    std::string name_en;
    int pattern_id = 0;
    int need_stroke = 0, need_eat = 0;                // of the old cages; nothing reads them
    int skill_id = 0, skill_score_id = 0;             // places in the skill list, from 1
    int skill_value = 0;                              // coins that unlock the skills
    int stage_no = 0;                 // the stage that gives it, or an ORMAccessMst::SpecialStageNo
    int condition_patterns1 = 0, condition_patterns1_value = 0;       // 1: stars won, 2: moves left; below 0: no more
    int condition_patterns2 = 0, condition_patterns2_value = 0;
    int condition_patterns3 = 0, condition_patterns3_value = 0;
    std::string description;          // text key of the hint for those who don't have it

    Mst_Cat() = default;
    explicit Mst_Cat(const Mst_Srv& row) { Deliver(row); }
    void Deliver(const Mst_Srv& row);                 // takes over what the server sends; the rest stays
    std::string GetName(LocalizationCustom::LocalizeType channel) const;

    FIELDS(Mst_Cat, id, name, image_id, need_star, like_recipe_id, eating_exp, purchase, atlas, name_en, pattern_id,
           need_stroke, need_eat, skill_id, skill_score_id, skill_value, stage_no, condition_patterns1,
           condition_patterns1_value, condition_patterns2, condition_patterns2_value, condition_patterns3,
           condition_patterns3_value, description)
};
