// The player's state on the server: sent there at each start, pause and end, and taken back on a new device.
//
// A restore reads and checks the whole answer first, then changes everything or nothing. It runs in the delivery scene,
// where nobody plays. While one is to be done, nothing is sent, so that what it shall bring back is not written over.
#pragma once

#include "net/JsonOperation.h"

class UserStatus {
public:
    using Callback = Velm::JsonOperation::Callback;

    // Sends everything, in two forms. A caller with callbacks hears of the first one in place of the usual handling,
    // and passes the answer on to SaveUserStatusFinish. False: a restore is to be done first, and no callback will run.
    static bool SaveUserStatus() { return SaveUserStatus(SaveUserStatusFinish, nullptr); }
    static bool SaveUserStatus(Callback success, Callback failure);
    static void SaveUserStatusFinish(Velm::JsonOperation& reply);
    // The same before anybody is promised that another phone can have this home: tells whether the server has taken all of it.
    static void SaveWhole(std::function<void(bool)> then);

    // Another player has come to this device: takes the state that the server has for it, and goes through the delivery
    // to the title. The name, when it is known, is that player's. Until all of it is here, the old state stays; what
    // fails is tried again, also at the next start.
    static void LoadDataForcing(const std::string& userName = "");
    // A player may have come though the answer to that got lost, and then won't come a second time. The server knows who lives here: takes
    // over that home, or calls `otherwise` when it is still the same one.
    static void FindWhoHasCome(std::function<void()> otherwise);

    static bool LoadUserStatusFirst();           // a restore is to be done
    static bool isForced();                      // the player asked for it, or the server: its failure must be told
    // Does it. None when the answer could not be had or used.
    static std::shared_ptr<Velm::JsonOperation> LoadUserStatus();

    // Another home has come, another player's or this one's from the server: what a feature remembers of the old one goes. It signs in
    // where it remembers:  const bool kForgets = UserStatus::SignIn([](bool otherPlayer) { waiting.clear(); });
    static bool SignIn(std::function<void(bool otherPlayer)> forget);

    inline static bool FirstUserFlag = false;    // the server has seen this player for the first time

private:
    enum class Restore { Merge, OwnState, OtherPlayer };
    static Restore mode();
    static void Force(Restore how, const std::string& userName);
    static void LoadUserStatusSuccess(Velm::JsonOperation& reply);
    static bool MaySend();
    static void Send(Callback success, Callback failure);
    static void WhenWhole(std::function<void(bool)> then);
    static void UpdateCatStatus();
};
