// Listens to what the game sends to the loudspeaker, which writes into a file here.
#include "Game.h"

#include "app/SoundManager.h"
#include "engine/Files.h"
#include "engine/Sound.h"

#include <chrono>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <thread>

namespace {
std::string Recording() { return TestFolder() + "/heard.raw"; }

// Whether something is (or is not) heard within half a minute. The loudspeaker doesn't wait for the game's steps, and writes
// more than can be read again and again.
bool Listen(bool sound) {
    constexpr std::size_t enough = 40000;
    auto from = std::filesystem::file_size(Recording());
    for (int i = 0; i < 3000; i++) {
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
        std::ifstream file(Recording(), std::ios::binary);
        file.seekg(std::streamoff(from));
        const std::string heard(std::istreambuf_iterator<char>(file), {});
        if (heard.size() < enough) {
            continue;
        }
        if ((heard.find_first_not_of('\0') != std::string::npos) == sound) {
            return true;
        }
        from += heard.size();
    }
    return false;
}
}

TEST(SoundManager, IsHeardInEveryScene) {
    Files::Write(Recording(), "");
    setenv("SDL_AUDIODRIVER", "disk", 1);
    setenv("SDL_DISKAUDIOFILE", Recording().c_str(), 1);
    setenv("SDL_DISKAUDIODELAY", "5", 1);
    LoadScene("Start");
    SoundManager::InitializeSE(Sound::Find("TouchSound"));
    for (const char* scene : {"Title", "Gallery"}) {
        LoadScene(scene);
        SoundManager::PlayBGM("BgmGame");
        EXPECT_TRUE(Listen(true)) << "music in " << scene;
        SoundManager::PauseBGM(true);
        EXPECT_TRUE(Listen(false));
        SoundManager::PlaySE("TouchSound");
        EXPECT_TRUE(Listen(true)) << "an effect in " << scene;
        EXPECT_TRUE(Listen(false));
        SoundManager::PauseBGM(false);
    }
}
