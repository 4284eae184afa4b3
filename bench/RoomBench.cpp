// A frame at home, with its drawing up to the hand-over to the graphics card.
#include "Compare.h"

#include "app/SceneManager2.h"
#include "data/SaveData.h"
#include "engine/Canvas.h"
#include "engine/Drawing.h"
#include "engine/Files.h"
#include "engine/Game.h"
#include "engine/World.h"
#include "room/CatManager.h"

namespace {
constexpr int kCats = 8;

const Measured room([] {
    Files::playerFolder("/dev/shm/room-bench");
    World::LoadScene("Start");
    Game::Step();
    SaveData& save = *SaveData::instance;
    for (int copy = 1; copy < kCats; copy++) {
        save.oRMAccess->InsertDataItem(ORMAccess::CategoryType::Cat, 1, 0, 0, copy, 0, 0, 0, 0, 0, 0, 0,
                                       ORMAccess::UseFlagType::Cage1);
    }
    save.data.catCapacityCurrent = kCats;
    SceneManager2::To("Cage");
    while (World::activeScene() != "Cage" || SceneManager2::instance->isChanging()) {
        Game::Step();
    }
    const auto cats = World::FindComponents<CatManager>();
    Canvas canvas;
    canvas.scale = 2.25f;                        // a phone of 1080 pixels
    const auto frames = [&](bool shown) {
        for (const auto& cat : cats) {
            cat->object().active(shown);
        }
        for (int i = 0; i < 60; i++) {
            Game::Step();
            canvas.Start();
            Drawing::Paint(canvas);
        }
    };
    Compare("60 frames at home with eight cats, against the same room without them", [&] { frames(true); },
            [&] { frames(false); });
    World::Clear();
    Files::DeleteFolder("/dev/shm/room-bench");
});
}
