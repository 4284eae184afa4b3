// What the phone knows about itself, under the names by which features ask. Where nothing is known: "", 0 or false.
#pragma once

#include "engine/Device.h"
#include "engine/Files.h"
#include "engine/Text.h"

namespace Velm::Android {
// Static questions that are put to the current device or to the file folders each time, with
// nothing cached here. Utility derives from it and hides DeviceId with a version that has a
// fallback.
class UserData {
public:
    [[maybe_unused]] static std::string AdvertisingId() { return facts().advertisingId; }
    static std::string DeviceId() { return facts().deviceId; }
    [[maybe_unused]] static std::string MacAddress() { return ""; }            // phones keep it to themselves
    [[maybe_unused]] static std::string DeviceModel() { return facts().model; }
    [[maybe_unused]] static std::string PackageName() { return facts().package; }
    [[maybe_unused]] static std::string VersionName() { return facts().version; }
    [[maybe_unused]] static int VersionCode() { return facts().versionCode; }
    static std::string CountryCode() { return facts().country; }               // "JP", "US" …
    static std::string CountryCodeSim() { return facts().simCountry; }
    // The SIM's country goes first. With no SIM country and the phone set to "JP" the answer is
    // "JP".
    [[maybe_unused]] static std::string CountryCodeSimOrLanguage() {
        const std::string sim = CountryCodeSim();
        return sim.empty() ? CountryCode() : sim;
    }
    // Compared in lower case, so "JP" and "jp" both count. The SIM isn't asked.
    static bool IsJapanese() { return Lowercase(CountryCode()) == "jp"; }
    static bool IsExistApplicationFromPackageName(const std::string& name) { return Device::Current().HasApp(name); }
    static bool IsExistApplicationFromApplicationName(const std::string& name) { return Device::Current().HasApp(name); }
    // Ends with a slash, so a file name can be put right behind it, as Utility does;
    // ExternalStorageDirectory gives the same folder without the slash.
    static std::string SaveStorageDirectory() { return Files::dataFolder() + "/"; }
    [[maybe_unused]] static std::string ExternalStorageDirectory() { return Files::dataFolder(); }
    [[maybe_unused]] static std::string GetDatabasesDirectory(const std::string& dbName) { return Files::databaseFolder() + "/" + dbName; }

private:
    static Device::Facts facts() { return Device::Current().facts(); }
};
}
