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

void ConnectionManager::Write(Statement statement) {
    if (!std::exchange(commitComes, true)) {
        StartRoutine(CommitAtEndOfFrame());
    }
    try {
        if (!change) {
            change.emplace(database());
        }
        if (!refused) {
            database().Run(statement.sql, statement.values);
        }
    } catch (const DatabaseRefused&) {
        refused = true;
    }
    written.push_back(std::move(statement));
}

// SQLite undoes the whole transaction when the disk refuses a part of it.
void ConnectionManager::WriteAgain() {
    refused = true;
    change.reset();
    change.emplace(database());
    for (const Statement& statement : written) {
        database().Run(statement.sql, statement.values);
    }
    refused = false;
}

Routine ConnectionManager::CommitAtEndOfFrame() {
    co_await EndOfFrame();
    commitComes = false;
    Commit();
}

bool ConnectionManager::Commit() {
    if (written.empty()) {
        return true;
    }
    try {
        if (refused) {
            WriteAgain();
        }
        change->Commit();
        change.reset();
        written.clear();
        told = false;
        return true;
    } catch (const DatabaseError& error) {
        if (!std::exchange(told, true)) {
            Log::Error(file + " could not be stored; it is tried again with each change: " + error.what());
        }
    }
    try {
        WriteAgain();                  // for those who read
    } catch (const DatabaseError&) {
    }
    return false;
}

void ConnectionManager::Undo() {
    change.reset();
    written.clear();
    refused = false;
}
