// What a frame costs, up to the hand-over to the graphics card.
#include "Compare.h"

#include "engine/Canvas.h"
#include "engine/Drawing.h"
#include "engine/Game.h"
#include "engine/Sprite.h"
#include "engine/Texture.h"

namespace {
// Nothing is sent to a card, so its pixels are never needed.
PictureRef AnyPicture() {
    auto picture = std::make_shared<Picture>();
    picture->texture = std::make_shared<Texture>(64, 64, [] { return Image(64, 64); });
    picture->size = {32, 32};
    picture->drawn = {0, 0, 32, 32};
    picture->uvBottom = {1, 1};
    return picture;
}

struct Sprites {
    SceneObject& root = SceneObject::Create("Sprites");
    std::vector<SceneObject*> objects;
    std::vector<Vec2> places;

    explicit Sprites(int count) {
        PictureRef picture = AnyPicture();
        for (int i = 0; i < count; i++) {
            places.push_back({float(i % 40) * 12 - 240, float(i / 40) * 12 - 150});
            objects.push_back(&SceneObject::Create("Sprite", &root));
            objects.back()->localPosition(Vec3(places.back(), 0));
            objects.back()->AddComponent<Sprite>().picture(picture);
        }
    }
};

const Measured movedSprites([] {
    Sprites sprites(1000);
    Canvas canvas;
    canvas.scale = 2.25f;                        // a phone of 1080 pixels
    float way = 0;
    struct Plain {
        Vec2 at, x{1, 0}, y{0, 1}, size{32, 32};
        Color color;
        PictureRef picture;
    };
    std::vector<Plain> plain(sprites.places.size());
    for (Plain& one : plain) {
        one.picture = sprites.objects.front()->GetComponent<Sprite>()->picture();
    }
    Compare("1,000 sprites of one atlas, all moved, against a plain loop over the same quads", [&] {
        way += 0.01f;
        canvas.Start();
        for (std::size_t i = 0; i < sprites.objects.size(); i++) {
            sprites.objects[i]->localPosition(Vec3(sprites.places[i] + Vec2(way, -way), 0));
        }
        Drawing::Paint(canvas);
    }, [&] {
        way += 0.01f;
        canvas.Start();
        for (std::size_t i = 0; i < plain.size(); i++) {
            Plain& one = plain[i];
            one.at = sprites.places[i] + Vec2(way, -way);
            canvas.Add(one.picture->texture.get(), Blend::Normal, [&](Vertex* to) {
                const Vec2 corners[] = {{-0.5f, -0.5f}, {0.5f, -0.5f}, {0.5f, 0.5f}, {-0.5f, 0.5f}};
                const Vec2 low = one.picture->uvTop, high = one.picture->uvBottom;
                const Vec2 uvs[] = {{low.x, high.y}, high, {high.x, low.y}, low};
                const std::uint32_t rgba = Packed(one.color);
                for (int c = 0; c < 4; c++) {
                    Vec2 corner = corners[c] * one.size;
                    to[c] = {canvas.At(one.at + one.x * corner.x + one.y * corner.y), rgba, uvs[c]};
                }
            });
        }
    }, 2, [] {}, 501);
});

const Measured hiddenObjects([] {
    Sprites sprites(200);
    Canvas canvas;
    SceneObject* hidden = nullptr;
    auto hide = [&] {
        hidden = &SceneObject::Create("Hidden");
        PictureRef picture = AnyPicture();
        for (int i = 0; i < 10000; i++) {
            SceneObject& one = SceneObject::Create("One", hidden);
            one.active(false);
            one.AddComponent<Sprite>().picture(picture);
        }
    };
    hide();
    auto frames = [&] {
        for (int i = 0; i < 50; i++) {
            sprites.objects[std::size_t(i)]->localPosition({float(i), 0, 0});
            Game::Step();
            canvas.Start();
            Drawing::Paint(canvas);
        }
    };
    Compare("frames with 10,000 hidden objects, against the same without them", frames, frames, 1.05, [&] {
        if (hidden) {
            hidden->Destroy();
            hidden = nullptr;
        } else {
            hide();
        }
        frames();
    });
});
}
