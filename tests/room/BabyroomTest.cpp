// The room where kittens are raised, from the door at home to the grown cat.
#include "Home.h"

#include "app/MessageWindow.h"
#include "app/SceneManager2.h"
#include "data/SaveData.h"
#include "engine/Request.h"
#include "room/BabyroomManager.h"
#include "shop/BuyDiamondWindow.h"

namespace {
void Ready(const char* scene) {
    WaitForScene(scene);
    WaitUntil([] { return !SceneManager2::instance->isChanging(); }, "the clear room");
    Steps(40);
}
// Cares for the kitten in one way, and lets it sleep afterwards.
void CareFor(const std::string& way) {
    PlayerRecord& player = SaveData::instance->data;
    Tap("Bar/Choice/" + way);
    Steps(40);
    Tap("Care question/Frame/Content/Yes");
    Steps(40);
    EXPECT_NE(player.babyCareType, 0);
    EXPECT_FALSE(Find("Bar/Busy/Finish").active());
    player.babyRestTime = 0.01f;
    Steps(5);
    Tap(way == "Bath" ? "Room/Flag" : "Bar/Busy/Finish");
    Steps(40);
    EXPECT_EQ(player.babyCareType, 0);
    player.babyRestTime = 0;
    Steps(5);
}
}

TEST(Babyroom, AKittenGrowsUpAndTheNextOneComes) {
    Home home;
    home.SignIn();
    SaveData& save = *SaveData::instance;
    save.oRMAccess->Insert(CatRow{.id = 4});
    save.oRMAccess->Insert(CatRow{.id = 4, .identityNo = 2, .form = 2});         // was born to a pair, and not raised there
    home.server.Disturb("/Babyroom/StartNewBaby", {.status = 500});
    Invoke("Life/Baby room", "Enter");
    WaitUntil([&] { return !home.server.requests("/Babyroom/StartNewBaby").empty(); }, "the question");
    Steps(60);
    EXPECT_EQ(World::activeScene(), "Cage");     // it can be asked again
    home.server.Mend();
    Invoke("Life/Baby room", "Enter");
    Ready("Babyroom");
    ASSERT_EQ(save.data.babyId, 1);
    BuyDiamondWindow::GetItem(RewardCategory::Cat, 1, 1);                        // meanwhile an event brings another grown one

    const int needed = std::ranges::find(BabyroomManager::BabyCareList, 1, &BabyroomManager::BabyCare::id)->count;
    const char* ways[] = {"Nap", "Walk", "Bath", "Play", "Eat"};
    for (int i = 0; i < needed; i++) {
        if (i == 1) {                            // it goes on where it was
            SceneManager2::To("Cage");
            Ready("Cage");
            Invoke("Life/Baby room", "Enter");
            Ready("Babyroom");
        }
        EXPECT_EQ(save.data.babyCareCount, i);
        if (i == needed - 1) {
            home.server.Disturb("/Babyroom/FinishBabyCare", {.status = 500});
        }
        CareFor(ways[i % 5]);
    }
    WaitUntilShown("Trouble/Frame");             // asked again the next time
    home.server.Mend();
    SceneManager2::To("Cage");
    Ready("Cage");
    Request::delay(300);
    Invoke("Life/Baby room", "Enter");
    Ready("Babyroom");
    Invoke("Baby room", "OpenList");             // before the answer is there
    Steps(400);
    EXPECT_FALSE(Find("Grown/Frame").active());
    Request::delay(0);
    Get<MessageWindow>("List").CloseWhenOpened();
    WaitUntilShown("Grown/Frame");
    Steps(40);
    Tap("Grown/Frame/Content/Small");
    Ready("Cage");
    const auto grown = save.oRMAccess->Find<CatRow>(1, 1);
    ASSERT_TRUE(grown);
    std::vector<int> copies;
    for (const CatRow& cat : save.oRMAccess->List<CatRow>()) {
        if (cat.id == 1) {
            copies.push_back(cat.identityNo);
        }
    }
    EXPECT_EQ(copies, std::vector({0, 1, 2}));
    EXPECT_EQ(grown->form, 2);
    EXPECT_EQ(save.data.babyId, 0);
    EXPECT_TRUE(Find("Cats/Frame").active());    // who is new here?

    Invoke("Life/Baby room", "Enter");
    Ready("Babyroom");
    Tap("List/Frame/Content/Cards/Grid/Cat1");   // one was raised already
    Steps(40);
    EXPECT_FALSE(Find("Next question/Frame").active());
    const auto choose = [](const std::string& cat = "Cat4") {
        Tap("List/Frame/Content/Cards/Grid/" + cat);
        Steps(40);
        Tap("Next question/Frame/Content/Yes");
        Steps(60);
    };
    home.server.Disturb("/Babyroom/StartNewBaby", {.status = 500});
    choose();
    EXPECT_EQ(save.data.babyId, 0);
    home.server.Mend();
    Tap("Trouble/Frame/Content/Ok");
    Steps(40);
    save.oRMAccess->Insert(CatRow{.id = 5});
    SceneManager2::To("Babyroom");
    Ready("Babyroom");
    Request::delay(200);
    choose("Cat5");
    Press(Key::Back);                            // nothing comes: rather another one
    choose();
    Request::delay(0);
    WaitUntil([&] { return save.data.babyId == 4; }, "the next kitten");
    EXPECT_EQ(save.data.babyCount, 2);
}
