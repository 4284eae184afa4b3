// One stage on the world map: a cushion with its number and stars. What it shows follows from the player's progress: still
// closed, the next one, or cleared; who waits there for a new home; and the gate that stands at some stages. A tap opens
// the stage's ready window, which reads the fields here.
#pragma once

#include "data/RewardCategory.h"
#include "engine/Component.h"

class Collider;
class Label;
class Sprite;
class TweenScale;

class StageIcon : public Component {
public:
    void Init(int stage, int image);             // image: the colour of its land
    void LoadStage();                            // the tap
    void SetStageData();                         // makes it the current stage; the player's cat comes over
    std::string GetDescriptionText() const;      // of the cat that waits there

    int stageIndex = 0, imageIndex = 1;
    bool unlockFlag = false, clearFlag = false;  // it can be played; it has been cleared
    int starTotal = 0;
    bool gateFlag = false;                       // a shut gate stands in the way
    int catNo = 0;                               // who waits there; 0: nobody
    bool openFlag = false;                       // … and lives with the player already
    bool treasureFlag = false;                   // an event has put something there …
    RewardCategory treasureCategory{};
    int treasureId = 0, treasureNum = 0;         // … of this kind, and so many

    static bool HasGate(int stage);              // 35, 60, 75, 90 …

    // What the map shows before the player's eyes.
    void ShowClosed();                           // the next stage, as long as it is to open
    Routine Open();                              // its cushion turns into that of an open one
    Routine StarsFall();                         // one after another

    // Set in the scene.
    Link<Sprite> sprite, glow, cat, gate;
    Link<Label> number, gateStars;               // what the gate asks for, on a note
    Link<SceneObject> gateNote;
    std::vector<Link<Sprite>> stars;
    Link<TweenScale> breath;
    Link<Collider> touch;

    FIELDS(StageIcon, stageIndex, unlockFlag, clearFlag, starTotal, gateFlag, catNo, openFlag, sprite, glow, cat, gate,
           number, gateStars, gateNote, stars, breath, touch)
    CALLS(StageIcon, LoadStage)

private:
    void InitLock();
    void InitCat();
    void InitTreasure();
    void InitGate();
    void ShowLook();
    Vec2 next{0, 0};                             // where the next stage lies, from here
};
