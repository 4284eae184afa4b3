// The requests that carry the player's state to the server and back, and those that hand it to another device. Each
// sends at once and returns its request. What the values are is for the caller to say.
#pragma once

#include "net/JsonOperation.h"

class Service {
public:
    using Operation = std::shared_ptr<Velm::JsonOperation>;
    struct Callbacks {
        Velm::JsonOperation::Callback success, failure, finally;
        Component* owner = nullptr;              // whose they are; see JsonOperation::Start
    };

    struct UserStatus {
        std::string appVer, deviceId, country, userName;
        int stage = 0;
        double playTime = 0;                     // seconds
        int eventStars = 0, star = 0, level = 0, tapPoints = 0, eventId = 0, diamondNum = 0, coinNum = 0;
        std::string userAchieve, userEvent, userDifficult, userItems;
        bool notificationFlag = false;
        std::string comment;
        int catId = 0, bedId = 0, appUpdate = 0, trainingLevel = 0, strokeNum = 0, eatNum = 0;
        std::string extensionFloor;
        int userId = 0;                          // whose home it is; 0 when nobody has said so yet
        std::string question;                    // the number of a question for the first id
    };
    static Operation UpdateUserStatus(Callbacks callbacks, const UserStatus& status);
    // The server's wish that this device restore its state is fulfilled.
    static Operation UpdateUserStatusDeleteFlg(Callbacks callbacks, const std::string& deviceId, int userId);
    static Operation LoadUserStatusOstrel12(Callbacks callbacks, const std::string& deviceId);
    static Operation DeviceLoadChangeCode(Callbacks callbacks, const std::string& deviceId);
    static Operation DeviceExecuteDeviceChange(Callbacks callbacks, const std::string& deviceId,
                                               const std::string& invitationCode, const std::string& changeCode);

    // What the player has done, for the makers' statistics: "action_category" says what. Nothing waits for it.
    static void InsertUserAction(FormFields action);
};
