// A written script for the driver: one command a line, # begins a comment. docs/scripts.md lists the commands.
#pragma once

#include <functional>
#include <stdexcept>
#include <string>
#include <vector>

struct ScriptError : std::runtime_error {
    using std::runtime_error::runtime_error;            // "title.play:12: tap "Menu": nothing stands at Menu"
};

namespace Script {
// Ends with the script's last line or with "quit". The first command that fails, also because the game has ended before it, and
// the first error that the game logs meanwhile, is thrown as a ScriptError.
void Run(const std::string& text, const std::string& name);
void RunFile(const std::string& path);
// The game's own, as it is written: "give Goods 300". It gets what stands behind its name, and throws what is wrong.
using Arguments = std::vector<std::string>;
void Add(const std::string& written, const std::string& does, std::function<void(const Arguments&)> run);
std::string Help();                                     // the commands and how they are written
}
