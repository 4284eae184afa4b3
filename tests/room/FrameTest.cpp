// The frame of the home: what the player has, and the buttons that lead on.
#include "Home.h"

#include "app/UINotice.h"
#include "data/SaveData.h"
#include "net/DiamondShop.h"
#include "room/CityFooter.h"
#include "room/CityHeader.h"
#include "room/Counts.h"
#include "room/Header.h"
#include "room/HeaderButton.h"
#include "shop/ShopWindow.h"

TEST(HeaderButtons, StandWhereTheirFeatureIsToBeHad) {
    LoadScene("Start");
    using Kind = HeaderButton::Kind;
    // The situations a button can be in. Each names only what differs from being at one's own
    // home, which is what a plain Now stands for.
    const HeaderButton::Now home, guided{.guided = true}, visit{.visit = true},
        map{.home = false, .mainMap = true}, starMap{.home = false, .mainMap = true, .starMap = true}, newMap{.home = false, .mainMap = true, .cleared = false}, eventMap{.home = false, .eventMap = true};
    const struct {
        Kind kind;
        std::vector<const HeaderButton::Now*> shown;
    } cases[] = {
        {Kind::Shop, {&home, &guided}},
        {Kind::Friend, {&home}},
        {Kind::GuildEvent, {&map}},
        {Kind::EventMapBack, {&eventMap}},
        {Kind::Babyroom, {}},                    // the home's level is too low
    };
    for (const auto& [kind, shown] : cases) {
        // Goes through all seven situations, so a button is also checked to be hidden wherever it
        // isn't listed. They are told apart by address, not by content.
        for (const auto* now : {&home, &guided, &visit, &map, &starMap, &newMap, &eventMap}) {
            EXPECT_EQ(HeaderButton::Shown(kind, *now), std::ranges::count(shown, now) == 1) << ToText(kind);
        }
    }
}

TEST(HomeFrame, TellsOfTheLatestCollectionUntilItWasSeen) {
    Home home;
    const auto& footer = *World::FindComponent<CityFooter>();
    // The step comes first, since the sign follows what was seen only when the frame is updated.
    const auto tells = [&] {
        Steps(1);
        return footer.shopNoticeObject->active();
    };
    EXPECT_TRUE(tells());
    Get<ShopWindow>("/Shop").OpenNewItemWindow();
    EXPECT_FALSE(tells());
}

TEST(HomeFrame, CountsFollowThePlayer) {
    Home home;
    SaveData::Data& player = SaveData::instance->data;
    const auto hearts = [&] { return Show("Header/Hearts/Number", "text") + " " + Show("Header/Next heart/Time", "text"); };
    // The limit is 5 and what is added to it: 5 hearts of 5 are FULL, 5 of 7 wait for the next
    // one, 7 of 7 are FULL. Fractions of a second are dropped, so 125.9 reads 02:05. While play is
    // free the number is empty and the time left is shown in minutes, even beyond an hour: 3725.5
    // is 62:05.
    const struct {
        int hearts, more;                        // more: of the limit
        float next, free;
        const char* shown;
    } cases[] = {{5, 0, 0, 0, "5 FULL"}, {5, 2, 125.9f, 0, "5 02:05"}, {7, 2, 0, 0, "7 FULL"}, {0, 0, 75.9f, 0, "0 01:15"},
                 {3, 0, 100, 3725.5f, " 62:05"}};
    for (const auto& [count, more, next, free, shown] : cases) {
        player.chancePoint = count, player.addChance = more, player.addChanceTimer = next, player.stageFreeTimer = free;
        Steps(1);
        EXPECT_EQ(hearts(), shown);
    }

    for (const bool cheap : {true, false}) {
        DiamondShop::CoinSaleFlag = cheap;
        Steps(1);
        EXPECT_EQ(Find("Header/Coins/Sale").active(), cheap);
    }

    const auto coins = [] { return Show("Header/Coins/Number", "text"); };
    // The player has the coins at once, 1,500 + 600 = 2,100, while the header holds back the 600
    // that were announced and still shows 1,500.
    player.coinNum += 600;
    CityHeader::AddMinusCoin(600);               // they still fly
    Steps(10);
    EXPECT_EQ(coins(), "1,500");
    // Lets go of what was held back. The number doesn't jump but counts up over 60 steps, so it is
    // at 1,800 halfway.
    CityHeader::AddMinusCoin(-600);
    Steps(30);
    EXPECT_EQ(coins(), "1,800");
    Steps(30);
    EXPECT_EQ(coins(), "2,100");

    auto& counts = Get<Counts>("Header");
    player.diamondPoint = 20;
    // Held back from the number in the same manner: 20 - 3 = 17.
    counts.diamondDummy = 3;
    Steps(5);
    EXPECT_EQ(Show("Header/Diamonds/Number", "text"), "17");
    counts.diamondDummy = 0;
    Steps(5);
    EXPECT_EQ(Show("Header/Diamonds/Number", "text"), "20");

    // Nothing is added to the player this time, so 2,100 is the full sum. What the home held back
    // must not be missing in the next scene.
    CityHeader::AddMinusCoin(600);               // who leaves while they fly has them all
    Tap("Footer/Puzzle");
    WaitForScene("Stage");
    Steps(60);
    EXPECT_EQ(Show("Coins/Number", "text"), "2,100");
}

TEST(HomeFrame, TheRoomCanBeSeenWithoutItsButtons) {
    Home home;
    auto& header = Get<Header>("Header");
    // The same call switches both ways: the first hides the buttons and the second brings them
    // back.
    for (const bool shown : {false, true}) {
        header.SetHideHeaderObject();
        Steps(40);
        EXPECT_EQ(Find("Header/Right/Map").activeInHierarchy(), shown);
        EXPECT_TRUE(Find("Menu/Place/Gear").activeInHierarchy());        // it leads to the switch
    }
}

TEST(HomeFrame, LevelsAreAskedOfNewPlayersOnly) {
    Home home;
    SaveData::Data& player = SaveData::instance->data;
    auto& header = Get<Header>("Header");
    player.newUser = 0, player.level = 1;
    EXPECT_TRUE(header.CheckLevel(3, true));
    // The level that is asked for is itself enough: 3 passes for 3, and 2 does not.
    player.newUser = 1, player.level = 3;
    EXPECT_TRUE(header.CheckLevel(3, true));
    player.level = 2;
    // The second argument decides whether the player is told. With false the answer is the same
    // but no window opens.
    EXPECT_FALSE(header.CheckLevel(3, false));
    EXPECT_FALSE(Find("Too early/Frame").active());
    EXPECT_FALSE(header.CheckLevel(3, true));
    Steps(40);
    EXPECT_TRUE(Find("Too early/Frame").active());
    EXPECT_NE(Show("Too early/Frame/Content/Text", "text").find("star level 3"), std::string::npos);         // the home has a level, too
}

TEST(UINotices, AllBadgesOfAKindFollowAndTheSumCountsThoseThatBelongToIt) {
    LoadScene("Start");
    const auto badge = [](UINoticeType kind, bool all) -> UINotice& {
        SceneObject& object = SceneObject::Create("badge");
        // Switched off while it is put together, so that the badge knows its kind and whether it
        // counts before it first becomes active.
        object.active(false);
        auto& made = object.AddComponent<UINotice>();
        made.uiNoticeType = kind;
        made.allCount = all;
        object.active(true);
        return made;
    };
    UINotice& first = badge(UINoticeType::Present, true);
    // Shows the same number as the first but doesn't go into the sum, which is therefore 3 and not
    // 6.
    UINotice& second = badge(UINoticeType::Present, false);
    UINotice& mission = badge(UINoticeType::Mission, true);
    UINotice& sum = badge(UINoticeType::All, false);
    UINotice::SetNotice(UINoticeType::Present, 3);
    // Less than nothing counts as nothing, and so takes nothing from the sum.
    UINotice::SetNotice(UINoticeType::Mission, -2);
    EXPECT_EQ(first.Count(), 3);
    EXPECT_EQ(second.Count(), 3);
    EXPECT_EQ(mission.Count(), 0);
    EXPECT_EQ(sum.Count(), 3);
    // A plain yes counts as one: 3 + 1 = 4.
    UINotice::SetNotice(UINoticeType::Mission, true);
    EXPECT_EQ(sum.Count(), 4);
    UINotice::SetNotice(UINoticeType::Present, 0);
    // Taking one from zero leaves zero. The sum keeps the 1 of the mission.
    UINotice::SetNoticeMinusOne(UINoticeType::Present);
    EXPECT_EQ(UINotice::GetNotice(UINoticeType::Present), 0);
    EXPECT_EQ(sum.Count(), 1);
}

TEST(HomeFrame, TheCatOverThePuzzleComesUpAgain) {
    Home home;
    SceneObject& cat = Find("Footer/Cat");
    const float up = cat.localPosition().y;
    Tap("Footer/Cat");
    Steps(30);
    // It has gone down by more than 50 and comes back by itself, in the steps that follow, to
    // exactly where it was.
    EXPECT_LT(cat.localPosition().y, up - 50);
    Steps(240);
    EXPECT_FLOAT_EQ(cat.localPosition().y, up);
    Tap("Footer/Cat");
    Steps(30);
    // Switched off while the cat is down, which breaks off its way up. It has to stand in its
    // place as soon as the footer returns, not stay below.
    Find("Footer").active(false);                // something is being placed
    Find("/Footer").active(true);
    Steps(2);
    EXPECT_FLOAT_EQ(cat.localPosition().y, up);
}
