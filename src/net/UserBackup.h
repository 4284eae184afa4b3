// The forms in which the server keeps the inventory and the record, in both directions. UserStatus sends and asks.
#pragma once

#include "data/PlayerRecord.h"
#include "data/Tbl_Event.h"
#include "data/UserItems.h"
#include "net/JsonOperation.h"
#include "net/UserExtras.h"

#include <array>
#include <optional>

class UserBackup {
public:
    // What is sent: a field for each category with rows, the town's lists, the events. Empty when there is nothing.
    static FormFields InventoryForm();

    // The server's answer. None when any piece of it is not as it was sent, for then nothing of it may be used.
    static std::optional<UserBackup> Read(const std::string& reply);
    bool exists = false;                         // the server has a state of this player
    int owner = 0;                               // the player's number; 0 when the server doesn't tell whose it is
    bool isWhole() const;                        // enough to live on it alone

    // Into the rows and the record. What is there already and not named here stays; stars, strokes and meals only rise.
    void Write() const;

    // Makes room first: for the same player's own state, or for another player, of whom the name may be known.
    static void ForgetWhatReturns();
    static void ForgetPlayer(const std::string& newName);

private:
    std::string name, registeredId;
    std::array<std::vector<int>, 3> stars;       // normal, event and difficult stages
    std::vector<int> record;                     // by slots
    std::vector<CatRow> cats;
    std::vector<Tbl_User_Item> items;            // of all other kinds, by column as they are sent
    std::vector<Tbl_Event> events;
    std::vector<std::pair<std::string PlayerRecord::*, std::string>> texts;       // the town's lists, comment, floors
    UserExtras extras;
};
