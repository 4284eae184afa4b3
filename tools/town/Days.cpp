// How fast the home grows for somebody who looks in three times a day, for some minutes each time: when each level comes, what it
// brings, and days on which nothing new happens. The wishes are the game's own; what a visit gets done is written below.
#include "app/MainManager.h"
#include "data/SaveData.h"
#include "engine/Device.h"
#include "engine/Driver.h"
#include "engine/Files.h"
#include "engine/Game.h"
#include "engine/Random.h"
#include "engine/World.h"
#include "room/CatManager.h"
#include "town/Orders.h"

#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <random>
#include <set>

namespace {
constexpr int kVisits = 3;                       // a day
constexpr int kStages = 2, kStars = 2;           // won in a visit, and stars of each
constexpr int kFlowers = 4, kDishes = 1;         // of each kind that a cat wishes for
constexpr int kPaidStrokes = 2;                  // for each cat: then it rests
constexpr int kStageCoins = 60;

int Level() { return SaveData::instance->GetCurrentLevelNum(); }

struct Player {
    SaveData& save = *SaveData::instance;
    int wishes = 0;
    std::set<std::string> news;                  // of this day

    void Earn(int exp) {
        const int before = Level();
        save.data.trainingExp = std::min(save.data.trainingExp + exp, save.userLevelList.back().exp);
        if (Level() > before) {
            news.insert("level");
        }
    }
    // Cats move in as soon as the stars suffice.
    void TakeInCats() {
        for (const Mst_Cat& cat : save.mst_catList) {
            const bool known = save.oRMAccess->Find<CatRow>(cat.id).has_value();
            if (!known && cat.need_star > 0 && cat.need_star <= save.data.starNum && int(Orders::Cats().size()) < save.GetCatCapacity()) {
                save.data.starNum -= cat.need_star;
                save.oRMAccess->Insert(CatRow{.id = cat.id, .room = int(UserItemUse::Cage1)});
                save.LoadUserCat();
                news.insert("cat");
            }
        }
    }
    void PlayStages() {
        for (int i = 0; i < kStages; i++) {
            save.data.stageStars.push_back(kStars);
            save.data.starNum += kStars;
            save.data.coinNum += kStageCoins;
            for (const Mst_Stage_Item& item : save.mstStageItemList) {           // a recipe, or room for a cat
                if (item.stage == int(save.data.stageStars.size())) {
                    item.recipe == 1 ? save.AddItemCityNew(SaveData::ItemCategory::recipe, item.recipe_id) : void(save.data.catCapacityCurrent++);
                    news.insert("won at a stage");
                }
            }
            Orders::Advance({.kind = Orders::Kind::Puzzle});
        }
    }
    void CareForCats() {
        for (const CatRow& cat : Orders::Cats()) {
            for (int stroke = 0; stroke < kPaidStrokes; stroke++) {
                Earn(SaveData::GetStrokeExp(stroke));
            }
            if (const Mst_Cat* kind = save.GetMstCat(cat.id)) {
                Earn(CatManager::MealExp(Level(), kind->eating_exp, false));
            }
        }
    }
    void GrantWishes() {
        while (!Orders::Create().empty()) {}
        for (const Orders::Group& wish : Orders::Open()) {
            for (const OrderRow& line : wish) {
                using Orders::Kind;
                const Kind kind = Kind(line.kind);
                if (kind != Kind::Puzzle) {
                    const int number = kind == Kind::Plant ? kFlowers : kind == Kind::Cooking ? kDishes : 1;
                    Orders::Advance({.kind = kind, .itemId = line.target, .number = number, .catNo = line.catNo,
                                     .identityNo = line.catIdentityNo, .group = line.group});
                }
            }
        }
        for (const Orders::Group& wish : Orders::Open()) {
            if (Orders::Receive(wish)) {
                Earn(wish.front().exp);
                wishes++;
            }
        }
    }
};
}

int main(int argc, char** argv) {
    const int last = argc > 1 ? std::atoi(argv[1]) : 20;
    const auto folder = std::filesystem::temp_directory_path() / ("days-" + std::to_string(std::random_device()()));
    Files::playerFolder(folder.string());
    Device::Use(std::make_unique<TestDevice>());
    Driver::HoldClock({2024, 5, 1, 12});
    Random::Seed(1);
    MainManager::firstScene.clear();
    World::LoadScene("Start");
    Game::Step();

    Player player;
    std::printf("level  day  since the last  cats  wishes  coins  new in the shop\n");
    int shown = 1, before = 0;
    for (int day = 1; Level() < last && day <= 365; day++) {
        player.news.clear();
        for (int visit = 0; visit < kVisits; visit++) {
            player.PlayStages();
            player.TakeInCats();
            player.CareForCats();
            player.GrantWishes();
            Game::Step();                        // stores the visit
            for (; shown < Level(); before = day) {
                shown++;
                const auto goods = std::ranges::count_if(player.save.buildingList, [&](const Mst_Building& building) {
                    return building.release_lv == shown && building.money > 0;
                });
                std::printf("%5d %4d %10d days %5d %7d %6d %10d\n", shown, day, day - before, int(Orders::Cats().size()), player.wishes,
                            player.save.data.coinNum, int(goods));
            }
        }
        if (day <= 7 && player.news.empty()) {
            std::printf("day %d brings nothing new\n", day);
        }
    }
    World::Clear();
    std::filesystem::remove_all(folder);
}
