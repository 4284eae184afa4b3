// Texts in files of the player's folder, by a path below it; ".txt" is added where it is missing.
#pragma once

#include "engine/Files.h"

#include <filesystem>
#include <fstream>

namespace Vm {
class FileExtensions {
public:
    // Any file, open for reading and writing; it and its folder are made. Unless `force` is off, it begins empty.
    // Where that fails, the stream is not open.
    static std::fstream CreateFile(const std::string& path, bool force = true) {
        std::error_code refused;
        std::filesystem::create_directories(std::filesystem::path(path).parent_path(), refused);
        const auto both = std::ios::in | std::ios::out | std::ios::binary;
        return std::fstream(path, force || !Files::Exists(path) ? both | std::ios::trunc : both);
    }
    static const std::string& BasePath() { return Files::dataFolder(); }
    [[maybe_unused]] static bool WriteTextFile(const std::string& path, const std::string& text) { return Files::Write(Full(path), text); }
    [[maybe_unused]] static std::string ReadTextFile(const std::string& path) { return Files::Read(Full(path)).value_or(""); }

private:
    static std::string Full(const std::string& path) {
        return BasePath() + "/" + path + (path.find(".txt") == std::string::npos ? ".txt" : "");
    }
};
}

namespace Velm {
class FileCustom {
public:
    static std::fstream Create(const std::string& path, bool force = true) {
        return Vm::FileExtensions::CreateFile(path, force);
    }
};
}
