// Pixels in memory: red, green, blue and alpha, a byte each, row by row from the upper left.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

struct Image {
    int width = 0, height = 0;
    std::vector<std::uint8_t> pixels;

    Image() = default;
    Image(int width, int height) : width(width), height(height), pixels(std::size_t(width) * height * 4) {}

    // PNG, JPEG or lossless WebP; none for anything else, for one that takes more than 32 MB or that no device has a texture for.
    static std::optional<Image> Decode(std::string_view bytes);
    static std::optional<std::pair<int, int>> SizeOf(std::string_view bytes);     // as Decode would make it; the start will do
    std::string Png() const;                                       // "" when there are no pixels
    bool SavePng(const std::string& path) const;                   // the file appears whole or not at all
    const std::uint8_t* At(int x, int y) const { return &pixels[(std::size_t(y) * width + x) * 4]; }
};
