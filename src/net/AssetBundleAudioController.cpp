#include "net/AssetBundleAudioController.h"

#include "engine/Preferences.h"
#include "engine/Sound.h"
#include "engine/Text.h"
#include "engine/World.h"
#include "net/AssetBundle.h"
#include "net/URL.h"

using namespace Vm::AssetBundle;

COMPONENT(AssetBundleAudioController)

#define KEPT(Name, Type, Read, Write, otherwise)                                                                   \
    Type AssetBundleAudioController::Name() {                                                                      \
        return Type(Preferences::Read("Vm.AssetBundleAudioControllerBase." #Name "Key", otherwise));               \
    }                                                                                                              \
    void AssetBundleAudioController::Name(Type value) {                                                            \
        Preferences::Write("Vm.AssetBundleAudioControllerBase." #Name "Key", value);                               \
        TuneAll();                                                                                                 \
    }
KEPT(MuteBgm, bool, GetInt, SetInt, 0)
KEPT(VolumeBgm, float, GetFloat, SetFloat, 1)
KEPT(MuteSe, bool, GetInt, SetInt, 0)
KEPT(VolumeSe, float, GetFloat, SetFloat, 1)
#undef KEPT

AudioSource& AssetBundleAudioController::Source() { return object().GetOrAddComponent<AudioSource>(); }

void AssetBundleAudioController::Load() {
    if (!assetBundleName.empty() && !fileName.empty() && !Source().sound()) {
        AssetBundleLoaderManager::LoadAssetBundleFromCacheOrDownload(
            {Velmora::Scenic::WWW::Json::URL::AssetBundle() + Lowercase(assetBundleName), version},
            [this](AssetBundleLoader& loader) { Source().sound(loader.Clip(fileName)); }, this);
    }
}
void AssetBundleAudioController::OnEnable() {
    if (onEnable) {
        Load();
    }
}

void AssetBundleAudioController::Tune() {
    Source().loop = bgm;
    Source().mute(bgm ? MuteBgm() : MuteSe());
    Source().volume(volume * (bgm ? VolumeBgm() : VolumeSe()));
}
void AssetBundleAudioController::TuneAll() {
    for (const auto& one : World::FindComponents<AssetBundleAudioController>(true)) {
        one->Tune();
    }
}

void AssetBundleAudioController::Play() {
    if (paused) {
        UnPause();
        return;
    }
    Load();
    Tune();
    Source().Play();
}
void AssetBundleAudioController::Stop() {
    paused = false;
    Source().Stop();
}
void AssetBundleAudioController::Pause() {
    paused = Source().isPlaying();
    Source().Pause();
}
void AssetBundleAudioController::UnPause() {
    paused = false;
    Source().Resume();
}
