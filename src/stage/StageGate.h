// The gate on the road of the main world: it stops the player at a fixed stage, and opens for stars, for strokes, for
// diamonds, or when its guard has slept a day. Each way opens one gate, once; the next one stands further on.
#pragma once

#include "data/SaveData.h"
#include "engine/Component.h"

class BuyCheckWindow;
class Label;
class MessageWindow;
class Sprite;

class StageGate : public Component {
public:
    // It stands before that stage, in the world that is shown. It also holds cleared stages that lie behind it.
    static bool IsLocked(int stage);
    // Where the way to the newest stage leads: to its scene, or to the map, which then opens the gate's window.
    static std::string WayToNewestStage();
    static int StrokeTarget(int lifted);                   // strokes needed after so many gates opened by strokes

    void Open();                                           // the window. The guard falls asleep at the first time
    void StageUnlockStarButton();
    void StageUnlockStrokeButton();
    void StageUnlockTimeButton();
    void StageUnlockDiamondButton();

    // Set in the scene. A way's object holds "Title", "State", "Meter/Fill" and "Open".
    Link<MessageWindow> playLockWindow, playLockTextWindow;
    Link<SceneObject> unlockStarObject, unlockStrokeObject, unlockTimeObject, unlockDiamondObject;
    Link<SceneObject> unlockDiamondSaleAnime;
    Link<Label> unlockDiamondLabel;
    Link<BuyCheckWindow> buyCheckWindow;
    Link<Sprite> door;
    CallList opened;                                       // the way is free

    FIELDS(StageGate, playLockWindow, playLockTextWindow, unlockStarObject, unlockStrokeObject, unlockTimeObject,
           unlockDiamondObject, unlockDiamondSaleAnime, unlockDiamondLabel, buyCheckWindow, door, opened)
    CALLS(StageGate, StageUnlockStarButton, StageUnlockStrokeButton, StageUnlockTimeButton, StageUnlockDiamondButton)

    void OnStep() override;

private:
    void Press(SaveData::PlayUnlockType way, bool enough, const std::string& missing);
    Routine Unlock(SaveData::PlayUnlockType way);
    static void ShowWay(SceneObject& way, const std::string& state, float share);
};
