// The goals of a stage in a row: a picture for each, and how many of them it takes. Windows show it before there is a board.
#pragma once

#include "engine/Component.h"

struct StageFormat;

class GoalRow : public Component {
public:
    void Show(const StageFormat& stage);

    Link<SceneObject> goal;                            // copied for each; its label tells how many
    float gap = 84, width = 268;                       // from one to the next; of the whole row, where there are many

    FIELDS(GoalRow, goal, gap, width)
};
