// The home's camera, and the ways out of the home.
#include "Home.h"

#include "app/MessageWindow.h"
#include "app/SceneManager2.h"
#include "data/SaveData.h"
#include "engine/Camera.h"
#include "engine/Collider.h"
#include "engine/Covered.h"
#include "engine/Input.h"
#include "room/CageManager.h"
#include "room/CageWindowManager.h"
#include "room/TouchMove.h"
#include "room/DustManager.h"

namespace {
struct RoomCamera : testing::Test {
    // Stands first because members are made in order, and those below are looked up in the scene
    // that it loads.
    Home home;
    TouchMove& move = Get<TouchMove>("Room/Camera");
    Camera& camera = Get<Camera>("Room/Camera");
    SceneObject& room = Find("Room");
    RoomCamera() {                               // nothing that walks or lies about takes the touch
        for (const auto& heap : World::FindComponents<DustManager>()) {
            heap->object().active(false);
        }
        home.Cat(1).object().active(false);
        Find("Room/Hamster").active(false);
        Find("Room/Yarn").active(false);
    }

    // The point of the room under a place on the screen. If it is the same before and after a
    // drag, the room has followed the finger.
    Vec3 Under(Vec2 place) { return Picking::ToLocal(room, place); }
    // The camera sees 40 times its size up and down from its middle, and that times the aspect to
    // either side. A size of 10 would reach 400 up. None of the four edges may pass its limit.
    void ExpectInside() {
        const Vec3 at = camera.object().localPosition();
        const float high = camera.size * 40, wide = high * camera.aspect(), rounding = 0.01f;
        EXPECT_LE(at.x + wide, move.limitRight + rounding);
        EXPECT_GE(at.x - wide, move.limitLeft - rounding);
        EXPECT_LE(at.y + high, move.limitTop + rounding);
        EXPECT_GE(at.y - high, move.limitBottom - rounding);
    }
};
}

TEST_F(RoomCamera, FollowsTheFingerGlidesOnAndStaysInside) {
    const Vec2 from{240, 300}, to{300, 340};
    const Vec3 point = Under(from);
    Input::TouchDown(0, from);
    Steps(2);
    // One move of 6 across and 4 along per step, so that the camera sees a steady drag and has a
    // speed to glide on with.
    for (int i = 1; i <= 10; i++) {
        Input::TouchMove(0, from + (to - from) * (float(i) / 10));
        Steps();
    }
    EXPECT_NEAR(Under(to).x, point.x, 0.1);
    EXPECT_NEAR(Under(to).y, point.y, 0.1);
    Input::TouchUp(0, to);
    Steps(2);
    const float left = camera.object().localPosition().x;
    Steps(90);
    const float rested = camera.object().localPosition().x;
    // The finger went right, so the camera goes left, and it has to go on by more than 5 after the
    // release.
    EXPECT_LT(rested, left - 5);
    Steps(60);
    EXPECT_EQ(camera.object().localPosition().x, rested);

    // Six drags each way, every one from about 182 before the middle to 182 behind it, push the
    // camera against each limit in turn. It is checked after each drag, not only at the end.
    for (const Vec2 way : {Vec2(400, 0), Vec2(-400, 0), Vec2(0, 400), Vec2(0, -400)}) {
        for (int i = 0; i < 6; i++) {
            Drag(Vec2(240, 400) - way / 2.2f, Vec2(240, 400) + way / 2.2f, 6);
            ExpectInside();
        }
    }
}

TEST_F(RoomCamera, PinchesBetweenItsSizesAndSpringsBack) {
    Pinch({240, 400}, 300, 40);
    EXPECT_FLOAT_EQ(camera.size, move.maxSize);
    ExpectInside();
    // While the fingers spread the size may fall below the smallest, by no more than MinSizeMinus,
    // which is itself negative. Once they are gone it returns to exactly minSize.
    Pinch({240, 400}, 40, 400);
    EXPECT_LT(camera.size, move.minSize);
    EXPECT_GE(camera.size, move.minSize + move.MinSizeMinus);
    Steps(90);
    EXPECT_EQ(camera.size, move.minSize);

    // A second finger that comes, and one that goes, make no jump.
    Input::TouchDown(0, {200, 400});
    Steps(2);
    Input::TouchDown(1, {300, 400});
    // Noted before the step in which the second finger is first seen, as that is when a jump would
    // show.
    const float size = camera.size;
    Steps(2);
    EXPECT_EQ(camera.size, size);
    Input::TouchUp(1, {300, 400});
    // Likewise noted before the step that sees the finger go. The one that stays must not pull the
    // camera to itself.
    const Vec3 at = camera.object().localPosition();
    Steps(3);
    EXPECT_EQ(camera.object().localPosition(), at);
}

TEST_F(RoomCamera, StandsStillWhileSomebodyHoldsIt) {
    const Vec3 at = camera.object().localPosition();
    // Tells whether the camera has left the place where the test began, after a few steps in which
    // it could have glided.
    const auto drag = [&] {
        Drag({200, 300}, {300, 300});
        Steps(5);
        return camera.object().localPosition() != at;
    };
    move.stop = true;
    EXPECT_FALSE(drag());
    move.stop = false;
    Drag("Footer/Puzzle", {300, 300});               // it began on a button
    EXPECT_EQ(camera.object().localPosition(), at);
    // The same drag works once it starts on the room, so neither the stop nor the button has left
    // the camera stuck.
    EXPECT_TRUE(drag());
}

TEST(HomeScene, LeadsToThePuzzleAndToTheTitle) {
    Home home;
    EXPECT_EQ(Show("Header/Coins/Number", "text"), "1,500");
    for (const std::string window : {"/Settings", "/Album/Lost"}) {        // with a cross, and with an "ok"
        Invoke(window, "Open");
        Steps(60);
        Press(Key::Back);                            // only shuts the window
        Steps(60);
        EXPECT_FALSE(Find(window + "/Frame").active());
        EXPECT_EQ(World::activeScene(), "Cage");
    }
    Press(Key::Back);
    WaitForScene("Title");
    // Without this the tap might come while the title is still covered.
    WaitUntil([] { return !SceneManager2::instance->isChanging(); }, "the clear title");
    Tap({240, 100});
    Press(Key::Back);                                // too late to quit
    WaitForScene("Cage");
    EXPECT_FALSE(Find("Quit/Frame").active());
    WaitUntil([] { return !SceneManager2::instance->isChanging(); }, "the clear room");
    Tap("Footer/Puzzle");
    WaitForScene("Stage");
}

TEST(HomeScene, OpensThoughNoFloorIsKnown) {
    LoadScene("Start");
    // Changed between the two scenes, because the room reads it when it is loaded. There is
    // nothing to compare: the test passes if the load comes to its end.
    SaveData::instance->data.extensionFloor = "99";
    LoadScene("Cage");
}

TEST(HomeScene, CatsMoveInWhileThereIsRoomAndOut) {
    Home home;
    ORMAccess& rows = *SaveData::instance->oRMAccess;
    const auto live = [&](int catNo) { return rows.Find<CatRow>(catNo)->room; };
    constexpr int unknown = 900;
    // 0 lives in the room and -1 doesn't. With cat 1 that makes four who want to live there, one
    // of them a cat that isn't known, and two places.
    for (const auto& [catNo, room] : {std::pair(2, 0), {3, 0}, {unknown, 0}, {8, -1}, {9, -1}}) {
        rows.Insert(CatRow{.id = catNo, .room = room, .love = 40});
    }
    // Belongs to cat 9, which isn't in the room yet, so it has to be found when the cat moves in.
    rows.Insert(CatEffectRow{.id = 5, .catNo = 9});
    SaveData::instance->data.catCapacityCurrent = 2;
    SceneManager2::To("Cage");
    WaitUntil([] { return !SceneManager2::instance->isChanging(); }, "the clear room");
    CageManager& room = Get<CageManager>("Room");
    // A cat may have no manager, or one that is switched off for want of a place. Both count as
    // not shown.
    const auto shown = [&](int catNo) {
        const auto cat = room.GetCatManager(catNo, 0);
        return cat && cat->object().active();
    };
    EXPECT_TRUE(shown(1) && shown(2));
    ASSERT_TRUE(room.GetCatManager(3, 0));       // there is no place for it yet
    EXPECT_FALSE(shown(3));

    // The same call moves a cat in or out, depending on where it is. A refusal must leave the row
    // as it was, at -1.
    EXPECT_FALSE(room.ChangeCatAtlas(9, 0, 1));  // full
    EXPECT_EQ(live(9), -1);
    // A cat that is being cared for can't be sent out.
    room.GetCatManager(1, 0)->careFlag = true;
    EXPECT_FALSE(room.ChangeCatAtlas(1, 0, 1));
    // Cat 2 leaves, which makes the place that cat 9 was refused before.
    EXPECT_TRUE(room.ChangeCatAtlas(2, 0, 1));
    EXPECT_EQ(live(2), -1);
    EXPECT_TRUE(room.ChangeCatAtlas(9, 0, 1));
    EXPECT_EQ(live(9), 0);
    EXPECT_TRUE(shown(9) && !shown(2));
    EXPECT_EQ(room.GetCatManager(9, 0)->cityLove, 40);
    EXPECT_EQ(room.GetCatManager(9, 0)->effectId, 5);
    // Cats 1 and 9. Cat 3, which waits for a place, is not counted.
    EXPECT_EQ(CageManager::catNum, 2);
}

TEST(HomeScene, AVisitorTakesThePlaceOfTheKittenFromNextDoor) {
    Home home;
    CageManager& room = Get<CageManager>("Room");
    ASSERT_EQ(home.Cats().size(), 2u);           // company for somebody who has a single cat
    EXPECT_TRUE(SaveData::instance->CheckHaveCat(Find("Room/Guest").GetComponent<CatManager>()->catNo));
    room.DeleteVisitorCat();
    for (const char* owner : {"Luna", ""}) {
        room.CreateVisitorCat(5, owner);
        // One cat of the player's and one visitor. The second visitor replaces the first, or there
        // would be three.
        EXPECT_EQ(home.Cats().size(), 2u);
        EXPECT_EQ(Show("Room/VisitorCat5/Owner", "text"), *owner ? owner : "No Name");
    }
    // Visitors don't use up the places of the player's own cats.
    EXPECT_EQ(CageManager::catNum, 1);
    room.DeleteVisitorCat();
    EXPECT_EQ(home.Cats().size(), 1u);
}

// Cat, thing, button and open window over one another.
TEST(HomeScene, OneThingAnswersTheFinger) {
    Home home;
    CatManager& cat = Home::Cat(1);
    const auto strokes = [] { return SaveData::instance->oRMAccess->Find<CatRow>(1)->strokes; };
    // Puts the cat 40 below the point so that its body is under the finger, and takes away its
    // motion so that it is still there when the tap comes.
    const auto stand = [&](Vec2 place) {
        cat.object().localPosition(Picking::ToLocal(Find("Room"), place) - Vec3(0, 40, 0));
        cat.nonWall = cat.posStopFlag = true;
        cat.ChangeMotion(CatManager::MotionType::None);
        Steps();
    };
    const Vec2 middle{240, 400};
    stand(middle);
    Get<CageWindowManager>("CageWindowManager").OpenNoLifeWindow();
    Steps(60);
    // The cat is under the finger, but the window lies over it and takes the tap.
    Tap(middle);
    EXPECT_EQ(strokes(), 0);
    Get<MessageWindow>("NoLifeWindow").CloseWhenOpened();
    Steps(60);
    Tap(middle);
    EXPECT_EQ(strokes(), 1);
    // The cat now stands behind the button. Only the button may answer, so the strokes stay at 1
    // and the next scene comes.
    stand(PointOf("Footer/Puzzle"));
    Tap("Footer/Puzzle");
    EXPECT_EQ(strokes(), 1);
    WaitForScene("Stage");
}

TEST(HomeScene, NobodyTapsTheGroundThroughASign) {
    Home home(3);
    // Two that dream are needed for the sign to be on the tile of the cats.
    home.LetDream(2, 3, 3 * 3600);
    Steps(60);
    EXPECT_EQ(Picking::LetThrough(), std::vector<std::string>());
    // Taps the sign, not the tile. What opens must be the window that the tile leads to.
    Tap("Footer/Tiles/Cats/Dream");
    Steps(40);
    EXPECT_TRUE(Find("Life/Cats/Frame").active());
}

// Held, swung and let go, the yarn rolls over the floor and no farther, and the cat that looked at it goes after it.
TEST(HomeScene, ACatRunsAfterTheYarnThatIsThrown) {
    Home home;
    // None of them does anything at first, so a cat that looks at the toy does so because of the
    // finger.
    for (const auto& cat : Home::Cats()) {
        cat->ChangeMotion(CatManager::MotionType::None);
    }
    const auto somebody = [](CatManager::MotionType does) {
        return std::ranges::any_of(Home::Cats(), [does](const auto& cat) { return cat->motionType == does; });
    };
    SceneObject& yarn = Find("Room/Yarn");
    yarn.localPosition({-60, 30, 0});
    Vec2 finger = Picking::ToScreen(yarn, {0, 24, 0});
    Input::TouchDown(0, finger);
    // Long enough for the yarn to be taken up and for a cat to notice it.
    Steps(45);
    EXPECT_TRUE(somebody(CatManager::MotionType::SeeToy));
    const Vec3 before = yarn.localPosition();
    // Swings it 72 to the right and lets go without a pause. The yarn must end more than 150 from
    // where it was, so most of the way is its own rolling.
    for (int i = 0; i < 8; i++) {
        Input::TouchMove(0, finger += Vec2(9, 0));
        Steps();
    }
    Input::TouchUp(0, finger);
    Steps(5);
    EXPECT_TRUE(somebody(CatManager::MotionType::ChaseToy));
    Steps(200);
    const Vec3 after = yarn.localPosition();
    EXPECT_GT(after.x - before.x, 150);
    // The floor is a rhombus that reaches 474 to the sides and 240 up and down. At a height of 30
    // that leaves 474 * (1 - 30 / 240), about 415, to either side.
    EXPECT_LT(std::abs(after.x) / 474 + std::abs(after.y) / 240, 1);
    // A throw must not end as a placing, whose bar would stay open.
    EXPECT_FALSE(Find("Placing/Bar").active());
}

TEST(HomeScene, OffersHeartsOnceToWhoComesHomeWithoutAny) {
    Home home;
    const auto open = [](const std::string& window) { return Get<MessageWindow>("Tired/" + window).openFlag(); };
    // Goes by way of the title, as the offer is made on entering the room, and then gives the
    // window time to open.
    const auto comeHome = [] {
        for (const char* scene : {"Title", "Cage"}) {
            SceneManager2::To(scene);
            WaitForScene(scene);
            WaitUntil([] { return !SceneManager2::instance->isChanging(); }, "the clear scene");
        }
        Steps(150);
    };
    comeHome();
    // The first return is made with hearts left, so neither window may come.
    EXPECT_FALSE(open("Refill") || open("Rest"));
    SaveData::instance->data.chancePoint = 0;
    comeHome();
    EXPECT_TRUE(open("Refill"));
    // Still without hearts, but the refill was offered the last time, so now it is only the advice
    // to rest.
    comeHome();
    EXPECT_TRUE(open("Rest") && !open("Refill"));
}
