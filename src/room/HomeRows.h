// What the home scene shows: the player's own rows, or, during a visit, those of the friend. Who places cats, furniture or
// interiors reads them here.
#pragma once

#include "data/ORMAccess.h"

namespace HomeRows {
// By item id, with all use flags; a friend's rows all stand in the home.
std::vector<Tbl_User_Item> Of(ORMAccess::CategoryType category);
}
