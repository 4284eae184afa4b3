// What the gear leads to: settings, names and help.
#include "social/Neighbourhood.h"

#include "app/MessageWindow.h"
#include "app/Setting.h"
#include "data/SaveData.h"
#include "engine/Label.h"
#include "engine/Preferences.h"
#include "engine/TextInput.h"
#include "event/EventRankings.h"
#include "net/ResourcesBytesLoader.h"
#include "room/HelpManager.h"
#include "room/NameInputWindow.h"
#include "stage/ReadyWindow.h"

namespace {
void OpenFromMenu(const std::string& sign) {
    Tap("Menu/Place/Gear");
    Steps(30);
    Tap("Signs/" + sign);
    Steps(40);
}
}

TEST(Settings, HoldAtOnceAndAllTextsFollowTheLanguage) {
    Home home;
    const SaveData::Data& player = SaveData::instance->data;
    OpenFromMenu("Settings");
    Tap("Settings/Frame/Content/Sound/Mute music");
    EXPECT_TRUE(player.muteFlag);
    Tap("Settings/Frame/Content/Notifications/Flowers/Switch");
    EXPECT_FALSE(SaveData::instance->GetHarvestNotification(SaveData::HarvestNotificationType::Planter));
    Tap("Settings/Frame/Content/Home");
    EXPECT_TRUE(SaveData::instance->GetHarvestNotification(SaveData::HarvestNotificationType::StageClearAfterCage));

    const auto shown = [] {                      // a text, a button and a title, all behind the open window or on it
        return Show("Settings/Frame/Ribbon/Title", "text") + "|" + Show("Settings/Frame/Content/Tell", "text") + "|" +
               Show("Footer/Puzzle/Label", "text");
    };
    Tap("Settings/Frame/Content/Japanese");
    Steps(2);
    const std::string japanese = shown();
    Tap("Settings/Frame/Content/English");
    Steps(2);
    EXPECT_EQ(shown(), "Settings|Tell me when …|Puzzle");
    EXPECT_NE(japanese.find("パズル"), std::string::npos);
    Tap("Settings/Frame/Content/Buttons");       // now for the buttons alone
    Tap("Settings/Frame/Content/Japanese");
    Steps(2);
    EXPECT_EQ(shown(), "Settings|Tell me when …|パズル");
}

// What the server has said, and what code has written, is said anew once the player has chosen.
TEST(Settings, ALanguageReachesAllWindowsOfTheHome) {
    Neighbourhood home;
    WaitUntil([] { return EventRanking::Of(EventKind::Race).playable(); }, "the race");
    const Link<SceneObject> room = Find("Room");
    OpenFromMenu("Settings");
    Tap("Settings/Frame/Content/Chinese");
    Steps(60);
    Tap("Settings/Frame/Content/Taiwan");
    Steps(120);
    EXPECT_TRUE(room) << "the player still chooses";
    Tap("Settings/Frame/Close");
    Steps(300);
    EXPECT_FALSE(room);
    EXPECT_EQ(home.server.requests("/battle_r/loadEventInfo").back().language, "zh-TW");
    const Link<SceneObject> stays = Find("Room");
    Steps(300);
    EXPECT_TRUE(stays);
}

TEST(Names, FromTheDiceCanBeReadByEverybody) {
    for (int i = 0; i < 5000; i++) {
        ASSERT_NE(NameInputWindow::GetRandomName(false), "love hotel");
    }
}

TEST(Names, AreTakenAsTheirKindAllows) {
    Home home;
    SaveData& save = *SaveData::instance;
    const struct {
        const char *written, *home, *cat;        // "-": it stays as it was
    } cases[] = {{"Loft", "Loft", "Loft"}, {"", "-", ""}, {" 　 ", "-", " 　 "}, {"a&b_c", "abc", "abc"}, {"もふもふ", "もふもふ", "もふもふ"},
                 {"12345678901234567890", "12345678901234", "12345678901234"}};
    auto& window = Get<NameInputWindow>("Name window");
    auto& input = Get<TextInput>("Name window/Frame/Content/Board");
    const auto name = [&](const std::string& written) {
        Steps(40);
        input.value("");
        Tap("Name window/Frame/Content/Board");
        Type(written);
        Steps(2);
        Tap("Name window/Frame/Content/Save");
        Steps(40);
    };
    for (const auto& [written, ofHome, ofCat] : cases) {
        SCOPED_TRACE(written);
        save.data.userName = "Before";
        window.Open();
        name(written);
        EXPECT_EQ(save.data.userName, *ofHome == '-' ? "Before" : ofHome);
        EXPECT_EQ(Find("Name window/Frame").active(), *ofHome == '-');
        if (*ofHome == '-') {
            name("Before");
        }
        save.oRMAccess->UpdateName(ORMAccess::CategoryType::Cat, 1, 0, "Before");
        window.OpenCatName(1, 0);
        name(written);
        EXPECT_EQ(save.oRMAccess->Find<CatRow>(1)->name, ofCat);
    }
}

TEST(Help, TurnsItsPagesAndKnowsTheLastOne) {
    Home home;
    OpenFromMenu("Settings");
    Tap("Settings/Frame/Content/Tiles/Help");
    Steps(40);
    const auto page = [] { return Show("Help/Frame/Content/Pager/Number", "text"); };
    EXPECT_EQ(page(), "1/8");
    EXPECT_FALSE(Find("Help/Frame/Content/Pager/Back").active());
    Drag({340, 400}, {140, 400}, 10);
    EXPECT_EQ(page(), "2/8");
    for (int i = 0; i < 6; i++) {
        Tap("Help/Frame/Content/Pager/Next");
    }
    EXPECT_EQ(page(), "8/8");
    EXPECT_FALSE(Find("Help/Frame/Content/Pager/Next").active());
    Steps(30);
    Tap("Help/Frame/Content/Pager/Got it");
    Steps(40);
    EXPECT_FALSE(Find("Help/Frame").active());
    EXPECT_EQ(Preferences::GetInt("HelpFlagKey"), 1);
}

TEST(Help, OfAStageHasAPictureAndAWordForEachBlock) {
    LoadScene("Start");
    SaveData::instance->data.stageStars.assign(99, 1);
    LoadScene("Stage");
    Steps(60);
    Get<ReadyWindow>("ReadyWindow").Play();
    HelpManager& help = Get<HelpManager>("/Help");
    help.OpenHelp();
    const auto number = [&help] { return help.pageIndexLabel->text(); };
    EXPECT_EQ(number(), "1/17");
    for (std::string before; before != number(); help.NextPaper()) {
        before = number();
        EXPECT_TRUE(help.page->object().active()) << before;
        EXPECT_NE(help.subject->text(), "") << before;
    }
    EXPECT_EQ(number(), "17/17");
}

TEST(Help, OfAStageIsMarkedUntilItWasReadAndClosesWithTheBackKey) {
    LoadScene("Start");
    SaveData::instance->data.stageStars.assign(20, 1);
    LoadScene("Stage");
    Steps(60);
    Tap("Play");
    Steps(60);
    Press(Key::Back);                            // the page about ribbons
    Steps(240);
    Press(Key::Back);                            // pauses
    Steps(40);
    EXPECT_TRUE(Find("Menu/Frame/Content/Help/New").active());
    Tap("Menu/Frame/Content/Help");
    Steps(40);
    EXPECT_EQ(Show("Help/Frame/Content/Pager/Number", "text"), "1/4") << "of blocks that the player has met";
    EXPECT_FALSE(Find("Menu/Frame/Content/Help/New").active());
    Press(Key::Back);
    Steps(40);
    EXPECT_FALSE(Find("Help/Frame").active());
    EXPECT_TRUE(Find("Menu/Frame").active());
}
