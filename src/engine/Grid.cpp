#include "engine/Grid.h"

#include <algorithm>

COMPONENT(Grid)

void Grid::LayOut() {
    std::vector<SceneObject*> shown;
    for (SceneObject* child : object().children()) {
        if (child->active()) {
            shown.push_back(child);
        }
    }
    int count = int(shown.size()), perRow = columns > 0 ? columns : std::max(count, 1);
    for (int i = 0; i < count; i++) {
        int row = i / perRow, inRow = std::min(perRow, count - row * perRow);
        float column = float(i % perRow) - (centered ? float(inRow - 1) / 2 : 0);
        shown[i]->localPosition({column * cell.x, -float(row) * cell.y, shown[i]->localPosition().z});
    }
}
