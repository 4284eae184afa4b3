// What the handlers of the endpoints share; each EndpointsX.cpp holds those of one subject and their table.
#pragma once

#include "server/Call.h"

#include <map>

namespace standin {

extern const std::map<std::string_view, Handler> stateEndpoints, accountEndpoints, playEndpoints;

std::string UserName(const Player& player);
std::int64_t IconId(const Player& player);          // the favourite cat, 1 when none was chosen
// The player goes on with the device that asks.
void MoveHere(Call& call, const Player& player);

}
