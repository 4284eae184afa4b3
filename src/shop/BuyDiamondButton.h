// A button that sells one good of the catalogue, and the catalogue itself.
//
//     { "use": "Button", "text": "84", "BuyDiamondButton": { "itemType": "LifeUp", "buyDiamondWindow": "/BuyWindow" } }
#pragma once

#include "engine/Component.h"
#include "shop/BuyDiamondWindow.h"

struct CatRow;

class BuyDiamondButton : public Component {
public:
    using ItemType = CatalogueItem;
    using CurrencyType = ::CurrencyType;

    // ---- the catalogue (BuyDiamondButtonCatalogue.cpp)
    using Item = BuyDiamondWindow::Offer;
    static std::vector<Item> itemList;           // in the order of ItemType
    static const Item& GetItem(ItemType itemType) { return itemList.at(std::size_t(itemType)); }
    static void UpdatePrice(ItemType itemType, int price, bool diamond);         // as the server says. Who sells at a price of its own has a seller
    static Item Priced(ItemType itemType, int price, CurrencyType currency = CurrencyType::Diamond);           // the same at another price
    static int GetPrice(ItemType itemType) { return GetItem(itemType).itemPrice; }
    static int GetPriceButton(ItemType itemType) { return GetPrice(itemType); }
    static CurrencyType GetCurrencyType(ItemType itemType) { return GetItem(itemType).currency; }
    static std::string GetCurrencyTypeSpriteName(ItemType itemType);
    static std::string GetDescriptionText(ItemType itemType);
    static std::string GetDescriptionTextNonNewLine(ItemType itemType);
    [[maybe_unused]] static std::string GetPriceButtonText(ItemType itemType, CurrencyType currency);
    static int GetItemPossession(ItemType itemType);           // how many the player has; -1: not counted
    static ItemType GetItemType(ItemType itemType);            // under which a purchase is logged

    // ---- the grant of a purchase (BuyDiamondButtonGrant.cpp). Not the same as that of rewards, and it doesn't save.
    // Rows of furniture go into the box with `getOnly`, else into the room while there is a place. `foodNum` is the
    // amount where `addNum` says which one. -1: nothing was granted.
    int AddItem(BuyDiamondWindow::Category category, int addNum, bool getOnly = false, bool reloadScene = false,
                int foodNum = 1);
    void BuySuccessCoupling(int itemType);                     // all kittens come at once

    // ---- buying
    // Who sells at a price of its own, or only for a while, says here what is on offer now: see BuyDiamondWindow::Seller.
    BuyDiamondWindow::Seller seller;
    void Sell(BuyDiamondWindow::Seller now);     // takes this one, and opens the window
    std::optional<Item> Offered() const { return seller ? seller() : GetItem(itemType); }
    void OnClick();                              // of touches
    void OpenBuyWindow();
    void BuySccessItem();                        // paid: grants, logs and stores the good of this button
    void BuySccessItem(ItemType itemType);       // the same for another, without storing
    void BuySuccessSkill(const Mst_Skill& skill, const CatRow& cat, int stateNo, bool reset,
                         BuyDiamondWindow::ItemId itemId);
    void MinusPrice();                           // takes the price; check it first

    // Set in the scene.
    ItemType itemType = ItemType::ContinueTicket;
    Link<BuyDiamondWindow> buyDiamondWindow;
    Link<Sprite> currencySprite;
    Link<Label> priceLabel;
    bool onClickFlag = true;
    bool directFlag = false;                     // a lack of coins leads straight to the exchange
    bool immediateFlag = false;                  // bought without the window
    bool stageFreeFlag = false, strokeFreeFlag = false;        // offers free play or free strokes instead; never both
    CallList buySccessMethodList;                // after a purchase

    void OnStep() override;

    FIELDS(BuyDiamondButton, itemType, buyDiamondWindow, currencySprite, priceLabel, onClickFlag, directFlag,
           immediateFlag, stageFreeFlag, strokeFreeFlag, buySccessMethodList)
    CALLS(BuyDiamondButton, OnClick, OpenBuyWindow, BuySccessItem)

private:
    Item ItemOf(ItemType good) const;            // as this button sells it
    int AddCopy(BuyDiamondWindow::Category category, int itemId, int useFlag, int createTime = 0, int place = 0);
    int AddFurniture(BuyDiamondWindow::Category category, int itemId, bool getOnly);
    int AddFloor(int floorId);
    void UnlockPlay();
};
