#include "server/EndpointTables.h"

#include <charconv>

namespace standin {

std::string Call::Text(std::string_view key) const {
    for (const auto& [name, value] : form) {
        if (name == key) {
            return value;
        }
    }
    return "";
}

std::int64_t Call::Number(std::string_view key) const { return ToNumber(Text(key)); }

bool Call::Has(std::string_view key) const {
    for (const auto& pair : form) {
        if (pair.first == key) {
            return true;
        }
    }
    return false;
}

std::string Call::device() const {
    for (const char* key : {"device_id", "deviceId", "generateId", "generate_id"}) {
        if (Has(key)) {
            return Text(key);
        }
    }
    return "";
}

Handler FindHandler(std::string_view path, bool knownPlayer) {
    for (const auto* table : {&stateEndpoints, &accountEndpoints, &playEndpoints, &calendarEndpoints}) {
        if (const auto found = table->find(path); found != table->end()) {
            return found->second;
        }
    }
    for (const auto* table : {&friendEndpoints, &shopEndpoints, &postEndpoints, &guildEndpoints, &roomEndpoints,
                              &rankingEndpoints, &eventEndpoints, &plazaEndpoints}) {
        if (const auto found = table->find(path); knownPlayer && found != table->end()) {
            return found->second;
        }
    }
    return nullptr;
}

std::int64_t ToNumber(std::string_view text) {
    std::int64_t number = 0;
    const char* end = text.data() + text.size();
    const auto [stop, error] = std::from_chars(text.data(), end, number);
    return error == std::errc() && stop == end ? number : 0;
}

std::string DateText(std::time_t time) {
    std::tm parts{};
    localtime_r(&time, &parts);
    char text[32];
    return {text, std::strftime(text, sizeof text, "%Y-%m-%d %H:%M:%S", &parts)};
}

std::optional<std::time_t> ReadDate(const std::string& text) {
    std::tm parts{};
    if (!strptime(text.c_str(), "%Y-%m-%d %H:%M:%S", &parts)) {
        return std::nullopt;
    }
    parts.tm_isdst = -1;
    return std::mktime(&parts);
}

static std::time_t LocalSeconds(std::time_t time) {
    std::tm parts{};
    localtime_r(&time, &parts);
    return time + parts.tm_gmtoff;
}
std::int64_t Day(std::time_t time) { return LocalSeconds(time) / 86400; }
std::time_t Midnight(std::time_t time) { return time - LocalSeconds(time) % 86400; }

void ForgetAhead(Player& player, std::time_t now, std::time_t start) {
    Json& state = player.state;
    const auto isAhead = [](const Json& kept, const char* what, std::int64_t latest) { return kept.value(what, std::int64_t(0)) > latest; };
    player.since = player.since > now ? std::min(start, now) : player.since;
    // Whether the clock was ahead then or is behind now can't be told. So an hour years behind costs the days in a row, too, as they begin anew.
    if (isAhead(state.value("visits", Json::object()), "last", Day(now))) {
        state.erase("visits");
    }
    if (isAhead(state, "lived", now)) {
        state["lived"] = now;
    }
    if (isAhead(state.value("box", Json::object()), "filled", now)) {
        state["box"]["filled"] = player.since;
    }
    if (isAhead(state.value("visitor", Json::object()), "until", now + 86400)) {
        state.erase("visitor");
    }
    const Json news = state.value("newsDays", Json::object());
    for (const auto& [id, day] : news.items()) {
        if (day > Day(now)) {
            state["newsDays"].erase(id);
        }
    }
}

std::vector<std::string> Split(std::string_view text, char separator) {
    std::vector<std::string> parts;
    for (std::size_t start = 0; start <= text.size();) {
        const std::size_t end = std::min(text.find(separator, start), text.size());
        parts.emplace_back(text.substr(start, end - start));
        start = end + 1;
    }
    return parts;
}

std::string UserName(const Player& player) {
    return player.state.value("status", Json::object()).value("user_name", "");
}

std::string Country(const Player& player) {
    return player.state.value("status", Json::object()).value("country_code", "");
}

std::int64_t IconId(const Player& player) {
    return std::max<std::int64_t>(1, player.state.value("icon", Json::object()).value("iconId", std::int64_t(1)));
}

bool MayMoveHere(const Call& call, const Player& player) {
    return player.device == call.device() || (call.player && HasCopy(call, *call.player) && HasCopy(call, player));
}

void MoveHere(Call& call, const Player& player) {
    call.players.Move(player, call.device());
    call.player.reset();    // was somebody else, or somewhere else
}

namespace {
Json Today(const Call& call) {
    const Json today = call.Kept("today");
    return today.value("day", std::int64_t(0)) == Day(call.now) ? today["done"] : Json::object();
}
}

bool DoneToday(const Call& call, const std::string& what) { return Today(call).contains(what); }

bool FirstToday(Call& call, const std::string& what) {
    Json done = Today(call);
    if (done.contains(what)) {
        return false;
    }
    done[what] = true;
    call.player->state["today"] = {{"day", Day(call.now)}, {"done", done}};
    return true;
}

int CountToday(const Call& call, std::string_view beginning) {
    int count = 0;
    const Json done = Today(call);
    for (const auto& [name, value] : done.items()) {
        count += name.starts_with(beginning);
    }
    return count;
}

}
