/*
 * Chooses fonts for texts, measures letters and draws them into shared texture pages, using
 * FreeType for outlines and HarfBuzz for kerning. FontFor picks a font for a whole text, Find
 * turns each letter into a Glyph of that font or a substitute, Kerning corrects the distance of
 * two glyphs, and Draw returns the picture. Answers are cached: measurements for good within each
 * font, pictures until MakeRoom drops them together with their pages. Font numbers are positions
 * in the list that All() builds once, so its order and length must not change afterwards.
 */
#include "engine/Font.h"

#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Reflect.h"
#include "engine/Texture.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_ADVANCES_H
#include FT_GLYPH_H
#include FT_OUTLINE_H
#include FT_STROKER_H
#include <hb-ft.h>

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <unordered_map>

namespace {
struct Row {
    std::string family, file;
    int weight = 400, face = 0;
    std::vector<std::string> languages;
    FIELDS(Row, family, file, weight, face, languages)
};

struct Font {
    Row row;
    FT_Face face = nullptr;
    hb_font_t* shaper = nullptr;
    // Set at the first attempt to open the file, whether it worked or not, so a broken font is
    // logged once and not tried for each letter.
    bool tried = false;
    // What Find answered when it started from this font; the glyph may name another font.
    std::unordered_map<char32_t, Fonts::Glyph> letters;
    // The left letter in the upper 32 bits, the right one in the lower.
    std::unordered_map<std::uint64_t, float> kerning;
};

std::string presentLanguage = "Japanese";

FT_Library Library() {
    static FT_Library library = [] {
        FT_Library made = nullptr;
        FT_Init_FreeType(&made);
        return made;
    }();
    return library;
}

// At least one. Kept until the process ends, like the libraries that they belong to.
std::vector<Font>& All() {
    static std::vector<Font>& fonts = *new std::vector<Font>([] {
        std::vector<Row> rows;
        std::string path = Files::contentFolder() + "/fonts/fonts.json";
        try {
            auto text = Files::Read(path);
            FromJson(Json::Parse(text ? *text : "[]"), rows);
        } catch (const std::exception& error) {
            Log::Error(path + ": " + error.what());
        }
        std::vector<Font> made(rows.size());
        for (std::size_t i = 0; i < rows.size(); i++) {
            made[i].row = std::move(rows[i]);
        }
        if (made.empty()) {
            Log::Error("there are no fonts; texts stay blank");
            // A placeholder that counts as tried is never opened: its face stays null and its
            // letters blank, while FontFor can still rely on fonts.front().
            made.emplace_back().tried = true;
        }
        return made;
    }());
    return fonts;
}

// A font's file is opened when the first of its letters is asked for.
FT_Face Open(Font& font) {
    if (!font.tried) {
        font.tried = true;
        std::string path = Files::contentFolder() + "/fonts/" + font.row.file;
        if (FT_New_Face(Library(), path.c_str(), font.row.face, &font.face) != 0) {
            Log::Error("cannot read the font " + path);
            font.face = nullptr;
        } else {
            hb_face_t* face = hb_ft_face_create_referenced(font.face);
            font.shaper = hb_font_create(face);              // measures in the font's own units
            // Gives back only our own reference; the hb_font_t holds another one.
            hb_face_destroy(face);
        }
    }
    return font.face;
}

bool Speaks(const Row& row, const std::string& language) {
    return std::find(row.languages.begin(), row.languages.end(), language) != row.languages.end();
}

// ------------------------------------------------------------------------------------------------- letters as pictures

constexpr int kPage = 1024;                      // pixels a side
constexpr std::size_t kMostPages = 12;

struct Key {
    int font;
    unsigned index;
    int pixels, edge, shift;                     // 64ths, 64ths, quarters
    bool operator==(const Key&) const = default;
};
// Folds the fields in one after the other. The shift brings high bits down, because the
// multiplication carries changes only upwards.
struct KeyHash {
    std::size_t operator()(const Key& key) const {
        std::uint64_t mixed = key.index;
        for (int part : {key.font, key.pixels, key.edge, key.shift}) {
            mixed = (mixed ^ std::uint64_t(part)) * 0x9e3779b97f4a7c15u;
            mixed ^= mixed >> 29;
        }
        return mixed;
    }
};
// Each picture points into a page by raw pointer, so this map and the pages have to be emptied
// together.
std::unordered_map<Key, Fonts::Drawn, KeyHash> drawn;
std::vector<std::shared_ptr<Texture>> pages;
int rowX = 0, rowY = 0, rowHeight = 0;           // where the next letter goes on the last page
int drawnGeneration = 0;

// Fills the last page in rows from left to right, each as high as its highest letter; earlier
// pages are not returned to. A free pixel between letters keeps neighbours from showing when the
// texture is sampled between pixels.
void Place(Fonts::Drawn& letter, const FT_Bitmap& bitmap) {
    constexpr int gap = 1;
    // Anything larger is cut off at 1,022 pixels, which just fits: 1 + 1,022 + 1 = 1,024.
    letter.width = std::min(int(bitmap.width), kPage - 2 * gap);
    letter.height = std::min(int(bitmap.rows), kPage - 2 * gap);
    // With rowX at 1,000, a letter 40 wide would end at 1,041 and so opens a new row.
    if (rowX + letter.width + gap > kPage) {
        rowX = gap;
        rowY += rowHeight + gap;
        rowHeight = 0;
    }
    // Tested after the change of row, since the new row may itself lie too low. The first letter
    // of all gets its page and its starting position here as well.
    if (pages.empty() || rowY + letter.height + gap > kPage) {
        pages.push_back(Texture::Changing(kPage, kPage));
        Image& page = pages.back()->pixels;
        for (std::size_t i = 0; i < page.pixels.size(); i += 4) {
            // The whole page is white from the start; letters write only the fourth byte of a
            // pixel, its opacity.
            page.pixels[i] = page.pixels[i + 1] = page.pixels[i + 2] = 255;
        }
        rowX = rowY = gap;
        rowHeight = 0;
    }
    letter.texture = pages.back().get();
    letter.x = rowX;
    letter.y = rowY;
    rowX += letter.width + gap;
    rowHeight = std::max(rowHeight, letter.height);
    Image& page = letter.texture->pixels;
    for (int y = 0; y < letter.height; y++) {
        for (int x = 0; x < letter.width; x++) {
            // For x = 1, y = 1 this is byte (1 * 1024 + 1) * 4 + 3 = 4,103. The bitmap's rows are
            // stepped by pitch, which may be more than its width.
            page.pixels[(std::size_t(letter.y + y) * kPage + std::size_t(letter.x + x)) * 4 + 3] =
                bitmap.buffer[y * bitmap.pitch + x];
        }
    }
    letter.texture->Changed(letter.x, letter.y, letter.width, letter.height);
}

// Returns a blank without a texture when the font or the glyph can't be loaded, and also for
// letters without ink, such as a space.
Fonts::Drawn Rasterise(const Key& key) {
    Fonts::Drawn letter;
    FT_Face face = Open(All()[std::size_t(key.font)]);
    FT_Glyph glyph = nullptr;
    // At 72 dots per inch a point is a pixel, so the 64ths of a pixel can be passed on unchanged.
    // Bitmaps in the font are passed over because the stroker needs an outline.
    if (!face || FT_Set_Char_Size(face, 0, key.pixels, 72, 72) != 0 ||
        FT_Load_Glyph(face, key.index, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) != 0 ||
        FT_Get_Glyph(face->glyph, &glyph) != 0) {
        return letter;
    }
    if (key.edge > 0) {
        static FT_Stroker stroker = [] {
            FT_Stroker made = nullptr;
            FT_Stroker_New(Library(), &made);
            return made;
        }();
        FT_Stroker_Set(stroker, key.edge, FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
        // Takes the outer border only and puts it in the place of the glyph, freeing the old one.
        FT_Glyph_StrokeBorder(&glyph, stroker, false, true);
    }
    // A quarter of a pixel is 16 of FreeType's 64ths; a shift of 2 moves by 32, half a pixel.
    FT_Vector move{key.shift * 16, 0};
    // On success the outline is freed and glyph becomes a bitmap glyph, which makes the cast below
    // valid. FT_Done_Glyph frees whichever of the two is left.
    if (FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, &move, true) == 0) {
        auto* picture = reinterpret_cast<FT_BitmapGlyph>(glyph);
        if (picture->bitmap.width && picture->bitmap.rows) {
            Place(letter, picture->bitmap);
            letter.left = picture->left;
            letter.top = picture->top;
        }
    }
    FT_Done_Glyph(glyph);
    return letter;
}
}

// -------------------------------------------------------------------------------------------------- choosing and sizes

void Fonts::language(const std::string& name) { presentLanguage = name; }
const std::string& Fonts::language() { return presentLanguage; }

// The first language of the first font serves texts without such letters, so "12,480" gets the
// same font in each language.
int Fonts::FontFor(int weight, std::string_view text) {
    auto& fonts = All();
    // Everything from U+3000 on begins with such a byte.
    const bool own = std::any_of(text.begin(), text.end(), [](char byte) { return static_cast<unsigned char>(byte) >= 0xe3; });
    const auto& common = fonts.front().row.languages;
    const std::string& language = own || common.empty() ? presentLanguage : common.front();
    int best = 0, bestDistance = 1 << 20;
    for (std::size_t i = 0; i < fonts.size(); i++) {
        // The 10,000 puts language before weight: for weight 700, a font of 400 that speaks the
        // language is 300 away, one of 700 that doesn't is 10,000. At a tie the earlier font wins.
        int distance = std::abs(fonts[i].row.weight - weight) + (Speaks(fonts[i].row, language) ? 0 : 10000);
        if (distance < bestDistance) {
            best = int(i);
            bestDistance = distance;
        }
    }
    return best;
}

// The result is kept under the font that was asked, even when another one supplied the letter, so
// the search runs once per font and letter.
Fonts::Glyph Fonts::Find(int first, char32_t letter) {
    auto& fonts = All();
    auto [known, isNew] = fonts[std::size_t(first)].letters.try_emplace(letter);
    if (!isNew) {
        return known->second;
    }
    // The font itself, then the others that speak one of its languages, then any other.
    std::vector<int> order(fonts.size());
    for (std::size_t i = 0; i < order.size(); i++) {
        order[i] = int(i);
    }
    const Row& own = fonts[std::size_t(first)].row;
    auto distance = [&](int other) {
        const Row& row = fonts[std::size_t(other)].row;
        bool near = std::any_of(own.languages.begin(), own.languages.end(),
                                [&](const std::string& language) { return Speaks(row, language); });
        // The -1 keeps the asked font in front of others that share its weight and languages.
        return other == first ? -1 : std::abs(row.weight - own.weight) + (near ? 0 : 10000);
    };
    std::stable_sort(order.begin(), order.end(), [&](int a, int b) { return distance(a) < distance(b); });
    Glyph found;
    for (int candidate : order) {
        FT_Face face = Open(fonts[std::size_t(candidate)]);
        unsigned index = face ? FT_Get_Char_Index(face, letter) : 0;
        // Index 0 is the font's sign for a missing letter. It is noted for the first font but the
        // search goes on; a later font that has the letter replaces it, otherwise it stays.
        if (face && (index || candidate == first)) {
            FT_Fixed advance = 0;
            // Unscaled, the advance comes in font units: 500 of 1,000 per em gives 0.5 of the
            // text's size.
            FT_Get_Advance(face, index, FT_LOAD_NO_SCALE, &advance);
            found = {candidate, index, float(advance) / float(face->units_per_EM), letter};
            if (index) {
                break;
            }
        }
    }
    return known->second = found;
}

// The difference between the left letter's advance in front of the right one and its advance
// alone. At 1,000 units per em, 560 in the pair against 600 alone gives -0.04. Glyphs of different
// fonts get 0.
float Fonts::Kerning(const Glyph& left, const Glyph& right) {
    constexpr char32_t lastAlphabet = 0x530;         // Latin, Greek, Cyrillic
    if (left.font != right.font || left.letter >= lastAlphabet || right.letter >= lastAlphabet) {
        return 0;
    }
    Font& font = All()[std::size_t(left.font)];
    auto [known, isNew] = font.kerning.try_emplace(std::uint64_t(left.letter) << 32 | right.letter);
    if (isNew && font.shaper) {
        // Asked pair by pair and kept, so that a text can be broken anywhere without being shaped again.
        hb_buffer_t* pair = hb_buffer_create();
        const std::uint32_t letters[] = {left.letter, right.letter};
        hb_buffer_add_utf32(pair, letters, 2, 0, 2);
        hb_buffer_guess_segment_properties(pair);
        hb_feature_t noLigatures;
        hb_feature_from_string("-liga", -1, &noLigatures);
        hb_shape(font.shaper, pair, &noLigatures, 1);
        unsigned count = 0;
        auto* places = hb_buffer_get_glyph_positions(pair, &count);
        // Two letters can still merge into one glyph, for instance a letter and its accent; the
        // pair then keeps the 0 it was entered with.
        if (count == 2) {
            known->second = float(places[0].x_advance) / float(font.face->units_per_EM) - left.advance;
        }
        hb_buffer_destroy(pair);
    }
    return known->second;
}

// Sizes are rounded to 64ths, so 20.5 pixels become 1,312 and nearly equal sizes share a picture.
// Blanks are kept as well. The reference holds until MakeRoom empties the map; adding letters
// doesn't move it.
const Fonts::Drawn& Fonts::Draw(const Glyph& glyph, float pixels, float edge, int shift) {
    Key key{glyph.font, glyph.index, int(std::lround(pixels * 64)), int(std::lround(edge * 64)), shift};
    auto [known, isNew] = drawn.try_emplace(key);
    if (isNew) {
        known->second = Rasterise(key);
    }
    return known->second;
}

int Fonts::generation() { return drawnGeneration; }
// Draw itself never discards, so pages may pass the limit while a picture is put together. From
// the 13th page on, this drops all of them at once, and the changed generation tells holders of a
// Drawn that its texture pointer is stale.
void Fonts::MakeRoom() {
    if (pages.size() > kMostPages) {
        pages.clear();
        drawn.clear();
        rowX = rowY = rowHeight = 0;
        drawnGeneration++;
    }
}
