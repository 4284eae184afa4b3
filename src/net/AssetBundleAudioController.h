// Plays a sound out of a package of the file server, through the AudioSource of its object: music or an effect. Silent
// until the package is here. The game's own sounds go through SoundManager.
#pragma once

#include "engine/Component.h"

class AudioSource;

class [[maybe_unused]] AssetBundleAudioController : public Component {
public:
    void Play();                                 // goes on where Pause has left it
    void Stop();
    void Pause();
    void UnPause();

    // For all of a kind. They are kept.
    static bool MuteBgm();
    static void MuteBgm(bool mute);
    static float VolumeBgm();
    static void VolumeBgm(float volume);
    static bool MuteSe();
    static void MuteSe(bool mute);
    static float VolumeSe();
    static void VolumeSe(float volume);

    // Set in the scene.
    std::string assetBundleName, fileName;       // the package, and the sound in it
    int version = 1;
    bool onEnable = true;                        // have it ready from when it is shown
    bool bgm = false;                            // music: it begins again at its end
    float volume = 1;                            // of what the player has set

    void OnEnable() override;
    FIELDS(AssetBundleAudioController, assetBundleName, fileName, version, onEnable, bgm, volume)
    CALLS(AssetBundleAudioController, Play, Stop, Pause, UnPause)

private:
    AudioSource& Source();
    void Load();
    void Tune();
    static void TuneAll();

    bool paused = false;
};
