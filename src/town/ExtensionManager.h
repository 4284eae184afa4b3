// The ground of the home: which floors are owned, what the next one costs (ExtensionPurchase.cpp), and how they and the walls
// are dressed (ExtensionInteriors.cpp). It keeps the camera over them, and tells cats and furniture whether they stand on one.
#pragma once

#include "engine/OfScene.h"
#include "town/FloorGifts.h"
#include "town/FloorManager.h"
#include "town/WallPaintingManager.h"

#include <functional>

class BuyDiamondButton;
class MessageWindow;
class ShopPurchase;
class TouchMove;

class ExtensionManager : public Component {
public:
    inline static Link<ExtensionManager> Instance;               // of the home scene
    inline static OfScene<bool> SelectInterior;                  // an interior is being placed or taken away …
    inline static OfScene<bool> IsInteriorSelected;              // … and its place has been chosen
    inline static OfScene<bool> IsRemoveFloorInterior;           // a floor is being chosen that is to be cleared
    static bool IsChoosing() { return Instance && (SelectInterior || IsRemoveFloorInterior || Instance->floorAsked); }
    void CreateInstance() { Instance = *this; }

    void Set();                                                  // takes over the list of owned floors
    // The first floor whose diamond, made wider by so much, holds the point. None: it lies beside them all.
    Link<FloorManager> FloorAt(Vec3 localPos, float wider = 0) const;
    bool IsCheckInsideFloor(Vec3 localPos);                      // on an owned floor, not at its edge
    bool IsGround(Vec3 localPos);                                // … or where two of them meet
    // Only x and y count; a point on an edge is outside.
    static bool HittestPointPolygon(Vec3 a, Vec3 b, Vec3 c, Vec3 d, Vec3 point);

    void SetWall();                                              // the wallpaper as it is stored

    // ---- interiors: each begins a mode of the home, after ending the one before
    void SetInterior(const InteriorRow& row);                    // one out of the box: where shall it go?
    void SetInterior(const Mst_Building& building, int identityId,
                     ShopPurchase& purchase);                    // … out of the shop: paid at the end
    void TakeAwayInterior(InteriorType type);                    // a fence or a painting
    void SetRemoveFloorInterior();                               // everything that is on a floor
    void CancelModes();                                          // all is as it was before
    static void CancelModesStatic();                             // … of the home that is shown
    void SetFloorArrow(bool active);                             // over the owned floors: one is to be tapped
    // The same for others, also in a friend's home: hears of each floor that is tapped, until it is asked with none.
    void AskForFloor(std::function<void(int floorId)> chosen);
    std::function<void(int floorId)> floorAsked;
    void SetPaintingArrow(bool active);

    // ---- in such a mode
    void SelectInteriorFloor(FloorManager& floor);
    void SelectWallPainting(WallPaintingManager& slot);
    void SelectRemoveInteriorFloor(FloorManager& floor);
    std::string InteriorQuestion() const;
    void FinishInterior();
    void CancelInterior();
    void ClickOKInFirst();                                       // clearing a floor is asked twice
    void ClickOKInSecond();
    void CancelRemove();

    // ---- buying ground
    static int GetPrice(int owned);                              // coins for one more
    static const ExtensionReward* GetExtensionReward(int floorNum);          // what comes with it; none: nothing
    void OpenExtensionWindow(FloorManager& floor);               // asks, or says why it can't be had yet
    void Buy();                                                  // the yes: pays and gets it in one step
    void SuccessBuy();                                           // paid
    void LeaveGround();                                          // the question is closed
    static bool ShowsGround() { return Instance && Instance->preview && Instance->preview->active(); }   // for sale, or just bought
    void MoveIn();                                               // the celebration is over

    // ---- set in the scene
    std::vector<Link<FloorManager>> floorManagers;
    std::vector<Link<WallPaintingManager>> wallPaintingManagers;
    Link<TouchMove> touchMove;
    Link<SceneObject> wallParent;                                // every sprite below shows the wallpaper
    Link<BuyDiamondButton> buyDiamondButton;
    Link<MessageWindow> extensionWindow, rewardWindow, notEnoughLevelWindow;
    Link<FloorGifts> offeredGifts, givenGifts;
    Link<Label> numberLabel;                                     // "your third garden"
    Link<SceneObject> preview, smoke;                            // how it will look; what it arrives in
    std::vector<Link<WorldSprite>> ghosts;                       // of the gifts
    Link<MessageWindow> removeFirst, removeSecond;

    FIELDS(ExtensionManager, floorManagers, wallPaintingManagers, touchMove, wallParent, buyDiamondButton, extensionWindow,
           rewardWindow, notEnoughLevelWindow, offeredGifts, givenGifts, numberLabel, preview, smoke, ghosts, removeFirst,
           removeSecond)
    CALLS(ExtensionManager, Buy, SuccessBuy, LeaveGround, MoveIn, ClickOKInFirst, ClickOKInSecond, CancelRemove)

    void OnStart() override;
    void OnStep() override;

private:
    void ShowWall(int buildingId);
    void SetInterior(InteriorType type, const Mst_Building* building, int identityId);
    Vec3 MiddleOfFloors() const;                 // that are owned, where the camera looks at them
    void SeeOwnedFloors();                                       // the camera flies back until they are in view
    void EndInterior();
    void LimitCamera(const FloorManager* beside = nullptr);      // to the owned floors, and one that is looked at
    void LookAt(FloorManager& floor);
    Routine Return();                                            // of the camera, from ground that stays meadow
    bool HasOwnedNeighbour(int floorId) const;
    void OfferFloor();
    void ShowGhosts(const ExtensionReward* reward);

    std::string prevExtension;
    int prevLevel = 0;
    Link<FloorManager> askedFloor;                               // whether it shall be bought
    Vec3 cameraBefore{0, 0, 0};
    float sizeBefore = 0;
    bool isInit = false;
    InteriorLoader wallLoader;

    InteriorType currentType = InteriorType::Wallpaper;
    const Mst_Building* currentInteriorData = nullptr;           // none: it is taken away
    int currentIdentityId = 0;
    Link<ShopPurchase> currentShopItem;                          // none: out of the box
    Link<FloorManager> currentFloorManager;                      // chosen last
    Link<WallPaintingManager> currentWallPaintingManager;
};
