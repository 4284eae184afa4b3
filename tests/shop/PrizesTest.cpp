#include "Game.h"
#include "app/MessageWindow.h"
#include "app/UINotice.h"
#include "data/SaveData.h"
#include "room/Home.h"
#include "shop/AchieveManager.h"
#include "shop/GiftWinodw.h"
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
