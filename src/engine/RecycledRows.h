// A long list out of few rows: those that leave the window of its panel come back at the other end with new content.
// It stands on the object of the panel, beside its ScrollView.
//
//     "Panel": { "clipSize": [400, 500] }, "ScrollView": {}, "RecycledRows": { "row": "Row", "step": -111 }
//
// With `columns`, several entries stand side by side.
//
//     rows->Show(int(ranks.size()), [this](SceneObject& row, int index) { Fill(row, ranks[index]); });
#pragma once

#include "engine/Component.h"

#include <functional>

class RecycledRows : public Component {
public:
    using Fill = std::function<void(SceneObject& row, int index)>;

    void Show(int count, Fill fill);        // keeps the rows that are there, and how far the list is scrolled
    void Refresh() { Place(true); }         // the same entries, written anew
    int topIndex() const { return first; }
    const std::vector<Link<SceneObject>>& rows() const { return made; }

    Link<SceneObject> row;                  // the template; stays hidden
    float step = -100;                      // from row to row, down
    int columns = 1;
    float across = 100;                     // from column to column, right
    int most = 20;                          // copies that are ever made

    FIELDS(RecycledRows, row, step, columns, across, most, topIndex)

    void OnWake() override;
    void OnLateStep() override { Place(false); }

private:
    void Place(bool fillAll);
    Fill fill;
    std::vector<Link<SceneObject>> made;    // the entry n stands in row n % their number
    std::vector<int> shown;
    int count = 0, first = 0;
};
