// Rain that falls while it is shown: the template "Rain" brings the drops.
#pragma once

#include "engine/Component.h"

class RainDrop : public Component {
public:
    float speed = 0;                                 // units a second
    FIELDS(RainDrop, speed)
};

class Rain : public Component {
public:
    Link<RainDrop> dropBase;                         // hidden: drops begin at its height, or a little above
    float DropSpeed = 250, DropSpeedRange = 300;     // of the slowest; how much faster the fastest is
    FIELDS(Rain, dropBase, DropSpeed, DropSpeedRange)

    void OnEnable() override;
    void OnStep() override;
    void OnDisable() override;

private:
    void CreateDrop();
    std::vector<Link<RainDrop>> rainDropList;
    float timer = 0;
};
