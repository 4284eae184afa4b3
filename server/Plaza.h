// The plaza that players share. Each asks once a second: a turn brings its new calls and takes along what the others did
// since. This side runs the calls, so nobody can act for another: it gives the ids, checks every value, and keeps three
// of them for each player. All of it is in memory, and no turn touches the database.
#pragma once

#include <cstdint>
#include <ctime>
#include <deque>
#include <functional>
#include <map>
#include <mutex>
#include <string>
#include <unordered_map>
#include <vector>

namespace standin {

class Plaza {
public:
    using Form = std::function<std::string(std::string_view)>;

    // Whether it is one of the four addresses.
    static bool Has(std::string_view path);
    struct Answer {
        int status = 200;
        std::string text;               // members of the reply, with a comma after each
    };
    // `known`: whether this server gave the device its id; only asked when somebody joins.
    Answer Ask(std::string_view path, const Form& form, std::time_t now, const std::string& address,
               const std::function<bool(const std::string& device)>& known);

    // What all together have gathered; nobody can claim more.
    void total(std::int64_t points);

private:
    struct Event {
        std::int64_t number;
        std::uint32_t player;
        std::string text;               // as the reply has it
    };
    struct Member {
        std::int64_t match = 0;
        std::uint32_t id = 0;
        std::int64_t taken = 0;         // the number of its last call
        std::time_t seen = 0, second = 0;
        int callsInSecond = 0;
        // What every object of a player has on the server.
        bool isReady = false;
        int catNo = 0;
        float position[3] = {};
    };
    struct Match {
        std::deque<Event> events;
        std::int64_t last = 0;          // number of the last event
        std::vector<std::string> devices;
    };

    std::vector<std::int64_t> Open();
    Answer List();
    Answer Join(const std::string& device, std::int64_t match, std::time_t now, const std::string& address);
    Answer Turn(const std::string& device, const Form& form, std::time_t now);
    void Leave(const std::string& device);
    void Forget(std::time_t now);       // who was silent for too long
    void Tell(Match& match, std::uint32_t player, const std::string& call);
    void Run(Match& match, Member& member, const std::string& call);

    std::mutex mutex;
    std::map<std::int64_t, Match> matches;
    std::unordered_map<std::string, Member> members;        // by device
    std::uint32_t lastId = 0;
    std::int64_t lastMatch = 0, points = 0;
    std::time_t swept = 0;
};

}
