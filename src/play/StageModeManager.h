// Plays one stage, from the ready window to the way out: moves and time, goals, the end and what it brings.
// The ready window calls Create; the board tells of moves and of its rest by the calls that the scene notes in it.
//
// A play ends by a chain of calls, each at the end of a motion:
//     CheckClear → flowers → cats → leftover moves → OpenClear → stars → level → CloseLevelUpAnime → ShowAd → AllEnd
//     CheckGameOver → ContinueAnimation → continue, or: GameOverAnimation → OpenGameOverWindow → ShowAd → AllEnd
//
//   StageModeManager.cpp          start, moves, time, won or lost      StageModeManagerClear.cpp     up to the result
//   StageModeManagerMissions.cpp  the goals                            StageModeManagerContinue.cpp  lost; the ways out
//   StageModeManagerStars.cpp     their gauge; which are kept          StageModeManagerResult.cpp    records; the common end
//   StageModeManagerRewards.cpp   coins, cats, treasures
#pragma once

#include "play/GameManager.h"
#include "room/CatManager.h"
#include "room/MasterRows.h"
#include "room/Mst_Cat.h"
#include "shop/BuyDiamondWindow.h"
#include "stage/MasterRows.h"

#include <array>
#include <optional>

class Block;
class BuyCheckWindow;
class BuyDiamondButton;
class LevelMeter;
class LevelUpManager;
class MissionWindow;
class Particles;
class StageShareButton;
class StarManager;
class TouchMessage;
class UILocalizeCustom;
class UnlockManager;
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
    float playTime = 0;                                // seconds
    bool oldStagePlay = false, challengeStagePlay = false;             // set by the ready window
    void OpenMenuWindow();
    void StopFinishWindowClose();                      // a window over the play has closed
    bool TimeGaugeStop() const;                        // something is at work for which time waits
    bool hammerAnimeFlag = false, shuffleAnime = false, skillStart = false, colorHammerAnimeFlag = false;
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
    bool cleared = false;                              // with resultFlag: which of them
    bool CheckClear();
    bool CheckClearTouchAndScore() const;
    void CheckGameOver() { CheckGameOverCommon(); }
    void CheckGameOverCommon();
    bool CheckGameOverTouchAndTime() const;
    void Stalemate();                                  // no move is left

    // ---- goals
    int scoreStar1 = 0, scoreStar2 = 0, scoreStar3 = 0;                // the first is a goal, too
    std::vector<Link<SceneObject>> missionList;        // icons of the open ones: nothing is won before it is empty
    std::vector<Link<SceneObject>> colorIcons;
    std::vector<Link<Label>> colorRestLabels;
    std::vector<int> colorRestTotals;                  // blocks to clear, by colour
    void UpdateMissionLayout(std::vector<Link<SceneObject>> icons);

    // ---- from the last move to the result
    static constexpr int PlusPoint = 3000;             // for each move that is left
    static constexpr int SpecialCreateNum = 2;
    bool ColorFlower = false;                          // the stage has coloured flowers
    bool clearAnimeFlag = false, clearFlowerAnimeFlag = false;
    bool clearLogoAnimeFlag = false, clearLogoFlag = false, catExist = false, catEat = false;
    int explosionNum = 3, plusNum = 0;
    std::vector<Link<Block>> flowerList, targetBlock, blockList;
    void FlowerAnimation();
    void CheckFlowerBlock();
    void FlowerMoveEnd();
    void FlowerScaleEnd();
    void CatOrNormalAnime();
    void CatAnimation();
    void SetCatClearLogo();
    void CatClearLogoTweenEnd();
    void CheckSpecialBlock();
    void SetExplosionAnime();
    bool CheckCatEatEnd() const;
    void PlusScoreAnimation();
    void SetClearLogo();
    void ClearLogoTweenEnd();

    // ---- the result
    int starTotal = 0, prevStarTotal = 0;
    int scoreOrigin = 0;                               // before any bonus
    float recordChangeSpeed = 0, dispRecord = 0, newRecordDispTimer = 0;
    bool recordAnimeFlag = false, bonusScoreAnime = false;
    bool furnitureFlag = false;
    float furnitureBonus = 0;
    bool endFlag = false;                              // stars and level have been shown
    bool forcing = false;                              // by the debug panel: no log
    bool battleWin = false;
    int adDispStage = 0;
    CallList clearCallMethodList;                      // when the clear opens
    void OpenClear();
    int SetRecord();
    std::vector<std::pair<std::string, std::string>> SetColorData() const;
    void InitRecord();
    void SetRecordChangeSpeed();
    void BonusScoreAnimation();
    void BonusScoreAnimeFinish();
    void ShowAd();
    void AllEnd();                                     // the common end of every play, once
    void SetResultEndButton(bool dispFlag);
    void LastStageCheck();
    void CheckEventNewRecord();
    void CheckWinWindow();
    static int EventCurrentScore();
    static void EventCurrentScore(int score);

    // ---- stars and the level's meter
    static int GetPrevStarTotal(int stageNumber, int clearedCount);
    static void SaveStarData(int stageNumber, int stars);
    static bool CheckFirstClear(int clearedCount);
    static void SetStarTween(const Link<SceneObject>& target, float shown, float ratio, Sprite& mark, bool& lit);
    void StartLevelUpAnime();
    void EndLevelUpAnime();
    void CloseLevelUpAnime();

    // ---- lost, and the way out
    int continueCount = 0;
    bool eventContinueFlag = false;                    // an event stage has been continued
    bool continueAnimationFlag = false, gameOverAnimationFlag = false, gameOverStartFalg = false;
    bool gameOver = false, gameOverItemGet = false, retryFlag = false;
    bool continueSpecialCatFlag = false, continueSpecialCatWindowFlag = false;
    std::optional<Mst_Cat> mst_catContinue;
    void SetTimeUp(const std::string& methodName);     // the turn's end; then that method
    void HideTimeUp();
    void ContinueAnimation();
    void Continue();
    void OpenGameOver();
    void GameOverAnimation();
    void OpenGameOverWindow();
    void SetResultGameOver();
    void SendTestFailedAction();
    void BuySccessContinueTicket();
    void BuySccessLifePoint();
    void Retry();
    void RetryMenu();
    void RetryCity();
    void RetrySameStage();
    void ReturnHome();
    void StageBack();
    void ClearForcing();
    void GameOverForcing();

    // ---- rewards
    int totalCoinCity = 0, adCmCoinNum = 0;
    std::optional<Mst_Cat> mst_cat;                    // that this stage can bring
    bool specialCatFlag = false, newCat = false, getItem = false;
    bool adDisp = false, adCmGet = false, adCmDiamondGet = false;
    void InitCoin();
    int GetCityCoin(int row, int newStars) const;
    std::vector<int> GetComparedList() const { return {starTotal, restTouchClear}; }
    static bool CheckConditionAll(const Mst_Cat& cat, const std::vector<int>& compared);
    static bool CheckCondition(int pattern, int value, const std::vector<int>& compared);
    static void InitMstCat(std::optional<Mst_Cat>& cat, int stageNumber);
    void GetCat();
    void GetTreasure();
    void CheckGetCityItem();
    static void ClearPlusChancePoint();
    void CheckItemGet();
    void GetDiamond();
    void OpenItemGetWindow(const std::string& spriteName, const std::string& name, const std::string& text, int count);
    void AdCmGetCoin();
    void AdCmWindowClose();
    int GetFurnitureBonusPoint() const;

    // ---- set in the scene: the play
    Link<Label> restTouchLabel, chancePointLabel, stageNumberText;
    std::vector<Link<TouchMessage>> backButtons;       // lead out of results
    Link<MissionWindow> missionWindow;
    Link<SceneObject> talkEvent, tutorial, debug;
    // goals
    Link<SceneObject> clearBlockA, clearBlockB, clearBlockC, plateIcon, enemyIcon, flowerIcon, ribbonIcon, loopPlateIcon,
        cloverIcon, colorIconOriginal, restScoreRoot;
    Link<SceneObject> scorePlace;                      // the score's line below the icons: it takes their place, too
    Link<Label> clearBlockARestLabel, clearBlockBRestLabel, clearBlockCRestLabel, plateRestLabel, enemyRestLabel,
        flowerRestLabel, ribbonRestLabel, loopPlateRestLabel, cloverRestLabel, restScoreLabel, restScoreLabelMax,
        restScoreLabelBig;
    Link<Sprite> flowerSprite;
    float layoutWidth = 0, layoutLeftPos = 0;          // from icon to icon; where the row begins
    // the stars' gauge
    Link<SceneObject> starGauge, star1, star2, star3, starParticle1, starParticle2, starParticle3;
    Link<Sprite> starGaugeSprite, star1Sprite, star2Sprite, star3Sprite;
    // from the last move to the result
    Link<Sprite> flowerBox, catClearLogo;
    Link<Particles> flowerBoxParticle, scoreParticle;
    Link<SceneObject> catObject, clearCatObject;
    Link<CatManager> catIcon;
    std::vector<Link<CatManager>> clearCatIconList;
    Link<Label> plusScoreLabel;
    // the result
    Link<StarManager> starManager;
    Link<LevelMeter> levelMeter;
    Link<LevelUpManager> levelUpManager;
    Link<StageShareButton> stageShareButton;
    Link<Label> recordLabel, bestRecordLabel, bonusScoreLabel, newRecordLabel, clearCageNextLabel, clearNonCageNextLabel;
    Link<Particles> bonusScoreParticle;
    std::vector<Link<SceneObject>> resultEndButtonList, adIconRewardTopList, adIconRewardDownList;
    Link<TouchMessage> createResultWindowBackButton;
    Link<MessageWindow> lastStageClearWindow, newRecordWindow, likeWindow, stagedataWindow, winWindow;
    Link<Sprite> newRecordSprite, winSprite, loseSprite;
    Link<SceneObject> winParticleObject;
    Link<Label> winEnemyNameLabel, winPlayerNameLabel;
    Link<CatManager> winEnemyCatIcon, winPlayerCatIcon, playerCatIcon;
    Link<SceneObject> clearCageObject, clearCageRetrySameObject, clearCageHomeObject, clearNonCageObject,
        clearNonCageRetrySameObject;
    // lost
    Link<MessageWindow> continueWindow;
    Link<Sprite> continueGift, restContinueSprite, turnEndSprite, continueFillter, gameOverSprite, continuePriceSprite;
    Link<Label> restContinueLabel, ticketPlusNum, onceLabel, continueYesLabel, continueNoLabel, continuePriceLabel,
        gameOverCoinText;
    Link<SceneObject> diamondValueObject, continueSaleAnime, resultGameOver, facebookButton;
    Link<UILocalizeCustom> gameOverCoinTextUI;
    Link<BuyDiamondButton> buyContinuButton;           // which ticket it is, and its price
    Link<BuyCheckWindow> buyCheckWindow;
    // rewards
    Link<Sprite> coinCard;                             // behind the rows of coins
    std::vector<Link<SceneObject>> getCoinObjectList;
    std::vector<Link<Label>> getCoinLabelList;
    Link<MessageWindow> itemGetWindow, getStageItemWidnow, adCmWindow, specialCatWindow;
    Link<Sprite> getItemSprite, getStageItemSprite, getStageItemKitchenSprite;
    Link<Label> getItemName, getItemNum, getPowerLabel, getStageItemNameLabel, getStageItemLabel, adCmParcentText,
        adCmTitleLabel, adCmCoinLabel;
    Link<SceneObject> adCmButton, adCmCat, adCmParcent, adCmDiamond;
    Link<UnlockManager> unlockManager;

    FIELDS(StageModeManager, stageNo, playTime, restTouchTotal, restTouch, ColorFlower, missionList, restTouchLabel,
           chancePointLabel, stageNumberText, backButtons, missionWindow, talkEvent, tutorial, debug,
           clearBlockA, clearBlockB, clearBlockC, plateIcon, enemyIcon, flowerIcon, ribbonIcon, loopPlateIcon, cloverIcon,
           colorIconOriginal, restScoreRoot, scorePlace, clearBlockARestLabel, clearBlockBRestLabel, clearBlockCRestLabel,
           plateRestLabel, enemyRestLabel, flowerRestLabel, ribbonRestLabel, loopPlateRestLabel, cloverRestLabel,
           restScoreLabel, restScoreLabelMax, restScoreLabelBig, flowerSprite, layoutWidth, layoutLeftPos,
           starGauge, star1, star2, star3, starParticle1, starParticle2, starParticle3, starGaugeSprite, star1Sprite,
           star2Sprite, star3Sprite,
           flowerBox, catClearLogo, flowerBoxParticle, scoreParticle, catObject, clearCatObject, catIcon,
           clearCatIconList, plusScoreLabel,
           starTotal, prevStarTotal, endFlag, starManager, levelMeter, stageShareButton, recordLabel, bestRecordLabel,
           bonusScoreLabel, newRecordLabel, clearCageNextLabel, clearNonCageNextLabel, bonusScoreParticle,
           resultEndButtonList, adIconRewardTopList, adIconRewardDownList, createResultWindowBackButton,
           lastStageClearWindow, newRecordWindow, likeWindow, stagedataWindow, winWindow, newRecordSprite, winSprite,
           loseSprite, winParticleObject, winEnemyNameLabel, winPlayerNameLabel, winEnemyCatIcon, winPlayerCatIcon,
           playerCatIcon, clearCageObject, clearCageRetrySameObject, clearCageHomeObject, clearNonCageObject,
           clearNonCageRetrySameObject,
           continueCount, gameOver, continueWindow, continueGift, restContinueSprite, turnEndSprite, continueFillter,
           gameOverSprite, continuePriceSprite, restContinueLabel, ticketPlusNum, onceLabel, continueYesLabel, continueNoLabel,
           continuePriceLabel, gameOverCoinText, diamondValueObject, continueSaleAnime, resultGameOver, facebookButton,
           gameOverCoinTextUI,
           totalCoinCity, coinCard, getCoinObjectList, getCoinLabelList, itemGetWindow, getStageItemWidnow, adCmWindow,
           specialCatWindow, getItemSprite, getStageItemSprite, getStageItemKitchenSprite, getItemName, getItemNum,
           getPowerLabel, getStageItemNameLabel, getStageItemLabel, adCmParcentText, adCmTitleLabel, adCmCoinLabel,
           adCmButton, adCmCat, adCmParcent, adCmDiamond, unlockManager, levelUpManager, buyContinuButton,
           buyCheckWindow)
    CALLS(StageModeManager, BlockReleaseBonus, Stop, StopFinish, StopFinishWindowClose, OpenMenuWindow, SetBannerActive,
          RestTouchDecrement, RestTouchDamage, CheckClear, CheckGameOver, Stalemate, FlowerMoveEnd, FlowerScaleEnd,
          CatClearLogoTweenEnd, PlusScoreAnimation, SetClearLogo, ClearLogoTweenEnd, OpenClear, StartLevelUpAnime,
          EndLevelUpAnime, CloseLevelUpAnime, ContinueAnimation, Continue, OpenGameOver, GameOverAnimation,
          BuySccessContinueTicket, BuySccessLifePoint, Retry, RetryMenu, RetryCity, RetrySameStage, ReturnHome, StageBack,
          ClearForcing, GameOverForcing, AdCmGetCoin, AdCmWindowClose)

    void OnWake() override;
    void OnStep() override;

private:
    bool IsTimed() const;
    bool BoardRests() const;

    // the start, in this order
    void InitRestTouch();
    void InitBackButton();
    void InitStageNumber();
    void InitResult();
    void InitMission();
    void InitStarGauge();
    void InitAd();
    void InitCat();
    void InitDebug();
    void InitSocial();

    // the frame, in this order
    void UpdateTimer();
    void UpdateMission();
    void UpdateScoreMission();
    void PlaceScore();
    void UpdateContinue();
    void UpdateLife();
    void UpdateRestTouch();
    void UpdateClear();
    void UpdateClearFlower();
    void UpdateRecord();
    void UpdateStarGauge();
    void UpdateWinWindow();

    // the result
    void KeepStars();
    void MoveOn();
    void SendPlayLog(const std::string& category, int stars, int movesLeft, int record) const;
    void PayCoins();
    void ShowCoins();
    void OfferVideo();
    void GrantCat();
    void GrantTreasure();
    void GrantStageItem();
    void Announce(const Link<MessageWindow>& window);  // one after another
    Routine ShowNews();
    void Drop(Sprite& picture, Vec3 scale, const std::string& methodName);
    void Leave(const std::string& scene);
    bool resultOpened = false;                         // what this play brings has been given
    std::vector<int> coinRows;
    std::optional<StageTreasureItem> treasure;         // to be told, as the next one
    std::optional<Mst_Stage_Item> newStageItem;
    std::vector<Link<MessageWindow>> news;

    std::shared_ptr<const StageFormat> stage;          // that is played
    bool create = false;
    bool stalemateEnded = false, scoreAlone = false;
    bool timeSwapStart = false;                        // time runs from the first move on
    bool useLifeFlag = false;
    int restTouchValue = 0;
    float clearLogoAnimeTimer = 0;
    Vec3 defaultScale{1, 1, 1}, bonusDefaultScale{1, 1, 1}, turnEndSpriteDefaultScale{1, 1, 1},
        gameOverSpriteDefaultScale{1, 1, 1};
    int prevScore = 0;
    float dispRatio = 0, ratioSpeed = 0;
    float star1Ratio = 0, star2Ratio = 0, star3Ratio = 1;
    bool star1Tween = false, star2Tween = false, star3Tween = false;
    bool allEnded = false;
    CatManager::MotionType winMotion = CatManager::MotionType::Stroke, loseMotion = CatManager::MotionType::GiveUp;
};
