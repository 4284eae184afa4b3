// What the hamster can wear.
#pragma once

#include "engine/Reflect.h"

class DressUp {
public:
    MEMBER_ENUM(Type, head, clothes, face, Max)
    static int GetTypeMaxNum(Type type) { return type >= Type::head && type < Type::Max ? 15 : 0; }
};
