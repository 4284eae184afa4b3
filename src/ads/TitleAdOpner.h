// A page at the title, once, for players of the ads' test group who are far enough.
#pragma once

#include "engine/Component.h"

class TitleAdOpner : public Component {
public:
    bool play = false;                           // it was asked for
    FIELDS(TitleAdOpner, play)
    void OnStep() override;
};
