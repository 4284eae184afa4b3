// How hard the stages of the main map are: two players without eyes play each of them many times. The greedy one takes the
// move that does most for the goals at once, without looking ahead; the careless one takes any move that it finds.
// Stages are read as they stand in build/content. See docs/stages.md.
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
#include "play/StageModeManager.h"
#include "puzzle/BlockPlayer.h"
#include "stage/StageData.h"

#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <set>
#include <thread>

namespace {
constexpr int kHearts = 1000000, kPatience = 60 * 60, kThinking = 60;      // the last two in steps
constexpr int kNoLimit = 150;                                             // moves, with --free

struct Options {
    std::vector<int> stages;
    int plays = 200, jobs = int(std::thread::hardware_concurrency());
    bool free = false;
};
struct Result {
    bool played, won;
    int moves, left, clearScore, score;                // score: with what the moves that are left have brought
};

// ------------------------------------------------------------------------------------------------------------ the players

class Player {
public:
    Player(BlockManager& board, const StageModeManager& stage, bool careless)
        : board(board), stage(stage), careless(careless) {}

    bool Move() {
        Block *from = nullptr, *to = nullptr;
        double best = -1;
        board.EachPair([&](Block& a, Block& b) {
            if (board.SwapSuccess(a, b)) {
                const double worth = (careless ? 0 : Worth(a, b)) + Random::Range(0.0f, 1.0f);
                if (worth > best) {
                    best = worth;
                    from = &a;
                    to = &b;
                }
            }
            return false;
        });
        if (from) {
            BlockPlayer::Drag(*from, *to);
        }
        return from;
    }

private:
    using Cells = std::set<const Block*>;

    // What would be released at once, weighed by the goals, and the special blocks that would come of it.
    double Worth(const Block& a, const Block& b) const {
        Cells released;
        double worth = 0;
        for (auto [here, comes] : {std::pair(&a, &b), {&b, &a}}) {
            if (!comes->matches()) {
                continue;
            }
            Cells across{comes}, down{comes};
            for (int way : {-1, 1}) {
                Follow(across, *here, way, 0, a, b);
                Follow(down, *here, 0, way, a, b);
            }
            const std::size_t longest = std::max(across.size(), down.size());
            if (across.size() >= 3 && down.size() >= 3) {
                worth += 10;
            } else if (longest >= 4) {
                worth += longest >= 5 ? 15 : 7;
            }
            for (const Cells& run : {across, down}) {
                if (run.size() >= 3) {
                    for (const Block* block : run) {
                        Release(released, *block);
                    }
                }
            }
        }
        if (released.empty()) {                        // two special blocks, or one with anything
            const bool rainbow = !a.attribute().sameCheckFlag || !b.attribute().sameCheckFlag;
            worth += 12;
            Release(released, a);
            Release(released, b);
            if (rainbow) {
                const int color = a.attribute().sameCheckFlag ? a.blockColor : b.blockColor;
                board.EachRow([&](const Block& block) {
                    if (block.matches() && block.blockColor == color) {
                        released.insert(&block);
                    }
                });
            }
        }
        for (const Block* block : released) {
            worth += WorthOf(*block);
        }
        return worth;
    }

    void Follow(Cells& run, const Block& from, int x, int y, const Block& a, const Block& b) const {
        const int color = (*run.begin())->blockColor;
        for (const Block* cell = board.GetBlock(from.indexX + x, from.indexY + y); cell;
             cell = board.GetBlock(cell->indexX + x, cell->indexY + y)) {
            const Block* lies = cell == &a ? &b : cell == &b ? &a : cell;
            if (!lies->matches() || lies->blockColor != color) {
                return;
            }
            run.insert(lies);
        }
    }

    void Release(Cells& released, const Block& block) const {
        if (!released.insert(&block).second) {
            return;
        }
        const BlockAttribute& rules = block.attribute();
        if (!rules.lineXReleaseFlag && !rules.lineYReleaseFlag && !rules.nineReleaseFlag) {
            return;
        }
        board.EachRow([&](const Block& other) {
            const int x = std::abs(other.indexX - block.indexX), y = std::abs(other.indexY - block.indexY);
            if (other.attribute().releasePossible && !other.attribute().emptyFlag &&
                ((rules.lineXReleaseFlag && y == 0) || (rules.lineYReleaseFlag && x == 0) ||
                 (rules.nineReleaseFlag && x <= 1 && y <= 1))) {
                Release(released, other);
            }
        });
    }

    double WorthOf(const Block& block) const {
        double worth = 1 + 6 * (block.plateLife > 0);
        const std::size_t color = std::size_t(block.blockColor);
        if (color < stage.colorRestTotals.size() && block.matches() &&
            stage.colorRestTotals[color] > board.colorReleaseCounts[color]) {
            worth += 4;
        }
        worth += 4 * block.attribute().ribbonFlag;
        for (auto [x, y] : {std::pair(-1, 0), {1, 0}, {0, -1}, {0, 1}}) {
            const Block* side = board.GetBlock(block.indexX + x, block.indexY + y);
            worth += side && side->attribute().sideReleaseFlag ? 3 : 0;
        }
        for (int y = block.indexY - 1; y >= 0; y--) {  // what must come down comes down
            worth += board.GetBlock(block.indexX, y)->attribute().clearBlockFlag ? 4 : 0;
        }
        return worth;
    }

    BlockManager& board;
    const StageModeManager& stage;
    bool careless;
};

// --------------------------------------------------------------------------------------------------------------- one play

Result Play(int stageNo, bool careless, int play, bool free) {
    Random::Seed(std::uint64_t(play) + 1);
    SaveData::instance->data.stageStars.assign(std::size_t(stageNo - 1), 3);
    SaveData::instance->data.chancePoint = kHearts;
    BlockManager& board = BlockPlayer::Open(stageNo);
    StageModeManager& stage = *World::FindComponent<StageModeManager>();
    if (free && stage.restTouchTotal > 0) {
        stage.restTouchTotal = kNoLimit;
        stage.restTouch(kNoLimit);
    }
    Player player(board, stage, careless);
    Result result{.played = true};
    auto wait = [&](int most, auto&& until) {
        for (int i = 0; i < most && !until(); i++) {
            Game::Step();
        }
    };
    for (int tries = 0; tries < 2 * kNoLimit && !stage.resultFlag && !board.stalemateFlag; tries++) {
        wait(kPatience, [&] { return stage.resultFlag || BlockPlayer::Rests(board); });
        wait(kThinking, [&] { return stage.resultFlag; });
        const int before = stage.restTouch();
        if (stage.resultFlag || !player.Move()) {
            break;
        }
        result.moves += stage.restTouchTotal <= 0 || stage.restTouch() < before;
    }
    result.won = stage.resultFlag && stage.missionList.empty() && stage.colorMissionList.empty();
    result.left = stage.restTouchClear;
    result.clearScore = result.score = stage.score->currentValue;
    if (result.won && !free) {
        wait(kPatience, [&] { return stage.starTotal > 0; });
        result.score = stage.score->currentValue;
    }
    return result;
}

void Work(int job, const Options& options, Result* results) {
    const auto folder = std::filesystem::temp_directory_path() / ("balance-" + std::to_string(getpid()));
    Files::playerFolder(folder.string());
    Device::Use(std::make_unique<TestDevice>());
    Driver::HoldClock({2024, 5, 1, 12});
    MainManager::firstScene.clear();
    World::LoadScene("Start");
    Game::Step();
    StageData::Load();
    SceneManager2::instance->enabled(false);           // the ways out of a result lead nowhere
    const int all = int(options.stages.size()) * 2 * options.plays;
    for (int i = job; i < all; i += options.jobs) {
        results[i] = Play(options.stages[std::size_t(i / options.plays / 2)], i / options.plays % 2, i % options.plays,
                          options.free);
    }
    World::Clear();
    std::filesystem::remove_all(folder);
}

// ---------------------------------------------------------------------------------------------------------------- the table

int At(std::vector<int> values, double share) {        // 0.5: the middle one
    std::ranges::sort(values);
    return values.empty() ? 0 : values[std::size_t(share * double(values.size() - 1) + 0.5)];
}

void Print(const Options& options, const Result* results) {
    std::printf(options.free ? "stage  limit  needed by the greedy player: 10 %% 25 %% 33 %% 50 %% 75 %% 90 %% of plays   "
                               "points when cleared   careless 50 %%\n"
                             : "stage  limit   greedy: won  left   stars 1  2  3      points 10 %%  50 %%  90 %%   "
                               "careless: won\n");
    for (std::size_t i = 0; i < options.stages.size(); i++) {
        const StageFormat& stage = *StageData::StageFormatData.at(std::size_t(options.stages[i] - 1));
        std::vector<int> needed[2], left, points, clearPoints;
        int won[2] = {}, stars[3] = {};
        for (int rule = 0; rule < 2; rule++) {
            for (int play = 0; play < options.plays; play++) {
                const Result& one = results[(int(i) * 2 + rule) * options.plays + play];
                needed[rule].push_back(one.won ? one.moves : 999);
                won[rule] += one.won;
                if (one.won && rule == 0) {
                    left.push_back(one.left);
                    points.push_back(one.score);
                    clearPoints.push_back(one.clearScore);
                    stars[(one.score >= stage.star1) + (one.score >= stage.star2)]++;
                }
            }
        }
        const std::string limit = stage.touchTotal > 0 ? std::to_string(stage.touchTotal)
                                                       : std::to_string(stage.timeTotal) + " s";
        std::printf("%5d  %5s", options.stages[i], limit.c_str());
        if (options.free) {
            std::printf("  ");
            for (double share : {0.1, 0.25, 0.333, 0.5, 0.75, 0.9}) {
                std::printf(" %4d", At(needed[0], share));
            }
            std::printf("    %6d %6d %6d    %4d\n", At(clearPoints, 0.1), At(clearPoints, 0.5), At(clearPoints, 0.9),
                        At(needed[1], 0.5));
        } else {
            auto percent = [](int part, std::size_t all) { return all == 0 ? 0 : int(std::lround(100.0 * part / double(all))); };
            std::printf("       %3d %%  %4d      %3d %3d %3d       %6d %6d %6d        %3d %%\n",
                        percent(won[0], std::size_t(options.plays)), At(left, 0.5), percent(stars[0], points.size()),
                        percent(stars[1], points.size()), percent(stars[2], points.size()), At(points, 0.1),
                        At(points, 0.5), At(points, 0.9), percent(won[1], std::size_t(options.plays)));
        }
    }
}
}

int main(int argc, char** argv) {
    Options options;
    for (int i = 1; i < argc; i++) {
        const std::string word = argv[i];
        if (word == "--free") {
            options.free = true;
        } else if (word == "--plays" && i + 1 < argc) {
            options.plays = std::max(std::atoi(argv[++i]), 1);
        } else if (std::atoi(word.c_str()) > 0) {
            options.stages.push_back(std::atoi(word.c_str()));
        } else {
            std::printf("./tools/balance [stages] [--plays 200] [--free]\n"
                        "plays stages of the main map and prints how hard they are; with --free, how many moves they need\n");
            return word == "--help" ? 0 : 2;
        }
    }
    if (const char* jobs = std::getenv("JOBS")) {
        options.jobs = std::max(std::atoi(jobs), 1);
    }
    StageData::Load();
    const int total = StageData::stageTotal();
    if (options.stages.empty()) {
        for (int stage = 1; stage <= total; stage++) {
            options.stages.push_back(stage);
        }
    }
    std::erase_if(options.stages, [total](int stage) { return stage > total; });
    const std::size_t bytes = options.stages.size() * 2 * std::size_t(options.plays) * sizeof(Result);
    auto* results = static_cast<Result*>(mmap(nullptr, std::max<std::size_t>(bytes, 1), PROT_READ | PROT_WRITE,
                                              MAP_SHARED | MAP_ANONYMOUS, -1, 0));
    for (int job = 0; job < options.jobs; job++) {
        if (fork() == 0) {
            Work(job, options, results);
            _exit(0);
        }
    }
    bool failed = false;
    for (int status; wait(&status) > 0;) {
        failed |= status != 0;
    }
    Print(options, results);
    return failed;
}
