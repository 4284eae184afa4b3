// The window that shows the game, or a picture of the same size where there is no screen. Canvas draws into it.
#pragma once

struct SDL_Renderer;
struct SDL_Window;

namespace Window {
// False, with a line in the log, when there is no display to open it on.
bool Open();
// Draws into memory instead; so does a game that never opened a window, tests among them.
void OpenOffscreen(int width, int height);
SDL_Renderer* renderer();
bool offscreen();

// Plays until the game quits: hands touches and keys to the game, steps it 60 times a second and draws. Minimising
// pauses the game.
void Run();
// One drawn frame outside Run, for scripts; the window stays alive meanwhile.
void Show();
}
