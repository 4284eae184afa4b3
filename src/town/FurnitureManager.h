// One placed thing of the home: shows its row of the inventory at its place, and what it works on. CreateFurniture makes
// them out of the rows, StationaryMove moves them.
//
// Others find them in the lists of CreateFurniture, and read itemNo, identityNo, mstBuilding, userItem (its row), state() and
// buildingItem (its work, shared with SaveData, which counts the time down). Work begins by StartCare, StartPlant and
// StartCooking, and only in the state Idle.
//
// The files: FurnitureManager.cpp (its row, its place), FurnitureWork.cpp (its work, how that looks), FurnitureTap.cpp (what a
// tap does in each state).
#pragma once

#include "data/ORMAccess.h"
#include "data/ORMAccessMst.h"
#include "data/SaveDataTypes.h"
#include "net/AssetResourcesLoader.h"
#include "town/CityMissionManager.h"

class Animator;
class CatManager;
class FurnitureAnimation;
class StationaryMove;
class WorldSprite;

class FurnitureManager : public Component {
public:
    // What takes ground, by the layer of its area: cats walk round the second one, others may stand on the last one.
    enum class Layer { Building = 11, BuildingAnimal = 12, Animal = 13, BuildingPileUp = 16 };
    using BuildingCategory = ORMAccessMst::BuildingCategory;

    // ---- in this order, for a thing out of the inventory
    void SetSprite(BuildingCategory category, int itemNo);
    // Binds the row and the work by itemNo and identityNo; a friend's are given. With `addBuildingItem` the work begins to be
    // counted: the row has just been placed.
    void SetUseItem(bool addBuildingItem = false, const PlacedRow* friendUserItem = nullptr);
    void SetMstBuilding();                           // alone: a new thing, which has no row before it is put down
    void UpdatePositionFromDatabase();

    // ---- what is stored
    void UpdatePositionDatabase();
    void SaveReverce();
    void UpdateUseFlag(ORMAccess::UseFlagType useFlag);
    void UpdateOrInsertDataItem(ORMAccess::UseFlagType useFlag);

    // ---- how it stands
    void UpdateReverce();                            // mirrors it; nothing is stored
    bool mirrored() const;
    Vec3 WayFromTile() const;                        // from the middle of the tile that is stored to its own place
    bool MayPutAway() const;                         // it isn't being built, and cares for no cat
    void ForceBoxWork();                             // into the box, whatever it does
    void ShowLanding();                              // it has been put down
    void InitSpriteRenderer();                       // brings its moving object, if it has one

    // ---- its work
    enum class Kind { None, Care, Kitchen, Planter };
    Kind kind() const;
    // Being built, and ready to be opened; nothing to do; at work; ready to be collected; resting.
    enum class WorkState { None, Building, Built, Idle, Working, Finished, Resting };
    WorkState state() const;
    double Progress() const;                         // 0 to 1
    void StartCare(int catId, int catIdentityNo);
    void StartPlant(const Mst_Item& plant);
    void StartCooking(const Mst_Recipe& recipe, int dishes = 1);
    void ResumeWork();                               // the home is shown again
    int GetShorteningValue() const;                  // diamonds that finish it now
    void SuccessShortening();                        // they were paid
    void Shortening();                               // asks for them
    Link<CatManager> careCat;                        // in its care

    // ---- fingers
    inline static Link<FurnitureManager> touchEventDownFurniture;    // the one touched last
    void TouchEventDown();
    void Sow(const Mst_Item& plant);                 // a finger brings it: it grows if it may
    void FurnitureTap();
    void BringIntoView(float below, bool closer = true) const;       // below: what a bar covers of the screen
    void LeadTo(int catNo = 0, int identityNo = 0);  // shows it to the player, with what it can begin: care for this cat
    void PlaySound() const;

    ORMAccess::CategoryType itemType = ORMAccess::CategoryType::Max;
    int itemNo = 1, identityNo = 0;
    std::optional<PlacedRow> userItem;
    BuildingCategory buildingCategory = BuildingCategory::building;
    const Mst_Building* mstBuilding = nullptr;       // none: there is no such thing
    std::shared_ptr<BuildingItem> buildingItem;
    float size1 = 1, size2 = 1;                      // tiles along both ways
    Vec2 sizeOffset{0, 0};                           // from the tile that is stored to the footprint's middle, in tiles
    bool visitMode = false;                          // somebody else's: nothing is stored

    // ---- set in the scene
    Link<StationaryMove> stationaryMove;
    Link<SceneObject> animationParent;               // what is mirrored
    Link<SceneObject> lookParent;                    // … and what hops
    Link<WorldSprite> spriteRenderer, baitSpriteRenderer, foodSpriteRenderer;        // itself, what is in a bowl, on a stove
    Link<SceneObject> restTimeObject;                // steam
    Link<SceneObject> flag;                          // something is ready
    Link<SceneObject> restSign;                      // a clock, until it can be used again
    Link<WorldSprite> flagSpriteRenderer;

    FIELDS(FurnitureManager, stationaryMove, itemType, itemNo, identityNo, animationParent, lookParent, spriteRenderer,
           baitSpriteRenderer, foodSpriteRenderer, restTimeObject, flag, restSign, flagSpriteRenderer)
    CALLS(FurnitureManager, TouchEventDown, FurnitureTap)

    void OnStep() override;

private:
    int FloorId() const;
    void ShowPicture(PictureRef picture = nullptr);

    void Work(int createNo, int number, double time);            // from now on, and stored
    void SaveWork();
    void SetCare();
    void CreatePlantObject(bool grown);
    void RemovePlant();
    float PlantStage() const;
    void ShowWork();
    void ShowFlag(WorkState now);
    void ShowBait(WorkState now);
    void ShowAnimation(WorkState now);

    struct TapRow {
        Kind kind;
        WorkState state;
        void (FurnitureManager::*action)();
    };
    static const TapRow taps[];
    bool MayAct() const;
    bool WindowIsOpen() const;                       // one that blocks the room
    bool CheckTutorial() const;
    void ChooseCat();
    void ChooseRecipe();
    void ChoosePlant();
    void CompleteBuilding();
    void CollectCare();
    void CollectDish();
    void CollectPlant();
    float FlagHeight() const { return flag ? flag->localPosition().y : 0; }
    void Collected(CityMissionManager::MissionType mission, const PictureRef& picture, int number);

    Link<Animator> planterAnimator, buildingAnimator;
    Link<FurnitureAnimation> furnitureAnimation;
    WorkState shownState = WorkState::None;              // by them
    std::string shownFlag, shownDish;
    int shownBait = 0;
    AssetResourcesLoader<Link<SceneObject>> plantLoader, furnitureLoader;
    AssetResourcesLoader<PictureRef> flagLoader;
public:
    FurnitureManager();
};
