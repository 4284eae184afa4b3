// Plays in all scenes by chance, as somebody who can't wait: taps, two fingers, the key Back, scenes left at once, while the answers of the
// server take up to ten seconds, and some get lost. Now and then the player rests until all of them are there; then nothing may be stuck: what
// is open can be shut, each button answers, the home can be moved, what opens by itself still opens, what was done is stored, and the key Back
// leads out. Scripts say `wander 3600` (seconds).
#pragma once

#include "engine/Component.h"

class Wanderer {
public:
    Wanderer();
    ~Wanderer();
    void Play(int steps);                              // throws with what the player did last

    int scenes = 0, taps = 0, rests = 0;

private:
    void Act();
    void Touch(int finger, Vec2 place);
    void Drag(Vec2 from, Vec2 to, int steps);
    void TapThing(int finger);
    void Hold();
    void PlayStage();
    void Key();
    void Step(int count = 1);
    void Rest();
    void RestAtHome();
    void Hope(const char* that, const std::function<bool()>& comes);          // within some seconds
    void MoveHome();
    void FindStored() const;
    void GoOut();
    void Note(const std::string& what);
    [[noreturn]] void Fail(const std::string& fault) const;

    std::string done, fault, scene;                    // the last of what the player did
    int listener = 0, left = 0;                        // steps
};
