/*
 * Passes each line to stderr, unless it is Info, and then to the listeners, all on the main
 * thread; lines from other threads go there through Later.
 */
#include "engine/Log.h"

#include "engine/Later.h"

#include <cstdio>
#include <map>
#include <string>
#include <thread>

namespace {
std::map<int, Log::Listener>& Listeners() {
    static std::map<int, Log::Listener> listeners;
    return listeners;
}
int lastId = 0;

// Set during static initialisation, thus by the thread that starts the program.
const std::thread::id mainThread = std::this_thread::get_id();

void Write(LogKind kind, std::string_view text) {
    if (std::this_thread::get_id() != mainThread) {
        // The text is copied, as the view may be dangling by then.
        Later([kind, line = std::string(text)] { Write(kind, line); });
        return;
    }
    static const char* const kMarks[] = {"", "warning: ", "error: "};
    std::string line(text);
    if (kind != LogKind::Info) {
        std::fprintf(stderr, "%s%s\n", kMarks[int(kind)], line.c_str());
    }
    // A copy, so that a listener may add or remove listeners while the loop runs.
    auto listeners = Listeners();
    for (auto& [id, listener] : listeners) {
        listener(kind, line);
    }
}
}

namespace Log {
void Info(std::string_view text) { Write(LogKind::Info, text); }
void Warning(std::string_view text) { Write(LogKind::Warning, text); }
void Error(std::string_view text) { Write(LogKind::Error, text); }

int Listen(Listener listener) {
    Listeners()[++lastId] = std::move(listener);
    return lastId;
}
void StopListening(int id) { Listeners().erase(id); }
}
