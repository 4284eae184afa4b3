// The bar at the home's lower edge: the way to the puzzle. It also shows the hearts that a stage costs, and when the
// next one comes.
#pragma once

#include "engine/Component.h"

class Label;

class CityFooter : public Component {
public:
    void StageStart() { StageStartStatic(); }
    static void StageStartStatic();

    Link<Label> lifeNumLabel, lifeTimeLabel;
    Link<Label> stageLabel;                      // which stage comes next

    FIELDS(CityFooter, lifeNumLabel, lifeTimeLabel, stageLabel)
    CALLS(CityFooter, StageStart)

    void OnStart() override;
    void OnStep() override;
};
