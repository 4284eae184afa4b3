#include "server/Players.h"

#include <fmt/format.h>
#include <openssl/crypto.h>
#include <openssl/evp.h>
#include <openssl/rand.h>
#include <sqlite3.h>

#include <filesystem>
#include <stdexcept>
#include <vector>

namespace standin {
namespace {

std::string Hex(const unsigned char* bytes, std::size_t count) {
    std::string text;
    for (std::size_t i = 0; i < count; i++) text += fmt::format("{:02x}", bytes[i]);
    return text;
}

std::string RandomHex(int count) {
    std::vector<unsigned char> bytes(count);
    if (RAND_bytes(bytes.data(), count) != 1) throw std::runtime_error("no random numbers");
    return Hex(bytes.data(), bytes.size());
}

std::string Derive(const std::string& password, const std::string& salt) {
    unsigned char key[32];
    PKCS5_PBKDF2_HMAC(password.data(), int(password.size()), reinterpret_cast<const unsigned char*>(salt.data()),
                      int(salt.size()), 100000, EVP_sha256(), sizeof key, key);
    return Hex(key, sizeof key);
}

}

std::string RandomDigits(int count) {
    std::string digits;
    while (int(digits.size()) < count) {
        unsigned char byte = 0;
        if (RAND_bytes(&byte, 1) != 1) throw std::runtime_error("no random numbers");
        if (byte < 250) digits += char('0' + byte % 10);
    }
    return digits;
}

std::string HashPassword(const std::string& password) {
    const std::string salt = RandomHex(16);
    return salt + ":" + Derive(password, salt);
}

bool CheckPassword(const std::string& password, const std::string& hash) {
    const std::size_t colon = hash.find(':');
    if (colon == std::string::npos) return false;
    const std::string given = Derive(password, hash.substr(0, colon));
    return given.size() == hash.size() - colon - 1 &&
           CRYPTO_memcmp(given.data(), hash.data() + colon + 1, given.size()) == 0;
}

// Bound values only: what players send never becomes part of a statement.
class Players::Statement {
public:
    Statement(sqlite3* database, const char* sql) : database(database) {
        if (sqlite3_prepare_v2(database, sql, -1, &statement, nullptr) != SQLITE_OK) Fail();
    }
    ~Statement() { sqlite3_finalize(statement); }
    Statement& operator<<(const std::string& text) {
        sqlite3_bind_text(statement, ++bound, text.data(), int(text.size()), SQLITE_TRANSIENT);
        return *this;
    }
    Statement& operator<<(std::int64_t number) {
        sqlite3_bind_int64(statement, ++bound, number);
        return *this;
    }
    bool Step() {
        const int result = sqlite3_step(statement);
        if (result != SQLITE_ROW && result != SQLITE_DONE) Fail();
        return result == SQLITE_ROW;
    }
    std::int64_t Number(int column) { return sqlite3_column_int64(statement, column); }
    std::string Text(int column) {
        const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(statement, column));
        return text ? std::string(text, sqlite3_column_bytes(statement, column)) : "";
    }

private:
    [[noreturn]] void Fail() { throw std::runtime_error(std::string("players: ") + sqlite3_errmsg(database)); }

    sqlite3* database;
    sqlite3_stmt* statement = nullptr;
    int bound = 0;
};

Players::Players(const std::string& folder) {
    std::string file = folder;
    if (folder != ":memory:") {
        std::filesystem::create_directories(folder);
        file = (std::filesystem::path(folder) / "players.db").string();
    }
    if (sqlite3_open(file.c_str(), &database) != SQLITE_OK) {
        const std::string why = sqlite3_errmsg(database);
        sqlite3_close(database);
        throw std::runtime_error(file + ": " + why);
    }
    Run("PRAGMA journal_mode = WAL");
    Run("PRAGMA synchronous = NORMAL");
    Run("CREATE TABLE IF NOT EXISTS player (number INTEGER PRIMARY KEY, device TEXT NOT NULL UNIQUE,"
        " invitation TEXT NOT NULL UNIQUE, since INTEGER NOT NULL, state TEXT NOT NULL)");
    Run("CREATE TABLE IF NOT EXISTS login (name TEXT PRIMARY KEY, player INTEGER NOT NULL, password TEXT NOT NULL)");
}

Players::~Players() { sqlite3_close(database); }

void Players::Run(const char* sql) { Statement(database, sql).Step(); }

std::optional<Player> Players::Read(Statement& statement) {
    if (!statement.Step()) return std::nullopt;
    return Player{statement.Number(0), statement.Text(1), statement.Text(2), statement.Number(3),
                  Json::parse(statement.Text(4))};
}

std::optional<Player> Players::Find(const std::string& device) {
    Statement find(database, "SELECT number, device, invitation, since, state FROM player WHERE device = ?");
    return Read(find << device);
}

std::optional<Player> Players::FindNumber(std::int64_t number) {
    Statement find(database, "SELECT number, device, invitation, since, state FROM player WHERE number = ?");
    return Read(find << number);
}

std::optional<Player> Players::FindInvitation(const std::string& invitation) {
    Statement find(database, "SELECT number, device, invitation, since, state FROM player WHERE invitation = ?");
    return Read(find << invitation);
}

Player Players::Create(const std::string& device, std::int64_t now) {
    std::string invitation;
    do invitation = RandomDigits(9);
    while (FindInvitation(invitation));
    const std::string id = device.empty() ? RandomHex(16) : device;
    // Smaller numbers belong to the neighbours, whom the reply files make up.
    Statement add(database, "INSERT INTO player VALUES ((SELECT max(1000, coalesce(max(number), 0)) + 1 FROM player),"
                            " ?, ?, ?, '{}')");
    (add << id << invitation << now).Step();
    return *Find(id);
}

void Players::Save(const Player& player) {
    Statement save(database, "UPDATE player SET state = ? WHERE number = ?");
    (save << player.state.dump(-1, ' ', false, Json::error_handler_t::replace) << player.number).Step();
}

void Players::Move(const Player& player, const std::string& device) {
    if (player.device == device) return;
    Run("BEGIN IMMEDIATE");
    try {
        // By way of a name that nobody has, since no two may ever have the same.
        Statement leave(database, "UPDATE player SET device = ? WHERE device = ?");
        (leave << "moving " + device << device).Step();
        Statement move(database, "UPDATE player SET device = ? WHERE number = ?");
        (move << device << player.number).Step();
        Statement take(database, "UPDATE player SET device = ? WHERE device = ?");
        (take << player.device << "moving " + device).Step();
        // Until each device has loaded who is there now, it would send whoever was.
        Statement reload(database,
                         "UPDATE player SET state = json_set(state, '$.reload', json('true')) WHERE device IN (?, ?)");
        (reload << player.device << device).Step();
        Run("COMMIT");
    } catch (...) {
        Run("ROLLBACK");
        throw;
    }
}

std::optional<Players::Login> Players::FindLogin(const std::string& name) {
    Statement find(database, "SELECT player, password FROM login WHERE name = ?");
    if (!(find << name).Step()) return std::nullopt;
    return Login{find.Number(0), find.Text(1)};
}

void Players::SaveLogin(const std::string& name, const Login& login) {
    Statement save(database, "REPLACE INTO login (name, player, password) VALUES (?, ?, ?)");
    (save << name << login.player << login.password).Step();
}

void Players::RemoveLogin(const std::string& name) {
    Statement remove(database, "DELETE FROM login WHERE name = ?");
    (remove << name).Step();
}

}
