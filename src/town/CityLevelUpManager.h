// The home level: grows with the experience of the town, and lets the player place more. Whoever earns experience adds it
// here.
#pragma once

#include "engine/Component.h"

class Animator;
class Label;
class MessageWindow;

class CityLevelUpManager : public Component {
public:
    void AddExp(int exp, float openDelay);       // the window of a new level waits so many seconds
    bool GetWindowActive() const;
    void CheckReview();                          // some levels are a good moment to ask for one

    // Set in the scene.
    Link<MessageWindow> messageWindow;
    Link<Animator> animator;
    Link<Label> text, extensionLimitNum;
    Link<SceneObject> noReleaseObject, releaseObject;                              // nothing, or something new may be placed
    Link<SceneObject> buildingLimit, treeLimit, cropLimit, extensionLimit;         // what it is
    float openDelay = 0;
    int currentLevel = -1;                       // reached last

    void OnStart() override;
    void OnStep() override;

    FIELDS(CityLevelUpManager, messageWindow, animator, text, extensionLimitNum, noReleaseObject, releaseObject, buildingLimit,
           treeLimit, cropLimit, extensionLimit, openDelay, currentLevel)
    CALLS(CityLevelUpManager, CheckReview)

private:
    static constexpr float OffsetX = 120;        // between two pictures
    static constexpr int diamondVolume = 5;      // for each new level
    void LevelUp();
    Vec3 defaultAnimatorPos{0, 0, 0};
};
