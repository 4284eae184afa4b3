// What every play on the puzzle's board has: its start, its points, its pause, its menu.
#pragma once

#include "engine/Component.h"

class BlockManager;
class Effect;
class Label;
class MessageWindow;
class ResultWindow;
class Score;
class Sprite;
class TimeGauge;

class GameManager : public Component {
public:
    void Init();                                       // builds the board of the current stage
    void InitBlockManager();
    void InitWindow();                                 // the result's window is closed, the stage's name is written
    void InitBlockReleaseBonus();
    void BlockReleaseBonus();                          // after each wave of releases
    void Stop();                                       // a pause; a battle knows none. StageModeManager::UpdatePause says when
    void StopFinish();
    void UpdateMenuWindow();                           // the back key opens it, when there is nothing to shut

    bool resultFlag = false;                           // won or lost: nobody plays any more

    // ---- set in the scene
    Link<BlockManager> blockManager;
    Link<ResultWindow> resultWindow;
    Link<Sprite> resultLogo;
    Link<Label> stageNoLabel, stageNoLabel2;           // "Stage12", "Stage 12"
    Link<MessageWindow> menuWindow;
    Link<TimeGauge> timeGauge;
    Link<Label> timeInfLabel;                          // in place of the gauge where time has no limit
    Link<Score> score;
    Link<Effect> effect;                               // the words for releases that follow one another

    void OnStart() override;

    FIELDS(GameManager, blockManager, resultWindow, resultLogo, stageNoLabel, stageNoLabel2, menuWindow, timeGauge,
           timeInfLabel, score, effect, resultFlag)
    CALLS(GameManager, BlockReleaseBonus)

protected:
    bool ResultShown() const;

private:
    bool timeStopTemp = false;
    int skipFrame = 0;                                 // the key isn't read for so many frames
};
