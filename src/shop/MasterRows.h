// Master rows of the shops that carry no behaviour.
#pragma once

#include "engine/Reflect.h"

struct Mst_Collection {
    int id = 0, condition = 0, condition_value = 0;
    std::string description;
    FIELDS(Mst_Collection, id, condition, condition_value, description)
};
