// The bar at the home's lower edge leads to the puzzle.
#pragma once

#include "engine/Component.h"

class Label;

class CityFooter : public Component {
public:
    void StageStart() { StageStartStatic(); }
    static void StageStartStatic();

    Link<Label> stageLabel;                      // which stage comes next

    FIELDS(CityFooter, stageLabel)
    CALLS(CityFooter, StageStart, OnLocalize)

    void OnStart() override { OnLocalize(); }
    void OnLocalize();
};
