// A law of all screens: where a button is seen, it answers.
#pragma once

#include <string>
#include <vector>

namespace Picking {
// What breaks it: buttons with something unseen on them that takes their taps. The driver asks before each touch.
std::vector<std::string> Covered();
}
