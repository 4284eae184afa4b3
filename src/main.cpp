// The program: reads its options and plays.
#include "app/MainManager.h"
#include "data/SaveData.h"
#include "engine/Device.h"
#include "engine/Driver.h"
#include "engine/Files.h"
#include "engine/Game.h"
#include "engine/MainLoop.h"
#include "engine/Numbers.h"
#include "engine/Preferences.h"
#include "engine/Random.h"
#include "engine/Request.h"
#include "engine/SceneFile.h"
#include "engine/Screen.h"
#include "engine/Script.h"
#include "engine/Text.h"
#include "engine/Texture.h"
#include "engine/World.h"
#include "net/URL.h"
#include "room/CityTutorial.h"
#include "stage/WorldManager.h"
#include "Trials.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <optional>
#include <string>
#include <thread>
#include <utility>

namespace {
constexpr int kSending = 3;                                          // seconds that a closed game may go on, unseen

// Of the screen, in units; none when no picture would fit.
std::optional<std::pair<int, int>> ReadSize(const std::string& text) {
    constexpr int kLeast = 100, kMost = 5000;
    const std::vector<std::string> sides = Split(text, "x");
    const int width = ReadInt(sides.front()).value_or(0), height = ReadInt(sides.back()).value_or(0);
    const bool fits = sides.size() == 2 && std::min(width, height) >= kLeast && std::max(width, height) <= kMost;
    return fits ? std::optional(std::pair(width, height)) : std::nullopt;
}
bool IsSize(const std::string& text) { return ReadSize(text).has_value(); }
bool IsSeed(const std::string& text) { return ReadLong(text).has_value(); }
bool IsStage(const std::string& text) { return ReadInt(text).value_or(-1) >= 0; }

struct Options {
    std::string script, data, scene = "Start", stage, seed, size = "480x800";
    bool offscreen = false, help = false;
};
const struct {
    const char *name, *value, *does;
    std::string Options::*text;
    bool Options::*flag;
    bool (*fits)(const std::string& text) = nullptr;
} kOptions[] = {
    {"--scene", "NAME", "begins with this scene: Cage is the home, Gallery shows what the engine can do", &Options::scene, nullptr},
    {"--stage", "N", "opens the puzzle with this stage", &Options::stage, nullptr, IsStage},
    {"--script", "FILE", "plays a written script; its commands stand below", &Options::script, nullptr},
    {"--data", "DIR", "keeps everything of the player in this folder", &Options::data, nullptr},
    {"--seed", "N", "makes chance repeat itself", &Options::seed, nullptr, IsSeed},
    {"--size", "WIDTHxHEIGHT", "without a window: its proportions, 480x1040 for a slim phone, 600x800 for a tablet", &Options::size, nullptr, IsSize},
    {"--offscreen", "", "plays without a window, for scripts", nullptr, &Options::offscreen},
    {"--help", "", "prints this", nullptr, &Options::help},
    {"-h", "", "prints this, too", nullptr, &Options::help},
};

bool Read(int argc, char** argv, Options& options) {
    for (int i = 1; i < argc; i++) {
        bool known = false;
        for (const auto& option : kOptions) {
            if (std::strcmp(argv[i], option.name) != 0) {
                continue;
            }
            if (option.text && ++i == argc) {
                std::fprintf(stderr, "%s needs a value: %s\n", option.name, option.value);
                return false;
            }
            if (option.fits && !option.fits(argv[i])) {
                std::fprintf(stderr, "%s takes %s, not \"%s\"\n", option.name, option.value, argv[i]);
                return false;
            }
            known = true;
            if (option.text) {
                options.*option.text = argv[i];
            } else {
                options.*option.flag = true;
            }
        }
        if (!known) {
            std::fprintf(stderr, "%s is no option; --help lists them\n", argv[i]);
            return false;
        }
    }
    return true;
}

void PrintHelp() {
    std::printf("./play [options]\n");
    for (const auto& option : kOptions) {
        std::printf("  %-32s%s\n", (option.name + std::string(" ") + option.value).c_str(), option.does);
    }
    std::printf("\nCommands of a script, one a line, # for comments:\n%s", Script::Help().c_str());
}

// Two games would write over what the other one's player has done. One that was just closed is waited for.
bool IsOpenAlready() {
    for (int tries = 0; !Files::TakePlayerFolder(); tries++) {
        if (tries == (kSending + 1) * 10) {
            return true;
        }
        std::this_thread::sleep_for(std::chrono::milliseconds(100));
    }
    return false;
}

bool OpenWindow() { return Screen::Open("Purrloft", "resources/Sprite/Screen/icon.png"); }

int Play(const Options& options) {
    std::string scene = options.stage.empty() ? options.scene : "Stage";
    if (!SceneFile::Exists(scene)) {
        std::fprintf(stderr, "there is no scene %s, but there are these:", scene.c_str());
        for (const std::string& name : SceneFile::Names()) {
            std::fprintf(stderr, " %s", name.c_str());
        }
        std::fprintf(stderr, "\n");
        return 2;
    }
    if (scene == "AssetBundleLoad" || scene == "Title") {
        scene = "Start";                                             // which leads through both
    }
    if (const char* server = std::getenv("PURRLOFT_SERVER")) {
        Velmora::Scenic::WWW::Json::URL::hosts(server);
    }
    if (!options.data.empty()) {
        Files::playerFolder(options.data);
    }
    if (IsOpenAlready()) {
        std::fprintf(stderr, "Purrloft is already open\n");
        if (!options.offscreen && options.script.empty() && OpenWindow() && World::LoadScene("AlreadyOpen")) {
            MainLoop::Run();
            World::Clear();
        }
        return 1;
    }
    if (scene == "Start") {                                          // while the window is made
        DecodeEarly({"Sprite/Screen/title", "title/logo", "kit/white", "Sprite/Screen/delivery"});
    }
    if (options.offscreen) {
        const auto [width, height] = *ReadSize(options.size);
        Screen::OpenOffscreen(width * 3 / 2, height * 3 / 2);
    } else if (!OpenWindow()) {
        return 1;
    }
    Game::HearSignals();
    if (!options.script.empty()) {
        Device::Use(std::make_unique<TestDevice>());
    }
    if (!options.script.empty() || !options.seed.empty()) {
        Random::Seed(std::uint64_t(ReadLong(options.seed).value_or(0)));
    }
    CityTutorial::Guides = options.script.empty() && scene == "Start";
    WorldManager::Marks().SameStage = ReadInt(options.stage).value_or(0);
    SaveData::StageFreePlay = scene == "Stage";
    if (scene != "Start" && scene != "Gallery") {                    // the start brings the player, then leads there
        MainManager::firstScene = scene;
        scene = "Start";
    }
    if (!World::LoadScene(scene)) {
        return 1;
    }
    if (options.script.empty()) {
        MainLoop::Run();
    } else {
        Driver::HoldClock(Clock::Now());
        if (!options.offscreen) {
            Driver::afterEachStep(MainLoop::Show);
        }
        Script::RunFile(options.script);
    }
    Screen::Hide();
    World::Clear();
    Preferences::Save();
    Request::GoOn(kSending);    // the player's state, sent on the way out
    return 0;
}
}

int main(int argc, char** argv) {
    Options options;
    if (!Read(argc, argv, options)) {
        return 2;
    }
    Trials::AddCommands();
    if (options.help) {
        PrintHelp();
        return 0;
    }
    try {
        return Play(options);
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
