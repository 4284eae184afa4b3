// What a player must have reached before something opens. The content's builder reads these numbers in the code, as it reads the
// keys of texts: one that nobody can reach stops the build.
#pragma once

namespace Need {
constexpr int StarLevel(int level) { return level; }       // of the map's stars
constexpr int HomeLevel(int level) { return level; }
constexpr int Stage(int stage) { return stage; }           // of the main map
}
