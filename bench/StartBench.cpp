// From the start of the process to the first picture of the title, with everything cached: the way of every start but
// the first. The gallery, which needs no player, costs what the libraries need to show something. Time is stepped, so
// nobody waits.
#include "Compare.h"
#include "engine/Files.h"
#include "server/Server.h"

#include <spawn.h>
#include <sys/wait.h>

#include <cstdlib>
#include <filesystem>
#include <string>
#include <vector>

extern char** environ;

namespace {
const std::string kFolder = "/dev/shm/start-bench";

void Play(const std::string& scene) {
    const std::string game = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "purrloft";
    std::vector<std::string> words = {game,      "--offscreen", "--data",   kFolder,
                                      "--scene", scene,         "--script", kFolder + "/" + scene};
    std::vector<char*> arguments;
    for (std::string& word : words) {
        arguments.push_back(word.data());
    }
    arguments.push_back(nullptr);
    pid_t child = 0;
    int status = 0;
    if (posix_spawn(&child, game.c_str(), nullptr, nullptr, arguments.data(), environ) != 0 ||
        waitpid(child, &status, 0) != child || status != 0) {
        std::abort();
    }
}

Measured start([] {
    Server server;
    setenv("PURRLOFT_SERVER", server.address().c_str(), 1);
    for (const std::string scene : {"Title", "Gallery"}) {
        Files::Write(kFolder + "/" + scene, "wait until scene " + scene + "\nwait 1\nshot " + kFolder + "/picture.png\n");
    }
    Play("Title");
    Compare("the start of the game up to the title, against the gallery", [] { Play("Title"); },
            [] { Play("Gallery"); }, 1.5, [] {}, 21);
    std::filesystem::remove_all(kFolder);
});
}
