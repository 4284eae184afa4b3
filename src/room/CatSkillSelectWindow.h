// Which cat helps with its skill in the stages.
#pragma once

#include "data/Tbl_User_Item.h"

#include <optional>

class CatSkillSelectWindow {
public:
    inline static std::optional<Tbl_User_Item> UseCat;         // its row; none: nobody
};
