// Flowers that were harvested, dishes that were cooked, and series of furniture. Each has three ranks, by how often it was made
// or how many of its pieces the player has had; each rank pays once, when its tile is tapped.
#pragma once

#include "engine/Component.h"

class Label;
class MessageWindow;
class RecycledRows;
class Sprite;
class Tabs;

class CollectionListWindow : public Component {
public:
    static constexpr int OldItemNum = 40, MaxRank = 3, Colors = 16;        // 41 to 56 are the series of furniture
    static void AddCollect(int itemId, int addNum);          // an item was harvested or cooked; stored with the next save
    static int GetRank(int id);
    static bool IsReward(int id);                            // a rank waits to be paid
    static bool Receive(int id);                             // all ranks that wait. False: none did

    void Open();
    void OpenList(std::string category);                     // "0" flowers, "1" dishes, "2" furniture

    // Set in the scene.
    Link<MessageWindow> listWindow;
    Link<Tabs> tabs;
    Link<RecycledRows> rows;
    Link<Label> itemLabel, rankLabel;                        // how many are known; ranks

    FIELDS(CollectionListWindow, listWindow, tabs, rows, itemLabel, rankLabel)
    CALLS(CollectionListWindow, Open, OpenList)

    void OnStart() override;

private:
    static void SetFurniture();
    static void UpdateFlag();
    void ShowList();
    int list = 0;
};

class CollectionListItem : public Component {
public:
    void Initialize(int newId);
    void Click();

    Link<Sprite> icon;
    Link<Label> currentNum;
    Link<SceneObject> lockObject, flagObject;
    std::vector<Link<Sprite>> starObjects;
    Link<CollectionListWindow> collectionListWindow;
    FIELDS(CollectionListItem, icon, currentNum, lockObject, flagObject, starObjects, collectionListWindow)
    CALLS(CollectionListItem, Click)

private:
    int id = 0;
};
