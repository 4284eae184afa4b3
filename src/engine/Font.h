// The fonts that texts are written in, and their letters as pictures. Only TextLayout and Label use it.
#pragma once

#include "engine/Types.h"

#include <cstdint>
#include <string>
#include <string_view>

class Texture;

namespace Fonts {
// The language of the game's texts, as texts.csv names it: it decides which font a whole text is written in.
void language(const std::string& name);
const std::string& language();

// A letter as a font has it. Measuring needs no window and does not depend on the size in pixels.
struct Glyph {
    int font = 0;
    unsigned index = 0;
    float advance = 0;               // a share of the text's size
    char32_t letter = 0;
};
// Of the present language; a text without Chinese and Japanese letters, like "12,480", looks the same in all of them.
int FontFor(int weight, std::string_view text);
Glyph Find(int font, char32_t letter);                     // from another font, when this one lacks it
float Kerning(const Glyph& left, const Glyph& right);      // a share of the size

// A letter drawn at a size in pixels, white, with an optional edge around it that replaces the letter itself.
struct Drawn {
    Texture* texture = nullptr;      // none: a blank
    int x = 0, y = 0, width = 0, height = 0;               // in the texture
    int left = 0, top = 0;           // from the pen on the base line to the upper left corner; y up
};
// `shift` moves the letter right by quarters of a pixel, so that letters keep their distances.
const Drawn& Draw(const Glyph& glyph, float pixels, float edge, int shift);
// Grows when drawn letters have been thrown away, because there were too many: texts then draw theirs again.
int generation();
void MakeRoom();                     // before a picture is put together
}
