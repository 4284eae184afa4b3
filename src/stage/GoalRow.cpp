#include "stage/GoalRow.h"

#include "app/SceneParts.h"
#include "engine/Grid.h"
#include "engine/Numbers.h"
#include "stage/StageFormat.h"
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
        copy.GetComponentBelow<Label>(true)->text(AmountText(one.count));
        copy.active(true);
    }
    const bool moves = stage.touchTotal > 0;
    Write(limitTitle, LocalizationCustom::Get(moves ? "ready moves" : "ready time"));
    Write(limitLabel, NumberText(moves ? stage.touchTotal : stage.timeTotal));
    Grid& grid = *GetComponent<Grid>();
    grid.cell.x = std::min(gap, width / float(std::max<std::size_t>(wanted.size(), 1)));
    grid.LayOut();
}
