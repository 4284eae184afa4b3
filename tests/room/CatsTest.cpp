// The cats at home: what they do by themselves, how they answer the finger, and where their pictures come from.
#include "Home.h"

#include "data/SaveData.h"
#include "engine/Area.h"
#include "engine/Collider.h"
#include "engine/Geometry.h"
#include "engine/Random.h"
#include "room/CageManager.h"
#include "room/TouchMove.h"
#include "town/EditPolygonColliderCity.h"
#include "town/ExtensionManager.h"
#include "town/FurnitureManager.h"
#include "town/StationaryMove.h"

#include <map>
#include <set>

using MotionType = CatManager::MotionType;

TEST(Cats, LiveTenMinutesByTheirTable) {
    Home home(8);
    const auto cats = Home::Cats();
    ASSERT_EQ(cats.size(), 8u);
    // The names of the pictures are checked in each step below, so the downloads must have arrived
    // first.
    WaitUntil([&] {
        return std::ranges::all_of(cats, [](const auto& cat) { return cat->catSprite->hasPicture(); });
    }, "the pictures");

    std::map<const CatManager*, MotionType> before;
    std::set<MotionType> seen;
    const CageManager& room = Get<CageManager>("Room");
    // Sixty steps make a second, so this is 36000 steps.
    constexpr int steps = 10 * 60 * 60;
    int hidden = 0, close = 0;                       // cat steps out of view, or at rest in another cat
    // A motion whose stride is 0 in the table does not move the cat.
    const auto rests = [](const CatManager& cat) { return CatManager::MotionTable()[std::size_t(cat.motionType)].stride == 0; };
    for (int step = 0; step < steps; step++) {
        Steps();
        for (const auto& cat : cats) {
            const MotionType now = cat->motionType;
            seen.insert(now);
            // A cat has no entry in the first step, and a motion that goes on is no change, so
            // neither is compared with the table.
            if (const auto last = before.find(&*cat); last != before.end() && last->second != now) {
                // The table names what follows each motion. RandomType leaves the choice open
                // among the idle motions from None up to Max, and the yarn may call as well;
                // otherwise it must be exactly the one named.
                const MotionType next = CatManager::MotionTable()[std::size_t(last->second)].nextMotionType;
                const bool idle = (now >= MotionType::None && now < MotionType::Max) || now == MotionType::ChaseToy;     // of yarn
                ASSERT_TRUE(next == MotionType::RandomType ? idle : now == next)
                    << ToText(last->second) << " was followed by " << ToText(now);
            }
            before[&*cat] = now;
            const Vec3 place = cat->object().localPosition();
            ASSERT_TRUE(ExtensionManager::Instance->IsCheckInsideFloor(place)) << step;
            hidden += !room.IsSeen(place);
            // Two cats count as close when both rest less than 50 apart sideways and less than 30
            // in height. Each of them finds the other, so a pair adds 2 in a step.
            close += std::ranges::any_of(cats, [&](const auto& other) {
                const Vec3 way = other->object().localPosition() - place;
                return other != cat && rests(*cat) && rests(*other) && std::abs(way.x) < 50 && std::abs(way.y) < 30;
            });
            // The underscore after the number matters: without it, a picture of cat 10 would pass
            // for one of cat 1.
            ASSERT_EQ(cat->catSprite->spriteName().find("chara_" + std::to_string(cat->catNo) + "_"), 0u) << step;
        }
    }
    EXPECT_EQ(seen.size(), 9u);                      // the six that it chooses from, waking up, and two with the yarn
    // With 8 cats this allows 28800 of 288000 cat steps.
    EXPECT_LT(hidden, steps * int(cats.size()) / 10);   // measured with eight seeds: 2 to 7 in a hundred
    EXPECT_LT(close, steps / 10);
}

// Homes as they are after weeks, from a few things to hardly a free tile: whatever the shop has stands wherever it fits.
TEST(Cats, KeepToTheFloorOfACrowdedHome) {
    Home home(14);
    SaveData& save = *SaveData::instance;
    std::vector<const Mst_Building*> goods;
    for (const auto category : {SaveData::BuildingCategory::building, SaveData::BuildingCategory::maker,
                                SaveData::BuildingCategory::decoration, SaveData::BuildingCategory::goods}) {
        std::ranges::copy_if(save.GetBuildingList(category), std::back_inserter(goods), [](const auto* one) { return !one->bottom; });
    }
    constexpr int longer = 200;                      // who is sleepy hardly moves for a minute
    struct Case { const char* floors; int things, seconds; };
    // Floors bought, places tried and seconds watched. The one long case is there to find cats
    // that cannot get away.
    for (const Case& one : {Case{"1", 12, 30}, {"1", 30, longer}, {"1", 48, 30}, {"1,2", 60, 30}, {"1,2,3", 110, 30}}) {
        SCOPED_TRACE(one.things);
        save.data.extensionFloor = one.floors;
        Steps();
        std::vector<Link<FurnitureManager>> things;
        std::vector<std::vector<Vec2>> footprints;
        for (int i = 0; i < one.things; i++) {
            const Vec3 place(Random::Range(-900.0f, 900.0f), Random::Range(-480.0f, 240.0f), 0);
            const auto* thing = goods[std::size_t(Random::Range(0, int(goods.size())))];
            // A place off the floor, or one where the thing does not fit, is simply passed over.
            // The number of things is thus a number of tries, and fewer may stand in the end.
            if (const auto stands = ExtensionManager::Instance->IsCheckInsideFloor(place) ? Home::PutUp(*thing, place) : nullptr) {
                things.push_back(stands);
                // The outlines are taken once, when the thing is put up, and serve for the whole
                // case.
                footprints.push_back(stands->stationaryMove->editPolygonColliderCity->GetComponent<Area>()->Corners());
            }
        }
        Steps(60);                                   // who stood there has gone aside
        std::map<const CatManager*, std::pair<Vec3, Vec3>> been;
        for (int step = 0; step < one.seconds * 60; step++) {
            Steps();
            for (const auto& cat : Home::Cats()) {
                const Vec3 place = cat->object().localPosition();
                // A cat at a plaything may be where the furniture is, so neither the floor nor the
                // outlines apply to it.
                if (cat->playThing) {
                    continue;
                }
                const auto floor = ExtensionManager::Instance->FloorAt(place, 1);
                ASSERT_TRUE(floor && floor->isRelease()) << cat->object().name << " in a wall, step " << step;
                ASSERT_TRUE(std::ranges::none_of(footprints, [&](const auto& ground) {
                    return Geometry::Inside(ground, Vec2(cat->object().position()));
                })) << cat->object().name << " in furniture, step " << step;
                // Keeps the smallest box around the places where the cat has been. On first sight
                // both corners are its present place, and from then on they can only move apart.
                auto& [least, most] = been.try_emplace(&*cat, place, place).first->second;
                least = glm::min(least, place);
                most = glm::max(most, place);
            }
        }
        for (const auto& [cat, places] : been) {
            const Vec3 about = places.second - places.first;
            // Width and height of that box together must exceed 60: a cat that got 40 sideways and
            // 25 up has 65 and passes. The short cases are let off, as a sleepy cat may hardly
            // move in 30 seconds.
            EXPECT_TRUE(one.seconds < longer || about.x + about.y > 60) << cat->object().name << " is stuck";
        }
        for (const auto& thing : things) {
            // Clears the home, so that the next case does not begin with these things in the way.
            thing->ForceBoxWork();
        }
    }
}

TEST(Cats, WalkOverToGroundThatWasBought) {
    Home home;
    CatManager& cat = Home::Cat(1);
    cat.object().localPosition({-150, -60, 0});
    const Vec3 there(-400, -200, 0);
    // Calls the cat and tells whether it got within 5 of the goal. The walk ends in the Stroke
    // motion even when a fence stops it short, so the motion alone does not prove arrival. The
    // goal is given in world coordinates, hence the conversion.
    const auto come = [&] {
        cat.SetTouchVelocity(cat.object().parent()->TransformPoint(there), false);
        WaitUntil([&] { return cat.motionType == MotionType::Stroke; }, "its arrival");
        return glm::distance(Vec2(cat.object().localPosition()), Vec2(there)) < 5;
    };
    EXPECT_FALSE(come());                            // there is a fence
    SaveData::instance->data.extensionFloor = "1,2";
    // The bought ground has to be taken up by the room before the cat is called again.
    Steps();
    EXPECT_TRUE(come());
}

TEST(Cats, HaveAPictureForEveryMotion) {
    Home home(30);
    for (const auto& cat : Home::Cats()) {
        WaitUntil([&] { return cat->catSprite->hasPicture(); }, "a picture");
        const AtlasRef atlas = cat->catSprite->atlas();
        for (const CatManager::Motion& motion : CatManager::MotionTable()) {
            for (const char* frame : motion.spriteNameList) {
                // An empty place in the list of frames is allowed, but a frame that is named must
                // exist in this cat's own atlas.
                EXPECT_TRUE(!frame || atlas->Find("chara_" + std::to_string(cat->catNo) + frame)) << frame;
            }
        }
    }
}

TEST(Cats, PicturesThatArriveLateAreThoseOfTheCatThatIsThere) {
    Home home;
    CatManager& cat = Home::Cat(1);
    // The pictures of cat 5 are held back so that they arrive after cat 6 has taken its place.
    home.server.Disturb("/Purrloft/AssetBundles/Android/chara_5*", {.delay = 0.3});
    cat.ChangeAtlas(5, 0);
    Steps(2);
    cat.ChangeAtlas(6, 0);
    // The cat may have gone on to another motion meanwhile and then shows another frame, so that
    // ends the wait too.
    WaitUntil([&] { return Home::Shows(cat, "chara_6_1") || cat.motionType != MotionType::None; }, "the second cat");
    cat.ChangeMotion(MotionType::None);
    WaitUntil([&] { return home.server.downloads("chara_5") > 0; }, "the late pictures");
    Steps(10);
    // The late pictures of cat 5 must not replace those of cat 6.
    EXPECT_TRUE(Home::Shows(cat, cat.SpriteName())) << cat.catSprite->spriteName();

    home.server.Disturb("/Purrloft/AssetBundles/Android/chara_7*", {.delay = 0.2});
    cat.ChangeAtlas(7, 0);
    Steps(2);
    // The cat goes while its download is still running. There is nothing left to check afterwards
    // but that the arrival does no harm.
    cat.object().Destroy();
    WaitUntil([&] { return home.server.downloads("chara_7") > 0; }, "pictures for a cat that has gone");
    Steps(10);
}

TEST(Cats, AnswerTheFinger) {
    Home home;
    CatManager& cat = Home::Cat(1);
    for (const auto& other : World::FindComponents<CatManager>()) {              // the hamster comes, too, when it is called
        other->object().active(&*other == &cat);
    }
    const auto strokes = [] {
        return SaveData::instance->oRMAccess->GetDataItemOne(ORMAccess::CategoryType::Cat, 1, 0)->state01;
    };
    // Sets up place and motion together and lets one step pass, so that each part begins from a
    // known state.
    const auto put = [&](MotionType motion, Vec3 place) {
        cat.object().localPosition(place);
        cat.ChangeMotion(motion);
        Steps();
    };
    const std::string path = cat.object().Path() + "/Size/Body/Turn/Picture";

    put(MotionType::None, {0, -60, 0});
    Tap(path);
    // Whether it likes the stroke is left to chance here, but it counts either way.
    EXPECT_TRUE(cat.motionType == MotionType::Stroke || cat.motionType == MotionType::Angry);
    EXPECT_EQ(strokes(), 1);
    Tap(path);                                       // still enjoys the first one
    EXPECT_EQ(strokes(), 1);
    put(MotionType::Sleep, {0, -60, 0});
    Tap(path);
    // The tap on a sleeping cat goes into waking it and is not counted as a stroke.
    EXPECT_EQ(cat.motionType, MotionType::WakeUp);
    EXPECT_EQ(strokes(), 1);

    put(MotionType::None, {0, -60, 0});
    const Vec2 finger = PointOf(path);
    Input::TouchDown(0, finger);
    // Holding the finger still for 90 steps, a second and a half, picks the cat up.
    Steps(90);
    EXPECT_EQ(cat.motionType, MotionType::Catch);
    const Vec3 view = Find("Room/Camera").localPosition();
    Input::TouchMove(0, finger + Vec2(60, 30));
    Steps(5);
    const Vec3 carried = cat.object().localPosition();
    EXPECT_GT(carried.x, 30);
    // The same drag could also move the view, so the camera has to stay put while a cat is
    // carried.
    EXPECT_EQ(Find("Room/Camera").localPosition(), view);
    Input::TouchMove(0, {finger.x, 790});            // into the sky
    Steps(5);
    // However high the finger goes, the cat is kept over ground where it can be set down.
    EXPECT_TRUE(ExtensionManager::Instance->IsCheckInsideFloor(cat.object().localPosition()));
    Input::TouchUp(0, {finger.x, 790});
    Steps(2);
    EXPECT_EQ(cat.motionType, MotionType::None);
    // Letting go must also end the hold, or it would still count as carrying something.
    EXPECT_FALSE(TouchMove::OtherCatch());

    put(MotionType::None, {0, -150, 0});
    // The goal lies on the floor beside the cat, as two taps on the cat itself would be strokes.
    const Vec2 floor = Picking::ToScreen(Find("Room"), {150, -100, 0});
    Tap(floor);
    Tap(floor);
    EXPECT_EQ(cat.motionType, MotionType::TouchWalk);
    // The walk ends in the Stroke motion, so that is what shows its arrival.
    WaitUntil([&] { return cat.motionType == MotionType::Stroke; }, "its arrival");
    EXPECT_NEAR(cat.object().localPosition().x, 150, 3);
    EXPECT_NEAR(cat.object().localPosition().y, -100, 3);
}
