// The capsule machine. One capsule costs a turn: free at times, else a ticket, else coins or diamonds. What falls out is paid
// for, drawn, given and stored in one step; the show comes after that.
#pragma once

#include "room/Counts.h"
#include "shop/RouletteList.h"

class BuyDiamondWindow;
class SceneObject;

class GachaTest : public Component {
public:
    static constexpr int GachaIDCollection = 1, GachaIDDressUp = 3;
    // A ticket pays for the next one.
    inline static bool TicketUseCollection = false, TicketUseDress = false;

    static PrizeGroups CreateTarget(int gacha);  // without what the player can't get any more
    struct Price {
        bool free = false, ticket = false;
        CurrencyType currency;
        int amount;
    };
    static Price PriceOf(int gacha);
    static void Pay(RewardCategory machine, const Price& price);         // and tells the server

    void OpenCollectionRouletteWindow();
    // Diamonds are asked for first.
    void CollectionGacha() { Buy(GachaIDCollection); }
    void DressUpGacha() { Buy(GachaIDDressUp); }
    void Bought(const std::string& gacha);       // … yes
    void FinishGachaAnimation();                 // the prize was seen: a tap anywhere

    // Set in the scene. A machine's card holds "Button", its "Label" and "Icon".
    Link<MessageWindow> messageWindow;
    Link<SceneObject> turner, capsule, prizeScreen, lid, prize, newMark, finish;
    Link<SceneObject> collectionCard, dressCard;
    Link<Sprite> itemSprite, wearer;             // wearer: a hamster, under what it wears
    std::vector<Link<Sprite>> cats;              // the player's, who cheer
    Link<Label> itemName, itemNum;
    Link<Label> freeTimeLabel;                   // on a note: when the next free turn comes
    Link<BuyDiamondWindow> buyDiamondWindow;
    Link<SceneObject> shield;                    // while it turns, nothing leads elsewhere: that would cover the prize

    FIELDS(GachaTest, messageWindow, turner, capsule, prizeScreen, lid, prize, newMark, finish, collectionCard, dressCard, itemSprite, wearer, cats,
           itemName, itemNum, freeTimeLabel, buyDiamondWindow, shield)
    CALLS(GachaTest, OpenCollectionRouletteWindow, CollectionGacha, DressUpGacha, Bought, FinishGachaAnimation)

    void OnStep() override;

private:
    void Buy(int gacha);
    void TouchStart(int gacha);
    void ShowPrice(const SceneObject& card, int gacha);
    void ShowPrize(const ObtainedItem& item, bool isNew);
    Routine Turn();
    bool turning = false;
    Surprise surprise;
};
