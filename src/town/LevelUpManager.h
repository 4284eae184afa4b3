// The star level: a new one is celebrated in the stage's result, with a reward and now and then news of what it opens.
// A stage brings one level at most; the next one follows with the next stage.
//
// LevelUp gives it, in the step in which the stage is won; the result calls Open when its stars have landed. From there on the
// windows lead on: Create, Close, CheckUnlock, and at the end StageModeManager::CloseLevelUpAnime.
#pragma once

#include "data/MasterRows.h"
#include "engine/Component.h"

#include <optional>

class Label;
class MessageWindow;
class Sprite;

class LevelUpManager : public Component {
public:
    struct LevelUnlock {
        int level = 0;
        std::string text, spriteName;            // text keys of the message and of the picture's name
        Link<SceneObject> dispObject;            // shown with it
        bool isDeleted = false;                  // no longer told
        Link<SceneObject> sendObject;
        std::string methodName, stringParam;     // called there
        FIELDS(LevelUnlock, level, text, spriteName, dispObject, isDeleted, sendObject, methodName, stringParam)
    };

    void LevelUp();                              // if the player has enough stars now: the level and its reward
    bool levelUp = false;                        // it is to be shown
    bool NewsWaits() const;                      // of what the level opens: the game was ended before they were told

    void Open();
    void Create();                               // fills the window
    void Close();
    void CheckUnlock();
    void Finish();
    void PointAt(std::string feature);           // a FingerPrefs::FingerType: a hand shows its button from now on

    // Set in the scene.
    Link<SceneObject> activeFalsePanel;          // blocks everything else meanwhile
    Link<MessageWindow> levelUpWindow, levelUpUnlockWindow;
    Link<Label> levelText, itemNumText;
    Link<Sprite> itemSprite, unlockItemSprite;
    std::vector<LevelUnlock> levelUnlockList;

    FIELDS(LevelUpManager, levelUp, activeFalsePanel, levelUpWindow, levelUpUnlockWindow, levelText, itemNumText, itemSprite,
           unlockItemSprite, levelUnlockList)
    CALLS(LevelUpManager, Open, Create, Close, CheckUnlock, Finish, PointAt)

private:
    const LevelUnlock* Unlocked(int level) const;        // what it opens

    std::optional<Mst_Level> reached;
};
