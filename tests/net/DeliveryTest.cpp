// The delivery scene against the stand-in server.
#include "Game.h"

#include "app/MessageWindow.h"
#include "app/SoundManager.h"
#include "data/Mst_Item.h"
#include "data/ORMAccessSrv.h"
#include "data/SaveData.h"
#include "engine/Files.h"
#include "engine/Game.h"
#include "engine/Label.h"
#include "engine/Package.h"
#include "engine/Request.h"
#include "engine/Sound.h"
#include "net/AssetBundleAudioController.h"
#include "net/AssetBundleLoadManager.h"
#include "net/AssetResourcesLoader.h"
#include "net/AtlasList.h"
#include "net/URL.h"
#include "server/Server.h"

#include <filesystem>

using Velmora::Scenic::WWW::Json::URL;
using Category = ORMAccessSrv::Category;

namespace {
struct Delivery : testing::Test {
    Server server;
    Delivery() {
        URL::hosts(server.address());
    }

    // To the delivery, when the last change of scene has ended.
    void Begin() {
        LoadScene("Start");
        Again();
    }
    void Again() {
        Steps(60);
        AssetBundleLoadManager::LoadScene("Gallery");
        WaitForScene("AssetBundleLoad");
    }
    static bool Arrived() { return World::activeScene() == "Gallery"; }
    static MessageWindow& Window(const char* name) { return *Find(name).GetComponent<MessageWindow>(); }
    static void WaitForWindow(const char* name) {
        WaitUntil([name] { return Window(name).openFlag() && !Window(name).isAnimated(); }, name);
    }
};
}

TEST_F(Delivery, BringsAllOnceAndGoesOn) {
    Begin();
    std::string text;
    float last = 0;
    WaitUntil([&] {
        if (World::activeScene() == "AssetBundleLoad") {
            text = Find("Delivery/Bar/Text").GetComponent<Label>()->text();
            EXPECT_GE(std::stof(text), last);
            EXPECT_LT(std::stof(text), last + 5);
            last = std::stof(text);
        }
        return Arrived();
    }, "the next scene");
    EXPECT_EQ(text, "100.00%");
    EXPECT_GT(server.downloads("se_buildingcomplete"), 0);
    EXPECT_GT(ORMAccessSrv::Instance()->GetMstVersion().size(), 0u);
    Mst_Item item;
    item.atlas = 1;
    EXPECT_EQ(AtlasList::GetItemAtlas(&item)->name, "itematlas_1");
    AtlasList::SetServerAtlas("itematlas_1", FindAtlas("normal"));           // a newer one, without a restart
    EXPECT_EQ(AtlasList::GetItemAtlas(&item), FindAtlas("normal"));
    for (const std::string& sound : Sound::Names()) {
        if (!sound.starts_with("Bgm")) {
            SoundManager::PlaySE(sound);
            EXPECT_TRUE(World::Find("Sounds/Effects/" + sound) && Get<AudioSource>("Sounds/Effects/" + sound).isPlaying()) << sound;
        }
    }

    const int downloads = server.downloads();
    const auto fetched = server.requests("/Version/GetMstData").size();
    Again();
    WaitForScene("Gallery");
    EXPECT_EQ(server.downloads(), downloads);
    EXPECT_EQ(server.requests("/Version/GetMstData").size(), fetched);
}

TEST_F(Delivery, KilledAtAnyMomentItBeginsAgain) {
    for (int kill = 1; kill <= 6; kill++) {
        PlayAndKill(kill * 90000, [&](const auto& ready) {
            ready();
            Begin();
            Steps(100000);
        });
    }
    Begin();
    WaitForScene("Gallery");
    EXPECT_FALSE(ORMAccessSrv::Instance()->GetMstSrv(Category::Localize).empty());
    for (const std::string& file : Files::List(Files::packageFolder())) {
        std::string error;
        EXPECT_FALSE(file.starts_with('~'));
        EXPECT_TRUE(Package::Open(Files::packageFolder() + "/" + file, error, true)) << file << ": " << error;
    }
}

TEST_F(Delivery, WithoutAServerThereAreThreeWaysOn) {
    server.Disturb("*", {.status = 503});
    Begin();
    WaitForWindow("Failed");
    Tap("Failed/Frame/Content/Yes");                              // fails again at once
    Steps(2);
    WaitForWindow("Failed");
    server.Mend();
    server.Disturb("/Version/*", {.status = 503});
    Tap("Failed/Frame/Content/Yes");
    WaitForWindow("Offline");
    server.Mend();
    server.Answer("/Version/GetMstData", R"({"eof": true, "error": ""})");         // no rows are no empty table
    Tap("Offline/Frame/Content/Retry");
    Steps(2);
    WaitForWindow("Offline");
    EXPECT_TRUE(ORMAccessSrv::Instance()->GetMstVersion().empty());
    Tap("Offline/Frame/Content/Start");
    WaitForScene("Gallery");
}

// What is at hand is used: rows that came earlier, and the packages that they name.
TEST_F(Delivery, PlaysWithTheDataAtHand) {
    Begin();
    WaitForScene("Gallery");
    server.Disturb("/Version/*", {.status = 503});
    AssetBundleLoadManager::AssetBundleVersionList.clear();
    Again();
    WaitForWindow("Offline");
    Tap("Offline/Frame/Content/Start");
    WaitForScene("Gallery");
    EXPECT_EQ(AssetBundleLoadManager::AssetBundleVersionList.count(URL::AssetBundle() + "itematlas_1"), 1u);
}

// A disk that takes nothing: the player hears of it, and nothing waits for ever.
TEST_F(Delivery, SaysThatNothingCanBeStored) {
    Files::playerFolder("/dev/null/locked");
    ExpectErrors("/dev/null/locked");
    LoadScene("Start");
    Again();
    WaitForWindow("No room");
    Tap("No room/Frame/Content/Ok");
    EXPECT_TRUE(Game::quitting());
}

// … but who has all that a game needs can play.
TEST_F(Delivery, StartsWithTheDataAtHandOnAFullDisk) {
    Begin();
    WaitForScene("Gallery");
    std::filesystem::create_directories(Files::dataFolder() + "/~room/full");
    server.Disturb("*", {.status = 503});
    Again();
    WaitForWindow("Offline");
    EXPECT_NE(Window("Offline").text().find("free some space"), std::string::npos);
    Tap("Offline/Frame/Content/Start");
    WaitForScene("Gallery");
}

TEST_F(Delivery, PicturesOfACatStayAsLongAsSomebodyShowsThem) {
    using namespace Vm::AssetBundle;
    const auto cat = AssetBundleLoaderManager::LoadAssetBundleFromCacheOrDownload({URL::AssetBundle() + "chara_2", 6});
    WaitUntil([&] { return cat->IsComplete; }, "the cat");
    const std::weak_ptr<const Atlas> all = cat->Atlas();
    PictureRef shown = cat->Picture("chara_2_1");
    DropUnusedPictures();
    EXPECT_FALSE(all.expired());
    shown = nullptr;
    DropUnusedPictures();
    EXPECT_TRUE(all.expired());
    EXPECT_TRUE(cat->Picture("chara_2_1")) << "it is seen again";
}

TEST(PackagesOfRows, AreNoMoreThanAGameCanHave) {
    std::vector<Mst_Srv> rows;
    for (int id = 0; id < 300; id++) {
        rows.push_back({id, "row" + std::to_string(id) + "_[spl]1_1000", 2});
    }
    EXPECT_LE(AssetBundleLoadManager::PackagesOf(rows).size(), 5000u);
}

TEST(PackagesOfRows, FollowTheirList) {
    URL::hosts("files.example");
    const struct {
        const char* data;
        std::vector<std::string> names;
    } cases[] = {
        {"a", {"a"}}, {"", {}}, {"[spl]1", {}}, {"a_[spl]1_3,7", {"a_1", "a_2", "a_3", "a_7"}},
        {"P[spl]12_10", {"P10", "P11", "P12"}},
        {"P[spl]07", {"P7"}}, {"P[spl]a_b", {"Pa", "Pb"}}, {"P[spl]x", {"Px"}}, {"P[spl]1_2000000000", {}},
        {"P[spl]2147483646_2147483647", {"P2147483646", "P2147483647"}},
    };
    for (const auto& [data, names] : cases) {
        std::vector<std::string> found;
        for (const auto& [url, version] : AssetBundleLoadManager::PackagesOf({{1, data, 2}})) {
            found.push_back(url.substr(URL::AssetBundle().size()));
        }
        EXPECT_EQ(found, names) << data;
    }
    const auto newest = AssetBundleLoadManager::PackagesOf({{1, "a", 3}, {2, "a", 2}});
    EXPECT_EQ(newest.begin()->second, 3);
}

TEST_F(Delivery, ComesAgainOnlyForNewerVersions) {
    LoadScene("Start");
    EXPECT_FALSE(AssetBundleLoadManager::CheckUpdateVersion({}));
    EXPECT_TRUE(AssetBundleLoadManager::CheckUpdateVersion({{11, 1}}));          // nothing has ever come
    ORMAccessSrv::Instance()->ReplaceVersion(3, 2);
    EXPECT_FALSE(AssetBundleLoadManager::CheckUpdateVersion({{3, 2}, {11, 9}, {4, 0}}));
    EXPECT_TRUE(AssetBundleLoadManager::CheckUpdateVersion({{3, 3}}));
    EXPECT_TRUE(AssetBundleLoadManager::CheckUpdateVersion({{4, 1}}));
}

TEST_F(Delivery, PackagesAreSharedAndQueued) {
    using namespace Vm::AssetBundle;
    using Manager = AssetBundleLoaderManager;
    const std::string sound = URL::AssetBundle() + "se_cry", other = URL::AssetBundle() + "se_box";
    std::string heard;
    auto hears = [&heard](const char* who) {
        return [&heard, who](AssetBundleLoader& loader) {
            heard += who + (loader.AssetBundle ? "+ " : "(" + loader.error + ") ");
        };
    };
    Manager::LoadAssetBundleFromCacheOrDownload({sound, 1}, hears("a"));
    Manager::LoadAssetBundleFromCacheOrDownload({sound, 1}, hears("b"));
    EXPECT_EQ(heard, "");
    Steps(3);
    EXPECT_EQ(heard, "a+ b+ ");
    Manager::LoadAssetBundleFromCacheOrDownload({sound, 1}, hears("c"));
    EXPECT_EQ(heard, "a+ b+ c+ ");
    EXPECT_EQ(server.downloads("se_cry"), 1);

    // A newer version is asked for while the older one is on its way.
    heard.clear();
    Manager::LoadAssetBundleFromCacheOrDownload({other, 1}, hears("old"));
    Manager::LoadAssetBundleFromCacheOrDownload({other, 2}, hears("new"));
    EXPECT_EQ(heard, "old(Stop) ");
    Steps(3);
    EXPECT_EQ(heard.find("old(Stop) new"), 0u);

    heard.clear();
    Request::slow(true);
    server.Disturb("*", {.never = true});
    for (int i = 0; i < 31; i++) {
        Manager::LoadAssetBundleFromCacheOrDownload({URL::AssetBundle() + std::to_string(i), 1});
    }
    Steps(2);
    EXPECT_EQ(Request::running(), 30);
    server.Mend();
}

TEST_F(Delivery, OnlyTheLatestPictureIsHeardOf) {
    std::string heard;
    auto hears = [&heard](const char* who) {
        return [&heard, who](const PictureRef& picture) { heard += who + std::string(picture ? "+ " : "- "); };
    };
    {
        AssetResourcesLoader<PictureRef> loader(URL::AssetBundle(), "Sprite/Interior/");
        loader.Load("missing_1", hears("a"));
        loader.Load("building_233", hears("b"));
        loader.Load("missing_2", hears("c"));
        loader.Load("Missing_3", hears("d"));
        Steps(3);
        EXPECT_FALSE(loader.IsLoading());
        loader.Load("missing_4", hears("e"));
    }
    Steps(3);
    EXPECT_EQ(heard, "b+ d- ");
}

// Town events come again, and so do their pages.
TEST_F(Delivery, AnEventOfALaterRoundHasItsPicture) {
    PictureRef page;
    AssetResourcesLoader<PictureRef> loader(URL::AssetBundle());
    loader.Load("event_en_4_1", [&page](const PictureRef& picture) { page = picture; });
    Steps(3);
    EXPECT_TRUE(page);
}

TEST_F(Delivery, ASoundOutOfAPackageFollowsItsKind) {
    using Player = AssetBundleAudioController;
    SceneObject& object = SceneObject::Create("Cry");
    object.active(false);
    auto& effect = object.AddComponent<Player>();
    effect.assetBundleName = "SE_Cry";
    effect.fileName = "Cry";
    effect.volume = 0.8f;
    object.active(true);
    auto& source = *object.GetComponent<AudioSource>();
    WaitUntil([&source] { return bool(source.sound()); }, "the sound");
    effect.Play();
    EXPECT_TRUE(source.isPlaying());
    EXPECT_FALSE(source.loop);
    Player::VolumeSe(0.5f);
    Player::MuteBgm(true);
    EXPECT_FLOAT_EQ(source.volume(), 0.4f);
    EXPECT_FALSE(source.mute());
    Player::MuteSe(true);
    EXPECT_TRUE(source.mute());
}
