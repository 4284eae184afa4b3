// Plays stages and boards of all kinds by chance, with everything that a player can do at any moment, and tells what was lost on the way
// (src/play/RestlessPlayer.h). The number of a play brings it back: tools/restless 1 --from 4711.
#include "Workers.h"
#include "data/SaveData.h"
#include "engine/Random.h"
#include "engine/Text.h"
#include "play/RestlessPlayer.h"
#include "play/StageModeManager.h"
#include "puzzle/BlockPlayer.h"
#include "stage/Event1StageData.h"
#include "stage/StageData.h"
#include "stage/WorldManager.h"

#include <cstdio>
#include <cstring>

namespace {
constexpr int kSteps = 60 * 60;                        // a minute of each
struct Result {
    int touches, paid;
    bool fault;
};

// A stage that another player has made: anything may lie there, with moves or against the clock.
void MakeStage() {
    const auto boards = BlockPlayer::BoardsOfEverything();
    std::vector<std::string> record(StageFormat::Total, "0");
    record[0] = "5";
    record[Random::Range(0, 2) == 0 ? 1 : 5] = "30";
    record.back() = boards[std::size_t(Random::Range(0, int(boards.size())))];
    StageData::SetCreateStageData(Join(record, ","));
}

// Each has a process of its own, so it goes the same whatever was played before it.
Result Play(int play) {
    constexpr PlayKind kinds[] = {PlayKind::Map, PlayKind::EventMap, PlayKind::StarWorld, PlayKind::EventMap, PlayKind::Battle, PlayKind::Map,
                                  PlayKind::Weekly, PlayKind::StageEvent, PlayKind::Guild, PlayKind::PlayersStage};
    Random::Seed(std::uint64_t(play) + 1);
    const PlayKind kind = kinds[std::size_t(play) % std::size(kinds)];
    Event1StageData::EventDataNo = play / int(std::size(kinds)) % 5;
    StageData::SetEventStageData(5, 60, 9, 9);
    MakeStage();
    StageModeManager::SetKind(kind);
    const int stage = StageModeManager::Counts() ? Random::Range(0, WorldManager::GetStageTotal()) + 1 : 1;
    if (auto* stars = WorldManager::GetStageStars()) {
        stars->assign(std::size_t(stage - 1), 3);
    }
    SaveData::instance->data.chancePoint = 5;
    RestlessPlayer::GetReady();
    RestlessPlayer player(BlockPlayer::Open(stage));
    const std::string fault = player.Play(kSteps);
    if (!fault.empty()) {
        std::printf("play %d, %s %d, table %d: %s\n", play, ToText(kind).c_str(), stage, Event1StageData::EventDataNo, fault.c_str());
    }
    return {player.touches, player.paid, !fault.empty()};
}
}

int main(int argc, char** argv) {
    const int plays = argc > 1 ? std::atoi(argv[1]) : 1000;
    const int from = argc > 3 && std::strcmp(argv[2], "--from") == 0 ? std::atoi(argv[3]) : 0;
    if (plays < 1) {
        std::printf("./tools/restless [plays] [--from 0]\nplays the stages of all tables by chance and tells what was lost on the way\n");
        return 2;
    }
    StageData::Load();
    int faults = 0, touches = 0, paid = 0;
    for (const Result& one : Workers::Run<Result>(plays, Play, 1, from)) {
        touches += one.touches;
        paid += one.paid;
        faults += one.fault;
    }
    std::printf("%d plays with %d touches and %d paid helps; %d with a fault\n", plays, touches, paid, faults);
    return faults > 0;
}
