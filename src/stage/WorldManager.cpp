/*
 * Answers which stage is being played and which stars belong to it, by the world that the current
 * play rules name. A table gives each world its stage counter and its list of stages; the stars
 * are fetched from SaveData by the world's number instead. The current world isn't kept here:
 * SetWorld changes the kind of play, and worldMode reads the world back from the rules. Rules that
 * bring a board of their own bypass the table for the current stage and its number.
 */
#include "stage/WorldManager.h"

#include "app/SceneManager2.h"
#include "data/Global.h"
#include "data/SaveData.h"
#include "event/EventRankings.h"
#include "play/StageModeManager.h"
#include "stage/Event1StageData.h"
#include "stage/StageData.h"

#include <numeric>

namespace {
using StageList = std::vector<std::shared_ptr<const StageFormat>>;

struct WorldRow {
    const char* name;
    int* number = nullptr;                           // of the current stage; none: it has no stages
    const StageList& (*stages)() = nullptr;
};
// The number of a StageWorld is the index here, so the rows must keep the order of that enum.
constexpr WorldRow kWorlds[] = {
    {"Stage", &StageData::stageNumber, []() -> const StageList& { return StageData::StageFormatData; }},
    {"DifficultStage", &StageData::difficultStageNumber, []() -> const StageList& { return StageData::DifficultStageData; }},
    {"EventStage", &Event1StageData::stageNumber, []() -> const StageList& { return Event1StageData::Stages(); }},
    {"SundayEventStage"},
    {"MondayEventStage"},
    {"TuesdayEventStage"},
    {"WednesdayEventStage"},
    {"ThursdayEventStage"},
    {"FridayEventStage"}};
const WorldRow* Row(WorldManager::Mode mode) {
    return int(mode) >= 0 && int(mode) < int(std::size(kWorlds)) ? &kWorlds[int(mode)] : nullptr;
}

// Number and Stages are for worlds that have stages. Row is null outside the table, and a row with
// just a name has neither counter nor list, so other callers must test first.
int& Number() { return *Row(WorldManager::worldMode())->number; }
const StageList& Stages() { return Row(WorldManager::worldMode())->stages(); }
}

WorldManager::Mode WorldManager::worldMode() { return StageModeManager::Rules().world; }
void WorldManager::SetWorld(Mode mode) {
    const auto map = PlayRules::MapOf(mode);
    // A world without a map changes nothing, not even prevWorldMode.
    if (!map) {
        return;
    }
    // Must come before SetKind, after which worldMode gives the new world. Because SetPrevWorld
    // also passes here, calling it twice leads back to where one was.
    prevWorldMode = worldMode();
    StageModeManager::SetKind(*map);
    if (SceneManager2::instance) {
        SceneManager2::instance->Load("StageSelect000");
    }
}

// One set of marks is kept, for one map. It is reset at the first call made on another map, not at
// the change itself: from Normal to Event1 and back with no call in between, the marks of Normal
// are still there.
StageMarks& WorldManager::Marks() {
    static StageMarks marks;
    if (marks.map != worldMode()) {
        marks = {.map = worldMode()};
    }
    return marks;
}

// ---------------------------------------------------------------------------------------------------- what is played

std::shared_ptr<const StageFormat> WorldManager::CurrentStage() {
    const auto* board = StageModeManager::Rules().board;
    // The counter starts at 1 and the list at 0: stage 12 is index 11.
    return board ? StageFormat::Create(1, *board) : GetStageData(GetStageNumber() - 1);
}
int WorldManager::GetStageNumber() { return StageModeManager::Rules().board ? 1 : Number(); }
void WorldManager::SetStageNumber(int stageNumber) { Number() = stageNumber; }
int WorldManager::GetStageNumberAsServer() {
    const PlayRules& rules = StageModeManager::Rules();
    // An event goes by its id plus the offset from the rules, whatever its stage counter says.
    // Outside events only the main world has a number for the server.
    if (StageModeManager::CheckEvent()) {
        return EventRanking::Of(*rules.event).EventId + rules.idOffset;
    }
    return rules.world == Mode::Normal ? StageData::stageNumber : -1;
}
std::shared_ptr<const StageFormat> WorldManager::GetStageData(int index) {
    const auto& stages = Stages();
    return index >= 0 && index < int(stages.size()) ? stages[std::size_t(index)] : nullptr;
}
int WorldManager::GetStageTotal() { return int(Stages().size()); }
int WorldManager::GetWorldNumber() { return worldMode() == Mode::Normal ? StageData::worldNumber : -1; }
void WorldManager::SetWorldNumber(int worldNumber) {
    if (worldMode() == Mode::Normal) {
        StageData::worldNumber = worldNumber;
    }
}

// --------------------------------------------------------------------------------------------------------------- stars

std::vector<int>* WorldManager::GetStageStars(Mode mode) {
    return SaveData::instance ? SaveData::instance->StageStars(int(mode)) : nullptr;
}
int WorldManager::GetStageStarsCount(Mode mode) {
    auto* stars = GetStageStars(mode);
    // -1 means that there is no list; an empty list gives 0.
    return stars ? int(stars->size()) : -1;
}
int WorldManager::getStageStarsNum(Mode mode) {
    auto* stars = GetStageStars(mode);
    return stars ? std::accumulate(stars->begin(), stars->end(), 0) : -1;
}
bool WorldManager::SaveStarData(const std::vector<int>& starDataTemp, int stageNumber, int starTotal) {
    // The stars of an event aren't stored here, yet the caller is told true, since this is no
    // failure.
    if (StageModeManager::CheckEvent()) {
        return true;
    }
    auto* stars = GetStageStars();
    if (!stars) {
        return false;
    }
    *stars = starDataTemp;
    // The list in memory has been replaced whole by now; StageSave is given just the one stage and
    // its stars.
    SaveData::instance->StageSave(int(worldMode()), stageNumber, starTotal);
    return true;
}
// Needs SaveData to exist, unlike the star queries above, which answer null or -1 without it.
void WorldManager::LoadStageData() { SaveData::instance->LoadStageStars(); }

// --------------------------------------------------------------------------------------------------------------- others

std::string WorldManager::GetStageName() { return Row(worldMode())->name; }
std::string WorldManager::GetBackgroundSpriteName() { return "bg_3"; }
void WorldManager::SetStageSelect() {
    StageData::stageNumber = GetStageStarsCount(Mode::Normal) - 1;
    Event1StageData::stageNumber = GetStageStarsCount(Mode::Event1) - 1;
}

void WorldManager::InitDebugDevice() {
    DebugUser = Debug::isDebugBuild() && std::ranges::count(debugDeviceIdList, Global::deviceId) > 0;
    if (DebugUser) {
        // Replaces the whole list, so stars won before on this device give way to one for each
        // stage.
        SaveData::instance->data.stageStars.assign(std::size_t(StageData::stageTotal()), 1);
        SaveData::instance->data.playLockStage = 10000;
        SaveData::instance->data.chancePoint = 1000;
    }
}
