// Many small pictures that fly off: sparks, dust, hearts. One that does not play costs nothing.
//
//     "Particles": { "material": { "picture": "effects/star" }, "burst": 12, "speed": [80, 160], "gravity": 300,
//                    "size": [10, 18], "sizeOverLife": [[0, 1], [1, 0]] }
//
// Two numbers are a range from which each particle draws its own.
#pragma once

#include "engine/Curve.h"
#include "engine/Drawing.h"
#include "engine/Material.h"

class Particles : public Drawable {
public:
    void Play();                         // from the beginning; what still flies goes on
    void Stop();                         // no more come
    void Clear();                        // and those that fly are gone
    bool isPlaying() const { return playing; }           // more come, or some still fly
    float time() const { return playedFor; }             // since Play
    float startLifetime() const { return lifetime.y; }
    static void PlayBelow(const SceneObject& object);    // every shown one, here and below

    const Material& material() const { return look; }    // picture, colour and blend; may change while they fly
    void material(Material value);
    int sortingOrder() const { return order(); }
    void sortingOrder(int value) { order(value); }
    bool playOnShow = true;
    bool loop = false;
    bool local = true;                   // they follow the object; false: they stay behind, as a trail does

    // ---- what comes
    int burst = 0;                       // at once
    float rate = 0;                      // a second, for the duration
    float duration = 1, delay = 0;
    Vec2 lifetime{0.5f, 0.8f};
    Vec2 area{0, 0};                     // the box in which they begin

    // ---- how they fly, in the object's own units
    Vec2 speed{0, 0};
    Vec2 direction{0, 360};              // degrees: 0 right, 90 up
    bool outwards = false;               // away from the middle instead
    float gravity = 0, drag = 0;         // drag: the share of the speed that is lost in a second

    // ---- how they look
    Vec2 size{10, 10};                   // of the picture's longer side
    Vec2 turn{0, 0}, spin{0, 0};         // degrees, degrees a second
    std::vector<Color> colors;           // each takes one
    KeyCurve sizeOverLife, alphaOverLife;        // over 0 to 1; without keys: 1

    FIELDS(Particles, material, sortingOrder, playOnShow, loop, local, burst, rate, duration, delay, lifetime, area, speed,
           direction, outwards, gravity, drag, size, turn, spin, colors, sizeOverLife, alphaOverLife)
    CALLS(Particles, Play, Stop, Clear)

    void OnEnable() override;
    void OnDisable() override;
    static void Run();                   // called by Game::Step

protected:
    void Draw(View& view) override;

private:
    struct Particle {
        Vec2 at, speed;
        float age = 0, life, size, turn, spin;
        Color color;
    };
    void Burst();
    void Begin();
    void Step(float seconds);
    std::vector<Particle> flying;
    Material look;
    float playedFor = 0, owed = 0;
    bool playing = false, coming = false;
};
