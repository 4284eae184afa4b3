/*
 * Brings a player's home to life for tests and leads it into states that would take long to reach
 * by playing. The constructor turns all requests to its own server, loads the start, writes the
 * rows of the cats and only then enters the room, which is filled from those rows. Later changes
 * to love and dreams go through the Rebuild of SaveData. Things are put up by the game's own way
 * of placing, with an origin that asks for nothing.
 */
#include "Home.h"

#include "app/MainManager.h"
#include "app/SceneManager2.h"
#include "data/Global.h"
#include "data/SaveData.h"
#include "net/URL.h"
#include "net/UserStatus.h"
#include "town/CreateFurniture.h"
#include "town/FurnitureManager.h"
#include "town/StationaryMove.h"

namespace {
// Where a thing comes from when it costs nothing: it agrees to any placing and has nothing to
// settle when that ends or is called off.
struct FreeGift : PlacingOrigin {
    bool Placed(FurnitureManager&) override { return true; }
    void PlacingEnded(Vec3) override {}
    void PlacingCancelled() override {}
    FIELDS(FreeGift)
};
}
COMPONENT(FreeGift)

Home::Home(int cats) {
    // Before the first scene, so that no request goes out to another host.
    Velmora::Scenic::WWW::Json::URL::hosts(server.address());
    LoadScene("Start");
    SaveData& save = *SaveData::instance;
    // The first cat comes with a new player, so only those from 2 on are added: a home of 3
    // inserts 2 and 3, a home of 1 none.
    for (int number = 2; number <= cats; number++) {
        save.oRMAccess->InsertDataItem(ORMAccess::CategoryType::Cat, number, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0,
                                       ORMAccess::UseFlagType::Cage1);
    }
    save.data.catCapacityCurrent = cats;
    SceneManager2::To("Cage");
    WaitForScene("Cage");
    // The change goes on for a while after the scene is there, and a test that began at once would
    // act in the middle of it.
    WaitUntil([] { return !SceneManager2::instance->isChanging(); }, "the clear room");
}

void Home::SignIn() {
    UserStatus::SaveUserStatus();
    // The id comes with the server's answer, some time after the request.
    WaitUntil([] { return !Global::deviceId.empty(); }, "an identity");
}

std::vector<Link<CatManager>> Home::Cats() {
    std::vector<Link<CatManager>> cats = World::FindComponents<CatManager>();
    std::erase_if(cats, [](const Link<CatManager>& cat) { return cat->catNo == 0; });        // the hamster
    return cats;
}
CatManager& Home::Cat(int catNo) {
    for (const auto& cat : Cats()) {
        if (cat->catNo == catNo) {
            return *cat;
        }
    }
    // Thrown rather than answered with nothing, so a test that names a wrong cat says so.
    throw DriverError("there is no cat " + std::to_string(catNo));
}
bool Home::Shows(const CatManager& cat, const std::string& picture) {
    const std::string& shown = cat.catSprite->spriteName();
    // What follows a dash is the step and is cut off: "chara_3_1-2" counts as "chara_3_1". A name
    // without a dash is taken whole. The name alone is not enough, as there must be a picture to
    // show.
    return cat.catSprite->hasPicture() && shown.substr(0, shown.find('-')) == picture;
}

void Home::LetLove(int cat, int other) {
    SaveData& save = *SaveData::instance;
    save.data.newUser = 0;                                     // who may pair cats from the start
    save.Rebuild([&] {
        for (const int one : {cat, other}) {
            auto row = save.oRMAccess->Find<CatRow>(one);
            save.oRMAccess->Set(*row, &CatRow::love, CatManager::fullLove);
        }
    });
}
void Home::LetDream(int cat, int other, int seconds) {
    SaveData& save = *SaveData::instance;
    save.Rebuild([&] {
        for (const int one : {cat, other}) {
            save.oRMAccess->UpdateRestTime(ORMAccess::CategoryType::Cat, one, 0, seconds, UserItemUse::Coupling);
        }
    });
}

Link<FurnitureManager> Home::PutUp(const Mst_Building& building, Vec3 place, std::optional<int> boxed) {
    const auto rows = CreateFurniture::RowsOf(ORMAccessMst::BuildingCategory(building.category));
    // A boxed thing keeps the number it was stored under. A new one gets a number worked out from
    // the rows of its category.
    const int copy = boxed ? *boxed : MainManager::GetIdentityNo(rows, building.id);
    const Link<FurnitureManager> thing =
        CreateFurniture::Instance->Create(building, copy, Find("Room").GetOrAddComponent<FreeGift>(), place);
    thing->stationaryMove->FinishWork();
    // If something is still being moved after the work is finished, it is called off, so that the
    // test doesn't start in the middle of placing.
    if (StationaryMove::NowStationaryMove) {
        thing->stationaryMove->CancelWork();
    }
    return thing;
}
