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
#include "play/PlayKind.h"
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
    // ---- what is played
    static PlayKind kind() { return played; }
    static void SetKind(PlayKind kind);                // before the scene loads; it holds until the next call
    static void BackToMap();                           // where it began: the next play is a stage there
    static const PlayRules& Rules() { return PlayRules::Of(played); }
    static bool Counts() { return !Rules().board; }    // a stage of a map: stars and progress are kept
    static bool CheckEvent() { return Rules().board && Rules().event; }        // an event's board
    static bool MadeByPlayer() { return Rules().board && !Rules().event; }
    static bool Free() { return Rules().free && Rules().free(); }              // whoever plays it
    static bool StartsAgain() { return Counts() || Free(); }   // at once: a board's heart is paid where it was chosen
    static bool TryFlag() { return played == PlayKind::TryOut; }               // a stage that its maker tries out
    static bool CreateFlag() { return played == PlayKind::PlayersStage; }      // another player's
    [[maybe_unused]] static bool BattleFlag() { return played == PlayKind::Battle; }
    [[maybe_unused]] static bool GuildFlag() { return played == PlayKind::Guild; }
    [[maybe_unused]] static bool WeeklyEvent() { return played == PlayKind::Weekly; }
    static bool AccumulationEventFlag();               // the event's score adds up over plays

    // ---- what belongs to it, set before the scene loads
    inline static std::string ProducerName, Psid;      // who made the player's stage; its id
    inline static int EnemyScore = 10000, EnemyId = 0, EnemyCatNo = 1, EnemyBedNo = 1;
    inline static std::string EnemyName;
    inline static bool StageAdForceHide = true;
    struct StageTreasureItem {
        BuyDiamondWindow::Category category;
        int itemId, itemNum;
        int stageNo = 0;                               // where it lies; 0: wherever is played next
    };
    inline static std::optional<StageTreasureItem> stageTreasureItem;
    inline static bool CurrentStageFreePlay = false;   // this play cost no heart

    // ---- the play
    void Create();                                     // begins it, once
    int stageNo = 0;
    std::shared_ptr<const StageFormat> stage;          // that is played
    float playTime = 0;                                // seconds
    bool oldStagePlay = false, challengeStagePlay = false;             // set by the ready window
    void OpenMenuWindow();
    bool hasBegun() const { return begun; }            // no advert comes before it any more
    bool Interrupted() const;                          // a window lies over the play, which waits for it. A battle waits for none
    bool Helped() const;                               // a helper is armed or at work, or the cat is out
    bool WaitsForHelp() const;                         // for these the board stands still, and nothing changes before they have acted
    bool TooLate() const;                              // to ask for help: it has ended, or time is up
    bool TimeGaugeStop() const;                        // a helper is at work: time waits
    bool IsTimed() const;
    std::string Message1() const;                      // of the continue window
    static void SetBannerActive();                     // as it was before something needed its room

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
    CALLS(StageModeManager, BlockReleaseBonus, OpenMenuWindow, RestTouchDecrement, RestTouchDamage, CheckClear, CheckGameOver, Stalemate, ClearForcing, GameOverForcing)

    void OnWake() override;
    void OnStep() override;

private:
    inline static PlayKind played = PlayKind::Map;
    bool BoardRests() const;

    // the start, in this order
    void InitRestTouch();
    void InitBackButton();
    void InitStageNumber();
    void InitDebug();
    void TellGoals();

    // the frame, in this order
    void UpdatePause();
    void UpdateTimer();
    void UpdateLife();
    void UpdateRestTouch();

    std::vector<Link<StagePart>> parts;
    bool create = false, begun = false, paused = false;
    bool stalemateEnded = false;
    bool timeSwapStart = false;                        // time runs from the first move on
    bool useLifeFlag = false;
    int restTouchValue = 0;
};
