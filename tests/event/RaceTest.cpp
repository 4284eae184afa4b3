// The hamster race, from the countdown to the points.
#include "Game.h"

#include "app/MessageWindow.h"
#include "data/SaveData.h"
#include "engine/Label.h"
#include "engine/Preferences.h"
#include "engine/Random.h"
#include "engine/Sprite.h"
#include "event/RaceModeManager.h"
#include "event/RootHumSter.h"
#include "net/Deal.h"
#include "shop/BuyCheckWindow.h"

namespace {
using Mode = RaceModeManager::Mode;

// Difficulty, seed and the tutorial's key are set before the scene loads, so that the race starts
// from them. Start is loaded just when there is no save data yet: a second Open in the same test
// goes on with the same record.
RaceModeManager& Open(int difficulty = 1) {
    if (!SaveData::instance) {
        LoadScene("Start");
    }
    Preferences::SetInt("Race_Tutorial_Key", 1);
    RaceModeManager::difficult = difficulty;
    Random::Seed(7);
    LoadScene("Race");
    return Get<RaceModeManager>("Race");
}

// Taps every so many steps, jumps in time and empties the bowl; 0: never touches anything.
std::string Race(RaceModeManager& race, int every) {
    RootHumSter& own = *race.hamsters.front();
    // Ends with the result or after 9000 steps, so a race that hangs fails in its test instead of
    // running on.
    for (int step = 0; RaceModeManager::CurrentMode != Mode::Result && step < 60 * 150; step++) {
        // While its own hamster isn't driven, it gets a tap every eighth step on top of the
        // regular ones. With every at 50, the taps at 0, 50 and 100 are joined by those at 8, 16
        // and so on for as long as that lasts. With 0 there are none of either sort.
        const bool helps = !own.driven() && step % 8 == 0;
        if (every > 0 && RaceModeManager::CurrentMode == Mode::Run && (step % every == 0 || helps)) {
            race.OnTap(true);
        }
        Steps();
    }
    // Place and time together, so that two races with the same place still differ when their times
    // do.
    return race.placeLabel->text() + " " + race.resultTimeLabel->text();
}
}

TEST(Race, TheSameTapsGiveTheSameRace) {
    std::string first = Race(Open(), 50);
    EXPECT_EQ(Race(Open(), 50), first);
    EXPECT_NE(Race(Open(), 35), first);
}

TEST(Race, TapsWinAndDozingDoesNot) {
    RaceModeManager& awake = Open();
    Race(awake, 50);
    EXPECT_EQ(awake.hamsters.front()->ranking, 1);
    EXPECT_EQ(awake.getPointLabel->text(), "+15");
    RaceModeManager& asleep = Open(3);
    Race(asleep, 0);
    EXPECT_EQ(asleep.hamsters.front()->ranking, 4);
    EXPECT_EQ(asleep.getPointLabel->text(), "+1");
    EXPECT_EQ(asleep.placeLabel->text(), LocalizationCustom::Get("place 4"));
    EXPECT_FALSE(asleep.block->active());
    // Both races of this test count, since the second Open kept the save data.
    EXPECT_EQ(SaveData::instance->data.raceDaily, 2);
}

TEST(Race, ThePointsAreMadeAtTheOwnGoal) {
    RaceModeManager& race = Open();
    const RootHumSter& own = *race.hamsters.front();
    // The loop stops at the own goal and not at the result, because the points must be in the
    // books by then.
    for (int step = 0; !own.goleFlag; step++) {
        ASSERT_LT(step, 60 * 150);
        if (step % 8 == 0) {
            race.OnTap(true);
        }
        Steps();
    }
    EXPECT_EQ(RaceModeManager::CurrentMode, Mode::Run) << "the others are still on their way";
    World::Clear();                                  // the game is ended
    LoadScene("Start");
    // The 15 points of a first place wait as an open deal, though the result was never shown.
    EXPECT_NE(DealBase::Open().find(R"("value":"15")"), std::string::npos) << DealBase::Open();
}

TEST(Race, WaitsForTheAnswerAndTakesWhatItSays) {
    RaceModeManager& race = Open();
    WaitUntil([] { return RaceModeManager::CurrentMode == Mode::Run; }, "the start");
    Steps(60);
    RootHumSter& own = *race.hamsters.front();
    int& diamonds = SaveData::instance->data.diamondPoint;
    // Four diamonds are enough for the first item, which leaves 1, and too few for the second.
    diamonds = 4;
    const float before = own.runspeed.foundationspeed;
    Tap("Controls/Faster");
    Steps(60);
    // Read once the window has had time to open. From here on the hamster may not move at all,
    // hence the exact comparison.
    const float place = own.x();
    Steps(60);
    EXPECT_EQ(own.x(), place) << "the race waits";
    Tap("Item/Frame/Content/Yes");
    Steps(60);
    EXPECT_EQ(diamonds, 1);
    EXPECT_EQ(own.runspeed.foundationspeed, before * 2);
    EXPECT_GT(own.x(), place);
    Tap("Controls/Drink");
    Steps(40);
    Tap("Item/Frame/Content/Yes");
    Steps(40);
    EXPECT_EQ(diamonds, 1) << "too poor";
    EXPECT_TRUE(race.diamondShopWindow->messageWindow->openFlag());
    const float read = own.x();
    Steps(60);
    EXPECT_EQ(own.x(), read) << "nobody runs on meanwhile";
    Tap("BuyWindow/Not enough/Frame/Content/Ok");
    Steps(60);
    EXPECT_GT(own.x(), read);
}

TEST(Race, AppetiteAndGutsCountInFullHundreds) {
    const struct {
        int value;
        float bite, breath;                          // a step, a second
    } cases[] = {{0, 1, 7}, {99, 1, 7}, {100, 2, 14}, {150, 2, 14}};
    // Whole hundreds are added to one: 99 still bites 1 and breathes 7, while 150 counts like 100
    // and gives 2 and 14.
    RootHumSter& own = *Open().hamsters.front();
    WaitUntil([] { return RaceModeManager::CurrentMode == Mode::Run; }, "the start");
    for (const auto& one : cases) {
        SCOPED_TRACE(one.value);
        own.gluttonous = own.guts = one.value;
        // More than the 12 steps can eat even at 2 a step, so the bowl doesn't run out while it is
        // measured.
        own.eatNum = 1000;
        own.object().localPosition({own.foodobj->localPosition().x + 50, 0, 0});
        // Two steps to get going, so that the ten measured ones are all spent eating.
        Steps(2);
        const float left = own.eatNum;
        Steps(10);
        EXPECT_EQ(left - own.eatNum, 10 * one.bite);

        // Now the other value: with nothing left to eat and no stamina, 60 steps make the second
        // in which the breath comes back.
        own.eatNum = 0;
        own.staminaCurrent = 0;
        own.runspeed.staminaFlag = 2;
        Steps(60);
        EXPECT_NEAR(own.staminaCurrent, one.breath, 0.1);
        own.staminaCurrent = own.staminaMAX;
        Steps(2);
    }
}

TEST(Race, ClothesCanBeTriedOnOneAfterTheOther) {
    RootHumSter& own = *Open().hamsters.front();
    for (const auto& [item, exists] : {std::pair(0, true), {15, true}, {16, false}, {-1, false}}) {
        EXPECT_EQ(own.ChangeDressItemNo(DressType::head, item), exists) << item;
    }
    const Sprite& hat = *own.dressList[std::size_t(DressType::head)];
    // The refused numbers 16 and -1 have left the hat at 15, the last that was accepted.
    EXPECT_EQ(hat.spriteName(), "head_15_1");
    own.Up("0");                                     // behind the last one comes none
    EXPECT_FALSE(hat.object().active());
    own.Down("0");
    EXPECT_EQ(hat.spriteName(), "head_15_1");
}
