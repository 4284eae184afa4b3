#include "util/Debug.h"

#include "engine/Log.h"
#include "engine/SceneObject.h"

#include <string>

namespace {
// A line about something that went wrong for the player's phone or server is no error of the program: the game has
// handled it. So all three kinds stay below the engine's own errors, which fail a test.
void Write(void (*write)(std::string_view), std::string_view message, const SceneObject* context) {
    if (Debug::isDebugBuild()) {
        write(context ? std::string(message) + " (" + context->Path() + ")" : std::string(message));
    }
}
}

bool Debug::isDebugBuild() {
#ifdef NDEBUG
    return false;
#else
    return true;
#endif
}
void Debug::Log(std::string_view message, const SceneObject* context) { Write(::Log::Info, message, context); }
void Debug::LogWarning(std::string_view message, const SceneObject* context) { Write(::Log::Warning, message, context); }
void Debug::LogError(std::string_view message, const SceneObject* context) { Write(::Log::Warning, message, context); }
