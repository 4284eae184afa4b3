// Master rows that carry no behaviour. Those that do have files of their own: Mst_Cat, Mst_Building, Mst_Item, Mst_Recipe.
#pragma once

#include "data/Mst_Srv.h"

// ---- Cats and the hamster

// What a cat can wear around itself.
struct Mst_Cat_Effect {
    int id = 0, atlas = 0;
    Mst_Cat_Effect() = default;
    explicit Mst_Cat_Effect(const Mst_Srv& row) { row.Fill(*this); }
    FIELDS(Mst_Cat_Effect, id, atlas)
};

struct Mst_Feather_Toy {
    int id = 0;
    std::string name;
    int love = 0;                     // that a cat gains when it plays with it
    FIELDS(Mst_Feather_Toy, id, name, love)
};

// What a cat can do on the puzzle board; see ORMAccessMst::SkillType and SkillBlock.
struct Mst_Skill {
    int id = 0, type = 0, change = 0, block = 0, power = 0;
    int time = 0;                     // minutes of rest after it
    std::string description, description_en;
    FIELDS(Mst_Skill, id, type, change, block, power, time, description, description_en)
};

// What the hamster gains from what it wears: type 15 head, 16 body, 17 face.
struct Mst_Accessory {
    int type = 0, id = 0, level = 0, speed = 0, gluttonous = 0, stamina = 0, guts = 0;
    FIELDS(Mst_Accessory, type, id, level, speed, gluttonous, stamina, guts)
};

// Which kittens two parents can have.
struct Mst_Mix {
    int id = 0, probability1 = 0, probability2 = 0, probability3 = 0, probability4 = 0, probability5 = 0;
    int born_id1 = 0, born_id2 = 0, born_id3 = 0, born_id4 = 0, born_id5 = 0;
    FIELDS(Mst_Mix, id, probability1, probability2, probability3, probability4, probability5, born_id1, born_id2, born_id3,
           born_id4, born_id5)
};

// A hamster that runs against the player's.
struct Mst_Race_Rival {
    int id = 0, difficult = 0, cpu_level = 0, head_item = 0, clothes_item = 0, face_item = 0;
    int speed = 0, gluttonous = 0, stamina = 0, guts = 0;
    FIELDS(Mst_Race_Rival, id, difficult, cpu_level, head_item, clothes_item, face_item, speed, gluttonous, stamina, guts)
};

// ---- Stages

// What the first clear of a stage gives.
struct Mst_Stage_Item {
    int id = 0, stage = 0;
    int recipe = 0;                   // 1: the recipe recipe_id; else a place for one more cat
    int recipe_id = 0;
    Mst_Stage_Item() = default;
    explicit Mst_Stage_Item(const Mst_Srv& row) { row.Fill(*this); }
    FIELDS(Mst_Stage_Item, id, stage, recipe, recipe_id)
};

struct Mst_Stage_Coin {
    int id = 0, star1 = 0, star2 = 0, star3 = 0;
    FIELDS(Mst_Stage_Coin, id, star1, star2, star3)
};

// ---- The player's levels

// Star level: grows with all stars of the main world.
struct Mst_Level {
    int id = 0, star = 0, item_type = 0, item_num = 0;
    FIELDS(Mst_Level, id, star, item_type, item_num)
};

// Home level: grows with the experience of the town.
struct Mst_User_Level {
    int id = 0, exp = 0;
    std::string cate_2, cate_3, num;  // what orders ask for
    int coin = 0;
    int extended_lv = 0;              // floors that it allows
    [[maybe_unused]] std::array<std::string, 2> cates() const { return {cate_2, cate_3}; }
    FIELDS(Mst_User_Level, id, exp, cate_2, cate_3, num, coin, extended_lv)
};

struct Mst_Training {
    int id = 0, exp = 0, stamina = 0, item_type = 0, item_num = 0;
    FIELDS(Mst_Training, id, exp, stamina, item_type, item_num)
};

// ---- Collections

struct Mst_Collection {
    int id = 0, condition = 0, condition_value = 0;
    std::string description;
    FIELDS(Mst_Collection, id, condition, condition_value, description)
};
