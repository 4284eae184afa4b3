// The life of a boss, above the board: one for each kind of boss.
#pragma once

#include "engine/Component.h"

class Sprite;

class BossGauge : public Component {
public:
    Link<Sprite> face, gauge;
    FIELDS(BossGauge, face, gauge)
};
