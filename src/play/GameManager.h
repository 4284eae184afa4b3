// What every play on the puzzle's board has: its start, its points, its pause.
#pragma once

#include "engine/Component.h"

class BlockManager;
class Effect;
class Score;
class TimeGauge;

class GameManager : public Component {
public:
    Link<BlockManager> blockManager;
    Link<Score> score;
    Link<Effect> effect;                               // the words for releases that follow one another
    Link<TimeGauge> timeGauge;
    bool resultFlag = false;                           // won or lost

    void Init();
    void InitBlockReleaseBonus();
    void BlockReleaseBonus();                          // after each wave of releases
    void Stop();
    void StopFinish();

    void OnStart() override { InitBlockReleaseBonus(); }

    FIELDS(GameManager, blockManager, score, effect, timeGauge, resultFlag)
    CALLS(GameManager, BlockReleaseBonus, Stop, StopFinish)

private:
    bool timeStopTemp = false;
};
