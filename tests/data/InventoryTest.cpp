// The inventory's operations, row by row, and the town's counts.
#include "Game.h"
#include "data/Lists.h"
#include "data/SaveData.h"

#include <functional>

namespace {
using Category = ORMAccess::CategoryType;
using UseFlag = ORMAccess::UseFlagType;
using State05 = ORMAccess::State05Type;
using ItemCategory = SaveData::ItemCategory;
SaveData& Player() { return *SaveData::instance; }

// use_flag and the states in order.
std::string Text(const Tbl_User_Item& row) {
    // Eleven numbers joined by "_": use_flag first, so stateNN stands at index NN. The identity is
    // state03, the fourth number.
    return JoinNumbers({row.use_flag, row.state01, row.state02, row.state03, row.state04, row.state05, row.state06,
                        row.state07, row.state08, row.state09, row.state10});
}
}

TEST(Inventory, ChangesWhatEachOperationNames) {
    struct Case {
        const char* what;
        std::function<void(ORMAccess&)> change;
        std::string copy1, copy2;              // two copies of one item, identity 1 and 2
    };
    // Except for the identity the numbers repeat their column, 11 for state01 up to 20 for
    // state10, so a value that lands in the wrong column is seen at once. The leading 0 is
    // UseFlag::Cage1.
    const std::string one = "0_11_12_1_14_15_16_17_18_19_20", two = "0_11_12_2_14_15_16_17_18_19_20";
    constexpr auto goods = Category::Goods;
    // The expected texts show which columns an operation writes. "whole" puts its seven numbers
    // into state01, 02, 08, 06, 07, 09 and 10 in this order and leaves state04 and state05 alone;
    // "timer" writes state06, 07 and 09 and skips 08. A sum returns the new value, 20 + 5 = 25, or
    // -1 when there is no such copy. Both copies are compared in each case, so a change that
    // reaches the wrong one fails too.
    const Case cases[] = {
        {"use flag", [](auto& a) { a.UpdateDataItem(goods, 9, 1, UseFlag::Get); }, "-1_11_12_1_14_15_16_17_18_19_20",
         two},
        {"place",
         [](auto& a) {
             // The position is cut towards zero, 12.9 to 12 and -3.7 to -3, and goes to state01
             // and state02. State05::Use is stored as 1, and the last argument goes to state10.
             a.UpdatePosition(goods, 9, 1, {12.9f, -3.7f}, State05::Use, 4);
         },
         "0_12_-3_1_14_1_16_17_18_19_4", two},
        {"whole", [](auto& a) { a.UpdateDataItem(goods, 9, 2, UseFlag::Sell, 1, 2, 3, 4, 5, 6, 7); }, one,
         "-5_1_2_2_14_15_4_5_3_6_7"},
        {"column 10", [](auto& a) { a.UpdateDataState(goods, 9, 1, 10, 5); }, "0_11_12_1_14_15_16_17_18_19_5", two},
        {"sum", [](auto& a) { EXPECT_EQ(a.AddDataState(goods, 9, 2, 10, 5), 25); }, one,
         "0_11_12_2_14_15_16_17_18_19_25"},
        {"sum of nothing", [](auto& a) { EXPECT_EQ(a.AddDataState(goods, 9, 3, 1, 5), -1); }, one, two},
        {"timer", [](auto& a) { a.UpdateCityRestTimeAndFoodNo(goods, 9, 1, 1, 2, 3); }, "0_11_12_1_14_15_1_2_18_3_20",
         two},
        {"only that state04",
         [](auto& a) {
             // The fourth argument is a condition on state04, then come column and value. Both
             // copies have 14 there, so 13 changes nothing in copy 1, while 14 sets state01 of
             // copy 2 to 0.
             a.UpdateDataState(goods, 9, 1, 13, 1, 0);
             a.UpdateDataState(goods, 9, 2, 14, 1, 0);
         },
         one, "0_0_12_2_14_15_16_17_18_19_20"},
        {"every copy", [](auto& a) { a.UpdateDataUseFlag(goods, 9, -1); }, "-1_11_12_1_14_15_16_17_18_19_20",
         "-1_11_12_2_14_15_16_17_18_19_20"},
        {"or insert",
         [](auto& a) {
             // There is no copy 3 yet, so the update has to insert it, without touching the other
             // two.
             a.UpdateOrInsertDataItem(goods, 9, 3, UseFlag::Get);
             EXPECT_EQ(a.GetDataItemOne(goods, 9, 3)->use_flag, -1);
         },
         one, two},
        {"another category", [](auto& a) { a.UpdateDataUseFlag(Category::Maker, 9, -1); }, one, two},
    };
    LoadScene("Start");
    auto& access = *Player().oRMAccess;
    // Inside the loop "one" is the case and hides the text of the same name above.
    for (const Case& one : cases) {
        // Cases must not see each other's rows: "or insert" leaves a third copy behind, and a new
        // home brings first things of its own.
        access.DeleteUserItem();
        for (int identity : {1, 2}) {
            access.InsertDataItem(goods, 9, 11, 12, identity, 14, 15, 16, 17, 18, 19, 20, UseFlag::Cage1);
        }
        one.change(access);
        EXPECT_EQ(Text(*access.GetDataItemOne(goods, 9, 1)), one.copy1) << one.what;
        EXPECT_EQ(Text(*access.GetDataItemOne(goods, 9, 2)), one.copy2) << one.what;
    }
}

TEST(Inventory, CountsTheTownsItems) {
    LoadScene("Start");
    auto& save = Player();
    // Plants and foods go by item id, all others by place; a new one counts as one.
    const Mst_Item* food = save.GetMstItem(ItemCategory::food, 2);
    // The id belongs to the second food, so the count appears at index 1 of foodList.
    save.AddItemCity(ItemCategory::food, food->id, 3, false);
    EXPECT_EQ(save.foodList[1], 3);
    // 3 - 10 would be -7; a count stops at 0.
    save.AddItemCity(ItemCategory::food, food->id, -10, false);
    EXPECT_EQ(save.GetItemCityNum(ItemCategory::food, food->id), 0);
    save.AddItemCityNew(ItemCategory::collection, 3);
    save.AddItemCity(ItemCategory::collection, 3, 2, false);
    EXPECT_EQ(save.GetItemCityNum(ItemCategory::collection, 3), 3);
    // Marking as new gives 1 only where there was nothing. Here 1 + 2 = 3 are there already, and
    // they stay.
    save.AddItemCityNew(ItemCategory::collection, 3);
    EXPECT_EQ(save.GetItemCityNum(ItemCategory::collection, 3), 3);

    // What this version doesn't know changes nothing.
    std::string before = save.data.cityFood;
    save.AddItemCity(ItemCategory::food, 999999, 1, false);
    save.SetItemCity(ItemCategory::collection, 57, 1, false);
    EXPECT_EQ(save.data.cityFood, before);

    save.SetItemCity(ItemCategory::food, save.GetMstItem(ItemCategory::food, 1)->id, 3, false);
    save.SetItemCity(ItemCategory::food, food->id, 7, false);
    // Pairs of id and count, joined by commas. The second food with 7 comes before the first with
    // 3, so the text follows neither the list of foods nor the order in which they were set.
    EXPECT_EQ(save.GetItemCitywSortString(ItemCategory::food),
              JoinNumbers({food->id, 7}) + "," + JoinNumbers({save.GetMstItem(ItemCategory::food, 1)->id, 3}));

    // A part that is no number is read as 0, and the places that the text lacks are filled with 0
    // up to eleven.
    save.RestoreItemCityList(ItemCategory::cityMission, "4_x_-1");
    EXPECT_EQ(save.data.cityMission, "4_0_-1_0_0_0_0_0_0_0_0");
}

TEST(Inventory, DressesTheHamster) {
    LoadScene("Start");
    auto& save = Player();
    for (int copy = 0; copy < 3; copy++) {
        save.GetDressItem(DressType::head, 3);
    }
    save.GetDressItem(DressType::head, 1);
    save.SetDress(DressType::head, 1, SaveData::UseFlag::Use);
    // A minus sign marks the dress that is worn, and the amount stays readable behind it: hat 3
    // goes from 3 to -3, while hat 1 goes from -1 back to 1.
    save.SetDress(DressType::head, 3, SaveData::UseFlag::Use);
    // One more of a worn hat has to count away from zero, -3 to -4, or the player would lose one
    // by getting one.
    save.GetDressItem(DressType::head, 3);
    // The list has fifteen places, so hat 16 has none and must leave the text as it is.
    save.GetDressItem(DressType::head, 16);
    EXPECT_EQ(save.data.headDress, "1_0_-4_0_0_0_0_0_0_0_0_0_0_0_0");
    EXPECT_EQ(save.GetUseDress(DressType::head), 3);
    auto worn = *save.oRMAccess->GetDataItemOne(Category::Head, 3);
    EXPECT_EQ(worn.use_flag, -1);
    // The row holds the bare amount, without the sign that the packed text uses.
    EXPECT_EQ(worn.state01, 4);
    save.Save();
    World::Clear();
    LoadScene("Start");
    // Player() is asked again, because "save" refers to the world that was cleared.
    EXPECT_EQ(Player().GetDress(DressType::head, 3), -4);
}

// What a record stores, what is read back, and what a change of one of its values changes.
TEST(Inventory, RecordsNameTheirColumns) {
    LoadScene("Start");
    ORMAccess& rows = *SaveData::instance->oRMAccess;
    rows.DeleteUserItem();
    rows.Insert(CatRow{.id = 5, .identityNo = 1, .room = 2, .name = "Momo", .strokes = 3, .love = 40, .skillRest = 60});
    // Same id, other identity: a Set on copy 1 that looked at the id alone would change this one's
    // love as well.
    rows.Insert(CatRow{.id = 5, .identityNo = 2, .room = -1, .love = 41});
    rows.Insert(PlacedRow{.category = UserItemCategory::Maker, .id = 98, .x = -12, .mirrored = true, .createNo = 21, .floor = 3});
    rows.Insert(OrderRow{.group = 7, .index = 1, .catNo = 5, .kind = 2, .needed = 4});
    rows.Insert(OrderRow{.group = 7, .index = 2, .catNo = 5, .kind = 2, .needed = 9});
    rows.Insert(SaleRow{.id = 3, .run = 2, .restTime = 300});

    auto first = rows.Find<CatRow>(5, 1);
    ASSERT_TRUE(first);
    EXPECT_EQ(first->name, "Momo");
    rows.Set(*first, &CatRow::love, 55);
    rows.Set(*first, &CatRow::name, "Mimi");
    rows.Set(*first, &CatRow::room, -1);
    // Read as a plain row, past CatRow, to see the columns themselves: room is use_flag, strokes
    // state01, identityNo state03, love state06 and skillRest state09. The 60 was not set again
    // and must still be there.
    auto stored = rows.GetDataItemOne(UserItemCategory::Cat, 5, 1);
    EXPECT_EQ(stored->name + " " + Text(*stored), "Mimi -1_3_0_1_0_0_55_0_0_60_0");
    EXPECT_EQ(rows.Find<CatRow>(5, 2)->love, 41) << "the other copy stays";

    // A PlacedRow has its category as a value, so the search has to name it; the 0 is the identity
    // that the row got by default.
    auto maker = rows.Find<PlacedRow>(98, 0, UserItemCategory::Maker);
    ASSERT_TRUE(maker);
    EXPECT_TRUE(maker->mirrored && maker->x == -12 && maker->createNo == 21 && maker->floor == 3);

    auto wish = rows.List<OrderRow>();
    ASSERT_EQ(wish.size(), 2u);
    // The second entry of the list is the order with index 2. Its group and index have to lead Set
    // to that row, and the order with index 1 keeps progress 0.
    rows.Set(wish[1], &OrderRow::progress, 6);
    EXPECT_EQ(rows.Find<OrderRow>(7, 1)->progress, 0);
    EXPECT_EQ(rows.Find<OrderRow>(7, 2)->progress, 6);

    auto sale = rows.Find<SaleRow>(3);
    ASSERT_TRUE(sale);
    // The run is a value and no part of the key: after it changes from 2 to 3 the sale is still
    // found by its id, also for the next Set.
    rows.Set(*sale, &SaleRow::run, 3);
    rows.Set(*sale, &SaleRow::bought, 1);
    EXPECT_TRUE(rows.Find<SaleRow>(3)->run == 3 && rows.Find<SaleRow>(3)->bought == 1);
}
