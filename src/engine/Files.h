// Files as bytes or UTF-8 texts. A file is written beside its place and then renamed, so that a full disk or a killed
// process never leaves half a file where a whole one stood. Nothing here throws: failures are logged and told.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Files {
// The player's own: one folder for data, beside it those for databases and packages. Made when something is written.
const std::string& dataFolder();
const std::string& databaseFolder();
const std::string& packageFolder();                  // what can be downloaded again
void playerFolder(const std::string& folder);        // holds them all; --data DIR, tests
bool TakePlayerFolder();                             // for this process, until it ends; false: another one has it

// What the game ships: read only.
const std::string& contentFolder();
void contentFolder(const std::string& folder);

std::optional<std::string> Read(const std::string& path);           // none: there is no such file, or it can't be read
bool Write(const std::string& path, std::string_view bytes);        // makes missing folders
bool Exists(const std::string& path);                               // a file
bool Delete(const std::string& path);                               // true when it is gone, also when it never was
bool Copy(const std::string& from, const std::string& to);
std::vector<std::string> List(const std::string& folder);           // names of the files at its top level, sorted
bool DeleteFolder(const std::string& folder);                       // with all that it holds
bool HasRoom();                                                     // the player's disk takes some more, and lets us write

// For those who write a file piece by piece: write to TemporaryName(path), then Finish puts it in its place.
// The temporary name never holds the ending of the final one.
std::string TemporaryName(const std::string& path);
bool Finish(const std::string& path);
}
