#include "stage/Event1StageData.h"

#include "engine/Csv.h"
#include "engine/Files.h"
#include "engine/Numbers.h"
#include "event/EventRankings.h"
#include "play/StageModeManager.h"
#include "stage/StageFormat.h"
#include "stage/WorldManager.h"

#include <array>

namespace {
struct Table {
    std::vector<std::string> data;
    std::vector<std::shared_ptr<const StageFormat>> stages;
};

Table& InForce() {
    static auto tables = [] {
        std::array<Table, 5> all;
        for (std::size_t number = 0; number < all.size(); number++) {
            const std::string path = Files::contentFolder() + "/stages/Event1Data" + NumberText(int(number)) + ".csv";
            for (const std::vector<std::string>& row : ReadCsv(Files::Read(path).value_or(""))) {
                const auto record = std::span(row).first(std::min(row.size(), std::size_t(StageFormat::Total)));
                const auto played = std::span(row).last(record.size());        // another one may follow, for the players
                all[number].data.insert(all[number].data.end(), record.begin(), record.end());
                all[number].stages.push_back(StageFormat::Create(int(all[number].stages.size()) + 1, played));
            }
        }
        return all;
    }();
    const int number = Event1StageData::EventDataNo;
    return tables[number > 0 && number < int(tables.size()) ? std::size_t(number) : 0];
}
}

const std::vector<std::string>& Event1StageData::GetEventData() { return InForce().data; }
int Event1StageData::stageTotal() { return int(Stages().size()); }
std::vector<std::shared_ptr<const StageFormat>>& Event1StageData::Stages() { return InForce().stages; }

const EventRewardDto* Event1StageData::Treasure(int stage) {
    const auto& event = EventRanking::Of(EventKind::Stage).eventReward;
    if (StageModeManager::kind() != PlayKind::EventMap || !event) {
        return nullptr;
    }
    const auto found = std::ranges::find(event->list(), stage, &EventRewardDto::ptNeededEnd);
    return found == event->list().end() ? nullptr : &*found;
}

void Event1StageData::NoteTreasure(int stage) {
    using Play = StageModeManager;
    Play::stageTreasureItem.reset();
    const EventRewardDto* treasure = Treasure(stage);
    const std::vector<int>* stars = WorldManager::GetStageStars();
    const bool cleared = stars && stage <= int(stars->size()) && (*stars)[std::size_t(stage - 1)] > 0;
    if (treasure && !cleared) {
        Play::stageTreasureItem = {RewardCategory(treasure->presentCatId), treasure->presentId, treasure->presentVolume, stage};
    }
}
