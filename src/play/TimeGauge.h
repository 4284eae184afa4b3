// The time that is left on a stage with a limit.
#pragma once

#include "engine/Component.h"

class TimeGauge : public Component {
public:
    float restTime = 0, maxTime = 0;
    bool stop = false;
    bool addTimeFlag = false;                          // blocks of the board may add time

    void AddTime(float time, bool continueFlag);

    FIELDS(TimeGauge, restTime, maxTime, stop, addTimeFlag)
};
