// The game's diagnostic lines. They reach the log in development builds only.
#pragma once

#include <string_view>

class SceneObject;

class Debug {
public:
    static bool isDebugBuild();          // fixed for the run

    static void Log(std::string_view message, const SceneObject* context = nullptr);
    static void LogWarning(std::string_view message, const SceneObject* context = nullptr);
    static void LogError(std::string_view message, const SceneObject* context = nullptr);
};
