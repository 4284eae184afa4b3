// A visit to another player's home, from the press of the button to the way back.
#include "Home.h"

#include "app/Errand.h"
#include "app/SceneManager2.h"
#include "data/SaveData.h"
#include "engine/Collider.h"
#include "engine/Request.h"
#include "room/CageManager.h"
#include "social/FriendManager.h"
#include "social/CityData.h"
#include "social/PostManager.h"
#include "town/ExtensionManager.h"
#include "town/FloorManager.h"

namespace {
constexpr int kMomo = 1, kLuna = 2;              // neighbours of the stand-in server

// A home whose player the server knows.
struct KnownHome : Home {
    explicit KnownHome(int cats = 1) : Home(cats) {
        SignIn();
    }
};

// All that the player owns, as it is stored.
std::string Inventory() {
    std::string all;
    for (int category = 1; category < int(ORMAccess::CategoryType::Max); category++) {
        if (category == int(UserItemCategory::Sale)) {   // the own home shows its offer again, and counts that
            continue;
        }
        for (const Tbl_User_Item& row : SaveData::instance->oRMAccess->GetDataItemList(ORMAccess::CategoryType(category))) {
            all += ToJson(row).Write() + "\n";
        }
    }
    return all;
}
void WaitForAnswer() {
    WaitUntil([] { return !Errand::LeadsAway() && !SceneManager2::instance->isChanging(); }, "the end of a visit's request");
}
void Visit(int userId) {
    PostManager::VisitFromUserId(userId, 0);
    WaitForAnswer();
}
std::set<int> Kinds() {
    std::set<int> kinds;
    for (const auto& cat : Home::Cats()) {
        kinds.insert(cat->catNo);
    }
    return kinds;
}
}

TEST(Visit, ShowsTheFriendsHomeAndLeavesTheOwnAsItWas) {
    KnownHome home(2);
    const std::string before = Inventory();
    const int strokes = CatManager::StrokeNum;
    PostManager::VisitFromUserId(0, 0);
    EXPECT_FALSE(Errand::LeadsAway());
    Visit(kMomo);
    ASSERT_TRUE(PostManager::Visiting());
    EXPECT_EQ(Kinds(), (std::set{3, 5, 7, 12, 21}));
    EXPECT_EQ(CageManager::catNum, 5);
    EXPECT_GT(home.Cat(3).effectId, 0);
    EXPECT_GT(PostManager::StrokeMax, 0);
    EXPECT_EQ(home.server.requests("/Friend/VisitFriend2").size(), 1u);

    CatManager& cat = home.Cat(7);               // strokes, a walk in the air: nothing that the player owns changes
    cat.ChangeMotion(CatManager::MotionType::None);
    cat.TouchEventDown();
    EXPECT_NE(cat.motionType, CatManager::MotionType::None);
    cat.SetStationary();
    Steps(2);
    EXPECT_FALSE(Get<CageManager>("Room").ChangeCatAtlas(7, 0, 1));
    Press(Key::Back);
    Steps(60);
    EXPECT_EQ(World::activeScene(), "Cage");
    EXPECT_TRUE(PostManager::Visiting());

    const SceneObject& greeting = Find("Visit/Top/Comment");
    for (const float size : {0, 1, 0}) {         // goes with the first touch, and comes when it is asked for
        Tap("Visit/Top/Header/Say");
        Steps(30);
        EXPECT_FLOAT_EQ(greeting.localScale().x, size);
    }

    Tap("Tiles/Back");
    WaitForAnswer();
    EXPECT_FALSE(PostManager::Visiting());
    EXPECT_EQ(PostManager::UserId, 0);
    EXPECT_TRUE(Kinds().contains(2));
    EXPECT_EQ(Inventory(), before);
    EXPECT_EQ(CatManager::StrokeNum, strokes);
}

TEST(Visit, IsPossibleWhileCatsDreamOfAKittenAtHome) {
    KnownHome home(3);
    home.LetDream(2, 3, 3 * 3600);
    Visit(kMomo);
    Steps(60);
    EXPECT_TRUE(PostManager::Visiting());
}

TEST(Visit, StrokesAreToldOnceAndOnlyCountInTheFirstOfTwoVisitsInARow) {
    KnownHome home;
    Visit(kMomo);
    FriendManager::StrokeCount = 2;
    Visit(kMomo);
    EXPECT_EQ(PostManager::StrokeMax, 0);
    const auto told = home.server.requests("/Friend/StrokeAnimal2");
    ASSERT_EQ(told.size(), 1u);
    EXPECT_EQ(told[0]["friendId"] + " " + told[0]["strokeCount"], "1 2");
    Visit(kLuna);
    EXPECT_GT(PostManager::StrokeMax, 0);
}

TEST(Visit, StrokesAreToldAlsoWhenTheGameIsEndedThere) {
    KnownHome home;
    Visit(kMomo);
    FriendManager::StrokeCount = 2;
    Steps();
    World::Clear();
    PostManager::VisitMode = false;
    PostManager::UserId = FriendManager::StrokeCount = 0;
    for (int start : {1, 2}) {
        LoadScene("Start");
        SceneManager2::To("Title");
        WaitForScene("Title");
        Steps(60);
        const auto told = home.server.requests("/Friend/StrokeAnimal2");
        ASSERT_EQ(told.size(), 1u) << start;
        EXPECT_EQ(told[0]["friendId"] + " " + told[0]["strokeCount"], "1 2");
        World::Clear();
    }
}

TEST(Visit, ThatFailsChangesNothing) {
    const struct {
        const char* answer;                      // "": the usual one
        Server::Trouble trouble;
    } cases[] = {
        {"<html>Please log in</html>", {}}, {R"({"building": [}})", {}}, {"", {.status = 500}},
        {"", {.cut = true}},                {"", {.never = true}},
    };
    KnownHome home;
    for (const int visited : {0, kMomo}) {       // from the own home, and from a friend's
        if (visited) {
            Visit(visited);
        }
        const auto state = [] {
            return std::tuple(PostManager::VisitMode, PostManager::UserId, PostManager::StrokeMax,
                              PostManager::FriendCityData, Kinds());
        };
        const auto before = state();
        for (const auto& [answer, trouble] : cases) {
            SCOPED_TRACE(std::string(answer) + " " + std::to_string(trouble.status));
            if (*answer) {
                home.server.Answer("/Friend/GetCityData2", answer);
            }
            home.server.Disturb("/Friend/GetCityData2", trouble);
            Request::slow(trouble.never);
            PostManager::VisitFromUserId(kLuna, 0);
            PostManager::VisitFromUserId(3, 0);                          // one at a time
            Steps(2);
            if (trouble.never) {
                EXPECT_TRUE(Errand::LeadsAway());
                Steps(30);
                EXPECT_TRUE(Find("MainManager/Way").active()) << "the player sees that a home is on its way";
                Clock::Advance(TimeSpan::Seconds(30));
            }
            WaitForAnswer();
            EXPECT_EQ(state(), before);
            Request::slow(false);
            home.server.Mend();
        }
    }
    Visit(kLuna);
    EXPECT_EQ(PostManager::UserId, kLuna);
}

// On the way from one home to the other, the first one stays as it is until it is out of sight.
TEST(Visit, BringsNoFloorsAlong) {
    KnownHome home;
    const auto floors = [] {
        std::vector<bool> owned;
        for (const auto& floor : ExtensionManager::Instance->floorManagers) {
            owned.push_back(floor->isRelease());
        }
        return owned;
    };
    const auto own = floors();
    const auto leave = [&floors](const std::vector<bool>& before) {
        WaitUntil([] { return SceneManager2::instance->isLeaving(); }, "the way");
        for (const std::int64_t scene = Scenes::begun; scene == Scenes::begun; Steps(1)) {
            ASSERT_EQ(floors(), before);
        }
        WaitForAnswer();
    };
    PostManager::VisitFromUserId(kMomo, 0);
    leave(own);
    const auto friends = floors();
    ASSERT_NE(friends, own);
    Tap("Tiles/Back");
    leave(friends);
    EXPECT_EQ(floors(), own);
}

TEST(Visit, ShowsNothingThatStandsOnNoFloor) {
    constexpr int far = std::numeric_limits<int>::min();
    const CityData home{.building = {{.itemId = 97, .x = far}, {.itemId = 97, .x = 20, .y = -200}, {.itemId = 97, .y = far}}};
    EXPECT_EQ(home.GetUserItemList(ORMAccess::CategoryType::Building).size(), 1u);
}

TEST(Visit, IsOffWhenThePlayerHasGoneElsewhere) {
    KnownHome home;
    for (const char* elsewhere : {"Title", "Stage"}) {
        SceneManager2::To("Cage");
        WaitForAnswer();
        home.server.Disturb("/Friend/GetCityData2", {.never = true});
        Request::slow(true);
        PostManager::VisitFromUserId(kMomo, 0);
        SceneManager2::To(elsewhere);
        WaitForScene(elsewhere);
        Request::slow(false);
        home.server.Mend();
        WaitForAnswer();
        Steps(60);
        EXPECT_EQ(World::activeScene(), elsewhere);
        EXPECT_FALSE(PostManager::Visiting());
    }
}
