// Pictures are decoded beside the game; other tests wait for them without a word.
#pragma once

#include "Game.h"

#include "engine/Screen.h"

#include <unistd.h>

#include <functional>

// At most so many steps, each drawn, until that holds; says whether it does. The clocks stand meanwhile, so that nothing goes on
// only because a busy machine took long.
inline bool StepsWhileDecoding(int most, const std::function<bool()>& holds) {
    Clock::Release();
    const double stands = Clock::realSeconds();
    for (; most > 0 && !holds(); most--) {
        Steps(1);
        Screen::Show();
        usleep(50'000);                                  // for those who decode
        Clock::Advance(TimeSpan::Seconds(stands - Clock::realSeconds()));
    }
    return holds();
}
