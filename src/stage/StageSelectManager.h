// The world map's controller. It opens the ready window of a stage that was tapped, or the gate where one stands before it,
// and starts the stage; the stage's own scene takes the heart. What was chosen in the window goes along.
#pragma once

#include "engine/Component.h"
#include "engine/OfScene.h"
#include "play/PlayKind.h"

class GoalRow;
class Header;
class Heart;
class Label;
class MessageWindow;
class Sprite;
class StageBoosters;
class StageGate;
class StageIcon;
class UnlockManager;
class UserStage;

class StageSelectManager : public Component {
public:
    inline static OfScene<bool> ReadyActive;               // a window is open: icons open no other

    void OpenReadyWindow(Link<StageIcon> icon, bool opens = false);       // opens: it has just done so before the player's eyes
    void OpenReadyWindow(const UserStage& stage);          // of a player's own
    void SetNextStageReadyWindow();                        // the next stage has opened before the player's eyes
    void GateOpened();
    void Play();
    void SetDifficultWorld();                              // to the star world, or back
    void SetNormalMap();                                   // from an event's map back to the one before it
    void PlayStage();                                      // the heart has reached the button
    bool isLeaving() const { return leaving; }             // into the stage, which is paid
    void OpenAgain();                                      // the stage in the window, when the map is entered anew

    // Set in the scene.
    Link<Header> header;
    Link<Sprite> worldDoor;                                // shows the other world
    Link<SceneObject> worldLock;                           // new players must reach a level
    Link<SceneObject> difficultFinger, difficultBaloon;    // point at the star world; the balloon while it costs no hearts
    std::vector<Link<MessageWindow>> readyWindowList;      // the windows that keep icons from opening another
    Link<MessageWindow> readyWindow, noLifeWindow;
    Link<StageGate> gate;
    Link<UnlockManager> unlockManager;                     // tells what comes with a new stage
    Link<StageBoosters> boosters;
    Link<Heart> heart;
    Link<SceneObject> playButton;
    Link<SceneObject> animeFilter;                         // keeps fingers away while something moves
    Link<Label> stageStarNum, stageNumLabel;               // the stars of this world; the stage in the window
    Link<Sprite> rankingStarSprite;                        // in the colour of this world
    std::vector<Link<Sprite>> readyStars;
    Link<GoalRow> goals;                                   // what the stage asks for
    Link<SceneObject> descriptionWindow, treasureWindow;   // who or what waits there
    Link<Sprite> catSprite, treasureSprite, treasureCheck;
    Link<Label> descriptionLabel, treasureNum;

    FIELDS(StageSelectManager, header, worldDoor, worldLock, difficultFinger, difficultBaloon, readyWindowList, readyWindow, noLifeWindow, gate, unlockManager, boosters, heart, playButton, animeFilter,
           stageStarNum, stageNumLabel, rankingStarSprite, readyStars, goals, descriptionWindow, treasureWindow, catSprite, treasureSprite,
           treasureCheck, descriptionLabel, treasureNum)
    CALLS(StageSelectManager, Play, PlayStage, GateOpened, SetDifficultWorld, SetNormalMap)

    void OnWake() override;
    void OnStart() override;
    void OnStep() override;
    void OnDestroy() override;

private:
    Routine OpenNextStage();
    void ShowStage(int stars);
    void ShowCat(const StageIcon& icon);
    void ShowTreasure(const StageIcon& icon);
    PlayKind map = PlayKind::Map;                          // a stage of it is played, unless a player has made the chosen one
    Link<StageIcon> stageIcon;                             // of the stage in the window
    bool leaving = false;
};
