// The collections of the town.
#pragma once

class CollectionManager {
public:
    static constexpr int Collection_Type_Num = 44;        // pieces of the older collections
};
