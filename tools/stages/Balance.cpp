// How hard the stages of the main map are: two players without eyes play each of them many times (src/play/StagePlayer.h).
// With --set, the limits and the star marks follow from their plays. See docs/stages.md.
#include "app/MainManager.h"
#include "app/SceneManager2.h"
#include "data/SaveData.h"
#include "engine/Clock.h"
#include "engine/Device.h"
#include "engine/Driver.h"
#include "engine/Files.h"
#include "engine/Game.h"
#include "engine/Random.h"
#include "engine/World.h"
#include "play/Score.h"
#include "play/StageMissions.h"
#include "play/StageModeManager.h"
#include "play/StagePlayer.h"
#include "stage/Event1StageData.h"
#include "stage/StageData.h"

#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <numeric>
#include <regex>
#include <sstream>
#include <thread>

namespace {
constexpr int kHearts = 1000000;
constexpr int kWithoutLimit = 60;                      // moves
constexpr double kSecondStar = 0.3, kThirdStar = 0.75; // of the plays that win stay below
constexpr int kRound = 500;                            // scores are multiples of it
constexpr int kFarOff = 10;                            // from the aim, in percent
constexpr int kFewest = 12, kMost = 35;                // moves: fewer are a matter of luck, more are dull
constexpr int kForEverybody = 15;                      // so many stages are won by whoever makes moves

// How often the greedy player shall win a stage: it falls from nearly always to every third time, in waves of ten stages,
// so that an easier one follows upon a hard one.
double Aim(int stage) {
    constexpr double wave[10] = {-1, 1, 0.6, 0, -0.4, 0.2, 0.6, 0, -0.4, -0.7};        // by the last digit
    return std::min(0.99 - 0.0055 * (stage - 1) + std::min(0.003 * stage, 0.12) * wave[stage % 10], 0.99);
}
// How often the careless one shall at least: who is still learning the game plays like that. 0 from stage 27 on.
double AimOfCareless(int stage) {
    return std::max(0.97 - 0.026 * (stage - 1) - 0.024 * std::max(stage - kForEverybody, 0), 0.0);
}

struct Options {
    std::vector<int> stages;
    int plays = 200;
    bool set = false, starWorld = false;
    int event = -1;                                    // the stages of this event table
};
struct Result {
    bool won, stuck;                                   // stuck: no move was left on the board
    int used, left, score;                             // moves, moves, points with what the moves that are left have brought
    char goal[40];
};
using Results = std::vector<Result>;                   // stage after stage

std::string Goal(const StagePlayer& play) {
    const BlockManager& board = play.board;
    std::string text;
    auto sum = [](const auto& totals) { return std::accumulate(totals.begin(), totals.end(), 0); };
    const int toys = sum(board.clearBlockTotal), colors = sum(play.stage.missions->colorRestTotals);
    for (auto [what, count] : {std::pair("plates", board.plateTotal), {"toys", toys}, {"rascals", board.enemyTotal},
                               {"flowers", board.flowerNeed - board.flowerCurrent}, {"ribbons", board.ribbonTotal},
                               {"lights", board.loopPlateTotal}, {"clovers", board.cloverNeed}, {"colours", colors},
                               {"points", play.stage.scoreStar1}}) {
        if (count > 0) {
            text += (text.empty() ? "" : ", ") + std::to_string(count) + " " + what;
        }
    }
    return text;
}

Result Play(int stageNo, bool careless, int play, bool toTheEnd) {
    Random::Seed(std::uint64_t(play) + 1);
    SaveData::instance->data.stageStars.assign(std::size_t(stageNo - 1), 3);
    SaveData::instance->data.chancePoint = kHearts;
    StagePlayer player(stageNo, careless);
    Result result{};
    std::strncpy(result.goal, Goal(player).c_str(), sizeof result.goal - 1);
    while (player.Move()) {
    }
    result.won = player.stage.cleared;
    result.stuck = player.board.stalemateFlag;
    result.left = player.stage.restTouchClear;
    result.used = player.stage.restTouchTotal - result.left;
    result.score = result.won && toTheEnd ? player.FinalScore() : player.stage.score->currentValue;
    return result;
}

// Plays on all cores.
Results PlayAll(const std::vector<int>& stages, bool careless, int plays, bool toTheEnd) {
    const int all = int(stages.size()) * plays;
    const std::size_t bytes = sizeof(std::atomic<int>) + std::size_t(all) * sizeof(Result);
    void* shared = mmap(nullptr, bytes, PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    auto& next = *new (shared) std::atomic<int>(0);
    auto* results = reinterpret_cast<Result*>(&next + 1);
    const char* wanted = std::getenv("JOBS");
    const int jobs = std::max(wanted ? std::atoi(wanted) : int(std::thread::hardware_concurrency()), 1);
    for (int job = 0; job < jobs; job++) {
        if (fork() == 0) {
            const auto folder = std::filesystem::temp_directory_path() / ("balance-" + std::to_string(getpid()));
            Files::playerFolder(folder.string());
            Device::Use(std::make_unique<TestDevice>());
            Driver::HoldClock({2024, 5, 1, 12});
            MainManager::firstScene.clear();
            World::LoadScene("Start");
            Game::Step();
            SceneManager2::instance->enabled(false);   // the ways out of a result lead nowhere
            for (int i; (i = next++) < all;) {
                results[i] = Play(stages[std::size_t(i / plays)], careless, i % plays, toTheEnd);
            }
            World::Clear();
            std::filesystem::remove_all(folder);
            _exit(0);
        }
    }
    bool failed = false;
    for (int status; wait(&status) > 0;) {
        failed |= status != 0;
    }
    Results copy(results, results + all);
    munmap(shared, bytes);
    if (failed) {
        std::fprintf(stderr, "a player has stopped before its end\n");
        std::exit(1);
    }
    return copy;
}

// The value below which that share of a stage's plays lies; only of those that won, where wanted.
int At(const Results& results, std::size_t stage, int plays, int Result::* value, double share, bool won = true) {
    std::vector<int> values;
    for (int i = 0; i < plays; i++) {
        const Result& one = results[stage * std::size_t(plays) + std::size_t(i)];
        if (one.won || !won) {
            values.push_back(one.won || value != &Result::used ? one.*value : 999);
        }
    }
    std::ranges::sort(values);
    return values.empty() ? 0 : values[std::size_t(share * double(values.size() - 1) + 0.5)];
}
int Percent(const Results& results, std::size_t stage, int plays, auto&& counts) {
    const auto from = results.begin() + std::ptrdiff_t(stage) * plays;
    return int(std::lround(100.0 * double(std::count_if(from, from + plays, counts)) / plays));
}
bool Won(const Result& result) { return result.won; }

// What is played: the game's own list holds the same records.
std::vector<std::shared_ptr<StageFormat>> records;
StageFormat& Record(int stage) { return *records.at(std::size_t(stage - 1)); }

// A stage against the clock gets the score that is to reach, any other one its moves: so that both players win it as often
// as they shall.
void SetLimits(const Options& options) {
    for (int stage : options.stages) {
        StageFormat& record = Record(stage);
        (record.timeTotal > 0 ? record.scoreTotal : record.touchTotal) = record.timeTotal > 0 ? 0 : kWithoutLimit;
    }
    const Results greedy = PlayAll(options.stages, false, options.plays, false);
    std::vector<int> first;                            // where the careless player counts
    std::ranges::copy_if(options.stages, std::back_inserter(first), [](int stage) { return AimOfCareless(stage) > 0; });
    const Results careless = PlayAll(first, true, options.plays, false);
    for (std::size_t i = 0, ofFirst = 0; i < options.stages.size(); i++) {
        StageFormat& record = Record(options.stages[i]);
        const double aim = Aim(options.stages[i]), ofCareless = AimOfCareless(options.stages[i]);
        const std::size_t place = ofCareless > 0 ? ofFirst++ : 0;
        auto both = [&](int Result::* value, bool least) {
            const int one = At(greedy, i, options.plays, value, least ? 1 - aim : aim, false);
            const int other = ofCareless > 0
                                  ? At(careless, place, options.plays, value, least ? 1 - ofCareless : ofCareless, false)
                                  : one;
            return least ? std::min(one, other) : std::max(one, other);
        };
        if (record.timeTotal > 0) {
            record.scoreTotal = both(&Result::score, true) / kRound * kRound;
        } else {
            record.touchTotal = std::min(both(&Result::used, false), kWithoutLimit);
        }
    }
}

void SetStars(const Options& options, const Results& greedy, const Results& careless) {
    for (std::size_t i = 0; i < options.stages.size(); i++) {
        const Results& results = options.stages[i] <= kForEverybody ? careless : greedy;
        StageFormat& record = Record(options.stages[i]);
        auto mark = [&](double share) { return At(results, i, options.plays, &Result::score, share) / kRound * kRound; };
        record.star1 = std::max(mark(kSecondStar), record.scoreTotal + kRound);
        record.star2 = std::max(mark(kThirdStar), record.star1 + kRound);
    }
}

void Write(const Options& options) {
    const std::string path = "content/stages/StageDataExtra.txt";
    std::stringstream text;
    text << std::ifstream(path).rdbuf();
    std::string changed;
    for (std::string line; std::getline(text, line); changed += line + "\n") {
        int stage = 0;
        if (std::sscanf(line.c_str(), "stage %d:", &stage) == 1 && std::ranges::count(options.stages, stage) > 0) {
            const StageFormat& record = Record(stage);
            auto set = [&](const char* what, const std::string& value) {
                line = std::regex_replace(line, std::regex(std::string(", ") + what + " [0-9 ]*[0-9]"),
                                          std::string(", ") + what + " " + value, std::regex_constants::format_first_only);
            };
            set("moves", std::to_string(record.touchTotal));
            set("score", std::to_string(record.scoreTotal));
            set("stars", std::to_string(record.star1) + " " + std::to_string(record.star2));
        }
    }
    std::ofstream(path) << changed;
}

void Print(const Options& options, const Results& greedy, const Results& careless) {
    std::printf("stage  limit   greedy: aim  won   careless: aim  won   moves left   points 25 %%    50 %%    75 %%"
                "       2 stars        3 stars   goal\n");
    const int plays = options.plays;
    for (std::size_t i = 0; i < options.stages.size(); i++) {
        const int stage = options.stages[i];
        const StageFormat& record = Record(stage);
        const int won = Percent(greedy, i, plays, Won), aim = int(std::lround(100 * Aim(stage)));
        auto points = [&](double share) { return At(greedy, i, plays, &Result::score, share); };
        auto reach = [&](int mark) {                   // of those that win
            const int all = Percent(greedy, i, plays, [mark](const Result& one) { return one.won && one.score >= mark; });
            return won == 0 ? 0 : 100 * all / won;
        };
        const bool timed = record.timeTotal > 0;
        const int ofCareless = Percent(careless, i, plays, Won), aimOfCareless = int(std::lround(100 * AimOfCareless(stage)));
        std::printf("%5d  %3d %s   %7d %%  %3d %%   %9d %%  %3d %%   %10d   %11d %7d %7d", stage,
                    timed ? record.timeTotal : record.touchTotal, timed ? "s" : " ", aim, won, aimOfCareless, ofCareless,
                    At(greedy, i, plays, &Result::left, 0.5), points(0.25), points(0.5), points(0.75));
        const int stuck = Percent(greedy, i, plays, [](const Result& one) { return one.stuck; });
        const char* notes[] = {
            won == 0 ? "can't be won" : "",
            won < aim - kFarOff || ofCareless < aimOfCareless - kFarOff ? "too hard" : "",
            won > aim + kFarOff && (aimOfCareless == 0 || ofCareless > aimOfCareless + kFarOff) ? "too easy" : "",
            !timed && record.touchTotal > kMost ? "many moves" : !timed && record.touchTotal < kFewest ? "few moves" : "",
            stuck > 0 ? "gets stuck" : ""};
        std::printf("%8d %3d %% %8d %3d %%   %s", record.star1, reach(record.star1), record.star2, reach(record.star2),
                    greedy[i * std::size_t(plays)].goal);
        for (const char* note : notes) {
            std::printf(*note ? "   ! %s" : "%s", note);
        }
        std::printf("\n");
    }
}
}

int main(int argc, char** argv) {
    Options options;
    for (int i = 1; i < argc; i++) {
        const std::string word = argv[i];
        if (word == "--set") {
            options.set = true;
        } else if (word == "--star-world") {
            options.starWorld = true;
        } else if (word == "--event" && i + 1 < argc) {
            options.event = std::atoi(argv[++i]);
        } else if (word == "--plays" && i + 1 < argc) {
            options.plays = std::max(std::atoi(argv[++i]), 1);
        } else if (std::atoi(word.c_str()) > 0) {
            options.stages.push_back(std::atoi(word.c_str()));
        } else {
            std::printf("./tools/balance [stages] [--plays 200] [--set] [--star-world] [--event 0]\n"
                        "plays stages and prints how hard they are; --set writes the limits and marks that fit\n"
                        "JOBS=3 ./tools/balance leaves the other cores alone\n");
            return word == "--help" ? 0 : 2;
        }
    }
    StageData::Load();
    if (options.event >= 0) {
        Event1StageData::EventDataNo = options.event;
        StageData::StageFormatData = Event1StageData::Stages();
    }
    for (auto& stage : StageData::StageFormatData) {
        stage = records.emplace_back(std::make_shared<StageFormat>(options.starWorld ? stage->Harder() : *stage));
    }
    const int total = StageData::stageTotal();
    if (options.stages.empty()) {
        options.stages.resize(std::size_t(total));
        std::iota(options.stages.begin(), options.stages.end(), 1);
    }
    std::erase_if(options.stages, [total](int stage) { return stage > total; });
    options.set &= !options.starWorld && options.event < 0;       // their limits follow from those of the main world
    if (options.set) {
        SetLimits(options);
    }
    const Results greedy = PlayAll(options.stages, false, options.plays, true);
    const Results careless = PlayAll(options.stages, true, options.plays, true);
    if (options.set) {
        SetStars(options, greedy, careless);
        Write(options);
    }
    Print(options, greedy, careless);
}
