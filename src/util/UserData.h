// What the phone knows about itself, under the names by which features ask. Where nothing is known: "", 0 or false.
#pragma once

#include "engine/Device.h"
#include "engine/Text.h"

namespace Velm::Android {
class UserData {
public:
    static std::string AdvertisingId() { return facts().advertisingId; }
    static std::string DeviceId() { return facts().deviceId; }
    static std::string DeviceModel() { return facts().model; }
    static std::string PackageName() { return facts().package; }
    static std::string VersionName() { return facts().version; }
    static int VersionCode() { return facts().versionCode; }
    static std::string CountryCode() { return facts().country; }               // "JP", "US" …
    static std::string CountryCodeSim() { return facts().simCountry; }
    static std::string CountryCodeSimOrLanguage() {
        const std::string sim = CountryCodeSim();
        return sim.empty() ? CountryCode() : sim;
    }
    static bool IsJapanese() { return Lowercase(CountryCode()) == "jp"; }
    static bool IsExistApplication(const std::string& packageOrName) { return Device::Current().HasApp(packageOrName); }

private:
    static Device::Facts facts() { return Device::Current().facts(); }
};
}
