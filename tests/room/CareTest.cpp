// What cats need and give: strokes, dishes, love, and furniture that cares for them.
#include "Home.h"

#include "data/SaveData.h"
#include "engine/Button.h"
#include "engine/Collider.h"
#include "engine/Geometry.h"
#include "net/DiamondShop.h"
#include "room/CageManager.h"
#include "room/CageWindowManager.h"
#include "town/CreateFurniture.h"
#include "town/ExtensionManager.h"
#include "town/FurnitureManager.h"

namespace {
using MotionType = CatManager::MotionType;
// Hands back a copy of the row as it is now, so a row fetched earlier does not follow later
// changes, and a change made to it has to be written back with Set. The cat must have a row.
CatRow Row(int catNo) { return *SaveData::instance->oRMAccess->Find<CatRow>(catNo); }
constexpr int kSalad = 21, kPancake = 28;        // cat 1 loves the first one
}

TEST(Strokes, PayOnceTheCatHasRested) {
    Home home;
    SaveData& save = *SaveData::instance;
    CatManager& cat = Home::Cat(1);
    // Returns how much training experience one touch brought, so the expected values are gains and
    // not totals.
    const auto stroke = [&] {
        // The motion left by the stroke before is cleared first, since a cat that still enjoys one
        // answers a touch differently.
        cat.ChangeMotion(MotionType::None);
        Steps();
        const int before = save.data.trainingExp;
        cat.TouchEventDown();
        cat.TouchEventUp();
        return save.data.trainingExp - before;
    };
    // In a new home the first rest is still running, so this stroke pays nothing.
    EXPECT_EQ(stroke(), 0);
    for (const int exp : {1, 2}) {               // it rests longer each time, and then gives more
        WaitUntil([&] { return save.GetStrokeCoolTimeEnd(1, 0); }, "its rest");
        EXPECT_EQ(stroke(), exp);
        EXPECT_EQ(cat.motionType, MotionType::Stroke);           // it likes it for certain
        // The paid stroke has started a new rest, so the next one is worth nothing again.
        EXPECT_EQ(stroke(), 0);
    }
    // Strokes count whether they pay or not: one before the loop and two in each of its two rounds
    // make 5.
    EXPECT_EQ(Row(1).strokes, 5);
}

TEST(Strokes, AreGivenByTheStarOverTheCatToo) {
    Home home;
    SaveData& save = *SaveData::instance;
    WaitUntil([&] { return save.GetStrokeCoolTimeEnd(1, 0); }, "its rest");
    // The star has to be on the screen before it can be tapped, so the cat gets two steps after
    // its rest has ended.
    Steps(2);
    const int before = save.data.trainingExp;
    Tap(Home::Cat(1).object().Path() + "/Ready");
    // One point, the same as a direct touch pays after the first rest.
    EXPECT_EQ(save.data.trainingExp, before + 1);
}

TEST(Meals, BringLoveUpToTheFullAndTakeTheDish) {
    Home home;
    SaveData& save = *SaveData::instance;
    CageManager& room = Get<CageManager>("Room");
    CatManager& cat = Home::Cat(1);
    EXPECT_FALSE(room.PutFood(kSalad, cat));     // there is none
    // Three salads and one pancake are just what the four meals below use up.
    save.SetItemCityFromItemId(kSalad, 3, true);
    save.SetItemCityFromItemId(kPancake, 1, true);
    // The favourite dish adds 8 love and the other one 2, with 100 as the limit: 0 becomes 8, 40
    // becomes 42, and 98 + 8 stops at 100. The last meal shows that a cat with full love still
    // eats and still uses up the dish.
    const struct {
        int dish, love, after;
    } meals[] = {{kSalad, 0, 8}, {kPancake, 40, 42}, {kSalad, 98, 100}, {kSalad, 100, 100}};
    int eaten = 0;
    for (const auto& [dish, love, after] : meals) {
        SCOPED_TRACE(love);
        CatRow row = Row(1);
        // Love is kept twice, in the stored row and in the cat itself. Both are set before the
        // meal, or the two checks of the result would start from different numbers.
        save.oRMAccess->Set(row, &CatRow::love, love);
        cat.SetCityLove(love);
        const int left = save.GetItemCityNumFromItemId(dish);
        ASSERT_TRUE(room.PutFood(dish, cat));
        // Putting a dish out does not take it from the stock. It is deducted when the cat eats,
        // which is why the number is left here and left - 1 after the meal.
        EXPECT_EQ(save.GetItemCityNumFromItemId(dish), left);
        WaitUntil([&] { return cat.motionType == MotionType::Eat; }, "the meal");
        // The motion, the counter, the love and the stock are checked without a further step, so
        // they have to change together.
        EXPECT_EQ(Row(1).meals, ++eaten);
        EXPECT_EQ(Row(1).love, after);
        EXPECT_EQ(cat.cityLove, after);
        EXPECT_EQ(save.GetItemCityNumFromItemId(dish), left - 1);
        // The place must be free again, since the next round puts out another dish for the same
        // cat.
        EXPECT_FALSE(room.FoodFor(cat));
    }
    EXPECT_EQ(CatManager::LoveMaxNum, 1);
    EXPECT_EQ(CatManager::MealExp(49, 10, false), 400);

    // Given away for a wish while it stood there.
    save.SetItemCityFromItemId(kSalad, 1, true);
    ASSERT_TRUE(room.PutFood(kSalad, cat));
    // The stock falls to 0 while the dish still stands in the room. The dish then has to vanish
    // without counting as a meal, so the counter stays at the 4 reached above.
    save.SetItemCityFromItemId(kSalad, 0, true);
    WaitUntil([&] { return !room.FoodFor(cat); }, "the end of the dish");
    EXPECT_EQ(Row(1).meals, eaten);
}

TEST(Meals, AreOfferedOnTheCardUntilAllStandInTheRoom) {
    Home home;
    SaveData::instance->SetItemCityFromItemId(kSalad, 1, true);
    SaveData::instance->SetItemCityFromItemId(kPancake, 1, true);
    // Opens the card of cat 1 and tries to feed it. Whether the button could be used is read
    // before the tap, because the tap itself changes what is left to offer.
    const auto feed = [] {
        CageWindowManager::OpenCatInfoWindow(1, 0);
        Steps(40);
        Link<Button> button = Find("Cat/Frame/Content/Feed").GetComponent<Button>();
        const bool offered = button->usable();
        Tap("Cat/Frame/Content/Feed");
        Steps(20);
        return offered;
    };
    const CageManager& room = Get<CageManager>("Room");
    EXPECT_TRUE(feed());
    // FoodLeft leaves out what already stands in the room: one salad is owned and one is put out,
    // so 0 remain although nothing has been eaten yet.
    EXPECT_EQ(room.FoodLeft(kSalad), 0);
    EXPECT_TRUE(feed());                         // the other dish, since its favourite stands there already
    EXPECT_EQ(room.FoodLeft(kPancake), 0);
    // Both dishes stand in the room now, so the button is still on the card but cannot be used.
    EXPECT_FALSE(feed());
}

TEST(Care, TakesTheCatInAndLetsItGo) {
    Home home;
    CatManager& cat = Home::Cat(1);
    for (const auto& thing : World::FindComponents<FurnitureManager>()) {
        // Things without a building entry or of another category are passed over, as the type read
        // below comes from that entry.
        if (!thing->mstBuilding || thing->itemType != ORMAccess::CategoryType::Building) {
            continue;
        }
        SCOPED_TRACE(thing->mstBuilding->type);
        cat.StartCare(*thing);
        thing->buildingItem->restTime = 1000;        // a tap opens nothing
        Steps(600);
        // While it is cared for, the cat hangs below the furniture in the object tree. It must
        // then neither come when called nor take a tap on its picture as a stroke.
        EXPECT_TRUE(cat.object().IsBelow(thing->object()));
        EXPECT_FALSE(cat.CheckDoubleTouchCome());
        const int strokes = Row(1).strokes;
        Tap(PointOf(cat.object().Path() + "/Size/Body/Turn/Picture"));
        EXPECT_EQ(Row(1).strokes, strokes);
        cat.FinishCare(*thing, false);
        EXPECT_EQ(cat.motionType, MotionType::FinishCare);
        // Letting go has to undo both halves of the care: the cat leaves the furniture's branch of
        // the tree, and it lands on a spot of the floor where it may walk.
        EXPECT_FALSE(cat.object().IsBelow(thing->object()));
        EXPECT_TRUE(ExtensionManager::Instance->IsCheckInsideFloor(cat.object().localPosition()));
    }
}

namespace {
using Feeling = FeelingType;
// Gives access to the entry in the save data itself, so a test can set a need by assigning to the
// result. The loop must go by reference for that, as a copy would be gone on return. A cat that is
// not in the list ends the test with an error.
SaveData::FeelingTimeCat& Needs(int catNo) {
    for (auto& cat : SaveData::instance->feelingTimeCatList) {
        if (cat.catNo == catNo) {
            return cat;
        }
    }
    throw DriverError("its feelings are not followed");
}
}

TEST(Feelings, AreAnsweredByWhatTheBubbleShows) {
    Home home;
    SaveData& save = *SaveData::instance;
    CatManager& cat = Home::Cat(1);
    save.SetItemCityFromItemId(kSalad, 1, true);
    // Runs the care from start to finish at each building of the given type, with no steps in
    // between, so the need must be answered by the end of the care and not by time passing.
    const auto care = [&](int type) {
        for (const auto& thing : CreateFurniture::buildingList) {
            if (thing->mstBuilding->type == type) {
                cat.StartCare(*thing);
                cat.FinishCare(*thing, false);
            }
        }
    };
    // Type 2 answers the wheel and type 3 the water, so each serves as the wrong answer to the
    // other. Hunger is not stilled by furniture but by a meal, which uses the salad stocked above.
    const struct {
        Feeling need;
        std::function<void()> wrong, right;
    } cases[] = {{Feeling::Wheel, [&] { care(3); }, [&] { care(2); }},
                 {Feeling::Water, [&] { care(2); }, [&] { care(3); }},
                 {Feeling::Food, [&] { care(2); },
                  [&] {
                      Get<CageManager>("Room").PutFood(kSalad, cat);
                      WaitUntil([&] { return cat.motionType == MotionType::Eat; }, "the meal");
                  }}};
    for (const auto& [need, wrong, right] : cases) {
        SCOPED_TRACE(int(need));
        // With its time at FeelingTime() the need is due at once, and the bubble appears in the
        // next step.
        Needs(1).feelingTime = DiamondShop::FeelingTime();
        Needs(1).feelingType = need;
        Steps();
        EXPECT_TRUE(cat.fukidasiSprite->object().active());
        wrong();
        Steps();
        EXPECT_EQ(cat.GetFeelingType(), need);
        // Counted after the wrong care, so that the one coin is the pay for the right answer.
        const int coins = save.data.coinNum;
        right();
        EXPECT_EQ(save.data.coinNum, coins + 1);
        Steps();
        EXPECT_EQ(cat.GetFeelingType(), Feeling::None);
        EXPECT_FALSE(cat.fukidasiSprite->object().active());
        // An answered need sets the stored time below zero, far from the FeelingTime() at which
        // the next one is due.
        EXPECT_LT(Row(1).feelingTime, 0);
    }
}

// Ten beds of flowers side by side, and before each stands a cat whose bubble lies on the flag.
TEST(Feelings, HideNothingThatIsReady) {
    constexpr int many = 10, planter = 98, pansy = 1;
    Home home{many};
    SaveData& save = *SaveData::instance;
    // Needs() throws for a cat that is missing from this list, and the loop below asks for each
    // cat at home.
    save.LoadFeelingTimeCat();
    // Goes over a copy, because the list may change while things are put away.
    for (const auto& thing : std::vector(CreateFurniture::buildingList)) {
        thing->ForceBoxWork();
    }
    const Mst_Building& kind = *save.GetMstBuilding(planter);
    int ready = 0;
    for (const auto& cat : Home::Cats()) {
        const Link<FurnitureManager> bed = Home::PutUp(kind);
        ASSERT_TRUE(bed);
        bed->StartPlant(*save.GetMstItem(pansy));
        // Brings the flowers to the end of their growth without waiting, so that the flag stands
        // over the bed.
        bed->SuccessShortening();
        Needs(cat->catNo).feelingTime = DiamondShop::FeelingTime();
        Needs(cat->catNo).feelingType = Feeling::Water;
        Steps(30);
        // Puts the cat where its bubble covers the flag: the flag's place, without its depth, less
        // the distance from cat to bubble. With the bed at (100, 50) and the flag 80 above it, the
        // cat goes to (38, -18).
        const auto stand = [&] { cat->object().localPosition(bed->object().localPosition() + bed->flag->localPosition() * Vec3(1, 1, 0) - Vec3(62, 148, 0)); };
        stand();
        Steps(2);
        // The cat may move during these steps, so it is put back in its place afterwards.
        stand();
        ASSERT_TRUE(cat->fukidasiSprite->object().activeInHierarchy());
        // Without this overlap the tap would prove nothing. The flag must really lie within the
        // bubble's touch area.
        ASSERT_TRUE(Geometry::Inside(cat->fukidasiSprite->GetComponent<Collider>()->Corners(), Vec2(bed->flag->position())));
        Tap(Picking::ToScreen(*bed->flag));
        // Idle means that the tap went to the flag and not to the bubble in front of it.
        EXPECT_EQ(bed->state(), FurnitureManager::WorkState::Idle);
        ready++;
    }
    // Guards against a loop that had no cats to go through and would pass without a check.
    EXPECT_EQ(ready, many);
}

TEST(Feelings, ThatNothingAtHomeAnswersAreToldUntilThePlayerHasHeard) {
    Home home;
    CatManager& cat = Home::Cat(1);
    // Touches the cat and tells whether the window about its need has opened. Such a touch is also
    // a stroke if no window comes, which the end of the test relies on.
    const auto isTold = [&] {
        cat.ChangeMotion(MotionType::None);
        cat.TouchEventDown();
        cat.TouchEventUp();
        Steps(40);
        return Find("Feeling/Frame").active();
    };
    Needs(1).feelingTime = DiamondShop::FeelingTime();
    Needs(1).feelingType = Feeling::Water;
    Steps();
    EXPECT_FALSE(isTold());                                      // there is a bowl
    for (const auto& thing : std::vector(CreateFurniture::buildingList)) {
        // Puts away whatever could answer the thirst, so that nothing at home helps any more.
        if (CatManager::Answers(thing->mstBuilding->type, Feeling::Water)) {
            thing->ForceBoxWork();
        }
    }
    ASSERT_TRUE(isTold());
    Tap("Feeling/Frame/Content/Yes");
    Steps(60);
    ASSERT_TRUE(Find("Shop/Frame").active());
    Tap("Shop/Frame/Close");
    Steps(60);
    // Going to the shop and buying nothing does not count as having heard, so the next touch tells
    // it again.
    ASSERT_TRUE(isTold());
    Tap("Feeling/Frame/Content/No");
    Steps(40);
    const int strokes = Row(1).strokes;
    // After No the same need is not told again, and the touch is an ordinary stroke once more.
    EXPECT_FALSE(isTold());
    EXPECT_EQ(Row(1).strokes, strokes + 1);
}

TEST(Feelings, OfASickCatAreHealedByBoughtMedicineOnly) {
    Home home;
    SaveData& save = *SaveData::instance;
    CatManager& cat = Home::Cat(1);
    save.InitTimeAway(1);                                        // the first one only gives each cat its own beginning
    // Even an absence of twice the time that makes a cat ill must not do so.
    save.InitTimeAway(float(2 * DiamondShop::DiseaseTime()));
    Steps(2);
    EXPECT_NE(cat.GetFeelingType(), Feeling::None);              // an absence brings needs …
    EXPECT_NE(cat.GetFeelingType(), Feeling::Disease);           // … but no illness
    // The same time reached at home does bring the illness.
    Needs(1).feelingTime = DiamondShop::DiseaseTime();
    Steps(2);
    ASSERT_EQ(cat.GetFeelingType(), Feeling::Disease);
    EXPECT_EQ(cat.motionType, MotionType::GiveUp);

    // One diamond more than the price, so the 1 left over shows that the medicine was paid for
    // exactly once.
    save.data.diamondPoint = DiamondShop::MedicinePrice() + 1;
    const int strokes = Row(1).strokes;
    cat.TouchEventDown();
    cat.TouchEventUp();
    Steps(60);
    Tap("BuyWindow/Frame/Content/Yes");
    Steps(2);
    // The touch opened the offer instead of stroking, so the counter has not moved.
    EXPECT_EQ(Row(1).strokes, strokes);
    EXPECT_EQ(save.data.diamondPoint, 1);
    EXPECT_EQ(cat.motionType, MotionType::Medicine);
    EXPECT_EQ(cat.GetFeelingType(), Feeling::None);
    EXPECT_LT(Row(1).feelingTime, 0);
}
