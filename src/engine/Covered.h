// Laws of the screens: where a button is seen, it answers; and nobody taps the room through a sign.
#pragma once

#include "engine/Component.h"
#include "engine/Types.h"

#include <array>
#include <string>
#include <vector>

// Lies unseen on a button on purpose, and does in its place what its tap should do.
class StandsIn : public Component {
public:
    FIELDS(StandsIn)
};

namespace Picking {
struct CoveredButton {
    std::string button, cover;                   // paths
    std::array<Vec2, 4> buttonAt, coverAt;       // corners on the screen
    bool operator==(const CoveredButton&) const = default;
};
// What breaks it: buttons with something unseen on them that takes their taps, unless they can be scrolled out from under it.
// The driver asks before each touch, and again a step later: what has moved meanwhile is on its way.
std::vector<CoveredButton> Covered();
std::vector<std::string> LetThrough();           // papers of the interface through which a finger reaches the world; tests ask
}
