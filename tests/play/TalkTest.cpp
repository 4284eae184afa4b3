// The story between the stages.
#include "Stage.h"

#include "app/MessageWindow.h"
#include "data/LocalizationCustom.h"
#include "data/SaveData.h"
#include "engine/Collider.h"
#include "engine/Files.h"
#include "engine/Label.h"
#include "engine/Sprite.h"
#include "engine/Text.h"
#include "play/Score.h"
#include "play/StageResult.h"
#include "play/TalkEvent.h"
#include "puzzle/BlockManager.h"
#include "room/CityTutorial.h"
#include "stage/StageData.h"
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

// The hunt goes on before the goals are told and before the result is shown; each is told once.
TEST(Talk, IsPartOfTheWay) {
    LoadScene("Start");
    StageData::Load();
    CityTutorial::Guides = true;
    SaveData::instance->data.stageStars.assign(19, 1);
    const auto play = [] {
        LoadScene("Stage");
        Steps(60);
        Invoke("ReadyWindow", "Play");
        Steps(30);
        return Find("/Talk").active();
    };
    ASSERT_TRUE(play());
    EXPECT_FALSE(Find("/Goals/Frame").active());
    for (int line = 0; line < 3; line++) {
        EXPECT_TRUE(Find("/Talk").active()) << line;
        Tap({240, 300});                                    // anywhere
        Steps(40);
    }
    EXPECT_FALSE(Find("/Talk").active());
    EXPECT_TRUE(Find("/Goals/Frame").active());

    EXPECT_FALSE(play()) << "the stage is tried again";
    auto& stage = Get<StageModeManager>("/StageModeManager");
    Steps(180);
    Get<Score>("Score").currentValue = 200000;
    stage.restTouch(0);
    stage.forcing = true;
    WaitUntil([&] { return stage.resultFlag || stage.CheckClear(); }, "the clear");
    WaitUntilShown("/Talk");
    EXPECT_EQ(SaveData::instance->data.stageStars.size(), 20u) << "it is won already";
    Steps(600);
    EXPECT_FALSE(Find("/Result/Card").activeInHierarchy()) << "its stars wait until the story is read";
    EXPECT_FALSE(stage.result->ended());
    Press(Key::Back);                                      // enough of it
    Steps(30);
    EXPECT_FALSE(Find("/Talk").active());
    EXPECT_TRUE(Find("/Result/Card").activeInHierarchy());
}

TEST(Talk, LetsASecondTapOnSkipPressNothingBehind) {
    LoadScene("Start");
    StageData::Load();
    CityTutorial::Guides = true;
    SaveData::instance->data.stageStars.assign(39, 1);
    LoadScene("Stage");
    Steps(60);
    Invoke("ReadyWindow", "Play");
    Steps(60);
    const Vec2 skip = Picking::ToScreen(Find("/Talk/Skip/Ok"));
    for (int taps = 0; taps < 2; taps++) {
        Tap(skip);
        Steps(8);
    }
    Steps(60);
    EXPECT_FALSE(Find("/Talk").active());
    EXPECT_FALSE(Get<MessageWindow>("/Bar/Shuffle question").openFlag());
    EXPECT_TRUE(Find("/Goals/Frame").active());
}

TEST(Talk, HasWordsForEachLineAndALineForAllWords) {
    LoadScene("Start");
    int lines = 0, written = 0;
    for (const auto& talk : TalkEvent::eventDatas()) {
        for (const std::string& key : talk.talks) {
            lines++;
            EXPECT_TRUE(LocalizationCustom::Exists(key)) << key;
        }
    }
    for (const std::string& row : Split(*Files::Read(Files::contentFolder() + "/texts.csv"), "\n")) {
        written += row.starts_with("story ");
    }
    EXPECT_EQ(lines, written);
    EXPECT_GT(lines, 0);
}
