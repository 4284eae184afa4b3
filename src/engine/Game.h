// The running game: one step of its logic in the order that every rule relies on, pause and resume, and the way out.
// The window's loop, the driver and the tests all go through here.
#pragma once

#include <functional>

namespace Game {
void Step();                     // nothing happens while the game is paused

// They strictly alternate: a second call of one kind does nothing.
void Pause();
void Resume();
bool paused();
// So much time has passed between two frames, though nobody has paused the game: the computer slept. That was a pause, too.
void Slept(double seconds);

// Closing the window asks the game to end in its own way, which ends with Quit. Where nothing is set, it just quits.
void onClose(std::function<void()> wayOut);
void Close();
void Quit();                     // the program ends after this step
bool quitting();
void HearSignals();              // Ctrl+C, a closed terminal and "kill" close it in its own way, too
}
