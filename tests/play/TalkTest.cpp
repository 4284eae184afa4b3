// The story between the stages.
#include "Stage.h"

#include "data/LocalizationCustom.h"
#include "engine/Label.h"
#include "engine/Sprite.h"
#include "play/TalkEvent.h"
#include "puzzle/BlockManager.h"
#include "stage/WorldManager.h"

TEST(Talk, GoesOnLineByLineAndEndsOnce) {
    Stage stage({.touchTotal = 9, .scoreTotal = 1000000});
    auto& talk = Get<TalkEvent>("Talk");
    int ends = 0;
    const auto open = [&](int stageNo, bool won) {
        StageModeManager::SetKind(PlayKind::Map);
        WorldManager::SetStageNumber(stageNo);
        talk.finishCallMethods.push_back([&ends] { ends++; });
        talk.Open(won);
    };
    open(20, true);
    EXPECT_TRUE(talk.object().active());
    EXPECT_FALSE(stage.board.enabled()) << "the board is off meanwhile";
    Steps(40);
    Tap("Talk/Lines/Line/Ok");
    EXPECT_EQ(ends, 1);
    EXPECT_FALSE(talk.object().active());
    EXPECT_TRUE(stage.board.enabled());
    open(101, true);                                       // nobody says anything then
    EXPECT_EQ(ends, 2);

    open(500, false);
    for (int line = 0; line < 19; line++) {
        Steps(30);
        Invoke("Talk", "Next");
    }
    Steps(60);
    EXPECT_NEAR(talk.column->localPosition().y, 16 * 120, 1) << "the last four lines are seen";
    Invoke("Talk", "Next");
    EXPECT_EQ(ends, 3);
}

TEST(Talk, HasWordsForEachLine) {
    LoadScene("Start");
    EXPECT_EQ(TalkEvent::eventDatas().size(), 55u);
    int lines = 0;
    for (const auto& talk : TalkEvent::eventDatas()) {
        for (const std::string& key : talk.talks) {
            lines++;
            EXPECT_TRUE(LocalizationCustom::Exists(key)) << key;
        }
    }
    EXPECT_EQ(lines, 141);
}
