/*
 * Decides for each kind of button whether it shows, what its note says and whether it is locked.
 * The answers stand in one table, kRows, with a row for each Kind, and RowOf finds the row. A
 * caller such as Header takes one Now::Read and hands it to the Refresh of many buttons, so that
 * they judge by the same state. Refresh then applies the row to the scene objects.
 */
#include "room/HeaderButton.h"

#include "app/SceneParts.h"
#include "data/SaveData.h"
#include "engine/World.h"
#include "event/EventManager.h"
#include "net/DiamondShop.h"
#include "room/BabyroomManager.h"
#include "room/CageManager.h"
#include "room/CityTutorial.h"
#include "room/DressUpWindow.h"
#include "shop/SaleManager.h"
#include "social/FriendManager.h"
#include "social/ParadiseDoor.h"
#include "social/PostManager.h"
#include "stage/WorldManager.h"
#include "town/CityMissionManager.h"
#include "town/EmergencyOrderManager.h"

COMPONENT(HeaderButton)

namespace {
using Kind = HeaderButton::Kind;
using Now = HeaderButton::Now;

const SaveData::Data& Player() { return SaveData::instance->data; }
// Time that has run out gives an empty text, which Refresh takes as a reason to hide the note.
std::string Time(int seconds) { return seconds > 0 ? SaveData::TimeConvertToString(seconds) : ""; }

// These build on one another, each narrower than the one it calls. On the star map of a player
// with stars, OnOwnMap holds and WhereEventsStart doesn't: the Difficult button can show there,
// the event buttons can't.
bool AtHome(const Now& now) { return now.home; }
bool InMenu(const Now& now) { return AtHome(now) && !now.guided; }
bool OnMap(const Now& now) { return !now.home && now.cleared; }
bool OnOwnMap(const Now& now) { return OnMap(now) && !now.eventMap; }
bool WhereEventsStart(const Now& now) { return OnOwnMap(now) && !now.starMap; }

// Plain function pointers, so the lambdas in the table can't capture anything; what isn't in Now
// they read from the managers at each call. A null note means no text, a null locked means open.
struct Row {
    Kind kind;
    bool (*shown)(const Now& now);
    std::string (*note)() = nullptr;
    bool (*locked)() = nullptr;                  // it is there, but says only when it opens
};
const Row kRows[] = {
    {Kind::Always, [](const Now&) { return true; }},

    {Kind::Cats, AtHome},
    {Kind::Wishes, AtHome},
    {Kind::Furnish, AtHome},
    {Kind::Shop, AtHome},

    {Kind::Mission, [](const Now& now) {
         // A reward state is part of the condition: once CheckReceive holds for All, the button
         // goes, even if the mission flag is set.
         return InMenu(now) && (DiamondShop::MissionFlag || Player().isStartMission) && !CityMissionManager::CheckReceive(CityMissionManager::MissionType::All); }},
    {Kind::Babyroom, [](const Now& now) { return InMenu(now) && BabyroomManager::CheckLevel(); },
     [] { return Player().babyCareFinish ? LocalizationCustom::Get("ready", LocalizationCustom::LocalizeType::Button) : Time(int(Player().babyRestTime)); }},
    {Kind::Movie, [](const Now& now) {
         // The film comes back only when its waiting time has run down to 0 and the server
         // settings allow it.
         return InMenu(now) && Player().lifeVideoTimer <= 0 && DiamondShop::GetOrvidAdsActive(DiamondShop::HeartType::Life); }},
    {Kind::Visitor, [](const Now& now) { return InMenu(now) && EmergencyOrderManager::Present(); }, EmergencyOrderManager::RestTime},
    {Kind::Paradise, InMenu, [] { return ParadiseDoor::note; }},
    {Kind::Event, [](const Now& now) { return InMenu(now) && (EventManager::IsActive() || EventManager::IsReceive()); },
     EventManager::RestTime},
    {Kind::Offer, [](const Now& now) { return InMenu(now) && !SaleManager::RestTime().empty(); }, SaleManager::RestTime},
    {Kind::SceneMove, InMenu},

    {Kind::Settings, AtHome},
    {Kind::Present, InMenu},
    {Kind::Post, InMenu, nullptr, [] { return SaveData::instance->GetCurrentLevelNum() < PostManager::needLevel; }},
    {Kind::Friend, InMenu, nullptr, [] { return SaveData::instance->GetCurrentLevelNum() < FriendManager::needLevel; }},
    {Kind::Guild, InMenu},
    {Kind::Album, InMenu},
    {Kind::Collection, InMenu},
    {Kind::Achieve, InMenu},
    {Kind::Showroom, [](const Now& now) { return InMenu(now) && DiamondShop::ShowroomFlag; }},
    {Kind::StrokeRanking, InMenu},
    {Kind::ScreenShot, InMenu},
    {Kind::Gacha, [](const Now& now) { return InMenu(now) && DiamondShop::GachaButtonFlag; },
     [] { return DiamondShop::CollectionGachaTime() > 0 && Player().collectionGachaTimer <= 0 ? LocalizationCustom::Get("free draw") : ""; }},
    {Kind::DressUpScene, InMenu, nullptr, DressUpWindow::IsLocked},
    {Kind::Race, [](const Now& now) { return InMenu(now) && DiamondShop::RaceButtonActive; }},

    {Kind::Difficult, [](const Now& now) { return OnOwnMap(now) && DiamondShop::DifficultStageButtonActive; }},
    {Kind::MapEvent, [](const Now& now) { return WhereEventsStart(now) && DiamondShop::EventButtonActive; }},
    {Kind::WeeklyEvent, [](const Now& now) { return WhereEventsStart(now) && DiamondShop::WeeklyEventButtonActive; }},
    {Kind::BattleEvent, [](const Now& now) { return WhereEventsStart(now) && DiamondShop::BattleEventButtonActive; }},
    {Kind::GuildEvent, WhereEventsStart},
    {Kind::EventMapBack, [](const Now& now) { return !now.home && now.eventMap; }},
};
// The result is used without a check for the end of the table, so a Kind must have its row before
// a button carries it.
const Row& RowOf(Kind kind) { return *std::ranges::find(kRows, kind, &Row::kind); }
// Compares counts only: 33 rows fit as long as EventMapBack is 32 and the last of the enum. Add
// new kinds before it, and list each one exactly once.
static_assert(std::size(kRows) == std::size_t(Kind::EventMapBack) + 1, "a kind without a row");
}

HeaderButton::Now HeaderButton::Now::Read() {
    // The world mode is read at home as well, so eventMap or starMap alone doesn't prove that the
    // player is on a map; the conditions test home, too.
    const WorldManager::Mode world = WorldManager::worldMode();
    return {.home = World::activeScene() == "Cage", .eventMap = world == WorldManager::Mode::Event1,
            .mainMap = world == WorldManager::Mode::Normal || world == WorldManager::Mode::Difficult,
            .starMap = world == WorldManager::Mode::Difficult,
            .visit = PostManager::Visiting(), .guided = CityTutorial::Tutorial,
            .cleared = WorldManager::GetStageStarsCount(WorldManager::Mode::Normal) > 0};
}

// A visit comes before the table and hides even Kind::Always.
bool HeaderButton::Shown(Kind kind, const Now& now) { return !now.visit && RowOf(kind).shown(now); }
std::string HeaderButton::Note(Kind kind) { return RowOf(kind).note ? RowOf(kind).note() : ""; }

void HeaderButton::Refresh(const Now& now) {
    object().active(Shown(kind, now));
    // Asks for the state just set above, so that no text is worked out for a hidden button. Where
    // note is set in the scene, noteText has to be set as well.
    if (object().active() && note) {
        const std::string text = Note(kind);
        note->active(!text.empty());
        noteText->text(text);
    }
    // A locked button stays visible; only the lock on it changes. For Post and Friend it goes as
    // soon as the level equals needLevel.
    if (lock) {
        const auto locked = RowOf(kind).locked;
        lock->active(locked && locked());
    }
}
