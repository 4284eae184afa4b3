// What each reward and each purchase changes, what it answers, and whether that is stored by then.
#include "Game.h"
#include "data/SaveData.h"
#include "engine/Text.h"
#include "shop/BuyDiamondButton.h"
#include "shop/Grants.h"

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

TEST(Grants, OfRewardsChangeWhatTheirCategoryNames) {
    LoadScene("Start");
    Player().Save();
    const Case cases[] = {
        {Coin, 0, 5, "coinNum 1505", 1505},
        {LifeUp, 0, 2, "chancePoint 7", 7},
        {LifeLimitPlus, 0, 2, "chancePoint 9, addChance 2", 2},
        {Slow, 0, 3, "", 0},
        {StagePlayUnlock, 0, 1, "", 0},
        {Diamond, 0, -999, "diamondPoint 0", 0},
        {Cat, 3, 1, "+1/3#0:-1", 0},
        {Cat, 3, 1, "+1/3#1:-1", 0},
        {Cat, 0, 1, "", 0},
        {Building, 4, 1, "+2/4#0:-1", 0},
        {RewardCategory::Shop, 4, 1, "+49/4#0:-1", 0},
        {CatEffect, 2, 1, "+20/2#0:-1", 0},
        {CatCapacityMission, 0, 1, "catCapacityMission 1", 0},
        {Collection, 3, 5, "collectionNum 0_0_1" + Zeros(41), 0},
        {DressUpGacha, 0, 2, "gachaFree 1, headDress 0_1" + Zeros(13) + ", +13/2#0:1", 1},
        {StageFree, 0, 60, "stageFreeTimer 60", 0},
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
