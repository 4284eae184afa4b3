#include "engine/Image.h"

#include "engine/Files.h"

#include <SDL_image.h>

#include <cstring>

std::optional<Image> Image::Decode(std::string_view bytes) {
    SDL_RWops* stream = bytes.empty() ? nullptr : SDL_RWFromConstMem(bytes.data(), int(bytes.size()));
    SDL_Surface* read = stream ? IMG_Load_RW(stream, 1) : nullptr;
    SDL_Surface* converted = read ? SDL_ConvertSurfaceFormat(read, SDL_PIXELFORMAT_RGBA32, 0) : nullptr;
    SDL_FreeSurface(read);
    if (!converted) {
        return {};
    }
    Image image(converted->w, converted->h);
    for (int y = 0; y < image.height; y++) {
        std::memcpy(&image.pixels[std::size_t(y) * image.width * 4],
                    static_cast<const char*>(converted->pixels) + std::ptrdiff_t(y) * converted->pitch,
                    std::size_t(image.width) * 4);
    }
    SDL_FreeSurface(converted);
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
