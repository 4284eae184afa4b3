// What players uploaded, one row a device, and the names under which they can be found from another device.
#pragma once

#include <nlohmann/json.hpp>

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace standin {

class Database;
using Json = nlohmann::json;

struct Player {
    std::int64_t number = 0;        // the user id that other players see
    std::string device;             // the id that this server issued; whoever has it is this player
    std::string invitation;         // shown to the player, asked for when the device changes
    std::int64_t since = 0;         // the moment of the first upload
    Json state = Json::object();    // all else, by name
};

class Players {
public:
    explicit Players(Database& database) : database(database) {}

    bool Knows(const std::string& device);
    std::optional<Player> Find(const std::string& device);
    std::optional<Player> FindNumber(std::int64_t number);
    std::optional<Player> FindInvitation(const std::string& invitation);
    // The newest first, at most so many.
    std::vector<Player> Latest(int count);
    std::vector<Player> FindName(const std::string& part, int count);
    // With a new device id when none is given.
    Player Create(const std::string& device, std::int64_t now);
    void Save(const Player& player);
    // Cats and furniture, as the form that uploaded them; null when nothing was.
    Json LoadHome(std::int64_t number);
    void SaveHome(std::int64_t number, const Json& form);
    // The player moves to another device; whoever was there gets the old one. Both are to load their state anew.
    void Move(const Player& player, const std::string& device);

    // A name that leads to a player: an account with a password, or an identity of another service (no password).
    struct Login {
        std::int64_t player = 0;
        std::string password;       // only its salted hash, see HashPassword
    };
    std::optional<Login> FindLogin(const std::string& name);
    void SaveLogin(const std::string& name, const Login& login);
    void RemoveLogin(const std::string& name);

private:
    Database& database;
};

std::string RandomDigits(int count);
std::string HashPassword(const std::string& password);
bool CheckPassword(const std::string& password, const std::string& hash);

}
