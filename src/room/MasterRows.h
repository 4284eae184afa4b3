// Master rows about cats and the hamster that carry no behaviour.
#pragma once

#include "data/Mst_Srv.h"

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
