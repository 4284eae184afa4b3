// A cat that moves on an advert: one of five, in two pictures of the atlas "adverts".
#pragma once

#include "engine/Component.h"

class ChangeCat : public Component {
public:
    void OnStart() override;
    void OnStep() override;
    FIELDS(ChangeCat)

private:
    int catnum = 1;
    float timer = 0;
};
