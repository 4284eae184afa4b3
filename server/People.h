// Everybody whom a player can meet: other players of this server, and the neighbours of replies/neighbours.json, who
// come by, send stamps and vote by themselves.
#pragma once

#include "server/Call.h"

#include <memory>

namespace standin {

struct Person {
    std::int64_t id = 0;            // no two have the same, whatever they play on
    int otherOS = 0;                // 1: plays on the other kind of phone
    std::string name, country, comment;
    std::int64_t icon = 1, iconSize = 0, iconEffect = 0;    // the favourite cat
    std::shared_ptr<const Json> neighbour;                  // its entry in the file; none for a player
};

Person Describe(const Player& player);
std::vector<Person> Neighbours(const Call& call);
// Thousands more, who only fill the long lists; each lives like one of the neighbours.
std::vector<Person> Crowd(const Call& call);
std::optional<Person> FindPerson(Call& call, std::int64_t id);
// Whom the form names with this key and "otherOS"; none when there is nobody, or it is who asks.
std::optional<Person> Addressed(Call& call, std::string_view key);

// "userId", "userName" and "iconId", as most lists have them.
Json Who(const Person& person);

// What somebody did for somebody else. What will happen later is there already, with its time.
struct Deed {
    std::int64_t id = 0, receiver = 0, sender = 0;
    std::int64_t value = 0;         // the stamp, the floor that was voted for …
    std::time_t time = 0;
    bool seen = false;
};
enum class Only { New, All };
void Do(Call& call, const char* kind, std::int64_t receiver, std::int64_t sender, std::int64_t value, std::time_t time);
// What others did for the player until now, the latest first.
std::vector<Deed> Received(Call& call, const char* kind, Only which = Only::All);
void MarkSeen(Call& call, const char* kind, std::int64_t given = 1);

// Everything that neighbours did for the player since this was last called.
void LetNeighboursLive(Call& call);
// A neighbour to whom this was done does the same in return, a little later.
void Return(Call& call, const char* kind, const Person& person, std::int64_t value);
// How long neighbours take to answer, in seconds.
std::time_t AnswerTime(const Call& call);

// The floors of a home whose ids the game knows, from "1,2,3".
std::vector<std::int64_t> Floors(const std::string& list);

}
