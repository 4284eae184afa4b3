#include "engine/Screen.h"

#include "engine/Canvas.h"
#include "engine/Drawing.h"
#include "engine/Log.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>

namespace {
// They live until the process ends: some graphics drivers lose memory when they are closed.
SDL_Window* window = nullptr;
SDL_Renderer* drawing = nullptr;

void Make(const char* title, int width, int height, Uint32 windowFlags, Uint32 drawingFlags) {
    window = SDL_CreateWindow(title, SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height, windowFlags);
    drawing = window ? SDL_CreateRenderer(window, -1, drawingFlags) : nullptr;
    if (!drawing) {
        Log::Error(std::string("there is nothing to draw with: ") + SDL_GetError());
    }
}
SDL_Renderer* Renderer() {
    if (!window) {
        Screen::OpenOffscreen();
    }
    return drawing;
}

// Where the screen lies in the window's picture, in pixels.
struct Area {
    int x = 0, y = 0, width = 0, height = 0;
    float scale = 1;
};
Area Letterbox(SDL_Renderer* renderer) {
    int width = int(kScreenWidth), height = int(kScreenHeight);
    SDL_GetRendererOutputSize(renderer, &width, &height);
    Area area;
    area.scale = std::min(float(width) / kScreenWidth, float(height) / kScreenHeight);
    area.width = int(std::lround(kScreenWidth * area.scale));
    area.height = int(std::lround(kScreenHeight * area.scale));
    area.x = (width - area.width) / 2;
    area.y = (height - area.height) / 2;
    return area;
}
Canvas& Shared() {                    // its memory is used again for each picture
    static Canvas canvas;
    return canvas;
}
}

bool Screen::Open(const char* title) {
    const std::string driver = SDL_InitSubSystem(SDL_INIT_VIDEO) == 0 ? SDL_GetCurrentVideoDriver() : "";
    if (driver.empty() || driver == "offscreen" || driver == "dummy" || driver == "evdev") {
        Log::Warning("There is no display to open a window on. --offscreen plays without one.");
        return false;
    }
    SDL_Rect free{0, 0, int(kScreenWidth), int(kScreenHeight)};
    SDL_GetDisplayUsableBounds(0, &free);
    int height = std::clamp(free.h * 9 / 10, 400, 1200);
    Make(title, int(float(height) * kScreenWidth / kScreenHeight), height, SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI,
         SDL_RENDERER_PRESENTVSYNC);
    return drawing;
}
void Screen::OpenOffscreen(int width, int height) {
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    SDL_InitSubSystem(SDL_INIT_VIDEO);
    Make("", width, height, SDL_WINDOW_HIDDEN, 0);
}
bool Screen::waitsForDisplay() {
    SDL_RendererInfo info{};
    return drawing && SDL_GetRendererInfo(drawing, &info) == 0 && (info.flags & SDL_RENDERER_PRESENTVSYNC);
}

void Screen::Hide() {
    if (window) {
        SDL_HideWindow(window);
    }
}

void Screen::Show() {
    SDL_Renderer* renderer = Renderer();
    if (!renderer) {
        return;
    }
    Area area = Letterbox(renderer);
    Canvas& canvas = Shared();
    canvas.Start();
    canvas.still = false;
    canvas.scale = area.scale;
    canvas.origin = {0, float(area.height)};
    Drawing::Paint(canvas);
    SDL_SetRenderDrawColor(renderer, 0x4a, 0x34, 0x26, 255);
    SDL_RenderClear(renderer);
    SDL_Rect inside{area.x, area.y, area.width, area.height};
    SDL_RenderSetViewport(renderer, &inside);
    SDL_SetRenderDrawColor(renderer, 0, 0, 0, 255);
    SDL_RenderFillRect(renderer, nullptr);
    canvas.HandOver(renderer);
    SDL_RenderSetViewport(renderer, nullptr);
    SDL_RenderPresent(renderer);
}

float Screen::pixelsPerUnit() {
    SDL_Renderer* renderer = Renderer();
    return renderer ? Letterbox(renderer).scale : 1;
}

Image Screen::Capture(Rect part, int width, int height) {
    SDL_Renderer* renderer = Renderer();
    if (width <= 0 || height <= 0) {
        width = int(part.width * pixelsPerUnit());
        height = int(part.height * pixelsPerUnit());
    }
    if (!renderer || width <= 0 || height <= 0) {
        return {};
    }
    SDL_Texture* target = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_TARGET, width, height);
    if (!target || SDL_SetRenderTarget(renderer, target) != 0) {
        Log::Error(std::string("cannot take a picture of the screen: ") + SDL_GetError());
        SDL_DestroyTexture(target);
        return {};
    }
    Canvas& canvas = Shared();
    canvas.Start();
    canvas.still = true;
    canvas.scale = float(height) / part.height;
    canvas.origin = {-part.x * canvas.scale, (part.y + part.height) * canvas.scale};
    Drawing::Paint(canvas);
    SDL_SetRenderDrawColor(renderer, 0, 0, 0, 255);
    SDL_RenderClear(renderer);
    canvas.HandOver(renderer);
    Image image(width, height);
    bool read = SDL_RenderReadPixels(renderer, nullptr, SDL_PIXELFORMAT_RGBA32, image.pixels.data(), width * 4) == 0;
    SDL_SetRenderTarget(renderer, nullptr);
    SDL_DestroyTexture(target);
    if (!read) {
        Log::Error(std::string("cannot read the picture of the screen: ") + SDL_GetError());
        return {};
    }
    return image;
}
