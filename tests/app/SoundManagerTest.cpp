// Listens to what the game sends to the loudspeaker, which writes into a file here.
#include "Game.h"

#include "app/SoundManager.h"
#include "engine/Files.h"
#include "engine/Sound.h"

#include <chrono>
#include <filesystem>
#include <thread>

namespace {
std::string Recording() { return TestFolder() + "/heard.raw"; }

// Whether something is (or is not) heard within half a minute. The loudspeaker doesn't wait for the game's steps.
bool Listen(bool sound) {
    std::size_t from = std::filesystem::file_size(Recording());
    for (int i = 0; i < 3000; i++) {
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
        const std::string heard = Files::Read(Recording()).value_or("").substr(from);
        if (heard.size() > 40000 && (heard.find_first_not_of('\0') != std::string::npos) == sound) {
            return true;
        }
        from += sound ? 0 : heard.size();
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
