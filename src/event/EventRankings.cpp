#include "event/EventRankings.h"

#include "data/Global.h"
#include "data/Need.h"
#include "data/SaveData.h"
#include "engine/Preferences.h"
#include "engine/Random.h"
#include "engine/Request.h"
#include "engine/Text.h"
#include "event/EventManager.h"
#include "event/RankingManager.h"
#include "net/Deal.h"
#include "net/URL.h"
#include "net/UserStatus.h"
#include "play/StageModeManager.h"
#include "room/CatManager.h"
#include "stage/Event1StageData.h"
#include "stage/StageData.h"
#include "stage/WorldManager.h"

#include <array>
#include <ranges>

using Velmora::Scenic::WWW::Json::URL;

namespace {
constexpr int kAllCount = 2, kMap = 1;
constexpr int kMostCells = 9, kLeastCells = 3, kSeconds = 60, kColors = 5, kRivalCats = 5;

using R = PlayerRecord;
using Finger = FingerPrefs::FingerType;
const EventRanking::Row kRows[] = {
    {URL::WLoadEventInfo, URL::WLoadEventUserRank, URL::WLoadEventRewards, URL::WInsertUserScore, Need::StarLevel(9), &R::weeklyEventId,
     &R::weeklyEventScore, "54", "55", "", "WeeklyEventBaloonFlagKey", Finger::WeeklyEvent},
    {URL::LoadCurrentEvent, URL::LoadEventUserRank, URL::LoadEventRewards, URL::InsertEventUserScore, Need::StarLevel(6), &R::eventId, &R::eventScore,
     "464", "", "", "EventBaloonFlagKey", Finger::NormalEvent},
    {URL::BLoadEventInfo, URL::BLoadEventUserRank, URL::BLoadEventRewards, URL::BInsertUserScore, Need::StarLevel(15), nullptr, nullptr, "108", "109", "112",
     "BattleEventBaloonFlagKey", Finger::BattleEvent},
    {URL::GuildEvInfo, URL::GuildLoadEventUserRank, URL::GuildLoadEventRewards, URL::GuildSendScore, Need::StarLevel(15), nullptr, nullptr, "108", "109", "112",
     "GuildEventBaloonFlagKey", Finger::GuildEvent},
    // A race's points are sent one by one, and the server adds them up: no total is kept here.
    {URL::LoadCurrentRace, URL::LoadRaceUserRank, URL::LoadRaceRewards, URL::InsertRaceUserScore, 0, nullptr, nullptr, "54", "55", "pt",
     "RaceBaloonFlagKey", {}}};

const Report kScores[] = {{"weekly score", URL::WInsertUserScore}, {"stage score", URL::InsertEventUserScore}, {"battle score", URL::BInsertUserScore},
                          {"guild score", URL::GuildSendScore}, {"race score", URL::InsertRaceUserScore}};          // by kind

// Those that a version before this one has kept: for each a line with its address, then keys and values.
void SendOlderScores() {
    constexpr const char* key = "Unsent scores";
    if (!Preferences::Has(key)) {
        return;
    }
    for (const std::string& line : Split(Preferences::GetText(key), "\n")) {
        const std::vector<std::string> parts = Split(line, "\t");
        FormFields form;
        for (std::size_t i = 1; i + 1 < parts.size(); i += 2) {
            form.emplace_back(parts[i], parts[i + 1]);
        }
        for (std::size_t kind = 0; kind < std::size(kRows); kind++) {
            if (parts[0].ends_with(kRows[kind].scoreUrl().substr(URL::AWSMain().size()))) {
                kScores[kind].Tell(form);
            }
        }
    }
    SaveData::instance->oRMAccess->Commit();           // before they are forgotten here
    Preferences::Delete(key);
}
}

EventRanking& EventRanking::Of(EventKind kind) {
    static std::array<EventRanking, std::size(kRows)> all = [] {
        std::array<EventRanking, std::size(kRows)> made;
        for (std::size_t i = 0; i < made.size(); i++) {
            made[i].kind = EventKind(i);
        }
        return made;
    }();
    return all[std::size_t(kind)];
}
const EventRanking::Row& EventRanking::row() const { return kRows[std::size_t(kind)]; }

bool EventRanking::accumulates() const { return information && information->event()->rankingType02 == kAllCount && row().savedTotal; }
bool EventRanking::mapOfStages() const {
    return kind == EventKind::Stage && information && information->event()->rankingType02 == kMap;
}

namespace {
bool Passed(const std::string& date, DateTime since) {
    const DateTime moment = DateTime::Parse(date);
    return since < moment && moment <= EventManager::Now();
}
}
bool EventRanking::ended() const { return information && Passed(information->event()->ttlEndDatetime, DateTime()); }
bool EventRanking::AnyChangedSince(DateTime then) {
    return std::ranges::any_of(std::views::iota(0, int(std::size(kRows))), [then](int kind) {
        const auto& known = Of(EventKind(kind)).information;
        return known && (Passed(known->event()->ttlStartDatetime, then) || Passed(known->event()->ttlEndDatetime, then));
    });
}

static const bool kForgets = UserStatus::SignIn([](bool) {
    for (std::size_t kind = 0; kind < std::size(kRows); kind++) {
        EventRanking::Of(EventKind(kind)).DropLists();         // where the other player stands in them
    }
});

bool EventRanking::needsNewerGame() const {
    const auto unknown = [](const EventRewardDto& gift) {
        return gift.presentId < 1 || (gift.presentCatId == int(RewardCategory::Cat) && gift.presentId > CatManager::CatMax());
    };
    return mapOfStages() && (information->event()->rankingType03 > Event1StageData::EventNo ||
                             (eventReward && std::ranges::any_of(eventReward->list(), unknown)));
}

void EventRanking::Lock() {
    EventId = -1;
    CurrentScore = 0;
    information.reset();
}

// The map where the player was belongs to an event that is over.
void EventRanking::LeaveMap() const {
    if (kind == EventKind::Stage && StageModeManager::kind() == PlayKind::EventMap) {
        StageModeManager::SetKind(PlayKind::Map);
    }
}

void EventRanking::DropLists() {
    eventRankList.reset();
    eventRankListLastWeek.reset();
}

bool EventRanking::Take(const EventInformation& reply) {
    const EventInfoDto* event = reply.event();
    const bool rival = kind == EventKind::Battle || kind == EventKind::Guild, race = kind == EventKind::Race;
    const bool known = event && (rival || race || event->rankingType02 == 0 || event->rankingType02 == kAllCount ||
                                 (kind == EventKind::Stage && event->rankingType02 == kMap));
    if (!known || event->activeFlag <= 0 || event->eventId < 0) {
        Lock();
        LeaveMap();
        return false;
    }
    if (std::exchange(language, Request::language) != Request::language) {
        eventReward.reset();                           // the server names them
    }
    if (event->eventId != EventIdTemp) {
        eventReward.reset();
        DropLists();
        EventIdTemp = event->eventId;
        LeaveMap();
    }
    EventId = event->eventId;
    information = reply;
    CurrentScore = std::max(rival ? reply.maxScore2 : kind == EventKind::Stage ? reply.eventUserValue01 : reply.maxScore, 0);
    if (accumulates() || mapOfStages()) {
        PlayerRecord& player = SaveData::instance->data;
        if (player.*row().savedId != EventId) {
            player.*row().savedId = EventId;
            player.*row().savedTotal = 0;
            if (mapOfStages()) {                       // its stages are new
                SaveData::instance->oRMAccess->DeleteStageType(int(WorldManager::Mode::Event1));
                SaveData::instance->stageStarsData.eventStage1.clear();
                Event1StageData::stageNumber = -1;
            }
            SaveData::instance->Save();
        }
    }
    SendOlderScores();
    DealBase::AskAgain();
    return true;
}

void EventRanking::SetEventData() const {
    if (!information) {
        return;
    }
    using Play = StageModeManager;
    const EventInfoDto& event = *information->event();
    if (mapOfStages()) {
        Event1StageData::EventDataNo = event.eventState01;
        return;
    }
    Play::SetKind(PlayRules::BoardOf(kind));
    const auto within = [](int value, int least, int most, int otherwise) { return value >= least && value <= most ? value : otherwise; };
    int height = within(event.eventState01, 1, kMostCells, kMostCells), width = within(event.eventState02, 1, kMostCells, kMostCells);
    if (height < kLeastCells && width < kLeastCells) {
        height = width = kLeastCells;
    }
    StageData::SetEventStageData(within(event.eventState04, 3, kColors, kColors), event.eventState03 < 2 ? kSeconds : event.eventState03,
                                 height, width);
    if (kind != EventKind::Battle && kind != EventKind::Guild) {
        return;
    }
    Play::EnemyScore = std::max(information->rivalScore, 0);
    Play::EnemyId = information->rivalId;
    Play::EnemyName = information->rivalName;
    Play::EnemyCatNo = information->rivalCatId;
    Play::EnemyBedNo = information->rivalBedId;
    if (Play::EnemyId < 1) {                           // nobody: one is made up
        Play::EnemyScore = event.rankingType02 + 10 * Random::Range(0, std::max(event.rankingType03, 0) / 10 + 1);
        Play::EnemyCatNo = Random::Range(1, kRivalCats + 1);
    }
}

std::string EventRanking::Played() {
    const double now = Clock::realSeconds();
    return (Clock::Now() - TimeSpan::Seconds(now - playBegan.value_or(now))).Text("yyyy-MM-dd HH:mm:ss");
}

void EventRanking::Send(int score, bool win) {
    startOpen = kind;
    const bool best = kind == EventKind::Weekly || kind == EventKind::Stage;
    if (best && !accumulates() && !ended() && score <= CurrentScore) {
        return;
    }
    FormFields form{{"device_id", Global::deviceId}};
    if (kind == EventKind::Guild) {
        form.insert(form.end(), {{"point01", score}, {"point01", 0}});
    } else {
        const bool battle = kind == EventKind::Battle;
        form.insert(form.end(), {{"user_value01", battle ? int(win) : score}, {"user_value02", battle ? score : 0},
                                 {"user_value03", 0}, {"user_value04", 0}, {"user_value05", 0}});
        if (battle) {
            form.emplace_back("battle_user_id", StageModeManager::EnemyId);
        }
        form.emplace_back("login_datetime", Played());
    }
    kScores[std::size_t(kind)].Tell(form);
    DropLists();
}

void EventRankingManager::SaveUserOldEventStarsNum() {
    using Mode = WorldManager::Mode;
    kScores[std::size_t(EventKind::Stage)].Tell(
        {{"device_id", Global::deviceId}, {"user_value01", std::max(WorldManager::getStageStarsNum(Mode::Event1), 0)},
         {"user_value02", std::max(WorldManager::GetStageStarsCount(Mode::Event1), 0)}, {"user_value03", 0}, {"user_value04", 0},
         {"user_value05", 0}, {"login_datetime", EventRanking::Played()}});
}
