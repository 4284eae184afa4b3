// The registry of the home scene's large windows: features reach them here and hold no links to one another.
//
// To add a window:
//   1. write it as a template of its own in content/templates, and give it one line in content/scenes/Cage.jsonc;
//   2. whoever needs it asks for it by its class, hidden or not. There is none outside the home:
//          if (const auto box = CageWindowManager::Window<BoxWindow>()) { box->SetTab(category, kind); }
//      What many features call may have a static opener below;
//   3. its own Open() begins with CancelFunctionStatic(): what the player was about to place or choose in the home is put back
//      before a large window opens. A feature that lets the player hold or choose something adds its line to CancelFunction, and
//      to one of the two questions above it.
//
// The registry also opens the scene: with its music, and the recipes that cleared stages have earned.
#pragma once

#include "engine/Component.h"
#include "engine/World.h"

#include <string>

class BuyCheckWindow;
class CityLevelUpManager;
class MessageWindow;
class ReviewWindow;

class CageWindowManager : public Component {
public:
    inline static Link<CageWindowManager> Instance;          // of the home scene
    template <class T> static Link<T> Window() { return Instance ? World::FindComponent<T>(true) : nullptr; }

    // ---- each does nothing without its window
    static void OpenReviewWindow(const std::string& url, const std::string& messageText, bool harvest);
    static void CountHarvest();                  // now and then, it asks for a review
    static void OpenMessageWindow(const Link<MessageWindow>& window);
    static void OpenAnimalSelectWindow();
    [[maybe_unused]] static void OpenAnimalSelectWindowWithSelectFavorite();
    static void OpenCatInfoWindow(int catNo, int identityNo);
    [[maybe_unused]] void OpenNoLifeWindow() { OpenMessageWindow(noLifeWindow); }
    [[maybe_unused]] void OpenCoinShopWindow() { OpenMessageWindow(coinShopWindow); }

    // ---- what the player is doing in the home
    static bool IsPlacing();                                 // a place, a cat or a flower is being chosen: header and footer make way
    static bool HandsFull();                                 // … or a toy is out: nothing that lies about answers a tap
    void CancelFunction();
    static void CancelFunctionStatic();
    static bool MayReturn();                                 // what made way for the hand: no other window and no other scene comes

    // ---- set in the scene
    Link<ReviewWindow> reviewWindow;
    Link<CityLevelUpManager> cityLevelUpManager;             // who earns experience for the home adds it there
    Link<BuyCheckWindow> buyCheckWindow;                     // says that there are too few coins or diamonds
    Link<MessageWindow> noLifeWindow, coinShopWindow;
    std::vector<Link<SceneObject>> visitHideList;            // what isn't there in somebody else's home
    FIELDS(CageWindowManager, reviewWindow, cityLevelUpManager, buyCheckWindow, noLifeWindow, coinShopWindow, visitHideList)
    CALLS(CageWindowManager, OpenAnimalSelectWindow, OpenAnimalSelectWindowWithSelectFavorite, OpenNoLifeWindow, OpenCoinShopWindow,
          CancelFunction)

    void OnWake() override { Instance = *this; }
    void OnStart() override;
};
