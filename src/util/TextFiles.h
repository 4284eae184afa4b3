// Texts in files of the player's folder, by a path below it; ".txt" is added where it is missing.
#pragma once

#include "engine/Files.h"

namespace Vm {
class FileExtensions {
public:
    static const std::string& BasePath() { return Files::dataFolder(); }
    static bool WriteTextFile(const std::string& path, const std::string& text) { return Files::Write(Full(path), text); }
    static std::string ReadTextFile(const std::string& path) { return Files::Read(Full(path)).value_or(""); }

private:
    static std::string Full(const std::string& path) {
        return BasePath() + "/" + path + (path.find(".txt") == std::string::npos ? ".txt" : "");
    }
};
}
