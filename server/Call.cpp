#include "server/EndpointTables.h"

#include <charconv>

namespace standin {

std::string Call::Text(std::string_view key) const {
    for (const auto& [name, value] : form)
        if (name == key) return value;
    return "";
}

std::int64_t Call::Number(std::string_view key) const { return ToNumber(Text(key)); }

bool Call::Has(std::string_view key) const {
    for (const auto& pair : form)
        if (pair.first == key) return true;
    return false;
}

std::string Call::device() const {
    for (const char* key : {"device_id", "deviceId", "generateId", "generate_id"})
        if (Has(key)) return Text(key);
    return "";
}

Handler FindHandler(std::string_view path) {
    for (const auto* table : {&stateEndpoints, &accountEndpoints, &playEndpoints})
        if (const auto found = table->find(path); found != table->end()) return found->second;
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

std::int64_t Day(std::time_t time) {
    std::tm parts{};
    localtime_r(&time, &parts);
    return (time + parts.tm_gmtoff) / 86400;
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

std::int64_t IconId(const Player& player) {
    return std::max<std::int64_t>(1, player.state.value("icon", Json::object()).value("iconId", std::int64_t(1)));
}

void MoveHere(Call& call, const Player& player) {
    call.players.Move(player, call.device());
    call.player.reset();    // was somebody else, or somewhere else
}

}
