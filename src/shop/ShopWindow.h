// The furniture shop of the home: shelves, kinds, and tiles three in a row, of which only those in sight exist. Who tells the
// player to buy something opens it on the right shelf. The purchase itself is ShopPurchase.
#pragma once

#include "data/RewardCategory.h"
#include "engine/Component.h"

#include <array>

class Label;
class MessageWindow;
class RecycledRows;
class ShopItem;
class ShopNewCatalogDialog;
class ShopPurchase;
class Sprite;
class TabItem;
class TypeTabs;
struct Mst_Building;
struct Mst_Shop_Item;

// Three tiles, or the name of a collection over them.
class ShopRow : public Component {
public:
    std::vector<Link<ShopItem>> items;
    Link<SceneObject> heading;
    Link<Label> titleLabel;
    Link<Sprite> page;
    int newFlag = 0;
    Link<ShopNewCatalogDialog> catalogue;
    void Click();                                    // of the heading: shows the collection's room

    FIELDS(ShopRow, items, heading, titleLabel, page, newFlag, catalogue)
    CALLS(ShopRow, Click)
};

class ShopWindow : public Component {
public:
    void Open();                                     // on the shelf where it was
    void SetTabOpenCity(RewardCategory category);    // on that shelf
    void OpenShelf(int category);                    // a tab was tapped
    void CreateShopitemList();                       // anew, for the chosen shelf and kind
    static int GetNewFlag();                         // the latest collection on sale
    static bool IsPutOn(const Mst_Building& building);           // other things can stand on it
    static bool HasSound(const Mst_Building& building);          // when it is touched

    void OpenConfirmationWindow(const Mst_Shop_Item& item);
    void ToggleContinue();                           // its tick: several in a row
    void SetPriceAndBuy();                           // its yes
    void MakeWay();                                  // for placing
    void OpenAgain();                                // nothing was placed; unless another window ended that
    void BoughtAtOnce();

    // ---- the collections, the newest first
    void OpenNewItemWindow();
    [[maybe_unused]] void CloseNewItemWindow();

    // ---- set in the scene
    Link<MessageWindow> messageWindow, confirmationWindow;
    Link<ShopPurchase> purchase;
    std::vector<Link<TabItem>> tabItemList;
    Link<TypeTabs> typeTabs;
    Link<RecycledRows> rows;
    Link<SceneObject> newItemNotice;
    Link<Label> shelfLabel;                          // stands where a shelf has no kinds
    Link<ShopNewCatalogDialog> shopNewCatalogDialog;
    // Of the question.
    Link<Sprite> buyItemIcon, payIcon;
    Link<Label> buyItemName, priceLabel, volumeLabel;
    Link<SceneObject> possesionObject, createdMenuGrid, limitObject, continueObject, putOnFunction, soundFunction;

    FIELDS(ShopWindow, messageWindow, confirmationWindow, purchase, tabItemList, typeTabs, rows, newItemNotice, shelfLabel,
           shopNewCatalogDialog, buyItemIcon, payIcon, buyItemName, priceLabel, volumeLabel, possesionObject, createdMenuGrid,
           limitObject, continueObject, putOnFunction, soundFunction)
    CALLS(ShopWindow, Open, OpenShelf, CreateShopitemList, ToggleContinue, SetPriceAndBuy, OpenNewItemWindow, CloseNewItemWindow)

private:
    struct Line {
        int newFlag = 0;                             // above 0: a heading
        std::array<const Mst_Shop_Item*, 3> items{};
    };
    void Show(std::vector<Line> list);
    void SetContinue(bool wanted);
    Routine Return();
    std::vector<const Mst_Shop_Item*> Goods() const;
    void NoteNewReleases();
    void ShowMenu(const Mst_Building& building);

    RewardCategory baseCategory = RewardCategory::Building;
    std::pair<RewardCategory, int> seen{RewardCategory::None, 0};          // the shelf and the kind that are listed
    std::vector<Line> lines;
    std::vector<const Mst_Building*> newReleaseList;             // what the last level has brought
    const Mst_Shop_Item* currentShopItem = nullptr;
    bool newItems = false;                           // the collections are shown
};
