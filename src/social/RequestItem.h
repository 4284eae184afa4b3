// Asking friends for an item.
#pragma once

#include "data/SaveDataTypes.h"

class RequestItem {
public:
    using Data = RequestItemData;
};
