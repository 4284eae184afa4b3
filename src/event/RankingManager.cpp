/*
 * Shows one ranking at a time and reports the player's stars. The static choice holds tab, type,
 * span and world; SwitchTab, ChangeStrokeType and Step change it and then call LoadRanking, which
 * takes a list from lists if it is fresh enough or else asks the server. Either way SetRankingData
 * fills the rows and the player's own row. Since choice and lists are static, they outlast the
 * window, and one that opens after a visit comes back to the same tab.
 */
#include "event/RankingManager.h"

#include "app/MessageWindow.h"
#include "app/SceneManager2.h"
#include "app/SceneParts.h"
#include "app/Tabs.h"
#include "data/Global.h"
#include "data/SaveData.h"
#include "engine/Numbers.h"
#include "engine/RecycledRows.h"
#include "engine/ScrollView.h"
#include "event/EventRankings.h"
#include "event/RankingIndex.h"
#include "net/URL.h"
#include "net/UserStatus.h"
#include "social/PostManager.h"
#include "stage/StageText.h"
#include "stage/WorldManager.h"
#include "town/TrainingLevelManager.h"
#include "util/UserData.h"

#include <set>

using namespace Velmora::Scenic::WWW::Json;
using Mode = WorldManager::Mode;

COMPONENT(RankingManager)

namespace {
constexpr double kReload = 600;                            // seconds
constexpr int kDates = 3;
constexpr const char* kPeriods[] = {"1", "2", "0"};        // today, yesterday, all
constexpr const char* kDateTexts[] = {"280", "281", "282"};

std::set<Mode> starsSent;                                  // in this run
const Report kStars("stars", URL::UpdateUserScore2, Report::Counts::Latest);

RankingManager::RankList ToRankList(const RankListEvent& event) {
    RankingManager::RankList list;
    for (const EventUserRank& rank : event.list()) {
        // The user id and icon are 0 here, so these rows can't be visited and take a face by the
        // name.
        list.rankList.push_back({0, 0, rank.userValue, rank.userValue2, rank.userName, rank.countryCode, rank.updateDatetime});
    }
    const EventUserRank self = event.self().value_or(EventUserRank{});
    list.selfRank = self.userRank;
    list.selfScore = self.userValue;
    return list;
}

const char* StarCategory() { return WorldManager::worldMode() == Mode::Difficult ? "1" : "2"; }
}

// The own places in them are another player's.
const bool RankingManager::kForgets = UserStatus::SignIn([](bool) {
    lists.clear();
    starsSent.clear();
});

// ---------------------------------------------------------------------------------------------------- the player's stars

void RankingManager::SetScoreNewVersion() {
    // StarCategory gives "2" for whatever isn't Difficult, so without this test the stars of an
    // event's map would be reported as Normal ones.
    if (WorldManager::worldMode() != Mode::Normal && WorldManager::worldMode() != Mode::Difficult) {
        return;
    }
    // Noted before the report goes out, so InitSetScoreNewVersion won't tell this mode again;
    // direct calls still do.
    starsSent.insert(WorldManager::worldMode());
    kStars.Tell({{"device_id", Global::deviceId}, {"category_id", StarCategory()}, {"user_score", WorldManager::getStageStarsNum()},
                 {"user_score2", WorldManager::GetStageStarsCount()}}, StarCategory());
}
void RankingManager::InitSetScoreNewVersion() {
    if (!starsSent.contains(WorldManager::worldMode())) {
        SetScoreNewVersion();
    }
}

// ------------------------------------------------------------------------------------------------------------ the window

void RankingManager::OnStart() {
    if (opensAtStart) {
        OpenRanking();
    } else if (AutoOpen && !PostManager::VisitMode) {
        AutoOpen = false;
        LoadRanking();
    }
}

void RankingManager::OpenRanking() {
    InitSetScoreNewVersion();
    LoadRanking();
}

void RankingManager::TouchBackButton() { SceneManager2::To("StageSelect000"); }

void RankingManager::SwitchTab(std::string name) {
    if (const auto tab = FromText<Tab>(name)) {
        choice = {*tab, choice.type, 0};
        LoadRanking();
    }
}
void RankingManager::ChangeStrokeType() {
    choice.type = choice.type == StrokeType::Stroke ? StrokeType::Eat : StrokeType::Stroke;
    LoadRanking();
}
void RankingManager::Step(int way) {
    // kDates is added so that going back from 0 stays in range: (0 - 1 + 3) % 3 = 2.
    choice.date = (choice.date + way + kDates) % kDates;
    LoadRanking();
}

void RankingManager::LoadRanking() {
    // The world is part of the key, so it must be up to date before lists is searched; otherwise
    // Normal could show the stars of Difficult.
    choice.world = WorldManager::worldMode();
    const bool dates = choice.tab == Tab::World || choice.tab == Tab::Stroke;
    Show(nextButton, dates);
    Show(prevButton, dates);
    Show(strokeRankingButton, choice.tab == Tab::Stroke);
    Write(strokeTypeLabel, LocalizationCustom::Get(choice.type == StrokeType::Stroke ? "56" : "57"));
    const bool all = choice.tab == Tab::World && choice.date == 2;
    Write(dateLabel, LocalizationCustom::Get(!dates || all ? "283" : kDateTexts[choice.date]));
    tabs->chosen(choice.tab == Tab::Badge ? -1 : int(choice.tab));
    Show(reloadLabel, choice.tab != Tab::Stroke);
    Write(reloadLabel, LocalizationCustom::Get("462") + "10" + LocalizationCustom::Get("463"));
    panel->Reset();
    if (!messageWindowPanel->openFlag()) {
        messageWindowPanel->Open();
    }
    // The ten minutes are counted by the running time, but a new date ends them earlier: a list
    // from 23:55 is loaded again at 00:01, as today and yesterday have moved on.
    if (const auto kept = lists.find(choice); kept != lists.end() && Clock::realSeconds() - kept->second.since <= kReload && kept->second.day == Clock::Now().date()) {
        SetRankingData(kept->second.list);
        return;
    }
    // The empty list clears the old rows while the answer is awaited. SetRankingData also switches
    // loading off, so it has to come before the next line.
    SetRankingData({});
    loading->active(true);
    Write(messageText, LocalizationCustom::Get("loading"));

    FormFields form{{"device_id", Global::deviceId}};
    std::string url = URL::LoadUserRank2();
    switch (choice.tab) {
    case Tab::World:
        url = URL::LoadRankingList();
        form.insert(form.end(), {{"country_code", Velm::Android::UserData::CountryCode()}, {"period", kPeriods[choice.date]}, {"sort_type", "2"}});
        break;
    case Tab::Badge:
        url = URL::LoadBadgeRankingList();
        form.emplace_back("sort_type", "2");
        break;
    case Tab::Stroke:
        url = URL::LoadNadeEsaRank();
        form.insert(form.end(), {{"category_id", int(choice.type) + 1}, {"date_type", choice.date}});
        break;
    case Tab::CageLevel: form.emplace_back("category_id", "3"); break;
    case Tab::Star: form.emplace_back("category_id", StarCategory()); break;
    }
    // asked and day are copies from the time of the request. An answer is kept under what was
    // asked for, even if choice has changed, and one that comes after midnight already counts as
    // out of date.
    const auto show = [this, asked = choice, day = Clock::Now().date()](const RankList& list) {
        lists[asked] = {list, Clock::realSeconds(), day};
        if (asked == choice) {                             // else another tab has been chosen since
            SetRankingData(list);
        }
    };
    const auto fail = [this, asked = choice] {
        if (asked == choice) {
            Write(messageText, LocalizationCustom::Get("network error"));
        }
    };
    if (choice.tab != Tab::Star || choice.world != Mode::Event1) {
        Vm::Json::JsonController<RankList>(url, show, fail, form, this);
    } else if (EventRankingManager::EventId < 0) {
        fail();
    } else {                                               // the stars of an event's map
        Ask<RankListEvent>(*this, URL::LoadEventUserRank(), {{"device_id", Global::deviceId}, {"event_id", EventRankingManager::EventId}, {"type_id", "12"}},
                           [show](RankListEvent& list) { show(ToRankList(list)); }, fail);
    }
}

void RankingManager::SetRankingData(const RankList& list) {
    loading->active(false);
    // The rows get their own copy of the list, since the one passed in may be a temporary that is
    // gone before a row is filled.
    indexList->Show(int(list.rankList.size()), [this, list](SceneObject& row, int index) {
        const Rank& rank = list.rankList[std::size_t(index)];
        const bool stages = (choice.tab == Tab::World || choice.tab == Tab::Star) && rank.point2 > 0;
        row.GetComponent<RankingIndex>()->Show({index + 1, rank.userId, rank.iconId, rank.userName, rank.countryCode, PointText(rank.point),
                                                stages ? StageText(rank.point2) : "", rank.insertTime});
    });
    SaveData& player = *SaveData::instance;
    const int score = OwnScore(list);
    if (choice.tab == Tab::Badge) {
        // This number only rises here: with 12 badges kept, an answer of 9 or the empty list's 0
        // changes nothing.
        player.data.badgeNum = std::max(player.data.badgeNum, score);
    }
    // Without a score there is no place, whatever the list says. The own user id keeps the row
    // from being visited, and an icon of at least 1 stops RankingIndex from choosing a face by the
    // word for "you".
    indexSelf->Show({score > 0 ? list.selfRank : 0, player.data.user_id, std::max(player.data.favoriteAnimalId, 1), LocalizationCustom::Get("you"), "",
                     PointText(std::max(score, 0)), ""});
}

// For Badge and Stroke the score comes with the list and is 0 until then. The others are known
// here and show at once, though without a place while the list is still empty.
int RankingManager::OwnScore(const RankList& list) const {
    switch (choice.tab) {
    case Tab::Badge: return list.selfScore;
    case Tab::Stroke: return list.selfScore;
    case Tab::CageLevel: return TrainingLevelManager::ChangeLevelNum();
    default: return WorldManager::getStageStarsNum();
    }
}

std::string RankingManager::PointText(int point) const {
    return AmountText(point) + (choice.tab == Tab::Stroke ? " " + LocalizationCustom::Get(choice.type == StrokeType::Stroke ? "57" : "56") : "");
}
