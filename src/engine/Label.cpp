/*
 * Draws a text as textured quads in two cached stages. Setters only store a value and mark the
 * layout as out of date; Layout recomputes it when next asked and zeroes piecesScale, which in
 * turn makes Draw rebuild the pieces. Pieces are in pixels at one scale, and Draw maps them
 * through the object's axes on to the canvas.
 */
#include "engine/Label.h"

#include "engine/Canvas.h"
#include "engine/Texture.h"

#include <cmath>

COMPONENT(Label)

namespace {
constexpr Color kFadedLetters{0.553f, 0.506f, 0.459f, 1};
}

// An equal value leaves the layout alone, so setting the same text every step costs only a
// comparison.
template <class T> void Label::Change(T& field, const T& value) {
    if (field != value) {
        field = value;
        layoutKnown = false;
    }
}
void Label::text(const std::string& value) { Change(ownText, value); }
void Label::plain(bool value) { Change(style.codes, !value); }
void Label::size(float value) { Change(style.size, value); }
void Label::weight(int value) { Change(style.weight, value); }
void Label::maxLines(int value) { Change(style.maxLines, value); }
void Label::shrink(bool value) { Change(style.shrink, value); }
void Label::lineSpacing(float value) { Change(style.lineSpacing, value); }
void Label::letterSpacing(float value) { Change(style.letterSpacing, value); }
void Label::align(std::optional<Align> value) { Change(ownAlign, value); }

const TextLayout& Label::Layout() const {
    TextStyle wanted = style;
    wanted.width = float(setWidth);
    wanted.height = float(setHeight);
    // Pivots count row by row, three to a row: 5 gives column 2 here and row 1 in MakePieces.
    wanted.align = ownAlign ? *ownAlign : Align(int(pivot()) % 3);
    // Width, height and pivot don't pass through Change; comparing the whole wanted style is what
    // notices them.
    if (!layoutKnown || wanted != layoutStyle || layoutLanguage != Fonts::language()) {
        layoutKnown = true;
        layoutStyle = wanted;
        layoutLanguage = Fonts::language();
        layout = LayOut(ownText, wanted);
        piecesScale = 0;
    }
    return layout;
}

Vec2 Label::printedSize() const { return Layout().printed; }

// A text has no proportions to keep: what is not set is as large as the text.
Vec2 Label::SizeFor(int width, int height) const {
    Vec2 printed = width > 0 && height > 0 ? Vec2(0, 0) : printedSize();
    return {width > 0 ? float(width) : printed.x, height > 0 ? float(height) : printed.y};
}

void Label::MakePieces(float scale) {
    pieces.clear();
    piecesScale = scale;
    piecesEdge = edgeWidth;
    piecesGeneration = Fonts::generation();
    // Draw has already called Layout, so this finds it up to date and doesn't zero the piecesScale
    // set above.
    const TextLayout& text = Layout();
    Rect box = drawnRect();
    float row = float(int(pivot()) / 3) / 2;             // the text stands at the pivot's end of a higher box
    // The text's upper left corner, with y going up: in a box 60 high, a text 20 high starts 60,
    // 40 or 20 above the box's lower side for rows 0, 1 and 2.
    Vec2 corner(box.x, box.y + box.height - (box.height - text.printed.y) * row);
    // All edges go first, so that no edge covers a neighbouring letter.
    for (bool isEdge : {true, false}) {
        if (isEdge && edgeWidth <= 0) {
            continue;
        }
        for (const auto& letter : text.letters) {
            Vec2 pen = (corner + letter.at) * scale;
            // Letters are placed to a quarter of a pixel: 10.3 gives 41 quarters, thus pixel 10
            // and shift 1. Floor and mask hold below zero, too: -0.3 gives -1, thus pixel -1 and
            // shift 3.
            int quarters = int(std::floor(pen.x * 4 + 0.5f)), shift = quarters & 3;
            const Fonts::Drawn& drawn = Fonts::Draw(letter.glyph, text.size * scale, isEdge ? edgeWidth * scale : 0, shift);
            if (!drawn.texture) {
                continue;
            }
            Vec2 upper(float((quarters - shift) / 4 + drawn.left), std::round(pen.y) + float(drawn.top));
            Vec2 sheet(drawn.texture->width, drawn.texture->height), from(drawn.x, drawn.y), size(drawn.width, drawn.height);
            // Rows of the sheet run downwards, so the low corner takes the larger y.
            pieces.push_back({drawn.texture, {upper.x, upper.y - size.y}, {upper.x + size.x, upper.y},
                              Vec2(from.x, from.y + size.y) / sheet, Vec2(from.x + size.x, from.y) / sheet,
                              isEdge ? std::nullopt : letter.color, isEdge});
        }
    }
}

void Label::Draw(View& view) {
    if (ownText.empty() || color().a <= 0) {
        return;
    }
    View::Axes axes = view.On(object().world());
    float scale = std::sqrt(axes.y.x * axes.y.x + axes.y.y * axes.y.y);
    if (scale * style.size < 1) {
        return;                                          // smaller than a pixel
    }
    // Has to come before piecesScale is tested below, since it may zero it.
    Layout();
    // While it grows or shrinks, the letters are stretched; once it rests they are drawn anew.
    bool rests = view.canvas.still || std::abs(scale - askedScale) < 0.001f * scale;
    askedScale = scale;
    if (changed || piecesScale == 0 || piecesGeneration != Fonts::generation() || piecesEdge != edgeWidth ||
        (rests && piecesScale != scale)) {
        changed = false;
        MakePieces(scale);
    }
    bool upright = std::abs(axes.x.y) < 1e-4f && std::abs(axes.y.x) < 1e-4f;
    if (upright && piecesScale == scale) {               // pixel on pixel: sharp
        axes.origin = {std::round(axes.origin.x), std::round(axes.origin.y)};
    }
    // Pieces made at scale 2 and drawn at 3 are stretched by 1.5.
    axes.x /= piecesScale;
    axes.y /= piecesScale;
    auto seen = [&](Color one) {
        one.a = std::min(one.a, 1.0f) * std::min(color().a, 1.0f) * view.alpha;
        return Packed(look() == Look::Faded ? one : Seen(one));
    };
    // On a grey button all letters are of one quiet colour, without an edge.
    const bool faded = look() == Look::Faded;
    // The label's alpha is multiplied in by `seen`, so it is taken out here lest it count twice.
    const std::uint32_t own = seen(faded ? kFadedLetters : color().WithAlpha(1)), edge = seen(edgeColor);
    for (const Piece& piece : pieces) {
        if (faded && piece.isEdge) {
            continue;
        }
        const std::uint32_t rgba = piece.isEdge ? edge : piece.color && !faded ? seen(*piece.color) : own;
        view.canvas.Add(piece.texture, Blend::Normal, [&](Vertex* to) {
            const Vec2 at[] = {piece.low, {piece.high.x, piece.low.y}, piece.high, {piece.low.x, piece.high.y}};
            const Vec2 uv[] = {piece.uvLow, {piece.uvHigh.x, piece.uvLow.y}, piece.uvHigh, {piece.uvLow.x, piece.uvHigh.y}};
            for (int i = 0; i < 4; i++) {
                to[i] = {axes.At(at[i]), rgba, uv[i]};
            }
        });
    }
}
