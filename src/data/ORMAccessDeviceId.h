// A small database with one device id. Requests carry Global::deviceId, which the player's record keeps; this one is for
// an id of the device's own.
#pragma once

#include "util/Singleton.h"

class ConnectionManager;

class [[maybe_unused]] ORMAccessDeviceId : public Velm::SingletonDontDestroy<ORMAccessDeviceId> {
public:
    std::string GetDeviceId();                      // "" when there is none
    void InsertDeviceId(const std::string& deviceId);
    void UpdateDeviceId(const std::string& deviceId);

    Link<ConnectionManager> dbManager;
    FIELDS(ORMAccessDeviceId, dbManager)

    bool OnCreate() override;
};
