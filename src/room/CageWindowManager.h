// The registry of the home scene's large windows: features reach them here and hold no links of their own. A new one is a
// link, its place in the scene, and an opener that begins with CancelFunction: whatever the player was about to place or
// choose in the home is put back before a large window opens.
//
// It also opens the scene: with its music, and the recipes that cleared stages have earned.
#pragma once

#include "engine/Component.h"

#include <string>

class CityLevelUpManager;
class MessageWindow;
class ReviewWindow;

class CageWindowManager : public Component {
public:
    inline static Link<CageWindowManager> Instance;
    // Each does nothing without its window.
    static void OpenReviewWindow(const std::string& url, const std::string& messageText, bool harvest);
    void OpenNoLifeWindow() { OpenMessageWindow(noLifeWindow); }
    static void OpenMessageWindow(const Link<MessageWindow>& window);

    void CancelFunction();
    static void CancelFunctionStatic();

    Link<ReviewWindow> reviewWindow;
    Link<CityLevelUpManager> cityLevelUpManager;             // who earns experience for the home adds it there
    Link<MessageWindow> noLifeWindow;
    std::vector<Link<SceneObject>> visitHideList;            // what isn't there in somebody else's home
    FIELDS(CageWindowManager, reviewWindow, cityLevelUpManager, noLifeWindow, visitHideList)
    CALLS(CageWindowManager, OpenNoLifeWindow, CancelFunction)

    void OnWake() override { Instance = *this; }
    void OnStart() override;
};
