// Things of the home are picked up, moved and put down, and stand there ever after.
#include "app/MainManager.h"
#include "app/SceneManager2.h"
#include "data/SaveData.h"
#include "engine/Collider.h"
#include "engine/Random.h"
#include "engine/Screen.h"
#include "engine/WorldSprite.h"
#include "room/CageWindowManager.h"
#include "room/DustManager.h"
#include "room/HamsterAnimation.h"
#include "room/Home.h"
#include "room/ThrownToy.h"
#include "room/TouchMove.h"
#include "town/CreateFurniture.h"
#include "town/EditPolygonColliderCity.h"
#include "town/ExtensionManager.h"
#include "town/FurnitureManager.h"
#include "town/StationaryMove.h"

namespace {
using Building = ORMAccessMst::BuildingCategory;
using Use = ORMAccess::UseFlagType;
ORMAccess& Rows() { return *SaveData::instance->oRMAccess; }

// Each test gets a fresh home and works on its things by name: kind, id and copy, so building2_0
// is the first copy of building 2. The helpers find a thing, tell where it stands and where it can
// be touched, and bring the room back from what is stored.
struct Placing : testing::Test {
    Home home;
    static FurnitureManager& Thing(const std::string& name) { return Get<FurnitureManager>("Room/" + name); }
    static Vec2 At(const FurnitureManager& thing) { return Vec2(thing.object().localPosition()); }
    // Where a finger finds it.
    static Vec2 Body(const FurnitureManager& thing) { return Picking::ToScreen(thing.object(), thing.stationaryMove->boxCollider->center); }
    // Leaves the room and comes back, so that its things are built again from their rows. A
    // reference to a thing from before must not be used afterwards; ask Thing for it again.
    static void Reload() {
        for (const char* scene : {"Title", "Cage"}) {
            SceneManager2::To(scene);
            WaitForScene(scene);
            WaitUntil([] { return !SceneManager2::instance->isChanging(); }, "the clear scene");
        }
    }
    // Moves a thing without a finger. TileCheck has to follow, so that CheckGround answers for the
    // new place.
    static void Settle(FurnitureManager& thing, Vec2 place) {
        thing.object().localPosition({place, 0});
        thing.stationaryMove->TileCheck(true);
    }
    static bool Holds(int floor, const FurnitureManager& thing) {
        return Get<FloorManager>("Floors/Floor " + std::to_string(floor)).Holds(thing.object().localPosition());
    }
    // The cat and the guest are hidden, so that they can't catch a touch meant for a thing.
    Placing() {
        Home::Cat(1).object().active(false);
        Find("Room/Guest").active(false);
    }
};

// What hands out new things, and what it was told.
struct Counter : PlacingOrigin {
    // The answer decides: true lets the thing stand, false leaves it in hand. The coins go only
    // together with true, so a refused try costs nothing.
    bool Placed(FurnitureManager&) override {
        if (pays) {
            SaveData::instance->data.coinNum -= 100;
        }
        return pays;
    }
    void PlacingEnded(Vec3) override { ended++; }
    void PlacingCancelled() override { cancelled++; }
    bool pays = true;
    int ended = 0, cancelled = 0;
    FIELDS(Counter)
};
}
COMPONENT(Counter)

TEST(Lattice, TakesEachPointToTheNearestTile) {
    // The centres of the tiles lie at multiples of 39.5 and 20 whose sum is odd. Distance is
    // counted in these units: from (10, 5) it is 0.75 + 0.25 to (39.5, 0), just under 1, and 0.25
    // + 0.75 to (0, 20), just over it. One unit higher, at (10, 6), the upper tile wins with 0.95
    // against 1.05.
    struct Case { Vec2 from, to; };
    for (const Case& one : {Case{{0, 0}, {39.5f, 0}}, Case{{10, 5}, {39.5f, 0}}, Case{{10, 6}, {0, 20}}, Case{{-10, 4}, {-39.5f, 0}},
                            Case{{-10, -8}, {0, -20}}, Case{{79, 20}, {79, 20}}, Case{{-276, -1}, {-276.5f, 0}}}) {
        EXPECT_EQ(Vec2(StationaryMove::Snap({one.from, 0})), one.to) << one.from.x << " " << one.from.y;
    }
    for (int i = 0; i < 3000; i++) {
        const Vec2 point(Random::Range(-1500.0f, 1500.0f), Random::Range(-900.0f, 400.0f));
        const Vec2 tile = Vec2(StationaryMove::Snap({point, 0}));
        // The tile in whole steps: (79, 20) becomes 2 and 1.
        const Vec2 steps = tile / Vec2(39.5f, 20);
        // An odd sum leaves 1 or, left of or below the middle, -1, hence the abs. For (79, 20) it
        // is 3, which leaves 1.
        EXPECT_NEAR(std::abs(std::fmod(std::round(steps.x) + std::round(steps.y), 2.0f)), 1, 0.001) << point.x << " " << point.y;
        // Within a tile the two shares add up to at most 1; the rest allows for rounding.
        EXPECT_LE(std::abs(point.x - tile.x) / 39.5f + std::abs(point.y - tile.y) / 20, 1.001f) << point.x << " " << point.y;
    }
}

TEST_F(Placing, EveryFootprintComesBackToItsPlaceOnEveryFloor) {
    // All three floors must be open before things can be put on them.
    SaveData::instance->data.extensionFloor = "1,2,3";
    Steps(2);
    std::map<std::pair<int, int>, const Mst_Building*> footprints;
    for (const Mst_Building& building : SaveData::instance->buildingList) {
        if (building.category != int(Building::interior)) {
            // try_emplace keeps the first building of each size, so one stands for all with the
            // same footprint.
            footprints.try_emplace({building.size1, building.size2}, &building);
        }
    }
    ASSERT_GE(footprints.size(), 3u);
    // What was put down, to be compared with the rows and the rebuilt things after each reload.
    struct Put { ORMAccess::CategoryType category; int id, copy; Vec2 at; int floor; bool mirrored; };
    std::vector<Put> all;
    Counter& counter = Find("Room").AddComponent<Counter>();
    for (const auto& [size, building] : footprints) {
        for (int floor : {1, 2, 3}) {
            for (bool mirrored : {false, true}) {
                const auto category = CreateFurniture::RowsOf(Building(building->category));
                // Asked before Create, as the row and the name of the new thing carry this number.
                const int copy = MainManager::GetIdentityNo(category, building->id);
                const Vec2 middle = Vec2(Find("Floors/Floor " + std::to_string(floor)).localPosition());
                FurnitureManager& thing = *CreateFurniture::Instance->Create(*building, copy, counter);
                StationaryMove& move = *thing.stationaryMove;
                if (mirrored) {
                    // Turned before the search, so that the place is judged the way the thing will
                    // stand.
                    move.ReverseWork();
                }
                // The first free place, row by row.
                int i = 0;
                // Twenty columns and twenty rows around the middle of the floor: try 0 is at
                // (-395, -200) from it, try 45 in column -5 and row -8, at (-197.5, -160). Holds
                // is asked as well, because a free place may belong to a neighbouring floor. The
                // assertion ends the search after 400 tries.
                do {
                    ASSERT_LT(i, 400) << "no place is left";
                    Settle(thing, middle + Vec2(float(i % 20 - 10) * 39.5f, float(i / 20 - 10) * 20));
                    i++;
                } while (move.CheckGround() != StationaryMove::Ground::Free || !Holds(floor, thing));
                move.FinishWork();
                // Only one thing can be in hand, so the next Create needs this one put down.
                ASSERT_FALSE(StationaryMove::NowStationaryMove);
                all.push_back({category, building->id, copy, At(thing), floor, mirrored});
            }
        }
    }
    // Three times, as a place that shifts a little with each loading shows more clearly after
    // several.
    for (int round = 0; round < 3; round++) {
        Reload();
        for (const Put& put : all) {
            const auto row = Rows().Find<PlacedRow>(put.id, put.copy, put.category);
            ASSERT_TRUE(row);
            EXPECT_EQ(row->floor, put.floor);
            // The row's category is numbered 2 above the building's, so the name needs it brought
            // back.
            const auto name = std::string(ToText(Building(int(put.category) - 2))) + std::to_string(put.id) + "_" + std::to_string(put.copy);
            FurnitureManager& thing = Thing(name);
            EXPECT_EQ(At(thing), put.at) << name;
            EXPECT_EQ(thing.mirrored(), put.mirrored) << name;
            EXPECT_EQ(thing.stationaryMove->CheckGround(), StationaryMove::Ground::Free) << name;
        }
    }
}

TEST_F(Placing, AFingerPicksUpMovesAndPutsDown) {
    FurnitureManager& stand = Thing("building2_0");
    const Vec2 before = At(stand);
    stand.buildingItem->restTime = 1000;         // a tap opens nothing
    // The rest of this touch must not count towards the next: the short hold below would otherwise
    // pick the thing up.
    Input::TouchDown(0, Body(stand));            // a finger rests, and goes elsewhere
    Steps(25);
    Input::TouchUp(0, {20, 780});
    Steps(2);
    // Fifteen steps are too short to pick it up, forty-five are enough.
    Hold(Body(stand), 15);
    EXPECT_FALSE(StationaryMove::NowStationaryMove);
    Hold(Body(stand), 45);
    ASSERT_EQ(StationaryMove::NowStationaryMove.get(), stand.stationaryMove.get());
    EXPECT_EQ(At(stand), before);                // it doesn't jump
    EXPECT_FALSE(TouchMove::OtherCatch());
    WaitUntilShown("Placing/Bar");

    // Onto the bed: it can't stay there.
    FurnitureManager& bed = Thing("building1_0");
    const auto drag = [&](Vec2 by) { Drag(Body(stand), Body(stand) + by, 20); };
    // The way between the two on the screen, so the stand ends on the bed wherever the finger has
    // hold of it.
    drag(Picking::ToScreen(bed.object()) - Picking::ToScreen(stand.object()));
    EXPECT_EQ(stand.stationaryMove->CheckGround(), StationaryMove::Ground::Taken);
    EXPECT_FALSE(Get<Collider>("Placing/Bar/Here").enabled());
    // Called past the button, which is switched off: FinishWork refuses by itself, too, and the
    // thing stays in hand.
    stand.stationaryMove->FinishWork();
    EXPECT_TRUE(StationaryMove::NowStationaryMove);
    drag({-100, 20});
    EXPECT_EQ(stand.stationaryMove->CheckGround(), StationaryMove::Ground::Free);
    const Vec2 now = At(stand);
    // It has really moved, so the comparison after the reload can't succeed with the old place.
    EXPECT_GT(glm::length(now - before), 100);
    Steps(30);
    Tap("Placing/Bar/Here");
    EXPECT_FALSE(StationaryMove::NowStationaryMove);
    Reload();
    EXPECT_EQ(At(Thing("building2_0")), now);
}

TEST_F(Placing, NoSignOfAnotherThingOpensAfterwards) {
    FurnitureManager &stand = Thing("building2_0"), &bed = Thing("building1_0");
    // While time is left, a tap on the bed puts up the work sign.
    bed.buildingItem->restTime = 1000;
    Tap(Body(bed));
    Steps(10);
    EXPECT_TRUE(Find("Work sign/Sign").active());
    stand.stationaryMove->SetStationary();
    Steps(60);
    // This tap falls while the stand is in hand. It must neither open the sign now nor be
    // remembered until the move is over.
    Tap(Body(bed));
    stand.stationaryMove->CancelWork();
    Steps(60);
    EXPECT_FALSE(Find("Work sign/Sign").active());
    // The same tap works again afterwards, so the bed wasn't left deaf by the move.
    Tap(Body(bed));
    Steps(10);
    EXPECT_TRUE(Find("Work sign/Sign").active());
}

TEST_F(Placing, OnlyAMoveThatEndsWellIsStored) {
    const auto stored = [] { return *Rows().GetDataItemOne(ORMAccess::CategoryType::Building, 2, 0); };
    // The whole row as text, so that a change in whichever field is noticed.
    const std::string before = ToJson(stored()).Write();
    FurnitureManager& stand = Thing("building2_0");
    const Vec2 place = At(stand);

    stand.stationaryMove->SetStationary();       // beside the floor
    Settle(stand, {0, 600});
    EXPECT_EQ(stand.stationaryMove->CheckGround(), StationaryMove::Ground::Outside);
    // Beside the floor nothing can be put down: the thing stays in hand, and nothing is stored.
    stand.stationaryMove->FinishWork();
    EXPECT_TRUE(StationaryMove::NowStationaryMove);
    stand.stationaryMove->ReverseWork();
    // Cancelling undoes the place and the turn alike and leaves the row as it was.
    CageWindowManager::CancelFunctionStatic();   // a window opens
    EXPECT_FALSE(StationaryMove::NowStationaryMove);
    EXPECT_EQ(At(stand), place);
    EXPECT_FALSE(stand.mirrored());
    EXPECT_EQ(ToJson(stored()).Write(), before);

    stand.buildingItem->createNo = 1;            // it cares for a cat
    stand.stationaryMove->SetStationary();
    // Refused while a cat is being cared for; once createNo is 0 the same call succeeds.
    stand.stationaryMove->BoxWork();
    EXPECT_TRUE(StationaryMove::NowStationaryMove);
    stand.buildingItem->createNo = 0;
    stand.stationaryMove->BoxWork();
    EXPECT_FALSE(StationaryMove::NowStationaryMove);
    // The row stays, marked as being in the box, while the object leaves the room and can no
    // longer be found.
    EXPECT_EQ(stored().use_flag, int(Use::Get));
    EXPECT_THROW(Thing("building2_0"), DriverError);
}

TEST_F(Placing, ANewThingIsPaidForWhenItStands) {
    const Mst_Building& bowl = *SaveData::instance->GetMstBuilding(Building::building, 3);
    const auto rows = [] { return Rows().GetDataItemList(ORMAccess::CategoryType::Building, 3).size(); };
    Counter& counter = Find("Room").AddComponent<Counter>();
    const int coins = SaveData::instance->data.coinNum;
    const std::size_t shown = CreateFurniture::buildingList.size();
    // The copy number is asked anew for each try, since a cancelled thing leaves no row behind.
    const auto take = [&] { return CreateFurniture::Instance->Create(bowl, MainManager::GetIdentityNo(ORMAccess::CategoryType::Building, 3), counter); };

    auto thing = take();
    EXPECT_FALSE(take());                        // one at a time
    thing->stationaryMove->CancelWork();
    thing = take();
    // A new thing isn't owned yet, so the box means giving it back: together with CancelWork that
    // makes two cancellations and no row.
    thing->stationaryMove->BoxWork();
    EXPECT_EQ(counter.cancelled, 2);
    counter.pays = false;
    thing = take();
    Settle(*thing, {0, 100});
    // The origin refuses, so the thing stays in hand. The only row is that of the bowl the home
    // came with, and no coin is gone.
    thing->stationaryMove->FinishWork();
    EXPECT_TRUE(thing->stationaryMove->catchFlag);
    EXPECT_EQ(rows(), 1u);
    EXPECT_EQ(SaveData::instance->data.coinNum, coins);
    counter.pays = true;
    // The same thing at the same place, now paid for: only this try adds the row, takes the 100
    // coins and enters the thing in the list.
    thing->stationaryMove->FinishWork();
    EXPECT_EQ(counter.ended, 1);
    EXPECT_EQ(rows(), 2u);
    EXPECT_EQ(SaveData::instance->data.coinNum, coins - 100);
    EXPECT_EQ(CreateFurniture::buildingList.size(), shown + 1);
    EXPECT_TRUE(thing->buildingItem);
}

TEST_F(Placing, WhatStandsShowsItsGroundWhileAnotherThingIsInHand) {
    FurnitureManager &stand = Thing("building2_0"), &bed = Thing("building1_0");
    // The names of the visible tiles in a row, each followed by a space; empty if no ground is
    // shown.
    const auto tiles = [](FurnitureManager& thing) {
        std::string shown;
        for (SceneObject* tile : thing.stationaryMove->editPolygonColliderCity->object().children()) {
            shown += tile->active() ? tile->GetComponent<WorldSprite>()->spriteName() + " " : "";
        }
        return shown;
    };
    EXPECT_EQ(tiles(bed), "");
    stand.stationaryMove->SetStationary();
    Steps(2);
    // The bed covers four tiles and shows them as taken, while the stand in hand shows its single
    // tile as free.
    EXPECT_EQ(tiles(bed), "tile_taken tile_taken tile_taken tile_taken ");
    EXPECT_EQ(tiles(stand), "tile_free ");
    stand.stationaryMove->CancelWork();
    Steps(2);
    EXPECT_EQ(tiles(bed) + tiles(stand), "");
}

TEST_F(Placing, InACrowdedCornerTheThingAnswersThatIsSeenThere) {
    const auto hide = [](const auto& others) {
        for (const auto& other : others) {
            other->object().active(false);
        }
    };
    // These would lie over the things in the pictures, and those that move would make two pictures
    // differ.
    hide(World::FindComponents<HamsterAnimation>());
    hide(World::FindComponents<ThrownToy>());
    hide(World::FindComponents<DustManager>());
    // What stands in front has corners through which others are seen.
    struct Put { Building category; int id; Vec2 at; };
    // The places are close together, so that the pictures overlap while the ground of each thing
    // is still its own.
    for (const Put& put : {Put{Building::goods, 289, {-160, 160}}, Put{Building::building, 2, {-81, 160}}, Put{Building::goods, 333, {120, -20}},
                           Put{Building::building, 4, {156, 160}}, Put{Building::goods, 332, {-120, 100}}, Put{Building::building, 5, {-41, 100}},
                           Put{Building::building, 2, {38, 100}}, Put{Building::building, 3, {40, -60}}, Put{Building::goods, 289, {-120, 40}},
                           Put{Building::building, 2, {-60, 0}}}) {
        Home::PutUp(*SaveData::instance->GetMstBuilding(put.category, put.id), {put.at, 0});
    }
    Thing("building2_1").UpdateReverce();
    Steps(60);

    // A thing is seen where the picture changes without it.
    constexpr int width = int(kScreenWidth), height = int(kScreenHeight), around = 8;
    const auto look = [] { return Screen::Capture({0, 0, kScreenWidth, kScreenHeight}, width, height); };
    const Image whole = look();
    std::vector<std::string> seen(std::size_t(width * height));
    std::map<std::string, int> met;
    for (const Link<FurnitureManager>& thing : World::FindComponents<FurnitureManager>()) {
        // Only the picture is hidden and then shown again, so each comparison is made against the
        // full room.
        thing->animationParent->active(false);
        const Image without = look();
        thing->animationParent->active(true);
        // Entered with 0, so that a thing that is never met below is still reported at the end.
        met[thing->object().name] = 0;
        for (std::size_t i = 0; i < seen.size(); i++) {
            const std::uint8_t *now = &whole.pixels[i * 4], *then = &without.pixels[i * 4];
            // Four bytes a pixel, of which the first three are compared. A sum of up to 90 is too
            // faint to count. Where hiding either of two things changes a pixel, the later one
            // gets it.
            if (std::abs(now[0] - then[0]) + std::abs(now[1] - then[1]) + std::abs(now[2] - then[2]) > 90) {
                seen[i] = thing->object().name;
            }
        }
    }
    for (int y = 240; y < 600; y += 7) {
        for (int x = 30; x < 410; x += 7) {
            const std::string& name = seen[std::size_t(y * width + x)];
            bool edge = name.empty();            // fingers are wide: what stands in front may answer beside it, too
            // Runs through the 17 by 17 pixels around the point: i = 0 is 8 up and 8 to the left,
            // i = 288 is 8 down and 8 to the right. One pixel of another thing is enough to skip
            // the point; empty ones don't matter.
            for (int i = 0; i < (2 * around + 1) * (2 * around + 1) && !edge; i++) {
                const int row = y + i / (2 * around + 1) - around, column = x + i % (2 * around + 1) - around;
                const std::string& beside = seen[std::size_t(row * width + column)];
                edge = !beside.empty() && beside != name;
            }
            if (!edge) {
                // Rows of the picture count from the top, the screen from the bottom, so row 0 is
                // at height - 1.
                const Collider* hit = Picking::At(Vec2(x, height - 1 - y));
                EXPECT_EQ(hit ? hit->object().name : "", name) << x << " " << y;
                met[name]++;
            }
        }
    }
    for (const auto& [name, places] : met) {
        // A thing that was covered completely, or seen only in narrow strips, would otherwise pass
        // without having been touched.
        EXPECT_GT(places, 0) << name;
    }
}
