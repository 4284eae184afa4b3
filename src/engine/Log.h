// The log: what went wrong, and what went on.
#pragma once

#include <functional>
#include <string>
#include <string_view>

enum class LogKind { Info, Warning, Error };

namespace Log {
void Info(std::string_view text);     // heard, but not printed
void Warning(std::string_view text);
void Error(std::string_view text);    // something threw or a rule was broken; the game goes on

// Hears every line, shown or not. Tests fail on errors through this; the debug overlay lists them.
using Listener = std::function<void(LogKind, const std::string& text)>;
int Listen(Listener listener);
void StopListening(int id);
}
