#include "stage/GoalRow.h"

#include "engine/Grid.h"
#include "engine/Label.h"
#include "engine/Numbers.h"
#include "engine/Sprite.h"
#include "stage/StageGoals.h"

COMPONENT(GoalRow)

void GoalRow::Show(const StageFormat& stage) {
    for (SceneObject* old : std::vector(object().children())) {
        if (old->active()) {
            old->Destroy();
        }
    }
    const std::vector<StageGoal> wanted = StageGoals(stage);
    for (const StageGoal& one : wanted) {
        SceneObject& copy = goal->Copy();
        copy.GetComponentBelow<Sprite>(true)->picture(FindPicture(one.picture));
        copy.GetComponentBelow<Label>(true)->text(NumberText(one.count));
        copy.active(true);
    }
    Grid& grid = *GetComponent<Grid>();
    grid.cell.x = std::min(gap, width / float(std::max<std::size_t>(wanted.size(), 1)));
    grid.LayOut();
}
