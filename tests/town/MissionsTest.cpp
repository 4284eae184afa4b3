// The missions of the town, from the first look at them to the tenth prize.
#include "room/Home.h"

#include "data/SaveData.h"
#include "town/CityMissionManager.h"

using Mission = CityMissionManager::MissionType;

// Progress counts only after the missions were opened, stops at what is needed and is paid once.
// Each round fills one mission and takes its prize through the windows.
TEST(Missions, CountFromTheirOpeningPayOnceAndEndWithTheTenth) {
    Home home;
    SaveData& player = *SaveData::instance;
    // Reported before the opening, so these five are dropped.
    CityMissionManager::AddMissionProgress(Mission::Planter, 5);
    EXPECT_EQ(CityMissionManager::Progress(Mission::Planter), 0);
    Get<CityMissionManager>("/Missions").Open();
    Steps(40);
    const int coins = player.data.coinNum, places = player.GetCatCapacity();
    for (int type = int(Mission::FinishOrder); type <= int(Mission::Login); type++) {
        SCOPED_TRACE(type);
        const int needed = CityMissionManager::GetCityMission(Mission(type))->needCount;
        // One short of the need, so Receive refuses. Two more would make needed + 1, but progress
        // stays at needed.
        CityMissionManager::AddMissionProgress(Mission(type), needed - 1);
        EXPECT_FALSE(CityMissionManager::Receive(Mission(type)));
        CityMissionManager::AddMissionProgress(Mission(type));
        CityMissionManager::AddMissionProgress(Mission(type));
        EXPECT_EQ(CityMissionManager::Progress(Mission(type)), needed);
        const std::string card = "Missions/List/Frame/Content/" + std::to_string(type);
        Tap(card);
        Steps(40);
        Tap("Missions/Mission/Frame/Content/Take");
        // The tap on Take has already paid, so a second Receive gets nothing.
        EXPECT_FALSE(CityMissionManager::Receive(Mission(type)));
        Steps(60);
        Tap("Missions/Prize/Frame/Content/Ok");
        Steps(120);
        EXPECT_TRUE(Find(card + "/Piece").active());
    }
    // All payments since the opening come to 900 coins.
    EXPECT_EQ(player.data.coinNum, coins + 900);
    Tap("Missions/All clear/Frame/Content/Ok");
    Steps(60);
    // The prize for all of them is room for one more cat.
    EXPECT_EQ(player.GetCatCapacity(), places + 1);
    EXPECT_TRUE(CityMissionManager::CheckReceive(Mission::All));
    EXPECT_FALSE(Find("Missions/List/Frame").active());
}
