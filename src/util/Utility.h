// Who this phone is, with what is known about it first and what was stored second; links into other apps.
// Requests carry the id that the server has issued (Global::deviceId), not this one.
#pragma once

#include "engine/Device.h"
#include "util/UserData.h"

#include <optional>

class Utility {
public:
    static bool Japanese() { return Velm::Android::UserData::IsJapanese(); }
    static std::string DeviceId();                   // the phone's own, else the stored one
    static void DeviceId(const std::string& id);     // stores it at once
    static std::optional<std::string> GenerateId();  // from the file "GenerateId.txt"; none before it was written
    static void GenerateId(const std::string& id);
};

namespace Velm::Android {
class UrlScheme {
public:
    // The link with the text escaped behind it. The answer comes to the method: "-1" after a success, else "0".
    static void Open(const std::string& url, const std::string& add, const Link<SceneObject>& target,
                     const std::string& methodName) {
        if (!url.empty()) {
            Device::Current().OpenApp(url, add, Call{target, methodName});
        }
    }
};
}
