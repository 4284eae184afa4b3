// A cat from elsewhere that would like to eat, and one of the player's own that is in a hurry.
#include "room/Home.h"

#include "Trials.h"
#include "app/SceneManager2.h"
#include "data/SaveData.h"
#include "engine/Covered.h"
#include "engine/Request.h"
#include "room/CageManager.h"
#include "town/CreateFurniture.h"
#include "town/EmergencyOrderManager.h"
#include "town/FurnitureManager.h"
#include "town/OrderManager.h"
#include "town/StationaryMove.h"

namespace {
constexpr int kSoup = 21, kStew = 22, kKitchen = 97;

// A home at level 3 with one kitchen, 20 soups and a visitor that has just come. The order in the
// constructor counts: the kitchen, the soups and the server's answer must be there before the
// scene is entered, and the timer is set to zero only when the change of scenes is over.
struct Visitor : testing::Test {
    Home home;
    SaveData& save = *SaveData::instance;
    Visitor() {
        Trials::HomeLevel(3);
        save.oRMAccess->Insert(PlacedRow{.category = ORMAccess::CategoryType::Maker, .id = kKitchen, .floor = 1});
        save.SetItemCityFromItemId(kSoup, 20, true);
        home.server.Answer("/Friend/GetVisitor", R"({"friendInfo": [{"friendId": 7, "friendName": "[ff0000]Luna", "iconId": 5}]})");
        SceneManager2::To("Cage");
        WaitUntil([] { return !SceneManager2::instance->isChanging(); }, "the home");
        Find("Room/Hamster").active(false);      // nobody stands before the visitor
        Home::Cat(1).object().active(false);
        save.data.emergencyOrderInTimer = 0;     // the first one comes after a while
        Steps(60);
    }
};
}

TEST_F(Visitor, ComesAsksAndPaysForItsDinner) {
    const SaveData::Data& player = save.data;
    ASSERT_TRUE(EmergencyOrderManager::Present());
    EXPECT_EQ(player.emergencyOrderMstItemId1, kSoup);
    const int asked = player.emergencyOrderNeedNum1, pays = EmergencyOrderManager::GetCoinNum(), coins = player.coinNum, hearts = player.chancePoint;
    // Of 20 soups that makes 3 to 5.
    EXPECT_TRUE(asked >= 3 && asked <= 5);       // 15 to 25 in 100 of what there is
    // The 5 in the name is the iconId that the server has answered.
    const std::string guest = "Room/VisitorCat5/Size/Body/Turn/Picture";
    const Link<StationaryMove> held = CreateFurniture::makerList[0]->stationaryMove;
    held->SetStationary();                       // the player looks for a place
    // While a thing is being placed, a tap on the guest must neither open the wish nor end the
    // placing. CancelWork below ends it, and the same tap then opens the window.
    Tap(guest);
    Steps(40);
    EXPECT_FALSE(Find("Visitor/Wish/Frame").active());
    EXPECT_EQ(StationaryMove::NowStationaryMove, held);
    held->CancelWork();
    Tap(guest);                                  // itself, or its button
    Steps(40);
    // One soup short is enough to be refused: the other window opens and no coin is paid.
    save.SetItemCityFromItemId(kSoup, asked - 1, true);
    Tap("Visitor/Wish/Frame/Content/Main");
    Steps(40);
    EXPECT_TRUE(Find("Visitor/Too few/Frame").active());
    EXPECT_EQ(player.coinNum, coins);
    Tap("Visitor/Too few/Frame/Content/Ok");
    Steps(40);
    save.SetItemCityFromItemId(kSoup, 20, true);
    Tap("Visitor/Wish/Frame/Content/Main");
    Tap("Visitor/Wish/Frame/Content/Main");      // once more, while the answer is on its way
    Steps(90);
    // Two taps were made, but coins, heart and soups have changed for one dinner.
    EXPECT_EQ(player.coinNum, coins + pays);
    EXPECT_EQ(player.chancePoint, hearts + 1);
    EXPECT_EQ(save.GetItemCityNumFromItemId(kSoup), 20 - asked);
    EXPECT_FALSE(EmergencyOrderManager::Present());
    EXPECT_EQ(player.emergencyDailyCount, 1);
}

TEST_F(Visitor, LeavesWithItsHourAndKeepsWaitingWhenTheServerFails) {
    ASSERT_TRUE(EmergencyOrderManager::Present());
    // The server refuses to finish the visit, so the visitor has to stay and can be asked again.
    home.server.Disturb("/Friend/FinishVisitor", {.status = 500});
    EXPECT_EQ(Picking::LetThrough(), std::vector<std::string>());
    Tap("Header/Left/Visitor");
    Steps(40);
    Tap("Visitor/Wish/Frame/Content/Main");
    Steps(90);
    EXPECT_TRUE(EmergencyOrderManager::Present());
    // The soups were taken at the first tap and stay set aside for this visitor, so the second try
    // must not look for them in the empty store.
    save.SetItemCityFromItemId(kSoup, 0, true);  // the own cats eat the rest
    Tap("Visitor/Wish/Frame/Content/Main");
    Steps(90);
    EXPECT_FALSE(Find("Visitor/Too few/Frame").active()) << "its dinner is ready";
    // Its time runs out while the wish is still open: the visitor goes and takes the window with
    // it.
    save.data.emergencyOrderOutTimer = 0.5f;
    Steps(60);
    EXPECT_FALSE(EmergencyOrderManager::Present());
    EXPECT_FALSE(Find("Visitor/Wish/Frame").active());
}

// The answer finds the player elsewhere, or gets lost after the server has heard the question.
TEST_F(Visitor, PaysOnceHoweverLateTheAnswerIs) {
    // The short delay brings the answer while the player is in the other room, the long one
    // outlasts the waiting. Both must end with one payment.
    for (const int late : {300, 3000}) {
        SCOPED_TRACE(late);
        ASSERT_TRUE(EmergencyOrderManager::Present());
        // Read anew in both rounds, since the first dinner has already lowered the stock.
        const int coins = save.data.coinNum, asked = save.data.emergencyOrderNeedNum1, had = save.GetItemCityNumFromItemId(kSoup);
        // A second dish is written into the wish by hand, 2 of the 3 stews. It must be there
        // before GetCoinNum is asked, so that the price covers both dishes.
        save.data.emergencyOrderMstItemId2 = kStew;
        save.data.emergencyOrderNeedNum2 = 2;
        save.SetItemCityFromItemId(kStew, 3, true);
        const int pays = EmergencyOrderManager::GetCoinNum();
        Get<EmergencyOrderManager>("/Visitor").OpenEmergencyOrder();
        Steps(60);
        Request::delay(late);
        Tap("Visitor/Wish/Frame/Content/Main");
        // The dishes leave the store at the tap, not with the answer: 3 stews less 2 leave 1.
        EXPECT_EQ(save.GetItemCityNumFromItemId(kSoup), had - asked) << "nobody else can eat them meanwhile";
        EXPECT_EQ(save.GetItemCityNumFromItemId(kStew), 1);
        SceneManager2::To("Babyroom");
        WaitForScene("Babyroom");
        // Questions asked from now on are answered without delay.
        Request::delay(0);
        Steps(1900);                             // longer than a question waits
        SceneManager2::To("Cage");
        WaitForScene("Cage");
        Steps(120);
        // Back at home the coins have come once, and the dishes have not been taken a second time.
        EXPECT_EQ(save.data.coinNum, coins + pays);
        EXPECT_EQ(save.GetItemCityNumFromItemId(kSoup), had - asked);
        EXPECT_EQ(save.GetItemCityNumFromItemId(kStew), 1);
        EXPECT_FALSE(EmergencyOrderManager::Present());
        save.data.emergencyDailyCount = 0;       // the next one surely comes
        save.data.emergencyOrderInTimer = 0;
        // The home is entered again to bring the next visitor, which the following round expects
        // to find.
        SceneManager2::To("Cage");
        WaitUntil([] { return !SceneManager2::instance->isChanging(); }, "the home");
        Steps(120);
    }
}

TEST_F(Visitor, ShutsItsWindowThatWasJustOpening) {
    Get<EmergencyOrderManager>("/Visitor").OpenEmergencyOrder();
    // Three steps are too few for the window to be open, so the visitor leaves in the middle of
    // its opening. Closing must work then too.
    Steps(3);
    save.data.emergencyOrderOutTimer = 0.01f;
    Steps(90);
    EXPECT_FALSE(EmergencyOrderManager::Present());
    EXPECT_FALSE(Find("Visitor/Wish/Frame").active()) << "\"Dinner!\" would do nothing";
}

TEST(Hurry, BringsLoveForFlowersWithinTheHour) {
    Home home;
    SaveData& save = *SaveData::instance;
    // One flower in the store gives the wish something to choose from.
    save.SetItemCityFromItemId(1, 1, true);
    auto& board = Get<OrderManager>("/Wishes");
    // A copy of the row as it was, so its love can be compared with the stored one at the end.
    const CatRow cat = Orders::Cats().at(0);
    board.CreateEmergencyData(cat);
    const int flower = save.data.emergencyCareMstItemId;
    ASSERT_GT(save.GetItemCityNumFromItemId(flower), 0);         // one that the player has
    // The wish is for 2 and there is 1, so it is refused, but the hour goes on and the wish can
    // still be met.
    save.SetItemCityFromItemId(flower, 1, true);
    save.data.emergencyCareNeedNum = 2;
    board.OpenEmergency();
    Steps(40);
    Tap("Wishes/Hurry/Frame/Content/Main");
    Steps(40);
    EXPECT_TRUE(Find("Wishes/Too few/Frame").active());
    EXPECT_GT(save.data.emergencyCareTimer, 0);
    Tap("Wishes/Too few/Frame/Content/Ok");
    Steps(40);
    save.SetItemCityFromItemId(flower, 5, true);
    // Enough flowers, but the cat is marked as sold: Check must not take them.
    save.UpdateItemUseFlag(UserItemCategory::Cat, cat.id, cat.identityNo, UserItemUse::Sell);
    board.Check();
    EXPECT_EQ(save.GetItemCityNumFromItemId(flower), 5) << "it lives with somebody else now";
    save.UpdateItemUseFlag(UserItemCategory::Cat, cat.id, cat.identityNo, UserItemUse::Cage1);
    // The first Check takes 2 of the 5 flowers, adds one love and ends the hour. The second finds
    // no wish any more; if it paid again, 1 flower would be left instead of 3.
    board.Check();
    board.Check();
    EXPECT_EQ(save.data.emergencyCareTimer, 0);
    EXPECT_EQ(save.GetItemCityNumFromItemId(flower), 3);
    EXPECT_EQ(save.oRMAccess->Find<CatRow>(cat.id, cat.identityNo)->love, cat.love + 1);
}
