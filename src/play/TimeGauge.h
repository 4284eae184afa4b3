// The time that is left on a stage with a limit. The stage's controller judges what comes when it is up.
#pragma once

#include "engine/Component.h"

class Label;
class Sprite;
class StageModeManager;

class TimeGauge : public Component {
public:
    void Init();
    void AddTime(float time, bool continueFlag);       // seconds: from the board, or bought

    float restTime = 0, maxTime = 100;                 // seconds
    float speed = 0.01f;
    bool stop = false;
    bool addTimeFlag = false;                          // blocks of the board may add time
    Link<StageModeManager> stageModeManager;           // without it, time stands still

    // ---- set in the scene
    Link<Sprite> timeGaugeSprite;
    Link<Label> restTimeLabel, addTimeLabel;
    float labelFadeSpeed = 0.5f;

    void OnEnable() override { Init(); }
    void OnStep() override;

    FIELDS(TimeGauge, restTime, maxTime, speed, stop, addTimeFlag, stageModeManager, timeGaugeSprite, restTimeLabel,
           addTimeLabel, labelFadeSpeed)

private:
    void ShowHurry();                                  // the last seconds: it is red, and beats

    bool hurries = false;
    float addTime = 0, addTimeLabelAlpha = 0;
};
