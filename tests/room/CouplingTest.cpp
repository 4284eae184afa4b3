// Cats that dream of a kitten.
#include "Home.h"

#include "app/MessageWindow.h"
#include "data/SaveData.h"
#include "room/CageManager.h"
#include "room/CageWindowManager.h"

TEST(Sweethearts, SleepUntilTheyAreWokenAndStayTheirPlayers) {
    Home home(3);
    SaveData& save = *SaveData::instance;
    home.LetDream(2, 3, 3 * 3600);
    // Reads the row anew at each call, so the same lambda sees a cat before and after it is woken.
    const auto room = [&](int cat) { return UserItemUse(save.oRMAccess->Find<CatRow>(cat)->room); };
    CageManager::catNum = 0;                                             // there is room, but not for one that dreams
    CageWindowManager::OpenAnimalSelectWindow();
    Steps(60);
    const auto shows = [](const std::string& sign) { return Find("Cats/Frame/Content/Cards/Grid/Cat2/" + sign).active(); };
    EXPECT_TRUE(shows("Sweetheart"));
    EXPECT_FALSE(shows("News"));
    // The tap must lead to the window of the pair and not into the room, which is why the row is
    // still Coupling afterwards.
    Tap("Cats/Frame/Content/Cards/Grid/Cat2");
    Steps(60);
    EXPECT_TRUE(Get<MessageWindow>("Sweethearts").openFlag());
    EXPECT_EQ(room(2), UserItemUse::Coupling);
    // Three hours less the two seconds that the two waits of 60 steps took.
    EXPECT_EQ(Show("Sweethearts/Frame/Content/Time/Text", "text"), "02:59:58");
    EXPECT_FALSE(Find("Sweethearts/Frame/Content/Wake up").active());
    // As much time passes as the dream was to last, so it is over and the button to wake them can
    // be tapped.
    save.InitTimeAway(3 * 3600);
    Steps(5);
    EXPECT_EQ(room(3), UserItemUse::CouplingEnd);
    Tap("Sweethearts/Frame/Content/Wake up");
    Steps(60);
    // Waking puts neither of them back into the cage: both rows say Get, though catNum would have
    // left room.
    EXPECT_EQ(room(2), UserItemUse::Get);
    EXPECT_EQ(room(3), UserItemUse::Get);
    EXPECT_EQ(save.oRMAccess->List<CatRow>().size(), 4u);                // with their kitten
    EXPECT_FALSE(Find("Sweethearts/Born/Frame").active());
    Tap("Sweethearts/Frame/Close");                                      // who doesn't watch is told at once
    Steps(60);
    EXPECT_TRUE(Find("Sweethearts/Born/Frame").active());
    EXPECT_TRUE(Find("Cats/Frame").active());
}

TEST(Sweethearts, AreTwoThatLoveThePlayerFully) {
    Home home(3);
    SaveData& save = *SaveData::instance;
    // Only cats 1 and 2 get full love. Cat 3 has none to speak of, so its window offers no
    // pairing, and it is refused as a partner further down.
    home.LetLove(1, 2);
    const auto room = [&](int cat) { return UserItemUse(save.oRMAccess->Find<CatRow>(cat)->room); };
    const auto choice = [] { return Find("Sweethearts/Choice/Frame").active(); };
    CageWindowManager::OpenCatInfoWindow(3, 0);
    Steps(40);
    EXPECT_FALSE(Find("Cat/Frame/Content/Pair up").active());
    CageWindowManager::OpenCatInfoWindow(1, 0);
    Steps(40);
    Tap("Cat/Frame/Content/Pair up");
    Steps(60);
    Tap("Cats/Frame/Content/Cards/Grid/Cat3");
    Steps(40);
    EXPECT_FALSE(choice());
    // The message lies over the cards and has to go before the next one can be tapped.
    Tap("Cats/Still to come/Frame/Content/Ok");  // which says what it lacks
    Steps(40);
    Tap("Cats/Frame/Content/Cards/Grid/Cat2");
    Steps(60);
    ASSERT_TRUE(choice());
    // The third choice is the one that gives 20 percent and two hours, as the checks below show.
    Tap("Sweethearts/Choice/Frame/Content/3");
    Tap("Sweethearts/Choice/Frame/Content/Sweet dreams");
    Steps(60);
    EXPECT_EQ(room(1), UserItemUse::Coupling);
    EXPECT_EQ(room(2), UserItemUse::Coupling);
    EXPECT_EQ(room(3), UserItemUse::Cage1);
    // Of three cats in the room two have left it to dream: 3 - 2 = 1.
    EXPECT_EQ(CageManager::catNum, 1);
    EXPECT_EQ(save.data.bornPercent, 20);
    save.Rebuild([] {});                         // as after a restart
    // The rest has to come out of what was stored. The ten seconds of leeway cover the time since
    // the dream began.
    EXPECT_NEAR(save.CalcCouplingRestTime(), 2 * 3600, 10);
}
