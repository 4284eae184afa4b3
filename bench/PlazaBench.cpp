// The plaza when it is full: sixty cats with their names, all of them talking.
#include "Compare.h"

#include "app/SceneManager2.h"
#include "data/SaveData.h"
#include "engine/Files.h"
#include "engine/Game.h"
#include "engine/World.h"
#include "social/ParadiseCatManager.h"
#include "social/ParadiseManager.h"

namespace {
const Measured plaza([] {
    const char* const folder = "/dev/shm/plaza-bench";
    Files::playerFolder(folder);
    World::LoadScene("Start");
    Game::Step();
    SaveData::instance->data.paradiseLanguage = 2;       // not the first visit, which begins with help
    for (int facility = 1; facility <= 8; facility++) {
        ParadiseManager::ParadiseStatus.buildingStatusList.push_back({.id = facility, .level = 3});
    }
    ParadiseManager::ParadiseStatus.nextBuilding = 1;
    SceneManager2::To("Paradise");
    while (World::activeScene() != "Paradise" || SceneManager2::instance->isChanging()) {
        Game::Step();
    }
    ParadiseManager& place = *ParadiseManager::Instance;
    for (unsigned player = 1; player < 30; player++) {
        place.CreateCat(player, int(player), 0, int(player % 17), ParadiseManager::GetRandomPos(), "JP", "Player " + std::to_string(player));
    }
    const auto cats = World::FindComponents<ParadiseCatManager>();
    Frames(("a plaza with " + std::to_string(cats.size()) + " cats that all talk").c_str(), [&] {
        for (const auto& cat : cats) {
            cat->ShowText("Nice to meet you");
        }
    });
    World::Clear();
    Files::DeleteFolder(folder);
});
}
