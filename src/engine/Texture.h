// Pixels on the graphics card. They are decoded and sent there at the first drawing: beside the game, so that no frame
// waits for them; only while the clock is held (tests, scripts) every frame is complete. What nobody looks at any more is
// forgotten when room is needed, and decoded anew. Used by Canvas and by whoever makes pictures; the game itself only knows
// pictures.
#pragma once

#include "engine/Image.h"
#include "engine/Types.h"

#include <functional>
#include <future>
#include <initializer_list>
#include <memory>
#include <string>
#include <vector>

struct SDL_Renderer;
struct SDL_Texture;

class Texture {
public:
    using Decoder = std::function<Image()>;
    Texture(int width, int height, Decoder decode);
    explicit Texture(Image image);
    Texture(const Texture&) = delete;
    ~Texture();

    int width, height;
    Decoder decodeHalf;                                  // where it was delivered in half its size, too; else that is made here
    static Image Halved(const Image& image);

    // A texture that changes while it is shown: write into `pixels`, then say which part is new.
    static std::shared_ptr<Texture> Changing(int width, int height);
    Image pixels;
    void Changed(int x, int y, int changedWidth, int changedHeight);

    // This one, or one of half or a quarter the size, for a picture that is drawn much smaller than it is: where every
    // second pixel is skipped, lines break up. Given are a length on the screen and in the texture, both squared.
    Texture* ForLength(float drawn, float own) { return drawn >= own * kAboutHalf ? this : Smaller(drawn, own); }

    // Whether anything in a part of it, given in 0 to 1, isn't see-through. Its pixels are waited for where nobody has drawn it.
    bool Shows(Vec2 from, Vec2 to);
    bool Hides(Vec2 from, Vec2 to) const;                // nothing shines through there, and it is on the card

    void Begin();                                        // to decode it, unless that has been done
    bool isDecoded() const;                              // or there is nothing to decode
    bool isComing() const { return decode && !card && !broken; }             // it has yet to be decoded or sent to the card
    // While it is decoded, another size of it stands in, else none, unless `complete` waits for it. None when its file was broken.
    SDL_Texture* OnCard(SDL_Renderer* renderer, bool complete = false);

    // After each picture of the screen: together they take at most so many bytes, unless what was seen just now takes more.
    static void MakeRoom(std::size_t most);

private:
    static constexpr float kAboutHalf = 0.55f * 0.55f;
    Texture* Smaller(float drawn, float own);
    bool Decoded(bool wait);                             // its pixels are there
    SDL_Texture* Sent(SDL_Renderer* renderer, bool complete);
    Decoder decode;
    void KeepOutline();
    bool Finds(const std::vector<bool>& cells, bool what, Vec2 from, Vec2 to) const;
    std::vector<bool> outline, opaque;                   // row by row, for some of its pixels: it is seen; nothing shines through
    int outlineColumns = 0;
    bool begun = false;
    std::int64_t seen = 0;                               // the latest picture of the screen that asked for it
    std::size_t bytes() const { return std::size_t(width) * std::size_t(height) * 4; }
    void Forget();
    std::future<Image> coming;
    std::unique_ptr<Texture> half;
    Texture* whole = nullptr;
    SDL_Texture* card = nullptr;
    bool changing = false, broken = false;
    int changedLeft = 0, changedTop = 0, changedRight = 0, changedBottom = 0;
};

// An atlas that was delivered, if it can be with its sheet in half the size, too: scene files find it by its name from here on.
void KnowAtlas(std::shared_ptr<const class Atlas> atlas, std::string half = "");

// Begins to decode pictures, as FindPicture knows them, before there is a window to draw them in. They are kept until a
// scene has them.
void DecodeEarly(std::initializer_list<std::string> pictures);
