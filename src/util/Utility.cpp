/*
 * Chooses between the phone's own id and one in the preferences, and keeps a generated id in a
 * text file.
 */
#include "util/Utility.h"

#include "engine/Files.h"
#include "engine/Preferences.h"

namespace {
constexpr const char* kDeviceIdKey = "Utility.DeviceIdKey";
std::string GenerateIdFile() { return Utility::SaveStorageDirectory() + "GenerateId.txt"; }
}

std::string Utility::DeviceId() {
    std::string id = UserData::DeviceId();
    // Storing an id doesn't override the phone's own; it shows only while that is empty.
    return id.empty() ? Preferences::GetText(kDeviceIdKey) : id;
}
void Utility::DeviceId(const std::string& id) {
    Preferences::SetText(kDeviceIdKey, id);
    Preferences::Save();
}
std::optional<std::string> Utility::GenerateId() { return Files::Read(GenerateIdFile()); }
void Utility::GenerateId(const std::string& id) { Files::Write(GenerateIdFile(), id); }
