// Sparkles and the like that cats wear: a box with the player's own, and a shop. At home the player chooses who wears them; on
// the plaza it is the best friend.
#pragma once

#include "app/ServerList.h"
#include "data/UserItems.h"
#include "net/AssetBundleLoadManager.h"
#include "social/SocialPrice.h"

#include <map>
#include <memory>
#include <optional>

class BuyDiamondWindow;
class CageManager;
class CatEffectAnimalItem;
class Grid;
class MessageWindow;
class ParadiseManager;
class Sprite;
class Tabs;
struct FriendInfoJson;

// What is on sale, as the server tells.
struct CatEffectDto {
    int id = 0;                                  // higher ones are newer
    int mstId = 0;                               // the effect
    int moneyType = 0;                           // as in FriendManager::GetMoneyTypeSpriteName
    int money = 0, needVer = 0;
    SocialPrice price() const { return {moneyType, money}; }
    DealCost cost() const { return price().cost(); }
    FIELDS(CatEffectDto, id, mstId, moneyType, money, needVer)
};
struct CatEffectJson {
    std::vector<CatEffectDto> catEffectList;
    int friendPoint = 0;
    int buyMax = 0;                              // so many copies of one effect the shop sells to a player
    std::vector<AssetBundleLoadManager::VersionDto> versionList;
    FIELDS(CatEffectJson, catEffectList, friendPoint, buyMax, versionList)
};

class CatEffectWindow : public Component {
public:
    struct PossessionEffect {
        int num = 0, use = 0;                    // copies that the player has, and that are worn
    };
    static void RemoveEffect(const CatRow& cat);                     // back into the box
    static void ShowEffect(const Link<Sprite>& sprite, int effectId);          // 0, or an unknown one: nothing
    static void ShowCat(const Link<Sprite>& sprite, const Link<SceneObject>& baby, const CatRow& cat, float scale);

    void OpenInRoom() { Open(); }
    void OpenInRoom(const CatRow& cat);          // for this one
    void OpenInParadise() { Open(); }
    void ClickBox() { ChangeTab(false); }
    void ClickShop() { ChangeTab(true); }
    void ClickPurchase();
    void ClickAnimalItem(const CatRow& cat);
    void ClickEffectItem(int effectId);          // puts it on or takes it off; in the shop: asks whether to buy it
    void TryOn(int effectId);                    // only to look at

    // ---- set in the scene
    Link<MessageWindow> dressUpWindow, purchaseWindow, buyFailureWindow, errorWindow;
    Link<Label> friendCoinLabel, nameLabel, moneyLabel, possessionLabel;
    Link<Sprite> selectAnimalSprite, selectEffectSprite, effectSprite, modelSprite, moneyTypeSprite;
    Link<SceneObject> selectBabySprite, animalListObject;
    Link<CatEffectAnimalItem> catEffectAnimalItemBase;               // hidden: each cat of the row is a copy of it
    Link<Grid> animalGrid;
    Link<ServerList> effectList;
    Link<Tabs> tabs;
    std::vector<Link<SceneObject>> noticeObjects;                    // something new is on sale
    Link<BuyDiamondWindow> buyDiamondWindow;
    Link<CageManager> cageManager;               // who shows the cats: the home …
    Link<ParadiseManager> paradiseManager;       // … or the plaza
    FIELDS(CatEffectWindow, dressUpWindow, purchaseWindow, buyFailureWindow, errorWindow, friendCoinLabel, nameLabel, moneyLabel,
           possessionLabel, selectAnimalSprite, selectEffectSprite, effectSprite, modelSprite, moneyTypeSprite, selectBabySprite,
           animalListObject, catEffectAnimalItemBase, animalGrid, effectList, tabs, noticeObjects, buyDiamondWindow, cageManager, paradiseManager)
    CALLS(CatEffectWindow, OpenInRoom, OpenInParadise, ClickBox, ClickShop, ClickPurchase)

    void OnStart() override { GetCatEffectJson(); }

private:
    void Open();
    void ChangeTab(bool shop);
    void GetCatEffectJson();
    void SetNoticeObject();
    int NewestOffer() const;
    void Initialize();
    void SetPossessionList();
    void InitializeSelectCat();
    void CreateAnimalList();
    void CreateEffectShopList();
    void CreateEffectBoxList();
    void CheckEquip(int effectId);
    void CheckPurchase(int effectId);
    void ShowPurchase(const FriendInfoJson& answer, bool late, bool looks);
    void OpenError(const std::string& key);

    std::map<int, PossessionEffect> possessionEffectList;
    std::shared_ptr<CatEffectJson> catEffectJson;                    // none: no answer yet
    std::vector<CatEffectDto> offers;                                // as they are shown
    std::optional<CatEffectDto> currentCatEffect;                    // that is being bought
    std::vector<Link<CatEffectAnimalItem>> catEffectAnimalItemList;
    std::optional<CatRow> currentTblCat;
    int tried = 0;                               // the effect that is only looked at
    int seen = 0;                                // offers above it are new to the player
    bool isShop = true, isLoading = false;
};
