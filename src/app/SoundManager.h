// Music and sound effects by name. One player lives for the whole run, in the scene "Start"; until it is there, and for
// names that it doesn't know, everything is silent.
#pragma once

#include "engine/Component.h"
#include "engine/Sound.h"

#include <map>

class SoundManager : public Component {
public:
    // ---- effects
    static void PlaySE(const std::string& name, bool checkIsPlay = false);    // checkIsPlay: not again while it sounds
    static void PlayDelayedSE(const std::string& name, float pitch, float delay);    // it keeps that pitch
    static void InitializeSE(const Sound& clip);       // each is known from when its package has arrived; once is enough
    static void InitializeOwnSE();                     // those of the game itself that no package has brought
    static void SetMuteSE(bool mute);

    // ---- music
    static void PlayBGM(const std::string& name);      // the piece that plays already goes on
    [[maybe_unused]] static void PauseBGM(bool pause);
    [[maybe_unused]] static void StopBGM();
    static void SetMuteBGM(bool mute);

    // ---- volumes: the saved ones, and a rate of them while something else is to be heard
    static float BGMVolume();
    static float SEVolume();
    static void SetBGMVolume(float volume);
    static void SetSEVolume(float volume);
    static void SetSoundVolumeRate(float rate);
    static void SetNormalVolumeSound() { SetSoundVolumeRate(1); }

    // Set in the scene.
    Link<AudioSource> bgmSource;
    std::vector<Sound> bgmList;
    Link<SceneObject> seContent;

    void OnStart() override;
    void OnStep() override;                            // what the player has muted may change under it, as by a restore

    FIELDS(SoundManager, bgmSource, bgmList, seContent)

private:
    AudioSource* Find(const std::string& name) const;

    inline static Link<SoundManager> instance;
    bool musicMuted = false, effectsMuted = false;     // as the record last had them
    std::map<std::string, Link<AudioSource>> seSources;
};
