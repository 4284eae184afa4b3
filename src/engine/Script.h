// A written script for the driver: one command a line, # begins a comment. docs/scripts.md lists the commands.
#pragma once

#include <functional>
#include <stdexcept>
#include <string>

struct ScriptError : std::runtime_error {
    using std::runtime_error::runtime_error;            // "title.play:12: tap "Menu": nothing stands at Menu"
};

namespace Script {
// Ends with the script's last line or when the game has quit. The first command that fails, and the first error that
// the game logs meanwhile, is thrown as a ScriptError.
void Run(const std::string& text, const std::string& name);
void RunFile(const std::string& path);
void Add(const std::string& name, const std::string& does, std::function<void(int count)> run);   // the game's own: NAME 3
std::string Help();                                     // the commands and how they are written
}
