#include "engine/Image.h"

#include "engine/Files.h"

#include <SDL_image.h>

#include <utility>

std::optional<Image> Image::Decode(std::string_view bytes) {
    SDL_RWops* stream = bytes.empty() ? nullptr : SDL_RWFromConstMem(bytes.data(), int(bytes.size()));
    SDL_Surface* read = stream ? IMG_Load_RW(stream, 1) : nullptr;
    if (read && (SDL_ISPIXELFORMAT_INDEXED(read->format->format) || SDL_HasColorKey(read))) {
        SDL_Surface* colored = SDL_ConvertSurfaceFormat(read, SDL_PIXELFORMAT_RGBA32, 0);
        SDL_FreeSurface(std::exchange(read, colored));
    }
    if (!read) {
        return {};
    }
    Image image(read->w, read->h);
    SDL_ConvertPixels(read->w, read->h, read->format->format, read->pixels, read->pitch, SDL_PIXELFORMAT_RGBA32,
                      image.pixels.data(), read->w * 4);
    SDL_FreeSurface(read);
    return image;
}

std::string Image::Png() const {
    if (pixels.empty()) {
        return "";
    }
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(const_cast<std::uint8_t*>(pixels.data()), width, height, 32,
                                                              width * 4, SDL_PIXELFORMAT_RGBA32);
    std::string bytes(pixels.size() + pixels.size() / 100 + 4096, '\0');       // no PNG is larger than that
    SDL_RWops* stream = SDL_RWFromMem(bytes.data(), int(bytes.size()));
    bool written = IMG_SavePNG_RW(surface, stream, 0) == 0;
    bytes.resize(written ? std::size_t(SDL_RWtell(stream)) : 0);
    SDL_RWclose(stream);
    SDL_FreeSurface(surface);
    return bytes;
}

bool Image::SavePng(const std::string& path) const {
    std::string bytes = Png();
    return !bytes.empty() && Files::Write(path, bytes);
}
