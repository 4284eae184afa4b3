// The stamina: what lets cats pay for their meals.
#include "room/Home.h"

#include "data/SaveData.h"
#include "net/DiamondShop.h"
#include "town/TrainingLevelManager.h"

// Plays the stamina of the home from outside: the tests write timers and experience straight into
// the save, let the game run some steps, and read the texts, windows and balances that follow.
// Stamina is kept as a timer in which StaminaTime() makes one point, and MaxStamina() points fill
// the bar. The steps between a change and its check are needed, because bars and windows follow
// the save with a delay. Where experience is written by hand, PlayCoinNum is called before the bar
// is read.
TEST(Stamina, LetsCatsPayAndCanBeRefilled) {
    Home home;
    SaveData& save = *SaveData::instance;
    const int each = SaveData::StaminaTime(), most = TrainingLevelManager::MaxStamina();
    // With two points or more in a full bar, the single point set further down still leaves
    // something to fill.
    ASSERT_GT(most, 1);
    // A timer of 100 is less than one point, so with down it pays nothing. Without down, or while
    // strokeFreeTimer runs, it pays all the same. The last case holds exactly one point, which is
    // just enough.
    const struct {
        double stamina, free;
        bool down, pays;
    } cases[] = {{100, 0, true, false}, {100, 0, false, true}, {100, 60, true, true}, {double(each), 0, true, true}};
    for (const auto& [stamina, free, down, pays] : cases) {
        save.data.trainingStaminaTimer = stamina, save.data.strokeFreeTimer = free;
        const int coins = save.data.coinNum;
        EXPECT_EQ(TrainingLevelManager::GiveCoin(1, down), pays) << stamina;
        EXPECT_EQ(save.data.coinNum, coins + pays);
    }
    save.data.trainingStaminaTimer = 100, save.data.strokeFreeTimer = 0;
    Steps(30);
    // Whole points are shown: 100 is a part of the first one and reads as 0.
    EXPECT_EQ(Show("Stamina/Edge/Bar/Meter/Text", "text"), "0/" + std::to_string(most));
    save.data.diamondPoint = 100;
    // Goes the player's way from the plus over the chosen good to the question. The 40 steps after
    // a tap let the next window come up before it is tapped.
    const auto buy = [](const std::string& good) {
        Tap("Stamina/Edge/Bar/Plus");
        Steps(40);
        Tap("Stamina/Refill/Frame/Content/" + good);
        Steps(40);
        Tap("BuyWindow/Frame/Content/Yes");
        Steps(40);
    };
    buy("Free strokes");
    // The tolerance leaves room for the time that passes in the steps after the purchase.
    EXPECT_NEAR(save.data.strokeFreeTimer, DiamondShop::FreeStrokeTime(), 2);
    EXPECT_EQ(save.data.diamondPoint, 100 - DiamondShop::FreeStrokePrice());
    save.data.strokeFreeTimer = 0;
    Steps(30);
    buy("Fill up");
    EXPECT_EQ(save.TrainingStamina(), most);
    EXPECT_EQ(save.data.diamondPoint, 100 - DiamondShop::FreeStrokePrice() - DiamondShop::RecoveryStaminaPrice());
    Steps(60);
    EXPECT_TRUE(Find("Stamina/Full/Frame").active());
    Press(Key::Back);
    Steps(60);

    // The same purchase from one point, but now the player leaves before the message of the full
    // bar has come. It must not open over the shop, even 200 steps later.
    save.data.trainingStaminaTimer = each;
    save.data.diamondPoint = 100;
    Get<TrainingLevelManager>("Stamina").PlayCoinNum();
    Steps(30);
    buy("Fill up");
    Tap("Footer/Tiles/Shop");                    // while it still fills up
    Steps(200);
    EXPECT_FALSE(Find("Stamina/Full/Frame").active());
}

TEST(Stamina, ShowsTheLastLevelAsDoneAndHidesNoCat) {
    Home home;
    // Taken before the level is shown, since the cat moves during the show and has to return to
    // this very height.
    const float looks = Find("Footer/Cat").localPosition().y;
    SaveData::instance->data.trainingExp = SaveData::instance->userLevelList.back().exp;
    Get<TrainingLevelManager>("Stamina").PlayCoinNum();
    Steps(30);
    EXPECT_EQ(Show("Stamina/Edge/Bar/Experience/Meter/Text", "text"), "MAX");
    EXPECT_LT(Find("Footer/Cat").localPosition().y, looks - 40) << "it ducks behind the footer";
    Steps(500);
    EXPECT_FLOAT_EQ(Find("Footer/Cat").localPosition().y, looks);
}

TEST(Stamina, ACatThatHasEatenGivesACoin) {
    Home home;
    SaveData& save = *SaveData::instance;
    CatManager& cat = home.Cat(1);
    for (const auto& [points, coin] : {std::pair(1, 1), {0, 0}}) {
        // Set anew in both rounds, so what the first meal used up does not matter to the second.
        save.data.trainingStaminaTimer = points * SaveData::StaminaTime();
        const int coins = save.data.coinNum;
        cat.ChangeMotion(CatManager::MotionType::Eat);
        // The meal ends by itself, and the coin has to be there by then.
        WaitUntil([&] { return cat.motionType != CatManager::MotionType::Eat; }, "the end of the meal");
        EXPECT_EQ(save.data.coinNum, coins + coin);
    }
}

TEST(Stamina, IsOfferedOnceWhenTheLastOfItHasGone) {
    Home home;
    SaveData& save = *SaveData::instance;
    EXPECT_FALSE(Find("BuyWindow/Frame").active());         // nobody comes home to it
    save.data.trainingStaminaTimer = TrainingLevelManager::MaxStamina() * SaveData::StaminaTime();
    // The full bar needs a few steps to be noticed, so that the next line counts as a fall to
    // zero.
    Steps(5);
    save.data.trainingStaminaTimer = 0;
    Steps(60);
    EXPECT_TRUE(Find("BuyWindow/Frame").active());
    Tap("BuyWindow/Frame/Close");
    Steps(60);
    EXPECT_FALSE(Find("BuyWindow/Frame").active());
}

// Who pets on and on buys nothing, wherever and however fast: the offer waits until the finger rests.
TEST(Stamina, IsNotBoughtByThePettingFinger) {
    Home home;
    PlayerRecord& player = SaveData::instance->data;
    // The place where Yes will stand once the window is open, so a tap that comes too late for
    // petting would buy.
    const Vec2 yes(240, 400 + Find("BuyWindow/Frame/Content/Yes").localPosition().y);
    for (const int pause : {6, 15, 28}) {
        SCOPED_TRACE(pause);
        player.diamondPoint = 100;
        player.trainingStaminaTimer = TrainingLevelManager::MaxStamina() * SaveData::StaminaTime();
        Steps(5);
        player.trainingStaminaTimer = 0;
        // Counts two steps for the tap besides the pause: a pause of 6 gives 38 taps, one of 28
        // gives 10.
        for (int step = 0; step < 300; step += pause + 2) {
            Tap(yes);
            Steps(pause);
        }
        EXPECT_EQ(player.diamondPoint, 100);
        // No tap for 90 steps: now the offer has to come.
        Steps(90);
        EXPECT_TRUE(Find("BuyWindow/Frame").active());
        Tap("BuyWindow/Frame/Close");
        Steps(60);
    }
}

TEST(Stamina, TheMedalOfItsBarTellsWhatTheLevelHasBrought) {
    Home home;
    auto& stamina = Get<TrainingLevelManager>("Stamina");
    for (const int level : {1, DiamondShop::DressUpUnlockLevel()}) {
        // The list starts with level 1 at index 0, and a row's exp is where its level begins.
        SaveData::instance->data.trainingExp = SaveData::instance->userLevelList[std::size_t(level - 1)].exp;
        stamina.PlayCoinNum();
        Steps(30);
        Tap("Stamina/Edge/Bar/Experience");
        Steps(40);
        const std::string text = Show("Stamina/Level/Frame/Content/Text", "text");
        // The space after the number keeps "Lv. 1 " from matching a level 10.
        EXPECT_TRUE(text.starts_with("Lv. " + std::to_string(level) + " ")) << text;
        EXPECT_EQ(text.ends_with(LocalizationCustom::Get("258")), level > 1) << text;
        Tap("Stamina/Level/Frame/Content/Ok");
        Steps(60);
    }
}

TEST(Stamina, ALevelBeginsWithItsExperience) {
    LoadScene("Start");
    SaveData& save = *SaveData::instance;
    const int first = save.trainingList[0].exp, last = save.trainingList.back().exp;
    // The exp of the first row is where level 2 begins, so one less is still level 1. Beyond the
    // last row the level stays at the size of the list.
    for (const auto& [exp, level] : {std::pair(0, 1), {first - 1, 1}, {first, 2}, {last + 1, int(save.trainingList.size())}}) {
        save.data.trainingExp = exp;
        EXPECT_EQ(TrainingLevelManager::ChangeLevelNum(), level) << exp;
    }
}
