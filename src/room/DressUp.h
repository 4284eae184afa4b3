// What the hamster can wear.
#pragma once

#include "data/SaveDataTypes.h"

class DressUp {
public:
    using Type = DressType;
    static int GetTypeMaxNum(Type type) { return type >= Type::head && type < Type::Max ? kDressesOfAType : 0; }
};
