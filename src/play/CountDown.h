// Counts down on the screen, a number a second, and tells when it has reached 0.
#pragma once

#include "app/TouchMessage.h"

class Sprite;

class [[maybe_unused]] CountDown : public Component {
public:
    using SendObject = TouchMessage::SendObject;

    void Init();                                       // from the beginning
    void End();                                        // hides it
    void CountDownStop() { countDownFlag = false; }

    // ---- set in the scene
    Link<Sprite> backSprite, numberSprite;
    int numberStart = 3;
    Link<SceneObject> frontObject;                     // while this is shown, it waits
    std::vector<SendObject> sendObjects;

    void OnEnable() override { Init(); }
    void OnStep() override;

    FIELDS(CountDown, backSprite, numberSprite, numberStart, numberCurrent, countDownFlag, frontObject, sendObjects)
    CALLS(CountDown, Init, End, CountDownStop)

private:
    void ShowNumber();
    int numberCurrent = 0;
    bool countDownFlag = true;
};
