// What is known about this phone, with an id of its own that is stored where the phone tells none; links into other apps.
// Requests carry the id that the server has issued (Global::deviceId), not this one.
#pragma once

#include "engine/Device.h"
#include "util/UserData.h"

#include <optional>

class Utility : public Velm::Android::UserData {
public:
    static bool Japanese() { return IsJapanese(); }
    static std::string DeviceId();                   // the phone's own, else the stored one
    static void DeviceId(const std::string& id);     // stores it at once
    [[maybe_unused]] static std::optional<std::string> GenerateId();  // from the file "GenerateId.txt"; none before it was written
    [[maybe_unused]] static void GenerateId(const std::string& id);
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
