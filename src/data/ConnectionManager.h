// The connection to one of the game's databases. The access objects (ORMAccess and its kin) read and write through it.
//
// What is written in one frame is one change: the first write opens a transaction, the end of the frame commits it. So
// a process that is killed leaves the state before or after a tap, and never a purchase without its goods.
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
        Writing().Execute(sql, values...);
    }
    Database& Writing();           // for writing: opens the frame's transaction

    // Makes the file out of the game's own (a path in its content) when it is missing, can't be read or `renew` is set.
    bool Bring(const std::string& shipped, bool renew = false);

    void Commit();                 // at once, as before a pause
    int undone() const { return undoneChanges; }     // how often a commit failed, and its changes were lost

    FIELDS(ConnectionManager, file)

    void OnPause() override { Commit(); }
    void OnDestroy() override { Commit(); }

private:
    Routine CommitAtEndOfFrame();
    std::unique_ptr<Database> opened;
    std::optional<Database::Transaction> change;
    int undoneChanges = 0;
};
