// The stand-in server, asked over HTTP as the game asks it.
#pragma once

#include "server/Server.h"

#include <nlohmann/json.hpp>

#include <filesystem>
#include <fstream>
#include <string>
#include <unistd.h>
#include <utility>
#include <vector>

namespace served {                  // beside the game's own Json

using Json = nlohmann::json;
using Form = std::vector<std::pair<std::string, std::string>>;

// A folder of this test's own, gone at its end.
struct Folder {
    std::filesystem::path path = std::filesystem::temp_directory_path() / ("server-test-" + std::to_string(getpid()));
    Folder() { std::filesystem::create_directories(path); }
    ~Folder() {
        std::error_code error;              // a server that is just ending removes some of its files itself
        for (int tries = 0; tries < 5; tries++) {
            std::filesystem::remove_all(path, error);
        }
    }
    void Write(const std::string& name, const std::string& text) const {
        std::filesystem::create_directories((path / name).parent_path());
        std::ofstream(path / name) << text;
    }
};

struct Got {
    int result = 0;             // of the transfer, 0 = all went well
    long status = 0;
    std::string text;
};
// A GET when there is no form.
Got Ask(const std::string& url, const Form& form = {}, double seconds = 20);

// The answer must be 200.
Json Reply(const Server& server, const std::string& path, const Form& form);

// A player as the server meets one: the first upload has no device id yet.
std::string NewPlayer(const Server& server, Form form = {});

// A new player, whose device id comes first in every form.
struct Caller {
    Caller(const Server& server, const std::string& name, Form status = {});
    Json operator()(const std::string& path, Form form = {}) const;

    const Server& server;
    std::string device;
};

// A member that is a number, as text for a form.
inline std::string Id(const Json& row, const char* key) { return row.at(key).dump(); }

}
