// Sounds and what plays them. In a scene file:
//
//     { "name": "Music", "AudioSource": { "sound": "BgmCage", "loop": true, "playOnWake": true } }
//
// Without a loudspeaker everything works in silence.
#pragma once

#include "engine/Component.h"

#include <memory>
#include <string>

// One sound by its name. Copies share what they hold; a default one is none and is silent.
class Sound {
public:
    static Sound Find(const std::string& name);                            // of content/sounds; none when missing
    static std::vector<std::string> Names();                               // of all of them
    static Sound FromBytes(const std::string& name, std::string bytes);    // none when the bytes are no sound

    const std::string& name() const;
    explicit operator bool() const { return data != nullptr; }
    bool operator==(const Sound&) const = default;

private:
    friend class AudioSource;
    struct Data;
    std::shared_ptr<Data> data;
};
void ReadValue(const Json& from, Sound& to, Reading& reading);
Json WriteValue(const Sound& sound);

// Plays one sound at a time. What loops is music: it is read while it plays, and only one such source sounds at once.
class AudioSource : public Component {
public:
    void Play();                           // from its start, also while it plays
    void PlayDelayed(float seconds);
    void Stop();
    void Pause();
    void Resume();
    bool isPlaying() const;                // also while it waits for its delay; not while paused

    const Sound& sound() const { return what; }
    void sound(const Sound& sound);        // another one stops what plays
    float volume() const { return loudness; }
    void volume(float volume);             // 0 to 1
    float pitch() const { return speed; }
    void pitch(float pitch) { speed = pitch; }                             // from the next Play on
    bool mute() const { return muted; }
    void mute(bool mute);
    bool loop = false;
    bool playOnWake = false;

    void OnEnable() override;
    void OnDisable() override { Stop(); }

    static void Rest(bool rest);           // everything, while the game is paused
    static void CloseSpeaker();            // while nothing plays; the next sound opens it again

    FIELDS(AudioSource, sound, volume, pitch, mute, loop, playOnWake)
    CALLS(AudioSource, Play, Stop, Pause, Resume)

private:
    Routine Wait(float seconds);
    void Begin();
    void Halt();
    void ShowVolume();
    bool sounds() const;                           // its channel is still its own

    Sound what;
    float loudness = 1, speed = 1;
    bool muted = false, paused = false;
    RoutineHandle delay;
    double ends = 0;                               // in real seconds; while paused, how long is left
    int channel = -1;
};
