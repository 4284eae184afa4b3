#include "play/TimeGauge.h"

COMPONENT(TimeGauge)

void TimeGauge::AddTime(float time, bool continueFlag) {
    if (time >= 1 && (addTimeFlag || continueFlag)) {
        restTime += time;
    }
}
