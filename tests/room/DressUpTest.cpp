// The hamster's dressing room.
#include "Home.h"

#include "app/MessageWindow.h"
#include "data/SaveData.h"
#include "room/HamsterAnimation.h"

TEST(Dressing, WearsAsManyKindsAsThereArePlacesFor) {
    Home home;
    SaveData& save = *SaveData::instance;
    // Asks for the room and tells whether it came. A window that came instead stays open, and the
    // caller has to shut it.
    const auto open = [] {
        Invoke("Life/Dressing", "OpenDressUpWindow");
        Steps(60);
        return Find("Life/Dressing/Room").active();
    };
    save.data.newUser = 1;
    EXPECT_FALSE(open());                        // its level comes later
    Tap("Too early/Frame/Content/Ok");
    Steps(60);
    // The level is asked of new players only, so this opens the room without raising any level.
    save.data.newUser = 0;
    ASSERT_TRUE(open());
    Invoke("Life/Dressing", "CloseDressUpWindow");
    Steps(60);
    // Given while the room is shut, so that it has them on show when it is next opened. Two of
    // them are for the head, so they compete for one kind.
    for (const auto& [type, item] : {std::pair(DressType::head, 1), {DressType::head, 4}, {DressType::clothes, 1}}) {
        save.GetDressItem(type, item);
    }
    ASSERT_TRUE(open());
    const auto tap = [](int item) {
        // Odd things hang in the upper row and even ones in the lower: 4 is Lower/Thing4.
        Tap(std::string("Life/Dressing/Room/Things/") + (item % 2 ? "Upper" : "Lower") + "/Thing" + std::to_string(item));
        Steps(40);
    };
    EXPECT_TRUE(Find("Thing4/New").active());
    tap(2);                                      // nobody has it
    EXPECT_EQ(save.GetDressUseNum(), 0);
    tap(1);
    // The second hat takes the place of the first, since both are of one kind. That is why one
    // place is enough and the number still reads 1 / 1.
    tap(4);
    EXPECT_EQ(save.GetUseDress(DressType::head), 4);
    EXPECT_EQ(Show("Worn/Number", "text"), "1 / 1");
    const auto worth = save.oRMAccessMst->GetRaceMst_Paramater(15, 4, 1);
    ASSERT_TRUE(worth);
    EXPECT_EQ(Show("Room/Speed/Number", "text"), std::to_string(worth->speed));
    EXPECT_EQ(Show("Room/Stamina/Number", "text"), std::to_string(worth->stamina));

    Tap("Room/Tabs/Clothes");
    // The hat already fills the only place, so the clothes stay off and the offer of another place
    // comes up.
    tap(1);                                      // a second kind costs a place
    EXPECT_FALSE(save.CheckDressUse(DressType::clothes));
    Steps(60);
    save.data.diamondPoint = 100;
    Tap("BuyWindow/Frame/Content/Yes");
    Steps(60);
    EXPECT_EQ(save.data.dressCapacity, 2);
    // The purchase only adds the place. The clothes have to be tapped again to be put on.
    tap(1);
    EXPECT_EQ(save.GetDressUseNum(), 2);
}

TEST(Dressing, TheHamsterWalksAboutAtHomeInWhatItWears) {
    Home home;
    SaveData& save = *SaveData::instance;
    auto& hamster = Get<HamsterAnimation>("Room/Hamster");
    // A reference to the slot itself, so it shows what the hamster wears later without being
    // fetched again.
    const auto& hat = hamster.dressList[0];
    EXPECT_FALSE(hat->hasPicture());
    save.GetDressItem(DressType::head, 4);
    save.data.newUser = 0;
    Invoke("Life/Dressing", "OpenDressUpWindow");
    Steps(60);
    Tap("Life/Dressing/Room/Things/Lower/Thing4");
    Invoke("Life/Dressing", "CloseDressUpWindow");
    EXPECT_TRUE(hat->hasPicture());
    EXPECT_EQ(hat->spriteName(), "head_4_1");

    const Vec3 from = hamster.object().localPosition();
    hamster.ChangeMotion(CatManager::MotionType::Walk);
    Steps(40);
    EXPECT_NE(hamster.object().localPosition(), from);
    // Only the beginning is compared, because the end of the name changes with the steps of the
    // walk.
    EXPECT_TRUE(hamster.catSprite->spriteName().starts_with("runner_1_"));

    const int strokes = CatManager::StrokeNum;   // it is no cat, but it refreshes the player's
    // From zero, so that whatever is there after the touch was added by it.
    save.data.trainingStaminaTimer = 0;
    hamster.ChangeMotion(CatManager::MotionType::Look);
    hamster.TouchEventDown();
    EXPECT_GE(save.data.trainingStaminaTimer, 1);
    EXPECT_EQ(CatManager::StrokeNum, strokes);
}
