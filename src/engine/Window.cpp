/*
 * Drives the game: each round takes the waiting SDL events, draws, runs the steps that are due and
 * then resumes the routines that wait for the end of a frame. Steps and drawn frames are counted
 * apart, so a round may have no step or several.
 */
#include "engine/Window.h"

#include "engine/Game.h"
#include "engine/Input.h"
#include "engine/Pace.h"
#include "engine/Screen.h"
#include "engine/World.h"

#include <SDL.h>

namespace {
void Take(const SDL_Event& event) {
    switch (event.type) {
    case SDL_QUIT: Game::Close(); break;
    case SDL_WINDOWEVENT:
        if (event.window.event == SDL_WINDOWEVENT_MINIMIZED || event.window.event == SDL_WINDOWEVENT_HIDDEN) {
            Game::Pause();
        } else if (event.window.event == SDL_WINDOWEVENT_RESTORED || event.window.event == SDL_WINDOWEVENT_SHOWN) {
            Game::Resume();
        }
        break;
    default: Input::Take(event);
    }
}

double ScreenRate() {
    // Zeroed first, so the rate is 0 if SDL can't tell the mode.
    SDL_DisplayMode mode{};
    SDL_GetCurrentDisplayMode(0, &mode);
    return Screen::waitsForDisplay() ? mode.refresh_rate : 0;
}
}

namespace Window {
void Show() {
    for (SDL_Event event; SDL_PollEvent(&event);) {
        Take(event);
    }
    Screen::Show();
}

void Run() {
    Pace pace;
    pace.screenRate(ScreenRate());
    Uint64 last = SDL_GetPerformanceCounter();
    while (!Game::quitting()) {
        Show();
        Uint64 now = SDL_GetPerformanceCounter();
        for (int steps = pace.Steps(double(now - last) / double(SDL_GetPerformanceFrequency())); steps > 0; steps--) {
            Game::Step();
        }
        World::RunEndOfFrame();
        last = now;
        if (!Screen::waitsForDisplay() || Game::paused()) {
            // Nothing else holds the loop back here; without the pause it would keep a processor
            // core busy.
            SDL_Delay(4);
        }
    }
}
}
