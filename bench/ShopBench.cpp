// The furniture shop with many pieces: only the tiles in sight exist.
#include "Compare.h"

#include "app/SceneManager2.h"
#include "data/SaveData.h"
#include "engine/Files.h"
#include "engine/Game.h"
#include "engine/World.h"
#include "shop/ShopWindow.h"

namespace {
const Measured shelf([] {
    const char* const folder = "/dev/shm/shop-bench";
    Files::playerFolder(folder);
    World::LoadScene("Start");
    Game::Step();
    SaveData& save = *SaveData::instance;
    const Mst_Building bed = *save.GetMstBuilding(1);
    for (int id = 20000; id < 20500; id++) {
        save.buildingList.push_back(bed);
        save.buildingList.back().id = id;
    }
    save.LoadBuildingList();
    SceneManager2::To("Cage");
    while (World::activeScene() != "Cage" || SceneManager2::instance->isChanging()) {
        Game::Step();
    }
    ShopWindow& shop = *World::FindComponent<ShopWindow>(true);
    shop.Open();
    for (int i = 0; i < 60; i++) {
        Game::Step();
    }
    const auto turn = [&](RewardCategory category) {
        shop.OpenShelf(int(RewardCategory::Recipe));
        shop.OpenShelf(int(category));
        Game::Step();
    };
    Compare("turning to a shelf of 530 pieces, against one of 33", [&] { turn(RewardCategory::Building); },
            [&] { turn(RewardCategory::Interior); });
    World::Clear();
    Files::DeleteFolder(folder);
});
}
