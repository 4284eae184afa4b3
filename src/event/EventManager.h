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

class FurnitureManager;

class EventManager : public Component {
public:
    using MstEvent = ::MstEvent;
    inline static std::optional<MstEvent> mstEvent;    // none: nothing runs, or it needs a newer game
    inline static Link<EventManager> Instance;         // of the home

    static DateTime Now();                             // the server's clock, going on with the device's
    static void Now(DateTime time);
    static bool IsActive();                            // dishes count
    static bool IsReceive();                           // rewards can be fetched, also for some days after the end
    static bool IsFinishTutorial();                    // true also without an event

    // ---- the player's part in it
    static std::optional<Tbl_Event> GetEventData();    // the row of the event; made when it is missing
    static std::vector<MstEventReward> GetNotReceivedReward(const Tbl_Event& row);
    static bool IsReceivedReward(const std::vector<Tbl_Event::GetData>& received, int dataId);
    // Hands out all that is due, each reward once, and says what it was.
    static std::vector<ObtainedItem> ReceiveRewards();
    // Dishes were collected; the lesson's kitchen is none. The caller saves.
    static void AddProgress(const Link<FurnitureManager>& kitchen, int itemId, int volume);

    void SuccessGetEvent(const MstEvent& reply);

    FIELDS(EventManager)
    void OnStart() override;
};
