// One request on its way to its answer, as the handlers of the endpoints see it.
#pragma once

#include "server/Players.h"

#include <cstdint>
#include <ctime>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace standin {

class Replies;
class Plaza;

struct Call {
    const std::vector<std::pair<std::string, std::string>>& form;
    Database& database;
    Players& players;
    const Replies& replies;
    Plaza& plaza;
    std::time_t now, start;         // start: the very first of this server, on which the events hang

    // What the reply file holds, else an empty object. A handler changes it; the common fields come on top.
    Json reply = Json::object();
    int status = 200;               // of HTTP; what isn't there is 404, and the game takes it for a failure
    // Who asks, when the server knows that device. Changes of `state` are kept.
    std::optional<Player> player;
    std::int64_t given = 0;         // the answer brings the phone something: see Give

    std::string Text(std::string_view key) const;           // "" when absent
    std::int64_t Number(std::string_view key) const;        // 0 when absent or no number
    bool Has(std::string_view key) const;
    // What the player's state has under this name, else an empty object.
    Json Kept(const char* what) const { return player->state.value(what, Json::object()); }
    // The device id, under whichever key this endpoint takes it.
    std::string device() const;
};

using Handler = void (*)(Call&);
// To be called when a handler has given the phone something; `before` is what the player's state was then.
void NoteGiving(Call& call, const Json& before);
// The endpoints that do more than read out their file; none for the others. Some do it for known players only.
Handler FindHandler(std::string_view path, bool knownPlayer);

std::vector<std::string> Split(std::string_view text, char separator);
std::int64_t ToNumber(std::string_view text);               // 0 when it is no whole number
std::string DateText(std::time_t time);                     // "2024-05-31 18:00:00", local time
std::optional<std::time_t> ReadDate(const std::string& text);
std::int64_t Day(std::time_t time);                         // rises by one at midnight, local time
std::time_t Midnight(std::time_t time);                     // with which its day began
// The computer's clock may have been wrong for a while: a day that lies ahead is no day that was.
void ForgetAhead(Player& player, std::time_t now, std::time_t start);

}
