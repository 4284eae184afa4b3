// Once the hamster's dressing room is open, the cat leads to a free capsule with something to wear, and to putting it on. It holds
// nobody up: the paw points at what comes next wherever the player is, and everything else can be touched, too.
#pragma once

#include "engine/Component.h"

class TourGuide;

class DressTutorial : public Component {
public:
    // What the phone remembers: how far it has come; -1: it is over.
    static int DressUpTutorialFlag();
    static void DressUpTutorialFlag(int step);

    Link<TourGuide> guide;
    FIELDS(DressTutorial, guide)

    void OnStep() override;

private:
    struct Hint {
        int step = -1;                               // -1: nothing to point at
        std::string text, widget;
    };
    static std::vector<Hint> Hints();
    static Hint Next();
    void Praise();

    Hint shown;
    float time = 0, untilNext = 0;                   // that it has been shown; before the next one is looked for
};
