// The hamster race: three rivals, a hurdle, a bowl and one big button. The player's place earns points for the race's ranking.
// Countdown → Go (who taps now starts with a dash) → Run → Result. All moves in steps, in one order.
#pragma once

#include "data/MasterRows.h"
#include "engine/Component.h"

class BuyCheckWindow;
class Button;
class Label;
class MessageWindow;
class RaceTutorial;
class RootHumSter;
class Sprite;

class RaceModeManager : public Component {
public:
    MEMBER_ENUM(Mode, Ready, Go, Run, Result, Stop, Tutorial)
    inline static Mode CurrentMode = Mode::Ready;
    inline static int difficult = 1;                   // 1 easy, 2 normal, 3 hard: the next race, too
    static int RacesLeft();                            // today
    static std::string LeftText();                     // how many that are
    static void Begin(const std::string& difficult);   // "Easy", "Normal", "Hard"; else as before

    // ---- buttons
    void OnTap(bool down);                             // the big one
    void StopGame();
    void StopFinish();
    void StaminaItemOpenWindow() { OfferItem(1); }
    void SpeedUpItemOpenWindow() { OfferItem(2); }
    void ItemUse();
    void SetEventData();                               // another race: is one left?
    void PlayRace(std::string difficult);
    void Leave();
    void TutorialEnd();                                // the help has been read

    // ---- set in the scene
    std::vector<Link<RootHumSter>> hamsters;           // the player's first
    std::vector<Link<SceneObject>> positionObjects;    // on the small view of the course
    Link<SceneObject> hurdlePositionobj, foodPositionobj;
    Link<SceneObject> course;                          // moves past the screen
    std::vector<Link<SceneObject>> grounds;            // two pictures, one after the other
    Link<SceneObject> ready, newRecordLogo, pawButton, pawShake;
    Link<Label> readyLabel, countLabel, timeLabel, resultTimeLabel, getPointLabel, itemTitle, itemLabel, leftLabel, placeLabel;
    std::vector<Link<SceneObject>> statusLabels;       // what each runner is good at; the player's first
    Link<Sprite> rankSprite, itemSprite, staminaGauge, speedSprite, pawSprite;
    Link<RootHumSter> winner;                          // of the result, on the block …
    Link<SceneObject> rays, block;                     // … in the light; who came in last stands on the ground
    Link<MessageWindow> resultWindow, itemWindow, pauseWindow, raceDaily, raceRedy;
    Link<BuyCheckWindow> diamondShopWindow;
    Link<Button> retryButton;
    Link<RaceTutorial> raceTutorial;

    FIELDS(RaceModeManager, hamsters, positionObjects, hurdlePositionobj, foodPositionobj, course, grounds, ready, newRecordLogo,
           pawButton, pawShake, readyLabel, countLabel, timeLabel, resultTimeLabel, getPointLabel, statusLabels, itemTitle, itemLabel,
           leftLabel, placeLabel, rankSprite, itemSprite, staminaGauge, speedSprite, pawSprite, winner, rays, block, resultWindow, itemWindow,
           pauseWindow, raceDaily, raceRedy, diamondShopWindow, retryButton, raceTutorial, scoreTime, corseNum)
    CALLS(RaceModeManager, StopGame, StopFinish, StaminaItemOpenWindow, SpeedUpItemOpenWindow, ItemUse, SetEventData, PlayRace,
          Leave, TutorialEnd)

    void OnStart() override;
    void OnStep() override;

private:
    void SetPlayer();
    void SetRivals();
    void ShowStatus(std::size_t runner, int speed, int stamina, int gluttonous, int guts) const;
    Routine CountDown();
    void CheckGoal();
    void ShowResult();
    void SendAction();                                 // the player is in: the points are sent, whoever comes later
    bool checkNewRecord();
    void MoveCamera();
    void ShowGauges();
    void OfferItem(int type);
    int Points() const;
    RootHumSter& Player() const { return *hamsters.front(); }

    int corseNum = 0, rankingCount = 1, itemType = 0, staminaItem = 0, SpeedUpItem = 0;
    float scoreTime = 0, goalTime = 0, goalTimer = 0, playTime = 0;
    std::vector<int> pointList;
};
