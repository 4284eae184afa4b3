// Cats that dream of a kitten: they come with an older player's state.
#include "Home.h"

#include "app/MessageWindow.h"
#include "data/SaveData.h"
#include "room/CageWindowManager.h"

TEST(Sweethearts, SleepUntilTheyAreWokenAndStayTheirPlayers) {
    Home home(3);
    SaveData& save = *SaveData::instance;
    save.Rebuild([&] {
        for (const int cat : {2, 3}) {
            save.oRMAccess->UpdateRestTime(ORMAccess::CategoryType::Cat, cat, 0, 3 * 3600, UserItemUse::Coupling);
        }
    });
    const auto room = [&](int cat) { return UserItemUse(save.oRMAccess->Find<CatRow>(cat)->room); };
    CageWindowManager::OpenAnimalSelectWindow();
    Steps(60);
    Tap("Cats/Frame/Content/Cards/Grid/Cat2");
    Steps(60);
    EXPECT_TRUE(Get<MessageWindow>("Sweethearts").openFlag());
    EXPECT_EQ(room(2), UserItemUse::Coupling);
    EXPECT_EQ(Show("Sweethearts/Frame/Content/Time/Text", "text"), "02:59:58");
    EXPECT_FALSE(Find("Sweethearts/Frame/Content/Wake up").active());
    save.InitTimeAway(3 * 3600);
    Steps(5);
    EXPECT_EQ(room(3), UserItemUse::CouplingEnd);
    Tap("Sweethearts/Frame/Content/Wake up");
    Steps(60);
    EXPECT_EQ(room(2), UserItemUse::Get);
    EXPECT_EQ(room(3), UserItemUse::Get);
    EXPECT_EQ(save.oRMAccess->List<CatRow>().size(), 4u);                // with their kitten
}
