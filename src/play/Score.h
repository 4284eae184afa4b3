// The points of the stage, counting up on its label.
#pragma once

#include "engine/Component.h"

class Label;

class Score : public Component {
public:
    int currentValue = 0;
    Link<Label> numberLabel;

    void OnStep() override;

    FIELDS(Score, currentValue, numberLabel)

private:
    float workValue = 0;
};
