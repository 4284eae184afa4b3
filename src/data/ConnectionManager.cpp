/*
 * Gathers writes in one open transaction and records the statements and their values beside it.
 * The first write schedules a commit for the end of the frame; success clears the record, failure
 * replays it into a new transaction. While refused is set, the record is ahead of the transaction.
 */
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
            if (auto fault = database().Value<std::string>("PRAGMA quick_check(1)"); fault != "ok") {
                throw DatabaseError(fault.value_or(file));
            }
            // An empty database can pass the check, yet it has no tables and is replaced.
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

bool ConnectionManager::HasTables() {
    try {
        return database().Value<int>("SELECT COUNT(*) FROM sqlite_master").value_or(0) > 0;
    } catch (const DatabaseError&) {
        return false;
    }
}

void ConnectionManager::Write(std::string_view sql, std::size_t values) {
    if (!std::exchange(commitComes, true)) {
        StartRoutine(CommitAtEndOfFrame());
    }
    try {
        if (!change) {
            change.emplace(database());
        }
        // After a refusal nothing more is run, just recorded, until WriteAgain has replayed the
        // lot in order.
        if (!refused) {
            database().Run(sql, std::span(written).last(values));
        }
    } catch (const DatabaseRefused&) {
        refused = true;
    } catch (const DatabaseError&) {
        // This statement is not recorded, so its values, which Execute has already appended, go
        // again; else the replay would hand them to the next statement.
        written.erase(written.end() - std::ptrdiff_t(values), written.end());
        throw;
    }
    if (statements.empty() || statements.back().sql != sql) {
        // Repeats in a row share an entry: three inserts of two values make values 2, times 3, and
        // six entries in written.
        statements.push_back({std::string(sql), values, 0});
    }
    statements.back().times++;
}

// SQLite undoes the whole transaction when the disk refuses a part of it.
void ConnectionManager::WriteAgain() {
    // Stays set if the replay throws, so that the next Commit starts over.
    refused = true;
    change.reset();
    change.emplace(database());
    std::span<const SqlValue> rest = written;
    for (const Statement& statement : statements) {
        for (std::size_t i = 0; i < statement.times; i++) {
            database().Run(statement.sql, rest.first(statement.values));
            rest = rest.subspan(statement.values);
        }
    }
    refused = false;
}

Routine ConnectionManager::CommitAtEndOfFrame() {
    co_await EndOfFrame();
    // Cleared first, so that a write from now on schedules a commit of its own.
    commitComes = false;
    Commit();
}

bool ConnectionManager::Commit() {
    if (statements.empty()) {
        return true;
    }
    try {
        if (refused) {
            WriteAgain();
        }
        change->Commit();
        Forget();
        told = false;
        return true;
    } catch (const DatabaseError& error) {
        // A row of failures is logged once; a success rearms the message.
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

void ConnectionManager::Forget() {
    change.reset();
    statements.clear();
    written.clear();
    refused = false;
}
