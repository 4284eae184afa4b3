// The levels of the home and of the stars.
#include "Game.h"

#include "app/MessageWindow.h"
#include "data/SaveData.h"
#include "engine/Label.h"
#include "net/DiamondShop.h"
#include "town/CityLevelUpManager.h"
#include "town/LevelUpManager.h"

TEST(Levels, ExperienceRaisesTheHome) {
    LoadScene("Start");
    LoadScene("Cage");
    auto& levels = Get<CityLevelUpManager>("/Home level");
    PlayerRecord& player = SaveData::instance->data;
    const auto& table = SaveData::instance->userLevelList;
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
        const int level = SaveData::instance->GetLevel().currentLevel->id;
        levels.AddExp(one.exp, 0.4f);
        const bool risen = SaveData::instance->GetLevel().currentLevel->id != level;
        EXPECT_EQ(player.trainingExp, one.after);
        EXPECT_EQ(player.diamondPoint, risen ? 5 : 0);
        EXPECT_EQ(player.chancePoint, risen ? 5 : 2) << "before the window opens: who called stores it now";
        EXPECT_FALSE(levels.GetWindowActive());
        Steps(60);
        EXPECT_EQ(levels.GetWindowActive(), risen);
        if (!one.text.empty()) {
            EXPECT_EQ(levels.text->text(), one.text);
        }
        if (risen) {
            EXPECT_EQ(levels.extensionLimit->activeInHierarchy(), one.more);
            levels.messageWindow->Close();
            Steps(60);
        }
    }
}
