// The server's SQLite file. What players send is only ever bound to a statement, never part of one.
#pragma once

#include <cstdint>
#include <exception>
#include <string>

struct sqlite3;
struct sqlite3_stmt;

namespace standin {

class Database {
public:
    // FOLDER/players.db, or ":memory:".
    explicit Database(const std::string& folder);
    ~Database();
    Database(const Database&) = delete;
    Database& operator=(const Database&) = delete;

    // Runs a statement whose answer nobody reads; how many rows it changed.
    template <class... Values> int Run(const char* sql, const Values&... values);

private:
    friend class Query;
    int Changes() const;

    sqlite3* database = nullptr;
};

// for (Query row(database, "SELECT name FROM guild WHERE id = ?", id); row.Next();) row.Text(0) …
class Query {
public:
    template <class... Values> Query(Database& database, const char* sql, const Values&... values)
        : Query(database, sql, nullptr) {
        (Bind(values), ...);
    }
    ~Query();
    Query(const Query&) = delete;
    Query& operator=(const Query&) = delete;

    bool Next();                                // throws when the database can't
    std::int64_t Number(int column) const;
    std::string Text(int column) const;
    bool IsNull(int column) const;

private:
    Query(Database& database, const char* sql, std::nullptr_t);
    void Bind(const std::string& text);
    void Bind(std::int64_t number);
    [[noreturn]] void Fail() const;

    sqlite3* database;
    sqlite3_stmt* statement = nullptr;
    int bound = 0;
};

template <class... Values> int Database::Run(const char* sql, const Values&... values) {
    Query query(*this, sql, values...);
    while (query.Next()) {}
    return Changes();
}

// All or nothing: what ran since is undone unless Commit was reached. One may stand inside another.
class Transaction {
public:
    explicit Transaction(Database& database) : database(database) { database.Run("SAVEPOINT change"); }
    ~Transaction() {
        if (!done) {
            Undo();
        }
    }
    Transaction(const Transaction&) = delete;
    Transaction& operator=(const Transaction&) = delete;
    void Commit() {
        database.Run("RELEASE change");
        done = true;
    }

private:
    void Undo() {
        try {
            database.Run("ROLLBACK TO change");
            database.Run("RELEASE change");
        } catch (const std::exception&) {}         // a full disk has undone it already
    }

    Database& database;
    bool done = false;
};

}
