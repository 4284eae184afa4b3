// The window in which every good of the catalogue is bought, one for a scene: the template "BuyWindow" brings it with the
// windows around it. A BuyDiamondButton fills and opens it.
//
// What else belongs to earning and spending is static here: GetItem hands out every reward of the game, and
// SendUserItemsData tells the server what currency was used for. Features with prices of their own ask CheckCurrency
// first, then take, grant and call SaveData::Save() in the same frame.
#pragma once

#include "data/RewardCategory.h"
#include "engine/Component.h"

#include <functional>
#include <optional>

class BuyCheckWindow;
class Label;
class MessageWindow;
class Sprite;
struct Mst_Skill;

class BuyDiamondWindow : public Component {
public:
    using Category = RewardCategory;
    using ItemType = CatalogueItem;
    MEMBER_ENUM(ItemId,
                Buy, Use, Get, Roulette, BuyCoin, CollectionRoulette, DressUpGacha, WheelGame,
                VideoRoulette = 1001, VideoRouletteShorter)

    // ---- rewards (BuyDiamondWindowRewards.cpp)
    // Grants a reward, stores it, and returns the new total where the category is a count. `scale` is the size of a new
    // cat; `reloadScene` shows new stages and furniture at once.
    static int GetItem(Category category, int itemId, int itemNum, int scale = 0, bool reloadScene = false);
    // The log of every use of diamonds and coins. Nothing waits for it.
    struct Use {
        int category, id = 0, type = 0;
        int count = 0, before = 0, after = 0;                  // of what was got or used
        int money = 0, moneyBefore = 0, moneyAfter = 0;
    };
    static void SendUserItemsData(const Use& use);

    // ---- how a reward looks and what it is called (BuyDiamondWindowNames.cpp)
    // Returns the picture's name, "" where there is none. `hide` keeps it a secret: a cat's shadow, a covered piece.
    static std::string SetSpriteName(Sprite& sprite, Category category, int itemId, bool hide = false);
    static std::string GetItemNameCity(Category category, int itemNo);
    static void NotSupport(Sprite& sprite, Label& name);       // a reward that this version doesn't know
    static std::string GetItemSpriteName(Category category, int itemId);       // of the older room items
    static std::string GetShopItemSpriteName(Category category, int itemId);   // the same as the shop shows them

    // ---- the shelves of the furniture shop, one for a category
    static constexpr int Infinite = 9999999;                   // goods without a list
    [[maybe_unused]] static ItemType GetItemType(Category category);      // Max: there is no such shelf
    [[maybe_unused]] static int GetItemNum(Category category);
    static std::string GetItemName(Category category);
    [[maybe_unused]] static std::string GetItemPost(Category category);    // the name under which they are uploaded
    [[maybe_unused]] static void SetTabLabel(const Link<Label>& label, Category category);
    [[maybe_unused]] static void SetTabSprite(const Link<Sprite>& sprite, Category category);
    static int GetTabNewValue(Category category);              // the edition of what is on it
    static int GetTabKeyValue(Category category);              // the one that the player has seen
    static bool GetTabIsNew(Category category) { return GetTabKeyValue(category) < GetTabNewValue(category); }
    static void UpdateTabKeyValue(Category category);          // seen

    // ---- prices
    // Whether the player can pay. If not, and with `shopOpen`, the window that says so opens.
    bool CheckCurrency(bool shopOpen, CurrencyType currency, int itemPrice);
    bool CheckCurrency(bool shopOpen, ItemType itemType);

    // ---- what is for sale
    // A good as the catalogue has it, or as somebody sells it: at another price, in another number.
    struct Offer {
        std::string title, text, itemSpriteName, itemAtlasName;        // the texts are keys
        CurrencyType currency = CurrencyType::Diamond;
        int itemPrice = 0;
        int addNum = 0;                    // how much, or which one, a purchase grants
        Category category = Category::None;                    // of what
        int unlockLevel = 0, unlockTrainingLevel = 0;
    };
    // Who sells is asked as long as the window is open, and once more at the yes: prices fall with time, and what somebody wanted to buy may
    // come by itself. None: nobody needs it any more, and the window goes.
    using Seller = std::function<std::optional<Offer>()>;

    // ---- the window
    void Open();
    void Close();
    void OnClick();                        // the yes button
    void BuyStart();                       // pays what is on offer, once, and grants it
    void BuyStartDirectDiamond();          // the same, but leads to the coins instead of telling of the lack
    void BuySuccessDirect();               // what follows a payment

    // What is on offer; filled in by the button.
    std::string titleText, textText;
    ItemType itemType = ItemType::Max;     // Max: nothing. What was paid for is no longer on offer
    int itemPrise = 0;
    CurrencyType currency = CurrencyType::Diamond;
    bool directFlag = false, stageFreeFlag = false, strokeFreeFlag = false, saleFlag = false;
    CallList buySccessMethodList;          // the first one grants what was bought
    Seller seller;
    bool sellerTakesPrice = false;         // who hears of the yes takes it, in one step with what it brings: see AskPrice

    // Set in the scene.
    CallList buyCloseMethodList;           // after each purchase
    Link<Label> title, text, text2, diamondText, stageFreeLabel, strokeFreeLabel;
    Link<Sprite> itemSprite, currencySprite;
    Link<SceneObject> coinButton, yesButton, stageFreeButton, strokeFreeButton, freeSprite, saleAnime;
    std::vector<Link<SceneObject>> saleAnimeList;
    Link<MessageWindow> window;
    Link<BuyCheckWindow> checkWindow;

    void OnStart() override;
    void OnStep() override;

    FIELDS(BuyDiamondWindow, titleText, textText, itemType, itemPrise, currency, directFlag, stageFreeFlag,
           strokeFreeFlag, saleFlag, buySccessMethodList, buyCloseMethodList, title, text, text2, diamondText,
           stageFreeLabel, strokeFreeLabel, itemSprite, currencySprite, coinButton, yesButton, stageFreeButton, strokeFreeButton,
           freeSprite, saleAnime, saleAnimeList, window, checkWindow)
    CALLS(BuyDiamondWindow, Open, Close, OnClick, BuyStart, BuyStartDirectDiamond, BuySuccessDirect)

private:
    bool IsWanted();
    void Take();
    void ShowPrice();
    void ShowMarks();
    Vec3 yesButtonPosDefault{0, 0, 0};
};
