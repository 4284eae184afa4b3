// The connection to one of the game's databases. The access objects (ORMAccess and its kin) read and write through it.
//
// What is written in one frame is one change: the first write opens a transaction, the end of the frame commits it. So
// a process that is killed leaves the state before or after a tap, and never a purchase without its goods. What a full
// disk refuses stays in the open transaction, where readers see it, and is stored with a later change.
#pragma once

#include "engine/Component.h"
#include "engine/Database.h"

#include <memory>
#include <optional>

class ConnectionManager : public Component {
public:
    std::string file;              // in the player's database folder

    Database& database();          // for reading
    template <class... Values> void Execute(std::string_view sql, const Values&... values) {
        (written.emplace_back(values), ...);
        Write(sql, sizeof...(values));
    }

    // Makes the file out of the game's own (a path in its content) when it is missing, can't be read or `renew` is set.
    bool Bring(const std::string& shipped, bool renew = false);
    bool HasTables();              // false also when it can't be opened

    bool Commit();                 // at once, as before a pause. False: the disk refuses, and it will be tried again
    void Forget();                 // what was written since the last Commit is undone

    FIELDS(ConnectionManager, file)

    void OnPause() override { Commit(); }
    void OnDestroy() override { Commit(); }

private:
    struct Statement {
        std::string sql;
        std::size_t values, times;                   // so many values each time
    };
    void Write(std::string_view sql, std::size_t values);
    void WriteAgain();
    Routine CommitAtEndOfFrame();

    std::unique_ptr<Database> opened;
    std::optional<Database::Transaction> change;
    std::vector<Statement> statements;               // written since the last commit, and their values
    std::vector<SqlValue> written;
    bool commitComes = false;
    bool refused = false;                            // some of them are not in the transaction
    bool told = false;
};
