/*
 * Runs SQL on one SQLite file and hands rows back as described records or single values. Run, Read
 * and ReadOne each make a Running, which opens the file if need be, takes the prepared statement
 * out of a table by its text, binds the values and resets it when it goes. The connection, that
 * table and the depth of transactions live together in Open, so closing drops them all.
 * Transactions share that depth to tell an outer one from those inside it.
 */
#include "engine/Database.h"

#include "engine/Files.h"
#include "engine/Random.h"

#include <sqlite3.h>

#include <filesystem>
#include <unordered_map>

namespace {
constexpr std::size_t kMostStatements = 300;          // some texts are put together at run time

[[noreturn]] void Fail(sqlite3* handle, const std::string& path, std::string_view sql) {
    std::string text = path + ": " + (handle ? sqlite3_errmsg(handle) : "out of memory");
    text += sql.empty() ? "" : " in \"" + std::string(sql) + "\"";
    // The low byte is the basic code and the rest only refines it: SQLITE_IOERR_WRITE, 778,
    // becomes 10, SQLITE_IOERR.
    switch (sqlite3_errcode(handle) & 0xff) {
    case SQLITE_FULL:
    case SQLITE_IOERR:
    case SQLITE_READONLY:
    case SQLITE_BUSY:
    case SQLITE_NOMEM: throw DatabaseRefused(text);
    default: throw DatabaseError(text);
    }
}

Json ColumnValue(sqlite3_stmt* statement, int column) {
    switch (sqlite3_column_type(statement, column)) {
    case SQLITE_INTEGER: return Json(std::int64_t(sqlite3_column_int64(statement, column)));
    case SQLITE_FLOAT: return Json(sqlite3_column_double(statement, column));
    case SQLITE_NULL: return Json();
    default: {
        // Texts and blobs both come as raw bytes with their length, so zero bytes inside survive.
        // An empty blob has a null pointer.
        auto* bytes = static_cast<const char*>(sqlite3_column_blob(statement, column));
        return Json(std::string(bytes ? bytes : "", std::size_t(sqlite3_column_bytes(statement, column))));
    }
    }
}

// Where a column goes: so many classes up, and there into that field. SQL's names have no case.
struct Place {
    std::size_t up = 0;
    const FieldInfo* field = nullptr;
};
// Searches from the class itself towards its bases, so a derived field wins over one of the same
// name above it. A column without a field gets an empty Place, which Read skips.
Place FindPlace(const TypeInfo& type, const std::string& column) {
    std::size_t up = 0;
    for (const TypeInfo* at = &type; at; at = at->base, up++) {
        for (const FieldInfo& field : at->fields) {
            if (field.read && sqlite3_stricmp(std::string(field.name).c_str(), column.c_str()) == 0) {
                return {up, &field};
            }
        }
    }
    return {};
}
}

struct Database::Open {
    struct Finalize {
        void operator()(sqlite3_stmt* statement) const { sqlite3_finalize(statement); }
    };
    // Lets find look up a string_view without building a string for each call.
    struct Hash {
        using is_transparent = void;
        std::size_t operator()(std::string_view text) const { return std::hash<std::string_view>()(text); }
    };

    sqlite3* handle = nullptr;
    std::unordered_map<std::string, std::unique_ptr<sqlite3_stmt, Finalize>, Hash, std::equal_to<>> statements;
    int depth = 0;                                    // of transactions

    ~Open() {
        // Statements have to be finalized first: sqlite3_close refuses while one is left, and the
        // connection would stay open.
        statements.clear();
        sqlite3_close(handle);
    }
};

// A statement with its values, until it is put back for the next use.
class Database::Running {
public:
    // The values must outlive this object, since texts are bound without a copy.
    Running(Database& database, std::string_view sql, std::span<const SqlValue> values)
        : database(database), open(database.Opened()), sql(sql) {
        // SQLite undoes a whole transaction by itself when the disk is full; what follows must not be kept alone.
        if (open.depth && sqlite3_get_autocommit(open.handle)) {
            throw DatabaseRefused(database.file + ": the transaction was undone");
        }
        auto found = open.statements.find(sql);
        if (found == open.statements.end()) {
            sqlite3_stmt* made = nullptr;
            // Only the first statement of the text is compiled; several go through ExecuteScript.
            // A text that fails here never enters the table.
            if (sqlite3_prepare_v3(open.handle, sql.data(), int(sql.size()), SQLITE_PREPARE_PERSISTENT, &made, nullptr)) {
                Fail(open.handle, database.file, sql);
            }
            // A full table is emptied as a whole; what is needed again is prepared again.
            if (open.statements.size() >= kMostStatements) {
                open.statements.clear();
            }
            found = open.statements.emplace(std::string(sql), made).first;
        }
        handle = found->second.get();
        // SQLite would silently take a missing value as NULL.
        if (std::size_t(sqlite3_bind_parameter_count(handle)) != values.size()) {
            throw DatabaseError(database.file + ": " + std::to_string(values.size()) + " values for \"" +
                                std::string(sql) + "\"");
        }
        for (std::size_t i = 0; i < values.size(); i++) {
            Bind(int(i) + 1, values[i]);
        }
    }
    Running(const Running&) = delete;
    ~Running() {
        // Also ends a read that stopped midway, as when First leaves further rows unread. Clearing
        // the bindings then drops the pointers into the caller's texts.
        sqlite3_reset(handle);
        sqlite3_clear_bindings(handle);
    }

    bool Next() {                                     // the next row
        int result = sqlite3_step(handle);
        if (result != SQLITE_ROW && result != SQLITE_DONE) {
            Fail(open.handle, database.file, sql);
        }
        return result == SQLITE_ROW;
    }
    sqlite3_stmt* handle = nullptr;

private:
    // NULL needs no branch: a parameter that is not bound is NULL already, as the destructor
    // clears what the last use bound.
    void Bind(int index, const SqlValue& value) {
        if (auto* number = std::get_if<std::int64_t>(&value.value)) {
            sqlite3_bind_int64(handle, index, *number);
        } else if (auto* real = std::get_if<double>(&value.value)) {
            sqlite3_bind_double(handle, index, *real);
        } else if (auto* text = std::get_if<std::string>(&value.value)) {
            sqlite3_bind_text64(handle, index, text->data(), text->size(), SQLITE_STATIC, SQLITE_UTF8);
        }
    }
    Database& database;
    Open& open;
    std::string_view sql;
};

Database::Database(std::string path, std::string shipped) : file(std::move(path)), shipped(std::move(shipped)) {}
Database::~Database() = default;

Database::Open& Database::Opened() {
    if (open) {
        return *open;
    }
    // A failed copy has to stop here, or SQLite would create an empty database in its place and
    // later starts would find that one.
    if (!Files::Exists(file) && !shipped.empty() && !Files::Copy(shipped, file)) {
        throw DatabaseError(file + ": can't be made out of " + shipped);
    }
    // An error is ignored here, because opening the file then fails and reports it.
    std::error_code error;
    std::filesystem::create_directories(std::filesystem::path(file).parent_path(), error);
    // It becomes the member only when all has succeeded. A throw before that closes the handle,
    // and the next use tries again.
    auto made = std::make_unique<Open>();
    // A file that is no database fails here and stays as it is: it may be all that the player has.
    if (sqlite3_open_v2(file.c_str(), &made->handle, SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE, nullptr) ||
        sqlite3_busy_timeout(made->handle, 2000) ||
        sqlite3_exec(made->handle, "PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL", nullptr, nullptr, nullptr)) {
        Fail(made->handle, file, "");
    }
    auto random = [](sqlite3_context* context, int, sqlite3_value**) {
        sqlite3_result_int64(context, std::int64_t(Random::Bits()));
    };
    // Functions belong to a connection, so each opening registers it anew. The same name and
    // number of arguments replace SQLite's own.
    sqlite3_create_function(made->handle, "random", 0, SQLITE_UTF8, nullptr, random, nullptr, nullptr);
    open = std::move(made);
    return *open;
}

void Database::Run(std::string_view sql, std::span<const SqlValue> values) {
    Running running(*this, sql, values);
    // A statement does its work while it is stepped; rows that it returns are dropped.
    while (running.Next()) {}
}

void Database::Read(std::string_view sql, const std::vector<SqlValue>& values, const TypeInfo& type,
                    const std::function<void*()>& nextRow) {
    Running running(*this, sql, values);
    std::vector<Place> places(std::size_t(sqlite3_column_count(running.handle)));
    for (std::size_t i = 0; i < places.size(); i++) {
        places[i] = FindPlace(type, sqlite3_column_name(running.handle, int(i)));
    }
    Reading reading;
    std::vector<void*> objects;                       // the record as each of its classes
    while (running.Next()) {
        // Asked for only once a row is there, so an empty result makes no record.
        void* row = nextRow();
        if (!row) {
            return;
        }
        objects.clear();
        // toBase has to run before at moves on, since it belongs to the class being left. A column
        // with up = 1 is then read into objects[1], the record as its direct base, whose address
        // may differ.
        for (const TypeInfo* at = &type; at; row = at->toBase ? at->toBase(row) : row, at = at->base) {
            objects.push_back(row);
        }
        for (std::size_t i = 0; i < places.size(); i++) {
            if (places[i].field) {
                places[i].field->read(objects[places[i].up], ColumnValue(running.handle, int(i)), reading);
            }
        }
    }
}

Json Database::ReadOne(std::string_view sql, const std::vector<SqlValue>& values) {
    Running running(*this, sql, values);
    return running.Next() ? ColumnValue(running.handle, 0) : Json();
}

void Database::ExecuteScript(const std::string& statements) {
    sqlite3* handle = Opened().handle;
    // Stops at the first statement that fails. Those before it stay done unless a Transaction
    // surrounds the call.
    if (sqlite3_exec(handle, statements.c_str(), nullptr, nullptr, nullptr)) {
        Fail(handle, file, "");
    }
}

bool Database::Exists() const { return Files::Exists(file); }
void Database::Close() { open.reset(); }

bool Database::Replace(std::string_view bytes) {
    // What the old file's journal still holds would be played into the new one.
    if (std::string journal = file + "-wal"; Files::Exists(journal)) {
        try {
            // Opening and then closing plays the journal into the old file, which is thus complete
            // if the write below fails. An old file that can't be opened doesn't prevent its
            // replacement.
            Opened();
        } catch (const DatabaseError&) {
        }
        Close();
        Files::Delete(journal);
        Files::Delete(file + "-shm");
    }
    Close();
    return Files::Write(file, bytes);
}

// ------------------------------------------------------------------------------------------------------- transactions

Database::Transaction::Transaction(Database& database) : database(&database) {
    Open& open = database.Opened();
    // One name is enough for all levels, because SQLite takes the innermost savepoint of that
    // name. The depth grows only after the statement has succeeded.
    database.Run(open.depth ? "SAVEPOINT inner_part" : "BEGIN", {});
    open.depth++;
}
void Database::Transaction::Commit() {
    if (database && database->open) {
        // If this throws, database and depth are unchanged, and the destructor undoes the
        // transaction.
        database->Run(database->open->depth > 1 ? "RELEASE inner_part" : "COMMIT", {});
        database->open->depth--;
    }
    database = nullptr;
}
Database::Transaction::~Transaction() {
    if (!database || !database->open) {
        return;
    }
    Open& open = *database->open;
    open.depth--;
    // When SQLite has already undone everything there is nothing to roll back.
    if (!sqlite3_get_autocommit(open.handle)) {
        // The depth is already lowered, so above 0 means an inner part. ROLLBACK TO undoes the
        // changes but keeps the savepoint, hence the RELEASE. It goes straight to sqlite3_exec
        // because a destructor must not throw.
        const char* undo = open.depth ? "ROLLBACK TO inner_part; RELEASE inner_part" : "ROLLBACK";
        sqlite3_exec(open.handle, undo, nullptr, nullptr, nullptr);
    }
}
