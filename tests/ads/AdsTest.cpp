// Pages between two screens, and films for a reward, shown by the game's own adverts.
#include "room/Home.h"

#include "ads/AdMobManager.h"
#include "ads/AdmobVideoMediationManager.h"
#include "ads/HouseAds.h"
#include "ads/OrvidAdsButton.h"
#include "app/MainManager.h"
#include "app/MessageWindow.h"
#include "data/SaveData.h"

namespace {
void BringAds() {
    MainManager::CheckedATT = true;
    Steps(60);                                   // one of each kind is loaded
}
}

TEST(Ads, TheWayOnComesOnceWhateverBecomesOfThePage) {
    using Mode = HouseAds::Mode;
    for (const Mode mode : {Mode::Ready, Mode::Slow, Mode::Nothing, Mode::Broken}) {
        SCOPED_TRACE(int(mode));
        MainManager::CheckedATT = false;         // nothing is loaded yet
        Home home;
        HouseAds& network = Get<HouseAds>("Page");
        network.mode = mode;
        BringAds();
        int first = 0, second = 0;
        AdMobManager::ShowAdMobInterstatial([&] { first++; });
        AdMobManager::ShowAdMobInterstatial([&] { second++; });
        EXPECT_EQ(first, 1);                     // replaced
        Steps(400);
        if (mode == Mode::Ready) {
            EXPECT_EQ(second, 0);                // it is looked at
            Tap("Page/Frame/Close");
            Steps(60);
        }
        EXPECT_EQ(second, 1);
        Steps(600);
        EXPECT_EQ(first + second, 2);
        World::Clear();
    }
}

TEST(Ads, FilmsSeenToTheirEndBringAHeart) {
    MainManager::CheckedATT = true;              // the start waits for it, too
    Home home;
    SaveData::instance->data.chancePoint = 1;
    auto& offer = Get<OrvidAdsButton>("/Film");
    offer.OpenInfo();
    Steps(40);
    const auto watch = [](int steps) {
        WaitUntil([] { return AdmobVideoMediationManager::Ready(); }, "the next film");
        Tap("Film/Offer/Frame/Content/Watch");
        Steps(steps);
        Tap("Page/Frame/Close");
        Steps(90);
    };
    watch(120);                                  // closed too early
    EXPECT_EQ(DiamondShop::GetHeartNum(DiamondShop::HeartType::Life), 0);
    const int needed = DiamondShop::GetOrvidAdsHeartMaxNum(DiamondShop::HeartType::Life);
    for (int film = 0; film < needed; film++) {
        EXPECT_EQ(SaveData::instance->data.chancePoint, 1);
        watch(600);
    }
    EXPECT_EQ(SaveData::instance->data.chancePoint, 2);
    EXPECT_TRUE(Get<MessageWindow>("Film/Got it").openFlag());
    World::Clear();
    LoadScene("Start");
    EXPECT_EQ(SaveData::instance->data.chancePoint, 2);
}
