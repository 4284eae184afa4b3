/*
 * Gives each test a fresh game and lets tests play in a second process that dies at a chosen
 * moment. A listener resets the shared state before a test, compares logged errors with the
 * expected ones while it runs, and reports what is missing at its end. PlayAndKill ends the child
 * after a time, PlayAndKillAt after a number of database statements; both start it through Fork,
 * and their play function calls ready when the count is to begin.
 */
#include "Game.h"

#include "app/MainManager.h"
#include "engine/Device.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Preferences.h"
#include "engine/Random.h"
#include "engine/Sound.h"
#include "room/CityTutorial.h"
#include "server/Server.h"

#include <sqlite3.h>
#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <csignal>
#include <filesystem>
#include <fstream>
#include <map>
#include <new>
#include <vector>

namespace {
// Each entry stands for one error and is taken out when that comes, so an error expected twice
// must be entered twice.
std::vector<std::string> expectedErrors;
std::map<std::string, bool> expectedOften;                  // and whether one has come

class EachTest : public testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override {
        expectedErrors.clear();
        expectedOften.clear();
        listening = Log::Listen([](LogKind kind, const std::string& text) {
            if (kind != LogKind::Error) {
                return;
            }
            // Looked through first, so an error that fits here doesn't use up an entry of
            // expectedErrors.
            for (auto& [part, came] : expectedOften) {
                if (text.find(part) != std::string::npos) {
                    came = true;
                    return;
                }
            }
            auto expected = std::find_if(expectedErrors.begin(), expectedErrors.end(), [&](const std::string& part) {
                return text.find(part) != std::string::npos;
            });
            if (expected != expectedErrors.end()) {
                expectedErrors.erase(expected);
            } else {
                ADD_FAILURE() << "logged: " << text;
            }
        });
        Device::Use(std::make_unique<TestDevice>());
        std::filesystem::remove_all(TestFolder());       // that of a killed test, whose number has come round again
        Files::playerFolder(TestFolder());
        Preferences::Reload();
        Random::Seed(1);
        // Runs on from a fixed moment by the steady clock, so time passes in a test but the
        // computer's date has no influence.
        Server::usualClock = [begin = std::chrono::steady_clock::now()] {              // 3 May 2027, noon, at any hour
            return 1809345600 + std::chrono::duration<double>(std::chrono::steady_clock::now() - begin).count();
        };
        HoldClock({2024, 5, 1, 12});
        MainManager::firstScene.clear();
        CityTutorial::Guides = false;
    }
    void OnTestEnd(const testing::TestInfo&) override {
        for (const std::string& part : expectedErrors) {
            ADD_FAILURE() << "expected an error with \"" << part << "\", but none came";
        }
        for (const auto& [part, came] : expectedOften) {
            EXPECT_TRUE(came) << "expected errors with \"" << part << '"';
        }
        // Cleared while the listener is still on, so an unexpected error during the clearing fails
        // this test. Expected ones must have come earlier, as they were checked above.
        World::Clear();
        Log::StopListening(listening);
    }
    int listening = 0;
};
}

void LoadScene(const std::string& name) {
    if (!World::LoadScene(name)) {
        throw std::runtime_error("there is no scene " + name);
    }
    Steps();
}

void ExpectError(const std::string& part) { expectedErrors.push_back(part); }
// The lookup alone creates the entry, with false for "none has come yet".
void ExpectErrors(const std::string& part) { expectedOften[part]; }

// A thread at work, the loudspeaker's or one of the server's, may hold a lock that the other process would wait for.
int Fork() {
    AudioSource::CloseSpeaker();
    // The state letter in a thread's stat follows the name in brackets, and S means asleep. The
    // calling thread is left out because it is running. A thread that ends meanwhile yields an
    // empty line and counts as working, which only costs another round.
    const auto atWork = [](const std::filesystem::path& thread) {
        std::string state;
        std::getline(std::ifstream(thread / "stat"), state);
        return thread.filename() != std::to_string(gettid()) && state.find(") S ") == std::string::npos;
    };
    while (std::ranges::any_of(std::filesystem::directory_iterator("/proc/self/task"), atWork)) {
        usleep(1000);
    }
    return fork();
}

void PlayAndKill(int microseconds, const std::function<void(const std::function<void()>& ready)>& play) {
    int ends[2];
    ASSERT_EQ(pipe(ends), 0);
    const pid_t child = Fork();
    if (child == 0) {
        play([&] {
            // One byte tells the parent that its countdown may start.
            if (write(ends[1], "", 1) != 1) {
                _exit(1);
            }
        });
        // Leaves without exit handlers, and keeps the child from going on with the parent's tests.
        _exit(0);
    }
    // With this end open, the read below would wait forever for a child that ended without a word;
    // so it returns 0 and the expectation fails.
    close(ends[1]);
    char said;
    EXPECT_EQ(read(ends[0], &said, 1), 1);
    close(ends[0]);
    usleep(useconds_t(microseconds));
    kill(child, SIGKILL);
    waitpid(child, nullptr, 0);
}

namespace {
// Counts finished statements in done; while most is 0 nothing is counted.
struct Statements {
    int done, most;
};
Statements* statements = nullptr;                // shared with the process that dies

// Has the form of an SQLite extension's entry point, so it runs for each connection that is opened
// after its registration. The profile event comes when a statement has finished: with most at 3,
// the process dies right after the third.
int Watch(sqlite3* database, char**, const sqlite3_api_routines*) {
    return sqlite3_trace_v2(database, SQLITE_TRACE_PROFILE, [](unsigned, void*, void*, void*) {
        if (statements->most && ++statements->done == statements->most) {
            raise(SIGKILL);
        }
        return 0;
    }, nullptr);
}
}

int PlayAndKillAt(int statement, const std::function<void(const std::function<void()>& ready)>& play) {
    // Mapped as shared before the fork, so the count outlives the child and the parent can read
    // it.
    void* shared = mmap(nullptr, sizeof(Statements), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    statements = new (shared) Statements{};
    const pid_t child = Fork();
    if (child == 0) {
        sqlite3_auto_extension(reinterpret_cast<void (*)()>(Watch));
        // Set only now, so statements from the preparations don't count.
        play([&] { statements->most = statement; });
        _exit(0);
    }
    waitpid(child, nullptr, 0);
    // Equals the wanted number if the child was killed there; a smaller one means that play ended
    // before. It must be read before the memory is unmapped.
    const int done = statements->done;
    munmap(shared, sizeof(Statements));
    return done;
}

std::string TestFolder(int process) {
    // 0 means the calling process; 42 gives the folder "game-test-42".
    return (std::filesystem::temp_directory_path() / ("game-test-" + std::to_string(process ? process : getpid()))).string();
}

testing::TestEventListener* NewGameForEachTest() { return new EachTest(); }
