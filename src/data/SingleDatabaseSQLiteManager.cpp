/*
 * Opens one database by name and holds its only connection. Connection and LastInsertRowId throw
 * until Open has succeeded; without a databaseFile, Open just logs and returns, so they go on
 * throwing.
 */
#include "data/SingleDatabaseSQLiteManager.h"

#include "engine/Files.h"
#include "engine/World.h"
#include "util/Debug.h"

COMPONENT(Velm::SQLite::SingleDatabaseSQLiteManager)

namespace Velm::SQLite {
SingleDatabaseSQLiteManager& SingleDatabaseSQLiteManager::Instance() {
    if (auto known = World::FindComponent<SingleDatabaseSQLiteManager>(true)) {
        return *known;
    }
    return SceneObject::Create("SingleDatabaseSQLiteManager").AddComponent<SingleDatabaseSQLiteManager>();
}

void SingleDatabaseSQLiteManager::Open() {
    if (db) {
        throw DatabaseError("Error database already open!");
    }
    if (databaseFile.empty()) {
        Debug::Log("データベースが設定されていません。");
        return;
    }
    const std::string shipped = Files::contentFolder() + "/databases/" + databaseFile + ".db";
    const std::string own = Files::databaseFolder() + "/" + databaseFile + ".db";
    auto made = std::make_unique<Database>(own, shipped);
    // If the shipped file can't be read, the player's copy is left as it is.
    if (const auto bytes = overwriteIfExists ? Files::Read(shipped) : std::nullopt) {
        made->Replace(*bytes);
    }
    // SQLite puts off reading a file until the first query, so this one touches the schema before
    // db is set.
    made->Value<int>("SELECT COUNT(*) FROM sqlite_master");
    db = std::move(made);
}

Database& SingleDatabaseSQLiteManager::Connection() {
    return db ? *db : throw DatabaseError("Error database not ready!");
}
std::int64_t SingleDatabaseSQLiteManager::LastInsertRowId() {
    return Connection().Value<std::int64_t>("SELECT last_insert_rowid()").value_or(0);
}
}
