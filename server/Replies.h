// The reply files, read anew for each request, so that a person can edit them while the server runs.
#pragma once

#include "server/Players.h"

#include <ctime>
#include <filesystem>
#include <optional>
#include <string>
#include <vector>

namespace standin {

// Seconds of "3d", "-2h" or "90m"; 0 when it is no span.
std::time_t ReadSpan(const std::string& text);

class Replies {
public:
    Replies(std::filesystem::path folder, std::time_t start) : folder(std::move(folder)), start(start) {}

    // The object in FOLDER/PATH.json, with its dates filled in; none when the game knows no such endpoint.
    // Throws with file and line when the file has a mistake.
    std::optional<Json> Read(const std::string& path, std::time_t now) const;

    // What an ad network would send: ad.xml with the server's own address in it.
    std::string ReadAd(const std::string& address) const;

    // Whom neighbours.json makes up, and the rooms in which they live.
    Json Neighbours() const { return Load(folder / "neighbours.json").at("neighbours"); }
    Json Habits() const { return Load(folder / "neighbours.json").at("habits"); }
    Json Rooms() const { return Load(folder / "rooms.json"); }

    // The master data of one category (1 to 10): its version and its rows in the form in which they are sent.
    struct Master {
        int version = 0;
        Json rows = Json::array();
    };
    Master ReadMaster(int category) const;

private:
    Json Load(const std::filesystem::path& file) const;

    std::filesystem::path folder;
    std::time_t start;
};

}
