// The asset packages that the content builder made, by name and version. Only files listed there are ever opened.
#pragma once

#include <filesystem>
#include <map>
#include <mutex>
#include <optional>
#include <string>

namespace standin {

std::optional<std::string> ReadFile(const std::filesystem::path& file);

class Packages {
public:
    explicit Packages(std::filesystem::path folder) : folder(std::move(folder)) {}

    // The package's bytes; without a version the newest one. None when there is no such package.
    std::optional<std::string> Load(const std::string& name, std::optional<int> version);

private:
    void LookAround();

    std::filesystem::path folder;
    std::mutex mutex;
    std::filesystem::file_time_type seen{};
    std::map<std::string, std::map<int, std::filesystem::path>> files;
};

}
