// How hard stages are: three players without eyes play each of them many times (src/play/StagePlayer.h).
// With --set, the limits and the star marks follow from their plays. See docs/stages.md.
#include "data/SaveData.h"
#include "engine/Random.h"
#include "play/Score.h"
#include "play/StageMissions.h"
#include "play/StageModeManager.h"
#include "play/StagePlayer.h"
#include "stage/Event1StageData.h"
#include "stage/StageData.h"
#include "StageCurves.h"
#include "Workers.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <fstream>
#include <numeric>
#include <regex>
#include <sstream>

namespace {
// Play writes it to chancePoint each time, so no play depends on what earlier ones have used up.
constexpr int kHearts = 1000000;
constexpr int kWithoutLimit = 60;                      // moves
constexpr int kRound = 500;                            // scores are multiples of it
constexpr int kFarOff = 10;                            // from the aim, in percent
constexpr int kFewest = 12, kMost = 35;                // moves: fewer are a matter of luck, more are dull

struct Player {
    const char* name;
    int looksAt;                                       // of the moves that work
    double (*aim)(int stage);                          // how often a stage shall be won, of the others at least; 0: no matter
};
constexpr Player kPlayers[] = {{"greedy", StagePlayer::AllMoves, StageCurves::Greedy}, {"fair", 3, StageCurves::Fair},
                               {"careless", 1, StageCurves::Careless}};
// Places in kPlayers, which AllResults follows too: they have to move with its order.
constexpr int kGreedy = 0, kCareless = 2;

struct Options {
    std::vector<int> stages;
    int plays = 200;
    bool set = false;
    PlayKind kind = PlayKind::Map;                     // where they are; Weekly: the board on which events are played

    int hardness(int stage) const { return kind == PlayKind::EventMap ? StageCurves::OnEventMap(stage) : stage; }
    double aim(const Player& who, int stage) const { return who.aim(hardness(stage)); }
};
struct Result {
    bool won, stuck;                                   // stuck: no move was left on the board
    int used, left, score;                             // moves, moves, points with what the moves that are left have brought
    char goal[40];
};
using Results = std::vector<Result>;                   // stage after stage
using AllResults = std::vector<Results>;               // player after player

// Tells what is still to be done, so Play asks before the first move, when that is the whole goal.
// Counts of 0 are left out: 3 toys and 2 lights give "3 toys, 2 lights".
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

// One play from a fresh start. The seed, the kind, the stars and the hearts are all set here,
// since Workers deals out the plays and none can count on what ran before it.
Result Play(PlayKind kind, int stageNo, const Player& who, int play, bool toTheEnd) {
    // A play number has the same seed for each stage and player, so two runs can be compared play
    // by play.
    Random::Seed(std::uint64_t(play) + 1);
    StageModeManager::SetKind(kind);
    // The stages before this one count as won with three stars: stage 5 gets four entries, stage 1
    // none.
    WorldManager::GetStageStars()->assign(std::size_t(stageNo - 1), 3);
    SaveData::instance->data.chancePoint = kHearts;
    StagePlayer player(stageNo, who.looksAt);
    Result result{};
    // result starts as zeros and one byte is held back, so a text that is cut still ends.
    std::strncpy(result.goal, Goal(player).c_str(), sizeof result.goal - 1);
    while (player.Move()) {
    }
    result.won = player.stage.cleared;
    result.stuck = player.board.stalemateFlag;
    result.left = player.stage.restTouchClear;
    result.used = player.stage.restTouchTotal - result.left;
    // SetLimits passes toTheEnd as false: it looks for the score that was reached by playing,
    // without what the moves left over add to it.
    result.score = result.won && toTheEnd ? player.FinalScore() : player.stage.score->currentValue;
    return result;
}

// Plays lie stage after stage: with 200 plays, i = 450 is play 50 of the third stage. At and
// Percent find them by the same sum.
Results PlayAll(const Options& options, const std::vector<int>& stages, const Player& who, bool toTheEnd) {
    return Workers::Run<Result>(int(stages.size()) * options.plays, [&](int i) {
        return Play(options.kind, stages[std::size_t(i / options.plays)], who, i % options.plays, toTheEnd);
    });
}

// The value below which that share of a stage's plays lies; only of those that won, where wanted.
int At(const Results& results, std::size_t stage, int plays, int Result::* value, double share, bool won = true) {
    std::vector<int> values;
    for (int i = 0; i < plays; i++) {
        const Result& one = results[stage * std::size_t(plays) + std::size_t(i)];
        if (one.won || !won) {
            // The moves of a lost play don't tell how many it would have needed, so it counts as
            // 999 and sorts behind those that won.
            values.push_back(one.won || value != &Result::used ? one.*value : 999);
        }
    }
    std::ranges::sort(values);
    // Takes the nearest rank: of 200 values the share 0.25 gives 49.75 + 0.5, so index 50. Without
    // values, as when nobody won, the answer is 0.
    return values.empty() ? 0 : values[std::size_t(share * double(values.size() - 1) + 0.5)];
}
int Percent(const Results& results, std::size_t stage, int plays, auto&& counts) {
    const auto from = results.begin() + std::ptrdiff_t(stage) * plays;
    return int(std::lround(100.0 * double(std::count_if(from, from + plays, counts)) / plays));
}
bool Won(const Result& result) { return result.won; }

// What is played: of the main map the game's own list holds the same records.
std::vector<std::shared_ptr<StageFormat>> records;
// Stages count from 1, and a number outside the map throws. On the main and the event map the
// game's lists share these records, so a change here shows in the next plays.
StageFormat& Record(int stage) { return *records.at(std::size_t(stage - 1)); }

// A stage against the clock gets the score that is to reach, any other one its moves: so that all players win it as often as they
// shall.
void SetLimits(const Options& options) {
    for (int stage : options.stages) {
        // Opens the limit that is sought, so that what players reach without it shows where it has
        // to lie.
        StageFormat& record = Record(stage);
        (record.timeTotal > 0 ? record.scoreTotal : record.touchTotal) = record.timeTotal > 0 ? 0 : kWithoutLimit;
    }
    std::vector<int> limits(options.stages.size());
    for (const Player& who : kPlayers) {
        std::vector<int> stages;                       // where this player counts
        std::ranges::copy_if(options.stages, std::back_inserter(stages), [&](int stage) { return options.aim(who, stage) > 0; });
        const Results results = PlayAll(options, stages, who, false);
        // Stages this player has no aim for aren't played, so results may hold fewer stages than
        // limits: played is the place in the one, i in the other.
        for (std::size_t i = 0, played = 0; i < options.stages.size(); i++) {
            const double aim = options.aim(who, options.stages[i]);
            if (aim <= 0) {
                continue;
            }
            const bool timed = Record(options.stages[i]).timeTotal > 0;
            // An aim of 0.7 takes the score at 0.3, which 70 % of the plays reach, or the moves at
            // 0.7, with which 70 % have won. Lost plays count in both, or the share would be one
            // of the winners only.
            const int wants = timed ? At(results, played, options.plays, &Result::score, 1 - aim, false)
                                    : At(results, played, options.plays, &Result::used, aim, false);
            // The mildest wish wins, the lower score or the higher number of moves, so that no
            // player falls below the aim: 24 and 27 moves give 27. A 0 means that no player has
            // spoken yet.
            limits[i] = limits[i] == 0 ? wants : timed ? std::min(limits[i], wants) : std::max(limits[i], wants);
            played++;
        }
    }
    for (std::size_t i = 0; i < limits.size(); i++) {
        StageFormat& record = Record(options.stages[i]);
        if (record.timeTotal > 0) {
            // Rounds down, to the easier side: 12740 becomes 12500.
            record.scoreTotal = limits[i] / kRound * kRound;
        } else {
            // Where too few plays won, limits holds 999, and the cap makes it 60.
            record.touchTotal = std::min(limits[i], kWithoutLimit);
        }
    }
}

void SetStars(const Options& options, const AllResults& all) {
    for (std::size_t i = 0; i < options.stages.size(); i++) {
        // Up to forEverybody the marks follow the careless player, beyond it the greedy one. Both
        // have played under the new limits by now.
        const Results& results = all[options.hardness(options.stages[i]) <= StageCurves::forEverybody ? kCareless : kGreedy];
        StageFormat& record = Record(options.stages[i]);
        // A reach of 0.3 takes the points at 0.7 among the plays that won, rounded down, so about
        // 30 % of the winners get there.
        auto mark = [&](double reach) { return At(results, i, options.plays, &Result::score, 1 - reach) / kRound * kRound; };
        // Keeps goal, second and third star at least 500 apart, also where nobody won and mark
        // gives 0.
        record.star1 = std::max(mark(StageCurves::secondStar), record.scoreTotal + kRound);
        record.star2 = std::max(mark(StageCurves::thirdStar), record.star1 + kRound);
    }
}

// Of an event's own records only what is played in their place changes.
void Write(const Options& options) {
    const bool event = options.kind == PlayKind::EventMap;
    const std::string path = "content/stages/" + (event ? "Event1Data" + std::to_string(Event1StageData::EventDataNo) : "StageDataExtra") + ".txt";
    std::stringstream text;
    // The file is read whole here, because opening the same path for writing at the end empties
    // it.
    text << std::ifstream(path).rdbuf();
    std::string changed;
    int stage = 0;
    // The loop's last part adds the line, so one that is skipped by continue still gets into
    // changed.
    for (std::string line; std::getline(text, line); changed += line + "\n") {
        // stage keeps its number on lines that begin no stage, so a "played:" line belongs to the
        // stage above it.
        const bool begins = std::sscanf(line.c_str(), "stage %d:", &stage) == 1, own = event && line.find(": like ") == std::string::npos;
        // An event's own record keeps its first line, and its "played:" line is changed instead; a
        // stage of the main map, or one that is like another, is changed in its first line.
        if ((begins ? own : !line.starts_with("played:")) || std::ranges::count(options.stages, stage) == 0) {
            continue;
        }
        const StageFormat& record = Record(stage);
        for (const auto& [what, value] : {std::pair("moves", std::to_string(record.touchTotal)), {"score", std::to_string(record.scoreTotal)},
                                          {"stars", std::to_string(record.star1) + " " + std::to_string(record.star2)}}) {
            // Matches the name behind a colon or comma with all its numbers, so both star marks go
            // at once. The space behind $1 also keeps the value's digits from being read as part
            // of the group's number.
            const std::regex old(std::string("([:,] ") + what + ") [0-9 ]*[0-9]");
            if (std::regex_search(line, old)) {
                line = std::regex_replace(line, old, "$1 " + value, std::regex_constants::format_first_only);
            } else if (event && what != std::string("score")) {
                // An event's line may lack moves or stars, which are then added; a missing score
                // stays missing, and on the main map nothing is added.
                line += std::string(", ") + what + " " + value;
            }
        }
    }
    std::ofstream(path) << changed;
}

void Print(const Options& options, const AllResults& all) {
    std::printf("stage  limit");
    for (const Player& who : kPlayers) {
        std::printf("%11s: aim  won", who.name);
    }
    std::printf("   moves left   points 25 %%    50 %%    75 %%       2 stars        3 stars   goal\n");
    const int plays = options.plays;
    const Results& greedy = all[kGreedy];
    for (std::size_t i = 0; i < options.stages.size(); i++) {
        const int stage = options.stages[i];
        const StageFormat& record = Record(stage);
        const bool timed = record.timeTotal > 0;
        std::printf("%5d  %3d %s", stage, timed ? record.timeTotal : record.touchTotal, timed ? "s" : " ");
        // One player more than 10 points below the aim makes a stage too hard, but it is too easy
        // only if all that have an aim are more than 10 above: for an aim of 70, 59 is hard, 81
        // easy, and 60 to 80 fits.
        bool hard = false, easy = true;
        for (std::size_t who = 0; who < std::size(kPlayers); who++) {
            const int aim = int(std::lround(100 * options.aim(kPlayers[who], stage))), won = Percent(all[who], i, plays, Won);
            std::printf("%14d %%  %3d %%", aim, won);
            hard |= won < aim - kFarOff;
            easy &= aim == 0 || won > aim + kFarOff;
        }
        const int won = Percent(greedy, i, plays, Won);
        auto points = [&](double share) { return At(greedy, i, plays, &Result::score, share); };
        // Both shares are of all plays, so dividing gives that of the winners: 10 % that reach the
        // mark out of 40 % won are 25 %.
        auto reach = [&](int mark) {                   // of those that win
            const int reached = Percent(greedy, i, plays, [mark](const Result& one) { return one.won && one.score >= mark; });
            return won == 0 ? 0 : 100 * reached / won;
        };
        const int stuck = Percent(greedy, i, plays, [](const Result& one) { return one.stuck; });
        const char* notes[] = {
            won == 0 ? "can't be won" : "", hard ? "too hard" : "", easy ? "too easy" : "",
            !timed && record.touchTotal > kMost ? "many moves" : !timed && record.touchTotal < kFewest ? "few moves" : "",
            stuck > 0 ? "gets stuck" : ""};
        std::printf("%13d   %11d %7d %7d%8d %3d %% %8d %3d %%   %s", At(greedy, i, plays, &Result::left, 0.5), points(0.25), points(0.5),
                    points(0.75), record.star1, reach(record.star1), record.star2, reach(record.star2), greedy[i * std::size_t(plays)].goal);
        for (const char* note : notes) {
            std::printf(*note ? "   ! %s" : "%s", note);
        }
        std::printf("\n");
    }
}
}

// What the minute of the events' board brings.
void PrintBoard(const Options& options, const AllResults& all) {
    constexpr double shares[] = {0.25, 0.5, 0.75, 0.95, 1};
    std::printf("points below which these plays stay");
    for (double share : shares) {
        std::printf("%7d %%", int(100 * share));
    }
    for (std::size_t who = 0; who < std::size(kPlayers); who++) {
        std::printf("\n%35s", kPlayers[who].name);
        for (double share : shares) {
            // The board is one stage, hence place 0, and its lost plays count as well.
            std::printf("%9d", At(all[who], 0, options.plays, &Result::score, share, false));
        }
    }
    std::printf("\n");
}

int main(int argc, char** argv) {
    Options options;
    for (int i = 1; i < argc; i++) {
        const std::string word = argv[i];
        if (word == "--set") {
            options.set = true;
        } else if (word == "--star-world") {
            options.kind = PlayKind::StarWorld;
        } else if (word == "--board") {
            options.kind = PlayKind::Weekly;
        } else if (word == "--event" && i + 1 < argc) {
            options.kind = PlayKind::EventMap;
            Event1StageData::EventDataNo = std::atoi(argv[++i]);
        } else if (word == "--plays" && i + 1 < argc) {
            // At least 1, since Percent divides by it.
            options.plays = std::max(std::atoi(argv[++i]), 1);
        } else if (std::atoi(word.c_str()) > 0) {
            options.stages.push_back(std::atoi(word.c_str()));
        } else {
            std::printf("./tools/balance [stages] [--plays 200] [--set]\n"
                        "plays stages and prints how hard they are; --set writes the limits and marks that fit\n"
                        "--star-world, --event 0: those of another map; --board: the minute of an event, and its points\n"
                        "JOBS=3 ./tools/balance leaves the other cores alone\n");
            return word == "--help" ? 0 : 2;
        }
    }
    StageData::Load();
    StageData::SetEventStageData(5, 60, 9, 9);
    StageModeManager::SetKind(options.kind);
    const bool board = options.kind == PlayKind::Weekly;
    const int total = board ? 1 : WorldManager::GetStageTotal();
    for (int i = 0; i < total; i++) {
        // These are copies. On the two maps that --set can change they take the originals' places
        // in the game's lists, so that new limits are played; elsewhere they are only read.
        records.push_back(std::make_shared<StageFormat>(*WorldManager::GetStageData(i)));
        if (options.kind == PlayKind::Map || options.kind == PlayKind::EventMap) {
            (options.kind == PlayKind::Map ? StageData::StageFormatData : Event1StageData::Stages())[std::size_t(i)] = records.back();
        }
    }
    if (options.stages.empty()) {
        options.stages.resize(std::size_t(total));
        std::iota(options.stages.begin(), options.stages.end(), 1);
    }
    std::erase_if(options.stages, [total](int stage) { return stage > total; });
    options.set &= options.kind == PlayKind::Map || options.kind == PlayKind::EventMap;        // the star world's limits follow from these
    if (options.set && options.kind == PlayKind::EventMap) {           // there the clock is set by hand: some of its boards have other goals, too
        std::erase_if(options.stages, [](int stage) { return Record(stage).timeTotal > 0; });
    }
    // The order matters: limits first, then the plays under them, then the stars from these plays,
    // and the file last, when both are known. Without --set the plays still run, for the table.
    if (options.set) {
        SetLimits(options);
    }
    AllResults all;
    for (const Player& who : kPlayers) {
        all.push_back(PlayAll(options, options.stages, who, true));
    }
    if (options.set) {
        SetStars(options, all);
        Write(options);
    }
    board ? PrintBoard(options, all) : Print(options, all);
}
