// Short ways to a state that a player needs days for: how tests and scripts try a feature in a line.
#pragma once

#include "data/RewardCategory.h"
#include "engine/Clock.h"

namespace Trials {
void Give(RewardCategory category, int id, int count = 1);     // as a reward of the game
void Stars(int stages, int stars);                             // the first so many stages are won with so many stars each
void HomeLevel(int level);                                     // with just the experience that it takes
void Later(int hours);                                         // so much time passes, here and at the stand-in server
void Night(int minutes);                                       // the same while the game sleeps: it is paused, then resumed
void Date(DateTime now);                                       // it is then, at both
void Move(int count);                                          // moves that the puzzle hints at, while it goes on
void ShutWindows();                                            // what opens by itself, by the key Back, until nothing comes any more
void WatchWindows();                                           // from now on it is an error when one opens by itself over another
void AddCommands();                                            // the same for scripts
}
