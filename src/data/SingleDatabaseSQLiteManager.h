// One database by itself, without the access objects: a copy of what the game ships, in the player's folder.
#pragma once

#include "engine/Component.h"
#include "engine/Database.h"

namespace Velm::SQLite {
class SingleDatabaseSQLiteManager : public Component {
public:
    [[maybe_unused]] static SingleDatabaseSQLiteManager& Instance();          // made when there is none

    std::string databaseFile;                                // its name, without ".db"
    bool overwriteIfExists = false;                          // each opening makes a new copy

    void Open();                                             // throws when one is open, or when it can't be
    Database& Connection();                                  // throws when none is open
    [[maybe_unused]] std::int64_t LastInsertRowId();
    void Close() { db.reset(); }

    void OnStart() override { object().KeepAcrossScenes(); }
    FIELDS(SingleDatabaseSQLiteManager, databaseFile, overwriteIfExists)

private:
    std::unique_ptr<Database> db;
};
}
