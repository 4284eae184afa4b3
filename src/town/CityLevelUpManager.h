// The home level: grows with the experience of the town, and lets the player place and buy more. Whoever earns experience adds it
// here. A new level is celebrated: the house swells, and says what the level brings.
#pragma once

#include "engine/Component.h"

class Label;
class MessageWindow;
class Sprite;

class CityLevelUpManager : public Component {
public:
    void AddExp(int exp, float openDelay);       // the window of a new level waits so many seconds
    bool GetWindowActive() const;
    void CheckReview();                          // some levels are a good moment to ask for one

    // Set in the scene.
    Link<MessageWindow> messageWindow;
    Link<SceneObject> house;                     // shown with the window
    Link<Label> text;                            // the new level, on the house
    std::vector<Link<Sprite>> cats;              // come running from both sides
    Link<SceneObject> gains, extensionLimit;     // what each level brings, and one more garden among it
    Link<SceneObject> news;                      // what the shop has from now on
    std::vector<Link<Sprite>> goods;
    float openDelay = 0;
    int currentLevel = -1;                       // reached last

    void OnStep() override;

    FIELDS(CityLevelUpManager, messageWindow, house, text, cats, gains, extensionLimit, news, goods, openDelay, currentLevel)
    CALLS(CityLevelUpManager, CheckReview)

private:
    static constexpr int diamondVolume = 5;      // for each new level
    void ShowGains(bool garden);
    void LevelUp();
};
