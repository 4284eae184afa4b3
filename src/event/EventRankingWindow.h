// The window of an event that ranks its players: its presents, its ranking, its rules, and the way into it. Five kinds use it;
// what differs stands in EventRankings.cpp. When its scene starts it asks the server whether its event runs.
#pragma once

#include "engine/Component.h"
#include "event/EventRankings.h"

class Button;
class Header;
class Label;
class MessageWindow;
class RankingIndex;
class RecycledRows;
class ScrollView;
class Tabs;

class EventRankingWindow : public Component {
public:
    MEMBER_ENUM(TabMode, Gift, Star, HowTo)

    EventKind kind = EventKind::Weekly;
    void OpenEvent();                                       // from a button of the header
    void SwitchTab(std::string name);
    void ChangeWeek();                                 // this ranking, or the one before
    void SetEventData();                               // plays
    void PlayRace(std::string difficult);
    void SendAppMarket();                              // to where a newer game is

    // ---- set in the scene
    Link<MessageWindow> eventWindow, noLifeWindow, raceRedy, raceDaily;
    Link<Tabs> tabs;                                   // in the order of TabMode
    Link<SceneObject> gifts, ranks, rules, loading, weekButton;
    Link<RecycledRows> giftRows, rankRows;
    Link<ScrollView> giftList, rankList;
    Link<RankingIndex> indexSelf;
    Link<Label> nameLabel, periodLabel, informationLabel, messageText, weekLabel, reloadLabel, playLabel;
    Link<Label> leftLabel;                             // races of today
    Link<Button> playButton;
    Link<SceneObject> eventBaloon, finger, lock;       // on its button: something new can be played; a hand that shows it; too early
    Link<Header> header;                               // says from which level on; none: from the first

    FIELDS(EventRankingWindow, kind, eventWindow, noLifeWindow, raceRedy, raceDaily, tabs, gifts, ranks, rules, loading, weekButton,
           giftRows, rankRows, giftList, rankList, indexSelf, nameLabel, periodLabel, informationLabel, messageText, weekLabel,
           reloadLabel, playLabel, leftLabel, playButton, eventBaloon, finger, lock, header)
    CALLS(EventRankingWindow, OpenEvent, SwitchTab, ChangeWeek, SetEventData, PlayRace, SendAppMarket)

    void OnStart() override;

private:
    void CheckEvent();
    void OpenOnReturn();
    void ShowEvent();
    void ShowGifts();
    void ShowRanks();
    void SetHowToLabel();
    void Wait(bool waits, const char* text = "loading");

    TabMode tabMode = TabMode::Gift;
    bool lastWeek = false;
    bool unanswered = false;                           // whether anything runs isn't known
};
