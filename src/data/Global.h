// Values that every request sends and every scene knows.
#pragma once

#include "engine/Link.h"

#include <string>

class SceneManager;

class Global {
public:
    inline static std::string deviceId;          // issued by the server; "" until then
    inline static std::string country;           // "JP", "US" …; "" when the device doesn't tell
    inline static Link<SceneManager> scene;      // switches the objects of the active scene
    static constexpr int os = 0;
};
