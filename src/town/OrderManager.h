// The board of wishes: a note for each cat at home. A note shows what the cat wishes for, its window leads to where that can be done,
// and a wish that has come true is collected here. What a wish is, and how it is drawn, stands in Orders.h.
#pragma once

#include "engine/Component.h"
#include "town/Orders.h"

class Errand;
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
    void OpenAt(int group);                      // … with the window of that wish
    void Close();
    void Init();                                 // a note for each wish, new ones too
    void Deal(OrderItem& note);                  // this one is free again. Other cats may still be on their way from theirs
    void Show(OrderItem& note);                  // its window
    void Collect(OrderItem& note);
    void EndReceiveAnimation(OrderItem& note, const Errand& next);   // its cat is back: what it wishes for now, if the player still looks on
    void ShowWish(const Orders::Group& wish);

    // ---- of the window of a wish
    void GetReward();
    void ClickGo(std::string line);              // to where it can be done, unless diamonds may do it, too
    void ChargeComplete();
    void ClickCreateGo();
    void CloseReceiveWindow();

    // ---- after every tenth wish the cat is in a hurry: flowers, within an hour, for its love (OrderManagerUrgent.cpp)
    void CreateEmergencyData(const CatRow& cat);
    void OpenEmergency();
    void Check();                                // hands them over
    void CancelEmergency();                      // not today
    void ResetEmergencyData();

    // Set in the scene.
    Link<MessageWindow> orderWindow, animalOrderWindow, receiveWindow, goMessageWindow;
    std::vector<Link<OrderItem>> orderItemList;
    Link<Sprite> animalSprite, receiveCat;
    Link<Label> animalMessage;
    std::vector<Link<SceneObject>> animalOrderItemList;        // its lines
    std::vector<Link<SceneObject>> rewards;                    // where it says what a wish brings: in its window, and when it is paid
    Link<SceneObject> receiveButton;
    Link<Label> chargeButtonText;
    Link<Sprite> createGoSprite;
    Link<SceneObject> emergencyTimerObject;      // on the board, while a cat is in a hurry
    Link<MessageWindow> emergencyWindow, successWindow, failureWindow;
    Link<Sprite> emergencyCat, emergencyFace;
    std::vector<Link<Label>> emergencyTimeLabels;
    Link<Label> emergencyMessage;
    Link<SceneObject> emergencyLine, emergencyReward;

    FIELDS(OrderManager, orderWindow, animalOrderWindow, receiveWindow, goMessageWindow, orderItemList, animalSprite, receiveCat,
           animalMessage, animalOrderItemList, rewards, receiveButton, chargeButtonText, createGoSprite, emergencyTimerObject,
           emergencyWindow, successWindow, failureWindow, emergencyCat, emergencyFace, emergencyTimeLabels, emergencyMessage, emergencyLine, emergencyReward)
    CALLS(OrderManager, Open, Close, GetReward, ClickGo, ChargeComplete, ClickCreateGo, CloseReceiveWindow, OpenEmergency, Check,
          CancelEmergency)

    void OnStart() override;
    void OnStep() override;                      // the hurry's clock

    static void ShowReward(const SceneObject& row, const Orders::Reward& reward);
    static void ShowLine(const SceneObject& line, const PictureRef& picture, const std::string& text, int progress, int needed);
    static void ShowCat(const Link<Sprite>& picture, int catNo, int identityNo, float scale = 1);       // "Baby" below it marks kittens
    static void LeadToWork(const OrderRow& wish);              // shows the thing that does it; what isn't there is put up, or bought

private:
    static void CheckFinishPuzzle();             // lines that nobody can work for any more are done
    static void CheckInvalidPlant();
    void AutoOpen();
    static std::string TextOf(const OrderRow& wish);
    void Lead(const OrderRow& wish);

    Orders::Group current;
    Link<OrderItem> currentNote;
    int currentLine = 0;
};
