#include "room/SpriteLoader.h"

#include "engine/Numbers.h"
#include "net/AssetBundle.h"
#include "net/Resources.h"

using namespace Vm::AssetBundle;

SpriteLoader::SpriteLoader(std::string url, int version, Link<WorldSprite> spriteRenderer)
    : shown(std::make_shared<Shown>(Shown{std::move(url), version, std::move(spriteRenderer)})) {}

const std::string& SpriteLoader::SpriteName() const { return shown->name; }
bool SpriteLoader::isLoading() const { return !shown->arrived; }

void SpriteLoader::Load(int target, int animation) {
    Load(ImageName + NumberText(target) + "_" + NumberText(animation));
}

void SpriteLoader::Load(const std::string& spriteName, const std::string& softened) {
    if (!shown->renderer || (spriteName == shown->name && softened == shown->softened)) {
        return;
    }
    shown->name = spriteName;
    shown->softened = softened;
    const std::string package = spriteName.substr(0, spriteName.find('_', spriteName.find('_') + 1));
    if (package == shown->package) {
        shown->Show();
        return;
    }
    shown->package = package;
    shown->atlas = nullptr;
    shown->arrived = false;
    if (package == "chara_1") {
        shown->atlas = Resources::Load<AtlasRef>(package, true);
        shown->arrived = true;
        shown->Show();
        return;
    }
    shown->renderer->picture(nullptr);               // the cat before it must not be seen in its place
    AssetBundleLoaderManager::LoadAssetBundleFromCacheOrDownload(
        {shown->url + package, shown->version},
        [waiting = std::weak_ptr(shown), package](AssetBundleLoader& loader) {
            const auto shown = waiting.lock();
            if (shown && shown->package == package) {            // an answer about an earlier cat is too late
                shown->atlas = loader.Atlas();
                shown->arrived = true;
                shown->Show();
            }
        },
        shown->renderer.get());
}

void SpriteLoader::Shown::Show() {
    if (!renderer || !arrived) {
        return;
    }
    PictureRef picture = atlas && !softened.empty() ? atlas->Find(softened) : nullptr;
    if (!picture && atlas) {
        picture = atlas->Find(name);
    }
    renderer->picture(picture ? picture : FindPicture("Sprite/Utility/empty"));
}
