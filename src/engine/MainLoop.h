// The loop of the window that Screen opened.
#pragma once

namespace MainLoop {
// Plays until the game quits: hands touches and keys to the game, steps it 60 times a second and draws. Minimising
// pauses the game, and so does a computer that sleeps.
void Run();
// One drawn frame outside Run, for scripts; the window stays alive meanwhile.
void Show();
}
