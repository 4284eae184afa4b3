// What counts while the player plays, and what goes on while the player is away.
#include "Game.h"
#include "data/SaveData.h"

namespace {
using Category = ORMAccess::CategoryType;
using UseFlag = ORMAccess::UseFlagType;
SaveData& Player() { return *SaveData::instance; }
}

TEST(Timers, CatchUpOnTheTimeAway) {
    struct Case {
        const char* what;
        double PlayerRecord::* timer;
        float before, away, after;
    };
    using Data = PlayerRecord;
    for (const Case& one :
         {Case{"runs on", &Data::emergencyCareTimer, 100, 40, 60},
          {"ends at 0", &Data::emergencyCareTimer, 100, 4000, 0},
          {"stays ended", &Data::emergencyCareTimer, 0, 40, 0},
          {"visitor order still to come", &Data::emergencyOrderInTimer, 100, 99, 1},
          {"visitor order that ran out makes the next wait", &Data::emergencyOrderOutTimer, 100, 172800, 0},
          {"care of the baby", &Data::babyRestTime, 100, 99.5f, 0.5f},
          {"event visitor", &Data::eventVisitorTimer, 100, 172800, 0}}) {
        LoadScene("Start");
        Player().data.emergencyOrderOutTimer = 0;
        Player().data.*one.timer = one.before;
        Player().InitTimeAway(one.away);
        EXPECT_FLOAT_EQ(float(Player().data.*one.timer), one.after) << one.what;
        if (one.timer == &Data::emergencyOrderOutTimer) {
            EXPECT_EQ(Player().data.emergencyOrderInTimer, 1080);
        }
        World::Clear();
    }
}

// Ten seconds of play take ten seconds off, however long something still lasts.
TEST(Timers, LoseNothingWhileTheyRun) {
    LoadScene("Start");
    for (const int hours : {1, 5, 72, 200}) {
        const int seconds = hours * 3600;
        Player().data.eventVisitorTimer = seconds;
        Player().AddBuildingItem(Category::Building, 1, 100 + hours, seconds, 1, 0);
        Steps(600);
        EXPECT_NEAR(Player().data.eventVisitorTimer, seconds - 10, 0.01) << hours;
        EXPECT_NEAR(Player().GetBuildingItem(Category::Building, 1, 100 + hours)->restTime, seconds - 10, 0.01) << hours;
    }
}

TEST(Timers, EndOnceAndAreStored) {
    LoadScene("Start");
    auto& access = *Player().oRMAccess;
    access.InsertDataItem(Category::Sale, 5, 300, 0, 2, 0, 0, 0, 0, 1, 0, 0, UseFlag::Cage1);       // comes again
    access.InsertDataItem(Category::Sale, 6, 300, 0, 0, 0, 0, 0, 0, 1, 0, 0, UseFlag::Cage1);       // was bought
    access.InsertDataItem(Category::Sale, 7, 500, 0, 0, 0, 0, 0, 0, 0, 0, 0, UseFlag::Cage1);
    Player().LoadSaleRestTime();
    EXPECT_EQ(Player().saleRestTimeList.size(), 2u);
    Player().SetRequestItemData(3, 60.0f);
    Player().SetRequestItemData(3, 21);
    Player().data.babyRestTime = 10;
    Player().InitTimeAway(400);
    EXPECT_TRUE(Player().data.babyCareFinish);
    EXPECT_EQ(access.GetDataItemOne(Category::Sale, 5)->state01, -1);
    EXPECT_EQ(access.GetDataItemOne(Category::Sale, 5)->state03, 3);
    EXPECT_EQ(Player().saleRestTimeList.size(), 1u);
    Player().Save();
    EXPECT_EQ(access.GetDataItemOne(Category::Sale, 7)->state01, 100);
    auto slot = *access.GetDataItemOne(Category::RequestItem, 3);
    EXPECT_EQ(slot.state06, 21);
    EXPECT_EQ(slot.state07, 0);
    Player().RemoveSaleRestTime(7, true);
    EXPECT_EQ(access.GetDataItemOne(Category::Sale, 7)->state01, 100);       // bought once: what was left is kept
}

TEST(Timers, OfBuildingsAreStoredWithEverySave) {
    LoadScene("Start");
    auto kitchen = Player().GetBuildingItem(Category::Maker, 98, 0);
    ASSERT_TRUE(kitchen);
    kitchen->restTime = 12.9f;
    kitchen->createNo = 2;
    Player().Save();
    auto row = *Player().oRMAccess->GetDataItemOne(Category::Maker, 98, 0);
    EXPECT_EQ(row.state07, 12);
    EXPECT_EQ(row.state09, 2);
    Player().LoadBuildingItem();
    auto again = Player().GetBuildingItem(Category::Maker, 98, 0);
    EXPECT_EQ(again->restTime, 12);
    EXPECT_EQ(again->maxTime, float(Player().GetMstItem(2)->time));
    Steps(12 * 60 + 2);
    EXPECT_EQ(again->restTime, 0);
    EXPECT_TRUE(Player().CheckRestaurantCooking());
    Player().RemoveBuildingItem(Category::Maker, 98, 0);
    EXPECT_FALSE(Player().CheckExistBuildingItem(Category::Maker));
}

TEST(Timers, OfASkillLeaveTheCatsLoveAlone) {
    LoadScene("Start");
    auto& access = *Player().oRMAccess;
    access.AddDataState(Category::Cat, 1, 0, int(ORMAccess::StateType::Love), 100);
    Player().UseSkill(1, 0, 600);
    EXPECT_EQ(access.GetDataItemOne(Category::Cat, 1)->state06, 100);
    Steps(60);
    EXPECT_NEAR(Player().GetSkillCoolTime(1, 0), 599, 0.1);
    Player().Save();
    World::Clear();
    LoadScene("Start");
    EXPECT_NEAR(Player().GetSkillCoolTime(1, 0), 599, 1);
    Player().InitTimeAway(600);
    EXPECT_EQ(Player().GetSkillCoolTime(1, 0), 0);
    EXPECT_EQ(Player().oRMAccess->GetDataItemOne(Category::Cat, 1)->state09, 0);
}

TEST(Timers, OfStrokesGrowAndStartAgain) {
    LoadScene("Start");
    std::vector<int> exp, rest;
    for (int stroke = 0; stroke < 7; stroke++) {
        exp.push_back(Player().GetStrokeExp(1, 0));
        Player().SetNextStrokeCoolTime(1, 0);
        rest.push_back(int(Player().strokeCoolTimeCatList[0].restTime));
    }
    EXPECT_EQ(exp, std::vector({1, 2, 3, 4, 5, 6, 1}));
    EXPECT_EQ(rest, std::vector({60, 120, 240, 480, 960, 1950, 60}));
    EXPECT_FALSE(Player().GetStrokeCoolTimeEnd(1, 0));
    Steps(60 * 60 + 2);
    EXPECT_TRUE(Player().GetStrokeCoolTimeEnd(1, 0));
}
