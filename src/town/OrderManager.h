// The board of wishes: a note for each cat at home. A note shows what the cat wishes for, its window leads to where that can be done,
// and a wish that has come true is collected here. What a wish is, and how it is drawn, stands in Orders.h.
#pragma once

#include "engine/Component.h"
#include "town/Orders.h"

class FurnitureManager;
class Label;
class MessageWindow;
class OrderItem;
class Sprite;

class OrderManager : public Component {
public:
    using OrderType = Orders::Kind;
    // The player has done something that cats may wish for; told by whoever let it be done. `catId` was cared for.
    static void OrderAddProgress(OrderType kind, int itemId, int add, bool completeAtOnce = false, int catId = -1, int groupId = -1,
                                 int identityNo = 0);
    static bool NoticeCheck();                   // sets the badge; whether a wish can be collected

    void Open();
    void Close();
    void Init();                                 // a note for each wish, new ones too
    void Show(OrderItem& note);                  // its window
    void Collect(OrderItem& note);
    void ShowWish(const Orders::Group& wish);

    // ---- of the window of a wish
    void GetReward();
    void ClickGo(std::string line);              // to where it can be done, unless diamonds may do it, too
    void ChargeComplete();
    void ClickCreateGo();
    void CloseReceiveWindow();

    // Set in the scene.
    Link<MessageWindow> orderWindow, animalOrderWindow, receiveWindow, goMessageWindow;
    std::vector<Link<OrderItem>> orderItemList;
    Link<Sprite> animalSprite, receiveCat;
    Link<Label> animalMessage;
    std::vector<Link<SceneObject>> animalOrderItemList;        // its lines
    std::vector<Link<SceneObject>> rewards;                    // where it says what a wish brings: in its window, and when it is paid
    Link<SceneObject> receiveButton;
    Link<Label> chargeButtonText;

    FIELDS(OrderManager, orderWindow, animalOrderWindow, receiveWindow, goMessageWindow, orderItemList, animalSprite, receiveCat,
           animalMessage, animalOrderItemList, rewards, receiveButton, chargeButtonText)
    CALLS(OrderManager, Open, Close, GetReward, ClickGo, ChargeComplete, ClickCreateGo, CloseReceiveWindow)

    void OnStart() override;

    static void ShowReward(const SceneObject& row, const Orders::Reward& reward);
    static void ShowLine(const SceneObject& line, const OrderRow& wish);
    static std::string PictureOf(const OrderRow& wish);        // "atlas/name"

private:
    static std::string TextOf(const OrderRow& wish);
    void Lead(const OrderRow& wish);
    static Link<FurnitureManager> ThingFor(const OrderRow& wish);

    Orders::Group current;
    Link<OrderItem> currentNote;
    int currentLine = 0;
};
