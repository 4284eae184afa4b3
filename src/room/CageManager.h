// The controller of the home scene: makes its cats out of the rows of whoever lives there (see HomeRows.h), moves cats in and
// out, and answers what cats, things and windows ask: who is in this room, whether a window blocks touches, what the finger
// holds.
#pragma once

#include "data/UserItems.h"
#include "engine/Component.h"

class CatManager;
class CreateFurniture;
class DustManager;
class ExtensionManager;
class HamsterAnimation;
class Label;
class MessageWindow;
class Panel;
class StationaryMove;
class TouchMove;
class WorldSprite;

class CageManager : public Component {
public:
    inline static int catNum = 0;                                    // cats that are shown in the room

    static std::vector<CatRow> GetCageCats(int cageNo);       // the rows of the player's cats in that room
    static std::vector<CatRow> GetCageCatsShuffle(int cageNo);
    static int GetEquipEffectId(const std::vector<CatEffectRow>& effects, int catId, int identityNo);     // 0: none

    // ---- its animals
    std::vector<Link<CatManager>> GetCatManagerList() const;         // who lives here, hidden ones too, and the visitor
    Link<CatManager> GetCatManager(int catNo, int identityNo) const;
    CatManager& CreateActor(const std::string& name, int catNo, int identityNo);      // hidden, somewhere in the room
    // Moves the cat out when it is in the room, else in. False: it is in care, or the room is full.
    bool ChangeCatAtlas(int catNo, int identityNo, float scale);
    void SetCatEffect(int catId, int catIdentityNo, int effectId);
    void CreateVisitorCat(int catNo, const std::string& userName);   // an animal with a request
    void DeleteVisitorCat();
    Vec3 GetRandomPosition();                                        // somewhere on the owned floors
    float OutOfSight(Vec3 place) const;                              // how far from where a cat is well in view: a share of the screen
    bool IsSeen(Vec3 place) const { return OutOfSight(place) <= 0; }

    // ---- may a touch of the room act?
    bool CheckWindowOpen() const;                                    // a window that blocks the room is open
    bool CheckCatsCatch() const;                                     // the finger holds an animal …
    bool CheckItemCatch() const;                                     // … or a thing

    void DoubleTouch(Vec3 touchPos);                                 // calls one cat to that place in the world
    void LookAt(Vec3 place);                                         // something moves there, in the room: who stands about sees it

    // ---- dishes. They stay the player's until a cat eats them
    int FoodLeft(int dish) const;                                    // how many of it don't stand in the room yet
    bool PutFood(int dish, CatManager& eater);                       // before that cat. False: there is none of it left
    void SetBefore(SceneObject& dish, const CatManager& eater);      // within its reach
    Link<SceneObject> FoodFor(const CatManager& cat) const;          // its own, or one that nobody else waits for
    int TakeFood(const CatManager& cat);                             // if it stands there: the item's id, or 0

    void PlayStrokeNum();                                            // shows for a moment how many strokes there were

    // ---- a toy that is dragged or thrown: places in the room
    void CatchToy(Vec3 toyPos);                                      // one cat looks at it
    void ThrowToy(Vec3 toyPos);                                      // … and runs after it

    // ---- dust (CageManagerDust.cpp)
    void InitDust();                                                 // lays out what has gathered
    [[maybe_unused]] Link<DustManager> CheckActiveDust() const;      // some that is left

    // ---- set in the scene
    Link<CatManager> catBase;                                        // hidden: every actor is a copy of it
    Link<HamsterAnimation> hamsterAnimation;                         // lives at the player's home, too
    Link<WorldSprite> foodBase;                                      // … and every dish of this
    Link<Panel> strokeNumPanel;
    Link<Label> strokeNumLabel;
    Link<ExtensionManager> extensionManager;
    Link<CreateFurniture> createFurniture;
    Link<TouchMove> touchMove;
    Link<DustManager> dustManagerBase;                               // hidden, too
    int cageNo = 0;                                                  // the room that the scene shows; 0 is the home
    // Who lives with fewer than so many cats has a kitten from next door about.
    int company = 0;

    FIELDS(CageManager, catBase, hamsterAnimation, foodBase, strokeNumPanel, strokeNumLabel, extensionManager, createFurniture, touchMove,
           dustManagerBase, cageNo, company)
    CALLS(CageManager, DeleteVisitorCat, OnLocalize)

    void OnLocalize();                           // the guest says in that language where it is from
    void OnEnable() override;
    void OnStep() override;
    void OnLateStep() override;

private:
    void CreateCat();
    void ComeClose();
    void MoveIn(int catNo, int identityNo, float scale);
    Link<CatManager> ShownCat(int catNo, int identityNo) const;
    std::vector<Link<CatManager>> ShownAnimals() const;              // guests, too

    bool initialize = false;
    std::vector<Link<MessageWindow>> messageWindowList;
    std::vector<Link<CatManager>> catList;
    Link<CatManager> visitorCat, guest;
    std::vector<Link<DustManager>> dustList;
    struct Food {
        Link<SceneObject> object;
        int dish;
        Link<CatManager> eater;
    };
    const Food* FindFood(const CatManager& cat) const;
    std::vector<Food> foodList;
    float strokeNumTime = 0;                                         // seconds that the strokes are still shown
};
