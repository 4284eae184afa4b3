// Placed things at work: what a tap does in each state, and that nothing is paid or collected twice.
#include "app/SceneManager2.h"
#include "data/SaveData.h"
#include "engine/Animator.h"
#include "engine/Camera.h"
#include "engine/Collider.h"
#include "engine/Preferences.h"
#include "engine/WorldSprite.h"
#include "room/CatManager.h"
#include "room/Home.h"
#include "town/FurnitureManager.h"
#include "town/RecipeWindow.h"
#include "town/SelectVegetables.h"

namespace {
using Kind = FurnitureManager::Kind;
using WorkState = FurnitureManager::WorkState;
constexpr int kPansy = 1, kChamomile = 2, kSalad = 21;

// Drops the sign of the stored number, as only the amount matters to these tests.
int Owned(int itemId) { return std::abs(SaveData::instance->GetItemCityNumFromItemId(itemId)); }
// The copy tells kitchens of the same kind apart and ends up in the object's name, as in
// maker97_1. The x keeps the two from standing on each other.
PlacedRow Kitchen(int copy, int x) {
    return {.category = UserItemCategory::Maker, .id = 97, .identityNo = copy, .x = x, .y = 100, .floor = 1};
}

// A home with two cats, two kitchens and two flower boxes. The added rows are loaded with
// LoadBuildingItem, and then the home is left for the title and entered again, so that it is put
// up with them. Only box 1 is added here; maker98_0 stands there without it.
struct Work : testing::Test {
    Home home{2};
    SaveData& save = *SaveData::instance;
    static FurnitureManager& Thing(const std::string& name) { return Get<FurnitureManager>("Room/" + name); }
    Work() {
        save.oRMAccess->Insert(Kitchen(0, -158));
        save.oRMAccess->Insert(Kitchen(1, 158));
        save.oRMAccess->Insert(PlacedRow{.category = UserItemCategory::Maker, .id = 98, .identityNo = 1, .x = -316, .y = -60, .floor = 1});
        save.LoadBuildingItem();
        for (const char* scene : {"Title", "Cage"}) {
            Go(scene);
        }
    }
    // Waits twice: for the scene itself, and then until the change is over.
    static void Go(const char* scene) {
        SceneManager2::To(scene);
        WaitForScene(scene);
        WaitUntil([] { return !SceneManager2::instance->isChanging(); }, "the clear scene");
    }
    // Begins at the start scene like a fresh launch, so the home comes from what is stored.
    static void OpenHome() {
        LoadScene("Start");
        Go("Cage");
    }
    // What the stored row says of its work.
    static PlacedRow Stored(const FurnitureManager& thing) {
        // Needs the row to exist, as the result of Find is used without a check.
        return *SaveData::instance->oRMAccess->Find<PlacedRow>(thing.itemNo, thing.identityNo, thing.itemType);
    }
};
}

TEST_F(Work, ATapDoesWhatTheStateSays) {
    // One state of a thing, set by hand, and what a tap makes of it. createNo is the cat in a bed,
    // or the dish or flower of a maker, and 0 if there is none. number goes into catIdentityNo,
    // which for a kitchen holds the count of dishes.
    struct Case {
        const char* name;
        int createNo, number;
        double rest;
        bool built;                              // it is still being built
        WorkState before, after;
        int coins, item, items;                  // that it brings
    };
    const int bedCoins = save.GetMstBuilding(1)->create_num, flowers = save.GetMstBuilding(98)->create_num;
    // What is at work decides before the time does: a bed without a cat rests even with 50 left,
    // and one with a cat is finished at 0. A kitchen with number 3 brings 3 salads, and with 0
    // still brings one. For createNo 9999 the tap brings nothing and the kitchen stays finished.
    for (const Case& one : {
             Case{"building1_0", 2, 0, 50, false, WorkState::Working, WorkState::Working, 0, kPansy, 0},
             Case{"building1_0", 2, 0, 0, false, WorkState::Finished, WorkState::Resting, bedCoins, kPansy, 0},
             Case{"building1_0", 0, 0, 50, false, WorkState::Resting, WorkState::Resting, 0, kPansy, 0},
             Case{"building1_0", 0, 0, 50, true, WorkState::Building, WorkState::Building, 0, kPansy, 0},
             Case{"building1_0", 0, 0, 0, true, WorkState::Built, WorkState::Resting, 0, kPansy, 0},
             Case{"maker97_0", kSalad, 1, 50, false, WorkState::Working, WorkState::Working, 0, kSalad, 0},
             Case{"maker97_0", kSalad, 3, 0, false, WorkState::Finished, WorkState::Idle, 0, kSalad, 3},
             Case{"maker97_0", kSalad, 0, 0, false, WorkState::Finished, WorkState::Idle, 0, kSalad, 1},
             Case{"maker97_0", 9999, 1, 0, false, WorkState::Finished, WorkState::Finished, 0, kSalad, 0},
             Case{"maker98_0", kPansy, 1, 50, false, WorkState::Working, WorkState::Working, 0, kPansy, 0},
             Case{"maker98_0", kPansy, 1, 0, false, WorkState::Finished, WorkState::Idle, 0, kPansy, flowers},
         }) {
        SCOPED_TRACE(std::string(one.name) + " " + std::to_string(one.createNo) + " " + std::to_string(one.rest));
        FurnitureManager& thing = Thing(one.name);
        thing.buildingItem->createNo = one.createNo;
        thing.buildingItem->catIdentityNo = one.number;
        thing.buildingItem->restTime = one.rest;
        // The use flag tells building from work: with no time left, the same bed is Built under
        // one flag and resting under the other.
        thing.UpdateUseFlag(one.built ? UserItemUse::Building : UserItemUse::Cage1);
        EXPECT_EQ(thing.state(), one.before);
        const int coins = save.data.coinNum, items = Owned(one.item);
        thing.FurnitureTap();
        EXPECT_EQ(thing.state(), one.after);
        EXPECT_EQ(save.data.coinNum - coins, one.coins);
        EXPECT_EQ(Owned(one.item) - items, one.items);
        // Where the tap has changed the state, the stored row must agree with the object, or a
        // restart would bring the old work back and pay it again.
        if (one.before != one.after) {
            EXPECT_EQ(Stored(thing).createNo, thing.buildingItem->createNo);
            EXPECT_NEAR(Stored(thing).restTime, thing.buildingItem->restTime, 1);
            thing.FurnitureTap();                // a second tap on the same flag
            EXPECT_EQ(save.data.coinNum - coins, one.coins);
            EXPECT_EQ(Owned(one.item) - items, one.items);
        }
    }
}

TEST_F(Work, WhatMovesRunsWhileItWorks) {
    // The animator sits on an object below the thing, not on the thing itself.
    const auto plays = [](const FurnitureManager& thing) { return thing.object().GetComponentBelow<Animator>()->state(); };
    FurnitureManager& kitchen = Thing("maker97_0");
    const Link<WorldSprite> own = kitchen.spriteRenderer;
    EXPECT_EQ(plays(kitchen), "stop");
    EXPECT_FALSE(own->object().active());                        // the moving picture is shown in its place
    kitchen.StartCooking(*save.GetRecipeFromId(1));
    Steps(2);
    EXPECT_EQ(plays(kitchen), "run");
    // Takes the time away instead of waiting, so that the tap collects the dish and the kitchen
    // has nothing to do.
    kitchen.buildingItem->restTime = 0;
    kitchen.FurnitureTap();
    Steps(2);
    EXPECT_EQ(plays(kitchen), "stop");
}

TEST_F(Work, FinishingCostsADiamondForEachSpanThatHasBegun) {
    // Care costs one diamond for every 120 begun, other work one for every 600. So 120 costs 1 and
    // 121 costs 2 for a bed, while a kitchen stays at 1 up to 600 and asks 2 at 601. No time left
    // costs nothing.
    for (const auto& [rest, care, other] : {std::tuple(0, 0, 0), {1, 1, 1}, {120, 1, 1}, {121, 2, 1}, {600, 5, 1}, {601, 6, 2}}) {
        FurnitureManager &bed = Thing("building1_0"), &kitchen = Thing("maker97_0");
        bed.buildingItem->createNo = kitchen.buildingItem->createNo = 2;
        bed.buildingItem->restTime = kitchen.buildingItem->restTime = rest;
        EXPECT_EQ(bed.GetShorteningValue(), care) << rest;
        EXPECT_EQ(kitchen.GetShorteningValue(), other) << rest;
        // Without a cat the bed counts as other work, and the dearer price of care no longer
        // holds.
        bed.buildingItem->createNo = 0;          // it only rests
        EXPECT_EQ(bed.GetShorteningValue(), other) << rest;
    }
}

TEST_F(Work, ACatIsCaredForFinishedForDiamondsAndPays) {
    FurnitureManager& bed = Thing("building1_0");
    // Keeps cat 1 busy elsewhere, so that the care bar has to pass over it.
    Thing("building3_0").StartCare(1, 0);
    bed.FurnitureTap();
    Steps(60);
    Tap("Care/Bar/Start");                       // cat 1 is eating, so cat 2 is chosen
    Steps(60);
    EXPECT_TRUE(Home::Cat(2).careFlag);
    EXPECT_EQ(bed.buildingItem->createNo, 2);
    // A bed with a cat in it must stay where it is.
    EXPECT_FALSE(bed.MayPutAway());
    Tap(Picking::ToScreen(bed.object(), {0, 20, 0}));
    WaitUntilShown("Work sign/Sign");
    const int diamonds = save.data.diamondPoint;
    Tap("Work sign/Sign/Now");
    Steps(30);
    Tap("Finish now/Frame/Content/Yes");
    // The diamond is gone and the care finished right at the tap, before any further step.
    EXPECT_EQ(save.data.diamondPoint, diamonds - 1);
    EXPECT_EQ(bed.state(), WorkState::Finished);
    Steps(40);
    const int coins = save.data.coinNum;
    // The coins come with the tap on the flag, not with the diamond, and only now is the cat free
    // again.
    Tap("building1_0/Flag");
    EXPECT_EQ(save.data.coinNum, coins + bed.mstBuilding->create_num);
    EXPECT_FALSE(Home::Cat(2).careFlag);
    EXPECT_EQ(bed.state(), WorkState::Resting);
}

TEST_F(Work, CookingTakesWhatItNeedsAndDiamondsForTheRest) {
    // The salad takes one of both flowers, so this is enough for one: no pansy and 1 chamomile are
    // left over, and the second kitchen lacks a pansy.
    save.SetItemCityFromItemId(kPansy, 1, true);
    save.SetItemCityFromItemId(kChamomile, 2, true);
    const int coins = save.data.coinNum, diamonds = save.data.diamondPoint;
    FurnitureManager &first = Thing("maker97_0"), &second = Thing("maker97_1");
    first.FurnitureTap();
    Steps(30);
    Tap("List/Row/Open/Enough");
    Steps(30);
    Tap("Cook question/Frame/Content/Yes");
    EXPECT_EQ(first.buildingItem->createNo, kSalad);
    EXPECT_EQ(save.data.coinNum, coins - save.GetRecipeFromItemId(kSalad)->money);
    EXPECT_EQ(Owned(kPansy), 0);
    EXPECT_EQ(Owned(kChamomile), 1);
    // The other kitchen has not been tapped and must not cook along.
    EXPECT_EQ(second.state(), WorkState::Idle);
    Steps(60);

    second.FurnitureTap();                       // the pansy is missing now
    Steps(30);
    RecipeWindow& window = *RecipeWindow::instance;
    // Asked after the first dish is on the stove, because the price depends on what is missing at
    // this moment.
    const auto materials = RecipeItem::Materials(*save.GetRecipeFromItemId(kSalad));
    const int price = RecipeItem::DiamondsFor(materials);
    EXPECT_EQ(price, 1);
    Tap("List/Row/Open/Missing");
    Steps(30);
    // Without diamonds the call must do nothing. The balance is given back afterwards.
    save.data.diamondPoint = 0;
    window.CreateByDiamond();
    EXPECT_EQ(second.state(), WorkState::Idle);
    save.data.diamondPoint = diamonds;
    window.CreateByDiamond();
    // The second call finds the kitchen at work and must not take another diamond.
    window.CreateByDiamond();
    EXPECT_EQ(save.data.diamondPoint, diamonds - price);
    EXPECT_EQ(second.buildingItem->createNo, kSalad);
    EXPECT_EQ(Owned(kChamomile), 0);
}

TEST_F(Work, AFlowerIsPlantedByATapOrByASwipeOverTheBoxes) {
    FurnitureManager &box = Thing("maker98_0"), &other = Thing("maker98_1");
    box.FurnitureTap();
    Steps(60);
    Tap("Bar/Tiles/Tile");
    Steps(30);
    Tap("Plant question/Frame/Content/Yes");
    EXPECT_EQ(box.buildingItem->createNo, kPansy);
    EXPECT_EQ(Stored(box).createNo, kPansy);
    // A tap plants in the tapped box alone, although the other one is empty too.
    EXPECT_EQ(other.state(), WorkState::Idle);

    // Makes the flower ripe at once, harvests it and taps the empty box again, which opens the bar
    // for the swipe.
    box.SuccessShortening();
    box.FurnitureTap();
    Steps(40);
    box.FurnitureTap();
    Steps(60);
    const Vec2 from = PointOf("Bar/Tiles/Tile");
    // The cat is put over the second box, where the finger will pass. Its wish for food must not
    // catch the swipe.
    CatManager& cat = Home::Cat(1);                      // stands before one, with a need
    save.feelingTimeCatList[0].feelingType = FeelingType::Food;
    cat.ChangeMotion(CatManager::MotionType::None);
    cat.object().localPosition(other.object().localPosition() + Vec3(-30, -60, -1000));
    Input::TouchDown(0, from);
    // The flower is planted as soon as the finger is over a box, so this is checked while it is
    // still down.
    for (const FurnitureManager* next : {&other, &box}) {
        Input::TouchMove(0, Picking::ToScreen(next->object()));
        Steps(3);
        EXPECT_EQ(next->buildingItem->createNo, kPansy);
    }
    Input::TouchUp(0, from);
    Steps(2);
    // With the finger lifted the choice is dropped, or the next touch would go on planting.
    EXPECT_FALSE(SelectVegetables::CropData);
}

TEST_F(Work, AFlowerGoesOnGrowingWhenItsBoxIsPutUpAgain) {
    FurnitureManager& box = Thing("maker98_1");
    // The seedling is an animator below animationParent. It comes some time after planting, so the
    // test waits for it.
    const auto grows = [](const FurnitureManager& thing) { return thing.animationParent->GetComponentBelow<Animator>(true) != nullptr; };
    EXPECT_FALSE(grows(box));
    box.StartPlant(*save.GetMstItem(kPansy));
    WaitUntil([&] { return grows(box); }, "the seedling");
    // Taken before the box is put away, as it is needed to put one up again.
    const Mst_Building& kind = *box.mstBuilding;
    box.ForceBoxWork();
    const auto again = Home::PutUp(kind, {0, 0, 0}, 1);
    ASSERT_TRUE(again);
    // The work has survived the storing, and its picture has to come back with it.
    EXPECT_EQ(again->state(), WorkState::Working);
    WaitUntil([&] { return grows(*again); }, "the seedling again");
}

TEST_F(Work, AFingerThatSlidesOverTheFlagsCollectsAll) {
    FurnitureManager &box = Thing("maker98_0"), &other = Thing("maker98_1");
    for (FurnitureManager* one : {&box, &other}) {
        one->StartPlant(*save.GetMstItem(kPansy));
        one->SuccessShortening();
    }
    Steps(10);
    const int before = Owned(kPansy);
    // The same slide could drag the view, so its place is kept for comparison.
    const Vec3 view = Find("Room/Camera").localPosition();
    const auto at = [](const FurnitureManager& thing) { return Picking::ToScreen(*thing.flag); };
    const Vec2 from = at(box), to = at(other);
    Input::TouchDown(0, from);
    Steps();
    // Touching the flag alone collects nothing yet; it takes the movement or the lifting of the
    // finger.
    EXPECT_EQ(box.state(), WorkState::Finished);
    // Ten small moves, so that the finger really travels from flag to flag instead of jumping.
    for (int step = 1; step <= 10; step++) {
        Input::TouchMove(0, from + (to - from) * (float(step) / 10));
        Steps();
    }
    Input::TouchUp(0, to);
    Steps(2);
    EXPECT_EQ(box.state(), WorkState::Idle);
    EXPECT_EQ(other.state(), WorkState::Idle);
    EXPECT_EQ(Owned(kPansy), before + 2 * box.mstBuilding->create_num);
    EXPECT_EQ(Find("Room/Camera").localPosition(), view);
    // The finger is lifted over a box that is empty by now, which must not open the choice of
    // flowers.
    EXPECT_FALSE(SelectVegetables::IsChoosing());
}

// The process ends at the tap: what was ripe is either in the store, and the box is empty, or still in the box.
TEST_F(Work, AHarvestIsStoredWholeOrNotAtAll) {
    Thing("maker98_0").StartPlant(*save.GetMstItem(kPansy));
    Thing("maker98_0").SuccessShortening();
    // The ripe box has to be stored first, since the runs below start from what is stored.
    save.Save();
    Steps(2);
    const int before = Owned(kPansy), flowers = Thing("maker98_0").mstBuilding->create_num;
    // Ends the run at statement 1, 5, 9 and so on up to 57, which makes 15 places to stop. As long
    // as the box stays ripe, the next run starts from the same store.
    for (int statement = 1; statement < 60; statement += 4) {
        World::Clear();
        PlayAndKillAt(statement, [](const auto& ready) {
            OpenHome();
            ready();
            Thing("maker98_0").FurnitureTap();
            Steps(2);
        });
        // Preferences are read again, so that what this process remembers does not hide what was
        // really stored.
        Preferences::Reload();
        OpenHome();
        // Ripe means the store is unchanged, empty means it has grown by the whole harvest.
        // Flowers in both places or in neither would fail here.
        const bool ripe = Thing("maker98_0").state() == WorkState::Finished;
        ASSERT_EQ(Owned(kPansy), before + (ripe ? 0 : flowers)) << statement;
        if (!ripe) {
            // Once a harvest has gone through there is nothing ripe for a later run to stop in.
            return;
        }
    }
    ADD_FAILURE() << "it was never harvested";
}

// An event orders several dishes in one go. What is missing is paid for, but only if the stove is lit for it.
TEST_F(Work, AnOrderIsCookedAtOnceAndPaidOnlyThen) {
    constexpr int dishes = 3;
    FurnitureManager& kitchen = Thing("maker97_0");
    const Mst_Recipe& salad = *save.GetRecipeFromItemId(kSalad);
    // Adds the difference, which may be negative, to arrive at 1 pansy and 5 chamomiles. Three
    // salads need 3 of both, so 2 pansies are missing.
    save.AddItemCityFromItemId(kPansy, 1 - Owned(kPansy), true);
    save.AddItemCityFromItemId(kChamomile, 5 - Owned(kChamomile), true);
    const int coins = save.data.coinNum;
    save.data.diamondPoint = 4;

    RecipeWindow::instance->OpenOrder(kitchen, salad, dishes);
    Steps(60);
    // Called directly, StartCooking takes no flowers, so the stock checked below is still the one
    // set above.
    kitchen.StartCooking(salad);                     // something else is on the stove by now
    RecipeWindow::instance->CheckOrder();
    Steps(60);
    Tap("Recipes/Buy flowers/Frame/Content/Yes");
    Steps(60);
    // Yes was tapped, but the stove is taken: neither the diamond nor the pansy may be gone.
    EXPECT_EQ(save.data.diamondPoint, 4);
    EXPECT_EQ(Owned(kPansy), 1);

    // Clears the stove by hand. The question is still open, and the same Yes now works.
    kitchen.buildingItem->createNo = 0;
    kitchen.buildingItem->restTime = 0;
    Tap("Recipes/Buy flowers/Frame/Content/Yes");
    Steps(60);
    // The 2 missing pansies cost one diamond together, and the one in the store is used up.
    EXPECT_EQ(save.data.diamondPoint, 3);
    // Unlike a dish from the recipe list, the order costs no coins.
    EXPECT_EQ(save.data.coinNum, coins);
    EXPECT_EQ(Owned(kPansy), 0);
    EXPECT_EQ(Owned(kChamomile), 2);
    EXPECT_EQ(kitchen.buildingItem->createNo, kSalad);
    EXPECT_EQ(kitchen.buildingItem->dishes(), dishes);
    EXPECT_FALSE(Find("Recipes/Order/Frame").active());
}
