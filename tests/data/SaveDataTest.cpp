// The player's state as a player knows it: what was there is there after a restart, whatever happened in between.
#include "Game.h"
#include "data/SaveData.h"

namespace {
SaveData& Player() { return *SaveData::instance; }
void Restart() {
    World::Clear();
    LoadScene("Start");
}
}

TEST(SaveData, KeepsWhatThePlayerHasAcrossARestart) {
    LoadScene("Start");
    EXPECT_EQ(Player().data.coinNum, 1500);
    Player().data.coinNum += 700;
    Player().data.userName = "ミケ's home";
    Player().Save();
    Restart();
    EXPECT_EQ(Player().data.coinNum, 2200);
    EXPECT_EQ(Player().data.userName, "ミケ's home");
    EXPECT_EQ(Player().tbl_user_catList.size(), 1u);
}
