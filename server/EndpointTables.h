// What the handlers of the endpoints share; each EndpointsX.cpp holds those of one subject and their table.
#pragma once

#include "server/Call.h"

#include <map>

namespace standin {

// These answer everybody, also a device that has no id yet.
extern const std::map<std::string_view, Handler> stateEndpoints, accountEndpoints, playEndpoints, calendarEndpoints;
// These are called for a known player only; others get what the reply file holds.
extern const std::map<std::string_view, Handler> friendEndpoints, shopEndpoints, postEndpoints, guildEndpoints, roomEndpoints,
    rankingEndpoints, eventEndpoints, plazaEndpoints;

std::string UserName(const Player& player);
std::string Country(const Player& player);
std::int64_t IconId(const Player& player);          // the favourite cat, 1 when none was chosen
// The player goes on with the device that asks.
void MoveHere(Call& call, const Player& player);

// What the player's places in events have brought that are over: gifts for the box, of each kind those of the last time.
Json Prizes(Call& call);

// The friend points that the player then has.
std::int64_t EarnFriendPoints(Call& call, std::int64_t points);
std::vector<std::int64_t> OwnedStamps(const Call& call);        // the ids of all that the player may send

// What may be done once a day, by any name.
bool DoneToday(const Call& call, const std::string& what);
bool FirstToday(Call& call, const std::string& what);               // true once, and then it is done
int CountToday(const Call& call, std::string_view beginning);       // done under names that begin like this

}
