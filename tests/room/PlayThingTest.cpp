// Cats use what is put up for them by themselves: they come over, stay for a while, and are beside it again.
#include "Home.h"

#include "app/SceneManager2.h"
#include "data/SaveData.h"
#include "room/PlayThing.h"
#include "town/ExtensionManager.h"
#include "town/FurnitureManager.h"

namespace {
using enum CatManager::MotionType;

struct PlayThings : testing::Test {
    Home home;
    CatManager& cat = Home::Cat(1);
    Link<FurnitureManager> thing;
    PlayThings() {
        Find("Room/Hamster").active(false);
        Find("Room/Yarn").active(false);
        Find("Room/Guest").active(false);
    }
    void PutUp(int id) {
        thing = Home::PutUp(*SaveData::instance->GetMstBuilding(ORMAccessMst::BuildingCategory::goods, id));
        ASSERT_TRUE(thing);
    }
    void Bring() {
        cat.playsAgain = 0;
        cat.object().localPosition(thing->object().localPosition() + Vec3(130, -60, 0));
        cat.ChangeMotion(None);
        WaitUntil([&] { return bool(cat.playThing); }, "a cat that feels like it");
    }
    float Away() const { return glm::distance(Vec2(cat.object().localPosition()), Vec2(thing->object().localPosition())); }
};
}

TEST_F(PlayThings, AreUsedByWhoHasNothingToDoNearby) {
    struct Case { int id; CatManager::MotionType does; };
    for (const Case& one : {Case{331, Wheel}, {332, Swing}, {333, Hurdle}, {334, DrinkWater}, {335, House}, {336, Slide}}) {
        SCOPED_TRACE(one.id);
        PutUp(one.id);
        Bring();
        EXPECT_EQ(cat.motionType, one.does);
        Steps(30);
        EXPECT_LT(Away(), 120);
        WaitUntil([&] { return !cat.playThing; }, "the end of it");
        Steps(60);
        EXPECT_GT(Away(), 40);
        thing->ForceBoxWork();
    }
}

TEST_F(PlayThings, LetGoOfTheCatWhenTheyArePutAway) {
    PutUp(332);
    Bring();
    thing->ForceBoxWork();
    Steps(2);
    EXPECT_TRUE(cat.object().activeInHierarchy());
    EXPECT_EQ(cat.motionType, None);
    EXPECT_FALSE(cat.playThing);
}

TEST_F(PlayThings, AreLeftWithTheScene) {
    PutUp(331);
    Bring();
    SceneManager2::To("Title");
    WaitForScene("Title");
    EXPECT_FALSE(PlayThing::Gives(FeelingType::Wheel));
}

TEST_F(PlayThings, AFountainStillsThirst) {
    PutUp(334);
    for (auto& needs : SaveData::instance->feelingTimeCatList) {
        needs.feelingType = FeelingType::Water;
    }
    Steps();
    ASSERT_EQ(cat.GetFeelingType(), FeelingType::Water);
    Bring();
    EXPECT_EQ(cat.GetFeelingType(), FeelingType::None);
}

TEST_F(PlayThings, AtTheEdgeOfTheFloorKeepTheCatInTheRoom) {
    auto& floors = Get<ExtensionManager>("Room/Floors");
    for (const int id : {331, 333, 336}) {
        for (const Vec3 way : {Vec3(0, -10, 0), Vec3(20, 0, 0), Vec3(-20, 0, 0)}) {
            SCOPED_TRACE(id);
            PutUp(id);
            const Vec3 middle = floors.floorManagers[0]->object().localPosition();
            Vec3 edge = middle;
            while (floors.IsCheckInsideFloor(edge + way)) {
                edge += way;
            }
            thing->object().localPosition(edge);
            cat.playsAgain = 0;
            cat.ChangeMotion(CatManager::MotionType::Run);
            WaitUntil([&] {
                if (cat.motionType == CatManager::MotionType::Run) {         // it would rather be seen
                    cat.object().localPosition(edge + (middle - edge) * 0.3f);
                    cat.ChangeMotion(None);
                }
                return bool(cat.playThing);
            }, "a cat that feels like it");
            WaitUntil([&] { return !cat.playThing; }, "the end of it");
            EXPECT_TRUE(floors.IsCheckInsideFloor(cat.object().localPosition())) << way.x << " " << way.y;
            thing->ForceBoxWork();
        }
    }
}

TEST_F(PlayThings, LoseTheCatToWhoeverCallsIt) {
    PutUp(332);
    cat.playsAgain = 0;
    cat.object().localPosition(thing->object().localPosition() + Vec3(130, -60, 0));
    cat.ChangeMotion(None);
    WaitUntil([&] { return bool(cat.goesTo); }, "a cat on its way");
    cat.SetTouchVelocity(cat.object().position(), true);
    WaitUntil([&] { return cat.motionType != TouchWalk; }, "its arrival");
    EXPECT_EQ(cat.motionType, Stroke);

    Bring();
    Get<FurnitureManager>("Room/building1_0").StartCare(1, 0);
    Steps(60);
    EXPECT_EQ(cat.CatScale().localPosition(), Vec3(0));      // in the middle of its bed
}
