// The plaza: a town where the favourite cats of all players meet, with cats that the game plays itself. Together they
// build its facilities with the points that talking and taking photos bring.
//
// The files: ParadiseManager.cpp (the scene, the gauge, counting and sending points, leaving), ParadiseManagerCats.cpp (who
// is there and what they say), ParadiseManagerAreas.cpp (the own cat in the facilities).
#pragma once

#include "engine/Component.h"
#include "social/ParadiseStatus.h"

class HelpManager;
class Label;
class MessageWindow;
class ParadiseAreaBase;
class ParadiseCatManager;
class ParadisePadEffect;
class ParadiseTrainManager;
class Sprite;
class TouchMove;

class ParadiseManager : public Component {
public:
    using ParadiseStatusJson = ::ParadiseStatusJson;
    using ParadiseBuildingStatus = ::ParadiseBuildingStatus;

    inline static Link<ParadiseManager> Instance;
    inline static ParadiseStatusJson ParadiseStatus;         // of the last login
    inline static bool isNetwork = false;                    // other players are there

    // How are things there? Both calls reach objects through links.
    static void Ask(std::function<void(ParadiseStatusJson&)> success, std::function<void()> failure);
    static void Login(std::function<void()> success, std::function<void()> failure);         // before each visit

    // ---- points
    static constexpr float SendPointSpan = 30, targetLength = 360;
    void SetPoint(int point, bool init);                     // what all have gathered; it only rises, except at first
    void ReceivePoint(int point);                            // another player says so
    void SendPoint();                                        // what was earned here goes to the server
    void ScreenShot();                                       // a photo was taken …
    void Share();                                            // … and shown to others

    // ---- the way out
    void ClickExit() { Exit(false); }
    void Exit(bool reconnect);
    void ExitFromPause();                                    // the connection is lost

    // ---- its buttons
    void ClickZoom();                                        // where is my cat?
    void ClickHelp();
    void ClickTargetIcon();                                  // what are we building?
    static void SetFacilityIcon(int id, const std::vector<Link<Sprite>>& sprites);
    static std::string FacilityName(int id);

    // ---- who is there (ParadiseManagerCats.cpp). Places are the plaza's own
    static constexpr int BotNum = 30, BotDeleteNum = 60;
    static constexpr float PlazaTop = 240, PlazaBottom = -720, PlazaRight = 948, PlazaLeft = -948;
    static Vec3 GetRandomPos();
    static bool CheckOutPlaza(Vec3 place);                   // it lies inside
    Link<ParadiseCatManager> myCat;
    std::vector<Link<ParadiseCatManager>> netCatList;
    void SendMessage(int type, int id, int value);           // the own cat says it
    void MoveMyCat(Vec3 place);
    void SetCatEffect(int catId, int catIdentityNo, int effectId);
    void Announce();                                         // the own cat, to the other players

    // ---- what other players do
    void CreateCat(unsigned netId, int catId, int size, int effectId, Vec3 place, const std::string& country,
                   const std::string& name);
    void DeleteCat(unsigned netId);
    void DeleteAllCats();
    void MoveCat(unsigned netId, Vec3 place);
    void ReceiveMessage(unsigned netId, int type, int id, int value);

    // ---- the own cat in the facilities (ParadiseManagerAreas.cpp)
    void ClickAreaObject(ParadiseAreaBase& area);
    void ClickStartUse();
    void ClickFinishUse();
    static std::string GetFacilityText(int id);              // does it want to go in?

    // ---- set in the scene
    Link<TouchMove> touchMove;
    Link<SceneObject> background;                            // its place and scale are those of the whole place
    Link<ParadiseCatManager> catBase;
    std::vector<Link<ParadiseAreaBase>> paradiseAreas;
    Link<SceneObject> constructionAreaObject, lockAreaObject;
    Link<Sprite> pointGauge;
    Link<Label> pointLabel;
    Link<SceneObject> targetObject;                          // stands as far along its way as the gauge goes
    std::vector<Link<SceneObject>> challengeObjects, completeObjects;
    Link<Sprite> nextBuildingSprite;
    Link<Label> nextBuildingLabel, constructionLabel;
    std::vector<Link<SceneObject>> constructionHideObjects;
    Link<SceneObject> constructionObject;
    Link<MessageWindow> pointAchievementWindow, targetNameWindow, startUseWindow, finishUseWindow, fullWindow;
    Link<Sprite> pointAchievementSprite;
    Link<Label> targetNameLabel, startUseLabel;
    std::vector<Link<Sprite>> areaFacilitySprites;
    Link<ParadiseTrainManager> trainManager;
    Link<HelpManager> helpManager;
    Link<ParadisePadEffect> padEffectBase;
    Link<SceneObject> effectTargetObject;                    // where paws fly to
    Link<MessageWindow> failedLoadWindow;

    FIELDS(ParadiseManager, touchMove, background, catBase, paradiseAreas, constructionAreaObject, lockAreaObject, pointGauge,
           pointLabel, targetObject, challengeObjects, completeObjects, nextBuildingSprite, nextBuildingLabel, constructionLabel,
           constructionHideObjects, constructionObject, pointAchievementWindow, targetNameWindow, startUseWindow,
           finishUseWindow, fullWindow, pointAchievementSprite, targetNameLabel, startUseLabel, areaFacilitySprites,
           trainManager, helpManager, padEffectBase, effectTargetObject, failedLoadWindow, pointCount,
           pointAddCount, isConstruct)
    CALLS(ParadiseManager, ClickExit, ClickZoom, ClickHelp, ClickTargetIcon, OnLocalize, ClickStartUse, ClickFinishUse)

    void OnWake() override { Instance = *this; }
    void OnStart() override;
    void OnStep() override;
    void OnLocalize();                                       // the player has chosen another language

private:
    // A cat that the game plays itself. It says something now and then, and goes in and out of the facilities.
    struct BotCat {
        static constexpr int StampMax = 8;
        Link<ParadiseCatManager> cat;
        float messageCount = 0, areaCount = 0;               // seconds until the next time
    };

    int ShownFacility() const;                               // on the plate: what is being built, else what comes next
    void ShowFacilities(DateTime serverTime);
    void ShowPoint(int point);
    void AddPoint(int points);

    ParadiseCatManager& MakeCat(const std::string& name, int networkId, int catNo, Vec3 place);
    void CreateMyCat();
    static std::string MyName();
    void CreateBots();
    void StepBot(BotCat& bot);
    void Chatter(ParadiseCatManager& cat);
    void ChooseArea(BotCat& bot);
    void RemoveBot();
    void LeaveArea(ParadiseCatManager& cat);
    Link<ParadiseCatManager> NetCat(unsigned netId) const;
    void LookAt(const ParadiseCatManager& cat);

    void CreatePadEffects();
    void CreatePadEffect(Vec3 worldPlace);                   // a paw flies from there to the gauge

    int pointShown = 0;
    int pointCount = 0, pointAddCount = 0;                   // earned and not yet sent: points, and deeds that brought them
    float sendPointCount = 0;                                // seconds since the last sending
    bool isConstruct = false, isShare = false;
    std::vector<BotCat> BotCatList;
    std::vector<Link<ParadisePadEffect>> padEffectList;
    Link<ParadiseAreaBase> currentParadiseArea;
    Vec3 myPlace{0, 0, 0};                                   // of the own cat; the last one, while it is in a facility
};
