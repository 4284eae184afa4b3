// The home level: grows with the experience of the town, and lets the player place and buy more. Whoever earns experience adds it
// here. A new level is celebrated: the house swells, and says all that the level brings, the hamster's wardrobe and the cats'
// stamina among it (see TrainingLevelManager), whose levels are the same. Until then the player's record remembers that it is to be told.
#pragma once

#include "engine/Component.h"

class Label;
class MessageWindow;
class Sprite;
struct Mst_User_Level;

class CityLevelUpManager : public Component {
public:
    void AddExp(int exp, float openDelay);       // the window of a new level waits so many seconds
    [[maybe_unused]] bool GetWindowActive() const;
    void CheckReview();                          // some levels are a good moment to ask for one

    // Set in the scene.
    Link<MessageWindow> messageWindow;
    Link<SceneObject> house;                     // shown with the window
    Link<Label> text;                            // the new level, on the house
    std::vector<Link<Sprite>> cats;              // come running from both sides
    Link<SceneObject> gains;                     // what the level brings, side by side; these three not each time
    Link<SceneObject> extensionLimit, stamina, dressing;
    Link<SceneObject> news;                      // what the shop has from now on
    std::vector<Link<Sprite>> goods;
    float openDelay = 0;
    int currentLevel = -1;                       // reached last

    void OnStart() override;
    void OnStep() override;

    FIELDS(CityLevelUpManager, messageWindow, house, text, cats, gains, extensionLimit, stamina, dressing, news, goods, openDelay, currentLevel)
    CALLS(CityLevelUpManager, CheckReview)

private:
    static constexpr int diamondVolume = 5;      // for each new level
    void ShowGains(const Mst_User_Level& before, const Mst_User_Level& after);
    void WaitForTurn();
    void LevelUp();
};
