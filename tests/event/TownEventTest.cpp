// The town event: when it runs, and what it owes the player.
#include "room/Home.h"

#include "app/SceneManager2.h"
#include "app/MessageWindow.h"
#include "data/SaveData.h"
#include "engine/Label.h"
#include "engine/RecycledRows.h"
#include "event/EventGacha.h"
#include "event/EventManager.h"
#include "event/EventTopWindow.h"
#include "event/EventVisitor.h"
#include "town/FurnitureManager.h"

namespace {
// Dishes count for two days from the start of a test, and rewards can be fetched for two days
// more. The server's time equals the clock at the start, so advancing the clock moves straight
// towards these dates.
MstEvent Dishes(int dish) {
    MstEvent event;
    event.id = 1;
    event.target_item = dish;
    event.end_datetime = "2024-05-03 12:00:00";        // tests begin on the first of May, at noon
    event.receive_datetime = "2024-05-05 12:00:00";
    event.serverDateTime = "2024-05-01 12:00:00";
    return event;
}
// The value is how many dishes the reward needs; 0 makes it free. The id tells rewards with the
// same need apart.
MstEventReward Coins(int id, int value, int coins) {
    return {.type = MstEvent::Collect, .data_id = id, .value = value, .reward_category = int(RewardCategory::Coin), .reward_volume = coins};
}

// A scene can be there before the change to it is over, so both are waited for. The event comes
// last, and whoever wants other terms in it has to set them after this call, not before.
void GoHome() {                                            // as after a start
    for (const char* scene : {"Title", "Cage"}) {
        SceneManager2::To(scene);
        WaitForScene(scene);
        WaitUntil([] { return !SceneManager2::instance->isChanging(); }, "the clear scene");
    }
    WaitUntil([] { return EventManager::IsActive(); }, "the event");
}
// The row must be in the store before LoadBuildingItem reads it, and both must be done before the
// home is built, where the kitchen then stands as maker97_0.
void HaveKitchen() {
    SaveData::instance->oRMAccess->Insert(PlacedRow{.category = UserItemCategory::Maker, .id = 97, .floor = 1});
    SaveData::instance->LoadBuildingItem();
    GoHome();
}
// No time is left on the dish, so it is ready and the taps hand it over. The steps at the end give
// a window that follows from it time to open.
void HandOver(FurnitureManager& kitchen, int dish) {
    kitchen.buildingItem->createNo = dish;
    kitchen.buildingItem->catIdentityNo = 3;
    kitchen.buildingItem->restTime = 0;
    kitchen.FurnitureTap();
    kitchen.FurnitureTap();
    Steps(60);
}
}

TEST(TownEvent, RunsWhileItsServerSaysSo) {
    LoadScene("Start");
    // Made by hand, so that replies can be given to it directly and no server takes part.
    EventManager& manager = SceneObject::Create("Event").AddComponent<EventManager>();
    // A case names only what differs from a running event. Both ends are exclusive: at 11:59:59
    // the event runs, at 12:00:00 it doesn't. An end that can't be read counts as past without
    // touching the time for rewards. Version 109 is still accepted, 110 is not.
    const struct {
        const char* what;
        int id = 1, version = 0;
        const char *time = "2024-05-01 12:00:00", *end = "2024-05-03 12:00:00", *receive = "2024-05-05 12:00:00";
        bool known, active, receives;
    } cases[] = {
        {.what = "it runs", .known = true, .active = true, .receives = true},
        {.what = "its last second", .time = "2024-05-03 11:59:59", .known = true, .active = true, .receives = true},
        {.what = "its end", .time = "2024-05-03 12:00:00", .known = true, .active = false, .receives = true},
        {.what = "all is over", .time = "2024-05-05 12:00:00", .known = true, .active = false, .receives = false},
        {.what = "a server without a clock", .time = "noon", .known = true, .active = true, .receives = true},
        {.what = "an end that nobody can read", .end = "soon", .known = true, .active = false, .receives = true},
        {.what = "no dates at all", .end = "", .receive = "", .known = true, .active = false, .receives = false},
        {.what = "no event", .id = 0, .time = "2024-05-01 04:00:00", .known = false, .active = false, .receives = false},
        {.what = "this game's version", .version = 109, .known = true, .active = true, .receives = true},
        {.what = "a newer game's", .version = 110, .known = false, .active = false, .receives = false},
    };
    for (const auto& one : cases) {
        SCOPED_TRACE(one.what);
        MstEvent reply = Dishes(43);
        reply.id = one.id, reply.need_ver = one.version;
        reply.serverDateTime = one.time, reply.end_datetime = one.end, reply.receive_datetime = one.receive;
        // mstEvent is static and outlives the round, so a reply without an event, or one for a
        // newer game, must also clear what the case before has left.
        manager.SuccessGetEvent(reply);
        EXPECT_EQ(EventManager::mstEvent.has_value(), one.known);
        // The server's time is taken even from a reply that brings no event, as with the 04:00
        // above. Where it can't be read, as with "noon", the phone's clock stands in.
        const DateTime told = DateTime::Parse(one.time);
        EXPECT_EQ(EventManager::Now(), told.isNever() ? Clock::Now() : told) << "other events go by it, too";
        EXPECT_EQ(EventManager::IsActive(), one.active);
        EXPECT_EQ(EventManager::IsReceive(), one.receives);
    }
    MstEvent reply = Dishes(43);
    reply.serverDateTime = "2024-05-03 11:59:00";      // whatever the phone's clock says
    manager.SuccessGetEvent(reply);
    // 59 seconds lead from 11:59:00 to the last second of the event, and one more to its end. No
    // new reply comes in between, so the told time has to run on by itself.
    Clock::Advance(TimeSpan::Seconds(59));
    EXPECT_TRUE(EventManager::IsActive());
    Clock::Advance(TimeSpan::Seconds(1));
    EXPECT_FALSE(EventManager::IsActive());
}

TEST(TownEvent, GivesEachRewardOnce) {
    LoadScene("Start");
    const int dish = 43;
    EventManager::mstEvent = Dishes(dish);
    // Two rewards need the same 3 dishes and must come together. The last one is for a ranking
    // place: its value of 1 isn't a number of dishes, and its volume of 7 must turn up in none of
    // the sums below.
    EventManager::mstEvent->rewardList = {Coins(1, 0, 1), Coins(2, 3, 10), Coins(3, 3, 100), Coins(4, 10, 1000),
                                          {.type = MstEvent::Ranking, .data_id = 5, .value = 1, .reward_category = 1, .reward_volume = 7}};
    const struct {
        const char* what;
        int dish, volume, coins;
        const char* received;
    } steps[] = {{"nothing yet but what is free", dish, 0, 1, "1_1"},
                 {"another dish", 21, 5, 0, "1_1"},
                 {"two", dish, 2, 0, "1_1"},
                 {"the third, and two rewards", dish, 1, 110, "1_1,2_1,3_1"},
                 {"more than enough", dish, 50, 1000, "1_1,2_1,3_1,4_1"},
                 {"no more", dish, 50, 0, "1_1,2_1,3_1,4_1"}};
    // The count goes 0, 0, 2, 3, 53, 103. The five of another dish add nothing; the third right
    // one brings 10 and 100 at once, hence 110.
    for (const auto& step : steps) {
        SCOPED_TRACE(step.what);
        EventManager::AddProgress(nullptr, step.dish, step.volume);
        const int before = SaveData::instance->data.coinNum;
        EventManager::ReceiveRewards();
        // Asked again at once, before the sum is taken, so a reward given twice would show in the
        // coins as well.
        EXPECT_TRUE(EventManager::ReceiveRewards().empty());
        EXPECT_EQ(SaveData::instance->data.coinNum - before, step.coins);
        // The record has one entry for each reward given, with its id at the end, and by it a
        // reward is known as received.
        EXPECT_EQ(EventManager::GetEventData()->getInfo(), step.received);
    }
    // Three days on it is noon of the fourth of May, a day past the end. The count stays at 3 + 50
    // + 50 = 103.
    Clock::Advance(TimeSpan::Days(3));                 // its end: dishes count no more
    EventManager::AddProgress(nullptr, dish, 5);
    EXPECT_EQ(EventManager::GetEventData()->count(), 103);
}

TEST(TownEvent, AKitchensDishesCountAndMayBringTheMachine) {
    Home home;
    SaveData& save = *SaveData::instance;
    HaveKitchen();
    constexpr int dish = 21, flower = 2, none = 0, always = 100;
    EventManager::mstEvent->target_item = dish;
    // With a single entry there is nothing to draw between, and with 0 or 100 percent chance plays
    // no part in whether the machine comes. So the test needs no seed.
    EventManager::mstEvent->lotteryList = {{.weight = 1, .type = MstEventLottery::Present, .value_1 = flower, .value_2 = 5}};
    FurnitureManager& kitchen = Get<FurnitureManager>("Room/maker97_0");
    const int before = save.GetItemCityNumFromItemId(flower);
    // The round without the machine goes first, since the window that the other one opens stays
    // open.
    for (int percent : {none, always}) {
        EventManager::mstEvent->lottery_percent = percent;
        HandOver(kitchen, dish);
        EXPECT_EQ(Find("Machine/Turn/Frame").active(), percent == always);
    }
    // Two hand-overs of three dishes each. The count beside it goes up by one for each hand-over,
    // whatever the number of dishes.
    EXPECT_EQ(EventManager::GetEventData()->count(), 6);
    EXPECT_EQ(save.data.eventVisitorCollectCount, 2);

    EXPECT_EQ(save.GetItemCityNumFromItemId(flower), before) << "nobody has turned the knob yet";
    Tap("Machine/Turn/Frame/Content/Ok");
    Steps(60);
    Tap("Machine/Turn/Frame/Close");
    EXPECT_TRUE(Find("Machine/Turn/Frame").active()) << "who shuts it now would never see what it brings";
    // The present is booked in the course of the turn, so the steps after it must be enough for
    // the whole animation before the flowers are counted.
    Get<EventGacha>("Event/Machine").StartGachaAnimation();
    Steps(400);
    EXPECT_EQ(save.GetItemCityNumFromItemId(flower) - before, 5);
    EXPECT_TRUE(Find("Machine/Present/Frame").active());
}

// A turn that is due, then what it brought: each waits in the player's record, whatever happens to the game.
TEST(TownEvent, WhatTheMachineOwesComesOnce) {
    Home home;
    HaveKitchen();
    constexpr int dish = 21;
    // Has to be called again after each GoHome, because a new start brings the event as the server
    // has it, without the terms of this test.
    const auto ask = [] {                                  // what the server says after each start
        EventManager::mstEvent->target_item = dish;
        EventManager::mstEvent->lotteryList = {{.weight = 1, .type = MstEventLottery::Cooking, .value_1 = 4}};
        EventManager::mstEvent->lottery_percent = 100;
    };
    ask();
    HandOver(Get<FurnitureManager>("Room/maker97_0"), dish);
    ASSERT_TRUE(Find("Machine/Turn/Frame").active());
    GoHome();                                              // the game was ended before the knob was turned
    // No dish was handed over since the start, so this window can only come from the record.
    WaitUntil([] { return Find("Machine/Turn/Frame").active(); }, "the machine");
    ask();
    Steps(60);
    Tap("Machine/Turn/Frame/Content/Ok");
    WaitUntil([] { return Find("Order/Frame").active(); }, "the order");
    Steps(60);
    Tap("Order/Frame/Content/No");                        // there are no flowers for it
    Steps(60);
    // Starts the game anew and tells whether the order is on the screen. The 300 steps leave it
    // time to appear, so a false means that it doesn't come and not that it is late.
    const auto comeHome = [&ask] {
        GoHome();
        ask();
        Steps(300);
        EXPECT_FALSE(Find("Machine/Turn/Frame").active()) << "it was turned";
        return Find("Order/Frame").active();
    };
    // Without flowers the order can't be carried out, so it isn't shown. It is still owed, though:
    // the No above didn't settle it, as the next start with flowers proves.
    EXPECT_FALSE(comeHome());
    for (const Mst_Item& flower : SaveData::instance->mstItemList) {
        SaveData::instance->AddItemCityFromItemId(flower.id, 50, false);
    }
    EXPECT_TRUE(comeHome());
    Tap("Order/Frame/Content/Yes");                       // the stove is lit, and the game killed
    // HandOver had put a 3 here, so the 4 can't be left over from before: it came with the order.
    EXPECT_EQ(Get<FurnitureManager>("Room/maker97_0").buildingItem->catIdentityNo, 4);
    EXPECT_FALSE(comeHome());
    // Looked up once more, because the home has been built anew since the last time.
    FurnitureManager& kitchen = Get<FurnitureManager>("Room/maker97_0");
    // The stove is emptied to rule out that the order was merely held back by a busy kitchen. With
    // a free stove and flowers in store it still may not come again.
    kitchen.buildingItem->createNo = 0;
    kitchen.buildingItem->restTime = 0;
    EXPECT_FALSE(comeHome());
}

TEST(TownEvent, ANoToTheMachinesDishesIsAnAnswer) {
    Home home;
    HaveKitchen();
    // The flowers are there before the order comes, so here the player could accept it. That makes
    // the No an answer, unlike the one in the test above.
    for (const Mst_Item& flower : SaveData::instance->mstItemList) {
        SaveData::instance->AddItemCityFromItemId(flower.id, 50, false);
    }
    constexpr int dish = 21;
    EventManager::mstEvent->target_item = dish;
    EventManager::mstEvent->lotteryList = {{.weight = 1, .type = MstEventLottery::Cooking, .value_1 = 4}};
    EventManager::mstEvent->lottery_percent = 100;
    HandOver(Get<FurnitureManager>("Room/maker97_0"), dish);
    Steps(60);
    Tap("Machine/Turn/Frame/Content/Ok");
    WaitUntil([] { return Find("Order/Frame").active(); }, "the order");
    Steps(60);
    // The back key counts as a No, just as the button does.
    Press(Key::Back);
    GoHome();
    Steps(300);
    EXPECT_FALSE(Find("Order/Frame").active());
}

TEST(TownEvent, AGuestIsServedOnceAlsoWhenItHasToGoMeanwhile) {
    Home home;
    home.SignIn();
    SaveData& save = *SaveData::instance;
    EventVisitor& guests = Get<EventVisitor>("Event/Guest");
    WaitUntil([] { return EventManager::IsActive(); }, "the event");
    const int dish = EventManager::mstEvent->target_item = 21;         // one that this game knows without its server
    save.AddItemCityFromItemId(dish, 2, true);
    save.data.eventVisitorOccurrenceNum = 2;
    guests.Delivered();
    guests.Delivered();                                // two dishes are too few for a guest
    Steps(30);
    EXPECT_TRUE(home.server.requests("/Event/CreateEventVisitor").empty());
    // Now there are 2 + 8 = 10 dishes in store, and the next delivery brings the guest that the
    // first two could not.
    save.AddItemCityFromItemId(dish, 8, true);
    guests.Delivered();
    WaitUntil([] { return EventVisitor::Present(); }, "a guest");
    // Noted while the guest is here; it is needed for the sum after the guest has gone.
    const int wish = save.data.eventVisitorNeedNum;
    ASSERT_GT(wish, 0);
    Steps(2);
    Tap("Room/Event guest/Says");
    EXPECT_TRUE(guests.visitorWindow->openFlag());
    Steps(30);

    guests.ClickRespond();
    // The second click comes before any answer. It may neither send another request nor take the
    // dishes again.
    guests.ClickRespond();
    save.MinusEventVisitor(600);                       // its time is over before the answer is here
    EXPECT_FALSE(EventVisitor::Present());
    Steps(120);
    // The wish is paid once, and paid although the guest left before the answer came. The player
    // gets the window about it all the same.
    EXPECT_EQ(save.GetItemCityNumFromItemId(dish), 10 - wish);
    EXPECT_EQ(home.server.requests("/Event/FinishEventVisitor").size(), 1u);
    EXPECT_TRUE(Find("Guest/Served/Frame").active());
}

TEST(TownEvent, AGuestWhomThisGameDoesNotKnowComesAsAnotherCat) {
    Home home;
    home.SignIn();
    WaitUntil([] { return EventManager::IsActive(); }, "the event");
    SaveData& save = *SaveData::instance;
    // The assignment inside the call makes 21 the event's dish and puts nine of the same into the
    // store.
    save.AddItemCityFromItemId(EventManager::mstEvent->target_item = 21, 9, true);
    save.data.eventVisitorOccurrenceNum = 1;
    // A fixed answer takes the place of the server's own, so that the guest is one of the test's
    // choosing.
    home.server.Answer("/Event/CreateEventVisitor", R"({"eof": true, "error": "", "valueList": [1, 5, 2, 20, 2147483647, 1]})");
    Get<EventVisitor>("Event/Guest").Delivered();
    WaitUntil([] { return EventVisitor::Present(); }, "a guest");
    Steps(30);
    // The cat must be replaced in the saved data itself and not just on the screen, since the id
    // found there is looked up again.
    EXPECT_TRUE(save.GetMstCat(save.data.eventVisitorCatId));
}

TEST(TownEvent, ShowsWhatEachRangeOfPlacesBringsWhateverTheServersOrder) {
    Home home;
    WaitUntil([] { return EventManager::IsActive(); }, "the event");
    std::vector<MstEventReward>& rewards = EventManager::mstEvent->rewardList;
    rewards.clear();
    // Each number is the last place that still gets the reward. They are neither sorted nor
    // unique, so the window has to sort them and put the two tens into one row.
    for (int last : {10, 1, 10, 100}) {
        rewards.push_back({.type = MstEvent::Ranking, .data_id = int(rewards.size()), .value = last, .reward_category = int(RewardCategory::Coin),
                           .reward_volume = last});
    }
    // The second of the tens becomes diamonds, so that the two rewards in that row have different
    // texts.
    rewards[2].reward_category = int(RewardCategory::Diamond);
    EventTopWindow& windows = Get<EventTopWindow>("Event");
    windows.OpenReward();
    windows.ClickRewardTab("2");
    std::vector<std::string> ranges;
    std::vector<Link<SceneObject>> rows = Get<RecycledRows>("Presents/Frame/Content/Places").rows();
    // The order in rows() isn't that on the screen, so the rows are sorted from the top down.
    std::ranges::sort(rows, std::greater{}, [](const Link<SceneObject>& row) { return row->localPosition().y; });
    for (const Link<SceneObject>& row : rows) {
        ranges.push_back(row->Find("Need")->GetComponent<Label>()->text());
    }
    // A range begins one behind the last place of the range before: 1, 10 and 100 give 1 to 1, 2
    // to 10 and 11 to 100. Four rewards make three rows.
    EXPECT_EQ(ranges, (std::vector<std::string>{"1st\n～\n1st", "2nd\n～\n10th", "11th\n～\n100th"}));

    // This is the row for the places up to 10, the one with two rewards, which it shows by turns
    // in the same label. After one turn the text has changed, after two it is the first again.
    const Label& both = *rows[1]->Find("Text")->GetComponent<Label>();
    const std::string first = both.text();
    Steps(190);                                        // the other one has its turn
    EXPECT_NE(both.text(), first);
    Steps(190);
    EXPECT_EQ(both.text(), first);
}

TEST(TownEvent, GoesByTheServersClockAndWhatThePhonesHasGoneOnSince) {
    // The phone is eight hours ahead of the server when the time is told. What counts is how far
    // the phone's clock has moved since: 5 minutes give 10:05, and 65 give 11:05.
    HoldClock(DateTime(2024, 5, 1, 18));
    EventManager::Now(DateTime(2024, 5, 1, 10));
    HoldClock(DateTime(2024, 5, 1, 18, 5));
    EXPECT_EQ(EventManager::Now().Text("HH:mm"), "10:05");
    HoldClock(DateTime(2024, 5, 1, 19, 5));            // somebody has set it
    EXPECT_EQ(EventManager::Now().Text("HH:mm"), "11:05");
}

TEST(TownEvent, EndsAlsoWhileItsWindowIsOpen) {
    Home home;
    WaitUntil([] { return EventManager::IsActive(); }, "the event");
    SaveData::instance->data.eventTutorialId = EventManager::mstEvent->id;
    SaveData::instance->data.eventTutorialPhase = 1;
    EventManager::mstEvent->versionList.clear();       // this home came without a delivery
    Get<EventTopWindow>("Event").OpenEventTop();
    Steps(30);
    const SceneObject &running = Find("Event/Top/Frame/Content/Running"), &over = Find("Event/Top/Frame/Content/Over");
    EXPECT_TRUE(running.active());
    // Now is set to the very end, which no longer belongs to the event. The window is open already
    // and must notice by itself within two steps.
    EventManager::Now(EventManager::mstEvent->EndDatetime());
    Steps(2);
    EXPECT_FALSE(running.active());
    EXPECT_TRUE(over.active());
}
