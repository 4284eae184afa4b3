// The player's state as a player knows it: what was there is there after a restart, whatever happened in between.
#include "Game.h"

#include "app/MessageWindow.h"
#include "data/ConnectionManager.h"
#include "data/Global.h"
#include "data/SaveData.h"
#include "engine/Files.h"
#include "engine/Game.h"

#include <sys/resource.h>

#include <algorithm>

namespace {
using Category = ORMAccess::CategoryType;
using UseFlag = ORMAccess::UseFlagType;

SaveData& Player() { return *SaveData::instance; }
std::string UserFile() { return Files::databaseFolder() + "/user.db"; }
// Nothing is saved here: what the test has not saved before is gone, as if the game had been
// closed. References into the old SaveData end here too, which is why Player() asks for the
// instance again.
void Restart() {
    World::Clear();
    LoadScene("Start");
}
}

TEST(SaveData, BringsEveryValueOfTheRecordBack) {
    LoadScene("Start");
    EXPECT_EQ(Player().data.coinNum, 1500);
    EXPECT_EQ(Player().data.chancePoint, 5);
    int number = 1000;
    for (const RecordField& field : RecordFields()) {
        number++;
        // Each field gets a number of its own, from 1001 on, so two that are mixed up are found. A
        // number that was not 0 becomes 0 instead, because a 0 must also replace what a new player
        // starts with.
        field.isText() ? (void)field.StoredText(Player().data, std::to_string(number))
                       : field.Number(Player().data, field.Number(Player().data) == 0 ? number : 0);
    }
    Player().headDressList = Player().clothesDressList = Player().faceDressList = {};      // these pack themselves
    Player().collectionNumList = {};
    Player().data.playTime = 123456.75;
    Player().data.userName = "ミケ's home";
    Player().data.playLockTimer = 12.9f;
    Player().data.eventVisitorTimer = 0.4f;                                // still running, so never stored as 0
    PlayerRecord before = Player().data;
    Player().Save();
    Restart();
    // Timers are stored in whole seconds: 12.9 is cut to 12, but 0.4 becomes 1, since a 0 would
    // mean that it has run out.
    before.playLockTimer = 12;
    before.eventVisitorTimer = 1;
    std::vector<std::string> different;
    Json now = ToJson(Player().data), then = ToJson(before);
    for (std::size_t i = 0; i < now.keys.size(); i++) {
        // Comparing value by value collects the names of the fields that differ, so a failure
        // tells which ones were lost.
        if (now.items[i].Write() != then.items[i].Write()) {
            different.push_back(now.keys[i]);
        }
    }
    EXPECT_EQ(now.keys.size(), RecordFields().size() + 1);                             // and the stars
    EXPECT_EQ(different, std::vector<std::string>({"logoutTime", "cityRecipe"}));      // the save; the first recipes
    EXPECT_EQ(Global::deviceId, before.deviceId);
}

TEST(SaveData, StoresSwitchesTheWayOlderVersionsDid) {
    LoadScene("Start");
    Player().Save();
    auto stored = [](int key) { return Player().oRMAccess->GetDataInt(key).Data; };
    // Key 9 belongs to muteFlag and is stored the other way round: 1 means that there is sound.
    // That is why the 0 written below comes back as muted.
    EXPECT_EQ(std::vector({stored(9), stored(10), stored(43), stored(67)}), std::vector({1, 1, 1, 1}));   // not muted
    const auto texts = std::size_t(std::ranges::count_if(RecordFields(), &RecordField::isText));
    EXPECT_EQ(Player().oRMAccess->GetDataInt().size(), RecordFields().size() - texts);         // each has a key of its own
    EXPECT_EQ(Player().oRMAccess->GetDataStr().size(), texts);
    // Written past the record, straight into the table. A Save before the restart would put the
    // record's own values over it.
    Player().oRMAccess->UpdateDataInt2(9, 0);
    // Another number than 0 or 1 also has to be read as a switch that is on.
    Player().oRMAccess->UpdateDataInt2(51, 7);
    Restart();
    EXPECT_TRUE(Player().data.muteFlag);
    EXPECT_TRUE(Player().data.babyNotificationFlag);
}

TEST(SaveData, LosesOnlyAValueThatCannotBeRead) {
    LoadScene("Start");
    Player().data.coinNum = 77;
    Player().data.stageFreeTimer = 50;
    Player().Save();
    // Key 2 is the play time, which is kept as text. It falls back to 0 alone, and its neighbours
    // are still read.
    Player().oRMAccess->UpdateDataStr2(2, "a long time");
    Restart();
    EXPECT_EQ(Player().data.coinNum, 77);
    EXPECT_EQ(Player().data.playTime, 0);
    EXPECT_EQ(Player().data.stageFreeTimer, 50);
}

TEST(SaveData, NeverWritesOverADatabaseThatItCannotRead) {
    std::string damaged = "this was everything that the player had" + std::string(5000, '?');
    // Written before the first scene, which opens the database.
    Files::Write(UserFile(), damaged);
    ExpectError("left as it is");
    LoadScene("Start");
    EXPECT_TRUE(Player().unreadable());
    // From here on comes what would normally write: a save, a new item, some steps and a change of
    // scene.
    Player().data.coinNum = 1;
    Player().Save();
    Player().GetDefaultItem(Category::Cat, 2, {0, 0}, false, false);
    Steps(5);
    LoadScene("Title");
    EXPECT_TRUE(Get<MessageWindow>("/Unreadable").openFlag());           // and says so
    // Closing must not write either, so the file is compared after the world is gone.
    World::Clear();
    EXPECT_EQ(Files::Read(UserFile()), damaged);
}

// A player who buys as fast as can be, while the process is killed again and again: the coins and the goods always
// belong to one moment, and nothing that was finished a while ago is lost.
TEST(SaveData, IsWholeWheneverTheProcessIsKilled) {
    LoadScene("Start");
    Player().data.coinNum = 1000000;
    Player().Save();
    // The file now belongs to the process that is started and killed; this one must not hold it
    // open meanwhile.
    World::Clear();
    int bought = 0;
    for (int kill = 0; kill < 12; kill++) {
        // The first argument grows from 0 to 18700, so the kills fall at different moments of a
        // purchase.
        PlayAndKill(kill * 1700, [](const auto& ready) {
            LoadScene("Start");
            for (int turn = 0;; turn++) {
                Player().data.coinNum -= 10;
                // -1 says that there is no such row yet, so the first purchase inserts one with 1
                // in state01 and later ones count it up.
                if (Player().oRMAccess->AddDataState(Category::Goods, 300, 0, 1, 1) == -1) {
                    Player().oRMAccess->InsertDataItem(Category::Goods, 300, 1, 0, 0, 0, 0, 0, 0, 0, 0, 0,
                                                       UseFlag::Get);
                }
                Player().Save();
                Steps();
                if (turn == 0) {
                    // Reported after one whole turn, so at least one purchase is finished before
                    // the kill. The check that goods exceed those of the last round rests on this.
                    ready();
                }
            }
        });

        Database database(UserFile());
        int coins = database.Value<int>("SELECT Data FROM Tbl_Data_Int WHERE Id = 58").value_or(0);
        int goods = database.Value<int>("SELECT state01 FROM Tbl_User_Item WHERE category_id = 6 AND item_id = 300")
                        .value_or(0);
        // A purchase takes 10 coins and gives one piece, so the sum holds at any whole moment, as
        // in 999970 + 10 * 3. Coins stored without their goods, or the reverse, would be off by
        // 10.
        EXPECT_EQ(coins + 10 * goods, 1000000);
        EXPECT_GT(goods, bought);
        bought = goods;
    }
}

// The game goes on with what was earned and bought while the disk was full, and stores it as soon as there is room. Who
// kills it before has what was there before.
TEST(SaveData, KeepsWhatAFullDiskRefuses) {
    LoadScene("Start");
    Player().data.coinNum = 100;
    Player().Save();
    Steps();
    auto buy = [](int copy) {
        Player().data.coinNum -= 10;
        Player().oRMAccess->InsertDataItem(Category::Goods, 300, 0, 0, copy, 0, 0, 0, 0, 0, 0, 0, UseFlag::Get);
        Player().Save();
        Steps();
        // Reading through the game has to show the purchase even while the file refuses it.
        EXPECT_EQ(Player().oRMAccess->GetDataItemList(Category::Goods, 300).size(), std::size_t(copy + 1));
    };
    // A connection of its own sees what has reached the file, not what the game still holds back.
    // -1 stands for no row.
    auto stored = [](const char* sql) { return Database(UserFile()).Value<int>(sql).value_or(-1); };
    constexpr const char* kCoins = "SELECT Data FROM Tbl_Data_Int WHERE Id = 58";
    constexpr const char* kGoods = "SELECT COUNT(*) FROM Tbl_User_Item WHERE category_id = 6 AND item_id = 300";

    signal(SIGXFSZ, SIG_IGN);                      // a file that may not grow fails as on a full disk
    // Only the soft limit goes down to 0. The hard one stays open, or the process could not raise
    // it again.
    const rlimit full{0, RLIM_INFINITY}, room{RLIM_INFINITY, RLIM_INFINITY};
    setrlimit(RLIMIT_FSIZE, &full);
    ExpectError("could not be stored");
    buy(0);
    buy(1);
    setrlimit(RLIMIT_FSIZE, &room);
    // Neither of the two purchases may have arrived in part: still the old coins, and no goods.
    EXPECT_EQ(stored(kCoins), 100);
    EXPECT_EQ(stored(kGoods), 0);
    buy(2);
    // The third purchase brings the two before it along: 100 - 3 * 10 = 70 coins and three rows.
    EXPECT_EQ(stored(kCoins), 70);
    EXPECT_EQ(stored(kGoods), 3);
    Restart();
    EXPECT_EQ(Player().data.coinNum, 70);
}

TEST(SaveData, GivesTheFirstThingsOnce) {
    LoadScene("Start");
    auto rows = Player().oRMAccess->GetDataItemList(Category::Interior);
    ASSERT_EQ(rows.size(), 3u);
    EXPECT_EQ(rows[2].use_flag, int(UseFlag::Get));
    EXPECT_EQ(Player().oRMAccess->GetDataItemOne(Category::Building, 3)->state02, -100);
    EXPECT_EQ(Player().GetItemCityNum(SaveData::ItemCategory::plant, 2), 1);
    EXPECT_EQ(Player().GetItemCityNum(SaveData::ItemCategory::recipe, 1), -1);
    Player().Save();
    // The second start finds a record and must not hand out the first things again, or interiors,
    // plants and cats would double.
    Restart();
    EXPECT_EQ(Player().oRMAccess->GetDataItemList(Category::Interior).size(), 3u);
    EXPECT_EQ(Player().GetItemCityNum(SaveData::ItemCategory::plant, 2), 1);
    EXPECT_EQ(Player().tbl_user_catList.size(), 1u);
}

TEST(SaveData, IsOneAlsoWhenTheFirstSceneComesAgain) {
    LoadScene("Start");
    SaveData* first = SaveData::instance.get();
    first->data.coinNum = 3;
    // Without clearing the world, unlike a restart. The scene comes with a SaveData of its own,
    // which has to give way to the first, unsaved coins included.
    LoadScene("Start");
    EXPECT_EQ(SaveData::instance.get(), first);
    EXPECT_EQ(World::FindComponents<SaveData>(true).size(), 1u);
    EXPECT_EQ(World::FindComponents<ORMAccess>(true).size(), 1u);
    // Counted after the second load, so that the third shows whether a surplus object stays behind
    // each time.
    std::size_t objects = World::roots().size();
    LoadScene("Start");
    EXPECT_EQ(World::roots().size(), objects);
    first->Save();
    Steps();
    // Key 58 holds the coins. The instance that stayed must still be joined to its database and
    // able to store.
    EXPECT_EQ(Player().oRMAccess->GetDataInt(58).Data, 3);
}
