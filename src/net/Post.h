// What every form says about this version of the game.
#pragma once

#include "engine/Numbers.h"

namespace Velmora::Scenic::WWW::Json {
class Post {
public:
    static constexpr int AppVerCode = 109;       // sent with the player's state; also rules which delivered rows are used
    inline static int appVer = 9;                // raised by newer stages
    static std::string AppVer() { return NumberText(appVer); }
};
}
