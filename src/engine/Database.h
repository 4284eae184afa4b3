// One SQLite file. It is opened at its first use; every statement stays prepared.
//
//     struct Shelf { int id = 0; std::string name; FIELDS(Shelf, id, name) };
//     auto shelves = database.Query<Shelf>("SELECT * FROM shelf WHERE size > ? ORDER BY id", 3);
//     if (auto shelf = database.First<Shelf>("SELECT * FROM shelf WHERE id = ?", 7)) { … }
//
//     Database::Transaction together(database);     // nests; undone when an error leaves before Commit
//     database.Execute("UPDATE shelf SET name = ? WHERE id = ?", "Corner", 7);
//     together.Commit();
//
// Anything that SQLite refuses is thrown as a DatabaseError. SQL's RANDOM() draws from the engine's source of chance.
#pragma once

#include "engine/Reflect.h"

#include <array>
#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

struct DatabaseError : std::runtime_error {
    using std::runtime_error::runtime_error;
};
// The disk is full or can't be written to. Nothing is wrong with the statement: it may succeed later.
struct DatabaseRefused : DatabaseError {
    using DatabaseError::DatabaseError;
};

// What a `?` in a statement stands for: NULL, a whole number, a real or a text.
struct SqlValue {
    std::variant<std::nullptr_t, std::int64_t, double, std::string> value;

    SqlValue(std::nullptr_t) {}
    template <std::integral T> SqlValue(T number) : value(std::int64_t(number)) {}
    template <Enumeration T> SqlValue(T number) : value(std::int64_t(number)) {}
    template <std::floating_point T> SqlValue(T number) : value(double(number)) {}
    SqlValue(std::string_view text) : value(std::string(text)) {}
    SqlValue(const std::string& text) : value(text) {}
    SqlValue(const char* text) : value(std::string(text)) {}
    template <class T> SqlValue(const std::optional<T>& some) : SqlValue(some ? SqlValue(*some) : SqlValue(nullptr)) {}
};

class Database {
public:
    // When the file is missing at the first use, it starts as a copy of `shipped`, if one is given.
    explicit Database(std::string path, std::string shipped = "");
    Database(const Database&) = delete;
    ~Database();

    // Rows become records: each column fills the field of its name or alias. A field without a column keeps its
    // default, and so does one whose column is NULL.
    template <Described T, class... Values> std::vector<T> Query(std::string_view sql, const Values&... values) {
        std::vector<T> rows;
        Read(sql, {SqlValue(values)...}, TypeOf<T>(), [&]() -> void* { return &rows.emplace_back(); });
        return rows;
    }
    // The first row, or none.
    template <Described T, class... Values> std::optional<T> First(std::string_view sql, const Values&... values) {
        std::optional<T> row;
        Read(sql, {SqlValue(values)...}, TypeOf<T>(), [&]() -> void* { return row ? nullptr : &row.emplace(); });
        return row;
    }
    // One value, as of SELECT COUNT(*); none when there is no row or it is NULL.
    template <class T, class... Values> std::optional<T> Value(std::string_view sql, const Values&... values) {
        std::optional<T> value;
        Reading reading;
        ReadValue(ReadOne(sql, {SqlValue(values)...}), value, reading);
        return value;
    }
    template <class... Values> void Execute(std::string_view sql, const Values&... values) {
        Run(sql, std::array<SqlValue, sizeof...(values)>{SqlValue(values)...});
    }
    void Run(std::string_view sql, std::span<const SqlValue> values);
    void ExecuteScript(const std::string& statements);      // several, without values

    class Transaction {
    public:
        explicit Transaction(Database& database);
        Transaction(const Transaction&) = delete;
        ~Transaction();
        void Commit();

    private:
        Database* database;                                 // none: committed
    };

    const std::string& path() const { return file; }
    bool Exists() const;                                    // the file
    void Close();                                           // opened again at the next use
    bool Replace(std::string_view bytes);                   // with another database, whole or not at all

private:
    struct Open;
    class Running;
    Open& Opened();
    void Read(std::string_view sql, const std::vector<SqlValue>& values, const TypeInfo& type,
              const std::function<void*()>& nextRow);        // none: no more are wanted
    Json ReadOne(std::string_view sql, const std::vector<SqlValue>& values);

    std::string file, shipped;
    std::unique_ptr<Open> open;
};
