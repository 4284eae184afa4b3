// The lesson of a town event, by a player who touches only what is lit.
#include "app/App.h"

#include "app/Spotlight.h"
#include "engine/Request.h"
#include "event/EventManager.h"
#include "event/EventTutorialManager.h"
#include "server/Ask.h"
#include "town/FurnitureManager.h"
#include "Trials.h"

#include <set>

namespace {
using Phase = EventTutorialManager::Phase;
// The first three are items counted with Owned(), and kRecipe is looked up among the recipes.
// kCosts is the sum of coins the whole lesson takes from the player.
constexpr int kStar = 41, kHeart = 42, kDumplings = 43, kRecipe = 21, kCosts = 20;

// Starts each test in the Cage with an event running. From there a test enters the lesson and
// plays it with Touch(), reading the progress from the phase in the player's own data.
struct EventLesson : App {
    EventLesson() {
        StartToTitle();
        WaitUntilShown("Notice/Frame");                  // a present
        Steps(60);
        Tap("Notice/Frame/Content/Yes");
        Steps(60);
        Go("Cage");
        WaitUntil([] { return EventManager::IsActive(); }, "the event");
    }
    static Phase phase() { return Phase(Player().data.eventTutorialPhase); }
    // Only the amount counts here; the sign of the stored number is dropped.
    static int Owned(int item) { return std::abs(Player().GetItemCityNumFromItemId(item)); }
    static void Go(const char* scene) {
        SceneManager2::To(scene);
        WaitForScene(scene);
        // The new scene is already there while the change is still under way, so a tap right after
        // WaitForScene could come too early.
        WaitUntil([] { return !SceneManager2::instance->isChanging(); }, "the clear room");
    }
    static void Enter() { Go("EventTutorial"); }
    // One move of the player. A window with something obtained goes first, then a tap anywhere,
    // then the lit spot. If there is nothing to touch, it only lets time pass, so the callers'
    // loops need a limit.
    static void Touch() {
        const auto shown = [](const char* path) { return Find(path).activeInHierarchy(); };
        const auto& lit = Get<Spotlight>("Guide/Cat/Light").lit();
        if (shown("Obtained/Frame")) {
            Tap("Obtained/Frame/Content/Ok");
        } else if (shown("Guide/Cat/Anywhere")) {
            Tap({240, 400});
        } else if (shown("Guide/Cat/Paw") && lit) {
            // The spot is measured from the middle of the screen and taps from its corner, so (0,
            // 0) becomes (240, 400).
            Tap({lit->center().x + 240, lit->center().y + 400});
        }
        Steps(70);
    }
};
}

// Its room is long in coming over a slow net; the player has gone to play by then.
TEST_F(EventLesson, CallsNobodyAwayFromElsewhere) {
    Trials::ShutWindows();
    for (const bool waits : {false, true}) {
        // Forgets the room, so that the second pass has to wait for it over the net as well.
        EventTutorialManager::json.reset();
        Request::delay(600);
        Tap("Header/Left/Event");
        Steps(10);
        if (!waits) {
            // Leaves while the room is still on its way. When it arrives, the player must stay in
            // "Stage".
            Tap("Footer/Puzzle");
        }
        Request::delay(0);
        Steps(900);
        EXPECT_EQ(World::activeScene(), waits ? "EventTutorial" : "Stage");
        Go("Cage");
        Trials::ShutWindows();
    }
}

// Whoever leaves it in any phase goes on in the end, with what he would have had without.
TEST_F(EventLesson, GoesOnWhereverItWasLeftAndNothingIsLost) {
    const int coins = Player().data.coinNum;
    Enter();
    std::set<Phase> left;
    for (int touches = 0; phase() != Phase::Finish; touches++) {
        ASSERT_LT(touches, 200) << "it stays in phase " << int(phase());
        // Each phase is left only once, the first time it is met. Without the set, a phase that
        // falls back on entering would be left again and again, and the lesson would never end.
        if (const Phase now = phase(); left.insert(now).second) {
            Enter();
            // Phases that belong to one task begin again at its first step, so leaving in
            // CollectFood leads back to SelectKitchen. All others go on where they were.
            const Phase begins = now == Phase::GetReward                                           ? Phase::Cheer
                                 : now >= Phase::SelectKitchen && now <= Phase::CollectFood       ? Phase::SelectKitchen
                                 : now >= Phase::SelectPlanter2 && now <= Phase::CollectMaterial2 ? Phase::SelectPlanter2
                                 : now >= Phase::GetRecipe && now <= Phase::CollectMaterial1      ? Phase::SelectPlanter1
                                                                                                  : now;
            EXPECT_EQ(phase(), begins) << "left in phase " << int(now);
        }
        Touch();
    }
    EXPECT_GE(left.size(), 19u);
    WaitForScene("Cage");
    EXPECT_TRUE(EventManager::IsFinishTutorial());
    // Everything is there exactly once, and the coins were paid once, although the lesson was
    // entered anew in each phase.
    EXPECT_EQ(EventManager::GetEventData()->count(), 1);
    EXPECT_EQ(Owned(kDumplings), 1);
    EXPECT_EQ(Owned(kStar), 2);
    EXPECT_EQ(Owned(kHeart), 2);
    EXPECT_EQ(Player().data.coinNum, coins - kCosts);
    EXPECT_NE(Player().GetItemCityNum(SaveData::ItemCategory::recipe, kRecipe), 0);
}

TEST_F(EventLesson, ASwipeCarriesNothingOffThatIsLit) {
    Enter();
    for (int touches = 0; phase() != Phase::Finish; touches++) {
        ASSERT_LT(touches, 60) << "locked in phase " << int(phase());
        const auto lit = Get<Spotlight>("Guide/Cat/Light").lit();
        if (lit && Find("Guide/Cat/Paw").activeInHierarchy()) {
            const Vec2 at = lit->center() + Vec2(240, 400);
            // Pulls the lit spot towards the left edge at the same height. If that moved the thing
            // away from the light, the next Touch() would miss it and the loop would reach its
            // limit.
            Drag(at, {20, at.y}, 6);
            Steps(70);
        }
        Touch();
    }
}

TEST_F(EventLesson, NeverGoesBackAndAnswersOnlyWhereItIs) {
    Enter();
    auto& lesson = Get<EventTutorialManager>("Lesson");
    Player().data.coinNum = 0;                               // and he has no flowers, either
    // Moving on hands the player what the phase needs and he lacks: from 0 coins to kCosts, and
    // one kStar.
    ASSERT_TRUE(lesson.SetData(Phase::SelectKitchen, true));
    EXPECT_EQ(Player().data.coinNum, kCosts);
    EXPECT_EQ(Owned(kStar), 1);
    // A phase that lies behind is refused and changes nothing.
    EXPECT_FALSE(lesson.SetData(Phase::SelectPlanter1, false));
    EXPECT_EQ(phase(), Phase::SelectKitchen);
    auto &planter = Get<FurnitureManager>("Room/Piece 98"), &kitchen = Get<FurnitureManager>("Room/Piece 97");
    // The planter has no part in this phase, so its tap must not move the lesson. The kitchen's
    // does.
    planter.FurnitureTap();
    EXPECT_EQ(phase(), Phase::SelectKitchen);
    kitchen.FurnitureTap();
    EXPECT_EQ(phase(), Phase::SelectFood);
}

TEST_F(EventLesson, TheServerHasARoomForEachOfItsEvents) {
    for (int event = 1; event <= 3; event++) {
        WaitUntil([&] { return EventManager::mstEvent->id == event; }, "the next event");
        Enter();
        Touch();
        EXPECT_EQ(World::activeScene(), "EventTutorial") << event;
        // Has the server move on; the next pass waits until the event with the following number is
        // there.
        served::Ask(server.address() + "/standin/ahead", {{"by", "9d"}});
        Go("Cage");
    }
    // The first one again, under a new number: this game knows neither its flowers nor its name.
    WaitUntil([] { return EventManager::mstEvent->id == 4; }, "the next round");
    Tap("Header/Left/Event");
    WaitUntilShown("UpdateWindow/Frame");
    Steps(60);
    Tap("UpdateWindow/Frame/Content/Ok");
    WaitForScene("Title");
    // Getting the key itself back would mean that its text hadn't been loaded.
    EXPECT_NE(LocalizationSrv::Get("en4", LocalizationCustom::LocalizeType::Normal), "en4");
}

TEST_F(EventLesson, BeginsOnlyInARoomThatCanTeachTheEvent) {
    Enter();
    ASSERT_TRUE(EventTutorialManager::IsLoaded());
    const MstEvent event = *EventManager::mstEvent;
    EventManager::mstEvent->id = event.id + 1;
    EXPECT_FALSE(EventTutorialManager::IsLoaded()) << "another event's room";
    // The whole event is put back, so the dishes below are tried with the right number and only
    // the dish can be at fault.
    EventManager::mstEvent = event;
    constexpr int oneFlower = 28, otherKitchen = 29;
    for (int dish : {oneFlower, otherKitchen, 0}) {
        EventManager::mstEvent->target_item = dish;
        EXPECT_FALSE(EventTutorialManager::IsLoaded()) << dish;
    }
    Go("Cage");
    EventManager::mstEvent = {};
    // Not Go(), which would wait for a room that sends the player straight back to the Cage.
    SceneManager2::To("EventTutorial");
    WaitForScene("EventTutorial");
    WaitForScene("Cage");                                // else an empty room that nobody can leave
}
