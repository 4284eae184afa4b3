// Runs the tests. Each case has a process of its own, forked from this one so that it starts at once, with its own
// data folder and without a screen; several run side by side.
//
//     tests                                   all of them
//     tests --gtest_filter='World*:Shop.*'    some
//     tests --here --gtest_filter=Shop.Opens  in this process, for a debugger
#include "Game.h"

#include "engine/Numbers.h"

#include <gtest/gtest.h>

#include <fnmatch.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <csignal>
#include <cstdint>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <map>
#include <set>
#include <sstream>
#include <string>
#include <thread>
#include <vector>

// The sanitizer's runtime looks for this function by its plain name, hence the C linkage. Each
// report then says where it came from.
extern "C" const char* __ubsan_default_options() { return "print_stacktrace=1"; }
// What the graphics driver loses isn't ours.
extern "C" const char* __lsan_default_suppressions() { return "leak:libgallium\nleak:libEGL_mesa\n"; }

namespace {
using Seconds = std::chrono::duration<double>;
using std::chrono::steady_clock;
constexpr Seconds kLongest{600};

// Patterns are separated by colons. An empty list fits nothing, which is right for the names to
// leave out; for those to take, Chosen has to ask about it separately.
bool FitsOne(const std::string& patterns, const std::string& name) {
    std::stringstream all(patterns);
    for (std::string one; std::getline(all, one, ':');) {
        if (fnmatch(one.c_str(), name.c_str(), 0) == 0) {
            return true;
        }
    }
    return false;
}

std::vector<std::string> Chosen() {
    // What follows the first minus is left out: "World*-World.Big:Shop.*" takes World* without
    // World.Big and without all of Shop.
    std::string filter = testing::GTEST_FLAG(filter), without;
    if (auto minus = filter.find('-'); minus != std::string::npos) {
        without = filter.substr(minus + 1);
        filter.resize(minus);
    }
    std::vector<std::string> names;
    const auto& unit = *testing::UnitTest::GetInstance();
    for (int i = 0; i < unit.total_test_suite_count(); i++) {
        const auto& suite = *unit.GetTestSuite(i);
        for (int j = 0; j < suite.total_test_count(); j++) {
            std::string name = std::string(suite.name()) + "." + suite.GetTestInfo(j)->name();
            if ((filter.empty() || FitsOne(filter, name)) && !FitsOne(without, name) &&
                name.find("DISABLED_") == std::string::npos) {
                names.push_back(name);
            }
        }
    }
    return names;
}

// The file belongs to RunAll, which closes it after the test has ended and its text has been read.
struct Running {
    std::string name;
    std::FILE* output;
    steady_clock::time_point since;
};

// For how long it has run or slept. What it has waited for a processor, as long as others had them all, doesn't count.
Seconds Spent(pid_t id, const Running& test) {
    std::int64_t ran = 0, waited = 0;                    // nanoseconds
    // The second number is the time spent waiting for a processor. If the file can't be read, it
    // stays 0 and the whole time counts.
    std::ifstream("/proc/" + std::to_string(id) + "/schedstat") >> ran >> waited;
    return steady_clock::now() - test.since - std::chrono::nanoseconds(waited);
}

// Runs in the forked child. Both streams go into the file that the parent reads later, and the
// filter is narrowed to the one test.
int RunHere(const std::string& name, std::FILE* output) {
    dup2(fileno(output), STDOUT_FILENO);
    dup2(fileno(output), STDERR_FILENO);
    testing::GTEST_FLAG(filter) = name;
    return RUN_ALL_TESTS();
}

std::string Text(std::FILE* output) {
    // Parent and child share one position in the file, which stands at its end once the child has
    // written.
    std::rewind(output);
    std::string text;
    char buffer[4096];
    while (std::size_t count = std::fread(buffer, 1, sizeof buffer, output)) {
        text.append(buffer, count);
    }
    return text;
}

int RunAll() {
    auto begin = steady_clock::now();
    auto names = Chosen();
    const char* wanted = std::getenv("JOBS");
    // Unset or empty means one test per processor, and at least one, since hardware_concurrency
    // may answer 0. What isn't a number becomes 0 and is turned down below.
    const int most = wanted && *wanted ? ReadInt(wanted).value_or(0) : std::max(1, int(std::thread::hardware_concurrency()));
    if (most < 1) {
        std::fprintf(stderr, "JOBS says how many tests run side by side; it can't be \"%s\"\n", wanted);
        return 2;
    }
    const auto jobs = std::size_t(most);
    std::map<pid_t, Running> running;
    std::vector<std::string> failed;
    std::set<std::string> repeated;
    std::size_t next = 0, passed = 0;
    while (next < names.size() || !running.empty()) {
        while (next < names.size() && running.size() < jobs) {
            std::FILE* output = std::tmpfile();
            // Text still in a buffer would be copied into the child and printed twice.
            std::fflush(nullptr);
            pid_t child = fork();
            if (child == 0) {
                // The child has to end here, or it would go on with the parent's loop and start
                // tests itself.
                std::exit(RunHere(names[next], output));
            }
            if (child < 0 || !output) {
                std::perror("cannot start a test");
                return 1;
            }
            running[child] = {names[next++], output, steady_clock::now()};
        }
        int status = 0;
        pid_t child = waitpid(-1, &status, WNOHANG);
        if (child <= 0) {
            for (auto& [id, test] : running) {
                // The plain time is asked first because it is cheap, while Spent reads a file.
                // Spent is at most that time, so no test is missed.
                if (steady_clock::now() - test.since > kLongest && Spent(id, test) > kLongest) {
                    // The entry stays in the map: waitpid reports the killed child in a later
                    // round, and it is counted as failed there.
                    kill(id, SIGKILL);
                }
            }
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            continue;
        }
        auto ended = running.extract(child);
        if (ended.empty()) {
            continue;
        }
        Running& test = ended.mapped();
        double took = Seconds(steady_clock::now() - test.since).count();
        if (took > 2) {
            std::printf("slow: %s (%.1f s)\n", test.name.c_str(), took);
        }
        const std::string output = status == 0 ? "" : Text(test.output);
        // Now and then the search for leaks itself crashes, when a good test has ended: it is run once more.
        if (output.find("LeakSanitizer has encountered a fatal error") != output.npos && repeated.insert(test.name).second) {
            // The outer loop looks at the size of names each time round, so the test gets its
            // second run. The set lets this happen once per name; a second crash counts as a
            // failure.
            names.push_back(test.name);
        } else if (status == 0) {
            passed++;
        } else {
            failed.push_back(test.name);
            std::printf("---- %s\n%s", test.name.c_str(), output.c_str());
            if (WIFSIGNALED(status)) {
                std::printf("ended by signal %d (%s) after %.0f s\n", WTERMSIG(status), strsignal(WTERMSIG(status)), took);
            }
        }
        std::fclose(test.output);
        // The folder is named by the process id. It goes before the next fork, which might be
        // given the same id.
        std::filesystem::remove_all(TestFolder(child));
    }
    for (const std::string& name : failed) {
        std::printf("failed: %s\n", name.c_str());
    }
    std::printf("%zu passed, %zu failed (%.1f s)\n", passed, failed.size(),
                Seconds(steady_clock::now() - begin).count());
    // Nothing chosen is a failure too, so a mistyped filter doesn't pass for success.
    return failed.empty() && !names.empty() ? 0 : 1;
}
}

int main(int argc, char** argv) {
    // The environment is set up before the game starts anything, and the forked tests inherit it.
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    unsetenv("DISPLAY");                                 // SDL would look for a session bus by it, which leaks where there is none
    setenv("TZ", "UTC", 1);
    // Has to be the first argument, since no other place is looked at.
    bool here = argc > 1 && std::string(argv[1]) == "--here";
    // Set before the arguments are read, so that a flag on the command line still wins.
    testing::GTEST_FLAG(brief) = !here;
    testing::InitGoogleTest(&argc, argv);
    // Added before any fork, so each child has the listener too.
    testing::UnitTest::GetInstance()->listeners().Append(NewGameForEachTest());
    // A mere list of the names needs no processes; RUN_ALL_TESTS prints it right here.
    if (!here && !testing::GTEST_FLAG(list_tests)) {
        return RunAll();
    }
    int result = RUN_ALL_TESTS();
    std::filesystem::remove_all(TestFolder(getpid()));
    return result;
}
