/*
 * Loads sounds by name and plays them through SDL_mixer, short ones as decoded chunks on channels
 * and looping ones as the single music stream. Play and PlayDelayed first stop what runs and then
 * reach Begin, which opens the speaker on first use and picks one of the two ways. The tables of
 * players and the musician say who owns what is heard, so a source touches a channel or the music
 * only while it is still the owner. Whether a source is playing is judged by the clock, not by the
 * mixer. The mixed samples pass through Finish, which runs on the audio thread.
 */
#include "engine/Sound.h"

#include "engine/Clock.h"
#include "engine/Files.h"
#include "engine/Hush.h"
#include "engine/Log.h"

#include <SDL.h>
#include <SDL_mixer.h>
#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <atomic>
#include <cmath>
#include <cstring>
#include <map>
#include <optional>
#include <utility>

namespace {
constexpr int kRate = 44100, kChannels = 48;
// A chunk of 352800 bytes thus lasts two seconds.
constexpr std::size_t kBytesASecond = kRate * 4;              // two channels of 16 bits

struct FreeChunk {
    void operator()(Mix_Chunk* chunk) const { Mix_FreeChunk(chunk); }
};
using Chunk = std::unique_ptr<Mix_Chunk, FreeChunk>;

// Who plays on each channel, and whose music runs.
std::array<const AudioSource*, kChannels> players{};
const AudioSource* musician = nullptr;
Mix_Music* music = nullptr;

// Sounds have a clock of their own, which rests with them while the game is paused.
double restingSince = -1, rested = 0;
// If a rest begins at 10 and ends at 15, this stays at 10 meanwhile and goes on from 10, because
// rested has grown by 5.
double Now() { return (restingSince >= 0 ? restingSince : Clock::realSeconds()) - rested; }

// What sounds together may be louder than samples can say, and the mixer would cut it off with a crackle. So it mixes at half
// the volume, and here that is doubled again, with the loudest peaks bent instead of cut.
constexpr int kFullVolume = MIX_MAX_VOLUME / 2;

// What stops or goes on in the middle of a wave clicks. So what follows begins where the last samples ended, and is itself again
// after some milliseconds. The speaker has a thread of its own, which may come at any moment: while a break is being made, and once
// after it.
constexpr int kMending = kRate / 200 * 2;
std::atomic<bool> breaking = false, broken = false;
// Held around each call that halts, pauses or resumes, so that it begins before the mixer changes
// and ends after it.
struct Break {
    Break() { breaking = true; }
    ~Break() {
        // Set before breaking is cleared; the other way round, Finish could run in between and see
        // neither.
        broken = true;
        breaking = false;
    }
    Break(const Break&) = delete;
    Break& operator=(const Break&) = delete;
};

// Works in place on interleaved samples, left and right in turn. Its static arrays carry the end
// of one buffer over to the next and are touched by this function alone, so they need no lock.
void Finish(void*, Uint8* mixed, int size) {
    constexpr float most = 32767, straight = 0.8f;
    static std::array<float, 2> last{}, gap{};
    auto* samples = reinterpret_cast<Sint16*>(mixed);
    const bool amid = breaking, after = broken.exchange(false);                // in this order: a break that ends in between is seen
    const int count = size / int(sizeof(Sint16)), mending = amid || after ? std::min(kMending, count) : 0;
    for (int i = 0; i < count; i++) {
        const std::size_t side = i % 2;
        float sample = samples[i];
        if (i < mending) {
            // The jump is measured once for each side, on its first sample, and then fades to
            // nothing. If the last sample was 1000 and the new one is 0, the first is raised by
            // 1000 and one halfway through the mending by 500.
            gap[side] = i < 2 ? last[side] - sample : gap[side];
            sample += gap[side] * float(mending - i) / float(mending);
        }
        // Kept before the doubling, in the same scale as the next buffer's raw samples.
        last[side] = sample;
        // A sample of 8192 gives 0.5 and is simply doubled. One of 20000 gives about 1.22, which
        // is bent to about 0.99. The bent value stays below 0.8 + 0.2 * 0.99 = 0.998, so the
        // conversion to 16 bits can't overflow.
        const float loud = 2 * std::abs(sample) / most, over = (loud - straight) / (1 - straight);
        const float bent = over > 0 ? straight + (1 - straight) * std::tanh(over) * 0.99f : loud;
        samples[i] = Sint16(std::copysign(bent * most, sample));
    }
}

// The loudspeaker, or something that only counts the time where there is none.
std::optional<bool> speaker;                                  // none: not asked for yet
bool OpenSpeaker() {
    auto open = [] {
        const Hush hush;
        // The 0 allows no other format than the one asked for. Finish and kBytesASecond both count
        // on 16 bits and two channels.
        return Mix_OpenAudioDevice(kRate, AUDIO_S16SYS, 2, 1024, nullptr, 0) == 0;
    };
    const char* screen = SDL_GetCurrentVideoDriver();
    if (screen && std::strcmp(screen, "offscreen") == 0) {
        SDL_SetHint(SDL_HINT_AUDIODRIVER, "dummy");
    }
    if (!open()) {
        SDL_QuitSubSystem(SDL_INIT_AUDIO);                    // its driver may be there without anything to play on
        // The subsystem has been shut down, so opening starts it anew and picks the driver again.
        // The override priority lets this hint win over one from the environment.
        SDL_SetHintWithPriority(SDL_HINT_AUDIODRIVER, "dummy", SDL_HINT_OVERRIDE);
        if (!open()) {
            Log::Warning(std::string("no sound: ") + Mix_GetError());
            return false;
        }
    }
    Mix_AllocateChannels(kChannels);
    Mix_Volume(-1, kFullVolume);
    Mix_VolumeMusic(kFullVolume);
    Mix_SetPostMix(Finish, nullptr);
    return true;
}
// A failure is remembered as well, so it is warned of once and not tried again until CloseSpeaker
// forgets the answer.
bool Opened() { return speaker ? *speaker : *(speaker = OpenSpeaker()); }

// The same samples in fewer or more places: higher and shorter, or lower and longer.
Chunk Resampled(const Mix_Chunk& chunk, float pitch) {
    // The source is declared to have another rate than it has. At pitch 2 it passes for 88200 a
    // second, so converting to 44100 leaves half the samples, which play in half the time.
    std::unique_ptr<SDL_AudioStream, void (*)(SDL_AudioStream*)> stream(
        SDL_NewAudioStream(AUDIO_S16SYS, 2, int(kRate * pitch), AUDIO_S16SYS, 2, kRate), SDL_FreeAudioStream);
    // Without the flush the stream would hold back the last samples.
    if (!stream || SDL_AudioStreamPut(stream.get(), chunk.abuf, int(chunk.alen)) || SDL_AudioStreamFlush(stream.get())) {
        return nullptr;
    }
    const int size = SDL_AudioStreamAvailable(stream.get());
    auto* samples = static_cast<Uint8*>(SDL_malloc(std::size_t(std::max(size, 1))));
    SDL_AudioStreamGet(stream.get(), samples, size);
    Chunk made(Mix_QuickLoad_RAW(samples, Uint32(size)));
    if (made) {
        made->allocated = 1;                                  // the samples go with it
    }
    return made;
}
}

// What copies of a Sound share. Music is read from bytes while it plays, so a source must hold on
// to this until it has stopped.
struct Sound::Data {
    std::string name, bytes;
    std::map<int, Chunk> chunks;                              // by pitch in thousandths

    const Mix_Chunk* At(float pitch) {
        // Rounding to thousandths makes nearly equal pitches share a chunk: 1.5 and 1.5001 both
        // give 1500. The clamp keeps keys from 100 to 4000.
        const int key = int(std::lround(std::clamp(pitch, 0.1f, 4.0f) * 1000));
        if (const auto made = chunks.find(key); made != chunks.end()) {
            return made->second.get();
        }
        if (key != 1000) {
            // Key 1000 is the decoded original from which the other pitches are made, so this goes
            // only one call deep.
            const Mix_Chunk* plain = At(1);
            return plain ? (chunks[key] = Resampled(*plain, float(key) / 1000)).get() : nullptr;
        }
        Chunk plain(Mix_LoadWAV_RW(SDL_RWFromConstMem(bytes.data(), int(bytes.size())), 1));
        if (!plain) {
            Log::Error(fmt::format("sound {} can't be played: {}", name, Mix_GetError()));
        }
        // A null is stored too, so a sound that can't be decoded is reported once and not decoded
        // again.
        return (chunks[key] = std::move(plain)).get();
    }
};

// --------------------------------------------------------------------------------------------------------------- Sound

const std::string& Sound::name() const {
    static const std::string none;
    return data ? data->name : none;
}

Sound Sound::FromBytes(const std::string& name, std::string bytes) {
    Sound sound;
    // Only the first four bytes are looked at. A damaged file passes here and fails when it is
    // first played.
    if (bytes.starts_with("OggS") || bytes.starts_with("RIFF")) {
        sound.data = std::make_shared<Data>();
        sound.data->name = name;
        sound.data->bytes = std::move(bytes);
    }
    return sound;
}

Sound Sound::Find(const std::string& name) {
    // Weak, so a sound is shared while someone holds it and its memory goes with the last holder;
    // the next Find reads the file again.
    static std::map<std::string, std::weak_ptr<Data>> known;
    Sound sound;
    if (name.empty() || name.find('/') != std::string::npos) {
        return sound;
    }
    sound.data = known[name].lock();
    if (!sound) {
        if (auto bytes = Files::Read(Files::contentFolder() + "/sounds/" + name + ".ogg")) {
            sound = FromBytes(name, std::move(*bytes));
            known[name] = sound.data;
        }
    }
    return sound;
}

std::vector<std::string> Sound::Names() {
    std::vector<std::string> names;
    for (const std::string& file : Files::List(Files::contentFolder() + "/sounds")) {
        names.push_back(file.substr(0, file.rfind('.')));
    }
    return names;
}

void ReadValue(const Json& from, Sound& to, Reading& reading) {
    to = from.isNull() ? Sound() : Sound::Find(from.asText());
    // Null and empty text mean no sound and are accepted. For an unknown name, to is already none
    // when the refusal is made.
    if (!to && !from.isNull() && !from.asText().empty()) {
        reading.Refuse(from, "there is no sound \"" + from.asText() + "\"" + DidYouMean(from.asText(), Sound::Names()));
    }
}
Json WriteValue(const Sound& sound) { return sound ? Json(sound.name()) : Json(); }

// --------------------------------------------------------------------------------------------------------- AudioSource

COMPONENT(AudioSource)

void AudioSource::OnEnable() {
    if (playOnWake) {
        Play();
    }
}

void AudioSource::sound(const Sound& sound) {
    if (sound != what) {
        // Must come before the new sound is stored, because the old one's data may go with it
        // while the mixer still reads from it.
        Stop();
        what = sound;
    }
}
void AudioSource::volume(float volume) {
    if (volume != loudness) {
        loudness = volume;
        ShowVolume();
    }
}
void AudioSource::mute(bool mute) {
    if (mute != muted) {
        muted = mute;
        ShowVolume();
    }
}

void AudioSource::CloseSpeaker() {
    // Back to none, so that the next Begin opens it again. The mixer is closed only if opening had
    // succeeded.
    if (std::exchange(speaker, std::nullopt).value_or(false)) {
        Mix_CloseAudio();
    }
}

void AudioSource::Play() {
    // Also ends a delay that is still waiting, which would otherwise begin the sound a second
    // time.
    Stop();
    if (what && activeAndEnabled()) {
        Begin();
    }
}
void AudioSource::PlayDelayed(float seconds) {
    Stop();
    if (what && activeAndEnabled()) {
        delay = StartRoutine(Wait(seconds));
    }
}
Routine AudioSource::Wait(float seconds) {
    co_await RealSeconds(seconds);
    Begin();
}

void AudioSource::Begin() {
    if (!Opened()) {
        return;
    }
    if (loop) {
        // The mixer has one music stream, so the former musician is stopped in full, and its
        // isPlaying turns false.
        if (musician) {
            const_cast<AudioSource*>(musician)->Stop();
        }
        const std::string& bytes = what.data->bytes;
        // Claimed before loading, so that Halt recognises this source and cleans up if loading or
        // playing fails.
        musician = this;
        music = Mix_LoadMUS_RW(SDL_RWFromConstMem(bytes.data(), int(bytes.size())), 1);
        if (!music || Mix_PlayMusic(music, -1)) {
            Log::Error("sound " + what.name() + " can't be played: " + Mix_GetError());
            return Halt();
        }
        // Music has no end of its own; infinity also survives the sums in Pause and Resume.
        ends = HUGE_VAL;
    } else if (const Mix_Chunk* chunk = what.data->At(speed)) {
        // Set whether or not a channel is free, so an unheard sound still counts as playing for
        // its length.
        ends = Now() + double(chunk->alen) / kBytesASecond;
        channel = Mix_PlayChannel(-1, const_cast<Mix_Chunk*>(chunk), 0);      // -1: too many at once, unheard
        if (channel >= 0) {
            players[std::size_t(channel)] = this;
        }
    }
    // A channel keeps the volume of its last user, so it has to be set for each new sound.
    ShowVolume();
}

// A channel that has run out may be given to another source while the number is still kept here;
// the table tells whose it is.
bool AudioSource::sounds() const { return channel >= 0 && players[std::size_t(channel)] == this; }

// Gives up music and channel but leaves ends alone; Stop clears that as well.
void AudioSource::Halt() {
    if (musician == this) {
        const Break gap;
        Mix_HaltMusic();
        Mix_FreeMusic(music);
        music = nullptr;
        musician = nullptr;
    }
    if (sounds()) {
        const Break gap;
        Mix_HaltChannel(channel);
        players[std::size_t(channel)] = nullptr;
    }
    channel = -1;
}
void AudioSource::Stop() {
    delay.Stop();
    Halt();
    ends = 0;
    paused = false;
}

void AudioSource::Pause() {
    if (!isPlaying() || delay.isRunning()) {
        return;
    }
    // With ends at 12 and the clock at 10, 2 is kept; resuming at 20 makes the end 22.
    ends -= Now();
    paused = true;
    const Break gap;
    if (musician == this) {
        Mix_PauseMusic();
    } else if (sounds()) {
        Mix_Pause(channel);
    }
}
void AudioSource::Resume() {
    if (!paused) {
        return;
    }
    ends += Now();
    paused = false;
    const Break gap;
    if (musician == this) {
        Mix_ResumeMusic();
    } else if (sounds()) {
        Mix_Resume(channel);
    }
}
bool AudioSource::isPlaying() const {
    return delay.isRunning() || (!paused && Now() < ends);
}

void AudioSource::ShowVolume() {
    // A loudness of 0.5 gives 32 of the 64 that count as full. Values outside 0 to 1 are held only
    // here and read back as they were set.
    const int volume = muted ? 0 : int(std::lround(std::clamp(loudness, 0.0f, 1.0f) * kFullVolume));
    if (musician == this) {
        Mix_VolumeMusic(volume);
    } else if (sounds()) {
        Mix_Volume(channel, volume);
    }
}

void AudioSource::Rest(bool rest) {
    static std::vector<int> resting;                          // not those that the game had paused itself
    static bool restingMusic = false;
    if (rest && restingSince < 0) {
        restingSince = Clock::realSeconds();
    } else if (!rest && restingSince >= 0) {
        rested += Clock::realSeconds() - std::exchange(restingSince, -1);
    }
    const Break gap;
    // The query gives 0 while no speaker is open, and then there are no channels to ask about.
    if (rest && Mix_QuerySpec(nullptr, nullptr, nullptr)) {
        for (int i = 0; i < kChannels; i++) {
            // The mixer calls a paused channel playing too, hence the second question.
            if (Mix_Playing(i) && !Mix_Paused(i)) {
                Mix_Pause(i);
                resting.push_back(i);
            }
        }
        restingMusic = Mix_PlayingMusic() && !Mix_PausedMusic();
        if (restingMusic) {
            Mix_PauseMusic();
        }
    } else if (!rest) {
        for (int i : std::exchange(resting, {})) {
            Mix_Resume(i);
        }
        if (std::exchange(restingMusic, false)) {
            Mix_ResumeMusic();
        }
    }
}
