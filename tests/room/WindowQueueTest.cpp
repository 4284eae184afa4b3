// Windows that open by themselves at home: one after the other, and never over what the player looks at.
#include "room/Home.h"

#include "Trials.h"
#include "app/AndroidBackButtonCustom.h"
#include "app/MessageWindow.h"
#include "app/SceneManager2.h"
#include "data/SaveData.h"
#include "engine/Panel.h"
#include "room/WindowQueue.h"
#include "shop/LoginBonus.h"
#include "social/NewsManager.h"
#include "town/CityLevelUpManager.h"
#include "town/FurnitureManager.h"
#include "town/Orders.h"

namespace {
// The window in front, which the key Back then shuts; "" when none opens any more.
std::string Next() {
    constexpr int soon = 90;
    Link<MessageWindow> front;
    for (int step = 0; step < soon && (!front || front->isAnimated()); step++) {
        Steps(1);
        front = nullptr;
        for (const Link<MessageWindow>& window : World::FindComponents<MessageWindow>()) {
            const bool shown = window->denieTouchFlag && window->openFlag() && window->GetWindowActiveInHierarchy();
            if (shown && (!front || window->GetComponent<Panel>()->queue() > front->GetComponent<Panel>()->queue())) {
                front = window;
            }
        }
    }
    const std::string name = front ? front->object().name : "";
    if (front) {
        WaitUntil([&] {
            Press(Key::Back);                        // a question to the server that is under way holds it up
            return !front->openFlag() || front->isAnimated();
        }, "the end of " + name);
    }
    return name;
}
void ComeHome() {
    SceneManager2::To("Cage");
    WaitForScene("Cage");
}
}

TEST(WindowQueue, ShowsTheNewsOfADayOneAfterTheOther) {
    Home home;
    home.SignIn();
    Trials::Stars(1, 3);
    Trials::WatchWindows();
    SaveData& save = *SaveData::instance;
    save.oRMAccess->Insert(OrderRow{.group = 1, .reward = "1000_5", .catNo = Orders::Cats().at(0).id, .kind = int(Orders::Kind::Care), .target = 1, .needed = 1, .progress = 1});
    NewsManager::InitializeOpen = false;

    ComeHome();
    EXPECT_EQ(Next(), "Wish");                   // on its board
    EXPECT_EQ(Next(), "Board");
    EXPECT_EQ(Next(), "Calendar");
    EXPECT_EQ(Next(), "Calendar");               // the festival's
    Steps(400);                                  // it tells where the gift is, and what all this is about
    EXPECT_EQ(Next(), "Window");                 // the news
    EXPECT_EQ(Next(), "");
    save.oRMAccess->DeleteUserItem(ORMAccess::CategoryType::Order);
    LoginBonus::Grant({.bonus_flg = 1, .is_renzoku = 1});
    ComeHome();
    EXPECT_EQ(Next(), "Calendar");
    Steps(400);                                  // it tells where the gift is
    EXPECT_EQ(Next(), "") << "the news come once a run";
}

TEST(WindowQueue, ANewLevelWaitsForThePlayer) {
    Home home;
    auto& levels = Get<CityLevelUpManager>("/Home level");
    Tap("Footer/Tiles/Shop");
    Steps(60);
    const int hearts = SaveData::instance->data.chancePoint = 1;
    levels.AddExp(SaveData::instance->userLevelList[2].exp, 0);
    EXPECT_GT(SaveData::instance->data.chancePoint, hearts);         // what it brings is there at once
    Steps(120);
    EXPECT_FALSE(levels.GetWindowActive());
    Press(Key::Back);
    Steps(90);
    EXPECT_TRUE(levels.GetWindowActive());
    EXPECT_TRUE(Find("/Home level/Window/Frame/Content/Gains/Stamina").activeInHierarchy());         // and no second window says so
    Press(Key::Back);
    Steps(90);
    EXPECT_EQ(Next(), "");
}

// "Go" in a wish leads to the stove that is at work already: how long it takes is what the player has come for.
TEST(WindowQueue, ASignOverAThingAtWorkIsReadInPeace) {
    Home home;
    const Link<FurnitureManager> bed = Get<FurnitureManager>("Room/building1_0");
    bed->StartCare(1, 0);
    bed->LeadTo();
    Steps(5);
    ASSERT_TRUE(Find("Work sign/Sign").active());
    WindowQueue::Open(WindowQueue::Turn::Day, *bed, [] { Get<MessageWindow>("Machine/Present").Open(); });
    Steps(240);
    EXPECT_FALSE(Find("Machine/Present/Frame").active());
    Steps(180);                                  // it goes by itself
    EXPECT_TRUE(Find("Machine/Present/Frame").active());
}

// The key comes in every step, faster than any finger: also while the home comes into view, between two windows, and while one opens.
TEST(WindowQueue, TheKeyBackLeadsOutOnlyWhenNothingComesAnyMore) {
    Home home;
    home.SignIn();
    Trials::Stars(1, 3);
    SaveData::instance->oRMAccess->Insert(OrderRow{.group = 1, .reward = "1000_5", .catNo = Orders::Cats().at(0).id, .kind = int(Orders::Kind::Care), .target = 1, .needed = 1, .progress = 1});
    LoadScene("Title");
    ComeHome();
    const Link<AndroidBackButtonCustom> key = World::FindComponent<AndroidBackButtonCustom>();
    std::vector<std::string> seen;
    std::vector<Link<MessageWindow>> open;
    while (key) {                                    // until the home has gone
        key->Execute();
        Steps(1);
        std::erase_if(open, [](const Link<MessageWindow>& window) { return !window || !window->openFlag(); });
        for (const Link<MessageWindow>& window : World::FindComponents<MessageWindow>()) {
            if (window->openFlag() && !window->isAnimated() && window->GetWindowActiveInHierarchy() && (window->denieTouchFlag || window->autoCloseTime > 0) &&
                std::ranges::find(open, window) == open.end()) {
                open.push_back(window);
                seen.push_back(window->object().name);
            }
        }
    }
    EXPECT_EQ(seen, (std::vector<std::string>{"Board", "Wish", "Calendar", "Calendar", "Explained", "Window"}));
}
