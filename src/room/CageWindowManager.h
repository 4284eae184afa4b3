// The registry of the home scene's large windows: features reach them here and hold no links of their own. It also
// opens the scene: with its music, and the recipes that cleared stages have earned.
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
    void OpenNoLifeWindow();

    Link<ReviewWindow> reviewWindow;
    Link<CityLevelUpManager> cityLevelUpManager;             // who earns experience for the home adds it there
    Link<MessageWindow> noLifeWindow;
    FIELDS(CageWindowManager, reviewWindow, cityLevelUpManager, noLifeWindow)
    CALLS(CageWindowManager, OpenNoLifeWindow)

    void OnWake() override { Instance = *this; }
    void OnStart() override;
};
