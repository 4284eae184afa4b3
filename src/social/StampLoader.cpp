#include "social/StampLoader.h"

#include "engine/Animator.h"
#include "engine/Numbers.h"
#include "net/AssetBundle.h"
#include "net/Resources.h"
#include "net/URL.h"

COMPONENT(StampLoader)

using Velmora::Scenic::WWW::Json::URL;

void StampLoader::Load(int stampId) {
    if (stampId == shown) {
        return;
    }
    shown = stampId;
    Place({});
    const std::string number = NumberText(stampId);
    if (stampId <= 0) {
        return;
    }
    if (const auto builtIn = Resources::Load<Link<SceneObject>>("Stamp/Stamp_" + number)) {
        Place(builtIn);
        return;
    }
    const std::string name = "stamp_" + number;
    Vm::AssetBundle::AssetBundleLoaderManager::LoadAssetBundleFromCacheOrDownload(
        {URL::AssetBundle() + name, 1}, [this, stampId, name](Vm::AssetBundle::AssetBundleLoader& package) {
            if (stampId == shown) {
                const Link<SceneObject> stamp = package.Object(name);
                Place(stamp ? stamp : Resources::Load<Link<SceneObject>>("Stamp/Stamp_1"));
            }
        }, this);
}

void StampLoader::Place(const Link<SceneObject>& stamp) {
    while (!object().children().empty()) {
        object().children().back()->Destroy();
    }
    if (!stamp) {
        return;
    }
    SceneObject& copy = stamp->Copy(&object());
    copy.localPosition({0, 0, 0});
    copy.active(true);
    for (const Link<Animator>& motion : copy.GetComponentsBelow<Animator>(true)) {
        motion->enabled(moves);
    }
}
