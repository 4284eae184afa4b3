#include "Game.h"
#include "ads/AdNetwork.h"
#include "ads/AdmobVideoMediationManager.h"
#include "app/MainManager.h"
#include "app/MessageWindow.h"
#include "data/SaveData.h"
#include "engine/Device.h"
#include "engine/Label.h"
#include "engine/Later.h"
#include "net/DiamondShop.h"
#include "room/Home.h"
#include "shop/CollectionRoulette.h"
#include "shop/RouletteManager.h"
#include "shop/WheelGame.h"

#include <numeric>

namespace {
PlayerRecord& Player() { return SaveData::instance->data; }
int Clothes() {
    int number = 0;
    for (auto type : {DressType::head, DressType::clothes, DressType::face}) {
        for (int item = 1; item <= 15; item++) {
            number += std::abs(SaveData::instance->GetDress(type, item));
        }
    }
    return number;
}
void BringPrizes() {
    RouletteManager::LoadRoulettePurrloft();
    WaitUntil([] { return !RouletteManager::roulette_list.empty(); }, "the list");
    DiamondShop::PurrloftRouletteGaccaId = 4;
    DiamondShop::PurrloftRouletteTime(14400);
}
int Stamps() {
    const auto& pieces = SaveData::instance->collectionNumList;
    return std::accumulate(pieces.begin(), pieces.end(), 0);
}
}

TEST(PrizeGroups, AreReplacedWhenNothingOfThemIsLeft) {
    const std::vector<RouletteList> list{{.id = 1, .gacca_id = 7, .piece_id = 0, .weight = 300},
                                         {.id = 2, .gacca_id = 7, .piece_id = 2, .piece_weight = 1, .weight = 5, .e_cat = 73, .e_id = 1},
                                         {.id = 3, .gacca_id = 7, .piece_id = 1, .piece_weight = 0, .weight = 0, .e_cat = 1, .e_vol = 9},
                                         {.id = 4, .gacca_id = 7, .piece_id = -2, .weight = 5, .e_cat = 21, .e_vol = 3},
                                         {.id = 5, .gacca_id = 7, .piece_id = -1, .weight = 5, .e_cat = 21, .e_vol = 4},
                                         {.id = 6, .gacca_id = 8, .piece_id = 1, .weight = 5, .e_cat = 21}};
    const struct {
        bool (*leftOut)(const RouletteList& row);
        int prize;
    } cases[] = {{[](const RouletteList&) { return false; }, 2}, {[](const RouletteList& row) { return row.e_cat == 73; }, 4}};
    for (const auto& [leftOut, prize] : cases) {
        const PrizeGroups groups(list, 7, leftOut);
        ASSERT_EQ(groups.groups.size(), 2u);
        EXPECT_EQ(groups.groups[0].rows[0].id, 3);
        const auto drawn = groups.Draw();        // the other group weighs nothing
        ASSERT_TRUE(drawn);
        EXPECT_EQ(groups.at(*drawn).id, prize);
        EXPECT_EQ(drawn->chance, 1000);
    }
    EXPECT_FALSE(PrizeGroups(list, 9, cases[0].leftOut).Draw());
}

TEST(AlbumWheel, SellsOnlyStampsThatAreMissing) {
    Home home;
    CollectionRoulette& wheel = Get<CollectionRoulette>("Album wheel");
    auto& pieces = SaveData::instance->collectionNumList;
    std::fill(pieces.begin(), pieces.end(), 1);
    Player().coinNum = 299;
    wheel.OpenCollectionRouletteWindow();
    Steps(30);
    wheel.TouchStart();
    EXPECT_EQ(Player().coinNum, 299);
    const int stamps = Stamps();
    for (int turn = 0; turn < 12; turn++) {
        Player().coinNum = 300;
        wheel.TouchStart();
        const int left = Player().coinNum;       // 0, or what was won
        wheel.TouchStart();                      // it turns
        EXPECT_EQ(Player().coinNum, left);
        Steps();
        EXPECT_FALSE(Find("Album wheel/Frame/Purse/Coins/Plus").activeInHierarchy()) << "a shop would cover the prize";
        Steps(240);
        Press(Key::Back);                        // "You got these!"
        Steps(30);
    }
    EXPECT_EQ(Stamps(), stamps);
}

// Who tells friends about a prize turns once more, for things to wear. What a wheel shows is what its next turn gives, this time and the next.
TEST(Wheels, ShowWhatTheirNextTurnGives) {
    Home home;
    BringPrizes();
    const struct {
        const char *wheel, *open;
        std::function<void()> turn;
    } wheels[] = {{"Album wheel", "OpenCollectionRouletteWindow", [] { Tap("Album wheel/Frame/Buttons/Spin"); }},
                  {"Prize wheel", "Open", [] { Get<RouletteManager>("Prize wheel").OrvidAdsResult(), Tap("Prize wheel/Frame/Table/Wheel"); }}};
    Player().coinNum = 1000;
    for (const auto& [name, open, turn] : wheels) {
        SCOPED_TRACE(name);
        const std::string frame = name + std::string("/Frame/");
        const auto wears = [&] { return Find(frame + "Table/Wheel/1/Wearer").active(); };
        const auto see = [&](int clothesMore, const std::function<void()>& go) {
            const int clothes = Clothes();
            go();
            EXPECT_EQ(Clothes(), clothes + clothesMore);
            Steps(240);
            Tap("Obtained/Frame/Content/Ok");
            Steps(90);
            EXPECT_FALSE(wears()) << "what is paid for next";
        };
        Invoke(name, open);
        Steps(90);
        EXPECT_FALSE(Find(frame + "Tell/Share").active()) << "nothing was won yet";
        see(0, turn);
        see(1, [&] {
            Tap(frame + "Tell/Share");
            Steps(5);
            EXPECT_TRUE(wears());
            EXPECT_FALSE(Find(frame + "Close").active()) << "it is to be seen first";
            Tap(frame + "Table/Wheel");
        });
        EXPECT_FALSE(Find(frame + "Tell/Share").active()) << "once";
        see(0, turn);
        EXPECT_TRUE(Find(frame + "Tell/Share").active());
        Tap(frame + "Close");
        Steps(60);
        Press(Key::Back);                        // the album, from which one of them is opened
        Steps(60);
    }
    EXPECT_EQ(TestDevice::Current().shared.size(), 2u);
}

TEST(AlbumWheel, CostsWhatItHasSaidAllAlong) {
    Home home;
    Player().coinNum = 1000;
    const int said = PrizeGroups::Price(PrizeGroups::CollectionWheel(), 1)->weight;
    Invoke("Album wheel", "OpenCollectionRouletteWindow");
    Steps(90);
    home.server.Answer("/user/loadGaccaList", R"({"gacca_list": [{"id": 1, "gacca_id": 1, "weight": 999, "e_cat": 1}, {"id": 2, "gacca_id": 1, "piece_id": 1, "piece_weight": 1, "weight": 1, "e_cat": 1, "e_vol": 5}]})");
    RouletteManager::LoadRoulettePurrloft();
    Steps(60);
    Tap("Album wheel/Frame/Buttons/Spin");
    EXPECT_GE(Player().coinNum, 1000 - said);
}

namespace {
// On a phone, a film takes its time to cover the screen.
struct SlowNetwork : AdNetwork {
    std::function<void(End end)> film;
    void Load(Kind, std::function<void(bool loaded)> answer) override { Later([answer] { answer(true); }); }
    void Show(Kind, std::function<void(End end)> answer) override { film = std::move(answer); }
    void Banner(bool) override {}
};
}

TEST(PrizeWheel, IsNotLeftBeforeTheFilmThatTurnsIt) {
    MainManager::CheckedATT = true;              // the start waits for it, too
    Home home;
    BringPrizes();
    SlowNetwork network;
    AdNetwork* const before = std::exchange(AdNetwork::current, &network);
    WaitUntil([] { return AdmobVideoMediationManager::Ready(); }, "a film");
    Invoke("Prize wheel", "Open");
    Steps(60);
    Tap("Prize wheel/Frame/Buttons/Spin");
    Steps(60);
    Press(Key::Back);
    EXPECT_FALSE(Find("Prize wheel/Frame/Close").active());
    network.film(AdNetwork::End::Rewarded);
    Steps(5);
    Tap("Prize wheel/Frame/Table/Wheel");
    Steps(240);
    Tap("Obtained/Frame/Content/Ok");
    Steps(60);
    EXPECT_TRUE(Find("Prize wheel/Frame/Close").active());
    EXPECT_EQ(Show("Prize wheel/Frame/Buttons/Time", "text").find("Next spin in 03:59"), 0u);
    AdNetwork::current = before;
}

// A ball that misses ends the game, which is paid for.
TEST(YarnWheel, ThrowsNoBallForAFingerThatStillHammersOnThePrice) {
    Home home;
    WheelGame& game = Get<WheelGame>("Yarn wheel");
    WheelGame::GameData.wheel_game_list = {{.id = 1, .category = 1, .data = "800_50_500_0_2", .time = "50&9&500"}};
    Player().coinNum = 100000;
    game.OpenMessageWindow();
    Steps(60);
    const Vec2 price = PointOf("Easy/Play");
    for (int tap = 0; tap < 15; tap++) {
        Tap(price);
        Steps(6);
    }
    EXPECT_TRUE(game.activeFalse->openFlag());
    EXPECT_EQ(game.restLabel->text(), "2");
}

TEST(YarnWheel, GivesAPrizeWhenAllBallsHang) {
    Home home;
    WheelGame& game = Get<WheelGame>("Yarn wheel");
    WheelGame::GameData.wheel_game_list = {{.id = 1, .category = 1, .data = "800_50_500_0_2", .time = "50&9&500"}};
    const auto wealth = [] { return Player().coinNum + 1000 * Player().diamondPoint + 100000 * Player().chancePoint; };
    const int before = wealth();
    game.PlayHard();                             // has no courses
    Steps(30);
    EXPECT_FALSE(game.activeFalse->openFlag());
    game.PlayEasy();
    Steps(60);
    game.Shoot();
    game.Shoot();                                // one at a time
    Steps(16);
    EXPECT_EQ(game.restLabel->text(), "1");
    Steps(40);                                   // the wheel takes the first one out of the way
    game.Shoot();
    Steps(60);
    const int won = wealth() - before;
    EXPECT_TRUE(won == 300 || won == 3000 || won == 100000 || won == 200000 || won == 300000) << won;

    WheelGame::GameData.wheel_game_list[0].data = "800_1_1_0_2";
    WheelGame::GameData.wheel_game_list[0].time = "";
    Player().wheelGameReStartOne = 1;
    Steps(60);
    game.PlayEasy();                             // it hardly turns: the second ball meets the first
    Steps(60);
    for (int ball = 0; ball < 2; ball++) {
        game.Shoot();
        Steps(40);
    }
    EXPECT_TRUE(game.failure->openFlag());
    EXPECT_EQ(wealth() - before, won);
    game.ClickYesReStartOne();
    EXPECT_EQ(Player().wheelGameReStartOne, 0);
    Steps(60);
    EXPECT_FALSE(game.failure->openFlag());
    EXPECT_EQ(game.restLabel->text(), "1");
}
