// The words over the board when releases follow one another.
#pragma once

#include "engine/Component.h"

class Sprite;
class Tweener;

class Effect : public Component {
public:
    struct EffectLevel {
        int combo = 0;                                 // from so many on
        std::string spriteName;
        FIELDS(EffectLevel, combo, spriteName)
    };
    std::vector<EffectLevel> effectLevel;              // rising; the last one only ends the range of the one before
    Link<Sprite> sprite;
    Link<Tweener> color;                               // how it goes, once it has come
    int cheerFrom = 4;                                 // so long a row …
    CallList cheers;                                   // … is cheered

    static constexpr float TIME = 0.3f;                // seconds in which it comes

    void TweenEffect(int combo);                       // so many waves of releases in this turn

    FIELDS(Effect, effectLevel, sprite, color, cheerFrom, cheers)

private:
    void FinishScale();
};
