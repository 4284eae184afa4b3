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
constexpr int kMostStages = 100000;                  // a stored number beyond is damaged

struct WorldRow {
    std::vector<int> StageStarsData::* stars;        // none: in the player's record
    const char* name;
};
constexpr WorldRow kWorlds[] = {{nullptr, "Stage"},
                                {&StageStarsData::difficult, "DifficultStage"},
                                {&StageStarsData::eventStage1, "EventStage"},
                                {&StageStarsData::saturday_sunday, "SundayEventStage"},
                                {&StageStarsData::monday, "MondayEventStage"},
                                {&StageStarsData::tuesday, "TuesdayEventStage"},
                                {&StageStarsData::wednesday, "WednesdayEventStage"},
                                {&StageStarsData::thursday, "ThursdayEventStage"},
                                {&StageStarsData::friday, "FridayEventStage"}};
const WorldRow* Row(WorldManager::Mode mode) {
    return int(mode) >= 0 && int(mode) < int(std::size(kWorlds)) ? &kWorlds[int(mode)] : nullptr;
}

// The number of the current stage, in the worlds that have stages; none in the others.
int* Number() {
    switch (WorldManager::worldMode) {
    case WorldManager::Mode::Normal: return &StageData::stageNumber;
    case WorldManager::Mode::Difficult: return &StageData::difficultStageNumber;
    case WorldManager::Mode::Event1: return &Event1StageData::stageNumber;
    default: return nullptr;
    }
}
const std::vector<std::shared_ptr<const StageFormat>>& Stages() {
    return WorldManager::worldMode == WorldManager::Mode::Difficult ? StageData::DifficultStageData
           : WorldManager::worldMode == WorldManager::Mode::Event1  ? Event1StageData::Stages()
                                                                    : StageData::StageFormatData;
}

bool EventBoard() {
    return StageData::NotUpdateFlag && !StageData::oldMapEventFlag &&
           WorldManager::worldMode != WorldManager::Mode::Difficult;
}
}

void WorldManager::SetWorld(Mode mode) {
    StageData::OldMapEventFlag(mode == Mode::Event1);
    prevWorldMode = worldMode;
    worldMode = mode;
    if (SceneManager2::instance) {
        SceneManager2::instance->Load("StageSelect000");
    }
}

// ---------------------------------------------------------------------------------------------------- what is played

std::shared_ptr<const StageFormat> WorldManager::CurrentStage() {
    if (StageModeManager::TryFlag) {
        return StageFormat::Create(1, StageData::TryStageData);
    }
    if (StageModeManager::CreateFlag) {
        return StageFormat::Create(1, StageData::CreateEventStageData);
    }
    if (EventBoard()) {
        return StageFormat::Create(1, StageData::endlessEventStageData);
    }
    return GetStageData(GetStageNumber() - 1);
}
int WorldManager::GetStageNumber() {
    if (EventBoard() || StageModeManager::CreateFlag || StageModeManager::TryFlag) {
        return 1;
    }
    return Number() ? *Number() : -1;
}
void WorldManager::SetStageNumber(int stageNumber) {
    if (int* number = Number()) {
        *number = stageNumber;
    }
}
int WorldManager::GetStageNumberAsServer() {
    if (!StageData::endlessEventFlag) {
        return worldMode == Mode::Normal ? StageData::stageNumber : -1;
    }
    return StageModeManager::BattleFlag    ? BattleEventRankingManager::EventId + 1000
           : StageModeManager::GuildFlag   ? GuildEventRankingManager::EventId + 3000
           : StageModeManager::WeeklyEvent ? WeeklyEventRankingManager::EventId + 1000
                                           : EventRankingManager::EventId;
}
std::shared_ptr<const StageFormat> WorldManager::GetStageData(int index) {
    const auto& stages = Stages();
    return index >= 0 && index < int(stages.size()) ? stages[std::size_t(index)] : nullptr;
}
int WorldManager::GetStageTotal() { return Number() ? int(Stages().size()) : -1; }
int WorldManager::GetWorldNumber() { return worldMode == Mode::Normal ? StageData::worldNumber : -1; }
void WorldManager::SetWorldNumber(int worldNumber) {
    if (worldMode == Mode::Normal) {
        StageData::worldNumber = worldNumber;
    }
}

// --------------------------------------------------------------------------------------------------------------- stars

std::vector<int>* WorldManager::GetStageStars(Mode mode) {
    const WorldRow* world = Row(mode);
    if (!world || !SaveData::instance) {
        return nullptr;
    }
    return world->stars ? &(SaveData::instance->stageStarsData.*world->stars) : &SaveData::instance->data.stageStars;
}
int WorldManager::GetStageStarsCount(Mode mode) {
    auto* stars = GetStageStars(mode);
    return stars ? int(stars->size()) : -1;
}
int WorldManager::getStageStarsNum(Mode mode) {
    auto* stars = GetStageStars(mode);
    return stars ? std::accumulate(stars->begin(), stars->end(), 0) : -1;
}
bool WorldManager::SaveStarData(const std::vector<int>& starDataTemp, int stageNumber, int starTotal) {
    if (EventBoard()) {
        return true;
    }
    auto* stars = GetStageStars();
    if (!stars) {
        return false;
    }
    *stars = starDataTemp;
    SaveData::instance->StageSave(int(worldMode), stageNumber, starTotal);
    return true;
}
void WorldManager::LoadStageData() {
    for (int mode = 0; mode < int(std::size(kWorlds)); mode++) {
        auto* stars = GetStageStars(Mode(mode));
        if (!stars || !stars->empty()) {
            continue;
        }
        for (const Tbl_Stage& row : SaveData::instance->oRMAccess->GetStageList(mode)) {
            if (row.Stage_Id < 1 || row.Stage_Id > kMostStages) {
                continue;
            }
            stars->resize(std::max(stars->size(), std::size_t(row.Stage_Id)));     // 0: not cleared
            (*stars)[std::size_t(row.Stage_Id - 1)] = row.Stage_Data;
        }
    }
}

// --------------------------------------------------------------------------------------------------------------- others

std::string WorldManager::GetStageName() { return Row(worldMode) ? Row(worldMode)->name : "error"; }
std::string WorldManager::GetBackgroundSpriteName() { return Row(worldMode) ? "bg_3" : ""; }
void WorldManager::SetStageSelect() {
    StageData::stageNumber = GetStageStarsCount(Mode::Normal) - 1;
    Event1StageData::stageNumber = GetStageStarsCount(Mode::Event1) - 1;
}

void WorldManager::InitDebugDevice() {
    DebugUser = Debug::isDebugBuild() && std::ranges::count(debugDeviceIdList, Global::deviceId) > 0;
    if (DebugUser) {
        SaveData::instance->data.stageStars.assign(std::size_t(StageData::stageTotal()), 1);
        SaveData::instance->data.playLockStage = 10000;
        SaveData::instance->data.chancePoint = 1000;
    }
}
