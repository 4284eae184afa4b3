// The actor of one animal. The cats of the rooms are such actors, and so are the cats on portraits and in other scenes.
//
// What an animal does is always one motion of the table in CatMotions.cpp: it says which frames are shown, how long it
// lasts and what follows. ChangeMotion begins one. The files: CatManager.cpp (its life, its place, its looks),
// CatManagerMotion.cpp (what happens in a motion), CatManagerTouch.cpp (fingers and toys), CatManagerCare.cpp (strokes, meals,
// love, care), CatManagerFeelings.cpp (what it needs, illness).
#pragma once

#include "data/SaveDataTypes.h"
#include "data/UserItems.h"
#include "engine/Component.h"
#include "engine/Input.h"
#include "room/SpriteLoader.h"

#include <array>

class Animator;
class Area;
class BuyDiamondButton;
class CageManager;
class Camera;
class Collider;
class ExtensionManager;
class FurnitureManager;
class Label;
class PlayThing;
class Sprite;
struct Mst_Feather_Toy;
template <class T> class AssetResourcesLoader;

class CatManager : public Component {
public:
    MEMBER_ENUM(MotionType,
                Stroke, Eat, WakeUp, StrokeStomach, DrinkWater, Stroll, Angry, TouchWalk, TouchRun, SeeToy, ChaseToy,
                Hurdle, FatAngry, FatNone, FatWalk, Wheel, GiveUp, House, Slide, Swing, Medicine, Care1, Care2, Care3,
                Care4_Stop, Care4_Up, Care4_Down, Care5, Care6_1, Care6_2, FinishCare, OrderSleep, FeatherToy,
                HotSpring, FlowerStand, FlowerRun, FlowerSmile, FlowerScratch, RestaurantEat, AthleticStop, AthleticUp,
                AthleticDown, RefreshSleep, Catch, None, Look, Walk, Run, Sleep, Scratch, Max, RandomType)
    using Step = void (CatManager::*)();

    // One row of the table.
    struct Motion {
        MotionType type;
        float changeTime;                        // seconds of each frame
        float motionTime;                        // seconds that it lasts; 0 or less: until something else begins
        bool motionTimeRandom;                   // … and up to half as long again
        bool loop;                               // else the last frame stays
        MotionType nextMotionType;               // RandomType: what it likes
        std::array<const char*, 2> spriteNameList;       // one frame or two
        const char* look;                        // how its body moves: a state of content/animations/Cat.jsonc
        Step MoveAction = nullptr;               // in each frame
        Step begin = nullptr;                    // once
        float stride = 0;                        // units that it gets on while its frames pass once
    };
    static constexpr int MotionMax = int(MotionType::Max);
    using Motions = std::array<Motion, MotionMax>;
    static const Motions& MotionTable();

    // ---- of all cats of the player
    inline static int &StrokeNum = SharedState::StrokeNum, &EatNum = SharedState::EatNum, &LoveMaxNum = SharedState::LoveMaxNum;
    static int CatMax();                         // how many kinds there are
    static constexpr int fullLove = CatRow::fullLove;
    static bool CheckCityLoveMax(int cityLove) { return cityLove >= fullLove; }
    // Does that very cat stand in that room?
    [[maybe_unused]] static bool CheckCageCat(int cageNo, int catNo, int identityNo);
    static void SetImageQuil(Sprite& uiSprite, int catNo);       // a widget shows how the cat looks

    // ---- which animal
    static constexpr float BabyScale = 0.7f;
    static float ScaleOf(bool small) { return small ? BabyScale : 1; }
    static float ScaleOf(const CatRow& cat) { return ScaleOf(cat.small()); }
    int catNo = 3, identityNo = 3;               // its kind; tells several of a kind apart
    void SetCat(const CatRow& cat, bool change);
    void ChangeAtlas(int newCatNo, int newIdentityNo);
    bool ChangeCatCage();                        // any cat of the home; false: there is none, and it is cat 1
    bool ChangeCatCage(const CatRow* cat);
    float scale() const { return Scale; }        // 1, or BabyScale
    void scale(float value);
    void SetDefaultScale();

    // ---- love, and care: who cares for it is a piece of furniture (CatManagerCare.cpp)
    void SetCityLove(int love) { cityLove = love; }
    void AddCityLove(int love);                  // also to its row
    // The same for any cat, at home or away. The first time that it is full, the player is told. The answer is its love then.
    static int AddLove(int catNo, int identityNo, int love);
    int cityLove = 0;
    [[maybe_unused]] bool loveMax() const { return CheckCityLoveMax(cityLove); }
    inline static int StrokeAnimalId = 0;        // whose stroke brought experience last
    static int MealExp(int userLevel, int eatingExp, bool favourite);
    void StartCare(FurnitureManager& furniture);                 // it takes its place there …
    void FinishCare(FurnitureManager& furniture, bool force);    // … and steps out; force: without a purr
    bool careFlag = false;
    Link<FurnitureManager> careFurniture;

    // ---- what it needs, as its bubble shows (CatManagerFeelings.cpp)
    FeelingType GetFeelingType() const { return feelingType; }
    void AnswerFeeling(FeelingType need);        // it has got that: if it wanted it, it says thanks
    static bool Answers(int careType, FeelingType need);         // furniture of that type gives it
    void UseMedicine();                          // paid: it gets well
    inline static int CheckHaveItemCount = 2;    // how often a cat still says that its home lacks something

    // ---- what it does
    void ChangeMotion(MotionType type);
    void ChangeMotion();                         // the same again
    virtual void ChangeMotionRandom();
    [[maybe_unused]] void ChangeMotionNext();
    MotionType motionType = MotionType::None;
    Motions catMotion = MotionTable();           // its own: a rule may change a row for one animal
    [[maybe_unused]] const Motions& CatMotion() const { return catMotion; }
    std::string SpriteName() const;              // of the current frame
    void ChangeSprite();

    // ---- how it stands
    void SetDirection(float velX);               // above 0: to the right
    void SetReverce(bool reverce);
    void SetReverce() { SetReverce(!GetReverce()); }
    bool GetReverce() const;
    virtual void SetSortingOrder();
    void CheckCollisionWall();
    SceneObject& CatScale();                     // what carries the scale
    [[maybe_unused]] float GetScaleGap();
    [[maybe_unused]] void CollisionBuilding(Vec3 pos);    // something pushes it
    void SetItemPos(Vec3 movePos);
    [[maybe_unused]] Vec3 GetWorldPosFromTargetCamera(const SceneObject& target) const;    // where the target camera sees it

    // ---- what it wears
    void InitializeCatEffect();
    void SetCatEffect(int newEffectId);          // 0: nothing

    // ---- an animal that visits: the name of its owner stands above it
    void SetVisitorInfo(const std::string& name);
    void DeleteVisitor();

    // ---- fingers (CatManagerTouch.cpp). Subclasses answer them in their own way
    virtual void TouchEventDown();
    virtual void TouchEventMove();
    virtual void TouchEventStationary();
    virtual void TouchEventUp();
    virtual void SetStationary();                // picks it up …
    virtual void InitStationary();               // … and puts it down
    virtual void SetCatchPosition(Vec2 touchPos);
    virtual void SetTouchVelocity(Vec3 touchPos, bool checkLoveMax);     // come here: a place in the world
    bool CheckDoubleTouchCome() const;           // it has the time to
    bool CheckCatchAll() const;                  // any animal of the room is held
    bool catchFlag = false;                      // held by the finger
    void SetVisitStroke() { visitStrokeFlag = true; }                    // a guest's stroke pays, once
    bool visitStrokeFlag = false;

    // ---- toys
    void SetToy(Vec3 toyPos);                    // it looks at the toy …
    void SetTouchVelocityToy(Vec3 toyPos);       // … and runs after it
    void SetExclamationLabel(bool disp);
    void SetFeatherToyMotion(const Mst_Feather_Toy* toy);                // plays with a teaser

    // ---- things that it uses by itself (PlayThing.h)
    Link<PlayThing> playThing, goesTo;           // where it is; where it is going
    double playsAgain = 0;                       // not before this time
    void HopTo(Vec3 place);
    virtual bool IsInside(Vec3 place) const;     // it may go there
    Vec3 Beside(const FurnitureManager& thing) const;    // towards the middle of the floor
    Vec3 FindRoom(Vec3 place) const;             // there, or as near as furniture lets it stand

    void InitOnEnable();

    // ---- set in the scene
    Link<CageManager> cageManager;               // none outside the home
    Link<ExtensionManager> extensionManager;
    Link<WorldSprite> catSprite, heartSprite, shadowSprite;
    std::vector<Link<WorldSprite>> signs;        // the little pictures beside it …
    Link<SceneObject> besides;                   // … and what holds those that change sides when it turns
    Link<Animator> animator;                     // breathes, hops and shows them
    Link<Collider> boxCollider;
    Link<Label> visitorNameLabel;
    Link<WorldSprite> exclamationSprite, featherToySprite;       // hidden until they are needed, as the next ones
    Link<WorldSprite> cityStrokeOkSprite;        // its stroke pays
    Link<SceneObject> expStarObject;             // what it has given: a picture and a label, which rise
    Link<WorldSprite> foodSprite, rimSprite;     // its dish; the near rim of its bed or bath
    Link<WorldSprite> fukidasiSprite, feelingSprite;             // the bubble with what it needs
    Link<BuyDiamondButton> medicineButton;       // at home
    Link<Camera> camera, targetCamera;           // of the room; of what flies from here to the counters
    Link<SceneObject> catScale;
    bool iconFlag = false;                       // a portrait: only its frames go on
    bool moveIconFlag = false;                   // a portrait whose motion its window chooses
    bool posStopFlag = false;                    // it moves on the spot
    bool nonWall = false;                        // it may leave the room
    bool visitorFlag = false;                    // it visits, with a request

    // ---- its state
    int spriteIndex = 0;
    float motionTime = 0, motionTimer = 0, prevMotionTimer = 0, motionDeltaTimer = 0, changeTimer = 0;
    Vec3 velocity{0, 0, 0};
    int effectId = 0;
    bool fatFlag = false, toySeeFlag = false, toyFlag = false, drinkWaterFlag = false;
    bool tileCheckFlag = true, animeFlag = true, heartFlag = false;

    FIELDS(CatManager, cageManager, extensionManager, catSprite, heartSprite, shadowSprite, signs, besides, animator,
           boxCollider, visitorNameLabel, exclamationSprite, featherToySprite, cityStrokeOkSprite, expStarObject, foodSprite,
           rimSprite, fukidasiSprite, feelingSprite, medicineButton, camera, targetCamera, catScale, iconFlag, moveIconFlag,
           posStopFlag, nonWall, visitorFlag, catNo, identityNo, scale, motionType)
    CALLS(CatManager, TouchEventDown, TouchEventMove, TouchEventStationary, TouchEventUp, UseMedicine)

    void OnWake() override;
    void OnEnable() override { InitOnEnable(); }
    void OnStep() override;
    void OnDisable() override { InitStationary(); }

protected:
    Motion& Row() { return catMotion[std::size_t(motionType)]; }
    const Motion& Row() const { return catMotion[std::size_t(motionType)]; }
    virtual void ChangeAnimator() {}
    void ShowSortingOrder(int order, int besides);       // of its picture; how far shadow and signs stand before and behind
    bool BusyWithStroke() const;
    void SetStroke();
    void SetStrokeAction(bool force);                    // force: it likes it
    void StepFrames();
    virtual void ShowFrame();
    virtual bool TakeStrokeExp();

    float catDefaultScaleX = 0, catScaleHalf = 0;        // how wide it is drawn; half of what it takes in the room
    float count = 0;                                     // seconds that a finger has rested on it
    Finger finger;                                       // that came down on it

private:
    bool TakeVisitStroke();
    bool StrokePays() const;
    void UpdateTouch();
    void ShowGain(const std::string& picture, const std::string& text);
    void UpdateFeeling();
    bool AskForHelp();
    bool TryEat();
    bool SeekFood();
    void ShowRim();

    void SetMoveAction();
    bool Fits(Vec3 place) const;
    bool CanCome(Vec3 place) const;
    bool IsFree(Vec3 place) const;
    bool IsAlone(Vec3 place) const;
    bool IsOutOfSight() const;
    void Leap(bool walksAbout);
    void PushOut();

    // Steps and beginnings that the table names
    friend struct CatMotions;
    void EndCheck();
    void MoveStep();
    void WalkStep();
    void LookStep();
    void EatStep();
    void DrinkStep();
    void TowerStep();
    void BathStep();
    void StartHeart();
    void StartWalk() { SetRandomVelocity(1); }
    void StartRun() { SetRandomVelocity(4); }
    void SetRandomVelocity(float factor);
    void FindWay();
    void Move(bool turns);
    void Munch(const char* sound);

    std::string SoftenedName() const;
    enum class Posture { None, Standing, Sitting, Lying };
    Posture PostureNow() const;
    void UpdateHeart();
    void UpdateTurn();
    void UpdateHeld();
    bool RoomRefuses() const;

    SpriteLoader spriteLoader;
    float Scale = 1;
    static constexpr float kTurn = 0.16f;
    static constexpr float gainTime = 0.8f;              // what it has given rises so long
    FeelingType feelingType = FeelingType::None;
    int careStep = 0;                                    // where it is on a tower, or in a bath
    float turnTimer = 0;                                 // seconds until it has turned round
    bool crowded = false;                                // the last time that it looked, it saw no free place
    float stuckTimer = 0;                                // seconds until it looks for one again
    float heartTimer = 0, way = 0;                       // way: how far its feet have carried it, in strides
    float blinkTimer = 0, swayTimer = 0;                 // seconds to the next blink, and to the end of the next tail swing
    const char* settling = "";                           // the way to another posture, and how long it is still seen
    float settleTimer = 0;
    Link<Area> ground;
    Link<SceneObject> catEffect;
    std::shared_ptr<AssetResourcesLoader<Link<SceneObject>>> effectLoader;
};
