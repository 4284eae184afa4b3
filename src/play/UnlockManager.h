// Tells the player of something new: a cat that a stage has brought, a helper, the reward of an achievement.
#pragma once

#include "engine/Component.h"

class Label;
class MessageWindow;
class Sprite;

class UnlockManager : public Component {
public:
    // What comes with the newest stage. `opens`: it does so on the map, now; else only what hasn't come then. True: something.
    bool CheckUnlockItem(bool opens);
    void UnlockCat(int catNo);
    void UnlockAchieve(int category, int itemId, int itemNum);
    void OpenUnlockWindow(const std::string& spriteName, const std::string& name, const std::string& text, int maxLine);
    void GoCage();                               // to stroke the new cat

    // Set in the scene.
    Link<MessageWindow> unlockWindow;
    Link<Sprite> unlockItemSprite;
    Link<Label> unlockItemName, unlockPowerText;
    Link<SceneObject> okButton, strokeButton;

    FIELDS(UnlockManager, unlockWindow, unlockItemSprite, unlockItemName, unlockPowerText, okButton, strokeButton)
    CALLS(UnlockManager, GoCage)

private:
    int newCat = 0;
};
