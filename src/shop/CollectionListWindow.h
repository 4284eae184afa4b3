// Flowers that were harvested, dishes that were cooked, and series of furniture. Each has three ranks, by how often it was made
// or how many of its pieces the player has had; each rank pays once, when its tile is tapped.
#pragma once

#include "shop/GetWindow.h"

class CollectionDetail;
class RecycledRows;
class Tabs;
struct Mst_Building;

class CollectionListWindow : public Component {
public:
    static constexpr int OldItemNum = 40, MaxRank = 3, Colors = 16;        // 41 to 56 are the series of furniture
    static void AddCollect(int itemId, int addNum);          // an item was harvested or cooked; stored with the next save
    static void CountFurniture();                            // the player has some more
    static int GetRank(int id);
    static int Count(int id);                                // how often, or how many pieces
    static int GetNextNeed(int id);                          // how many more for the next rank; 0 at the last
    static int GetLastNeed(int id);                          // … for the last one
    static ObtainedItem Reward(int id, int rank);            // rank: from 0
    static bool IsHeld(const Mst_Building& piece);           // a piece once held stays counted
    static void SetIcon(Sprite& icon, int id);
    static bool IsReward(int id);                            // a rank waits to be paid
    static bool Receive(int id);                             // all ranks that wait. False: none did

    void Open();
    void OpenList(std::string category);                     // "0" flowers, "1" dishes, "2" furniture
    void ShowFlags();

    // Set in the scene.
    Link<MessageWindow> listWindow;
    Link<Tabs> tabs;
    Link<RecycledRows> rows;
    std::vector<Link<SceneObject>> flags;                    // on the tabs: a rank waits there
    Link<Label> itemLabel, rankLabel;                        // how many are known; ranks
    Link<CollectionDetail> detail;

    FIELDS(CollectionListWindow, listWindow, tabs, flags, rows, itemLabel, rankLabel, detail)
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
    void Click();                                            // pays what waits, and shows more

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
