// Laws of the screens: where a button is seen, it answers; and nobody taps the room through a sign.
#pragma once

#include <string>
#include <vector>

namespace Picking {
// What breaks it: buttons with something unseen on them that takes their taps. The driver asks before each touch.
std::vector<std::string> Covered();
std::vector<std::string> LetThrough();           // papers of the interface through which a finger reaches the world; tests ask
}
