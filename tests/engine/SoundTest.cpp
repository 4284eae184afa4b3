// What plays, for how long, and what is silent. Nothing is heard: the loudspeaker of tests only counts the time.
#include "Game.h"

#include "engine/Files.h"
#include "engine/Game.h"
#include "engine/Sound.h"

#include <cmath>
#include <cstring>
#include <filesystem>
#include <functional>
#include <numbers>
#include <thread>

#include <unistd.h>

namespace {
// Half a second of a tone that ends as softly as it begins, or of one steady value.
std::string Tone(bool steady = false) {
    const std::uint32_t rate = 22050, size = rate / 2 * 2;
    std::string bytes;
    auto number = [&](std::uint32_t value, int length) {
        for (int i = 0; i < length; i++) {
            bytes += char(value >> (8 * i) & 255);
        }
    };
    bytes += "RIFF";
    number(36 + size, 4);
    bytes += "WAVEfmt ";
    number(16, 4);
    number(1, 2);
    number(1, 2);
    number(rate, 4);
    number(rate * 2, 4);
    number(2, 2);
    number(16, 2);
    bytes += "data";
    number(size, 4);
    for (std::uint32_t i = 0; i < size / 2; i++) {
        const float wave = std::sin(float(i) * 350 * std::numbers::pi_v<float> / float(size / 2));
        number(std::uint32_t(int((steady ? 1 : wave) * 9000)), 2);
    }
    return bytes;
}

AudioSource& Source(const char* name) {
    auto& source = SceneObject::Create(name).AddComponent<AudioSource>();
    source.sound(Sound::FromBytes(name, Tone()));
    return source;
}
}

TEST(Sound, PlaysAsLongAsItLastsAtItsPitch) {
    auto& source = Source("TouchSound");
    source.Play();
    Steps(29);
    EXPECT_TRUE(source.isPlaying());
    Steps(2);
    EXPECT_FALSE(source.isPlaying());

    source.pitch(0.7f);
    source.PlayDelayed(0.1f);
    Steps(6 + 41);
    EXPECT_TRUE(source.isPlaying());
    Steps(3);
    EXPECT_FALSE(source.isPlaying());

    source.Play();
    source.Pause();
    Steps(100);
    EXPECT_FALSE(source.isPlaying());
    source.Resume();
    Steps(30);
    EXPECT_TRUE(source.isPlaying());
    source.object().active(false);
    EXPECT_FALSE(source.isPlaying());
}

// The app goes to the background for a minute: what sounded goes on where it was, and so does what waited for its turn.
TEST(Sound, RestsWithTheGame) {
    auto &playing = Source("TouchSound"), &waiting = Source("BlockClash");
    playing.Play();
    waiting.PlayDelayed(0.4f);
    Steps(6);
    Game::Pause();
    Forward(TimeSpan::Seconds(60));
    Game::Resume();
    Steps(14);
    EXPECT_TRUE(playing.isPlaying());
    Steps(14);
    EXPECT_FALSE(playing.isPlaying());
    EXPECT_TRUE(waiting.isPlaying());
}

TEST(Sound, OnlyOneMusicPlaysAndWhatIsNoSoundIsSilent) {
    auto &first = Source("BgmCage"), &second = Source("BgmGame");
    first.loop = second.loop = true;
    first.Play();
    Steps(600);
    EXPECT_TRUE(first.isPlaying());
    first.Pause();
    EXPECT_FALSE(first.isPlaying());
    first.Resume();
    EXPECT_TRUE(first.isPlaying());
    second.Play();
    EXPECT_FALSE(first.isPlaying());
    EXPECT_TRUE(second.isPlaying());
    second.sound(second.sound());
    EXPECT_TRUE(second.isPlaying());
    second.sound(Sound::FromBytes("broken", "<html>"));
    EXPECT_FALSE(second.isPlaying());
    second.Play();
    EXPECT_FALSE(second.isPlaying());
    EXPECT_FALSE(Sound::Find("../../etc/passwd"));

    second.sound(Sound::FromBytes("broken", "RIFF and nothing more"));
    second.loop = false;
    ExpectError("broken can't be played");
    second.Play();
    EXPECT_FALSE(second.isPlaying());
}

TEST(Sound, WithoutALoudspeakerTheTimeIsCounted) {
    setenv("SDL_AUDIODRIVER", "disk", 1);                       // a driver that is there, but has nothing to play on
    setenv("SDL_DISKAUDIOFILE", "/missing/file", 1);
    auto& source = Source("TouchSound");
    source.Play();
    Steps(29);
    EXPECT_TRUE(source.isPlaying());
}

TEST(Sound, EveryShippedOneCanBePlayed) {
    auto& source = SceneObject::Create("all").AddComponent<AudioSource>();
    const auto files = Files::List(Files::contentFolder() + "/sounds");
    EXPECT_GT(files.size(), 90u);
    for (const std::string& file : files) {
        source.sound(Sound::Find(file.substr(0, file.rfind('.'))));
        source.loop = file.starts_with("Bgm");
        source.Play();
        EXPECT_TRUE(source.isPlaying()) << file;
    }
}

namespace {
// What the loudspeaker gets meanwhile: samples in two channels. It is a file here.
std::vector<int> Heard(const std::function<void()>& meanwhile) {
    const std::string file = std::filesystem::temp_directory_path() / ("heard" + std::to_string(getpid()));
    AudioSource::CloseSpeaker();
    setenv("SDL_AUDIODRIVER", "disk", 1);
    setenv("SDL_DISKAUDIOFILE", file.c_str(), 1);
    meanwhile();
    AudioSource::CloseSpeaker();
    const std::string heard = Files::Read(file).value_or("");
    std::filesystem::remove(file);
    std::vector<int> samples;
    for (std::size_t i = 0; i + 1 < heard.size(); i += 2) {
        std::int16_t sample;
        std::memcpy(&sample, &heard[i], 2);
        samples.push_back(sample);
    }
    return samples;
}
void Listen(int milliseconds) { std::this_thread::sleep_for(std::chrono::milliseconds(milliseconds)); }
}

TEST(Sound, ThatIsTooLoudTogetherIsNotCutOff) {
    const Sound steady = Sound::FromBytes("Steady", Tone(true));          // adds up whenever each one begins
    const auto loudest = [&](int voices) {
        int most = 0;
        for (int sample : Heard([&] {
                 std::vector<Link<AudioSource>> sources;
                 for (int i = 0; i < voices; i++) {
                     sources.emplace_back(Source("Bomb"))->sound(steady);
                     sources.back()->Play();
                 }
                 Listen(300);
                 for (const auto& source : sources) {
                     source->Stop();
                 }
             })) {
            most = std::max(most, std::abs(sample));
        }
        return most;
    };
    EXPECT_NEAR(loudest(1), 9000, 1500);                                  // resampling swings a little over an edge
    const int together = loudest(6);
    EXPECT_GT(together, 29000);
    EXPECT_LT(together, 32767);
}

TEST(Sound, ThatIsStoppedOrBeginsAnewDoesNotClick) {
    auto& source = Source("Bomb");
    const std::vector<int> heard = Heard([&] {
        for (int i = 0; i < 12; i++) {
            source.Play();
            Listen(60);
        }
        source.Pause();
        Listen(60);
        source.Resume();
        Listen(60);
        source.Stop();
        Listen(60);
    });
    int loudest = 0, steepest = 0;
    for (std::size_t i = 2; i < heard.size(); i++) {
        loudest = std::max(loudest, std::abs(heard[i]));
        steepest = std::max(steepest, std::abs(heard[i] - heard[i - 2]));
    }
    EXPECT_GT(loudest, 8000);
    EXPECT_LT(steepest, 900);                                             // the tone itself climbs by 450
}
