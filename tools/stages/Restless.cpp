// Plays the stages of all tables by chance, with everything that a player can do at any moment, and tells what was lost on the way
// (src/play/RestlessPlayer.h). The number of a play brings it back: tools/restless 1 --from 4711.
#include "Workers.h"
#include "data/SaveData.h"
#include "engine/Random.h"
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
    char stage[60], fault[600];
    int touches, paid;
};

// The first board of a process sees what comes once. It is played by nobody, so that a play goes the same whatever was before it.
void Open() {
    static bool opened = false;
    if (!std::exchange(opened, true)) {
        RestlessPlayer::GetReady();
        BlockPlayer::Open(1);
    }
}

Result Play(int play) {
    Open();
    constexpr PlayKind kinds[] = {PlayKind::Map, PlayKind::EventMap, PlayKind::StarWorld, PlayKind::EventMap, PlayKind::Battle};
    Random::Seed(std::uint64_t(play) + 1);
    const PlayKind kind = kinds[std::size_t(play) % std::size(kinds)];
    Event1StageData::EventDataNo = play / int(std::size(kinds)) % 5;
    StageData::SetEventStageData(5, 60, 9, 9);
    StageModeManager::SetKind(kind);
    const int stage = kind == PlayKind::Battle ? 1 : Random::Range(0, WorldManager::GetStageTotal()) + 1;
    if (auto* stars = WorldManager::GetStageStars()) {
        stars->assign(std::size_t(stage - 1), 3);
    }
    SaveData::instance->data.chancePoint = 5;
    Result result{};
    std::snprintf(result.stage, sizeof result.stage, "%s %d, table %d", ToText(kind).c_str(), stage, Event1StageData::EventDataNo);
    RestlessPlayer::GetReady();
    RestlessPlayer player(BlockPlayer::Open(stage));
    const std::string fault = player.Play(kSteps);
    result.touches = player.touches;
    result.paid = player.paid;
    std::strncpy(result.fault, fault.c_str(), sizeof result.fault - 1);
    return result;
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
    const auto results = Workers::Run<Result>(plays, [from](int i) { return Play(from + i); });
    for (int i = 0; i < plays; i++) {
        const Result& one = results[std::size_t(i)];
        touches += one.touches;
        paid += one.paid;
        if (*one.fault) {
            faults++;
            std::printf("play %d, %s: %s\n", from + i, one.stage, one.fault);
        }
    }
    std::printf("%d plays with %d touches and %d paid helps; %d with a fault\n", plays, touches, paid, faults);
    return faults > 0;
}
