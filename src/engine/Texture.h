// Pixels on the graphics card. They are decoded and sent there at the first drawing: beside the game, so that no frame
// waits for them; only while the clock is held (tests, scripts) every frame is complete. Used by Canvas and by whoever
// makes pictures; the game itself only knows pictures.
#pragma once

#include "engine/Image.h"

#include <functional>
#include <future>
#include <memory>

struct SDL_Renderer;
struct SDL_Texture;

class Texture {
public:
    Texture(int width, int height, std::function<Image()> decode)
        : width(width), height(height), decode(std::move(decode)) {}
    explicit Texture(Image image);
    Texture(const Texture&) = delete;
    ~Texture();

    int width, height;

    // A texture that changes while it is shown: write into `pixels`, then say which part is new.
    static std::shared_ptr<Texture> Changing(int width, int height);
    Image pixels;
    void Changed(int x, int y, int changedWidth, int changedHeight);

    // None while it is decoded, unless `complete` waits for it, and when its file was broken.
    SDL_Texture* OnCard(SDL_Renderer* renderer, bool complete = false);

private:
    bool Decoded(bool wait);                             // its pixels are there
    std::function<Image()> decode;
    std::future<Image> coming;
    SDL_Texture* card = nullptr;
    bool changing = false, broken = false;
    int changedLeft = 0, changedTop = 0, changedRight = 0, changedBottom = 0;
};
