// The home's own part of its header: the level with what is missing to the next one, and the stars. Other counts stand in
// Counts, the buttons in HeaderButton.
#pragma once

#include "engine/Component.h"

class Label;
class Sprite;

class CityHeader : public Component {
public:
    // Coins that the player has already, but that are still flying to the counter: it leaves them out.
    inline static int MinusCoin = 0;
    static void AddMinusCoin(int minusCoin) { MinusCoin += minusCoin; }

    Link<Label> levelLabel, expLabel, starLabel;
    Link<Sprite> expMeter;

    FIELDS(CityHeader, levelLabel, expLabel, starLabel, expMeter)

    void OnDestroy() override { MinusCoin = 0; }             // they never land
    void OnStart() override;
    void OnStep() override;
};
