// The reply files, read anew for each request, so that a person can edit them while the server runs.
#pragma once

#include "server/Players.h"

#include <atomic>
#include <ctime>
#include <filesystem>
#include <optional>
#include <string>
#include <vector>

namespace standin {

// Seconds of "3d", "-2h" or "90m"; 0 when it is no span.
std::time_t ReadSpan(const std::string& text);

// Wherever a text stands in several languages, { "en": "Hello", "ja": "こんにちは" }, only the asked one stays, else the English one.
void Speak(Json& json, const std::string& language);
// Such a text, or a plain one, with "{0}", "{1}" … replaced by texts of either kind.
Json Fill(Json text, const std::vector<Json>& arguments);

class Replies {
public:
    Replies(std::filesystem::path folder, const std::atomic<std::time_t>& start) : folder(std::move(folder)), start(start) {}

    // The object in FOLDER/PATH.json, with its dates filled in; none when the game knows no such endpoint.
    // Throws with file and line when the file has a mistake.
    std::optional<Json> Read(const std::string& path, std::time_t now) const;

    // What an ad network would send: ad.xml with the server's own address in it, and the words of ad.json in that language.
    std::string ReadAd(const std::string& address, const std::string& language) const;

    // Whom neighbours.json makes up, and the rooms in which they live.
    Json Neighbours() const { return Load(folder / "neighbours.json").at("neighbours"); }
    Json Habits() const { return Load(folder / "neighbours.json").at("habits"); }
    Json Rooms() const { return Load(folder / "rooms.json"); }

    // The town events follow one another; after the last one they come again, each as a new one.
    struct TownEvent {
        std::int64_t number = 0;        // 1, 2, 3 … for ever: players keep by it what they have done. 0: none has begun yet
        std::int64_t place = 0;         // in the calendar, from 1
        std::time_t begin = 0, end = 0; // of cooking; what was earned can be fetched for two days more
        Json row = Json::object();      // of Event/GetEvent.json
    };
    static constexpr std::time_t TownTurn = 9 * 86400;          // from one to the next
    TownEvent FindTownEvent(std::time_t now) const;
    Json TownEventName(const TownEvent& event) const;           // in all languages
    // Pictures are made for the first round: "event_en_4_1" of three events is "event_en_1_1".
    std::string FindPackage(const std::string& name) const;

    // The master data of one category (1 to 10): its version and its rows in the form in which they are sent.
    struct Master {
        int version = 0;
        Json rows = Json::array();
    };
    Master ReadMaster(int category, std::time_t now) const;

private:
    Json Load(const std::filesystem::path& file) const;
    Json TownEvents() const { return Load(folder / "Event/GetEvent.json").at("events"); }

    std::filesystem::path folder;
    const std::atomic<std::time_t>& start;
};

}
