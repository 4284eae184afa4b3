// The card that a stage ends with, won or lost. StageModeManager fills it; it unrolls in the frame after Open.
#pragma once

#include "engine/Component.h"

class Label;
class Score;
class Sprite;
class TouchMessage;
class Window;

class ResultWindow : public Component {
public:
    void InitOpenAnimation();                    // shut, at once
    void Open();

    // Set in the scene.
    Link<Score> score;
    Link<Label> scoreLabel;
    Link<Sprite> resultLogo, retryLogo;
    Link<Window> window;
    Link<SceneObject> Filter;                    // darkens what lies behind
    Link<TouchMessage> retryButton;
    bool rankingSendFlag = false;

    void OnWake() override;
    void OnStep() override;

    FIELDS(ResultWindow, score, scoreLabel, resultLogo, retryLogo, window, Filter, retryButton)
    CALLS(ResultWindow, InitOpenAnimation, Open)

private:
    void Show(bool shown);
    void ResultFadeFinish();
    bool resultLogoFade = false;                 // it opens in the next frame
};
