#include "data/ConnectionManager.h"

#include "engine/Files.h"
#include "engine/Log.h"

COMPONENT(ConnectionManager, wakeOrder = -50)

Database& ConnectionManager::database() {
    if (!opened) {
        opened = std::make_unique<Database>(Files::databaseFolder() + "/" + file);
    }
    return *opened;
}

bool ConnectionManager::Bring(const std::string& shipped, bool renew) {
    if (database().Exists() && !renew) {
        try {
            if (database().Value<int>("SELECT COUNT(*) FROM sqlite_master").value_or(0)) {
                return true;
            }
        } catch (const DatabaseError& error) {
            Log::Warning(std::string("a damaged file is made anew: ") + error.what());
        }
    }
    auto bytes = Files::Read(Files::contentFolder() + "/" + shipped);
    if (!bytes) {
        Log::Error(shipped + " is missing in the game's content");
    }
    return bytes && database().Replace(*bytes);
}

Database& ConnectionManager::Writing() {
    if (!change) {
        change.emplace(database());
        StartRoutine(CommitAtEndOfFrame());
    }
    return database();
}

Routine ConnectionManager::CommitAtEndOfFrame() {
    co_await EndOfFrame();
    Commit();
}

void ConnectionManager::Commit() {
    if (!change) {
        return;
    }
    try {
        change->Commit();
    } catch (const DatabaseError& error) {
        undoneChanges++;
        Log::Error(std::string("the changes of this frame could not be stored: ") + error.what());
    }
    change.reset();
}
