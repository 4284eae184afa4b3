// A cat that looks over an edge. It ducks when it is touched, and another one comes up.
#pragma once

#include "engine/Component.h"

class PeekingCat : public Component {
public:
    Routine Duck();
    void Cover(bool covered);                    // while something stands before it, it stays below

    int catNo = 0;                               // who looks now
    FIELDS(PeekingCat, catNo)
    CALLS(PeekingCat, Duck)

    void OnWake() override;
    void OnStart() override { ShowAnother(); }
    void OnDisable() override { Rest(); }        // it is up again when the edge is

private:
    void ShowAnother();
    void Rest();
    bool ducked = false, covered = false;
    float up = 0;                                // its height while it looks
    int paws = 0;                                // and its depth: they lie on the edge
};
