// Lays the shown children of its object out in rows, in their order; hidden and destroyed ones take no place.
//
//     "Grid": { "cell": [110, 120], "columns": 3 }           grid->LayOut() after rows were shown, hidden or made
#pragma once

#include "engine/Component.h"

class Grid : public Component {
public:
    void LayOut();                  // also runs when the grid first shows

    Vec2 cell{100, 100};            // the first one stands at the grid's own place, the others right of it and below
    int columns = 1;                // 0: all in one row
    bool centered = false;          // each row has its middle at the grid's place

    FIELDS(Grid, cell, columns, centered)
    CALLS(Grid, LayOut)

    void OnStart() override { LayOut(); }
};
