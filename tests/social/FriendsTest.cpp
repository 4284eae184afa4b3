// The friends' window and the stamps, played against the stand-in server.
#include "room/Home.h"

#include "app/MessageWindow.h"
#include "data/Global.h"
#include "data/SaveData.h"
#include "net/UserStatus.h"
#include "server/Ask.h"
#include "social/FriendManager.h"
#include "social/PopularityFloorItem.h"
#include "social/PostManager.h"
#include "social/StampListItem.h"
#include "social/StampShopWindow.h"

namespace {
// A player of level 3 whom the server knows, and another one on the same server.
struct Neighbourhood : Home {
    explicit Neighbourhood(int exp = 100000) : other(server, "Tora") {
        UserStatus::LoadUserStatus();
        WaitUntil([] { return !Global::deviceId.empty(); }, "an identity");
        SaveData::instance->data.trainingExp = exp;
    }
    // The rows that a list shows.
    static std::vector<std::string> Names(const std::string& list) {
        std::vector<std::string> names;
        for (SceneObject* row : Find("Friends/Window/Frame/Content/" + list + "/List/Rows").children()) {
            if (row->active()) {
                names.push_back(Show(row->Path() + "/Name", "text"));
            }
        }
        return names;
    }
    static void Open() {
        Get<FriendManager>("Friends").OpenFriendWindow();
        Settle();
        if (Find("Stamp reward/Frame").active()) {
            Tap("Stamp reward/Frame/Content/Ok");
            Settle();
        }
    }
    static void Settle() { Steps(60); }
    served::Caller other;
};
}

TEST(Friends, AreForPlayersOfLevelThree) {
    Neighbourhood home(0);
    Neighbourhood::Open();
    EXPECT_TRUE(Find("Too early/Frame").active());
    EXPECT_FALSE(Find("Friends/Window/Frame").active());
}

TEST(Friends, AreFoundAddedAndLeft) {
    Neighbourhood home;
    Neighbourhood::Open();
    EXPECT_TRUE(Neighbourhood::Names("My friends").empty());
    Tap("Tabs/Find");
    Neighbourhood::Settle();
    EXPECT_EQ(Neighbourhood::Names("Find").at(0), "Tora");           // newcomers first
    Tap("Find/Field");
    Type("ROSA\n");
    Neighbourhood::Settle();
    ASSERT_EQ(Neighbourhood::Names("Find"), std::vector<std::string>{"Rosa"});
    Tap("Find/List/Rows/Row/Add");
    Neighbourhood::Settle();
    EXPECT_EQ(home.server.requests("/Friend/AddFriend2").at(0)["otherOS"], "1");     // she has another kind of phone
    Tap("Tabs/My friends");
    Neighbourhood::Settle();
    ASSERT_EQ(Neighbourhood::Names("My friends"), std::vector<std::string>{"Rosa"});
    Expect("My friends/Count", "text", "1 / 30");
    Tap("My friends/List/Rows/Row/Delete");
    Neighbourhood::Settle();
    Tap("Remove/Frame/Content/Yes");
    Neighbourhood::Settle();
    EXPECT_TRUE(Neighbourhood::Names("My friends").empty());
    Expect("My friends/Count", "text", "0 / 30");
}

TEST(Friends, SeeWhatThePlayerDoesForThem) {
    Neighbourhood home;
    Neighbourhood::Open();
    Tap("Tabs/Find");
    Neighbourhood::Settle();
    Tap("Find/List/Rows/Row/Visit first");
    WaitUntil([] { return PostManager::Visiting() && !PostManager::VisitOperation; }, "the visit");
    WaitForScene("Cage");
    Steps(120);
    Expect("Header/Name", "text", "Tora's home");
    Tap("Tiles/Add");
    Neighbourhood::Settle();
    EXPECT_FALSE(Find("Tiles/Add").active());

    Tap("Tiles/Vote");
    Neighbourhood::Settle();
    Tap("Arrow/Sign");
    Neighbourhood::Settle();
    Tap("Choice/Frame/Content/Ok");
    Neighbourhood::Settle();
    Tap("Voted/Frame/Content/Ok");
    Neighbourhood::Settle();
    EXPECT_FALSE(Find("Tiles/Vote").active());

    Tap("Tiles/Stamp");
    Neighbourhood::Settle();
    Expect("Letter/To", "text", "To Tora");
    Tap("Send/Frame/Content/Ok");
    Neighbourhood::Settle();
    Tap("Sent/Frame/Content/Ok");
    Neighbourhood::Settle();
    EXPECT_FALSE(Find("Tiles/Stamp").active());

    EXPECT_EQ(home.other("/Friend/GetStampData2")["stampData"][0]["stampId"], 1);
    EXPECT_EQ(home.other("/Friend/GetVoteData")["voteFloor"][0]["floorId"], 1);

    Tap("Tiles/Back");                           // … and the list is where it was
    WaitUntil([] { return !PostManager::Visiting(); }, "the way home");
    WaitForScene("Cage");
    Steps(180);
    EXPECT_TRUE(Find("Content/Find").activeInHierarchy());
}

TEST(Friends, StampsTellTheirAge) {
    const struct {
        TimeSpan age;
        const char* text;
    } cases[] = {
        {TimeSpan::Seconds(-90), "1 min ago"}, {TimeSpan::Seconds(30), "1 min ago"}, {TimeSpan::Minutes(59), "59 min ago"},
        {TimeSpan::Hours(3), "3 h ago"},       {TimeSpan::Days(98.5), "98 days ago"}, {TimeSpan::Days(99), "Over 99 days ago"},
        {TimeSpan::Days(400), "Over 99 days ago"},
    };
    LoadScene("Start");
    for (const auto& [age, text] : cases) {
        EXPECT_EQ(StampListItem::Age(age), text);
    }
}

TEST(Friends, VotesMakeRanks) {
    const VoteFloorJson votes{{{2, 10}, {4, 10}, {1, 5}, {3, 0}}};
    EXPECT_EQ(votes.Ranks({1, 2, 3, 4}, {1, 2, 3, 4}), (std::vector{2, 1, 0, 1}));
    EXPECT_EQ(votes.Ranks({1, 2, 3, 4}, {1, 2, 3}), (std::vector{0, 1, 0, 0}));          // few rooms: one place
    EXPECT_EQ((VoteFloorJson{{{5, 3}}}.Ranks({1, 2}, {1, 2})), (std::vector{0, 0}));
}

TEST(StampShop, SellsEachStampOnce) {
    Neighbourhood home;
    SaveData& save = *SaveData::instance;
    save.data.coinNum = 650;
    const auto shop = [] {
        std::vector<int> bought;
        for (const StampDto& stamp : StampShopWindow::GetSendable()) {
            bought.push_back(stamp.id);
        }
        return bought;
    };
    StampShopWindow& window = Get<StampShopWindow>("Stamp shop");
    window.Open();
    Neighbourhood::Settle();
    EXPECT_EQ(shop(), (std::vector{1, 2, 3, 4}));
    const auto buy = [&](int offer) {
        window.ClickStampItem(offer);
        Neighbourhood::Settle();
        window.ClickBuyButton();
        window.ClickBuyButton();
        Neighbourhood::Settle();
    };
    buy(1);                                      // 300 coins
    EXPECT_EQ(shop(), (std::vector{1, 2, 3, 4, 5}));
    EXPECT_EQ(save.data.coinNum, 350);
    buy(1);                                      // the server refuses a second one
    EXPECT_EQ(save.data.coinNum, 350);
    EXPECT_TRUE(Find("Stamp shop/Refused/Frame").active());
    Tap("Stamp shop/Refused/Frame/Content/Ok");
    Neighbourhood::Settle();
    buy(3);                                      // 500 coins: too poor, so nobody is asked
    EXPECT_EQ(home.server.requests("/Friend/BuyStampShop").size(), 2u);
    EXPECT_EQ(save.data.coinNum, 350);
}
