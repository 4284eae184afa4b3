// The box of presents that the server holds for the player, and those that were taken. A present is asked for, and given when
// the answer has come, whatever happened to the window meanwhile. One whose answer got lost is asked for again at home.
#pragma once

#include "app/ServerList.h"

class MessageWindow;
class PrizeRow;
class Tabs;

class GiftWinodw : public Component {
public:
    struct Present {
        int id = 0, presentType = 0, elementId = 0, elementVolume = 0;
        std::string insertDatetime, presentGetTime, userMessage;
        FIELDS(Present, id, presentType, elementId, elementVolume, insertDatetime, presentGetTime, userMessage)
    };
    struct Data {
        std::vector<Present> present_list;
        FIELDS(Data, present_list)
    };

    static void Given(const Present& present, Data& answer);
    static void Forget() { taken.clear(); }      // another player comes, whose presents may have the same numbers

    void ClickOpenButton();
    void GetList();
    void GetHistory();

    // Set in the scene.
    Link<MessageWindow> messageWindow;
    Link<Tabs> tabs;
    Link<ServerList> list;

    FIELDS(GiftWinodw, messageWindow, tabs, list)
    CALLS(GiftWinodw, ClickOpenButton, GetList, GetHistory)

    void OnStart() override;

private:
    void Ask(bool history);
    void KeepAsked();
    void ShowRows(bool history);
    void Refresh();
    static void Take(const Present& present);
    inline static std::vector<int> taken;        // in this run; they stay in the list, grey
    std::vector<Present> presents;
    bool historyShown = false;
};
