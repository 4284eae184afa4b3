// How ORMAccess runs its statements; only its own files include this.
#pragma once

#include "data/ConnectionManager.h"
#include "data/ORMAccess.h"

// A DatabaseError isn't caught here, unlike in ORMAccessMst::Rows, so it reaches the caller.
template <class Row, class... Values> std::vector<Row> ORMAccess::Rows(std::string_view sql, const Values&... values) {
    return dbManager ? dbManager->database().Query<Row>(sql, values...) : std::vector<Row>();
}
// None means either no matching row or no database; UpdateStageCreate has to tell them apart
// itself.
template <class Row, class... Values>
std::optional<Row> ORMAccess::FirstRow(std::string_view sql, const Values&... values) {
    return dbManager ? dbManager->database().First<Row>(sql, values...) : std::nullopt;
}
template <class... Values> void ORMAccess::Change(std::string_view sql, const Values&... values) {
    if (dbManager) {
        dbManager->Execute(sql, values...);
    }
}
