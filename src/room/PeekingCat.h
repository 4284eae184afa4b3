// A cat that looks over an edge. It ducks when it is touched, and another one comes up.
#pragma once

#include "engine/Component.h"

class PeekingCat : public Component {
public:
    Routine Duck();

    int catNo = 0;                               // who looks now
    FIELDS(PeekingCat, catNo)
    CALLS(PeekingCat, Duck)

    void OnStart() override { ShowAnother(); }

private:
    void ShowAnother();
    bool ducked = false;
};
