// What is paid for on the server, while its answers take their time.
#include "Neighbourhood.h"

#include "engine/Button.h"
#include "engine/Request.h"
#include "room/CatEffectWindow.h"
#include "social/FriendManager.h"
#include "social/PostManager.h"
#include "social/StampShopWindow.h"

namespace {
PlayerRecord& Player() { return SaveData::instance->data; }

// Two things for which there is enough only once.
struct Purchase {
    const char* what;
    const char* url;
    std::string window, button;
    void (*choose)(bool second);
    int (*have)();
    int coins = 0;
};
const Purchase kPurchases[] = {
    {"stamps for 300 and for 800 of 800 coins", "/Friend/BuyStampShop", "Stamp shop/Buy", "Price",
     [](bool second) { Get<StampShopWindow>("Stamp shop").ClickStampItem(second ? 5 : 1); },
     [] { return int(StampShopWindow::GetSendable().size()); }, 800},
    {"sparkles for 1000 and for 1500 of 1500 coins", "/Friend/BuyCatEffect", "Sparkles/Buy", "Price",
     [](bool second) { Get<CatEffectWindow>("Sparkles").ClickEffectItem(second ? 2 : 1); },
     [] { return int(SaveData::instance->oRMAccess->List<CatEffectRow>().size()); }, 1500},
    {"a hammer for 40 and a heart for 20 of 50 points", "/Friend/BuyFriendShop", "Friends/Buy", "Price",
     [](bool second) {
         Get<FriendManager>("Friends").OpenConfirmation(second ? FriendShopDto{.id = 2, .category = int(RewardCategory::LifeUp), .buyPrice = 20, .volume = 1}
                                                               : FriendShopDto{.id = 3, .category = int(RewardCategory::Hammer), .buyPrice = 40, .volume = 1});
     },
     [] { return Player().hammerPoint; }}};

// 50 friend points.
void EarnPoints(const Neighbourhood& home, const std::string& way) {
    for (int neighbour = 1; neighbour <= 10; neighbour++) {
        served::Ask(home.server.address() + "/Friend/" + way,
                    {{"deviceId", Global::deviceId}, {"friendId", std::to_string(neighbour)}, {"floorId", "1"}, {"stampId", "1"}});
    }
}
}

TEST(Purchases, WaitForTheAnswerToTheLast) {
    Neighbourhood home;
    SaveData& save = *SaveData::instance;
    EarnPoints(home, "VoteFloor2");
    for (const int id : {1, 2}) {
        save.mst_cat_effectList.emplace_back().id = id;        // as the delivery brings it
    }
    Get<StampShopWindow>("Stamp shop").Open();
    Get<CatEffectWindow>("Sparkles").OpenInRoom();
    Neighbourhood::Settle();
    Neighbourhood::CloseAll();
    for (const Purchase& purchase : kPurchases) {
        SCOPED_TRACE(purchase.what);
        Player().coinNum = purchase.coins;
        const int before = purchase.have();
        const std::string button = purchase.window + "/Frame/Content/" + purchase.button;
        home.server.Disturb(purchase.url, {.never = true});
        Request::slow(true);
        purchase.choose(false);
        Neighbourhood::Settle();
        Neighbourhood::Press(button);
        if (Find(purchase.window + "/Frame").active()) {       // who is tired of waiting may leave
            Press(Key::Back);
            Neighbourhood::Settle();
        }
        purchase.choose(true);
        Neighbourhood::Settle();
        EXPECT_FALSE(Get<Button>(button).usable());
        Neighbourhood::Press(button);
        Request::slow(false);
        home.server.Mend();
        Neighbourhood::Settle();
        EXPECT_EQ(purchase.have(), before + 1);
        EXPECT_TRUE(Find(purchase.window + "/Frame").active()) << "it asks about the other one";
        EXPECT_TRUE(Get<Button>(button).usable());
        Neighbourhood::Press(button);                          // … for which there isn't enough any more
        EXPECT_EQ(purchase.have(), before + 1);
        Neighbourhood::CloseAll();
    }
}

TEST(Purchases, PromiseAFlowerToOneFriend) {
    Neighbourhood home;
    SaveData& save = *SaveData::instance;
    home.other("/Post/InsertRequest", {{"mstId", "1"}, {"slotId", "1"}});
    home.other("/Post/InsertRequest", {{"mstId", "1"}, {"slotId", "2"}});
    save.AddItemCityFromItemId(1, 1 - save.GetItemCityNumFromItemId(1), true);
    const auto choose = [](int friendsWish) {
        Neighbourhood::CloseAll();
        Get<PostManager>("PostManager").CheckReceiveRequest({.requestId = friendsWish, .mstId = 1});
        Neighbourhood::Settle();
        return Find("Give away/Frame").active();
    };
    home.server.Disturb("*", {.cut = true});
    EXPECT_TRUE(choose(1));
    Neighbourhood::Press("Give away/Frame/Content/Ok");
    EXPECT_FALSE(choose(2)) << "there is none left for this one";
    EXPECT_TRUE(choose(1)) << "… but it lies ready for that one";
    home.server.Mend();
    Neighbourhood::Press("Give away/Frame/Content/Ok");
    EXPECT_EQ(Player().supportNum, 1);
    EXPECT_EQ(save.GetItemCityNumFromItemId(1), 0);
}

// An answer that was lost comes at the next tap, and tells of the moment of the first one.
TEST(Purchases, ToldLateAreNoNews) {
    Neighbourhood home;
    FriendManager& friends = Get<FriendManager>("Friends");
    const auto choose = [&](int id, RewardCategory category, int price) {
        friends.OpenConfirmation({.id = id, .category = int(category), .buyPrice = price, .volume = 1});
        Neighbourhood::Settle();
    };
    const auto buy = [] { Neighbourhood::Press("Friends/Buy/Frame/Content/Price"); };
    const auto lose = [&](const std::function<void()>& ask) {
        home.server.Disturb("*", {.cut = true});
        ask();
        Neighbourhood::Settle();
        home.server.Mend();
    };
    PostManager& post = Get<PostManager>("PostManager");
    post.Click();                                // from now on the server is known to know numbers
    Neighbourhood::Settle();
    Neighbourhood::CloseAll();
    EarnPoints(home, "VoteFloor2");
    friends.OpenFriendShop();
    Neighbourhood::Settle();
    choose(3, RewardCategory::Hammer, 40);
    lose(buy);                                   // 10 points are left,
    choose(1, RewardCategory::Coin, 10);
    buy();                                       // … and none
    choose(3, RewardCategory::Hammer, 40);
    buy();
    EXPECT_EQ(Player().hammerPoint, 1);
    Expect("Points left/Number", "text", "0");

    choose(3, RewardCategory::Hammer, 40);
    lose(buy);                                   // there aren't enough points
    EarnPoints(home, "SendStamp3");              // … but now
    buy();
    EXPECT_EQ(Player().hammerPoint, 2);
    EXPECT_FALSE(Find("Friends/Refused/Frame").active());
    Neighbourhood::CloseAll();

    const int flowers = SaveData::instance->GetItemCityNumFromItemId(1);
    served::Ask(home.server.address() + "/Post/InsertRequest", {{"deviceId", Global::deviceId}, {"mstId", "1"}, {"slotId", "1"}});
    lose([&] { post.Click(); });                 // nothing has come yet
    Neighbourhood::CloseAll();
    served::Ask(home.server.address() + "/standin/ahead", {{"by", "1h"}});
    post.Click();
    Neighbourhood::Settle();
    EXPECT_TRUE(Find("Gifts/Frame").active());
    EXPECT_EQ(SaveData::instance->GetItemCityNumFromItemId(1), flowers + 1);
}
