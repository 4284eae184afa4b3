// The goals of a stage in a row: a picture for each, and how many of them it takes. Windows show it before there is a board,
// most of them with the moves or the time that it gives.
#pragma once

#include "engine/Component.h"

class Label;
struct StageFormat;

class GoalRow : public Component {
public:
    void Show(const StageFormat& stage);

    Link<SceneObject> goal;                            // copied for each; its label tells how many
    float gap = 84, width = 268;                       // from one to the next; of the whole row, where there are many
    Link<Label> limitTitle, limitLabel;                // moves or time; may be left out

    FIELDS(GoalRow, goal, gap, width, limitTitle, limitLabel)
};
