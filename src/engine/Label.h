// A text of the interface, or one that stands in the room. It is drawn at the screen's real size, so it is always sharp.
//
//     "Label": { "text": "Coins: [ffcf5c]300[-]", "size": 22, "width": 160 }
//
// Without a width, lines end where the text says so. With a width they are broken to fit; with a height or `maxLines`,
// too, the letters shrink until all of it fits.
#pragma once

#include "engine/TextLayout.h"
#include "engine/Widget.h"

class Texture;

class Label : public Widget {
public:
    const std::string& text() const { return ownText; }
    void text(const std::string& value);
    // Plain texts show "[ff0000]" as it stands: for everything that other players or servers have written.
    bool plain() const { return !style.codes; }
    void plain(bool value);
    float size() const { return style.size; }            // of the letters
    void size(float value);
    int weight() const { return style.weight; }          // 500, 700 or 800
    void weight(int value);
    int maxLines() const { return style.maxLines; }
    void maxLines(int value);
    bool shrink() const { return style.shrink; }         // off: what does not fit is left out or stands over
    void shrink(bool value);
    float lineSpacing() const { return style.lineSpacing; }
    void lineSpacing(float value);
    float letterSpacing() const { return style.letterSpacing; }
    void letterSpacing(float value);
    // Where lines stand in the width; the pivot's column unless it is set.
    std::optional<Align> align() const { return ownAlign; }
    void align(std::optional<Align> value);

    float edge() const { return edgeWidth; }             // the line round the letters, in units; 0: none
    void edge(float value) { edgeWidth = value; }
    Color edgeColor;

    Vec2 printedSize() const;                            // what the written text takes

    FIELDS(Label, text, plain, size, weight, maxLines, shrink, lineSpacing, letterSpacing, align, edge, edgeColor)

protected:
    void Draw(View& view) override;
    Vec2 naturalSize() const override { return printedSize(); }
    Vec2 SizeFor(int width, int height) const override;

private:
    struct Piece {                                       // a letter or its edge, in pixels from the object's place
        Texture* texture;
        Vec2 low, high, uvLow, uvHigh;
        std::optional<Color> color;
        bool isEdge;
    };
    template <class T> void Change(T& field, const T& value);
    const TextLayout& Layout() const;
    void MakePieces(float pixelsPerUnit);

    std::string ownText;
    TextStyle style{.shrink = true};
    std::optional<Align> ownAlign;
    float edgeWidth = 0;

    mutable TextLayout layout;
    mutable TextStyle layoutStyle;
    mutable std::string layoutLanguage;
    mutable bool layoutKnown = false;
    std::vector<Piece> pieces;
    mutable float piecesScale = 0;                       // 0: out of date
    float askedScale = 0, piecesEdge = 0;
    int piecesGeneration = 0;
};
