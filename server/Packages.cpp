#include "server/Packages.h"

#include <algorithm>
#include <charconv>
#include <fstream>
#include <iterator>

namespace fs = std::filesystem;
namespace standin {

std::optional<std::string> ReadFile(const fs::path& file) {
    std::ifstream in(file, std::ios::binary);
    std::error_code missing;
    std::string bytes(std::size_t(fs::file_size(file, missing)) * !missing, '\0');
    if (missing || !in.read(bytes.data(), std::streamsize(bytes.size()))) {
        return std::nullopt;
    }
    return bytes;
}

// Files are called NAME.VERSION.zip. The folder is read again whenever something in it came or went.
void Packages::LookAround() {
    std::error_code error;
    const auto changed = fs::last_write_time(folder, error);
    if (error || changed == seen) {
        return;
    }
    seen = changed;
    files.clear();
    for (const fs::directory_entry& entry : fs::directory_iterator(folder, error)) {
        if (entry.path().extension() != ".zip") {
            continue;
        }
        const fs::path rest = entry.path().stem();
        const std::string number = rest.extension().string();
        int version = 0;
        if (number.size() < 2) {
            continue;
        }
        const char* end = number.data() + number.size();
        if (std::from_chars(number.data() + 1, end, version).ptr != end) {
            continue;
        }
        files[rest.stem().string()][version] = entry.path();
    }
}

std::optional<std::string> Packages::Load(const std::string& name, std::optional<int> version) {
    fs::path file;
    {
        std::lock_guard lock(mutex);
        LookAround();
        const auto found = files.find(name);
        if (found == files.end()) {
            return std::nullopt;
        }
        const auto one = version ? found->second.find(*version) : std::prev(found->second.end());
        if (one == found->second.end()) {
            return std::nullopt;
        }
        file = one->second;
    }
    return ReadFile(file);
}

}
