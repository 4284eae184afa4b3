// The training level, which grows with the town's experience, and its stamina: as long as there is some, cats that have eaten say
// thanks in coins. It comes with time and with strokes, up to what the level holds, and is never spent. A bar over the home's footer
// shows it while cats are stroked and fed. Its levels are those of the home, whose window says what they bring.
#pragma once

#include "engine/Component.h"
#include "engine/OfScene.h"

class BuyDiamondButton;
class Errand;
class Label;
class MessageWindow;
class PeekingCat;
class Sprite;

class TrainingLevelManager : public Component {
public:
    static int ChangeLevelNum();          // the level, from 1
    static int MaxStamina();              // of the level
    inline static bool Video = false;     // a video paid for the stamina
    inline static bool StaminaWindowFlag = false;        // more was offered since it was full

    // A cat gives coins; with `staminaDown` only while there is stamina, or strokes are free. False: it gave none.
    static bool GiveCoin(int coinNum, bool staminaDown);

    void PlayCoinNum() { rise = true; }   // shows the bar for a while
    void OpenRecoveryWindow();            // offers to fill it up
    void OpenChoice();                    // the "+": that, or strokes that need none for a while
    void OpenTrainingLevelUpWindow();     // the medal of the bar: what the level has brought
    void OpenSuccessWindow();             // paid, or a video was seen

    // Set in the scene.
    Link<SceneObject> bar;                // rises from behind the footer …
    Link<PeekingCat> neighbour;           // … where this one looks out
    Link<Sprite> trainingLife;
    Link<Label> staminaNumLabel, staminaTimeLabel;
    Link<SceneObject> staminaPlusButton;
    Link<Label> nowLevel, empirical;      // the level, and how much of it is done
    Link<Sprite> meterSprite;
    Link<MessageWindow> recoveryWindow, recoverySuccess, trainingLevelUpWindow;
    Link<BuyDiamondButton> recoveryButton;
    Link<SceneObject> freeButton;         // sells strokes that need no stamina for a while

    FIELDS(TrainingLevelManager, bar, neighbour, trainingLife, staminaNumLabel, staminaTimeLabel, staminaPlusButton, nowLevel, empirical,
           meterSprite, recoveryWindow, recoverySuccess, trainingLevelUpWindow, recoveryButton, freeButton)
    CALLS(TrainingLevelManager, PlayCoinNum, OpenRecoveryWindow, OpenChoice, OpenSuccessWindow, OpenTrainingLevelUpWindow)

    void OnStart() override;
    void OnStep() override;

private:
    void ShowStamina();
    void ShowLevel();
    void OfferStamina();
    Routine StaminaRecoveryAnimation(Errand thanks);           // it fills up, then the window says so
    int recoveryCount = -1;               // shown meanwhile
    inline static OfScene<bool> rise;     // something was given
    int strokes = 0;                      // seen last
    float shownFor = 0, height = 0;       // height: 0 hidden, 1 up
    float restY = 0;
};
