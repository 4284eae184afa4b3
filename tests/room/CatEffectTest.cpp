// The window of sparkles that cats wear.
#include "Home.h"

#include "app/MessageWindow.h"
#include "app/SceneManager2.h"
#include "data/Global.h"
#include "data/SaveData.h"
#include "room/CatEffectWindow.h"
#include "server/Ask.h"
#include "shop/BuyDiamondWindow.h"

namespace {
// Each test starts with a fresh home of three cats and its own save data.
struct Sparkles : testing::Test {
    Home home{3};
    SaveData& save = *SaveData::instance;
    const std::string content = "Sparkles/Frame/Content/";
    void Open() {
        Get<CatEffectWindow>("Sparkles").OpenInRoom();
        Steps(60);
    }
    // Lists the cat of each owned copy of the sparkles, with 0 for a copy that nobody wears. An
    // empty text therefore means that none is owned, while "0 2 " means one free copy and one on
    // cat 2.
    std::string Wearers(int effect) {
        std::string wearers;
        for (const CatEffectRow& row : save.oRMAccess->List<CatEffectRow>()) {
            if (row.id == effect) {
                wearers += std::to_string(row.catNo) + " ";
            }
        }
        return wearers;
    }
    // The cat has to be chosen first, because the click on the sparkles applies to the chosen one.
    void Wear(int cat, int effect) {
        Tap(content + "Cats/Grid/Cat" + std::to_string(cat));
        Get<CatEffectWindow>("Sparkles").ClickEffectItem(effect);
        Steps(30);
    }
};
}

TEST_F(Sparkles, ACatWearsOneAndACopyHasOneWearer) {
    BuyDiamondWindow::GetItem(RewardCategory::CatEffect, 1, 1);
    BuyDiamondWindow::GetItem(RewardCategory::CatEffect, 2, 1);
    save.oRMAccess->Insert(CatRow{.id = 4, .room = int(UserItemUse::Sell)});
    Open();
    EXPECT_THROW(Find(content + "Cats/Grid/Cat4"), DriverError);         // it has left
    Tap(content + "Tabs/Mine");
    Steps(30);
    Wear(2, 1);
    EXPECT_EQ(Wearers(1), "2 ");
    EXPECT_EQ(Home::Cat(2).effectId, 1);
    // The only copy is on cat 2. Cat 3 gets a message, and the copy stays where it was.
    Wear(3, 1);
    EXPECT_TRUE(Get<MessageWindow>("Sparkles/Error").openFlag());
    EXPECT_EQ(Wearers(1), "2 ");
    Tap("Sparkles/Error/Frame/Content/Ok");
    Steps(30);
    // Changing to the second kind frees the first: "0 " from kind 1 and "2 " from kind 2.
    Wear(2, 2);
    EXPECT_EQ(Wearers(1) + Wearers(2), "0 2 ");
    // A click on what the cat already wears takes it off. The copy stays owned.
    Wear(2, 2);
    EXPECT_EQ(Wearers(2), "0 ");
    EXPECT_EQ(Home::Cat(2).effectId, 0);
}

TEST_F(Sparkles, AreOfferedBesideTheFriendPointsOfNow) {
    home.SignIn();
    SceneManager2::To("Cage");
    WaitForScene("Cage");
    Steps(120);
    // The stamp goes out after the room has loaded, so the window must not show a number
    // remembered from then.
    served::Reply(home.server, "/Friend/SendStamp3", {{"deviceId", Global::deviceId}, {"friendId", "1"}, {"stampId", "1"}});
    Open();
    EXPECT_EQ(Show(content + "Friend points/Number", "text"), "5");
}

TEST_F(Sparkles, AreSoldOnceForWhatTheyCost) {
    home.SignIn();
    save.mst_cat_effectList.emplace_back().id = 1;       // as the delivery brings it
    // The price is 1000, so 200 coins remain.
    save.data.coinNum = 1200;
    Open();
    Get<CatEffectWindow>("Sparkles").ClickEffectItem(1);
    Steps(60);
    // The failed answer leaves the purchase open: the coins are set aside, but no sparkles have
    // arrived.
    home.server.Disturb("/Friend/BuyCatEffect", {.status = 500});
    Tap("Sparkles/Buy/Frame/Content/Price");
    Steps(60);
    EXPECT_EQ(save.data.coinNum, 200) << "the price lies aside until the server has said something";
    EXPECT_EQ(Wearers(1), "");
    home.server.Mend();
    // The second try uses the price already set aside. The coins stay at 200, which would not pay
    // for another.
    Tap("Sparkles/Buy/Frame/Content/Price");
    Steps(90);
    EXPECT_EQ(save.data.coinNum, 200);
    EXPECT_EQ(Wearers(1), "0 ");
    EXPECT_FALSE(Get<MessageWindow>("Sparkles/Buy").openFlag());
}
