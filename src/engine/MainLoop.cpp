/*
 * Turns elapsed time into game steps and pictures. Each turn of Run asks Pace how many steps are
 * due, takes the waiting events, steps the game and then draws, or sleeps briefly if the game is
 * paused or no step was due. Window events can pause or resume the game; input goes on to Input.
 */
#include "engine/MainLoop.h"

#include "engine/Clock.h"
#include "engine/Game.h"
#include "engine/Input.h"
#include "engine/Pace.h"
#include "engine/Screen.h"
#include "engine/World.h"

#include <SDL.h>

#include <utility>

namespace {
constexpr double kLongestFrame = 10;         // seconds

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

void TakeEvents() {
    for (SDL_Event event; SDL_PollEvent(&event);) {
        Take(event);
    }
}

double ScreenRate() {
    // Zeroed first, so that a failed query leaves a rate of 0, the same as for a screen that isn't
    // waited for.
    SDL_DisplayMode mode{};
    SDL_GetCurrentDisplayMode(0, &mode);
    return Screen::waitsForDisplay() ? mode.refresh_rate : 0;
}
}

namespace MainLoop {
void Show() {
    TakeEvents();
    if (!Game::paused()) {
        Screen::Show();
    }
}

void Run() {
    Pace pace;
    pace.screenRate(ScreenRate());
    const double second = double(SDL_GetPerformanceFrequency());
    Uint64 last = SDL_GetPerformanceCounter();
    double seen = Clock::realSeconds();      // which goes on while the computer sleeps
    while (!Game::quitting()) {
        Uint64 now = SDL_GetPerformanceCounter();
        int steps = pace.Steps(double(now - last) / second);
        last = now;
        // `seen` moves on every turn, so `away` is the length of one turn by the real clock: 12
        // seconds are reported, 10 are not.
        if (const double away = Clock::realSeconds() - std::exchange(seen, Clock::realSeconds()); away > kLongestFrame) {
            Game::Slept(away);
        }
        TakeEvents();                    // before the steps: a touch shows in the very next picture
        // A step may quit the game; the steps still due are then dropped.
        for (int i = 0; i < steps && !Game::quitting(); i++) {
            Game::Step();
        }
        if (Game::paused()) {
            SDL_Delay(20);
        } else if (steps == 0) {         // a screen that is faster than the game has nothing new to show in between
            SDL_Delay(1);
        } else {
            Screen::Show();
            World::RunEndOfFrame();
        }
    }
}
}
