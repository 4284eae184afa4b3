// Plays one stage, from the ready window to the way out. The ready window calls Create; the board tells of moves and of its
// rest by the calls that the scene notes in it. This is the referee: it counts moves and time, and says who has won.
// All else are parts, components of the same object, which it calls in the order of the scene file:
//
//     StageMissions  the goals and their icons                  StageResult   stars, records, logs, the common end
//     StarGauge      fills with the score                       StageEvent    what a play of an event brings
//     StageClear     won: from the last move to the result      StageRewards  coins, cats, treasures
//     StageLost      lost: the offer to go on, the game over    StageExits    the buttons that lead out
//     StageHelpers   hammer, rainbow, shuffle                   StageSkillCat  the cat on the cushion
//     StageBattle    a rival                                    Tutorial       shows what is new, on the first plays
//
// A play ends in routines that read from top to bottom:
//     CheckClear → StageClear::Celebrate → StageResult::OpenClear → stars → level → CloseLevelUpAnime → ShowAd → AllEnd
//     CheckGameOver → StageLost::ContinueAnimation → on it goes, or: GameOverAnimation → OpenGameOverWindow → ShowAd → AllEnd
#pragma once

#include "play/GameManager.h"
#include "shop/BuyDiamondWindow.h"

#include <memory>
#include <optional>

class MissionWindow;
class StageBattle;
class StageClear;
class StageEvent;
class StageHelpers;
class StageMissions;
class StageLost;
class StagePart;
class StageResult;
class StageRewards;
class StageSkillCat;
class TouchMessage;
class Tutorial;
struct StageFormat;

class StageModeManager : public GameManager {
public:
    // ---- what is played, set before the scene loads
    inline static bool TryFlag = false;                // a stage that its maker tries out
    inline static bool CreateFlag = false;             // another player's stage
    inline static std::string ProducerName, Psid;      // who made it; its id
    inline static bool BattleFlag = false, GuildFlag = false, WeeklyEvent = false;
    inline static bool AccumulationEventFlag = false;  // the event's score adds up over plays
    inline static int EnemyScore = 10000, EnemyId = 0, EnemyCatNo = 1, EnemyBedNo = 1;
    inline static std::string EnemyName;
    inline static bool StageAdForceHide = true;
    static bool CheckEvent();                          // of any kind
    static bool Counts();                              // stars and progress of this stage are kept
    struct StageTreasureItem {
        BuyDiamondWindow::Category category;
        int itemId, itemNum;
        int stageNo = 0;                               // where it lies; 0: wherever is played next
    };
    inline static std::optional<StageTreasureItem> stageTreasureItem;
    inline static bool CurrentStageFreePlay = false;   // this play cost no heart
    inline static bool firstClearFlag = false;         // the newest stage was cleared, and its result is not left yet

    // ---- the play
    void Create();                                     // begins it, once
    int stageNo = 0;
    std::shared_ptr<const StageFormat> stage;          // that is played
    float playTime = 0;                                // seconds
    bool oldStagePlay = false, challengeStagePlay = false;             // set by the ready window
    void OpenMenuWindow();
    void StopFinishWindowClose();                      // a window over the play has closed
    bool TimeGaugeStop() const;                        // a helper is at work: time waits
    bool IsTimed() const;
    std::string Message1() const;                      // of the continue window
    void SetBannerActive();

    // ---- moves
    static constexpr int RestTouchPlus = 3;            // more for each booster
    int restTouchTotal = 0;                            // of the stage; 0: no limit
    int restTouchPlus = 0;                             // more, from boosters
    int restTouch() const { return restTouchValue; }   // left
    void restTouch(int value);
    int restTouchClear = 0;                            // that were left when the stage was cleared
    bool restTouchInit = false;
    void RestTouchDecrement();                         // a move was made
    void RestTouchDamage(std::string damage);          // the board took some
    void UseLife();

    // ---- won or lost
    int scoreStar1 = 0, scoreStar2 = 0, scoreStar3 = 0;                // the first is a goal, too
    bool ColorFlower = false;                          // the stage has coloured flowers
    bool cleared = false;                              // with resultFlag: which of them
    bool forcing = false;                              // by the debug panel: no log
    bool CheckClear();
    bool CheckClearTouchAndScore() const;
    void CheckGameOver() { CheckGameOverCommon(); }
    void CheckGameOverCommon();
    bool CheckGameOverTouchAndTime() const;
    void Stalemate();                                  // no move is left
    void ClearForcing();                               // the debug panel's
    void GameOverForcing();

    // ---- its parts
    Link<StageMissions> missions;
    Link<StageClear> clear;
    Link<StageLost> lost;
    Link<StageResult> result;
    Link<StageEvent> event;
    Link<StageRewards> rewards;
    Link<StageBattle> battle;
    Link<StageHelpers> helpers;
    Link<StageSkillCat> skillCat;
    Link<Tutorial> tutorial;

    // ---- set in the scene
    Link<Label> restTouchLabel, chancePointLabel, stageNumberText;
    std::vector<Link<TouchMessage>> backButtons;       // lead out of results
    Link<MissionWindow> missionWindow;
    Link<SceneObject> talkEvent, debug;

    FIELDS(StageModeManager, stageNo, playTime, restTouchTotal, restTouch, ColorFlower, restTouchLabel, chancePointLabel,
           stageNumberText, backButtons, missionWindow, talkEvent, debug)
    CALLS(StageModeManager, BlockReleaseBonus, Stop, StopFinish, StopFinishWindowClose, OpenMenuWindow, SetBannerActive,
          RestTouchDecrement, RestTouchDamage, CheckClear, CheckGameOver, Stalemate, ClearForcing, GameOverForcing)

    void OnWake() override;
    void OnStep() override;

private:
    bool BoardRests() const;

    // the start, in this order
    void InitRestTouch();
    void InitBackButton();
    void InitStageNumber();
    void InitDebug();

    // the frame, in this order
    void UpdateTimer();
    void UpdateLife();
    void UpdateRestTouch();

    std::vector<Link<StagePart>> parts;
    bool create = false;
    bool stalemateEnded = false;
    bool timeSwapStart = false;                        // time runs from the first move on
    bool useLifeFlag = false;
    int restTouchValue = 0;
};
