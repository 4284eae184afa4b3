// The town event: for some days, a dish counts. Each one that a kitchen hands over moves the player on to the next reward.
//
// The server says what runs, whenever the home begins; its answer and its clock hold for the whole run. Whoever asks for the
// event asks the questions here, and needs no home for that:
//
//     if (EventManager::IsActive()) { … EventManager::mstEvent->target_item … }
//     EventManager::AddProgress(kitchen, dish, 3);        // counts what it is about, and nothing else
#pragma once

#include "data/Tbl_Event.h"
#include "engine/Component.h"
#include "event/MstEvent.h"
#include "shop/GetWindow.h"

class EventGacha;
class EventVisitor;
class FurnitureManager;
class Label;
class MessageWindow;
class Sprite;

class EventManager : public Component {
public:
    using MstEvent = ::MstEvent;
    inline static std::optional<MstEvent> mstEvent;    // none: nothing runs, or it needs a newer game
    inline static Link<EventManager> Instance;         // of the home

    static DateTime Now();                             // the server's clock, as far as the device's has gone on since it was heard
    static void Now(DateTime time);
    static bool IsActive();                            // dishes count
    static bool IsReceive();                           // rewards can be fetched, also for some days after the end
    static bool IsFinishTutorial();                    // true also without an event
    static bool ChangedSince(DateTime then);           // one of these, by the server's clock

    // ---- the player's part in it
    static std::optional<Tbl_Event> GetEventData();    // the row of the event; made when it is missing
    static std::vector<MstEventReward> GetNotReceivedReward(const Tbl_Event& row);
    static bool IsReceivedReward(const std::vector<Tbl_Event::GetData>& received, int dataId);
    // Hands out all that is due, each reward once, and says what it was.
    static std::vector<ObtainedItem> ReceiveRewards();
    // Dishes were collected; the lesson's kitchen is none. The caller saves.
    static void AddProgress(const Link<FurnitureManager>& kitchen, int itemId, int volume);

    void SuccessGetEvent(const MstEvent& reply);

    // ---- what is said of it
    static std::string RestTime();                     // until its end, then until the rewards are gone: "5d"
    static std::string DateText(DateTime date, bool withTime);
    static std::string GetRankingText(int rank);       // "3rd"
    static std::string ServerText(const std::string& key);     // written by the server; else the word for any event

    // News that walk through a band at the upper edge, so many times. One at a time; none over the event's window.
    void StartTelop(std::string text, int loop);
    void CloseTelop();

    // ---- set in the scene
    Link<SceneObject> headerNotice;                    // on the event's button: a reward waits
    Link<Sprite> headerSprite;                         // its dish
    Link<MessageWindow> telopWindow, topWindow;
    Link<Label> telopLabel;
    Link<EventGacha> gacha;
    Link<EventVisitor> visitors;
    float telopSpeed = 4;                              // seconds that a letter takes from edge to edge
    FIELDS(EventManager, headerNotice, headerSprite, telopWindow, topWindow, telopLabel, telopSpeed, gacha, visitors)

    void OnStart() override;

private:
    void CheckReward() const;
    Routine UpdateTelop(int loop);
    bool isUseTelop = false, telopEnds = false;
};
