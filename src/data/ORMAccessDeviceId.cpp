/*
 * Keeps one text in row 1 of a table that waking creates when it is absent. Without a database,
 * reading gives an empty text and writing does nothing.
 */
#include "data/ORMAccessDeviceId.h"

#include "data/ConnectionManager.h"

COMPONENT(ORMAccessDeviceId, wakeOrder = -40)

bool ORMAccessDeviceId::OnCreate() {
    if (SingletonDontDestroy::OnCreate()) {
        return true;
    }
    if (dbManager) {
        dbManager->database().ExecuteScript(
            "CREATE TABLE IF NOT EXISTS tbl_device_id (id INTEGER PRIMARY KEY, device_id TEXT)");
    }
    return false;
}

std::string ORMAccessDeviceId::GetDeviceId() {
    return dbManager ? dbManager->database()
                           .Value<std::string>("SELECT device_id FROM tbl_device_id WHERE id = 1")
                           .value_or("")
                     : "";
}
// The fixed primary key 1 lets this succeed once. Later changes go through UpdateDeviceId, which
// alters nothing while the row is absent.
void ORMAccessDeviceId::InsertDeviceId(const std::string& deviceId) {
    if (dbManager) {
        dbManager->Execute("INSERT INTO tbl_device_id (id, device_id) VALUES (1, ?)", deviceId);
    }
}
void ORMAccessDeviceId::UpdateDeviceId(const std::string& deviceId) {
    if (dbManager) {
        dbManager->Execute("UPDATE tbl_device_id SET device_id = ? WHERE id = 1", deviceId);
    }
}
