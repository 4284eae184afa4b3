// The plaza: its facilities, its points, and what other players do there.
#include "Game.h"

#include "ads/AdManager.h"
#include "app/Errand.h"
#include "app/MessageWindow.h"
#include "app/SceneManager2.h"
#include "app/ServerList.h"
#include "data/Global.h"
#include "data/SaveData.h"
#include "engine/Camera.h"
#include "engine/Clock.h"
#include "engine/Collider.h"
#include "engine/Device.h"
#include "engine/Files.h"
#include "engine/Game.h"
#include "engine/Image.h"
#include "engine/Label.h"
#include "engine/Numbers.h"
#include "engine/Request.h"
#include "engine/Sprite.h"
#include "net/URL.h"
#include "net/UserStatus.h"
#include "room/HelpManager.h"
#include "room/TouchMove.h"
#include "server/Ask.h"
#include "social/NetworkManagerCustom.h"
#include "social/ParadiseAreaBase.h"
#include "social/ParadiseCatManager.h"
#include "social/ParadiseManager.h"
#include "social/ParadiseTextItem.h"
#include "social/ScreenShots.h"
#include "social/SendMessageWindow.h"
#include "social/StampLoader.h"
#include "social/StampShopWindow.h"

#include <set>

namespace {
struct Plaza : testing::Test {
    Server server;
    Plaza() {
        Velmora::Scenic::WWW::Json::URL::hosts(server.address());
        LoadScene("Start");
        SaveData::instance->data.paradiseLanguage = 2;       // not the first visit, which begins with help
    }
    ParadiseManager& Enter() {
        bool arrived = false;
        ParadiseManager::Login([&] { arrived = true; }, [] { FAIL() << "no answer"; });
        WaitUntil([&] { return arrived; }, "the login");
        NetworkManagerCustom::FindInternetMatch(*Errand::Begin("plaza", Errand::Leads::Away), [] {
            ParadiseManager::isNetwork = false;
            SceneManager2::To("Paradise");
        });
        WaitForScene("Paradise");
        WaitUntil([] { return !SceneManager2::instance->isChanging(); }, "the clear plaza");
        return *ParadiseManager::Instance;
    }
    void BeAloneInAMatch() {
        server.Answer("/Paradise/JoinMatch", R"({"eof":true,"error":"","networkId":7,"match":1,"heard":0,"server":""})");
        server.Answer("/Paradise/Turn", R"({"eof":true,"error":"","rejoin":0,"taken":0,"heard":0,"events":[]})");
    }
    std::string Said() {                         // to the other players
        std::string all;
        for (auto& turn : server.requests("/Paradise/Turn")) {
            all += turn["calls"] + "\n";
        }
        return all;
    }
    static std::string Event(int player, const std::string& call) {
        return R"({"number":1,"player":)" + std::to_string(player) + R"(,"call":")" + call + R"("})";
    }
    // What the others do, in the answer to the next turn.
    void Hear(const std::vector<std::string>& events, int heard) {
        std::string list;
        for (const std::string& event : events) {
            list += (list.empty() ? "" : ",") + event;
        }
        server.Answer("/Paradise/Turn", R"({"eof":true,"error":"","rejoin":0,"taken":0,"heard":)" + std::to_string(heard) +
                                            R"(,"events":[)" + list + "]}");
        Steps(90);
        server.Answer("/Paradise/Turn", R"({"eof":true,"error":"","rejoin":0,"taken":0,"heard":)" + std::to_string(heard) + R"(,"events":[]})");
        Steps(90);
    }
};
}

TEST_F(Plaza, FullPlacesRefuseAndNobodySharesOne) {
    ParadiseManager& plaza = Enter();
    ASSERT_FALSE(ParadiseManager::isNetwork);
    EXPECT_EQ(World::FindComponents<ParadiseCatManager>().size(), 31u);
    int closed = 0;
    for (const auto& area : plaza.paradiseAreas) {
        std::vector<Link<ParadiseCatManager>> others = area->useCatList;
        for (const auto& cat : others) {
            area->FinishUse(*cat);
        }
        std::vector<Link<ParadiseCatManager>> cats = World::FindComponents<ParadiseCatManager>();
        std::erase_if(cats, [&](const auto& cat) { return cat->isMyCat || cat->careFlag; });
        if (!area->IsOpen()) {
            EXPECT_EQ(area->GetEmptyNum(), 0);
            const std::string before = plaza.startUseWindow->titleLabel->text();
            plaza.ClickAreaObject(*area);
            EXPECT_EQ(plaza.startUseWindow->titleLabel->text(), before) << "nobody can go in there";
            EXPECT_FALSE(plaza.targetNameWindow->openFlag());
            closed++;
            continue;
        }
        const int places = area->GetEmptyNum();
        ASSERT_LE(places, int(cats.size())) << area->object().name;
        std::set<int> taken;
        for (int i = 0; i < places; i++) {
            area->StartUse(*cats[std::size_t(i)]);
            taken.insert(cats[std::size_t(i)]->areaIndex);
        }
        EXPECT_EQ(int(taken.size()), places);
        const Vec3 before = plaza.myCat->object().position();
        plaza.ClickAreaObject(*area);
        plaza.ClickStartUse();
        EXPECT_FALSE(area->isUse);
        EXPECT_FALSE(plaza.myCat->careFlag);
        EXPECT_EQ(plaza.myCat->object().position(), before);
        Steps(60);
        MessageWindow::GoBack();                 // all places are taken, says a window
        Steps(60);
        while (!area->useCatList.empty()) {
            area->FinishUse(*area->useCatList[0]);
        }
    }
    EXPECT_GT(closed, 0);
}

TEST_F(Plaza, PointsCountOnceHoweverTheirFirstAnswerFails) {
    UserStatus::SaveUserStatus();
    WaitUntil([] { return !Global::deviceId.empty(); }, "an identity");
    ParadiseManager& plaza = Enter();
    const auto total = [this] { return served::Reply(server, "/Paradise/Login", {{"device_id", Global::deviceId}})["point"].get<int>(); };
    for (const Server::Trouble& trouble : {Server::Trouble{.status = 429}, Server::Trouble{.cut = true}}) {         // it wasn't done, and it was
        const int before = total();
        server.Disturb("/Paradise/AddParadisePoint", trouble);
        plaza.SendMessage(3, 1, 0);
        plaza.SendMessage(2, 2, 1);
        plaza.ScreenShot();
        plaza.SendPoint();
        Steps(30);
        server.Mend();
        plaza.SendMessage(0, 1, 0);                      // no such kind: earns nothing
        for (int upload = 0; upload < 2; upload++) {
            plaza.SendPoint();
            Steps(30);
        }
        EXPECT_EQ(total(), before + 4);
        EXPECT_EQ(ParadiseManager::ParadiseStatus.point, before + 4);
    }
    auto sent = server.requests("/Paradise/AddParadisePoint");
    ASSERT_EQ(sent.size(), 4u);
    EXPECT_EQ(sent.back()["count"], "3");
    EXPECT_EQ(sent.back()["network"], "0");
}

TEST_F(Plaza, TheGaugeStopsAtItsMark) {
    ParadiseManager& plaza = Enter();
    ParadiseManager::ParadiseStatus.limit = 40;
    ParadiseManager::ParadiseStatus.levelUp = 100;
    plaza.SetPoint(90, true);
    const Sprite& gauge = *plaza.pointGauge;
    EXPECT_FLOAT_EQ(gauge.fillAmount(), 0.4f);
    EXPECT_NEAR(plaza.targetObject->position().x, gauge.object().position().x + float(gauge.width()) * (0.4f - 0.5f), 1);
    EXPECT_TRUE(plaza.targetObject->activeInHierarchy());
}

TEST_F(Plaza, PhotosShowNamesOnlyWhenThePlayerWantsThem) {
    Global::deviceId = "a phone";
    ParadiseManager& plaza = Enter();
    auto& player = SaveData::instance->data;
    player.isUseFrame = false;
    const auto plate = [&] { return Camera::Of(*plaza.myCat->plate); };
    const Camera* shownBy = plate();
    ASSERT_TRUE(shownBy);
    const auto take = [&](bool names) {
        player.isUseUI = names;
        Invoke("Photos", "CaptureParadise");
        EXPECT_EQ(plate(), shownBy);
        return *Image::Decode(*Files::Read(ScreenShots::List().at(0)));
    };
    const Image with = take(true), without = take(false), again = take(false);
    const auto differences = [&](const Image& other) {
        int count = 0;
        for (int y = 0; y < without.height; y += 2) {
            for (int x = 0; x < without.width; x += 2) {
                count += without.At(x, y)[0] != other.At(x, y)[0];
            }
        }
        return count;
    };
    EXPECT_EQ(differences(again), 0);
    EXPECT_GT(differences(with), 300);
    Invoke("Photos", "ClickShare");
    EXPECT_EQ(TestDevice::Current().shared.at(0).picturePath, ScreenShots::List().at(0));
    plaza.SendPoint();
    Steps(30);
    EXPECT_EQ(server.requests("/Paradise/AddParadisePoint").back()["add"], "9");     // three photos, one of them shared
}

TEST_F(Plaza, GoesOnHoweverLongAPhotoWasShownAround) {
    BeAloneInAMatch();
    Enter().Share();
    server.Disturb("/Paradise/ListMatches", {.cut = true});      // the phone sleeps
    Game::Pause();
    Request::GoOn(10);
    Clock::Advance(TimeSpan::Minutes(10));
    server.Mend();
    BeAloneInAMatch();
    Game::Resume();
    Steps(240);
    EXPECT_EQ(World::activeScene(), "Paradise");
    EXPECT_TRUE(NetworkManagerCustom::isOnline());
    EXPECT_FALSE(ParadiseManager::Instance->failedLoadWindow->openFlag());
}

// Whoever gives up the way back into the match is alone there, and what is earned then counts like the rest.
TEST_F(Plaza, GoesOnWithoutTheOthersAfterTheWayBackWasGivenUp) {
    Global::deviceId = "a phone";
    BeAloneInAMatch();
    ParadiseManager& plaza = Enter();
    Hear({Event(9, R"(CreateCat\t3\t0\t0\t100\t-200\t0\tDE\tMia)")}, 1);
    ASSERT_EQ(plaza.netCatList.size(), 1u);
    plaza.Share();
    Request::delay(120);
    Game::Pause();
    Game::Resume();
    Steps(30);
    Press(Key::Back);
    Request::delay(0);
    Steps(240);
    EXPECT_TRUE(plaza.netCatList.empty());
    plaza.SendMessage(3, 1, 0);
    plaza.ClickExit();
    WaitForScene("Cage");
    Steps(30);
    int points = 0;
    for (auto& sent : server.requests("/Paradise/AddParadisePoint")) {
        points += ReadInt(sent["add"]).value_or(0);
    }
    EXPECT_EQ(points, 4);                                        // a shared photo, and a word
}

TEST_F(Plaza, PullingTheViewByAPassengerOpensNothing) {
    ParadiseManager& plaza = Enter();
    SceneObject& camera = plaza.touchMove->camera->object();
    const Vec3 place{0, 300, camera.localPosition().z};
    camera.localPosition(place);
    Steps(5);
    const MessageWindow& window = Driver::Get<MessageWindow>("Windows/Passenger");
    const Vec2 seat = Driver::PointOf("Wagon 2/Seat");
    Driver::Drag(seat, seat + Vec2(-60, 0));
    Steps(60);
    EXPECT_FALSE(window.openFlag());
    EXPECT_GT(camera.localPosition().x, 50);
    camera.localPosition(place);
    Driver::Tap("Wagon 2/Seat");
    EXPECT_TRUE(window.openFlag());
}

TEST_F(Plaza, HelpOpensByItselfOnlyAtTheFirstVisit) {
    SaveData::instance->data.paradiseLanguage = 0;
    EXPECT_TRUE(Enter().helpManager->window->openFlag());
    EXPECT_NE(SaveData::instance->data.paradiseLanguage, 0);
    SceneManager2::To("Cage");
    WaitForScene("Cage");
    EXPECT_FALSE(Enter().helpManager->window->openFlag());
}

// It takes seconds to come, and the player goes on meanwhile.
TEST_F(Plaza, AnAdvertWaitsUntilNothingElseIsOpen) {
    AdManager::Use({.list = {{.id = int(AdSetting::ParadiseInterstitial), .active = 1, .state01 = 100}}});
    Global::country = "jp";
    Enter();
    Driver::Get<MessageWindow>("Windows/Passenger").Open();
    const MessageWindow& advert = Driver::Get<MessageWindow>("/Advert/Page");
    Steps(600);
    EXPECT_FALSE(advert.openFlag());
    Driver::Press(Key::Back);
    WaitUntil([&] { return advert.openFlag(); }, "the advert");
}

// Stamps 5 and 9 are bought, and 9 came with a later version of the game.
TEST_F(Plaza, CatsSayTheStampsThatThePlayerOwns) {
    server.Answer("/Friend/GetStampShop", R"({"stampList":[{"id":1,"isDefault":1},{"id":5,"needVer":108},{"id":7},{"id":9,"needVer":9999}],)"
                                          R"("buyStampList":[5,9,1],"stampShopList":[],"friendCoin":0})");
    StampShopWindow::StampShopData = nullptr;
    BeAloneInAMatch();
    ParadiseManager& plaza = Enter();
    auto& talk = *World::FindComponents<SendMessageWindow>()[0];
    talk.Open("1");
    WaitUntil([&] { return talk.stamps->count() > 0; }, "the stamps");
    EXPECT_EQ(talk.stamps->count(), 2);
    Steps(40);
    Tap("Talk/List/Frame/Content/Stamps/Rows/Row");
    EXPECT_EQ(plaza.myCat->stampLoader->stampId(), 1);
    Steps(60);
    talk.Open("1");
    Steps(40);
    talk.ClickItem(5);
    EXPECT_EQ(plaza.myCat->stampLoader->stampId(), 5);
    Steps(90);
    EXPECT_NE(Said().find("SendMessage\t1\t5\t108"), std::string::npos);
}

TEST_F(Plaza, TheCatSaysThePhraseThatIsTapped) {
    BeAloneInAMatch();
    Enter();
    Tap("Talk/Footer/Phrases");
    Steps(40);
    Tap("Phrases/Cells/Cell");
    Steps(90);
    EXPECT_NE(Said().find("SendMessage\t2\t1\t2"), std::string::npos);
}

TEST_F(Plaza, OthersHearWhereTheOwnCatWasCarried) {
    BeAloneInAMatch();
    ParadiseManager& plaza = Enter();
    for (const auto& cat : World::FindComponents<ParadiseCatManager>()) {
        cat->object().active(cat->isMyCat);                  // nobody is in the way
    }
    SceneObject& cat = plaza.myCat->object();
    cat.localPosition({0, -240, -240});
    SceneObject& camera = plaza.touchMove->camera->object();
    camera.localPosition({0, -240, camera.localPosition().z});
    Steps(2);
    const Vec2 finger = Picking::ToScreen(cat, {0, 50, 0});
    Input::TouchDown(1, finger);
    Steps(45);
    EXPECT_TRUE(TouchMove::OtherCatch());
    Input::TouchMove(1, finger + Vec2(100, 20));
    Steps(5);
    Input::TouchUp(1, finger + Vec2(100, 20));
    Steps(2);
    const Vec3 place = cat.localPosition();
    EXPECT_GT(place.x, 100);
    EXPECT_FALSE(TouchMove::OtherCatch());
    Steps(90);
    EXPECT_NE(Said().find("MoveCat\t" + NumberText(place.x) + "\t"), std::string::npos);
}

TEST_F(Plaza, OthersArriveMoveSpeakAndVanishAndCantDoHarm) {
    BeAloneInAMatch();
    ParadiseManager& plaza = Enter();
    ASSERT_TRUE(ParadiseManager::isNetwork);
    Steps(90);
    EXPECT_NE(server.requests("/Paradise/Turn").back()["calls"].find("CreateCat\t"), std::string::npos);

    Hear({Event(9, R"(CreateCat\t3\t0\t0\t100\t-200\t0\tDE\t[ff0000]Mia)"),
          Event(7, R"(CreateCat\t3\t0\t0\t100\t-200\t0\tDE\tMyself)"),                  // the own cat has no twin
          Event(10, R"(CreateCat\t3\t0\t0\t9000\t-200\t0\tDE\tOutside)"),
          Event(11, R"(CreateCat\t99999\t5\t777\t0\t0\t0\t??\tStranger)")}, 1);
    ASSERT_EQ(plaza.netCatList.size(), 2u);
    ParadiseCatManager& mia = *plaza.netCatList[0];
    EXPECT_TRUE(mia.nameLabels[0]->plain());
    EXPECT_TRUE(SaveData::instance->GetMstCat(plaza.netCatList[1]->catNo));
    EXPECT_EQ(plaza.netCatList[1]->effectId, 0);

    // Two words that arrive together are both heard, and an older total doesn't turn the gauge back.
    const auto gauge = [&plaza] { return plaza.pointLabel->text(); };
    const int total = ParadiseManager::ParadiseStatus.point;
    Hear({Event(9, R"(SendMessage\t2\t1\t0)"), Event(9, R"(SendMessage\t2\t2\t0)"), Event(9, R"(SetPoint\t)" + std::to_string(total + 60)),
          Event(9, R"(SetPoint\t)" + std::to_string(total + 20))}, 1);
    EXPECT_EQ(std::ranges::count_if(mia.object().GetComponentsBelow<ParadiseTextItem>(), [](const auto& item) { return item->isUse; }), 2);
    EXPECT_TRUE(gauge().starts_with(AmountText(total + 60) + "/")) << gauge();

    Hear({Event(9, R"(MoveCat\t-100\t-300\t0)"), Event(11, R"(SetPoint\t2000000000)"), Event(12, R"(SendMessage\t3\t1\t0)"),
          Event(11, R"(SendMessage\t1\t-5\t0)")}, 2);
    EXPECT_LT(mia.object().localPosition().x, 60);
    EXPECT_FALSE(plaza.pointAchievementWindow->openFlag());
    EXPECT_EQ(SaveData::instance->data.paradiseAchievementId, 0);

    Hear({Event(9, "Leave")}, 3);
    EXPECT_EQ(plaza.netCatList.size(), 1u);
    plaza.ClickExit();
    WaitForScene("Cage");
    EXPECT_FALSE(NetworkManagerCustom::isOnline());
    EXPECT_EQ(server.requests("/Paradise/LeaveMatch").size(), 1u);
}
