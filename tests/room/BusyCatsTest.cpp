// Players do two things at once. Whatever a cat is at, and whatever is done with it then: both come to their end.
#include "Home.h"

#include "Trials.h"
#include "app/OpenWindows.h"
#include "data/SaveData.h"
#include "engine/Collider.h"
#include "engine/WorldSprite.h"
#include "net/DiamondShop.h"
#include "room/CageManager.h"
#include "room/FeatherToyManager.h"
#include "room/PlayThing.h"
#include "town/CreateFurniture.h"
#include "town/ExtensionManager.h"
#include "town/FurnitureManager.h"
#include "town/StationaryMove.h"

#include <map>

namespace {
using enum CatManager::MotionType;
using Motion = CatManager::MotionType;
constexpr int kSalad = 21;

struct BusyCats : testing::Test {
    Home home;
    SaveData& save = *SaveData::instance;
    CageManager& room = Get<CageManager>("Room");
    CatManager& cat = Home::Cat(1);
    SceneObject& yarn = Find("Room/Yarn");
    Link<FurnitureManager> thing;                // that it is on
    int dishes = 0;

    BusyCats() {
        Find("Room/Hamster").active(false);
        Find("Room/Guest").active(false);
        for (auto* list : {&CreateFurniture::buildingList, &CreateFurniture::makerList}) {
            for (const auto& one : std::vector(*list)) {
                one->ForceBoxWork();
            }
        }
        save.SetItemCityFromItemId(kSalad, 1000, true);
        save.SetItemCity(SaveData::ItemCategory::featherToy, 1, 1000, true);
    }

    Link<FurnitureManager> PutUp(SaveData::BuildingCategory category, const std::function<bool(const Mst_Building&)>& fits, Vec3 place = {-150, 60, 0}) {
        const auto all = save.GetBuildingList(category);
        return Home::PutUp(**std::ranges::find_if(all, [&](const Mst_Building* one) { return fits(*one); }), place);
    }
    Link<FurnitureManager> Care(int type, Vec3 place = {-150, 60, 0}) {
        const auto bed = PutUp(SaveData::BuildingCategory::building, [type](const Mst_Building& one) { return one.type == type; }, place);
        bed->StartCare(1, 0);
        return bed;
    }
    void Feed() { dishes += room.PutFood(kSalad, cat); }
    void Tease() {
        FeatherToyManager::Instance->SetFeatherToy("1");
        FeatherToyManager::Instance->Press(true);
        cat.TouchEventMove();
        FeatherToyManager::Instance->Cancel();
    }
    void HoldWithAFinger(SceneObject& what) {
        Input::TouchDown(0, Picking::ToScreen(what, {0, 24, 0}));
        Steps(45);
    }
    SaveData::FeelingTimeCat& Needs() { return save.feelingTimeCatList.at(0); }

    void Begin(Motion motion) {
        static const std::map<Motion, int> goods{{Wheel, 331}, {Swing, 332}, {Hurdle, 333}, {DrinkWater, 334}, {House, 335}, {Slide, 336}};
        static const std::map<Motion, int> cares{{Care1, 1}, {Care2, 2}, {Care3, 3}, {Care4_Stop, 4}, {Care5, 5}, {Care6_1, 6}};
        cat.object().localPosition({0, -60, 0});
        yarn.localPosition({-60, -150, 0});
        cat.ChangeMotion(None);
        if (goods.contains(motion)) {
            thing = PutUp(SaveData::BuildingCategory::goods, [id = goods.at(motion)](const Mst_Building& one) { return one.id == id; });
            cat.object().localPosition(thing->object().localPosition() + Vec3(130, -60, 0));
            WaitUntil([&] {
                cat.playsAgain = 0;
                return cat.playThing || (cat.motionType != TouchWalk && PlayThing::Play(cat, false) && cat.playThing);
            }, "a cat on its toy");
        } else if (cares.contains(motion)) {
            thing = Care(cares.at(motion));
        } else if (motion == Eat) {
            Feed();
            WaitUntil([&] { return cat.motionType == Eat; }, "the meal");
        } else if (motion == FeatherToy) {
            Tease();
        } else if (motion == Catch) {
            HoldWithAFinger(cat.object());
        } else if (motion == SeeToy || motion == ChaseToy) {
            HoldWithAFinger(yarn);
            if (motion == ChaseToy) {
                Input::TouchUp(0, Picking::ToScreen(yarn));
                Steps(2);
            }
        } else if (motion == GiveUp) {
            Needs().feelingTime = DiamondShop::DiseaseTime();
            Steps(2);
        } else {
            cat.ChangeMotion(motion);
        }
    }
    void End() {
        if (yarn.GetComponent<StationaryMove>()->catchFlag) {
            Press(Key::Back);
        }
        if (!Input::touches().empty()) {
            Input::TouchUp(0, Input::touches()[0].place);
        }
        if (cat.GetFeelingType() == FeelingType::Disease) {
            cat.UseMedicine();
        }
        if (cat.careFurniture) {
            cat.careFurniture->SuccessShortening();
            cat.careFurniture->FurnitureTap();
        }
    }
};
}

TEST_F(BusyCats, ComeToRestWhateverIsDoneWithThem) {
    const auto bed = PutUp(SaveData::BuildingCategory::building, [](const Mst_Building& one) { return one.type == 1; }, {250, 60, 0});
    const Vec3 there(150, -60, 0);
    const struct {
        const char* name;
        std::function<void()> act;
    } actions[] = {
        {"fed", [&] { Feed(); }},
        {"petted", [&] { cat.TouchEventDown(); cat.TouchEventUp(); }},
        {"called", [&] { room.DoubleTouch(room.object().TransformPoint(there)); }},
        {"teased", [&] { Tease(); }},
        {"cared for", [&] { if (!cat.careFlag) { bed->StartCare(1, 0); } }},
        {"sent away and back", [&] { room.ChangeCatAtlas(1, 0, 1) && room.ChangeCatAtlas(1, 0, 1); }},
        {"left without its thing", [&] { if (thing) { thing->ForceBoxWork(); } }},
    };
    for (const CatManager::Motion& motion : CatManager::MotionTable()) {
        const bool goesOn = motion.type == Care4_Up || motion.type == Care4_Down || motion.type == Care6_2;      // what began before
        const bool never = motion.type >= FatAngry && motion.type <= FatWalk;                                    // no cat gets fat
        const bool cared = motion.type >= Care1 && motion.type <= Care6_2;
        if (goesOn || never || !(motion.MoveAction || cared || motion.type == Catch)) {                          // nor does it any other at home
            continue;
        }
        for (const auto& [name, act] : actions) {
            SCOPED_TRACE(ToText(motion.type) + ", " + name);
            if (OpenWindows::Any()) {                        // a new level, a prize
                Trials::ShutWindows();
            }
            try {
                Begin(motion.type);
                EXPECT_EQ(ToText(cat.motionType), ToText(motion.type));
                act();
                Steps(5);
                End();
                WaitUntil([&] { return cat.motionType == None && !room.FoodFor(cat); }, "the end of both");
            } catch (const std::exception& error) {
                ADD_FAILURE() << error.what() << ": " << ToText(cat.motionType) << (room.FoodFor(cat) ? ", hungry" : "");
            }
            EXPECT_FALSE(cat.careFlag || cat.catchFlag || cat.playThing);
            EXPECT_FALSE(cat.exclamationSprite->object().active() || cat.featherToySprite->object().active());
            if (thing) {
                thing->ForceBoxWork();
            }
        }
    }
    EXPECT_EQ(save.oRMAccess->Find<CatRow>(1)->meals, dishes);
}

TEST_F(BusyCats, EatThoughTheyAreParted) {
    save.data.extensionFloor = "1,2,3";
    Steps();
    const Vec3 left(-474, -400, 0), right(474, -400, 0);                 // the way from one floor to the other leads past both
    for (const bool covered : {false, true}) {
        SCOPED_TRACE(covered);
        cat.object().localPosition(left);
        cat.ChangeMotion(None);
        Feed();
        if (covered) {                                                   // by the largest thing there is
            const auto all = save.GetBuildingList(SaveData::BuildingCategory::decoration);
            ASSERT_TRUE(Home::PutUp(**std::ranges::max_element(all, {}, [](const Mst_Building* one) { return one->size1 * one->size2; }), room.FoodFor(cat)->localPosition()));
        } else {
            cat.object().localPosition(right);
        }
        WaitUntil([&] { return cat.motionType == Eat; }, "the meal");
    }
}

TEST_F(BusyCats, FindTheirDishWhereItIsSeen) {
    const auto isHidden = [&](const SceneObject& dish) {
        const int order = dish.GetComponent<WorldSprite>()->sortingOrder();
        return thing && std::ranges::any_of(thing->object().GetComponentsBelow<WorldSprite>(), [&](const auto& part) {
            return part->sortingOrder() > order && std::ranges::any_of(std::array{-24, 0, 24}, [&](int x) {
                return part->Covers(Vec2(part->object().InverseTransformPoint(dish.TransformPoint({x, 0, 0}))), 4);
            });
        });
    };
    const auto feed = [&](Vec3 place) {
        for (const bool right : {false, true}) {
            cat.ChangeMotion(None);
            cat.object().localPosition(place);
            cat.SetReverce(right);
            Feed();
            const Vec3 dish = room.FoodFor(cat)->localPosition();
            EXPECT_FALSE(isHidden(*room.FoodFor(cat))) << place.x << " " << place.y << " " << right;
            EXPECT_TRUE(room.extensionManager->IsGround(dish)) << place.x << " " << place.y << " " << right;
            EXPECT_EQ(room.TakeFood(cat), kSalad);
        }
    };
    for (const int id : {331, 332, 333, 334, 335, 336}) {
        SCOPED_TRACE(id);
        thing = PutUp(SaveData::BuildingCategory::goods, [id](const Mst_Building& one) { return one.id == id; }, {0, 0, 0});
        for (const Vec3 beside : {Vec3(120, 0, 0), Vec3(-120, 0, 0), Vec3(90, 40, 0), Vec3(-90, 40, 0), Vec3(0, -80, 0)}) {
            feed(cat.FindRoom(thing->object().localPosition() + beside));
        }
        thing->ForceBoxWork();
    }
    for (const Vec3 corner : {Vec3(0, 205, 0), Vec3(0, -205, 0), Vec3(420, 0, 0), Vec3(-420, 0, 0)}) {
        feed(corner);
    }
}

TEST_F(BusyCats, ComeToWhereTheyAreCalledOverWhatStandsThere) {
    for (const int id : {331, 334, 336}) {
        thing = PutUp(SaveData::BuildingCategory::goods, [id](const Mst_Building& one) { return one.id == id; }, {0, 0, 0});
        const Vec3 at = thing->object().localPosition(), goal = at + Vec3(170, 0, 0);
        cat.object().localPosition(at - Vec3(170, 0, 0));
        cat.SetTouchVelocity(room.object().TransformPoint(goal), false);
        WaitUntil([&] { return cat.motionType == Stroke; }, "its arrival");
        EXPECT_LT(glm::distance(Vec2(cat.object().localPosition()), Vec2(goal)), 5) << id;
        thing->ForceBoxWork();
    }
}

// A floor is cleared on which a bed stands that has cared for a cat before.
TEST_F(BusyCats, StayInTheirCareWhenAnEarlierBedGoes) {
    const auto before = Care(1);
    End();
    const auto now = Care(1, {150, -60, 0});
    before->ForceBoxWork();
    EXPECT_EQ(cat.careFurniture, now);
    EXPECT_FALSE(room.ChangeCatAtlas(1, 0, 1)) << "it is busy";
    const int coins = save.data.coinNum;
    End();
    EXPECT_GT(save.data.coinNum, coins);
    EXPECT_FALSE(cat.careFlag);
}
