// Offers to finish what a placed thing works on, for diamonds. The price falls while the question stands.
//
// SendHistory is the server's log of diamonds that the town has cost, also for others.
#pragma once

#include "engine/Component.h"

class BuyDiamondWindow;
class FurnitureManager;
class Label;
class MessageWindow;

class ShorterWorkingWindow : public Component {
public:
    inline static Link<ShorterWorkingWindow> instance;           // of the home scene
    void Open(FurnitureManager& furniture);
    void ClickOk();                                              // pays
    void AllClose();

    MEMBER_ENUM(Place, Construction, RestTime, Recipe, Order, CoolTime)        // what was paid for
    static void SendHistory(Place place, int buildingCategory, int itemNo, int diamondNum, int maxTime, int restTime,
                            int itemIdBuy = -1);

    // ---- set in the scene
    Link<MessageWindow> messageWindow;
    Link<BuyDiamondWindow> buyDiamondWindow;
    Link<Label> payNum;
    FIELDS(ShorterWorkingWindow, messageWindow, buyDiamondWindow, payNum)
    CALLS(ShorterWorkingWindow, ClickOk, AllClose)

    void OnWake() override { instance = *this; }
    void OnStep() override;

private:
    static void Pay(const FurnitureManager& thing, int price);
    Link<FurnitureManager> shorterFurniture;
};
