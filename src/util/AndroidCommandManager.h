// What else can be asked of the phone's system: to let the game rest or end. The player's way out is MainManager's, which
// saves first.
#pragma once

#include "engine/Game.h"

namespace Velmora::Android {
class AndroidCommandManager {
public:
    static void OnPause() { Game::Pause(); }
    static void OnDestroy() { Game::Quit(); }
    static void Exit() { Game::Quit(); }
    static void KillProcess() { Game::Quit(); }
};
}
