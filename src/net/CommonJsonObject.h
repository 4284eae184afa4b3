// What the oldest replies have in common.
#pragma once

#include "engine/Reflect.h"

namespace Velm {
struct CommonJsonObject {
    bool status = false, eof = false;
    FIELDS(CommonJsonObject, status, eof)
};
struct UtilityJsonObject : CommonJsonObject {
    int count = 0;
    bool result = false;
    FIELDS(UtilityJsonObject, count, result)
};
}
