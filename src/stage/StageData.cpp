/*
 * Builds the main world's stages in two layers, shipped rows first and delivered ones over them,
 * and keeps the loose records for boards outside the worlds. Load starts from an empty list, sorts
 * by id and derives the star world's stages from the result, so both lists match place by place.
 * The setters store texts, not a StageFormat; the tutorial lookups give a place in the script
 * table or a copy from it.
 */
#include "stage/StageData.h"

#include "data/ORMAccessSrv.h"
#include "data/SaveData.h"
#include "engine/Csv.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Text.h"
#include "net/AssetBundleLoadManager.h"
#include "net/Post.h"
#include "play/StageModeManager.h"
#include "puzzle/BlockManager.h"
#include "stage/WorldManager.h"

#include <algorithm>

namespace {
constexpr int kCells = 99;                           // nine columns, eleven rows

// Five colours, a minute, an empty board between two rows of walls.
std::vector<std::string> DefaultRecord() {
    // StageFormat takes these by position: 0 is the colours, 5 the seconds, 16 the board, here 9 +
    // 81 + 9 = 99 characters. The zeros elsewhere leave moves unlimited and set no goals.
    std::vector<std::string> record(StageFormat::Total, "0");
    record[0] = "5";
    record[5] = "60";
    record[16] = std::string(9, 'g') + std::string(81, '0') + std::string(9, 'g');
    return record;
}
// Filled while the program starts. The three vectors are inline members of the header included
// above, so they exist before this constant is initialised.
const bool defaultsSet = [] {
    StageData::endlessEventStageData = StageData::CreateEventStageData = StageData::TryStageData = DefaultRecord();
    return true;
}();

// They stand behind the record of a stage that has some.
std::shared_ptr<const StageFormat> WithLimitsOfStarWorld(StageFormat stage, std::span<const std::string> more) {
    // Exactly three values count: moves and two star marks. One that is no number becomes 0, and
    // with 0 moves Harder falls back on the ordinary limits.
    if (more.size() == 3) {
        stage.starWorld = {ReadInt(more[0]).value_or(0), ReadInt(more[1]).value_or(0), ReadInt(more[2]).value_or(0)};
    }
    return std::make_shared<const StageFormat>(std::move(stage));
}

// A record as it is written in source: pieces in quotes, joined by "+" at the ends of lines.
std::vector<std::string> Cleaned(std::string record) {
    // A plus goes together with its line end, before bare line ends are removed; afterwards it
    // couldn't be told from one inside the record.
    for (std::string_view gone : {"+\r\n", "+\n", "\r", "\n", "\""}) {
        for (std::size_t at; (at = record.find(gone)) != std::string::npos;) {
            record.erase(at, gone.size());
        }
    }
    return Split(record, ",");
}
}

static const bool kDelivered = AssetBundleLoadManager::SignIn(ORMAccessSrv::Category::PuzzleStage, StageData::Load);

void StageData::Load() {
    StageFormatData.clear();
    int id = 0;
    for (const auto& row : ReadCsv(Files::Read(Files::contentFolder() + "/stages/StageDataExtra.csv").value_or(""))) {
        // The id counts bad rows too, so the rows after them keep their numbers. Create has
        // refused rows shorter than 17 values by the time subspan runs, so that stays in range.
        if (auto stage = StageFormat::Create(++id, row)) {
            StageFormatData.push_back(WithLimitsOfStarWorld(*stage, std::span(row).subspan(StageFormat::Total)));
        }
    }
    if (StageFormatData.empty()) {
        Log::Error("ステージデータがありません！");
    }
    auto* server = SaveData::instance ? SaveData::instance->oRMAccessSrv.get() : nullptr;
    for (const Mst_Srv& row :
         server ? server->GetMstSrv(ORMAccessSrv::Category::PuzzleStage) : std::vector<Mst_Srv>()) {
        int& appVer = Velmora::Scenic::WWW::Json::Post::appVer;
        appVer = std::max(appVer, row.version);
        auto stage = StageFormat::Create(row.id, Split(row.data, ","));
        // StageGoals looks up each colour's picture name with at(), which throws beyond the table,
        // so a delivered stage with too many colours stops here.
        if (!stage || CharacterCount(stage->blocks) < kCells || stage->blockColorTotal < 1 ||
            stage->blockColorTotal > int(BlockPictures::spriteNamesValue.size())) {
            Log::Warning("the delivered stage " + NumberText(row.id) + " can't be played and is left out");
            continue;
        }
        // A delivered stage replaces the shipped one whole, with its own star world limits: Harder
        // then works from the new moves and time.
        auto known = std::ranges::find(StageFormatData, row.id, [](const auto& old) { return old->stageId; });
        if (known == StageFormatData.end()) {
            StageFormatData.push_back(stage);
        } else {
            *known = stage;
        }
    }
    std::ranges::stable_sort(StageFormatData, {}, [](const auto& stage) { return stage->stageId; });
    DifficultStageData.clear();
    for (const auto& stage : StageFormatData) {
        DifficultStageData.push_back(std::make_shared<const StageFormat>(stage->Harder()));
    }
    WorldManager::InitDebugDevice();
}

bool StageData::EndlessEventFlag() { return StageModeManager::CheckEvent(); }
bool StageData::OldMapEventFlag() { return StageModeManager::kind() == PlayKind::EventMap; }
bool StageData::NotUpdateFlag() { return StageModeManager::Rules().event || StageModeManager::kind() == PlayKind::StarWorld; }

void StageData::SetEventStageData(int colors, int seconds, int height, int width) {
    endlessEventStageData[0] = NumberText(colors);
    endlessEventStageData[5] = NumberText(seconds);
    // A flat text doesn't tell its shape, so BlockManager gets height and width as well. 11 by 9
    // gives 99 zeros.
    endlessEventStageData[16] = std::string(std::size_t(std::max(0, height) * std::max(0, width)), '0');
    BlockManager::EventStageHeight = height;
    BlockManager::EventStageWidth = width;
}
void StageData::SetCreateStageData(const std::string& record) { CreateEventStageData = Cleaned(record); }
void StageData::SetTryStageData(const std::string& record) { TryStageData = Cleaned(record); }

int StageData::InitTutorialStageData(int stageNo) {
    auto found = std::ranges::find(tutorialStageData, stageNo, &TutorialStageData::stageNo);
    // The same stage number in another kind of play gets -1, so scripts run in the main world
    // only.
    return StageModeManager::kind() == PlayKind::Map && found != tutorialStageData.end() ? int(found - tutorialStageData.begin()) : -1;
}
std::vector<int> StageData::GetTutorialStageData(int index) {
    bool known = index >= 0 && index < int(tutorialStageData.size());
    // The caller uses up a copy, so the script stays whole for another try; -1 gives an empty
    // list.
    return known ? tutorialStageData[std::size_t(index)].NextColor : std::vector<int>();
}
