// Puts the letters of a text in their places: lines, colours, alignment. Everything is in design units; it needs no
// window, and a text measures the same on every screen. Labels use it, and whoever must know how much room a text takes.
#pragma once

#include "engine/Font.h"
#include "engine/Reflect.h"

#include <optional>
#include <string>
#include <vector>

ENUM(Align, Left, Center, Right)

struct TextStyle {
    float size = 24;
    int weight = 700;                // 500, 700 or 800
    bool codes = true;               // "[ff8f7a]" colours what follows, "[-]" goes back; false: shown as they stand
    float width = 0;                 // lines are broken to fit; 0: only where the text says so
    float height = 0;                // only for `shrink`
    int maxLines = 0;                // 0: any number; what does not fit is left out, and "…" says so
    bool shrink = false;             // makes the letters smaller until all of it fits, down to a third
    Align align = Align::Left;
    float letterSpacing = 0, lineSpacing = 0;
    bool operator==(const TextStyle&) const = default;
};

struct TextLayout {
    struct Letter {
        Fonts::Glyph glyph;
        Vec2 at;                                 // its pen on the base line, from the upper left corner; y up
        std::optional<Color> color;              // of a colour code
    };
    std::vector<Letter> letters;                 // blanks are left out
    Vec2 printed{0, 0};                          // the size of what is written
    float size = 0;                              // of the letters, after shrinking
    int lines = 0;
};
TextLayout LayOut(const std::string& text, const TextStyle& style);
