// What else can be asked of the phone's system: to let the game rest or end. The player's way out is MainManager's, which
// saves first.
#pragma once

#include "engine/Game.h"
#include "engine/Input.h"
#include "engine/Time.h"

namespace Velmora::Android {
class AndroidManager {
public:
    static constexpr float WaitTime = 1;
    // For who asks each frame whether a key is held: yes once a second at most.
    static bool AndroidButton(Key key) {
        waitTime += waitTime < WaitTime ? Time::delta() : 0;
        const bool held = waitTime >= WaitTime && Input::Held(key);
        waitTime = held ? 0 : waitTime;
        return held;
    }

private:
    inline static float waitTime = 0;
};

class AndroidCommandManager {
public:
    static void OnPause() { Game::Pause(); }
    static void OnDestroy() { Game::Quit(); }
    [[maybe_unused]] static void Exit() { Game::Quit(); }
    [[maybe_unused]] static void KillProcess() { Game::Quit(); }
};
}
