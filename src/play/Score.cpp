/*
 * Halves the distance between the shown and the real points at each step.
 */
#include "play/Score.h"

#include "engine/Label.h"
#include "engine/Numbers.h"

COMPONENT(Score)

void Score::OnStep() {
    workValue += (float(currentValue) - workValue) * 0.5f;
    // Halving alone would never quite arrive. A lowered score shows at once.
    if (workValue >= float(currentValue) - 1) {
        workValue = float(currentValue);
    }
    if (numberLabel) {
        numberLabel->text(AmountText(int(workValue)));
    }
}
