/*
 * Holds one constant table with a row for each kind of play, and three searches over it. Of looks
 * a row up by its kind, while MapOf and BoardOf go the other way, from a world or an event to the
 * kind. A row without a board is a map, and that is what keeps the two reverse searches apart.
 */
#include "play/PlayKind.h"

#include "net/DiamondShop.h"
#include "stage/StageData.h"

#include <algorithm>

namespace {
using Mode = WorldManager::Mode;
using Kind = PlayKind;
using Event = EventKind;

// The table keeps the addresses of these lists, not their contents, so it can be constant while
// the lists change.
constexpr const std::vector<std::string>*kStage = nullptr, *kEvents = &StageData::endlessEventStageData,
                                        *kTheirs = &StageData::CreateEventStageData, *kTried = &StageData::TryStageData;

// A function, because the flag can change while the table can't: it is read at each call.
bool StarWorldFree() { return DiamondShop::DifficultStageFree; }
bool Always() { return true; }

// The events' boards teach nothing: the help of their pause tells of the blocks that lie there. No other board follows one of
// them, so "Next" leads from there to the map.
constexpr PlayRules kRules[] = {
    // kind              world            board    event          free           lessons goes on rival  title    log   id    next
    {Kind::Map,          Mode::Normal,    kStage,  {},            nullptr,       true,   true,   false, "Stage", "4",  0,    "Stage"},
    {Kind::StarWorld,    Mode::Difficult, kStage,  {},            StarWorldFree, true,   true,   false, "Stage", "4",  0,    "Stage"},
    {Kind::EventMap,     Mode::Event1,    kStage,  Event::Stage,  nullptr,       false,  true,   false, "Stage", "4",  0,    "Stage"},
    {Kind::Weekly,       Mode::Normal,    kEvents, Event::Weekly, nullptr,       false,  true,   false, "Event", "10", 1000, "StageSelect000"},
    {Kind::StageEvent,   Mode::Normal,    kEvents, Event::Stage,  nullptr,       false,  true,   false, "Event", "10", 0,    "StageSelect000"},
    {Kind::Battle,       Mode::Normal,    kEvents, Event::Battle, nullptr,       false,  false,  true,  "",      "11", 1000, "StageSelect000"},
    {Kind::Guild,        Mode::Normal,    kEvents, Event::Guild,  nullptr,       false,  false,  false, "",      "12", 3000, "StageSelect000"},
    {Kind::PlayersStage, Mode::Normal,    kTheirs, {},            nullptr,       false,  false,  false, "Stage", "",   0,    "Cage"},
    {Kind::TryOut,       Mode::Normal,    kTried,  {},            Always,        false,  false,  false, "Stage", "",   0,    "Cage"},
};
// Counts the rows against the last kind, so TryOut has to stay the last of the enum.
static_assert(std::size(kRules) == std::size_t(Kind::TryOut) + 1, "a kind without a row");
}

// The search goes by kind, so the order of the rows doesn't matter, but the result is used
// unchecked: each kind needs its row.
const PlayRules& PlayRules::Of(PlayKind kind) { return *std::ranges::find(kRules, kind, &PlayRules::kind); }

// Several rows begin in Mode::Normal; having no board singles out Map among them.
std::optional<PlayKind> PlayRules::MapOf(WorldManager::Mode world) {
    const auto map = std::ranges::find_if(kRules, [&](const PlayRules& row) { return row.world == world && !row.board; });
    return map == std::end(kRules) ? std::nullopt : std::optional(map->kind);
}
// Event::Stage stands in two rows, and asking for a board picks StageEvent, not EventMap. The
// event must have such a row, since the result isn't checked.
PlayKind PlayRules::BoardOf(EventKind event) {
    return std::ranges::find_if(kRules, [&](const PlayRules& row) { return row.event == event && row.board; })->kind;
}
