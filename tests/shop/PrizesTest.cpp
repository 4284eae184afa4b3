#include "Game.h"
#include "app/MessageWindow.h"
#include "app/UINotice.h"
#include "data/SaveData.h"
#include "room/Home.h"
#include "shop/AchieveManager.h"
#include "shop/GiftWinodw.h"
#include "shop/LoginBonus.h"
#include "shop/PrizeRow.h"

namespace {
PlayerRecord& Player() { return SaveData::instance->data; }
}

TEST(Gifts, AreGivenOnceThoughTheWindowIsGone) {
    Home home;
    Player().coinNum = 0;
    Steps(60);
    Get<GiftWinodw>("Gift box").ClickOpenButton();
    Steps(60);
    const int waiting = UINotice::GetNotice(UINoticeType::Present);
    EXPECT_GT(waiting, 1);
    PrizeRow& row = Get<PrizeRow>("Gift box/Frame/Content/List/Rows/Row");
    row.Take();
    row.Take();                                  // a second tap before the answer
    Find("Gift box").Destroy();
    Steps(60);
    EXPECT_EQ(Player().coinNum, 500);
    EXPECT_EQ(UINotice::GetNotice(UINoticeType::Present), waiting - 1);
}

TEST(Achievements, PayEachStepOnceAndInOrder) {
    Home home;
    AchieveManager& window = Get<AchieveManager>("Achievements");
    using Type = AchieveManager::AchieveType;
    Player().totalLoginDay = 20;                 // the first three steps are reached
    Player().chancePoint = 0;
    const int crosses = Player().crossPoint, hammers = Player().hammerPoint;
    for (int i = 0; i < 5; i++) {
        window.Take(Type::LoginDay);
    }
    EXPECT_EQ(Player().loginDayAchieveId, 3);
    EXPECT_EQ(Player().crossPoint, crosses + 1);
    EXPECT_EQ(Player().hammerPoint, hammers + 1);
    window.Take(Type::Stroke);                   // has no steps
    EXPECT_EQ(AchieveManager::CheckAchieve(Type::Love, 10)->itemNum, 10);
    EXPECT_FALSE(AchieveManager::CheckAchieve(Type::Love, 11));
    EXPECT_FALSE(AchieveManager::CheckAchieve(Type::Stroke, 100));
}

TEST(LoginBonus, GivesEachDayItsGift) {
    Home home;
    PlayerRecord& player = Player();
    player.coinNum = player.totalLoginDay = player.continueLoginTotal = player.beginnerLoginBonus = 0;
    const struct {
        bool continues;
        int beginnerDays, coins;
    } days[] = {{false, 1, 0}, {true, 2, 0}, {false, 3, 0}, {true, 4, 0}, {true, 5, 0}, {true, 6, 0}, {true, 7, 0},
                {true, 7, 100},                  // the sixth in a row
                {true, 7, 400},                  // the seventh is the large one
                {false, 7, 500}};
    for (const auto& day : days) {
        LoginBonus::Grant({.bonus_flg = 1, .is_renzoku = day.continues});
        EXPECT_EQ(player.beginnerLoginBonus, day.beginnerDays) << player.totalLoginDay;
        EXPECT_EQ(player.coinNum, day.coins) << player.totalLoginDay;
    }
    LoginBonus::Grant({.bonus_flg = 0, .is_renzoku = 1});
    EXPECT_EQ(player.totalLoginDay, 10);
    LoginBonus::EventBonus event{.count = 2, .reward_info = "1_0_5,2_3,1_0_70,x_1_1"};
    EXPECT_EQ(event.RewardList().size(), 2u);
    LoginBonus::Grant({.bonus_flg = 1, .is_renzoku = 1, .event_bonus = {event}});
    EXPECT_EQ(player.coinNum, 500 + 100 + 70);
}
