// What the home scene shows: the player's own rows, or, during a visit, those of the friend. Who places cats, furniture or
// interiors reads them here.
#pragma once

#include "data/ORMAccess.h"

namespace HomeRows {
// By item id, with all use flags; a friend's rows all stand in the home.
std::vector<Tbl_User_Item> Of(ORMAccess::CategoryType category);
// The same as records: List<CatRow>(), List<PlacedRow>(UserItemCategory::Goods).
template <class Row> std::vector<Row> List(ORMAccess::CategoryType category = Row().category) {
    std::vector<Row> rows;
    for (const Tbl_User_Item& raw : Of(category)) {
        rows.push_back(FromUserItem<Row>(raw));
    }
    return rows;
}
}
