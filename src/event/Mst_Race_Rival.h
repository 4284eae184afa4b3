// A hamster that runs against the player's.
#pragma once

#include "engine/Reflect.h"

struct Mst_Race_Rival {
    int id = 0, difficult = 0, cpu_level = 0, head_item = 0, clothes_item = 0, face_item = 0;
    int speed = 0, gluttonous = 0, stamina = 0, guts = 0;
    FIELDS(Mst_Race_Rival, id, difficult, cpu_level, head_item, clothes_item, face_item, speed, gluttonous, stamina, guts)
};
