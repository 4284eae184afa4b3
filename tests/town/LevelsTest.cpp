// The levels of the home and of the stars.
#include "Game.h"

#include "app/MessageWindow.h"
#include "app/SceneManager2.h"
#include "data/SaveData.h"
#include "engine/Label.h"
#include "engine/Sprite.h"
#include "net/DiamondShop.h"
#include "town/CityLevelUpManager.h"
#include "town/LevelUpManager.h"

// Raises the home's level through AddExp and checks the two halves of a rise: points change in the
// player's record during the call, while the window follows some steps later. If the player leaves
// in between, the news waits for the next visit, even across a restart, and is gone once Ok was
// tapped. The last test climbs the whole level table and checks the pictures in the window. All of
// them work on SaveData::instance, and AddExp leaves storing to its caller.
TEST(Levels, ExperienceRaisesTheHome) {
    LoadScene("Start");
    LoadScene("Cage");
    auto& levels = Get<CityLevelUpManager>("/Home level");
    PlayerRecord& player = SaveData::instance->data;
    const auto& table = SaveData::instance->userLevelList;
    // The exp in the table is a total, not a step: table[1].exp is where the second level begins.
    // The last entry is also the cap, so last - 1 plus 50 ends at last.
    const int second = table[1].exp, third = table[2].exp, last = table.back().exp;
    const struct {
        int before, exp, after;
        std::string text;                                  // on the house; "": no new level
        bool more;                                         // may be placed
    } cases[] = {{0, second - 1, second - 1, "", false},
                 {second - 1, 1, second, "2", false},
                 {0, third, third, "3", true},             // two levels at once, and room for more
                 {last - 1, 50, last, "", true},
                 {last, 50, last, "", false}};
    for (const auto& one : cases) {
        SCOPED_TRACE(one.before + one.exp);
        player.trainingExp = one.before;
        player.diamondPoint = 0;
        player.chancePoint = 2;
        // Read between setting trainingExp and AddExp, as the level follows from the total.
        const int level = SaveData::instance->GetLevel().currentLevel->id;
        levels.AddExp(one.exp, 0.4f);
        const bool risen = SaveData::instance->GetLevel().currentLevel->id != level;
        EXPECT_EQ(player.trainingExp, one.after);
        // The third case gains two levels in one call and still brings 5 diamonds, not 10.
        EXPECT_EQ(player.diamondPoint, risen ? 5 : 0);
        EXPECT_EQ(player.chancePoint, risen ? 5 : 2) << "before the window opens: who called stores it now";
        EXPECT_FALSE(levels.GetWindowActive());
        Steps(60);
        EXPECT_EQ(levels.GetWindowActive(), risen);
        // The fourth case rises too, but leaves the text empty, so the number of the last level
        // isn't compared.
        if (!one.text.empty()) {
            EXPECT_EQ(levels.text->text(), one.text);
        }
        if (risen) {
            EXPECT_EQ(levels.extensionLimit->activeInHierarchy(), one.more);
            // Closed before the next case, which expects no window right after AddExp.
            levels.messageWindow->CloseWhenOpened();
            Steps(60);
        }
    }
}

namespace {
CityLevelUpManager& ComeHome() {
    SceneManager2::To("Cage");
    WaitForScene("Cage");
    WaitUntil([] { return !SceneManager2::instance->isChanging(); }, "the clear room");
    return Get<CityLevelUpManager>("/Home level");
}
}

// The player goes on before the house could say so: to a stage, or out of the game.
TEST(Levels, ANewOneIsToldAtTheNextChanceAndOnce) {
    LoadScene("Start");
    for (const bool closed : {false, true}) {
        SCOPED_TRACE(closed);
        PlayerRecord& player = SaveData::instance->data;
        const int level = closed ? 3 : 2;
        // The second round goes on from the level of the first, so only the difference to the next
        // threshold is added.
        ComeHome().AddExp(SaveData::instance->userLevelList[std::size_t(level - 1)].exp - player.trainingExp, 0.4f);
        SaveData::instance->Save();
        // Two steps are too few for the window, which the first test gives sixty.
        Steps(2);
        if (closed) {
            World::Clear();
            LoadScene("Start");
        } else {
            SceneManager2::To("Stage");
            WaitForScene("Stage");
            WaitUntil([] { return !SceneManager2::instance->isChanging(); }, "the stage");
        }
        CityLevelUpManager& levels = ComeHome();
        // Nobody called AddExp since the return: the window opens from what was remembered.
        WaitUntil([&] { return levels.GetWindowActive(); }, "the news");
        EXPECT_EQ(levels.text->text(), std::to_string(level));
        Steps(60);
        Tap("Home level/Window/Frame/Content/Ok");
        Steps(60);
        World::Clear();
        LoadScene("Start");
        CityLevelUpManager& again = ComeHome();
        // A window that must not come has to be waited for.
        Steps(90);
        EXPECT_FALSE(again.GetWindowActive());
    }
}

TEST(Levels, EachShowsWhatTheShopHasFromThenOn) {
    LoadScene("Start");
    SaveData& save = *SaveData::instance;
    const CatRow first = save.tbl_user_catList.at(0);
    // The kitten shares its mother's id; identityNo tells the two rows apart.
    save.oRMAccess->Insert(CatRow{.id = first.id, .identityNo = 1, .room = first.room, .form = 2});
    save.oRMAccess->Insert(CatRow{.id = first.id + 1, .room = first.room});
    save.LoadUserCat();
    CityLevelUpManager& levels = ComeHome();
    for (std::size_t i = 1; i < save.userLevelList.size(); i++) {
        SCOPED_TRACE(save.userLevelList[i].id);
        // Lifts the total to exactly the next threshold, one level a round.
        levels.AddExp(save.userLevelList[i].exp - save.data.trainingExp, 0);
        WaitUntil([&] { return levels.GetWindowActive(); }, "the new level");
        ASSERT_TRUE(levels.news->active());
        for (const Link<Sprite>& thing : levels.goods) {
            // A slot without goods is hidden; one that shows must have its picture.
            EXPECT_TRUE(!thing->object().active() || thing->hasPicture());
        }
        EXPECT_TRUE(levels.goods.front()->object().active());
        EXPECT_NE(levels.cats[0]->picture(), levels.cats[1]->picture());         // no twins, though a kitten looks like its mother
        Steps(40);
        levels.messageWindow->CloseWhenOpened();
        Steps(40);
    }
}
