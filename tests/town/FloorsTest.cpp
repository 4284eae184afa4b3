// The ground of the home: buying floors, and dressing them and the walls.
#include "room/Home.h"

#include "Trials.h"
#include "app/MessageWindow.h"
#include "app/UINotice.h"
#include "data/SaveData.h"
#include "engine/Camera.h"
#include "engine/Collider.h"
#include "engine/Label.h"
#include "engine/WorldSprite.h"
#include "room/CageManager.h"
#include "room/CageWindowManager.h"
#include "room/CareSelectWindow.h"
#include "room/DustManager.h"
#include "room/FeatherToyManager.h"
#include "room/TouchMove.h"
#include "social/AlbumManager.h"
#include "social/PostManager.h"
#include "town/CreateFurniture.h"
#include "town/ExtensionManager.h"
#include "town/FurnitureManager.h"
#include "town/StationaryMove.h"

namespace {
using Category = ORMAccess::CategoryType;

// Members are built in the order they stand, so the home is there before the instances are
// dereferenced. The references belong to this home: a test that clears the world and loads a scene
// asks SaveData::instance again.
struct Ground : testing::Test {
    Home home;
    ExtensionManager& floors = *ExtensionManager::Instance;
    SaveData& save = *SaveData::instance;
    PlayerRecord& player = save.data;

    // Floors count from 1 and the list from 0: floor 2 is floorManagers[1].
    void Choose(int floorId) {
        floors.floorManagers[std::size_t(floorId - 1)]->TapFloorExtension();
        Steps(60);
    }
    int Copies(Category category, int item) { return int(save.oRMAccess->GetDataItemList(category, item).size()); }
    // use flag, floor and place of the player's first copy
    std::vector<int> Lies(int interior) {
        // {0, 1, 1} means in use on floor 1 at place 1, and {-1, 0, 0} means lying in the box.
        const auto row = save.oRMAccess->Find<InteriorRow>(interior).value();
        return {int(row.use), row.floor, row.slot};
    }
    // The row goes straight into the table, without a purchase. Only the id is given, and the same
    // row can then be handed to SetInterior.
    InteriorRow Own(int interior) {
        const InteriorRow row{.id = interior};
        save.oRMAccess->Insert(row);
        return row;
    }
    static bool Shows(const std::string& path, int interior) {
        return Get<WorldSprite>(path).picture() == FindPicture("Sprite/Interior/building_" + std::to_string(interior));
    }
};
const std::string kBuy = "Ground/Question/Edge/Frame/Top/Content/Gifts/Rest/Buy";
}

TEST_F(Ground, IsPaidAndOwnedInOneStepAndNeverTwice) {
    player.coinNum = 1500;
    Choose(2);
    Tap(kBuy);
    Tap(kBuy);
    // This goes past the button, so Buy itself has to refuse. A floor costs 500: from 1500 coins
    // one purchase leaves 1000, a second would leave 500.
    floors.Buy();
    Steps(60);
    EXPECT_EQ(player.coinNum, 1000);
    EXPECT_EQ(player.extensionFloor, "1,2");
    EXPECT_EQ(Copies(Category::Building, 9), 1);
    EXPECT_EQ(Copies(Category::Goods, 322), 1);
    EXPECT_TRUE(floors.IsCheckInsideFloor({-474, -240, 0}));
    Tap("Ground/Bought/Edge/Frame/Top/Content/Gifts/Rest/Ok");
    Steps(60);
    EXPECT_FALSE(Find("Ground/Bought/Edge/Frame").active());
    EXPECT_EQ(UINotice::GetNotice(UINoticeType::Box), 3);            // the gifts are there
    Tap("Footer/Tiles/Furnish");
    EXPECT_EQ(UINotice::GetNotice(UINoticeType::Box), 0);

    World::Clear();                                  // what is in the file
    LoadScene("Start");
    EXPECT_EQ(SaveData::instance->data.extensionFloor, "1,2");
    EXPECT_EQ(SaveData::instance->data.coinNum, 1000);
}

TEST_F(Ground, IsBoughtWholeOrNotAtAllWhereverTheProcessIsKilled) {
    player.coinNum = 1500;
    // This is the state each round starts from until a purchase gets through: 1500 coins and floor
    // 1.
    save.Save();
    Steps(2);
    // The moments tried are 1, 10, 19 and so on up to 199, until one comes late enough for the
    // whole purchase.
    for (int statement = 1; statement < 200; statement += 9) {
        World::Clear();
        PlayAndKillAt(statement, [](const auto& ready) {
            LoadScene("Start");
            LoadScene("Cage");
            ExtensionManager::Instance->floorManagers[1]->TapFloorExtension();
            Steps(2);
            // The scenes are loaded and the floor is chosen before this, so only the purchase
            // comes after it.
            ready();
            ExtensionManager::Instance->Buy();
            Steps(2);
        });
        LoadScene("Start");
        const SaveData& left = *SaveData::instance;
        // The list of floors decides which of two states is expected, and coins, ground and gifts
        // must all agree with it: 1000 coins, a second 234 and three gifts, or 1500 coins, one 234
        // and none.
        const bool owned = left.data.extensionFloor == "1,2";
        const auto copies = [&](Category category, int item) { return left.oRMAccess->GetDataItemList(category, item).size(); };
        ASSERT_EQ(left.data.coinNum, owned ? 1000 : 1500) << statement;
        ASSERT_EQ(copies(Category::Interior, 234), owned ? 2u : 1u) << statement;
        ASSERT_EQ(copies(Category::Building, 9) + copies(Category::Goods, 322) + copies(Category::Building, 11), owned ? 3u : 0u)
            << statement;
        // The purchase got through once, so later moments would show nothing new.
        if (owned) {
            return;
        }
    }
    // Without this the test would pass even if each round had left the player with nothing bought.
    ADD_FAILURE() << "it was never bought";
}

TEST_F(Ground, LeavesALetterBoxBesideWhateverIsOwned) {
    for (const char* owned : {"1", "1,2", "1,2,3", "1,2,3,5", "1,2,3,4,5,6,7,8,9,10"}) {
        player.extensionFloor = owned;
        Steps();
        std::vector<SceneObject*> boxes{&Find("Floors/Letter box"), &Find("Floors/Letter box beside")};
        // Both boxes are in the scene, and what is owned decides which one is active; exactly one
        // may remain here.
        std::erase_if(boxes, [](const SceneObject* box) { return !box->activeInHierarchy(); });
        ASSERT_EQ(boxes.size(), 1u) << owned;
        // No floor at that point is fine too: the box then stands outside them all. Only a floor
        // that is already owned is wrong.
        const auto floor = floors.FloorAt(boxes[0]->localPosition());
        EXPECT_FALSE(floor && floor->isRelease()) << owned;
    }
}

TEST_F(Ground, AnswersATapButNoFingerThatDragsTheRoom) {
    const auto place = [&](int floorId) {
        return Picking::ToScreen(floors.floorManagers[std::size_t(floorId - 1)]->object(), {-200, 0, 0});
    };
    const auto asks = [] { return Find("Ground/Question/Edge/Frame").active(); };
    const Vec2 meadow = place(3);
    // The point must be on the screen, or the drag and its missing question would prove nothing.
    ASSERT_GT(meadow.x, 0);
    ASSERT_LT(meadow.x, 480);
    const auto& camera = floors.touchMove->object();
    const Vec3 before = camera.localPosition();
    Drag(meadow, meadow + Vec2(-60, 40));
    Steps(30);
    EXPECT_FALSE(asks());
    EXPECT_NE(camera.localPosition(), before);
    // The place is worked out anew, because the drag has moved the camera and the old point no
    // longer shows the same spot.
    Tap(place(3));
    Steps(60);
    EXPECT_TRUE(asks());
    Tap("Ground/Question/Edge/Frame/Top/Close");
    Steps(120);
    EXPECT_FALSE(asks());

    // A painting leads to the others.
    const InteriorRow fish = Own(242);
    floors.SetInterior(fish);
    Steps(90);
    Tap(Picking::ToScreen(floors.wallPaintingManagers[1]->object()));
    Steps(2);
    Tap("Ground/Interior/Bar/Done");
    Steps(60);
    EXPECT_EQ(Lies(242), std::vector({0, 1, 1}));
    floors.touchMove->SetZoomOut(0, 0, before.z);    // the walls are seen again
    Steps(90);
    // The same painting is tapped again, now with nothing chosen: this time it opens the window
    // with the things.
    Tap(Picking::ToScreen(floors.wallPaintingManagers[1]->object()));
    Steps(40);
    EXPECT_TRUE(Find("Things/Frame").active());
}

TEST_F(Ground, IsSeenAsBeforeOnceSomethingHasBeenChosenForIt) {
    // The size is a reference and follows the camera, while before is a copy of its value at the
    // start.
    const float& size = floors.touchMove->camera->size;
    const float before = size;
    const InteriorRow wall = Own(236), floor = Own(239);
    // Each task comes with its own way out, finished, cancelled or called off, since each of them
    // must bring the view back by itself. The tasks run one after another in the same home, so a
    // view left wide would also spoil the next.
    const std::tuple<const char*, std::function<void()>, std::function<void()>> tasks[] = {
        {"a photo", [&] { floors.AskForFloor([](int) {}); }, [&] { floors.AskForFloor(nullptr); }},
        {"a wallpaper", [&] { floors.SetInterior(wall); }, [&] { floors.FinishInterior(); }},
        {"a floor", [&] { floors.SetInterior(floor); }, [&] { floors.CancelInterior(); }},
        {"clearing", [&] { floors.SetRemoveFloorInterior(); }, [] { CageWindowManager::CancelFunctionStatic(); }},
    };
    for (const auto& [task, begin, end] : tasks) {
        SCOPED_TRACE(task);
        begin();
        Steps(90);
        EXPECT_GT(size, before);
        end();
        Steps(90);
        EXPECT_FLOAT_EQ(size, before);
    }
}

TEST_F(Ground, ForSaleStandsBesideNoDeadButton) {
    Tap(Picking::ToScreen(floors.floorManagers[2]->object(), {-200, 0, 0}));
    Steps(60);
    ASSERT_TRUE(Find("Ground/Question/Edge/Frame").active());
    // These must be gone from view while the question is open, not merely without effect.
    for (const char* round : {"Header/Left", "Header/Right", "Menu/Place"}) {
        EXPECT_FALSE(Find(round).activeInHierarchy()) << round;
    }
    // The coins stay within reach, as whoever is short of them needs the exchange. It opens over
    // the question, which is closed only afterwards.
    Tap("Header/Coins/Plus");
    Steps(40);
    EXPECT_TRUE(Find("Coin exchange/Frame").active());
    Tap("Coin exchange/Frame/Close");
    Steps(40);
    Tap("Ground/Question/Edge/Frame/Top/Close");
    Steps(120);
    EXPECT_TRUE(Find("Header/Right").activeInHierarchy());
}

// Whatever the player is about: the letter box, a sign and a painting open nothing, and nothing is lost.
TEST_F(Ground, AnswersNothingWhileSomethingIsPlacedOrChosen) {
    // At this level the letter box opens its window, which the round with "nothing" needs.
    Trials::HomeLevel(PostManager::needLevel);
    Steps(60);
    const InteriorRow fish = Own(242);
    // A painting hangs at place 1 before the rounds begin; it is the "Painting 2" tapped below,
    // since the names count from 1.
    floors.SetInterior(fish);
    floors.SelectWallPainting(*floors.wallPaintingManagers[1]);
    floors.FinishInterior();
    const FurnitureManager& bed = *CreateFurniture::buildingList[0];
    const std::pair<const char*, std::function<void()>> tasks[] = {
        {"nothing", [] {}},
        {"a thing in hand", [&] { bed.stationaryMove->SetStationary(); }},
        {"a floor to clear", [&] { floors.SetRemoveFloorInterior(); }},
        {"a floor for a photo", [] { Get<AlbumManager>("/Album").SelectCapture(); }},
        {"a teaser", [] { FeatherToyManager::Instance->SetFeatherToy("1"); }},
        {"a cat for the bed", [] { CareSelectWindow::Instance->Open(1); }},
    };
    // Each tap has the close button of the window it would open: if that button is active, the tap
    // was answered.
    const std::tuple<const char*, Vec3, const char*> taps[] = {
        {"Floors/Letter box", {0, 0, 0}, "Life/PostManager/Window/Frame/Close"},
        {"Floors/Floor 3", {-200, 0, 0}, "Ground/Question/Edge/Frame/Top/Close"},
        {"Floors/Walls/Painting 2", {0, 0, 0}, "Things/Frame/Close"},
    };
    // The round with "nothing" is the control: there all three taps must open their windows, which
    // shows that the places are hit. In the other rounds the same taps must open none.
    for (const auto& [task, begin] : tasks) {
        begin();
        Steps(90);
        const bool busy = CageWindowManager::HandsFull();
        // The string makes this compare letters; two bare pointers would compare addresses.
        EXPECT_EQ(busy, task != std::string("nothing")) << task;
        for (const auto& [path, place, close] : taps) {
            Tap(Picking::ToScreen(Find(path), place));
            Steps(60);
            EXPECT_EQ(Find(close).activeInHierarchy(), !busy) << path << " with " << task;
            if (!busy) {
                Tap(close);
                Steps(120);
            }
        }
        // The taps mustn't have ended the task either.
        EXPECT_EQ(CageWindowManager::HandsFull(), busy) << task;
        CageWindowManager::CancelFunctionStatic();
        // Choosing a cat may still be going on after the cancel, and its window is then closed
        // here, so that the next round starts with free hands.
        if (CareSelectWindow::IsChoosing()) {
            CareSelectWindow::Instance->animalSelectWindow->CloseWhenOpened();
        }
        Steps(60);
    }
}

TEST_F(Ground, IsNotSoldToWhoIsTooPoorTooEarlyOrTooFarAway) {
    // One coin less than the price of 500.
    player.coinNum = 499;
    Choose(3);
    Tap(kBuy);
    Steps(60);
    EXPECT_TRUE(Find("BuyWindow/Not enough/Frame").active());
    EXPECT_EQ(player.extensionFloor, "1");
    EXPECT_EQ(player.coinNum, 499);

    // With this much money a refusal can't be about coins: floor 4 comes too early, and floor 5
    // further down lies too far away.
    player.coinNum = 100000;
    Choose(4);
    EXPECT_TRUE(Find("Ground/Not yet/Frame").active());

    player.extensionFloor = "1,2,3";
    Steps(2);
    Choose(5);
    EXPECT_TRUE(Find("Room/Floors/Floor 5/Warning").active());
    const SceneObject& warning = Find("Room/Floors/Floor 5/Warning");
    const Vec2 half = warning.GetComponent<Label>()->printedSize() / 2.0f;
    // Two opposite corners are enough: if both lie within the rectangle, so does the upright box
    // between them.
    for (const Vec2 corner : {-half, half}) {        // all of it is seen
        const Vec2 place = Picking::ToScreen(warning, Vec3(corner, 0));
        EXPECT_TRUE((Rect{0, 108, 480, 692}).Contains(place)) << place.x << " " << place.y;
    }
    EXPECT_FALSE(Find("Room/Floors/Floor 5/Plot/Sign").active());
    EXPECT_EQ(player.coinNum, 100000);
}

TEST_F(Ground, DressesWhatIsChosenAndPutsTheOldIntoTheBox) {
    Own(238);
    const InteriorRow other = Own(239), fence = Own(241), wall = Own(236), fish = Own(242), sea = Own(243);
    floors.SetInterior(other);
    // Finishing before a floor has been tapped must leave the choice open, so SelectInterior stays
    // true.
    floors.FinishInterior();                         // nothing is chosen yet
    EXPECT_TRUE(ExtensionManager::SelectInterior);
    floors.floorManagers[0]->TapInteriorCollider();
    Steps(2);
    EXPECT_TRUE(Shows("Floor 1/Ground/Floor", 239));
    // A tap only tries the floor on. Cancelling brings back the picture of 234, and the row of 239
    // still says that it is in the box.
    floors.CancelInterior();
    Steps(2);
    EXPECT_TRUE(Shows("Floor 1/Ground/Floor", 234));
    EXPECT_EQ(Lies(239), std::vector({-1, 0, 0}));

    const auto place = [&](const InteriorRow& row) {
        floors.SetInterior(row);
        floors.floorManagers[0]->TapInteriorCollider();
        floors.FinishInterior();
    };
    place(other);
    EXPECT_EQ(Lies(239), std::vector({0, 1, 0}));
    EXPECT_EQ(Lies(234), std::vector({-1, 0, 0}));
    place(fence);
    EXPECT_EQ(Lies(241), std::vector({0, 1, 0}));
    // A wallpaper needs no tap on a floor. It is in use with floor 0, and the old one, 233, goes
    // into the box.
    floors.SetInterior(wall);
    floors.FinishInterior();
    EXPECT_EQ(Lies(236), std::vector({0, 0, 0}));
    EXPECT_EQ(Lies(233), std::vector({-1, 0, 0}));

    const auto hang = [&](const InteriorRow& row, std::size_t slot) {
        floors.SetInterior(row);
        floors.wallPaintingManagers[slot]->Click();
        floors.FinishInterior();
    };
    hang(fish, 1);
    hang(sea, 2);
    EXPECT_EQ(Lies(242), std::vector({0, 1, 1}));
    // The sea hung at place 2 and moves to place 1, where the fish is. It leaves with one row, {0,
    // 1, 1}, and the fish goes into the box.
    hang(sea, 1);
    EXPECT_EQ(Lies(242), std::vector({-1, 0, 0}));
    EXPECT_EQ(Lies(243), std::vector({0, 1, 1}));

    // Clearing takes four steps: start it, tap the floor, and agree twice. Ground, fence and
    // painting go into the box along with the furniture, and the plain floor 234 is laid again.
    floors.SetRemoveFloorInterior();
    floors.floorManagers[0]->TapInteriorCollider();
    floors.ClickOKInFirst();
    floors.ClickOKInSecond();
    Steps(2);
    EXPECT_EQ(Lies(234), std::vector({0, 1, 0}));
    for (const int boxed : {239, 241, 243}) {
        EXPECT_EQ(Lies(boxed), std::vector({-1, 0, 0}));
    }
    EXPECT_EQ(Lies(236), std::vector({0, 0, 0}));    // a wall belongs to no floor
    EXPECT_EQ(save.oRMAccess->GetDataItemList(Category::Building, 1).at(0).use_flag, -1);
    EXPECT_TRUE(CreateFurniture::buildingList.empty());
    EXPECT_FALSE(ExtensionManager::IsRemoveFloorInterior);
}

TEST(Dust, GathersLiesOnTheFloorAndIsSwept) {
    Home home;
    PlayerRecord& player = SaveData::instance->data;
    auto& cage = Get<CageManager>("Room");
    const int first = player.dustNum;
    EXPECT_GE(first, 5);
    EXPECT_LE(first, 7);
    EXPECT_GT(player.dustTimer, 8990);
    const auto heaps = World::FindComponents<DustManager>();
    // The number that is saved and the heaps in the room must agree. The test stops here if they
    // don't, since it picks heaps by index below.
    ASSERT_EQ(int(heaps.size()), first);
    for (const auto& heap : heaps) {
        EXPECT_TRUE(cage.extensionManager->IsCheckInsideFloor(heap->object().localPosition()));
    }
    // Moves a heap to a known place and returns where it is on the screen, so that the finger can
    // start on one heap and end on the other.
    const auto put = [&](std::size_t heap, Vec3 place) {         // beside the furniture
        heaps[heap]->object().localPosition(place);
        return Picking::ToScreen(heaps[heap]->object());
    };
    const Vec2 from = put(0, {50, -130, 400}), to = put(1, {160, -110, 400});
    const Vec3 camera = Find("Room/Camera").localPosition();
    // These two are hidden so that the finger meets nothing but dust on its way.
    Find("Room/Hamster").active(false);
    Find("Room/Yarn").active(false);
    Drag(from, to, 30);                              // one finger sweeps from heap to heap
    Steps(2);
    // At least the two heaps are gone; the finger may have met others between them.
    EXPECT_LE(player.dustNum, first - 2);
    EXPECT_EQ(Find("Room/Camera").localPosition(), camera);
    // The counterpart: a drag that doesn't begin on a heap moves the camera, so its standing still
    // above was due to the sweeping.
    Drag({200, 300}, {260, 300});
    EXPECT_NE(Find("Room/Camera").localPosition(), camera);
}

TEST_F(Ground, IsPlainAgainAlsoWhenThePlainFloorWasSold) {
    const InteriorRow other = Own(239);
    const auto tryOut = [&] {
        floors.SetInterior(other);
        floors.floorManagers[0]->TapInteriorCollider();
        Steps(2);
        EXPECT_TRUE(Shows("Floor 1/Ground/Floor", 239));
    };
    tryOut();
    floors.FinishInterior();
    // Floor 239 has just been laid, so 234 is in the box and can be sold. From here on the player
    // has no row of the plain floor to put back.
    save.oRMAccess->UpdateInteriorData(234, 0, 0, UserItemUse::Sell, 0);
    floors.SetRemoveFloorInterior();
    floors.floorManagers[0]->TapInteriorCollider();
    floors.ClickOKInFirst();
    floors.ClickOKInSecond();
    // Trying on and cancelling must also lead back to the picture of 234, though it is no longer
    // owned.
    tryOut();
    floors.CancelInterior();
    Steps(2);
    EXPECT_TRUE(Shows("Floor 1/Ground/Floor", 234));
}
