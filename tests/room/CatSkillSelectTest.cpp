// Who comes along to the stages.
#include "Game.h"

#include "app/MessageWindow.h"
#include "data/SaveData.h"
#include "engine/Preferences.h"
#include "room/CatManager.h"
#include "room/CatSkillSelectWindow.h"

namespace {
// The entries below this path are named after the cat's id and identityNo, as in Cat3_5.
const char* kList = "Cat skills/Frame/Content/Cats/Grid/";
}

TEST(SkillCat, LearnsForCoinsAndComesAlong) {
    LoadScene("Start");
    SaveData& save = *SaveData::instance;
    // A star in each of twelve stages is enough for a cat to come along. The end of the test shows
    // that nine are not.
    save.data.stageStars.assign(12, 1);
    for (const int cat : {2, 3, 4}) {
        // Cats 2 and 3 have full love, while cat 4 is kept short of it and so must be missing from
        // the list.
        save.oRMAccess->Insert(CatRow{.id = cat, .identityNo = 5, .room = 0, .love = cat == 4 ? 99 : CatManager::fullLove});
    }
    save.LoadUserCat();
    LoadScene("StageSelect000");
    ASSERT_TRUE(CatSkillSelectWindow::UseCat);
    EXPECT_EQ(CatSkillSelectWindow::UseCat->id, 2);         // none knows its skill: the first
    Get<CatSkillSelectWindow>("Cat skills").Open();
    Steps(60);
    EXPECT_THROW(Find(kList + std::string("Cat4_5")), DriverError);     // not fully
    const int price = save.GetMstCat(3)->skill_value;
    // One coin too few, then exactly the price: the first try changes neither coins nor skill nor
    // companion, the second leaves 0 coins and makes cat 3 the companion.
    for (const int coins : {price - 1, price}) {
        save.data.coinNum = coins;
        Tap(kList + std::string("Cat3_5"));
        Steps(60);
        Tap("Cat skills/Learn/Frame/Content/Yes");
        Steps(60);
        const bool learned = coins == price;
        EXPECT_EQ(save.data.coinNum, learned ? 0 : coins);
        EXPECT_EQ(save.oRMAccess->Find<CatRow>(3, 5)->skillUnlocked, learned);
        EXPECT_EQ(CatSkillSelectWindow::UseCat->id, learned ? 3 : 2);
        if (!learned) {
            // The notice about missing coins is closed so that the next round can tap the list
            // again.
            Tap("BuyWindow/Not enough/Frame/Close");
            Steps(60);
        }
    }
    // Loading the scene anew must keep the choice, and not go back to cat 2 as the first.
    LoadScene("StageSelect000");
    EXPECT_EQ(CatSkillSelectWindow::UseCat->id, 3);
    EXPECT_TRUE(CatSkillSelectWindow::UseCat->skillUnlocked);
    save.data.stageStars.assign(9, 1);
    LoadScene("StageSelect000");
    EXPECT_FALSE(CatSkillSelectWindow::UseCat);
}
