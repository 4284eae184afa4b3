#include "server/People.h"

#include "server/Database.h"
#include "server/EndpointTables.h"
#include "server/Replies.h"

#include <algorithm>

namespace standin {
namespace {

constexpr std::time_t Remembered = 2 * 86400;       // what happened before nobody makes up
constexpr std::time_t FirstVisits = 12 * 3600;      // a new player has already had some

Person Describe(const Json& neighbour) {
    return {.id = neighbour.at("id"), .otherOS = neighbour.value("otherOS", 0), .name = neighbour.at("name"),
            .country = neighbour.value("countryCode", ""), .comment = neighbour.value("comment", ""),
            .icon = neighbour.value("iconId", std::int64_t(1)), .iconSize = neighbour.value("iconSize", std::int64_t(0)),
            .iconEffect = neighbour.value("iconEffect", std::int64_t(0)), .neighbour = std::make_shared<const Json>(neighbour)};
}

// The same number for the same two, without any order that one could see.
std::uint64_t Mix(std::int64_t a, std::int64_t b) {
    std::uint64_t x = std::uint64_t(a) * 0x9E3779B97F4A7C15u + std::uint64_t(b);
    x = (x ^ (x >> 30)) * 0xBF58476D1CE4E5B9u;
    x = (x ^ (x >> 27)) * 0x94D049BB133111EBu;
    return x ^ (x >> 31);
}

constexpr std::int64_t FirstOfCrowd = 1'000'000'001;        // the game reads 32 bits

Person InCrowd(const std::vector<Person>& neighbours, const Json& names, std::int64_t place) {
    static constexpr const char* Countries[] = {"JP", "JP", "US", "TW", "CN", "FR", "DE", "ES", "RU", "GB", "KR", "TH"};
    const std::uint64_t chance = Mix(place, 1);
    Person person = neighbours[std::size_t(place) % neighbours.size()];
    person.id = FirstOfCrowd + place;
    person.otherOS = 0;
    person.name = names[chance % names.size()].get<std::string>() + (chance / 100 % 3 == 0 ? std::to_string(chance / 1000 % 100) : "");
    person.country = Countries[chance / 1000 % std::size(Countries)];
    person.comment = "";
    person.icon = 1 + std::int64_t(chance / 10000 % 30);
    person.iconSize = chance / 7 % 5 == 0;
    person.iconEffect = chance / 11 % 5 == 0 ? 1 + std::int64_t(chance / 13 % 16) : 0;
    return person;
}

}

Person Describe(const Player& player) {
    const Json icon = player.state.value("icon", Json::object());
    return {.id = player.number, .name = UserName(player), .country = Country(player),
            .comment = player.state.value("comment", ""), .icon = IconId(player),
            .iconSize = icon.value("size", std::int64_t(0)), .iconEffect = icon.value("effect", std::int64_t(0))};
}

std::vector<Person> Neighbours(const Call& call) {
    std::vector<Person> people;
    for (const Json& neighbour : call.replies.Neighbours()) {
        people.push_back(Describe(neighbour));
    }
    return people;
}

std::vector<Person> Crowd(const Call& call) {
    const std::vector<Person> neighbours = Neighbours(call);
    const Json names = call.replies.Habits().value("names", Json::array());
    const std::int64_t size = call.replies.Habits().value("crowd", 0);
    std::vector<Person> crowd;
    for (std::int64_t place = 0; place < size && !neighbours.empty() && !names.empty(); place++) {
        crowd.push_back(InCrowd(neighbours, names, place));
    }
    return crowd;
}

std::optional<Person> FindPerson(Call& call, std::int64_t id) {
    if (id >= FirstOfCrowd) {
        const std::vector<Person> crowd = Crowd(call);
        const std::size_t place = std::size_t(id - FirstOfCrowd);
        return place < crowd.size() ? std::optional(crowd[place]) : std::nullopt;
    }
    if (const auto player = call.players.FindNumber(id)) {
        return Describe(*player);
    }
    for (const Json& neighbour : call.replies.Neighbours()) {
        if (neighbour.at("id") == id) {
            return Describe(neighbour);
        }
    }
    return std::nullopt;
}

std::optional<Person> Addressed(Call& call, std::string_view key) {
    const std::optional<Person> person = FindPerson(call, call.Number(key));
    return person && person->otherOS == call.Number("otherOS") && person->id != call.player->number ? person : std::nullopt;
}

Json Who(const Person& person) {
    return {{"userId", person.id}, {"userName", person.name}, {"iconId", person.icon}};
}

void Do(Call& call, const char* kind, std::int64_t receiver, std::int64_t sender, std::int64_t value, std::time_t time) {
    call.database.Run("INSERT INTO deed (kind, receiver, sender, value, time) VALUES (?, ?, ?, ?, ?)",
                      kind, receiver, sender, value, time);
}

std::vector<Deed> Received(Call& call, const char* kind, Only which) {
    constexpr int Most = 300;
    std::vector<Deed> deeds;
    Query row(call.database, "SELECT id, receiver, sender, value, time, seen FROM deed WHERE receiver = ? AND kind = ?"
                             " AND time <= ? AND (seen = 0 OR ?) ORDER BY time DESC, id DESC LIMIT ?",
              call.player->number, kind, call.now, which == Only::All, Most);
    while (row.Next()) {
        deeds.push_back({row.Number(0), row.Number(1), row.Number(2), row.Number(3), row.Number(4), row.Number(5) != 0});
    }
    return deeds;
}

void MarkSeen(Call& call, const char* kind, std::int64_t given) {
    call.database.Run("UPDATE deed SET seen = ? WHERE receiver = ? AND kind = ? AND time <= ? AND seen = 0",
                      given, call.player->number, kind, call.now);
}

void LetNeighboursLive(Call& call) {
    const std::vector<Person> neighbours = Neighbours(call);
    const std::time_t pace = std::max(60, call.replies.Habits().value("visitEvery", 7200));
    const std::time_t last = std::max(call.player->state.value("lived", call.player->since - FirstVisits),
                                      call.now - Remembered);
    const auto floors = Floors(call.Kept("status").value("extension_floor", "1"));
    const std::int64_t number = call.player->number;
    for (std::time_t turn = last / pace + 1; turn <= call.now / pace && !neighbours.empty(); turn++) {
        const std::uint64_t chance = Mix(turn, number);
        const std::int64_t who = neighbours[chance % neighbours.size()].id;
        const std::time_t time = turn * pace;
        Do(call, "visit", number, who, 0, time);
        if (chance / 100 % 3 == 0) {
            Do(call, "stamp", number, who, 1 + std::int64_t(chance / 1000 % 8), time);
        }
        if (chance / 100 % 3 == 1 && !floors.empty()) {
            Do(call, "vote", number, who, floors[chance / 1000 % floors.size()], time);
        }
    }
    call.player->state["lived"] = std::max(last, call.now);
}

std::time_t AnswerTime(const Call& call) { return std::max(0, call.replies.Habits().value("answerAfter", 180)); }

void Return(Call& call, const char* kind, const Person& person, std::int64_t value) {
    if (person.neighbour) {
        Do(call, kind, call.player->number, person.id, value, call.now + AnswerTime(call));
    }
}

std::vector<std::int64_t> Floors(const std::string& list) {
    static constexpr std::int64_t Known[] = {1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 12, 13, 14, 18, 19, 25};
    std::vector<std::int64_t> floors;
    for (const std::string& part : Split(list, ',')) {
        if (const std::int64_t floor = ToNumber(part); std::ranges::find(Known, floor) != std::end(Known)) {
            floors.push_back(floor);
        }
    }
    return floors;
}

}
