// The window before a stage: which one comes, what it asks for, what may be taken along. Play takes a heart and starts the
// board of the same scene; without a heart the way to new ones opens.
//
// It shows the newest stage. From there the player may go to an older one that still lacks stars, or to the challenge
// stage, and back. Who leads to a certain stage notes it in WorldManager::Marks before the scene loads.
#pragma once

#include "engine/Component.h"

class CatSkillSelectWindow;
class GoalRow;
class Grid;
class Label;
class MessageWindow;
class OrvidAdsButton;
class ResourcesBytesLoader;
class Sprite;
class StageBoosters;
class StageModeManager;
class StageUnlockItem;
class UnlockManager;

class ReadyWindow : public Component {
public:
    inline static int MoveOldStage = 0;                // the older stage that was offered last
    static bool CostsNothing();                        // the next play takes no heart
    static int GetNewStage();                          // the first that isn't cleared, at most the last

    void Play();
    void BackCage();
    void SetOldStage();                                // to the older stage, or back to the newest
    void SetChallengeStage();                          // the same with the challenge stage
    void OldMoveLeft() { Browse(false); }              // offers another older stage
    void OldMoveRight() { Browse(true); }
    void EndPaper();
    void ClickMovieClose();                            // no film was watched for a heart

    bool hasBegun() const { return begun; }            // the window has made way for the board
    int stageNo = 0, star = 0;                         // the stage shown, and its stars
    int oldStageNo = 0;                                // where SetOldStage leads; 0: nowhere
    int challengeStageNo = 0;                          // where SetChallengeStage leads
    bool oldReady = true, challengeReady = true;       // false: that one was chosen, and the slots lead back

    // Set in the scene.
    Link<StageModeManager> stageModeManager;
    Link<SceneObject> stageObject;                     // the board and all that belongs to it, hidden until Play
    Link<SceneObject> playHeader;                      // what stands above the board, too
    Link<SceneObject> diamondObject;                   // what the player has, shown until Play
    Link<MessageWindow> messageWindow, noLifeWindow;
    Link<Label> stageNum;
    std::vector<Link<Sprite>> starList, oldStarList, challengeStarList;
    Link<StageBoosters> boosters;
    Link<GoalRow> goals;
    Link<OrvidAdsButton> orvidAdsButton;               // films for a heart
    Link<SceneObject> oldStageObject, oldMoveLeftButton, oldMoveRightButton;
    Link<Label> oldStageDes, oldStageNum;
    Link<SceneObject> challengeStageObject, challengeSetButton, challengeReturnButton;
    Link<Label> challengeStageDes, challengeStageNum, challengeTimerLabel;
    std::vector<Link<StageUnlockItem>> stageUnlockItemList;
    Link<Grid> rewards, offers;                        // their row; the row of the two other stages
    Link<SceneObject> newestSign;                      // on the older stage's card when it leads back
    Link<SceneObject> paperTutorial;                   // a page of help over everything
    Link<ResourcesBytesLoader> paperResources;
    Link<UnlockManager> unlockManager;                 // what comes with a new stage, when the map hasn't told it
    Link<CatSkillSelectWindow> catSkills;              // who could help in it

    FIELDS(ReadyWindow, stageNo, star, oldStageNo, challengeStageNo, oldReady, challengeReady, stageModeManager,
           stageObject, playHeader, diamondObject, messageWindow, noLifeWindow, stageNum, starList,
           oldStarList, challengeStarList, goals, oldStageObject, oldMoveLeftButton, oldMoveRightButton, oldStageDes,
           oldStageNum, challengeStageObject, challengeSetButton, challengeReturnButton, challengeStageDes, challengeStageNum,
           challengeTimerLabel, stageUnlockItemList, rewards, offers, newestSign, paperTutorial, paperResources, boosters, orvidAdsButton, unlockManager, catSkills)
    CALLS(ReadyWindow, Play, BackCage, SetOldStage, SetChallengeStage, OldMoveLeft, OldMoveRight, EndPaper, ClickMovieClose)

    void OnStart() override;
    void OnStep() override;
    void OnDestroy() override;

private:
    void TakeHeart();
    void Begin();                                      // the board's turn
    void Show(int stage, bool old, bool challenge);
    void ShowOldStage();
    void ShowChallengeStage();
    void ShowPaper();                                  // what a challenge stage is, once
    void ShowRewards();
    void Browse(bool up);
    std::vector<int> OldStages() const;                // that lack stars, without the one shown
    bool newest() const { return oldReady && challengeReady; }

    int challengeShown = 0;
    bool begun = false;
};
