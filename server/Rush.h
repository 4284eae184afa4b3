// A rush of simulated players into the plaza of a stand-in server on this machine, to see what it bears.
#pragma once

#include <string>

namespace standin {

// Prints what was measured; false when the server can't be reached or somebody was turned away.
bool Rush(int players, int seconds, const std::string& address);

}
