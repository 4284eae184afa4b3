// Master rows: what the game ships, and what the server delivers over it.
#include "Game.h"
#include "data/ORMAccessSrv.h"
#include "data/PlayerPrefs.h"
#include "data/SaveData.h"
#include "engine/Files.h"
#include "net/DiamondShop.h"
#include "net/Post.h"
#include "play/StageModeManager.h"
#include "stage/StageData.h"
#include "stage/WorldManager.h"

namespace {
using Srv = ORMAccessSrv::Category;
SaveData& Player() { return *SaveData::instance; }
// Lays a row into the table of deliveries, no more. It takes effect when the matching AddSrv
// method or StageData::Load runs afterwards. By default need_ver is 109, which the game under test
// accepts; 110 is already too new for it.
void Deliver(Srv category, int id, const std::string& data, int version = 1, int need_ver = 109) {
    Player().oRMAccessSrv->ReplaceMstSrv(category, Mst_Srv{id, data, version, need_ver});
}
}

TEST(Masters, TakeDeliveredRowsAndLeaveBrokenOnesOut) {
    LoadScene("Start");
    auto& save = Player();
    // This pointer is kept across the delivery on purpose. Changed rows must be written in place,
    // and a row added to the list must not move the ones before it.
    const Mst_Item* second = save.GetMstItem(SaveData::ItemCategory::plant, 2);
    std::size_t items = save.mstItemList.size(), plants = save.plantList.size();
    int last = save.mstItemList.back().id, time = save.GetMstItem(1)->time;
    save.AddItemCity(SaveData::ItemCategory::plant, second->id, 4, false);
    Deliver(Srv::Item, second->id, "1[spl]1[spl]name[spl]2[spl]77");
    // The fifth part is the time, and "soon" is no number. The row is left out, and the item keeps
    // its shipped time.
    Deliver(Srv::Item, 1, "1[spl]1[spl]name[spl]1[spl]soon");
    // An id that the game does not ship becomes a new item, here a plant. Parts beyond the known
    // ones, like "more", do not spoil the row.
    Deliver(Srv::Item, last + 1, "1[spl]1[spl]new[spl]0[spl]5[spl]1[spl]0[spl]0[spl]more");
    Deliver(Srv::Item, last + 2, "1[spl]1[spl]later", 1, 110);
    save.AddSrvItem();
    save.AddSrvItem();                                                  // as after a return to the delivery
    EXPECT_EQ(second->time, 77);                                        // who holds the row sees it
    EXPECT_EQ(save.GetMstItem(1)->time, time);
    EXPECT_EQ(save.mstItemList.size(), items + 1);
    EXPECT_EQ(save.plantList.size(), plants + 1);
    // A new player has one of this plant, and 4 were added. The 5 must outlast the plant list
    // growing by one.
    EXPECT_EQ(save.GetItemCityNum(SaveData::ItemCategory::plant, second->id), 5);
    EXPECT_EQ(save.GetMstItem(last + 1)->name, "new");
}

TEST(Masters, KeepWhatTheServerDoesNotSayAboutACat) {
    LoadScene("Start");
    // A copy and no pointer, because the delivery may change the row itself, and then before and
    // after would be the same.
    Mst_Cat before = *Player().GetMstCat(2);
    // Three parts are all that comes: the name, a 2 and need_star. What lies behind the end of the
    // text keeps the shipped value.
    Deliver(Srv::Cat, 2, "new name[spl]2[spl]99");
    Player().AddSrvCat();
    const Mst_Cat* cat = Player().GetMstCat(2);
    EXPECT_EQ(cat->name, "new name");
    EXPECT_EQ(cat->need_star, 99);
    EXPECT_EQ(cat->need_stroke, before.need_stroke);
    EXPECT_EQ(cat->skill_id, before.skill_id);
}

TEST(Masters, FollowTheShippedFileAndOutliveADamagedCopy) {
    LoadScene("Start");
    std::size_t cats = Player().mst_catList.size();
    EXPECT_GE(cats, 6u);
    // The world goes first, so that no open database stands between the test and the file that it
    // replaces.
    World::Clear();
    std::string copy = Files::databaseFolder() + "/master.bytes";
    Files::Write(copy, "damaged");
    LoadScene("Start");
    EXPECT_EQ(Player().mst_catList.size(), cats);
    for (const char* name : {"/master.bytes", "/server_master.bytes"}) {        // only the first page can be read
        World::Clear();
        std::string bytes = *Files::Read(Files::databaseFolder() + name);
        // The beginning stays whole, so the file still looks like a database when it is opened,
        // and the damage shows later, on reading. This needs a file of at least 4096 bytes, or the
        // subtraction would wrap around to a huge length.
        Files::Write(Files::databaseFolder() + name, bytes.substr(0, 4096) + std::string(bytes.size() - 4096, 'x'));
        LoadScene("Start");
        EXPECT_EQ(Player().mst_catList.size(), cats) << name;
        EXPECT_TRUE(Player().oRMAccessSrv->GetMstVersion().empty()) << name;
    }
    World::Clear();
    Preferences::SetText("DBVerContent", "an older file");
    // This copy is not damaged, but it is the wrong database. The changed DBVerContent has to be
    // reason enough to take the shipped one again.
    Files::Write(copy, *Files::Read(Files::contentFolder() + "/databases/server_master.db"));
    LoadScene("Start");
    EXPECT_EQ(Player().mst_catList.size(), cats);
}

TEST(Stages, HaveTheirPlaceWhateverOrderTheyWereStoredIn) {
    LoadScene("Start");
    // Stage 1 comes twice, and the later 1 replaces the 3. Stages 2 and 4 were not played and get
    // 0, so that stage n stands at index n - 1.
    for (auto [stage, stars] : {std::pair{3, 2}, {1, 3}, {5, 1}, {1, 1}}) {
        Player().StageSave(0, stage, stars);
    }
    Player().StageSave(7, 2, 3);
    World::Clear();
    LoadScene("Start");
    EXPECT_EQ(Player().data.stageStars, std::vector({1, 0, 2, 0, 1}));
    EXPECT_EQ(Player().stageStarsData.thursday, std::vector({0, 3}));
    // 1 + 0 + 2 + 0 + 1. The three stars of Thursday, stored under 7, are not among them.
    EXPECT_EQ(WorldManager::getStageStarsNumAll(), 4);
    auto stars = *WorldManager::GetStageStars();
    stars[1] = 3;
    EXPECT_TRUE(WorldManager::SaveStarData(stars, 2, 3));
    EXPECT_EQ(Player().oRMAccess->GetStage(0, 2).Stage_Data, 3);
    // Here the argument is the very list that is written to, which must not be emptied before it
    // is read. Saving the same stars again adds nothing: 4 + 3 = 7.
    EXPECT_TRUE(WorldManager::SaveStarData(*WorldManager::GetStageStars(), 2, 3));          // its own list
    EXPECT_EQ(WorldManager::getStageStarsNumAll(), 7);
}

TEST(Stages, AreThoseOfTheWorld) {
    LoadScene("Start");
    StageData::Load();
    int total = StageData::stageTotal();
    EXPECT_GE(total, 50);
    EXPECT_FALSE(WorldManager::CurrentStage());
    WorldManager::SetStageNumber(3);
    EXPECT_EQ(WorldManager::CurrentStage()->stageId, 3);
    const int moves = WorldManager::CurrentStage()->touchTotal;
    StageModeManager::SetKind(PlayKind::StarWorld);                // counts its own stages
    // Choosing a kind does not carry the stage number over; there is no current stage until one is
    // set.
    EXPECT_FALSE(WorldManager::CurrentStage());
    WorldManager::SetStageNumber(3);
    EXPECT_LT(WorldManager::CurrentStage()->touchTotal, moves);
    WorldManager::SetWorld(WorldManager::Mode::Monday);            // has stars, but no stages
    EXPECT_EQ(WorldManager::worldMode(), WorldManager::Mode::Difficult);
    // 90 is the time, and 7 times 8 gives the 56 blocks checked below.
    StageData::SetEventStageData(4, 90, 7, 8);
    StageModeManager::SetKind(PlayKind::Weekly);
    EXPECT_EQ(WorldManager::CurrentStage()->timeTotal, 90);
    EXPECT_EQ(WorldManager::CurrentStage()->blocks.size(), 56u);
    StageModeManager::BackToMap();
    // The weekly stage has no place on the map, so the number set before it has to be there again.
    EXPECT_EQ(WorldManager::GetStageNumber(), 3);

    std::string board(99, '0');
    std::string record = ",0,0,0,0,60,0,0,0,0,0,0,0,0,0,0,";
    // The first number is the count of colours. Ids begin at 1 and GetStageData at 0, so this row
    // is seen as GetStageData(1).
    Deliver(Srv::PuzzleStage, 2, "3" + record + board, 12);
    Deliver(Srv::PuzzleStage, 4, "4" + record + "000");                          // no whole board
    Deliver(Srv::PuzzleStage, 5, "0" + record + board);                          // no colours
    Deliver(Srv::PuzzleStage, 6, "6" + record + board);                          // more than there are
    Deliver(Srv::PuzzleStage, total + 5, "4" + record + board);
    StageData::Load();
    EXPECT_EQ(WorldManager::GetStageData(1)->blockColorTotal, 3);
    EXPECT_NE(WorldManager::GetStageData(3)->blocks, "000");
    EXPECT_NE(WorldManager::GetStageData(4)->blockColorTotal, 0);
    EXPECT_NE(WorldManager::GetStageData(5)->blockColorTotal, 6);
    // Id total + 5 leaves a gap, yet the stage is put right behind the last one: index total is
    // filled, and total + 1 is empty.
    EXPECT_EQ(StageData::stageTotal(), total + 1);
    EXPECT_FALSE(WorldManager::GetStageData(total + 1));
    // The row with version 12 came before those with 1, so the answer is not simply the latest
    // delivery.
    EXPECT_EQ(Velmora::Scenic::WWW::Json::Post::AppVer(), "12");
}

TEST(Settings, ReadWhatTheServerStored) {
    EXPECT_TRUE(DiamondShop::FreeStage());
    EXPECT_EQ(DiamondShop::HeartPrice(), 25);
    DiamondShop::FreeStage(false);
    // Switching off stores 1, while nothing stored reads as on: the number is not the switch
    // itself.
    EXPECT_EQ(Preferences::GetInt("FreeStageKey"), 1);
    Preferences::SetInt("HeartSaleKey", 2);
    EXPECT_FALSE(DiamondShop::HeartSale());
    // Entries are parted by "&" and hold time and magni. The empty one is skipped, so entry 1 is
    // "x_50", whose time is read as 0. Entry 2 lacks its second half and gives 0 for both.
    DiamondShop::MixTime("8_100&&x_50&3");
    // -1 is no possible answer here, so a call that leaves the variables alone is noticed.
    int time = -1, magni = -1;
    DiamondShop::GetMixTime(1, time, magni);
    EXPECT_EQ(std::pair(time, magni), std::pair(0, 50));
    DiamondShop::GetMixTime(2, time, magni);
    EXPECT_EQ(std::pair(time, magni), std::pair(0, 0));
    DiamondShop::SetLoginBonusList();
    ASSERT_EQ(DiamondShop::LoginBonusItemList.size(), 7u);
    EXPECT_EQ(DiamondShop::LoginBonusItemList[6].itemNum, 300);
}

namespace {
struct Note {
    int number = 0;
    std::string text;
    FIELDS(Note, number, text)
};
}
TEST(Settings, KeepListsAndRecordsBesideTheDatabases) {
    using namespace Velmora::Basic::Data;
    PlayerPrefs::Save("list", ",", {"a", "", "ミケ"});
    // Load is not told the separator, so it has to be stored along with the list. The empty entry
    // in the middle must survive.
    EXPECT_EQ(PlayerPrefs::Load("list"), std::vector<std::string>({"a", "", "ミケ"}));
    PlayerPrefs::Save("list", "", {"a", "b"});
    // Without a separator nothing tells where an entry ends, and the list comes back as one.
    EXPECT_EQ(PlayerPrefs::Load("list"), std::vector<std::string>({"ab"}));

    Serialize::Save("note", Note{7, "ミケ"});
    EXPECT_EQ(Preferences::GetText("note").find("text"), std::string::npos);
    EXPECT_EQ(Serialize::Load<Note>("note")->text, "ミケ");
    // A name that was not saved gives an empty result and no Note with defaults.
    EXPECT_FALSE(Serialize::Load<Note>("nothing"));
}
