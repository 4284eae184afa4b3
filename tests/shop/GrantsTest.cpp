// What each reward and each purchase changes, what it answers, and whether that is stored by then.
#include "Game.h"
#include "data/SaveData.h"
#include "engine/Text.h"
#include "shop/BuyDiamondButton.h"
#include "shop/Grants.h"
#include "stage/WorldManager.h"

#include <set>

namespace {
using enum RewardCategory;
SaveData& Player() { return *SaveData::instance; }

// "coinNum 1505" for each field that differs from `before`, "+2/3#0:-1" for each new inventory row: its category, item,
// copy and use flag. A "?" follows what isn't stored yet.
struct State {
    Json record = ToJson(Player().data);
    std::set<std::string> rows = Rows();

    static std::set<std::string> Rows() {
        std::set<std::string> all;
        for (int category = 1; category < 60; category++) {
            for (const Tbl_User_Item& row : Player().oRMAccess->GetDataItemList(ORMAccess::CategoryType(category))) {
                all.insert("+" + NumberText(category) + "/" + NumberText(row.item_id) + "#" + NumberText(row.state03) + ":" +
                           NumberText(row.use_flag));
            }
        }
        return all;
    }
    static bool Stored(const std::string& name) {
        for (const RecordField& field : RecordFields()) {
            if (field.name == name) {
                ORMAccess& rows = *Player().oRMAccess;
                return field.isText() ? rows.GetDataStr(field.key).Data == field.StoredText(Player().data)
                                      : rows.GetDataInt(field.key).Data == field.Number(Player().data);
            }
        }
        return true;
    }
    std::string Changes() const {
        std::vector<std::string> changes;
        const Json now = ToJson(Player().data);
        for (std::size_t i = 0; i < now.keys.size(); i++) {
            if (now.keys[i] != "logoutTime" && now.items[i].Write() != record.items[i].Write()) {
                changes.push_back(now.keys[i] + " " + now.items[i].asText() + (Stored(now.keys[i]) ? "" : "?"));
            }
        }
        for (const std::string& row : Rows()) {
            if (!rows.contains(row)) {
                changes.push_back(row);
            }
        }
        std::string text;
        for (const std::string& change : changes) {
            text += (text.empty() ? "" : ", ") + change;
        }
        return text;
    }
};

std::string Zeros(int number) {
    std::string text;
    for (; number > 0; number--) {
        text += "_0";
    }
    return text;
}

struct Case {
    RewardCategory category;
    int id, amount;
    std::string changes;
    int result;
};
}

TEST(Grants, OfPurchasesChangeWhatTheirCategoryNames) {
    LoadScene("Start");
    Player().Save();
    Player().data.playLockStage = 35;
    BuyDiamondButton& button = SceneObject::Create("Button").AddComponent<BuyDiamondButton>();
    const struct {
        RewardCategory category;
        int addNum, foodNum;
        bool getOnly;
        std::string changes;
        int result;
    } cases[] = {
        {Slow, 3, 1, false, "slowPoint 3?", 3},                                  // no reward grants these
        {CatCapacity, 1, 1, false, "catCapacityCurrent 2?", 2},
        {CityAnimalCapacity, 1, 1, false, "catCapacityBuy 1?", 1},
        {LifeLimitPlus, 3, 1, false, "chancePoint 8?, addChance 3?", 3},
        {StageFree, 3600, 1, false, "stageFreeTimer 3600?", 3600},
        {CatCapacityMission, 9, 2, false, "catCapacityMission 2?", 2},
        {Collection, 1, 1, false, "", -1},
        {Cat, 16, 1, false, "+1/16#0:-1", 16},
        {Building, 4, 1, false, "+2/4#0:0", 4},                                  // into the room …
        {Building, 4, 1, true, "+2/4#1:-1", 4},                                  // … or the box
        {Building, 99999, 1, false, "", -1},
        {Interior, 236, 1, false, "+5/236#0:-1", 236},
        {StageUnlock, 1, 1, false, "playLockStage 60", -1},
        {StageUnlock, 1, 1, false, "playLockStage 75", -1},
        {ExtensionFloor, 2, 1, false, "extensionFloor 1,2?, +5/234#1:0, +5/235#1:0", 2},
        {CoinPack6, 0, 1, false, "coinNum 251500?", 251500},
        {TrainReward, 1, 1, false, "", -1},
    };
    for (const auto& [category, addNum, foodNum, getOnly, changes, result] : cases) {
        const State before;
        EXPECT_EQ(button.AddItem(category, addNum, getOnly, false, foodNum), result) << ToText(category);
        EXPECT_EQ(before.Changes(), changes) << ToText(category);
        Player().Save();
    }
}

TEST(Grants, BringACopyBackThatWasSold) {
    LoadScene("Start");
    ORMAccess& rows = *Player().oRMAccess;
    rows.InsertDataItem(ORMAccess::CategoryType::Cat, 5, 7, 7, 4, 0, 0, 0, 0, 0, 0, 0, ORMAccess::UseFlagType::Sell);
    BuyDiamondWindow::GetItem(Cat, 5, 1);
    const auto copies = rows.GetDataItemList(ORMAccess::CategoryType::Cat, 5);
    ASSERT_EQ(copies.size(), 1u);
    EXPECT_EQ(copies[0].state03, 4);
    EXPECT_EQ(copies[0].use_flag, -1);
    EXPECT_EQ(copies[0].state01, 0);
}

TEST(Grants, OpenStagesWithoutTakingStarsAway) {
    LoadScene("Start");
    Player().data.stageStars = {1, 3};
    BuyDiamondWindow::GetItem(StageUnlock, 2, 4);
    EXPECT_EQ(Player().data.stageStars, std::vector<int>({2, 3, 2, 2}));
    BuyDiamondWindow::GetItem(DifficultStageUnlock, 2, 1);
    EXPECT_EQ(WorldManager::worldMode(), WorldManager::Mode::Normal) << "the player stays where they are";
    World::Clear();
    LoadScene("Start");
    EXPECT_EQ(Player().data.stageStars, std::vector<int>({2, 3, 2, 2}));
}

TEST(Grants, OfRewardsChangeWhatTheirCategoryNames) {
    LoadScene("Start");
    Player().Save();
    const Case cases[] = {
        {Coin, 0, 5, "coinNum 1505", 1505},
        {LifeUp, 0, 2, "chancePoint 7", 7},
        {LifeLimitPlus, 0, 2, "chancePoint 9, addChance 2", 2},
        {Slow, 0, 3, "", 0},
        {StagePlayUnlock, 0, 1, "", 0},
        {Diamond, 0, -999, "", 22},                                              // no prize takes anything away
        {Cat, 3, 1, "+1/3#0:-1", 0},
        {Cat, 3, 4, "+1/3#2:-1", 0},                                             // one cat, whatever the amount says; 1 is the kitten in the baby room
        {Cat, 0, 1, "", 0},
        {Building, 4, 1, "+2/4#0:-1", 0},
        {Goods, 300, 2, "+6/300#0:-1", 0},
        {RewardCategory::Shop, 4, 1, "+49/4#0:-1", 0},
        {CatEffect, 2, 3, "+20/2#0:-1", 0},
        {CatCapacityMission, 0, 1, "catCapacityMission 1", 0},
        {Collection, 3, 5, "collectionNum 0_0_1" + Zeros(41), 0},
        {DressUpGacha, 0, 2, "gachaFree 1, headDress 0_1" + Zeros(13) + ", +13/2#0:1", 1},
        {StageFree, 0, 60, "stageFreeTimer 60", 0},
        {StageFree, 0, 10, "", 0},                                               // a longer time is not taken away
        {StrokeFree, 0, 30, "strokeFreeTimer 30", 0},
        {FeatherToy, 2, 3, "cityFeatherToy 0_3_0", 2},
        {CoinPack3, 0, 9, "coinNum 24005?", 24005},
        {StageStar, 0, 3, "starNum 3?", 3},
    };
    for (const Case& one : cases) {
        const State before;
        EXPECT_EQ(BuyDiamondWindow::GetItem(one.category, one.id, one.amount), one.result) << ToText(one.category);
        EXPECT_EQ(before.Changes(), one.changes) << ToText(one.category);
        Player().Save();
    }
}
