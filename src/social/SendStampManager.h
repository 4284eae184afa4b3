// Sends a stamp to another player: as an answer to one that came, or while visiting.
#pragma once

#include "app/ServerList.h"
#include "social/StampData.h"

#include <functional>

class Button;
class MessageWindow;
class Sprite;
class StampLoader;
class StampShopWindow;

class SendStampManager : public Component {
public:
    // Whether answers still pay today, and the player's friend points now.
    using Finish = std::function<void(bool rewarded, int friendPoint)>;
    void OpenStampSend(int friendId, int otherOS, const std::string& friendName, Finish finish);
    void ClickHeaderStampButton();               // to whom is visited

    void ClickStampItem(int stampId);
    void SendStamp();
    void ClickStampShopButton();

    // ---- set in the scene
    Link<MessageWindow> sendStampWindow, stampRewardWindow;
    Link<Label> receiveUserLabel, sendUserLabel, stampRewardLabel;
    Link<Sprite> favoriteIcon;
    Link<StampLoader> stampParent;               // the chosen one
    Link<ServerList> list;
    Link<StampShopWindow> stampShopWindow;
    Link<Button> sendButton;

    FIELDS(SendStampManager, sendStampWindow, stampRewardWindow, receiveUserLabel, sendUserLabel, stampRewardLabel, favoriteIcon,
           stampParent, list, stampShopWindow, sendButton)
    CALLS(SendStampManager, ClickHeaderStampButton, SendStamp, ClickStampShopButton)

private:
    void CreateStampList();

    std::vector<StampDto> stamps;
    int currentStamp = 0;                        // 0: none
    int replyUserId = 0, replyOtherOS = 0;
    Finish finishSendAction;
};
