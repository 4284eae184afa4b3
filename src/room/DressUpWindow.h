// The hamster's dressing room: it wears one thing of each kind, as many kinds as the player has places for, and what it wears makes
// it better in the race.
#pragma once

#include "engine/Component.h"
#include "room/DressUp.h"

class BuyDiamondButton;
class DressUpItem;
class Grid;
class HamsterAnimation;
class HamsterPicture;
class Label;
class MessageWindow;
class ScrollView;
class Tabs;

class DressUpWindow : public Component {
public:
    static bool IsLocked();                      // the home's level is too low
    void OpenDressUpWindow();                    // or says from which level on it can be
    void CloseDressUpWindow();
    void SetTab(const std::string& value);       // a DressType's number
    void Click(DressUpItem& item);               // of the things: wears it, or takes it off

    // ---- set in the scene
    Link<MessageWindow> window, levelWindow;
    Link<HamsterPicture> hamsterPicture;         // before the mirror
    Link<HamsterAnimation> hamsterAnimation;     // … and at home
    Link<DressUpItem> dressUpItemBase;           // hidden: every thing is a copy of it
    Link<Grid> upperRow, lowerRow;
    Link<ScrollView> scrollView;
    Link<Tabs> tabs;
    std::vector<Link<SceneObject>> tabNews;
    Link<Label> dressCapacityLabel, speedLabel, staminaLabel, gutsLabel, gluttonousLabel;
    Link<SceneObject> plusButton;
    Link<BuyDiamondButton> dressCapacityPlusButton;
    FIELDS(DressUpWindow, window, levelWindow, hamsterPicture, hamsterAnimation, dressUpItemBase, upperRow, lowerRow, scrollView, tabs, tabNews,
           dressCapacityLabel, speedLabel, staminaLabel, gutsLabel, gluttonousLabel, plusButton, dressCapacityPlusButton)
    CALLS(DressUpWindow, OpenDressUpWindow, CloseDressUpWindow, SetTab, UpdateStatus, BuyCapacity)

    void UpdateStatus();
    void BuyCapacity();

private:
    void CreateShopitemList();
    void ShowFirst();                            // new thing, or the first that is owned: scrolls there
    void ShowValue(Label& label, int value);
    // What the player had when these things were last looked at; what came since is marked.
    static std::vector<int> GetOldDressUp(DressUp::Type type);
    static void SetOldDressUp(DressUp::Type type);
    static bool IsNew(DressUp::Type type, int itemNo, const std::vector<int>& seen);

    DressUp::Type baseCategory = DressUp::Type::head;
    std::vector<Link<DressUpItem>> dressUpItemList;
};
