// Events that rank their players, and the rankings of all.
#include "Trials.h"
#include "room/Home.h"

#include "app/MessageWindow.h"
#include "data/LocalizationCustom.h"
#include "data/SaveData.h"
#include "engine/Label.h"
#include "engine/RecycledRows.h"
#include "event/EventRankingWindow.h"
#include "event/EventRankings.h"
#include "event/RankingManager.h"
#include "net/Deal.h"
#include "net/URL.h"
#include "play/StageModeManager.h"
#include "puzzle/BlockManager.h"
#include "town/LevelUpManager.h"

namespace {
// Only the fields that decide whether an event runs are filled. isTtlStart sits on the reply
// itself and not on the bean, and it is 1 unless a test asks for an event that hasn't opened. A
// default EventInformation, as in the Race case below, has no bean at all.
EventInformation Reply(int id, int active, int type, int open = 1) {
    EventInformation reply;
    reply.eventInfoBean = EventInfoDto{};
    reply.eventInfoBean->eventId = id;
    reply.eventInfoBean->activeFlag = active;
    reply.eventInfoBean->rankingType02 = type;
    reply.isTtlStart = open;
    return reply;
}
}

TEST(Events, RunOnlyWhenTheServerSaysSo) {
    LoadScene("Start");
    // The same number is read differently by each kind: type 1 is refused for a weekly board but
    // runs for a stage event, and a battle takes 3000. To run and to be playable are two things,
    // for an event that isn't open yet is taken and can't be played.
    const struct {
        const char* what;
        EventKind kind;
        EventInformation reply;
        bool runs, playable;
    } cases[] = {{"a weekly board", EventKind::Weekly, Reply(7, 1, 0), true, true},
                 {"not yet open", EventKind::Weekly, Reply(7, 1, 2, 0), true, false},
                 {"over", EventKind::Weekly, Reply(7, 0, 0), false, false},
                 {"a kind of a newer game", EventKind::Weekly, Reply(7, 1, 1), false, false},
                 {"a map of stages", EventKind::Stage, Reply(7, 1, 1), true, true},
                 {"a rival of 3000 points", EventKind::Battle, Reply(7, 1, 3000), true, true},
                 {"no event in it", EventKind::Race, {}, false, false}};
    for (const auto& one : cases) {
        SCOPED_TRACE(one.what);
        EventRanking& event = EventRanking::Of(one.kind);
        EXPECT_EQ(event.Take(one.reply), one.runs);
        // A refused reply has to take back the id as well. "Over" comes after two weekly replies
        // that ran with id 7, so an id that merely stayed as it was would show here.
        EXPECT_EQ(event.EventId, one.runs ? 7 : -1);
        EXPECT_EQ(event.playable(), one.playable);
    }
}

TEST(Events, WhoseStagesCameLaterLeadToTheNewerGame) {
    LoadScene("Start");
    EventRanking& event = EventRanking::Of(EventKind::Stage);
    // Map 7 is still one that this game can play, and 8 is the first beyond it. Both go through
    // the same event, so the answer must follow the latest reply.
    for (int map : {7, 8}) {
        EventInformation reply = Reply(7, 1, 1);
        reply.eventInfoBean->rankingType03 = map;
        event.Take(reply);
        EXPECT_EQ(event.needsNewerGame(), map == 8);
    }
}

TEST(Events, NameTheirPrizesInTheLanguageThatThePlayerTurnsTo) {
    LoadScene("Start");
    EventRanking& event = EventRanking::Of(EventKind::Weekly);
    event.Take(Reply(7, 1, 0));
    // An empty reward stands for prizes that have already arrived. The same event told again in
    // the same language has to keep them; after the language has changed, Take drops them, so that
    // their names can be fetched anew.
    event.eventReward = EventReward{};
    event.Take(Reply(7, 1, 0));
    EXPECT_TRUE(event.eventReward) << "asked for once more than needed";
    LocalizationCustom::SetLanguage("Taiwan", LocalizationCustom::LocalizeType::Normal);
    event.Take(Reply(7, 1, 0));
    EXPECT_FALSE(event.eventReward);
}

TEST(Events, BoardsAreAsTheServerWantsThemOrWhole) {
    LoadScene("Start");
    // Wanted height and width, then what is made of them. 2 by 1 becomes 3 by 3, but 2 by 12 keeps
    // its height of 2 and has just its width cut to 9. With 0 and -4 the board is the whole 9 by
    // 9.
    const struct {
        int height, width, heightMade, widthMade;
    } boards[] = {{9, 9, 9, 9}, {2, 1, 3, 3}, {2, 12, 2, 9}, {0, -4, 9, 9}, {5, 7, 5, 7}};
    for (const auto& board : boards) {
        EventInformation reply = Reply(7, 1, 0);
        reply.eventInfoBean->eventState01 = board.height;
        reply.eventInfoBean->eventState02 = board.width;
        EventRanking::Of(EventKind::Weekly).Take(reply);
        // Take keeps the reply with the event, and SetEventData carries it over to the statics of
        // the block manager, so the order of the two matters.
        EventRanking::Of(EventKind::Weekly).SetEventData();
        EXPECT_EQ(BlockManager::EventStageHeight, board.heightMade);
        EXPECT_EQ(BlockManager::EventStageWidth, board.widthMade);
    }
    // Nothing in this test sets the play kind directly; it has to come from SetEventData.
    EXPECT_EQ(StageModeManager::kind(), PlayKind::Weekly);
}

TEST(Events, TheRaceRunsAtHomeAlsoForWhoComesFromAnEventsMap) {
    Home home;
    home.SignIn();
    // The kind of the last play is still set when the home loads. The race must become playable in
    // spite of it.
    StageModeManager::SetKind(PlayKind::EventMap);
    LoadScene("Cage");
    WaitUntil([] { return EventRanking::Of(EventKind::Race).playable(); }, "the race");
}

TEST(Events, APlayedScoreArrivesHoweverBadTheNet) {
    Home home;
    home.SignIn();
    const std::string path = "/battle_r/insertUserScore";
    home.server.Disturb(path, {.status = 500});
    RaceRankingManager::SaveUserEventData(15);
    WaitUntil([&] { return home.server.requests(path).size() == 1; }, "the first try");
    // The request has been seen by the server, but the game needs some steps more to learn that it
    // failed. Only then does the open deal prove that the score was kept.
    Steps(30);
    EXPECT_NE(DealBase::Open(), "");
    const std::size_t before = home.server.requests(path).size();              // the home asks again, too
    home.server.Mend();
    DealBase::AskAgain();
    DealBase::AskAgain();                              // it is on its way already
    WaitUntil([] { return DealBase::Open().empty(); }, "the score's arrival");
    auto tries = home.server.requests(path);
    // Two calls of AskAgain make one request: the second finds the first still under way. The
    // count starts from what was there before Mend, since the number of earlier tries isn't fixed.
    ASSERT_EQ(tries.size(), before + 1);
    for (auto& one : tries) {
        EXPECT_EQ(one["user_value01"], "15");
        EXPECT_EQ(one["question"], tries[0]["question"]) << "by which the server knows it again";
    }
}

TEST(Events, EachScoreThatWasPlayedWithoutTheNetCounts) {
    using Velmora::Scenic::WWW::Json::URL;
    Home home;
    home.SignIn();
    URL::hosts("http://127.0.0.1:1");                  // nobody is there
    // Both scores are alike in kind and points. They must be kept as two deals, for a store that
    // took equal ones for the same would lose a game.
    for (int game = 0; game < 2; game++) {
        EventRanking::Of(EventKind::Guild).Send(20, true);
        Steps(30);
    }
    // The tries so far went to the other address, so this server counts just what arrives from
    // here on: one request for each game.
    URL::hosts(home.server.address());
    DealBase::AskAgain();
    WaitUntil([] { return DealBase::Open().empty(); }, "the scores' arrival");
    EXPECT_EQ(home.server.requests("/guild_2/sendScore").size(), 2u);
}

TEST(Events, AHandShowsWhatANewLevelHasOpenedUntilItIsLookedAt) {
    Home home;
    home.SignIn();
    Trials::Stars(28, 3);
    SaveData::instance->data.level = 8;
    SaveData::instance->LoadLevel();
    LoadScene("Stage");
    // The level is gained in the stage and the hand is looked for on the map, so what was opened
    // must outlast the change of scenes. The map event beside it has no hand, which shows that the
    // hand belongs to the one event.
    Get<LevelUpManager>("/News/Level").LevelUp();
    LoadScene("StageSelect000");
    const SceneObject& hand = Find("Events/Buttons/Events/Weekly/Finger");
    WaitUntil([&] { return hand.active(); }, "the hand");
    EXPECT_FALSE(Find("Events/Buttons/Events/Map/Finger").active());
    Get<EventRankingWindow>("Events/Weekly event").OpenEvent();
    Steps(60);
    EXPECT_FALSE(hand.active());
}

TEST(Events, WhoComesBackFromOneSeesItsWindowWhichTheBackKeyCloses) {
    Home home;
    home.SignIn();
    SaveData::instance->data.newUser = 0;
    SaveData::instance->data.cageStartFlag = true;
    // With the window about hearts open, the event's window has to stay shut, yet startOpen is
    // used up in both rounds. Otherwise the window would come up later, unasked.
    for (const bool noHearts : {true, false}) {
        EventRanking::startOpen = EventKind::Weekly;
        LoadScene("StageSelect000");
        auto& empty = Get<MessageWindow>("NoLifeWindow");
        empty.openFlag(noHearts);
        WaitUntil([] { return !EventRanking::startOpen; }, "the event");
        Steps(60);
        EXPECT_NE(Find("Weekly event/Frame").active(), noHearts);
        empty.CloseWhenOpened();
    }
    // The event's window is still open from the second round, so now there are two windows for the
    // back key to close.
    Get<MessageWindow>("NoLifeWindow").openFlag(true);
    Steps(60);
    for (const bool above : {true, false}) {               // what stands above it goes first
        Press(Key::Back);
        Steps(90);
        EXPECT_FALSE(Get<MessageWindow>("NoLifeWindow").openFlag());
        EXPECT_EQ(Find("Weekly event/Frame").active(), above);
    }
    // Both presses were used up by windows, so neither of them may leave the map.
    EXPECT_EQ(World::activeScene(), "StageSelect000");

    EventRanking::startOpen = EventKind::Weekly;       // who goes home doesn't want it later
    LoadScene("Cage");
    EXPECT_FALSE(EventRanking::startOpen);
    LoadScene("StageSelect000");
    EventRanking::startOpen = EventKind::Race;         // that one is at home
    Press(Key::Back);
    WaitForScene("Cage");
    WaitUntil([] { return !EventRanking::startOpen; }, "the race");
    Steps(60);
    EXPECT_TRUE(Find("Rankings/Race/Frame").active());
    Press(Key::Back);
    Steps(90);
    EXPECT_FALSE(Find("Rankings/Race/Frame").active());
    EXPECT_EQ(World::activeScene(), "Cage");
}

TEST(Rankings, LieBehindTheStarsOfTheMap) {
    LoadScene("Start");
    LoadScene("StageSelect000");
    Steps(60);
    // The way to the rankings is gone twice, because it has two ways back: the close button first,
    // then the back key.
    Tap("Stars/Number");
    WaitForScene("Ranking");
    Steps(60);
    EXPECT_TRUE(Get<MessageWindow>("/Ranking").openFlag());
    Tap("Ranking/Frame/Close");
    WaitForScene("StageSelect000");
    Steps(60);
    Tap("Stars/Number");
    WaitForScene("Ranking");
    Steps(90);
    Press(Key::Back);
    WaitForScene("StageSelect000");
}

TEST(Ranking, OfTodayIsAskedForAnewAfterMidnight) {
    Home home;
    home.SignIn();
    HoldClock(DateTime(2024, 5, 1, 23, 55));
    // The steps lead to 23:55, 23:58 and 00:01, and the counts add up. The second opening shows
    // the list that is there already; the third is on a new day and asks again.
    for (const auto& [minutes, asked] : {std::pair(0, 1), {3, 1}, {3, 2}}) {
        Forward(TimeSpan::Minutes(minutes));
        Get<RankingManager>("Rankings/World").OpenRanking();
        Steps(30);
        EXPECT_EQ(int(home.server.requests("/battle/loadRankingList").size()), asked) << Clock::Now().Text();
    }
}

TEST(Rankings, ShowEachPlayerInHisRowHoweverFarOneScrolls) {
    Home home;
    home.SignIn();
    Get<RankingManager>("Rankings/World").OpenRanking();
    Steps(90);
    Tap("World/Frame/Content/Before");                 // of all days: today's is short after midnight
    Steps(60);
    auto& rows = Get<RecycledRows>("Rankings/World/Frame/Content/List");
    // Rows are reused while scrolling, so their order in rows() says nothing about their order on
    // the screen. Sorting by the negated height puts the topmost first.
    const auto inOrder = [&rows] {
        std::map<float, int> places;                   // by height
        for (const auto& row : rows.rows()) {
            const Label& place = *row->Find("Place")->GetComponent<Label>();
            places[-row->localPosition().y] = std::atoi(place.text().c_str());
        }
        // topIndex counts from 0 and places from 1: with 12 rows scrolled away, the first row in
        // sight must say 13.
        int expected = rows.topIndex();
        for (const auto& [y, place] : places) {
            EXPECT_EQ(place, ++expected);
        }
        // Two rows at the same height would share one entry of the map, so a count of 20 also
        // proves that none covers another.
        return int(places.size());
    };
    EXPECT_EQ(inOrder(), 20);
    for (int i = 0; i < 12; i++) {
        Drag({200, 250}, {200, 620}, 8);
    }
    Steps(60);
    // More than ten rows have gone by, so the check that follows sees rows that were filled again.
    EXPECT_GT(rows.topIndex(), 10);
    EXPECT_EQ(inOrder(), 20);

    // A list that comes late doesn't take the place of the one that is wanted now.
    home.server.Disturb("/battle/loadUserRank2", {.delay = 0.3f});
    Tap("World/Frame/Content/Tabs/Star");
    Tap("World/Frame/Content/Tabs/World");
    Steps(60);
    // The tab begins afresh: with today's list, though that of all days was chosen before, and at
    // its top, though it had been scrolled.
    EXPECT_EQ(Get<Label>("World/Frame/Content/Date").text(), "Today");
    EXPECT_EQ(rows.topIndex(), 0);
    EXPECT_EQ(inOrder(), 20);
}
