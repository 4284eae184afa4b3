#include "engine/Window.h"

#include "engine/Game.h"
#include "engine/Log.h"
#include "engine/Pace.h"
#include "engine/Screen.h"
#include "engine/Types.h"
#include "engine/World.h"

#include <SDL.h>

#include <algorithm>
#include <string>

namespace {
SDL_Window* window = nullptr;
SDL_Renderer* drawing = nullptr;
bool hidden = false, vsync = false;

void Make(const char* title, int width, int height, Uint32 flags) {
    SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
    window = SDL_CreateWindow(title, SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height, flags);
    drawing = window ? SDL_CreateRenderer(window, -1, hidden ? 0 : SDL_RENDERER_PRESENTVSYNC) : nullptr;
    if (!drawing) {
        Log::Error(std::string("there is nothing to draw with: ") + SDL_GetError());
        return;
    }
    SDL_RendererInfo info{};
    SDL_GetRendererInfo(drawing, &info);
    vsync = info.flags & SDL_RENDERER_PRESENTVSYNC;
}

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
    default: break;
    }
}

double ScreenRate() {
    SDL_DisplayMode mode{};
    SDL_GetCurrentDisplayMode(std::max(0, SDL_GetWindowDisplayIndex(window)), &mode);
    return vsync ? mode.refresh_rate : 0;
}
}

namespace Window {
bool Open() {
    bool started = SDL_Init(SDL_INIT_VIDEO) == 0;
    const std::string driver = started ? SDL_GetCurrentVideoDriver() : "";
    if (driver.empty() || driver == "offscreen" || driver == "dummy" || driver == "evdev") {
        Log::Warning("There is no display to open a window on. --offscreen plays without one.");
        return false;
    }
    SDL_DisableScreenSaver();
    SDL_Rect free{0, 0, 480, 800};
    SDL_GetDisplayUsableBounds(0, &free);
    int height = std::clamp(free.h * 9 / 10, 400, 1200);
    Make("Purrloft", int(float(height) * kScreenWidth / kScreenHeight), height,
         SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    return drawing != nullptr;
}

void OpenOffscreen(int width, int height) {
    hidden = true;
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    if (SDL_Init(SDL_INIT_VIDEO) != 0) {
        Log::Error(std::string("drawing can't begin: ") + SDL_GetError());
        return;
    }
    Make("Purrloft", width, height, SDL_WINDOW_HIDDEN);
}
SDL_Renderer* renderer() {
    if (!window) {
        OpenOffscreen(int(kScreenWidth), int(kScreenHeight));
    }
    return drawing;
}
bool offscreen() { return hidden; }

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
        if (!vsync || Game::paused()) {
            SDL_Delay(4);
        }
    }
}
}
