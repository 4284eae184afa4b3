// The home's own part of its header: the level with what is missing to the next one, and the stars. Other counts stand in
// Counts, the buttons in HeaderButton.
#pragma once

#include "engine/Component.h"
#include "engine/OfScene.h"

class Label;
class Sprite;

class CityHeader : public Component {
public:
    // Coins that the player has already, but that are still flying to the counter: it leaves them out.
    inline static OfScene<int> MinusCoin;
    static void AddMinusCoin(int minusCoin) { MinusCoin += minusCoin; }

    Link<Label> levelLabel, expLabel, starLabel;
    Link<Sprite> expMeter;

    FIELDS(CityHeader, levelLabel, expLabel, starLabel, expMeter)

    void OnStart() override;
    void OnStep() override;
};
