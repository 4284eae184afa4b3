// What the server has to say to the player.
#include "App.h"

#include "app/InformationDialog.h"
#include "engine/Device.h"
#include "engine/Preferences.h"

namespace {
struct Notices : App {
    // One notice, whatever it is asked for.
    void Say(const std::string& changes) {
        server.Answer("/user/loadIncentiveFlgResource",
                      R"({"incentive_list": [{"activeFlg": 1, "intervalType": -1, "title": "A notice", "message": "Hello",
                          "textOk": "Fine", "textNg": "No", )" + changes + "}]}");
    }
    // Starts anew, and tells whether it is shown.
    static bool IsShown() {
        StartToTitle();
        Steps(60);
        return Find("Notice/Frame").active();
    }
    std::string Asked() const {
        std::string occasions;
        for (const auto& request : server.requests("/user/loadIncentiveFlgResource")) {
            occasions += request["disp_type"];
        }
        return occasions;
    }
};
}

TEST_F(Notices, GoToThoseForWhomTheyAre) {
    const struct {
        const char* notice;
        bool shown;
        const char* asked;                       // for which occasions
    } cases[] = {
        {R"("dispType": 3, "intervalType": 110)", true, "3"},  {R"("dispType": 3, "intervalType": 109)", false, "34"},
        {R"("dispType": 4, "intervalType": 110)", true, "3"},  {R"("dispType": 4, "intervalType": 109)", false, "30"},
        {R"("dispType": 0, "intervalType": 1)", false, "3"},   {R"("dispType": 0, "intervalType": 0)", false, "3"},
        {R"("dispType": 0, "activeFlg": 0)", false, "3"},      {R"("dispType": 0, "textOk": "", "textNg": "")", false, "3"},
        {R"("dispType": 0, "intervalVolume": 1000)", false, "3"},
        {R"("dispType": 5, "intervalType": 0)", true, "3"},
    };
    std::string before;
    for (const auto& [notice, shown, asked] : cases) {
        Say(notice);
        EXPECT_EQ(IsShown(), shown) << notice;
        EXPECT_EQ(Asked(), before + asked) << notice;
        before = Asked();
    }
}

TEST_F(Notices, GiveTheirPresentOnce) {
    for (const int id : {2, 12}) {               // the record has no digit for the second one
        SCOPED_TRACE(id);
        Say(R"("dispType": 0, "isOneTimeOnly": -1, "incentiveType": 21, "incentiveVolume": 5,
               "url": "file:///etc/passwd", "id": )" + std::to_string(id));
        ASSERT_TRUE(IsShown());
        EXPECT_TRUE(Find("Notice/Frame/Content/Present").active());
        const int diamonds = Player().data.diamondPoint;
        Tap("Notice/Frame/Content/Yes");
        EXPECT_FALSE(IsShown());                 // nor after the process was killed
        EXPECT_EQ(Player().data.diamondPoint, diamonds + 5);
        EXPECT_EQ(Player().data.incentiveParam, 10);
        EXPECT_TRUE(TestDevice::Current().links.empty());
    }
}

TEST_F(Notices, AreAlsoReadWithTheBackKeyWhereTheyOnlyTellSomething) {
    Say(R"("dispType": 0, "isOneTimeOnly": -1, "incentiveType": 21, "incentiveVolume": 5, "textNg": "", "id": 2)");
    ASSERT_TRUE(IsShown());
    const int diamonds = Player().data.diamondPoint;
    Press(Key::Back);
    Steps(60);
    EXPECT_EQ(World::activeScene(), "Title");
    EXPECT_FALSE(IsShown());
    EXPECT_EQ(Player().data.diamondPoint, diamonds + 5);
}

// The process ends at the tap: the present and that it was taken are both stored, or neither is.
TEST_F(Notices, LoseNoPresentWhenTheGameIsKilled) {
    Say(R"("dispType": 0, "isOneTimeOnly": -1, "incentiveType": 21, "incentiveVolume": 5, "id": 12)");
    Start();
    const int diamonds = Player().data.diamondPoint;
    for (int statement = 1; statement < 40; statement += 3) {
        World::Clear();
        PlayAndKillAt(statement, [](const auto& ready) {
            ASSERT_TRUE(IsShown());
            ready();
            Tap("Notice/Frame/Content/Yes");
        });
        Preferences::Reload();
        const bool again = IsShown();
        ASSERT_EQ(Player().data.diamondPoint, diamonds + (again ? 0 : 5)) << statement;
        if (!again) {
            return;
        }
    }
    ADD_FAILURE() << "it was never given";
}

TEST_F(Notices, StopWhenTheyWereDeclinedFiveTimes) {
    Say(R"("dispType": 0, "id": 3, "isOneTimeOnly": -1)");
    for (int i = 0; i < 5; i++) {
        ASSERT_TRUE(IsShown()) << i;
        Tap("Notice/Frame/Content/No");
        Steps(30);
    }
    EXPECT_FALSE(IsShown());
}

TEST_F(Notices, NewsCanBePutOff) {
    Say(R"("dispType": 4, "intervalType": 110, "incentiveType": 21, "incentiveVolume": 5)");
    ASSERT_TRUE(IsShown());
    EXPECT_FALSE(Find("Notice/Frame/Content/Present").active()) << "nobody could take it";
    Tap("Notice/Frame/Content/Later");
    Tap("Notice/Frame/Close");
    Steps(30);
    EXPECT_FALSE(Find("Notice/Frame").active());
    EXPECT_EQ(InformationDialog::NewsLaterDay(), 4);
    EXPECT_FALSE(IsShown());
}
