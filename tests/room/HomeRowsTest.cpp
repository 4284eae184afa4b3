// Whose rows the home shows.
#include "Game.h"

#include "data/SaveData.h"
#include "engine/Json.h"
#include "room/HomeRows.h"
#include "social/CityData.h"
#include "social/PostManager.h"

TEST(HomeRows, AreThePlayersOrTheFriends) {
    using enum ORMAccess::CategoryType;
    LoadScene("Start");
    const auto own = HomeRows::Of(Building);
    // There must be some, or the checks below couldn't tell the player's rows from none at all.
    ASSERT_FALSE(own.empty());

    auto friends = std::make_shared<CityData>();
    // Of the three buildings the null is skipped, which leaves two. The last has nothing but its
    // item, and the missing fields don't stop it from being read.
    FromJson(Json::Parse(R"({"building": [null, {"itemId": 8, "identityNo": 2, "x": -79, "y": 20, "r": 1, "maxTime": 3,
                              "nowTime": 60, "state09": 5, "state10": 4}, {"itemId": 9}],
                             "catExtra": [{"catNo": 7, "name": "Plum", "status03": 1, "status05": 2}], "maker": null})"),
             *friends);
    PostManager::FriendCityData = friends;
    EXPECT_EQ(HomeRows::Of(Building).size(), own.size());              // the visit is over, or has not begun
    PostManager::VisitMode = true;
    const auto things = HomeRows::Of(Building);
    ASSERT_EQ(things.size(), 2u);
    const Tbl_User_Item& bowl = things[0];
    // The friend's data has names where the rows have numbers: x and y go to state01 and state02,
    // identityNo to state03, maxTime and nowTime to state06 and state07, r to state08.
    EXPECT_EQ(std::tie(bowl.item_id, bowl.use_flag, bowl.state01, bowl.state02, bowl.state03, bowl.state06, bowl.state07,
                       bowl.state08, bowl.state09, bowl.state10),
              std::make_tuple(8, 0, -79, 20, 2, 3, 60, 1, 5, 4));
    const auto cats = HomeRows::Of(Cat);
    ASSERT_EQ(cats.size(), 1u);
    EXPECT_EQ(std::tie(cats[0].item_id, cats[0].state03, cats[0].state05), std::make_tuple(7, 1, 2));
    // The maker is null and the other two aren't mentioned. Both give no rows.
    for (const auto category : {Maker, Goods, Order}) {
        EXPECT_TRUE(HomeRows::Of(category).empty());
    }
    PostManager::FriendCityData = nullptr;                             // never the player's own during a visit
    EXPECT_TRUE(HomeRows::Of(Building).empty());
}
